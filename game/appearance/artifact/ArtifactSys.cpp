/*
 * Runs the page on which the artifact is forged and broken through, and gives other code its level
 * and a hint of whether something can be done. The page draws from m_info, a snapshot read from
 * the client; the forging buttons check costs and send a command without touching it. The answer
 * arrives in HandleSpecialWeaponAttr, which swaps in a new snapshot, compares it with the one
 * before to pick effects and dialogs, and redraws. Enter builds the widgets when there are none,
 * and Destroy drops them so that a later Enter builds them anew.
 */
#include "game/appearance/artifact/ArtifactSys.h"

#include "abi/ActivityEnums.h"
#include "abi/GrowthRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Tweener.h"
#include "game/appearance/artifact/ArtifactTalents.h"
#include "game/appearance/lord/PlayerSysCharacter.h"
#include "game/config/LanguageMap.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/UIBase.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/RotateViewPlayer.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetSprite;
using Widgets::SetText;
using Widgets::Show;

namespace {

// The keys must match names put together at run time: Icon adds the profession to "wuqi_", Refresh
// a level to "shenqi_rank_" and ShowLevelUp a page to "dower_".
const Theme::Names names{{"wuqi_1", "knife"},      {"wuqi_2", "swords"},     {"wuqi_3", "axe"},
                         {"wuqi_4", "staff"},      {"shenqi_rank_0", "=零"}, {"shenqi_rank_1", "=壱"},
                         {"shenqi_rank_2", "=弐"}, {"shenqi_rank_3", "=参"}, {"shenqi_rank_4", "=四"},
                         {"shenqi_rank_5", "=五"}, {"shenqi_rank_6", "=六"}, {"shenqi_rank_7", "=七"},
                         {"shenqi_rank_8", "=八"}, {"shenqi_rank_9", "=九"}, {"shenqi_rank_10", "=極"},
                         {"baoji", "=会心×"},      {"dower_0", "flag"},      {"dower_1", "shield"},
                         {"dower_2", "castle"},    {"dower_3", "fire"},      {"dower_4", "crown"}};

constexpr int levels = ArtifactRule::lastLevel, levelText = 2037;  // before the first level's

void ShowCost(const Ref<GameObject>& place, const Ref<PlayerReward>& cost) {
  // A null cost hides the place, which RefreshCosts relies on for steps without a price and for
  // spare places in the grid.
  place->SetActive(static_cast<bool>(cost));
  if (!cost) return;
  auto item = PubMethod::GetItemNormalData(cost);
  SetSprite(place, "Sprite_Icon", item->ItemIcon, item->UseAtlas);
  bool isItem = cost->reward_type_ == ERewardType_Item;
  Price price(*cost);
  // Items read as owned over needed, such as "3/5"; other kinds show just the amount.
  SetText(place, "Label_Count",
          isItem ? RedUnless(CanPay(price), price.owned, "/", price.amount)
                 : RedUnless(CanPay(price), price.amount));
}

// By how many times a stroke was worth more.
void ShowCritical(const Ref<GameObject>& root, int times) {
  constexpr float seconds = 2;
  auto critical = root->Find("ArtifactForgeHit");
  SetSprite(critical, "Sprite_Digit", Str("baoji_", times));
  critical->SetActive(true);
  Tweener::PlayAll(critical);
  auto sprite = critical->FindComponent<Sprite>("Sprite_Digit");
  // Drops the hiding still due from an earlier stroke; without this, a second one within two
  // seconds would vanish too soon.
  sprite->CancelCalls();
  sprite->After(seconds, {sprite.Get(), [critical = critical.Get()] { critical->SetActive(false); }});
}

Text Icon() {
  return Str("wuqi_", game_client_->player_->player_pro_id_);
}
Text Reached(const ArtifactInfoData& info) {
  // Level 3 reads text 2040; level 0 has no text of its own here, so it is spelt out.
  return info.level ? Lang(levelText + info.level) : Text("Lv.0");
}

}  // namespace

ArtifactInfoData ArtifactInfoData::Read() {
  ArtifactInfoData info;
  std::uint8_t isShown = 0, next = 0;
  info.values = getWeaponQualityLevelAttr(info.level, info.fight, isShown, next);
  info.isShown = isShown;
  info.next = next;
  return info;
}

int ArtifactSys::GetMyArtifactLv() {
  auto info = ArtifactInfoData::Read();
  // Both conditions must hold, so a shown artifact still gives -1 while the system is closed.
  // PlayerChangeArtifact leaves a model alone below 0.
  return info.isShown && PubMethod::CheckSysOpen(ELimitSystemType_SpecialWeapon) ? info.level : -1;
}

namespace {

// Of the artifact's next step, or so many of them.
Terms TermsOfForging(int level, int times) {
  constexpr int highest = 213;
  auto row = getWeaponQualityCell(level);
  auto coins = row->getMoneyCost(), item = row->getItemCost();
  // A level that lacks either price can't be forged; the unmet need carries the text to show, and
  // the pointers below are not touched.
  if (!coins || !item) return Terms().Need(false, Lang(highest));
  // The factor 1.0 makes the product a floating-point one, so ten strokes at a high price can't
  // overflow an int.
  return Terms()
      .Take(ERewardType_Item, 1.0 * item->reward_count_ * times, item->reward_id_)
      .Take(ERewardType_Coin, 1.0 * coins->reward_count_ * times);
}
Terms TermsOfBreakthrough(int level) {
  Terms terms;
  for (const auto& cost : getWeaponQualityCell(level)->getSoaringCost()) terms.Take(*cost);
  return terms;
}

}  // namespace

bool ArtifactSys::CheckHint() {
  if (!PubMethod::CheckSysOpen(ELimitSystemType_SpecialWeapon)) return false;
  auto info = ArtifactInfoData::Read();
  // Failing terms don't end the search: an artifact that can't be forged or broken through may
  // still have talents to raise, and a complete one goes straight to them.
  if (info.next == ArtifactNext::Forging && TermsOfForging(info.level, 1).AreMet()) return true;
  if (info.next == ArtifactNext::Breakthrough && TermsOfBreakthrough(info.level).AreMet()) return true;
  return ArtifactTalents::CanRaise(info.OpenPages());
}

ArtifactSys::ArtifactSys(Ref<GameObject> root) : m_root(root) {}

// --- The page.

void ArtifactSys::Build() {
  m_ui = New<UIBase>("PlayerSys/ArtifactSys/ArtifactSys", m_root);
  m_valueChangeUi = New<FightingValueChangeUI>("PlayerSys/PowerChange");
  auto root = m_ui->GetRoot();
  m_talents = New<ArtifactTalents>(root->Find("quick"));
  for (int tab = 0; tab < 2; ++tab)
    AddBtnMsg(root, Str("toggle", tab), {this, [=, this] {
                                           SwitchTabs(tab == 0);
                                           GuideSys::ExcuteNextGuide();
                                         }});
  // Asks for the opposite of the present state, read at the moment of the touch; m_info itself
  // changes when the answer comes.
  AddBtnMsg(root, "Selected",
            {this, [this] { VornCore::HandleGMCmd(Str("handleWeaponMsg 3 ", m_info.isShown ? 0 : 1)); }});
  AddBtnMsg(root, "Btn_Activation", {this, [this] { ShowLevels(); }});
  BindHelp(root, "Button_Introduce", "Artifact");
  AddBtnMsg(root, "Btn_One", {this, [this] { Forging(1); }});
  AddBtnMsg(root, "Btn_Ten", {this, [this] { Forging(10); }});
  AddBtnMsg(root, "Btn_break", {this, [this] { Breakthrough(); }});
  for (const char* dialog : {"ArtifactActivate", "ArtifactLvUpDialog"}) {
    for (const char* close : {"Btn_Close", "Sprite_BlackBg"})
      AddBtnMsg(root->Find(dialog), close, {this, [=, this] { Show(m_ui->GetRoot(), dialog, false); }});
  }
}

void ArtifactSys::Enter() {
  if (!m_ui) Build();
  m_info = ArtifactInfoData::Read();
  SwitchTabs(!m_talents->WasOpen());
  ShowModel();
  Refresh();
  Follow(m_ui->GetRoot(), {this, &ArtifactSys::RefreshCosts});
}

void ArtifactSys::Update(double time) {
  if (m_valueChangeUi) m_valueChangeUi->Update(time);
}

void ArtifactSys::Destroy() {
  m_timer.Stop();
  // The member is emptied before its object is destroyed, so a call that comes back in meets null
  // instead of a half-destroyed object.
  if (auto character = std::exchange(m_character, nullptr)) character->Destroy();
  if (auto value = std::exchange(m_valueChangeUi, nullptr)) value->Destroy();
  m_talents = nullptr;
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
}

void ArtifactSys::SwitchTabs(bool isForging) {
  auto root = m_ui->GetRoot();
  Show(root, "forge", isForging);
  Show(root, "quick", !isForging);
  for (int tab = 0; tab < 2; ++tab) {
    auto toggle = root->Find(Str("toggle", tab));
    Show(toggle, "Checkmark", isForging == (tab == 0));
    Show(toggle, "Background", isForging != (tab == 0));
  }
  isForging ? m_talents->Close() : m_talents->Open();
}

void ArtifactSys::ShowModel() {
  if (m_character) m_character->Destroy();
  m_character = New<PlayerSysCharacter>();
  auto figure = m_ui->GetRoot()->FindComponent<TextureWidget>("ModleRole");
  figure->SetMainTexture(m_character->GetPicture());
  // The drag handler keeps a bare pointer to the character, so it has to be set again for each new
  // one; GetOrAdd reuses the component when the figure is shown again.
  figure->Owner()->GetOrAdd<RotateTexture>()->OnDragAction = {m_character.Get(),
                                                              &PlayerSysCharacter::RotateRoleModel};
}

void ArtifactSys::Refresh() {
  auto root = m_ui->GetRoot();
  auto row = getWeaponQualityCell(m_info.level);
  auto attributes = row->getAttrs();
  Show(root, "SelectenSprite", m_info.isShown);
  SetText(root, "Label_Level", Reached(m_info));
  SetText(root, "FightLabel", Str(m_info.fight));
  SetSprite(root, "Sprite_Quality", row->m_icon);
  SetSprite(root, "Sprite_Icon", Icon());
  SetSprite(root, "Sprite_Rank", Str("shenqi_rank_", m_info.IsComplete() ? levels : m_info.level));
  // Two levels share one effect: FXU_Level3 shows at levels 3 and 4, and none shows at level 0.
  for (int level = 1; level < levels; level += 2)
    Show(root, Str("FXU_Level", level), level == m_info.level || level == m_info.level - 1);
  auto grid = root->Find("SliderGrid");
  for (int i = 0; i < grid->ChildCount(); ++i) {
    auto place = grid->Child(i);
    // A place needs both a limit and a value; the shorter list decides, which keeps the indexes
    // below in range.
    place->SetActive(i < attributes.Count() && i < m_info.values.Count());
    if (!place->IsActive()) continue;
    int value = m_info.values[i], most = attributes[i]->m_attr_max;
    SetSprite(place, "Sprite_Property", VNPropIconDataMap::IconOf(attributes[i]->m_attr_name));
    SetText(place, "Label_PropertyName", LanguageMap::Named(attributes[i]->m_attr_name));
    SetText(
        place, "Label_PropertyValue",
        Str(value, "/", most, !m_info.IsComplete() && value >= most ? Lang(2071) : Text("")));  // "(full)"
    // A limit of 0 would divide by zero, so the bar is empty then; 30 of 40 gives 0.75.
    place->FindComponent<Slider>("Slider")->SetValue(most ? 1.0f * value / most : 0);
  }
  RefreshCosts();
}

void ArtifactSys::RefreshCosts() {
  auto root = m_ui->GetRoot();
  auto row = getWeaponQualityCell(m_info.level);
  Show(root, "forgePanel", m_info.next == ArtifactNext::Forging);
  Show(root, "breakPanel", m_info.next == ArtifactNext::Breakthrough);
  Show(root, "maxLvPanel", m_info.IsComplete());
  ShowCost(root->Find("CoinCost"), row->getMoneyCost());
  ShowCost(root->Find("ItemCost"), row->getItemCost());
  auto grid = root->Find("breakPanel")->Find("Grid");
  auto costs = row->getSoaringCost();
  for (int i = 0; i < grid->ChildCount(); ++i)
    ShowCost(grid->Child(i), i < costs.Count() ? costs[i] : nullptr);
  grid->Get<Layout>()->Reposition();
}

void ArtifactSys::ShowLevels() {
  auto dialog = m_ui->GetRoot()->Find("ArtifactActivate");
  dialog->SetActive(true);
  auto grid = dialog->Find("Grid");
  for (int i = 0; i < levels; ++i) {
    SetText(grid->Child(i), "DesLabel", getWeaponQualityCell(i)->m_desc);
    // Row i describes the step up from level i: at level 3, rows 0, 1 and 2 are lit. Completion
    // lights the whole list, whatever the level says.
    Show(grid->Child(i), "activateSprite", m_info.IsComplete() || i < m_info.level);
  }
}

void ArtifactSys::ShowLevelUp(const ArtifactInfoData& before) {
  auto dialog = m_ui->GetRoot()->Find("ArtifactLvUpDialog");
  auto old = getWeaponQualityCell(before.level), now = getWeaponQualityCell(m_info.level);
  auto oldLimits = old->getAttrs(), limits = now->getAttrs();
  dialog->SetActive(true);
  SetText(dialog, "LastLv", Reached(before));
  SetText(dialog, "NowLv", Reached(m_info));
  // The row left behind describes the step just made, in keeping with ShowLevels, which lights row
  // i once the level is above i.
  SetText(dialog, "NewPowerLabel", old->m_desc);
  // An odd level shows the weapon, an even one the page it opens: level 4 gives "dower_1", the
  // second page.
  SetSprite(dialog, "NewPower",
            m_info.level % 2 ? Icon() : Text(Str("dower_", m_info.level / 2 - 1)));  // a page of talents
  auto grid = dialog->Find("Grid");
  for (int i = 0; i < grid->ChildCount() && i < limits.Count() && i < oldLimits.Count(); ++i) {
    SetText(grid->Child(i), "name", Str(LanguageMap::Named(limits[i]->m_attr_name), Lang(2104)));  // "limit"
    SetText(grid->Child(i), "cur", Str(oldLimits[i]->m_attr_max));
    // On completion the level may be unchanged and this difference 0, so a text replaces the new
    // limit and the gain stays blank.
    int gain = limits[i]->m_attr_max - oldLimits[i]->m_attr_max;
    // "Highest"
    SetText(grid->Child(i), "next", m_info.IsComplete() ? Lang(2105) : Text(Str(limits[i]->m_attr_max)));
    SetText(grid->Child(i), "add", m_info.IsComplete() ? Text("") : Text(Str("(+", gain, ")")));
  }
}

// What forging has added, for a moment.
void ArtifactSys::ShowGains(const ArtifactInfoData& before) {
  constexpr float seconds = 1.5f;
  auto grid = m_ui->GetRoot()->Find("SliderGrid");
  for (int i = 0; i < std::min(m_info.values.Count(), before.values.Count()) && i < grid->ChildCount(); ++i) {
    int gain = m_info.values[i] - before.values[i];
    auto label = grid->Child(i)->FindComponent<Label>("AddExp");
    // Set in both directions, so a label left over from the last stroke goes when its value didn't
    // rise.
    label->Owner()->SetActive(gain > 0);
    label->SetText(Str("+", gain));
    if (gain > 0) Widgets::Replay(grid->Child(i)->Find("FXU_Shuxing"));
    label->CancelCalls();
    label->After(seconds, {label.Get(), [label = label.Get()] { label->Owner()->SetActive(false); }});
  }
}

// --- Forging.

// For a moment after each time the buttons sleep.
void ArtifactSys::Forging(int count) {
  constexpr float shortly = 0.3f, longer = 1;
  constexpr int severalTimes = 10740;
  // While the buttons sleep a touch is dropped whole, before prices are asked or the guide moves
  // on.
  if (m_timer) return;
  auto terms = TermsOfForging(m_info.level, count);
  // Several strokes go through AskToSpend, whose callback starts this method again with the same
  // count, so that timer and terms are checked anew. A single one just needs TellLack to find
  // nothing missing.
  if (count > 1
          ? AskToSpend({"forging", Lang(severalTimes, {count})}, terms, {this, [=, this] { Forging(count); }})
          : !terms.TellLack()) {
    m_timer = TimerHelper::SetTimer({this, [this] { m_timer = -1; }}, count > 1 ? longer : shortly);
    // Kept for the answer, which doesn't carry the count: HandleSpecialWeaponAttr picks the effect
    // by it.
    m_forged = count;
    VornCore::HandleGMCmd(Str("handleWeaponMsg 0 ", count));
    PubMethod::PlaySound(AudioType::GetReward);
  }
  GuideSys::ExcuteNextGuide();
}

void ArtifactSys::Breakthrough() {
  if (!TermsOfBreakthrough(m_info.level).TellLack()) {
    // Zero keeps HandleSpecialWeaponAttr from playing a forging effect for the answer.
    m_forged = 0;
    VornCore::HandleGMCmd("handleWeaponMsg 1 0");
    PubMethod::PlaySound(AudioType::LotteryCard_End);
  }
  GuideSys::ExcuteNextGuide();
}

void ArtifactSys::HandleSpecialWeaponAttr(int type, int result, int times) {
  constexpr float seconds = 0.5f;
  // For Shown a result other than 0 is no refusal, so it is left out here and in the return below.
  // Shortages are told before m_ui is tested, hence also with the page closed.
  if (type != ArtifactNews::Shown && result == ArtifactNews::TooFewDiamonds)
    ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
  if (type != ArtifactNews::Shown && result == ArtifactNews::TooFewCoins)
    ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::GoldMoneyLack);
  if (!m_ui || (result && type != ArtifactNews::Shown)) return;
  auto before = std::exchange(m_info, ArtifactInfoData::Read());
  if (type == ArtifactNews::Forged) {
    if (m_forged) Widgets::Replay(m_ui->GetRoot()->Find(m_forged > 1 ? "FXU_Qianghua01" : "FXU_Qianghua"));
    if (times > 1) ShowCritical(m_ui->GetRoot(), times);
    // The last step may complete the artifact without raising its level, so completion is tested
    // as well.
    if (m_info.level > before.level || (m_info.IsComplete() && !before.IsComplete())) ShowLevelUp(before);
    if (m_info.fight > before.fight)
      m_valueChangeUi->PlayerLerper(before.fight, m_info.fight, seconds, before.fight);
  } else if (type == ArtifactNews::TalentRaised || type == ArtifactNews::TalentsReset) {
    m_talents->Refresh(type == ArtifactNews::TalentRaised);
    if (type == ArtifactNews::TalentRaised) PubMethod::PlaySound(AudioType::Card_LevelUp);
  }
  if (type == ArtifactNews::Shown || m_info.level > before.level) ShowModel();
  Refresh();
  // After Refresh, which decides which places are active; the gains are drawn on top of them.
  if (type == ArtifactNews::Forged) ShowGains(before);
}
