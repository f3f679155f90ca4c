/*
 * Shows one soul at a time: the next step of a chosen track with its gains and price, or the
 * conditions that wake the soul. SetData reads a step into m_data, and the texts, gains, costs and
 * star display are drawn from it. A press reads the step again and tests the terms before the
 * click callback passes the request on. The counting animation starts from the step still held in
 * m_data, so it has to begin before SetData replaces that with the new one.
 */
#include "game/heroes/warsouls/SoulInfoShowUI.h"

#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/WarSoulBag.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// What the buttons say for one step and for several; 0 for no button.
struct Captions {
  EWarSoulAttriType type;
  int single, more;
};
constexpr Captions captions[] = {{EWarSoulAttriType_StarUp, 2276, 2277},
                                 {EWarSoulAttriType_Strengthen, 2268, 2269},
                                 {EWarSoulAttriType_Awaken, 0, 2279},
                                 {EWarSoulAttriType_StarUpBreak, 0, 2278},
                                 {EWarSoulAttriType_StrengthenBreak, 0, 2272}};

// The most that so many tries in a row take: each may succeed, and the next level costs more. They end before
// a break, where the last ones may still fail, and with the purse.
struct Series {
  // Walks up the levels from the soul's present one, adding the price of one try per turn. With a
  // break at level 10, a soul at level 8 and steps costing 100 and 120, ten tries that can fail
  // come to 100 + 120 + 8 * 120 = 1180. If the step before the break cannot fail, the sum ends at
  // 220.
  Series(int soul, bool isStar, int times, bool isCertain, const Price& purse) {
    auto own = game_client_->war_soul_bag_->all_war_soul_.Find(soul);
    int level = isStar ? own->star_level_ : own->strengthen_level_, coinsOfOne = 0, diamondsOfOne = 0;
    bool canFail = false;
    for (; times > 0; --times) {
      auto star = isStar ? getWarSoulStar(soul, level) : nullptr;
      auto step = isStar ? nullptr : getWarSoulStrengthen(soul, level);
      // A row marked as a break has no place in a series, so it falls through to the last branch,
      // as does a level without a row.
      if (star && !star->break_mark_) {
        coinsOfOne = star->cost_value_;
        diamondsOfOne = isCertain ? star->no_drop_level_money_num_ : 0;
        // Paying for certainty rules out failure, whatever the odds in the row. The flag keeps the
        // answer for the latest step, which decides what happens at the break.
        canFail = !isCertain && star->star_up_ods_ < soulsAlwaysGrow;
        ++level;
      } else if (step && !step->break_mark_) {
        coinsOfOne = step->cost_value_;
        canFail = step->strengthen_ods_ < soulsAlwaysGrow;
        // The level rises even where the try may fail, because a run of successes reaches the
        // dearer rows soonest.
        ++level;
      } else if (!canFail) {
        // Without this exit the remaining tries are counted at the price of the last step, since a
        // failure there would leave them to be spent.
        break;
      }
      // Tested before adding, so the totals stop at the last try that both coins and diamonds can
      // cover.
      if (coins + coinsOfOne > purse.owned || !CanPay(ECostType_Money, diamonds + diamondsOfOne)) break;
      coins += coinsOfOne;
      diamonds += diamondsOfOne;
    }
  }
  // Doubles, so that a sum of several int prices is not held to the range of an int.
  double coins = 0, diamonds = 0;
};

}  // namespace

SoulInfoCommonalityPanel::SoulInfoCommonalityPanel(Ref<GameObject> panel, Click clickCall)
    : m_go(panel),
      m_clickCall(clickCall),
      m_upStarStar(New<Star>(panel->Find("UpStar"))),
      m_upStarTogger(GetComponentByName<Toggle>(panel->Find("UpStarTogger"), "Toggle")) {
  AddBtnMsg(panel, "Btn_IntensifySingle", {this, &SoulInfoCommonalityPanel::OnSingle});
  AddBtnMsg(panel, "Btn_IntensifyMore", {this, &SoulInfoCommonalityPanel::OnMore});
  // The toggle's handler takes no object, hence the lambda around it.
  AddBtnMsg(m_upStarTogger->Owner(), {this, [this](Ref<GameObject>) { OnGuarantee(); }});
}
SoulInfoCommonalityPanel::~SoulInfoCommonalityPanel() {
  // The timer's tick is bound to this panel, so it is stopped here. A count under way is dropped
  // without its closing call.
  EndCounting();
}

// --- The next step.

void SoulInfoCommonalityPanel::SetData(int id, EWarSoulAttriType type) {
  // The old values are swapped out and compared in one go. Both swaps must run, which is why the
  // second uses |= and not a short-circuiting ||.
  bool isAnother = std::exchange(m_curId, id) != id;
  isAnother |= std::exchange(m_track, type) != type;
  // Must follow the swap of m_curId, which MakeCertain stores. While m_certainId is as it was
  // left, the toggle comes on for the soul named there; otherwise it follows the choice made at
  // the last press.
  if (isAnother) MakeCertain(m_certainId.IsAsLeft() ? m_certainId == id : m_lastUse);
  ReadStep();
  ShowStep();
  // The stars are redrawn on a change of soul or track, not on a mere refresh, and after ReadStep
  // because they come from m_data.
  if (isAnother) playStarUp();
}

void SoulInfoCommonalityPanel::ReadStep() {
  // False and -1 ask for the step ahead at the soul's own levels. Nothing is redrawn here, so the
  // buttons can use it to check against current numbers.
  m_data = SoulDataHelp::GetSoulDataByType(m_track, m_curId, false, -1);
}

void SoulInfoCommonalityPanel::ShowStep() {
  auto type = m_data->m_type;
  // Each flag counts for its own type alone. A break matches none of the three, so its button
  // stays in view.
  bool isFull = (type == EWarSoulAttriType_StarUp && m_data->m_upStarFull) ||
                (type == EWarSoulAttriType_Strengthen && m_data->m_strengthenFull) ||
                (type == EWarSoulAttriType_Awaken && m_data->m_awakenFull);
  bool isStar = type == EWarSoulAttriType_StarUp || type == EWarSoulAttriType_StarUpBreak;
  m_go->Find("Strengthen")
      ->SetActive(type == EWarSoulAttriType_Strengthen || type == EWarSoulAttriType_StrengthenBreak);
  m_go->Find("UpStar")->SetActive(isStar);
  m_go->Find("Awaken")->SetActive(type == EWarSoulAttriType_Awaken);
  bool isUncertain = m_data->m_guaranteeSucCount > 0;  // else nobody need pay to make it certain
  m_go->Find("UpStarTogger")->SetActive(type == EWarSoulAttriType_StarUp && isUncertain);
  m_go->Find("Operation")->SetActive(!isFull);
  m_go->Find("LevFull")->SetActive(isFull);
  ShowTexts(isFull);
  ShowGains(isFull);
  ShowCosts();
}

void SoulInfoCommonalityPanel::ShowTexts(bool isFull) {
  constexpr int now = 2270, next = 2271;
  constexpr float besideSingle = 116;
  // The types in the table differ, so one entry at most applies. A type without an entry leaves
  // the buttons as they were.
  for (const Captions& caption : captions) {
    if (caption.type != m_data->m_type) continue;
    auto single = m_go->Find("Btn_IntensifySingle");
    single->SetActive(caption.single != 0);
    if (caption.single) Widgets::SetText(single, "Label_info", Lang(caption.single));
    auto more = m_go->Find("Btn_IntensifyMore");
    // The second button stands at x 116 beside the first, or at 0 when it is alone. Its height is
    // kept.
    more->SetLocalPosition({caption.single ? besideSingle : 0, more->LocalPosition().y, 0});
    Widgets::SetText(more, "Label_info", Lang(caption.more));
  }
  // All sections are filled whatever the type, since ShowStep has already chosen which one is
  // seen.
  auto strengthen = m_go->Find("Strengthen"), awaken = m_go->Find("Awaken");
  Widgets::SetText(strengthen, "Cur", Lang(now, {m_data->m_strengthenLev}));
  Widgets::SetText(strengthen, "Next", Lang(next, {m_data->m_nextStrengthenLev}));
  strengthen->Find("Next")->SetActive(!isFull);
  strengthen->Find("Sprite")->SetActive(!isFull);
  Widgets::SetText(strengthen, "Des", isFull ? Text("") : m_data->m_des);
  Widgets::SetText(m_go->Find("UpStar"), "Des", isFull ? Text("") : m_data->m_des);
  // An unknown amount is -1 and shows as 0.
  Widgets::SetText(m_go, "NeedCoin", Str(std::max(m_data->m_guaranteeSucCount, 0)));
  GetComponentByName<Sprite>(awaken, "CurRank")->SetSpriteName(Str("txt_", m_data->m_awakenLev));
  GetComponentByName<Sprite>(awaken, "NextRank")->SetSpriteName(Str("txt_", m_data->m_nextAwakenLev));
  for (const char* further : {"Sprite_Arrow", "NextRank"}) awaken->Find(further)->SetActive(!isFull);
}

// What the soul has now from the track of the current step. Awakening looks in two maps, and the
// strengthening one wins if both hold the attribute. An attribute the soul has not gained yet
// counts as 0.
int SoulInfoCommonalityPanel::CurrentValue(const playerWarSoul& soul, int attribute) const {
  auto type = m_data->m_type;
  bool isStar = type == EWarSoulAttriType_StarUp || type == EWarSoulAttriType_StarUpBreak;
  bool isAwaken = type == EWarSoulAttriType_Awaken;
  auto maps = isAwaken ? List<Map<int, Ref<SAttriPair>>>{soul.strengthen_awaken_attri_map_,
                                                         soul.star_awaken_attri_map_}
              : isStar ? List<Map<int, Ref<SAttriPair>>>{soul.star_attri_map_}
                       : List<Map<int, Ref<SAttriPair>>>{soul.strengthen_attri_map_};
  for (auto map : maps) {
    if (auto pair = map.Find(attribute)) return pair->attri_value_;
  }
  return 0;
}

void SoulInfoCommonalityPanel::ShowGains(bool isFull) {
  constexpr int highest = 2289;
  auto grid = m_go->Find("AttrisGrid");
  grid->DestroyChildren();
  // These entries point at the rows just destroyed, so both are emptied together, and before the
  // return for a soul the player lacks.
  m_gains.clear();
  auto soul = game_client_->war_soul_bag_->all_war_soul_.Find(m_curId);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  if (!soul) return;
  for (int i = 0; i < m_data->m_attridata.Count(); ++i) {
    auto gain = m_data->m_attridata[i];
    Text name = getPropName(gain->attri_index_);
    if (name.IsEmpty()) continue;
    int current = CurrentValue(*soul, gain->attri_index_);
    auto row = PubMethod::GetInstanceGObyPath("PlayerSys/SoulSys/SoulAttriItem", grid);
    Widgets::SetText(row, "Label_Name", LanguageMap::Named(name));
    Widgets::SetText(row, "Label_Cur", Str(current));
    // With 120 now and a gain of 15 the row reads 120, 135 and +15. At the top a fixed text
    // replaces the sum.
    Widgets::SetText(row, "Label_Next", isFull ? Lang(highest) : Str(current + gain->attri_value_));
    Widgets::SetText(row, "Label_Property", isFull ? Text("") : Str("  +", gain->attri_value_));
    auto icon = icons ? icons->GetPropIconData(name) : nullptr;
    GetComponentByName<Sprite>(row, "Sprite_Property")->SetSpriteName(icon ? icon->m_icon : Text(""));
    row->Find("Sprite_BG")->SetActive(i % 2 == 0);
    // Kept so that CountLevel can raise the numbers in place without building the rows anew.
    m_gains.push_back({row, gain->attri_index_, current});
  }
  grid->Get<Grid>()->Reposition();
}

void SoulInfoCommonalityPanel::ShowCosts() {
  // Despite the label names, the first shows the price in m_costType and the second the stones as
  // owned/needed, such as 3/5.
  Widgets::SetText(m_go, "Label_IntensifySingle",
                   RedUnless(m_data->m_have >= m_data->m_cost, m_data->m_cost));
  Widgets::SetText(
      m_go, "Label_IntensifyMore",
      RedUnless(m_data->m_haveStone >= m_data->m_costStone, m_data->m_haveStone, "/", m_data->m_costStone));
  auto stone = GetComponentByName<Sprite>(m_go, "Sprite_IntensifyMore");
  // Without stone data the sprite keeps its earlier picture.
  if (!m_data->m_stoneData) return;
  if (m_data->m_stoneData->UseAtlas) stone->SetAtlas(m_data->m_stoneData->UseAtlas);
  stone->SetSpriteName(m_data->m_stoneData->ItemIcon);
}

// --- Buttons.

// The diamonds that make a star certain.
int SoulInfoCommonalityPanel::Guarantee() const {
  // Zero for breaks, for other tracks and before the first SetData, even if the hidden toggle is
  // still on.
  bool isWanted = m_data && m_data->m_type == EWarSoulAttriType_StarUp && m_upStarTogger->GetValue();
  return isWanted ? m_data->m_guaranteeSucCount : 0;
}
void SoulInfoCommonalityPanel::OnGuarantee() {
  // With the toggle off the price is 0. With it on and too few diamonds, the player is told and
  // the toggle is set back to off.
  MakeCertain(!Terms().Take(ECostType_Money, Guarantee()).TellLack() && m_upStarTogger->GetValue());
}
void SoulInfoCommonalityPanel::MakeCertain(bool isCertain) {
  // Holds one soul's id, or 0 for none, so a choice for one soul does not carry over to the next
  // by this value.
  m_certainId = isCertain ? m_curId : 0;
  m_upStarTogger->SetValue(isCertain);
}

// Of a step; of a series of them with the most that it can take.
Terms SoulInfoCommonalityPanel::TermsOf(int tooLow, double coins, double diamonds) const {
  // Coins and diamonds are given twice: for one step, and as the most a series can take. Level and
  // stones have a single figure.
  return Terms()
      .Need(game_client_->player_->player_level_ >= m_data->m_LimitLev, Lang(tooLow, {m_data->m_LimitLev}))
      .Take(ECostType_Item, m_data->m_costStone, m_data->m_stoneId)
      .Gather(m_data->m_costType, m_data->m_cost, coins)
      .TakeUpTo(ECostType_Money, Guarantee(), diamonds);
}

void SoulInfoCommonalityPanel::OnSingle(Ref<GameObject>) {
  constexpr int tooLow = 2281;
  if (!m_data) return;
  // Levels and stock may have changed since the panel was drawn, so the terms are tested on a
  // fresh step.
  ReadStep();
  if (TermsOf(tooLow).TellLack()) return;
  m_lastUse = m_upStarTogger->GetValue();
  m_clickCall(m_data->m_type, 1, m_lastUse);
}

void SoulInfoCommonalityPanel::OnMore(Ref<GameObject>) {
  constexpr int tooLow = 2282, most = 10, levels = 10733, stars = 10734;
  if (!m_data) return;
  ReadStep();
  // A possible count of 4 stays 4, and 25 becomes 10.
  int times = std::min(m_data->m_opertionCountMax, most);
  m_lastUse = m_upStarTogger->GetValue();
  bool isStar = m_data->m_type == EWarSoulAttriType_StarUp;
  if (isStar || m_data->m_type == EWarSoulAttriType_Strengthen) {
    // The toggle can still be on from a star step, so isStar keeps it from affecting
    // strengthening.
    Series series(m_curId, isStar, times, isStar && m_lastUse, Price(m_data->m_costType, m_data->m_cost));
    // The callback starts the whole method over, so step, count and price are worked out again and
    // not remembered from the question.
    if (!AskToSpend({"soul", Lang(isStar ? stars : levels, {times})},
                    TermsOf(tooLow, series.coins, series.diamonds), {this, [this] { OnMore(nullptr); }}))
      return;
  } else if (TermsOf(tooLow).TellLack()) {
    return;
  }
  m_clickCall(m_data->m_type, times, m_lastUse);
}

void SoulInfoCommonalityPanel::OnClickBuyItem(int itemId, int needCount) {
  constexpr int most = 99;
  int price = static_cast<int>(getGlobalVar("GV_BuyWarSoulItemOfMoney"));
  auto data = New<BuyItemData>();
  data->Count = needCount;
  data->MaxCount = most;
  data->Price = price;
  // An unknown item leaves these fields at their defaults, and the dialog still opens.
  if (auto item = getItemData(itemId)) {
    int quality = item->sitem_data_->quality_level_;
    data->ItemIcon = item->itemIcon_;
    data->ItemName = item->itemName_;
    data->OwnCount = game_client_->item_bag_->getItemCount(itemId);
    data->QualityBgName = PubMethod::GetQualityBGName(quality, 0, false);
    data->UseAtlas = PubMethod::GetAtlasByAtlasName(item->itemAtlas_);
    data->Quality = static_cast<std::uint8_t>(quality);
  }
  // Captures by value, because it runs after this method has returned. The price is therefore the
  // one read when the dialog opened.
  auto buy = [=](int number) {
    // The leading 1.0 makes the product a double, so a large count times the price cannot overflow
    // an int.
    if (!Terms().Take(ECostType_Money, 1.0 * number * price).TellLack())
      VornCore::HandleGMCmd(Str("buy_war_soul_item ", number, " ", itemId));
  };
  AskCount(data, {this, buy});
}

// --- What a result looks like.

void SoulInfoCommonalityPanel::PlayStrengthenFxu(int cnt, float frequency, Callback<> overCall, bool isAwaken,
                                                 Callback<int> showLevel) {
  // A count still running is cut off here without its overCall, before the fields are filled for
  // the new one.
  EndCounting();
  auto now = SoulDataHelp::GetSoulDataByType(EWarSoulAttriType_Strengthen, m_curId, false, -1);
  // Failures in between took levels back.
  m_count = isAwaken ? cnt : std::min(cnt, now->m_stengthenDataLev - m_data->m_stengthenDataLev);
  // With nothing to count, the caller goes on at once, within this call. From level 12 to 17 after
  // ten tries there are five ticks; an awakening ticks cnt times and counts no levels.
  if (m_count < 1) return overCall();
  m_counted = 0;
  m_countsLevels = !isAwaken;
  m_overCall = overCall;
  m_showLevel = showLevel;
  m_nextLevel = now->m_nextStrengthenLev;
  m_countTimer = TimerHelper::SetRepeatTimer({this, &SoulInfoCommonalityPanel::CountUp}, frequency);
}

void SoulInfoCommonalityPanel::EndCounting() {
  m_countTimer.Stop();
  m_overCall = nullptr;
  m_showLevel = nullptr;
}

void SoulInfoCommonalityPanel::CountUp() {
  constexpr int lights = 4;
  // Comes before m_counted is raised, as CountLevel takes it as the number of levels already
  // shown.
  if (m_countsLevels) CountLevel();
  // The lights go round as 1, 2, 3, 0 and then 1 again.
  Widgets::Replay(m_go->Find(Str("LightBox", ++m_counted % lights)));
  if (m_counted < m_count) return;
  // EndCounting clears the callback, so it is copied first. It is called last so that it may start
  // a new count without having that one stopped.
  auto over = m_overCall;
  EndCounting();
  over();
}

// One level more, and what it has brought.
void SoulInfoCommonalityPanel::CountLevel() {
  constexpr int now = 2283;
  PubMethod::PlaySound(AudioType::JobDone);
  // Counts up from the old step: at level 12 the first tick shows 13.
  int level = m_data->m_strengthenLev + m_counted + 1;
  Widgets::SetText(m_go->Find("Strengthen"), "Cur", Str("[9cf08c]", Lang(now, {level}), "[-]"));
  // Keeps the next level from showing lower than the one just reached.
  Widgets::SetText(m_go->Find("Strengthen"), "Next", Lang(now, {std::max(level, m_nextLevel)}));
  m_showLevel(level);
  // A row holds what the step from its level brings, so the first tick reads the row of the old
  // level. No row means no gains.
  auto step = getWarSoulStrengthen(m_curId, m_data->m_stengthenDataLev + m_counted);
  for (auto gain : step ? step->getStrengthenAttri() : List<Ref<SAttriPair>>::New()) {
    for (Gain& shown : m_gains) {
      if (shown.attribute != gain->attri_index_) continue;
      shown.value += gain->attri_value_;
      Widgets::SetText(shown.row, "Label_Cur", Str("[9cf08c]", shown.value, "[-]"));
      // Assumes that the following step gives as much as this one; a later SetData puts the exact
      // value in.
      Widgets::SetText(shown.row, "Label_Next", Str(shown.value + gain->attri_value_));
    }
  }
}

void SoulInfoCommonalityPanel::PlayUpStarFxu() {
  constexpr float shownFor = 3;
  auto shine = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_SoulUpStar", m_go->Find("UpStar"));
  // Each call makes its own effect, which removes itself after three seconds.
  if (shine) shine->DestroyAfter(shownFor);
}

void SoulInfoCommonalityPanel::PlayAttrsUpFxu() {
  Widgets::Replay(m_go->Find("FXU_SoulType_AttributeChange"));
}

void SoulInfoCommonalityPanel::playStarUp() {
  if (!m_data) return;
  // The rank is -1 when the step is not one of stars, and then none are shown.
  bool hasStars = m_data->m_starRank >= 0;
  m_upStarStar->SetStarCount(m_curId, hasStars ? m_data->m_starRank : 0, hasStars ? m_data->m_starStar : 0);
}

// --- Asleep or awake.

SoulInfoShowUI::SoulInfoShowUI(Ref<GameObject> parent, SoulInfoCommonalityPanel::Click click)
    : UIBase("PlayerSys/SoulSys/SoulInfoCommonalityPanel", parent) {
  m_commonalityUI = New<SoulInfoCommonalityPanel>(m_root->Find("Commonality"), click);
  // Waking a soul goes through the same callback as the steps, told apart by the type None.
  m_activePanel = New<ActivePanel>(m_root->Find("ActivePanel"),
                                   Callback<>(this, [click] { click(EWarSoulAttriType_None, 1, false); }));
  ShadeActive(false);
}

void SoulInfoShowUI::ShadeActive(bool active) {
  // The suspense is ended even when the window's root is gone, and only the shade depends on it.
  active ? m_suspense.Begin() : m_suspense.End();
  if (m_root) m_root->Find("Sprite_shade")->SetActive(active);
}

void SoulInfoShowUI::ChangeSoul(int id, EWarSoulAttriType type, bool isActive) {
  m_commonalityUI->SetActive(isActive);
  m_activePanel->SetActive(!isActive);
  bool isReady = false;
  if (isActive) {
    m_commonalityUI->SetData(id, type);
  } else {
    m_activePanel->SetData(SoulDataHelp::GetActiveDataBySoulId(id, isReady), id);
  }
}
