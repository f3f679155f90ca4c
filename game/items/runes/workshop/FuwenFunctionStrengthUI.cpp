/*
 * Turns touches on the panel into requests to the handler and shows what came of them.
 * SetStrengthData puts a rune in and brings back what helped it, StrengthCall checks the terms and
 * both helpers before it hands three numbers to the handler, and ShowSynthResult takes the answer,
 * with the new state following a tenth of a second later. m_itemData and m_failType together tell
 * whether a rune is in, none was chosen or the last one broke. While m_tenTimesStrength is set,
 * touches on the strengthening buttons, cells and toggles do nothing.
 */
#include "game/items/runes/workshop/FuwenFunctionStrengthUI.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/core/Changes.h"
#include "game/core/TimerHelper.h"
#include "game/items/runes/IFuWenHandler.h"
#include "game/native/Client.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;

namespace {

const Theme::Names strengthLooks{{"txt_qianghuachenggong2", "=強化成功"},
                                 {"txt_qianghuashibai2", "=強化失敗"},
                                 {"victory_light", "shine"},
                                 {"failed_light", "shine"}};

double Coins() {
  return game_client_->player_->coin_;
}

}  // namespace

// Takes the row of the level the rune has now and cuts off fractions: 250 at a discount of 0.75 is
// 187.5 and costs 187. A level without a row costs 0.
int FuwenFunctionStrengthUI::PriceAt(int level) {
  auto row = getRuneStrengthenData(level);
  double discount = PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_RuneStrengthen);
  return row ? TruncateToInt(row->cost_num_ * discount) : 0;
}

FuwenFunctionStrengthUI::FuwenFunctionStrengthUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> callBack)
    : FuwenFunctionPanel("Strengthen", parent),
      m_callBack(callBack),
      m_item(New<FuWenSysItemUI>(m_ui->Find("StrengthFuWen"))) {
  m_guard = MakeHelper("GuardItem", "FXU_God", "Toggle0", 1389, &IFuWenHandler::OnClickGuardItemCall,
                       &IFuWenHandler::OnAutoAddProtectItem);
  m_success = MakeHelper("SuccessItem", "FXU_Green", "Toggle1", 1390, &IFuWenHandler::OnClickSuccessItemCall,
                         &IFuWenHandler::OnAutoAddSuccessItem);
  auto tenTimes = [this] {
    if (!m_itemData) return Toast(1391);  // "Choose a rune first"
    if (!m_tenTimesStrength) m_callBack->OnTenTimesStrength(RuneID());
  };
  AddBtnMsg(m_ui, "Button_StrengthTenTimes", {this, tenTimes});
  // A further quick touch was for the attempt with what was chosen by hand, not for one without it.
  auto once = [this] {
    // Counted from m_helpedAt, which StrengthCall sets: help by hand at 12.0 blocks touches until
    // 12.6. Its start value of -1 lets a touch at time 0 through.
    constexpr double untilNext = 0.6;
    if (!m_tenTimesStrength && Clock::UnscaledTime() >= m_helpedAt + untilNext) StrengthCall();
  };
  AddBtnMsg(m_ui, "Button_Strength", {this, once});
  AddBtnMsg(m_ui, "ContainerCollider", {this, [this] { m_callBack->OnFuwenPlayTween(); }});
  SetActive(false);
  Follow(m_ui, {this, &FuwenFunctionStrengthUI::ShowPrices});
}

// --- What helps.

FuwenFunctionStrengthUI::Helper FuwenFunctionStrengthUI::MakeHelper(const char* place, const char* shine,
                                                                    const char* toggle, int lacksRune,
                                                                    void (IFuWenHandler::*choose)(),
                                                                    void (IFuWenHandler::*fill)(bool)) {
  Helper helper{New<FuWenSysItemUI>(m_ui->Find(place)->Find("FuWenItem")), m_ui->Find(shine),
                m_ui->FindComponent<Toggle>(toggle)};
  helper.cell->SetClick({this, [=, this] {
                           if (!m_tenTimesStrength) ((*m_callBack).*choose)();
                         }});
  // Takes the bare pointer, since a counted one in the toggle's own listener would keep the toggle
  // alive. helper is a local and must not be captured by reference.
  auto changed = [=, this, box = helper.toggle.Get()] {
    // SetToggles changes the values from code; without this check each change would call on the
    // handler to fill or empty a place.
    if (m_isSetting || m_tenTimesStrength) return;
    if (!m_itemData && box->GetValue()) Toast(lacksRune);
    ((*m_callBack).*fill)(m_itemData && box->GetValue());
  };
  helper.toggle->changes.Add({this, changed});
  AddBtnMsg(m_ui, toggle, {});
  // m_guard and m_success are not both set yet, and NoteHelp would read their toggles. The missing
  // rune is what makes it return first.
  SetItem(helper, nullptr);
  return helper;
}

void FuwenFunctionStrengthUI::SetItem(Helper& helper, const Ref<FuWenSysItemData>& item) {
  helper.cell->SetData(item, true, true, false);
  helper.shine->SetActive(static_cast<bool>(item));
  helper.item = item ? item->m_fuWenID : 0;
  NoteHelp();
}

// Keeps the whole set under the rune's number. Without a rune the last note stays, so emptying the
// places after a break does not change it.
void FuwenFunctionStrengthUI::NoteHelp() {
  if (m_itemData) m_help = {RuneID(), ProtectToggle(), SuccessToggle(), m_guard.item, m_success.item};
}

// Whoever comes back from an errand finds what he had for this rune; another begins without.
void FuwenFunctionStrengthUI::ResumeHelp() {
  const bool isBack = m_help.IsAsLeft() && m_help.Get().rune == RuneID();
  // A copy, because SetToggles and SetItem below call NoteHelp, which overwrites m_help before
  // both items are read.
  const Help left = isBack ? m_help.Get() : Help();
  auto owned = [](int item) {
    auto stack = game_client_->item_bag_->firstGameItem(static_cast<std::uint16_t>(item));
    return stack ? New<FuWenSysItemData>(stack) : nullptr;
  };
  if (isBack) SetToggles(left.protects, left.brings);
  SetItem(m_guard, owned(left.guard));
  SetItem(m_success, owned(left.luck));
}

void FuwenFunctionStrengthUI::ResetItem() {
  SetItem(m_guard, nullptr);
  SetItem(m_success, nullptr);
}

void FuwenFunctionStrengthUI::SetToggles(bool protects, bool brings) {
  m_isSetting = true;
  m_guard.toggle->SetValue(protects);
  m_success.toggle->SetValue(brings);
  m_isSetting = false;
  NoteHelp();
}
bool FuwenFunctionStrengthUI::ProtectToggle() const {
  return m_guard.toggle->GetValue();
}
bool FuwenFunctionStrengthUI::SuccessToggle() const {
  return m_success.toggle->GetValue();
}

// --- What shows.

void FuwenFunctionStrengthUI::SetActive(bool active) {
  FuwenFunctionPanel::SetActive(active);
  SetTentimesStrength(false);
  for (const char* part : {"MuiltyStrengthGo", "FXU_FuWenQiangHua", "StrengthResult", "StrengthLowLev",
                           "StrengthCrazing", "StrengthContainer"}) {
    m_ui->Find(part)->SetActive(false);
  }
}

void FuwenFunctionStrengthUI::SetStrengthData(Ref<FuWenSysItemData> rune) {
  // A result still waiting for its timer would put the former rune back, so it is dropped. The
  // rune must be set before ResumeHelp, which compares its number, and the places filled before
  // FreshData, whose chance counts the luck item.
  m_timerID.Stop();
  m_itemData = rune;
  m_failType = Pending;
  ResumeHelp();
  FreshData();
}

void FuwenFunctionStrengthUI::ShowChance() {
  constexpr int highest = 1393, all = 100;
  // A broken rune is still in m_itemData when FreshData calls this, so m_failType is asked too.
  bool hasRune = m_itemData && m_failType != Destroyed;
  m_ui->Find("Label_Chance")->SetActive(hasRune);
  if (!hasRune) return;
  int level = m_itemData->m_level;
  auto row = getRuneStrengthenData(level);
  if (!row || level >= getRuneStrengthenMaxLevel())
    return Widgets::SetText(m_ui, "Label_Chance", Lang(highest));
  auto luck = m_success.item ? getItemData(m_success.item) : nullptr;
  // Rounded, so a product just under 29 shows as 29 and not 28. A rate of 0.35 with an item worth
  // 20 gives 55%; 0.9 with the same item makes 110 and shows as 100%.
  int chance =
      static_cast<int>(std::lround(row->rate_ * all)) + (luck ? luck->sitem_data_->item_effect_param1_ : 0);
  Widgets::SetText(m_ui, "Label_Chance", Str("成功率 ", std::min(chance, all), "%"));
}

void FuwenFunctionStrengthUI::FreshData() {
  bool isGone = m_failType == Destroyed;
  // m_failType is 1 after a rise by one level and after a fall by one, since the change arrives
  // without its sign.
  m_item->SetData(isGone ? nullptr : m_itemData, true, false, m_failType == 1);
  ShowChance();
  ShowPrices();
  if (isGone) m_itemData = nullptr;
}

void FuwenFunctionStrengthUI::ShowPrices() {
  bool isGone = m_failType == Destroyed;
  Widgets::SetPrice(m_ui, "Label_CostValue", ECostType_Coin, isGone ? 0 : Cost());
  Widgets::SetText(m_ui, "Label_HaveValue", PubMethod::Amount(std::floor(Coins())));
  // With no rune chosen the buttons look usable, and a touch then says what is missing; after a
  // break they do not.
  bool canTry = !isGone && (!m_itemData || TermsOf(m_itemData->m_level).AreMet());
  auto background = [this](const char* button) { return m_ui->Find(button)->Find("Sprite_Background"); };
  LookUsable(background("Button_Strength"), canTry);
  LookUsable(background("Button_StrengthTenTimes"), canTry, "Btn_Quiet");
}

void FuwenFunctionStrengthUI::ShowSynthResult(bool success, int failType, Ref<FuWenSysItemData> rune,
                                              Callback<> ended) {
  auto result = m_ui->Find("StrengthResult");
  result->SetActive(false);
  result->SetActive(true);
  if (auto clips = result->Get<ClipPlayer>())
    clips->Play(success ? "FXU_HeChengChengGongAnim" : "FXU_QiangHuaShiBaiAnim");
  result->FindComponent<Sprite>("Sprite")->SetSpriteName(success ? "txt_qianghuachenggong2"
                                                                 : "txt_qianghuashibai2");
  result->FindComponent<Sprite>("Sprite_Light")->SetSpriteName(success ? "victory_light" : "failed_light");
  // FreshData reads the rune and m_failType, so both are set first. ended comes last, because it
  // empties or fills the places of a panel that must already hold the new state.
  auto show = [=, this] {
    m_itemData = rune;
    m_failType = failType;
    ShowOutcome(success, failType);
    m_item->ExpectRise();
    FreshData();
    m_callBack->OnStrengthAnimEndCall();
    ended();
  };
  m_timerID = TimerHelper::SetTimer({this, show}, 0.1f);
}

// A fall by 2 shows StrengthLowLev with the sprite "2", a failure that costs no level shows
// neither part, and Destroyed, which is -1, shows StrengthCrazing with the number held at 0.
void FuwenFunctionStrengthUI::ShowOutcome(bool success, int failType) {
  m_ui->Find("StrengthCrazing")->SetActive(!success && failType == Destroyed);
  m_ui->Find("StrengthLowLev")->SetActive(!success && failType > 0);
  m_ui->FindComponent<Sprite>("Sprite_Num")->SetSpriteName(Str(std::max(failType, 0)));
  PubMethod::PlaySound(success ? AudioType::Strengthen_Succ : AudioType::Strengthen_Fail);
}

// --- Attempts.

Terms FuwenFunctionStrengthUI::TermsOf(int level, double most) {
  constexpr int highest = 1393, playerTooLow = 1395;
  // The player's level is checked against the row of the level to be reached, the price comes from
  // that of the present one. At the top there is no next row, and that is the one refusal given.
  auto next = level < getRuneStrengthenMaxLevel() ? getRuneStrengthenData(level + 1) : nullptr;
  if (!next) return Terms().Need(false, Lang(highest));
  return Terms()
      .Need(game_client_->player_->player_level_ >= next->need_level_,
            Lang(playerTooLow, {level, next->need_level_}))
      .Gather(ECostType_Coin, PriceAt(level), most);
}

void FuwenFunctionStrengthUI::StrengthCall() {
  constexpr int broken = 1397, oneAtATime = 1394;
  // After a break m_itemData is empty as well, so Destroyed is excluded here and answered below.
  if (!m_itemData && m_failType != Destroyed) return Toast(1392);  // "Choose a rune first"
  if (m_failType == Destroyed)
    return m_tenTimesStrength ? m_callBack->OnAutoStrengthErrorStop() : Toast(broken);
  int level = m_itemData->m_level;
  auto terms = TermsOf(level);
  // A series still tries at level 14 and is refused at 15; single attempts have no such limit.
  if (m_tenTimesStrength) terms.Need(level <= lastOfSeries, Lang(oneAtATime));
  if (!terms.AreMet()) return Refuse(terms);
  // A touch right after another comes before the places of what helps are filled again.
  auto lacks = [this](const Helper& helper, void (IFuWenHandler::*fill)(bool)) {
    if (!helper.toggle->GetValue() || helper.item) return false;
    ((*m_callBack).*fill)(true);
    return !helper.item;
  };
  if (lacks(m_guard, &IFuWenHandler::OnAutoAddProtectItem) ||
      lacks(m_success, &IFuWenHandler::OnAutoAddSuccessItem))
    return;
  auto isByHand = [](const Helper& helper) { return helper.item && !helper.toggle->GetValue(); };
  if (isByHand(m_guard) || isByHand(m_success)) m_helpedAt = Clock::UnscaledTime();
  m_callBack->OnStrengthFuWen(RuneID(), m_guard.item, m_success.item);
}

// Tells why there is no further attempt, and leads to coins unless a series ran out of them.
void FuwenFunctionStrengthUI::Refuse(const Terms& terms) {
  // With 7 attempts left it tells of 3 that were made. A series that cannot pay its first one
  // still has 10 left and gets the ordinary message.
  bool ranOut = m_tenTimesStrength && m_times != series && terms.Refusal().IsEmpty();
  if (ranOut) Toast(Lang(1398, {series - m_times}));  // "The coins ran out after {0} times"
  if (!ranOut) (void)terms.TellLack();
  if (m_tenTimesStrength) m_callBack->OnAutoStrengthErrorStop();
}

// Clears m_isLast, so that EndSeries can answer true once in the new series. The attempts left are
// not touched; SetTimes sets those.
void FuwenFunctionStrengthUI::SetTentimesStrength(bool running) {
  m_tenTimesStrength = running;
  m_isLast = false;
  m_ui->Find("StrengthContainer")->SetActive(running);
  for (auto toggle : {m_guard.toggle, m_success.toggle}) {
    toggle->Owner()->Get<BoxCollider2D>()->SetEnabled(!running);
  }
}

void FuwenFunctionStrengthUI::ShowLab(Text summary) {
  HideMulityResult();
  m_ui->Find("MuiltyStrengthGo")->SetActive(true);
  Widgets::SetText(m_ui, "Label_Cost", summary);
}
