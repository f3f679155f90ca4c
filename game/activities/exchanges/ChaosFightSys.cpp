/*
 * Holds the exchanges and the time left, and owns the screen that shows them. A full answer
 * replaces the list and restarts the countdown; the answer to one exchange only changes the
 * entries it names. While the screen is up, update moves its clock once a second. Show and
 * OnDestroy also switch the lobby's fake scene, so the screen must be closed through OnDestroy.
 */
#include "game/activities/exchanges/ChaosFightSys.h"

#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "engine/base/SortBy.h"
#include "game/activities/exchanges/ChaosFightUI.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/events/ItemEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

namespace {

void AskForDrops() {
  VornCore::HandleGMCmd("getDropItemsExchangeActInfo");
}

}  // namespace

ChaosFightSys::ChaosFightSys() {
  On(ServerEvents::handleDropItemsActivityInfo, &ChaosFightSys::handleDropItemsActivityInfo);
  On(ServerEvents::handleDropRewardInfo, &ChaosFightSys::handleDropRewardInfo);
  On(ServerEvents::handleDropRedTipsFresh, &ChaosFightSys::handleDropRedTipsFresh);
}

void ChaosFightSys::Destroy() {
  ServerListener::Destroy();
  OnDestroy();
}

void ChaosFightSys::Init() {
  // The flag is set in the same step that reads it, so later calls send nothing.
  if (!std::exchange(m_isInit, true)) AskForDrops();
}

bool ChaosFightSys::HaveReward() {
  return m_redTips ||
         m_exchanges.FindIndex([](auto& exchange) { return exchange->state_ == DropExchange::Ready; }) >= 0;
}

void ChaosFightSys::handleDropItemsActivityInfo(std::int64_t secondsLeft, std::int32_t, std::int32_t,
                                                Exchanges exchanges) {
  m_timeLeft.Start(static_cast<double>(secondsLeft));
  m_isHeld = secondsLeft > 0;
  m_exchanges = exchanges.Copy();
  // False sorts before true, which puts used-up exchanges last. Among the others the higher state
  // comes first, then the higher id: of 3 and 5 in the same state, 5 leads. The copy above keeps
  // the sorting out of the event's own list.
  SortBy(m_exchanges, [](auto& exchange) {
    return std::tuple(exchange->state_ == DropExchange::UsedUp, -exchange->state_, -exchange->item_sid_);
  });
}

void ChaosFightSys::handleDropRewardInfo(std::int32_t, std::uint8_t id, std::uint8_t result,
                                         Exchanges states) {
  if (result != ActivityResult::Done) return Toast(3353);  // "The exchange failed"
  for (auto state : states) {
    auto exchange = m_exchanges.Find([&](auto& known) { return known->item_sid_ == state->item_sid_; });
    // An entry that isn't in the list is skipped. The known ones change in place without new
    // sorting, so rows keep their order until the next full answer.
    if (!exchange) continue;
    exchange->remain_counts_ = state->remain_counts_;
    exchange->state_ = state->state_;
  }
  auto exchanged = m_exchanges.Find([=](auto& known) { return known->item_sid_ == id; });
  if (exchanged) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(exchanged->reward_items_, false);
  }
}

void ChaosFightSys::handleDropRedTipsFresh(bool waits) {
  m_redTips = waits;
  if (waits) AskForDrops();
}

void ChaosFightSys::Show() {
  if (!CheckOpen()) return Toast(3354);  // "The exchange is over"
  if (!m_UI) {
    m_UI = New<ChaosFightUI>(this);
    // Switched on only when the screen is made, to match the single switch back in OnDestroy. A
    // second Show just renews the time.
    LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  }
  m_UI->UpdateTime(m_timeLeft.Left());
}

void ChaosFightSys::update() {
  if (!m_UI || !m_second.Passes()) return;
  // The countdown has run out, but the last answer still had time left. This asks once a second
  // until an answer without time left clears m_isHeld.
  if (!CheckOpen() && m_isHeld) AskForDrops();
  m_UI->UpdateTime(m_timeLeft.Left());
}

void ChaosFightSys::OnDestroy() {
  // Closing and Destroy both end up here, and the second call must not switch the scene again.
  if (!m_UI) return;
  std::exchange(m_UI, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
