/*
 * Keeps the state of the collecting event as the server reports it, and owns its screen. Full
 * state, ranking, single exchanges and the held count arrive as separate events and are stored
 * whether or not the screen is open. Show() draws from what is stored and then asks for fresh
 * data, and UpdateSys() keeps the countdown moving.
 */
#include "game/activities/collection/CollectionItemActivitySys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CompetitionEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/activities/collection/CollectionItemActivityUI.h"
#include "game/activities/common/RunningActivity.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

CollectionItemActivitySys::CollectionItemActivitySys() {
  On(ServerEvents::handleDropRankActivityInfo, &CollectionItemActivitySys::OnState);
  On(ServerEvents::handleBillBoardTop, &CollectionItemActivitySys::OnRanking);
  On(ServerEvents::handleDropRankItemData, &CollectionItemActivitySys::OnExchange);
  On(ServerEvents::handleDropRankInfoChange, &CollectionItemActivitySys::OnCount);
  // Asked only after the handlers are in place, so that the answer finds them.
  VornCore::HandleGMCmd("getDropRankActivityInfo");
}

void CollectionItemActivitySys::Destroy() {
  ServerListener::Destroy();
  DestroySelf();
}

// --- What the server tells.

void CollectionItemActivitySys::OnState(std::int32_t state, std::int32_t, std::int64_t, std::int64_t expire,
                                        std::int64_t, std::int64_t left, std::int32_t item, std::int32_t held,
                                        List<Ref<SDropRankItem>> exchanges) {
  isShow = state == ActivityStatus::IsHeld;  // the lobby hears it only while it is entered
  m_DropRankStateData = {expire, item, held, exchanges};
  m_timeLeft.Start(static_cast<double>(left));
}

// Other rankings come by the same event.
void CollectionItemActivitySys::OnRanking(List<Ref<SBillBoardData>> ranking) {
  // A ranking is recognised by its first entry. An empty one has no type to check and is accepted,
  // which clears the stored ranking.
  if (!ranking || (ranking.Count() && ranking[0]->billboard_type_ != EBillBoardType_DropRank)) return;
  // Copied before sorting, so the list that came with the event keeps its order.
  ranking = ranking.Copy();
  ranking.Sort([](auto& a, auto& b) { return a->sort_index - b->sort_index; });
  m_billBoardData = ranking;
}

void CollectionItemActivitySys::OnExchange(Ref<SDropRankItem> exchange) {
  int index = m_DropRankStateData.items.FindIndex(
      [&](auto& known) { return known->item_sid_ == exchange->item_sid_; });
  if (index < 0) return;
  // Compared before the stored entry is replaced: going from 3 remaining to 2 means that one
  // exchange was made. Any other change only updates the entry.
  bool wasMade = m_DropRankStateData.items[index]->remain_times_ == exchange->remain_times_ + 1;
  m_DropRankStateData.items[index] = exchange;
  // Config rows count from 1, so index 0 reads row 1; this relies on the server listing the
  // exchanges in row order. The rewards are shown only while the screen is open.
  if (auto row = getDropRankItem(index + 1); row && wasMade && m_ui)
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(row->getRewards(), false);
}

void CollectionItemActivitySys::OnCount(std::int32_t held) {
  m_DropRankStateData.cur_item_num = held;
  // A new count can move the player in the ranking, so it is asked for again, but only if there is
  // a screen to show it.
  if (m_ui) VornCore::HandleGMCmd("getDropRankTop");
}

bool CollectionItemActivitySys::CanExchange() const {
  return isShow && m_DropRankStateData.items.FindIndex(
                       [](auto& exchange) { return exchange->state_ == DropExchange::Ready; }) >= 0;
}
// Until the exchanges begin, collecting pays as long as the event is held. After that it pays only
// while some exchange is ready.
bool CollectionItemActivitySys::PaysMost() const {
  bool isToCome = getDateSec() < static_cast<double>(m_DropRankStateData.expire_time);
  return isShow && (isToCome || CanExchange());
}

// --- The screen.

void CollectionItemActivitySys::Show() {
  // A second call while the screen is open reuses it and only asks for the data again.
  if (!m_ui) m_ui = New<CollectionItemActivityUI>(this);
  m_ui->update(m_timeLeft.Left());
  VornCore::HandleGMCmd("getDropRankActivityInfo");
  VornCore::HandleGMCmd(Str("getSortTop ", ToInt(EBillBoardType_DropRank)));
  MarkAsSeen(ActivityType_DropRank);
}

void CollectionItemActivitySys::DestroySelf() {
  // Clears the member before destroying the screen, so repeated calls are harmless and the
  // handlers see no screen from then on.
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
}

void CollectionItemActivitySys::UpdateSys(double) {
  if (m_second.Passes() && m_ui) m_ui->update(m_timeLeft.Left());
}

bool CollectionItemActivitySys::HotUpdate() {
  return static_cast<bool>(m_ui);  // which follows
}
