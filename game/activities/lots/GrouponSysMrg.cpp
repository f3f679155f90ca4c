/*
 * Runs the group purchase, from the server's list of bundles to the reward. The first status
 * answer makes the panel and starts two timers, one for the countdown and one that asks for fresh
 * prices; later answers only fill the panel again. Buy checks the terms and sends the order, and
 * HandleGrouponRewardCmd shows the reward and updates that one bundle.
 */
#include "game/activities/lots/GrouponSysMrg.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/lots/UIGrouponPanel.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/LotteryData.h"
#include "game/native/events/LotteryEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

GrouponSysMrg::GrouponSysMrg() {
  On(ServerEvents::handleGetGroupPurchaseInfo, &GrouponSysMrg::HandleGrouponStatusCmd);
  On(ServerEvents::handleBuyGroupPurchaseItem, &GrouponSysMrg::HandleGrouponRewardCmd);
}

// Destory only closes the panel and may be called alone when the lobby closes; this also ends the
// listening.
void GrouponSysMrg::Destroy() {
  ServerListener::Destroy();
  Destory();
}

void GrouponSysMrg::GetInfo() {
  // exchange returns the old value, so the request goes out only on the first call, when m_isFirst
  // was still false.
  if (!std::exchange(m_isFirst, true)) VornCore::HandleGMCmd("getGroupPurchaseActivity");
}

void GrouponSysMrg::Destory() {
  m_timer.Stop();
  m_pricesTimer.Stop();
  if (!m_panel) return;
  std::exchange(m_panel, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

bool GrouponSysMrg::HotUpdate() {
  if (m_panel) VornCore::HandleGMCmd("getGroupPurchaseInfo");
  return static_cast<bool>(m_panel);
}

List<GrouponSysMrg::Bundle> GrouponSysMrg::GetGroupPurchaseDataByGroupId() const {
  return getGroupPurchaseDatas().FindAll([this](auto& bundle) { return bundle->group_id_ == groupID; });
}

// The records come in the order of the bundles.
void GrouponSysMrg::HandleGrouponStatusCmd(std::int64_t secondsLeft, List<Record> records) {
  // Each answer sets the countdown anew, so the minute's refresh also corrects it.
  m_timeLeft.Start(static_cast<double>(secondsLeft));
  if (!m_panel) {
    m_panel = New<UIGrouponPanel>(this);
    LobbySceneMgr::GetInstance()->ShowSceneFake(true);
    m_timer = TimerHelper::SetRepeatTimer({this, &GrouponSysMrg::ShowTime}, 1);
    // Others buy meanwhile.
    m_pricesTimer =
        TimerHelper::SetRepeatTimer({this, [] { VornCore::HandleGMCmd("getGroupPurchaseInfo"); }}, 60);
    MarkAsSeen(ActivityType_GroupPurchase);
  }
  m_panel->Show(GetGroupPurchaseDataByGroupId(), records);
}

void GrouponSysMrg::ShowTime() {
  if (m_panel) m_panel->update(m_timeLeft.Left());
}

void GrouponSysMrg::Buy(const Bundle& bundle, const Record& record) {
  if (!m_timeLeft.Left()) {
    // The lobby button reads this flag, so it goes as well.
    isShow = false;
    return Toast(1543);  // "The group purchase is over"
  }
  // The purchases left and the price come from the server's record, since they change as others
  // buy; only the currency is taken from the bundle.
  auto terms = Terms()
                   .Need(record->purchase_times > 0, Lang(1544))  // "No purchases are left"
                   .Take(static_cast<ECostType>(bundle->purchase_type_), record->purchase_price);
  // "A pack of bargains is bought"
  if (AskToSpend({"pack", Lang(10589)}, terms, {m_panel.Get(), &UIGrouponPanel::Buy}))
    VornCore::HandleGMCmd(Str("buyGroupPurchaseItem ", bundle->label_id_));
}

// number is either an error code or the label id of the bundle bought, so the codes are tested
// before it is looked up.
void GrouponSysMrg::HandleGrouponRewardCmd(std::int32_t number, Record record) {
  if (number == GroupPurchaseResult::TooFewDiamonds)
    return ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
  if (number == GroupPurchaseResult::TooFewCoins)
    return ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::GoldMoneyLack);
  auto bundle =
      GetGroupPurchaseDataByGroupId().Find([=](auto& bundle) { return bundle->label_id_ == number; });
  if (!bundle) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(bundle->getRewards(), false);
  // The panel may have been closed while the answer was on its way; the reward is shown all the
  // same.
  if (m_panel) m_panel->SetData(number, record);
}
