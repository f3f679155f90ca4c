/*
 * Shows the two packs of the current day and buys them with commands to the server. Entering asks
 * for the status, whose day number picks a configuration row; that row names the normal and the
 * VIP pack. Draw and Buy look the packs up afresh instead of keeping them, because the day can
 * change while the page is open. A bought count rises here only when the server reports the
 * purchase. The window for a VIP level that is too low answers through an event, which
 * HandleMessage picks out by its tag.
 */
#include "game/activities/discounts/DailyDiscountSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/base/Math.h"
#include "engine/draw/Theme.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/activities/discounts/PlayerDailyDiscountStatus.h"
#include "game/core/Seen.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab dailyTab({ActivityType_DailyDiscount}, &DailyDiscountSysManager::GetInstance);

constexpr char dailySeen[] = "DailyDiscountSeen";
// Goes out with the VIP window and comes back in its answer, which is how HandleMessage knows its
// own window from others.
constexpr const char* buyTag = "dailyDiscountBuyItem";
constexpr int vipWindow = 14;

const Theme::Names looks{{"DailyDiscountBgLeft", "Raised"}, {"DailyDiscountBgRight", "Raised"}};

// Can be none, which Opened, HaveReward and Today allow for. Draw and Buy use it unchecked only
// after Today or PackOf has found a row, and that needs a status.
Ref<PlayerDailyDiscountStatus> Status() {
  return VornCore::GetInstance()->GetDataMgr()->m_playerDailyDiscountStatus;
}

}  // namespace

// --- A pack.

UIDiscountItemScript::UIDiscountItemScript(Ref<GameObject> cell)
    : m_cell(cell), m_rewards(cell->Find("Con_Rewards"), 112) {}

void UIDiscountItemScript::Show(const SDailyDiscountDetailItem& pack, int bought) {
  auto write = [this](const char* label, const Text& text) { Widgets::SetText(m_cell, label, text); };
  m_rewards.Show(pack.getRewards());
  bool isForVip = pack.vip_level_condition_ > 0;
  m_cell->Get<Sprite>()->SetSpriteName(isForVip ? "DailyDiscountBgRight" : "DailyDiscountBgLeft");
  m_cell->Find("VIP")->SetActive(isForVip);
  // A count above the limit is sold out too, and so is a limit of 0 from the start. A sold pack
  // loses its glow, whichever of the two colours it had.
  bool isSold = bought >= pack.buy_times_;
  m_cell->Find("FXU_Effect_Red")->SetActive(isForVip && !isSold);
  m_cell->Find("FXU_Effect_Blue")->SetActive(!isForVip && !isSold);
  write("SpriteLable_Vip", Str("VIP", pack.vip_level_condition_));
  write("Label_PriceOld", Str(TruncateToInt(pack.old_price_)));
  Widgets::SetPrice(m_cell, "Label_PriceNew", ECostType_Money, TruncateToInt(pack.new_price_));
  write("Label_BuyTimes", Str(bought, "/", pack.buy_times_));
  // A discount_ of 80 gives 10 - 8 = 2, which the text turns into 20% off. The field is thus the
  // percentage still to be paid, not the part taken off.
  write("Label_Discount", Str(10 - pack.discount_ / 10, Lang(508)));  // "0% off (behind a number: 2 is 20%)"
  m_cell->Find("Sprite_Over")->SetActive(isSold);
}

// --- A day. Only today's can be touched.

void UIDayButtonItemScript::Show(int day, bool selected) {
  // The remainder keeps the argument within 0 to 6: day 7 asks for 0 and day 8 for 1.
  Widgets::SetText(m_button, "Label_Title", PubMethod::GetWeekChinese(day % 7));
  m_button->Find("Sprite_Light")->SetActive(selected);
  m_button->Get<Button>()->SetEnabled(selected);
}

// --- The page.

DailyDiscountSysManager::DailyDiscountSysManager() : WelfarePage("DailyDiscountSys/DailyDiscountPanel") {
  On(ServerEvents::HandleDailyDiscountTotalStatusCmd, &DailyDiscountSysManager::OnStatus);
  On(ServerEvents::HandleBuyDailyDiscountItemCmd, &DailyDiscountSysManager::OnBought);
  Listen(EventMainType::CommonAlertWinEvent);
}

bool DailyDiscountSysManager::Opened(ActivityType) {
  return Status() && Status()->m_open;
}
// One pack with purchases left is enough: with limits 1 and 1 and counts 1 and 0 there is still
// news, until the page has been entered.
bool DailyDiscountSysManager::HaveReward(ActivityType) {
  auto status = Status();
  return status && !Seen::Has(dailySeen) &&
         (status->m_normalLimit != status->m_normalCount || status->m_vipLimit != status->m_vipCount);
}

void DailyDiscountSysManager::Enter(ActivityType type) {
  VornCore::HandleGMCmd("dailyDiscountTotalStatus");
  WelfarePage::Enter(type);
  Seen::Note(dailySeen);  // the next day's offers are no news
}

void DailyDiscountSysManager::Build() {
  m_buttons = {m_root->Find("Grid"), PubMethod::Template("DailyDiscountSys/DayButtonItem")};
  m_cells = {m_root->Find("Con_Items"), PubMethod::Template("DailyDiscountSys/DiscountItem")};
}

Ref<SDailyDiscountDayItem> DailyDiscountSysManager::Today() const {
  return Status() ? getSDailyDiscountDayItem(Status()->m_day) : nullptr;
}
// None without a status, without a row for the day or without the pack's own row, so callers have
// one case to check.
Ref<SDailyDiscountDetailItem> DailyDiscountSysManager::PackOf(Pack pack) const {
  auto today = Today();
  return today ? getSDailyDiscountDetailItem(pack == Normal ? today->normal_item_index_
                                                            : today->vip_item_index_)
               : nullptr;
}

void DailyDiscountSysManager::Draw() {
  auto today = Today();
  if (!today) return;
  Widgets::SetText(m_root, "Label_Title", today->c_title_);
  Widgets::SetText(m_root, "Label_Description", today->c_desc_);
  m_buttons.Update(getSDailyDiscountDayItemIds(),
                   [](UIDayButtonItemScript& button, int day) { button.Show(day, day == Status()->m_day); });
  m_cells.Update(List<Pack>{Normal, Vip}, [this](UIDiscountItemScript& cell, Pack pack) {
    // A pack without a row leaves its cell unfilled. The button is bound all the same, and Buy
    // returns when it finds no row either.
    if (auto row = PackOf(pack))
      cell.Show(*row, pack == Normal ? Status()->m_normalCount : Status()->m_vipCount);
    // The handler keeps the kind of pack and not its row, so a click buys what is on offer at that
    // moment. It is set anew because Draw can run again over the same cells.
    ChangeBtnMsg(cell.Object()->Find("Button_Buy"), {this, [this, pack](Ref<GameObject>) { Buy(pack); }});
  });
}

void DailyDiscountSysManager::ShowTime() {
  auto left = static_cast<std::int64_t>(m_endTime - Clock::UnscaledTime());
  Widgets::SetText(m_root, "Label_Time", PubMethod::TimeLeft(left));
}

// Checks the time first, then the row and the VIP level, and leaves the purchases left and the
// price to AskToSpend. The command goes out only when that returns true. Its callback sends
// nothing itself but runs Buy again, so every check is repeated with the values of that moment.
// The item id is kept from the first run, because the same kind of pack may be another item by
// then.
void DailyDiscountSysManager::Buy(Pack pack) {
  auto row = PackOf(pack);
  auto player = game_client_->player_;
  if (m_endTime <= Clock::UnscaledTime()) return Toast(505);  // "Today's offer is over"
  if (!row) return;
  if (player->player_vip_level_ < row->vip_level_condition_) {
    constexpr int vipTooLow = 506, allTaken = 10850;
    // With all packs taken, a toast with both texts replaces the window that leads to recharging.
    if (AreAllPacksTaken()) return Toast(Str(Lang(vipTooLow), "\n", Lang(allTaken)));
    return ResourcesLackSys::ShowFunctionWindow(vipWindow, List<Text>::New(), List<Text>::New(),
                                                Lang(vipTooLow), buyTag);
  }
  int bought = pack == Normal ? Status()->m_normalCount : Status()->m_vipCount;
  // "No purchases left"
  auto terms = Terms().Need(bought < row->buy_times_, Lang(507)).Take(ECostType_Money, row->new_price_);
  // "A pack of bargains is bought"
  if (AskToSpend({"pack", Lang(10589)}, terms, {this, [=, this, id = row->item_id_] {
                                                  // "Today's offer is over"
                                                  PackOf(pack)->item_id_ == id
                                                      ? Buy(pack)
                                                      : Toast(505);  // midnight brings others
                                                }}))
    VornCore::HandleGMCmd(Str("dailyDiscountBuyItem ", ToInt(pack)));
}

// --- What is heard.

void DailyDiscountSysManager::OnStatus() {
  // The status holds a span, so it must already be the new one here; adding the clock makes a
  // fixed end of it. With 3600 seconds left at clock 100 the end is 3700, and at 160.5 ShowTime
  // cuts 3539.5 to 3539.
  m_endTime = Clock::UnscaledTime() + static_cast<double>(Status()->m_recordEndTime);
}

void DailyDiscountSysManager::OnBought(int pack, int result) {
  // The pack comes as a plain number. It is checked before the cast, since the choice below would
  // count any value but Normal as a VIP purchase.
  if (result == ActivityResult::Refused || (pack != Normal && pack != Vip)) return;
  // Counted here, so that the limit holds without waiting for another status.
  ++(pack == Normal ? Status()->m_normalCount : Status()->m_vipCount);
  if (auto row = PackOf(static_cast<Pack>(pack)))
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(row->getRewards(), false);
}

// Whoever lacks the VIP level may go and recharge.
bool DailyDiscountSysManager::HandleMessage(Ref<GameEvent> evt) {
  WelfarePage::HandleMessage(evt);
  if (evt->EvtType != EventMainType::CommonAlertWinEvent || !evt->Para.Is<Values>()) return false;
  Values answer = evt->Para.As<Values>();
  // Other windows send this event too, so the count is checked before the two values are read:
  // first whether the player agreed, then the tag. The result is false on every path, even after
  // the jump to the recharge screen.
  if (answer.Count() < 2 || !answer[0].As<bool>() || answer[1].As<Text>() != buyTag) return false;
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::ChargeSys, 0));
  return false;
}
