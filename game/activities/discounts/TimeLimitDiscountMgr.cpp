/*
 * Keeps the last status from the server and matches the ids in it with configuration rows. Other
 * code asks GetRunning for a discount of one type, while the page's button takes the first row of
 * any type and goes where it points. Both use the same search, so the order of the server's ids
 * decides between several that fit.
 */
#include "game/activities/discounts/TimeLimitDiscountMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/RechargeRecords.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/core/VornCore.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {
const WelfareTab timeLimitTab({ActivityType_TimeLimitDiscount}, &TimeLimitDiscountMgr::GetInstance,
                              WelfareTab::HubOnly);
constexpr const char* timeLimitSeen = "timeLimit";
}  // namespace

TimeLimitDiscountMgr::TimeLimitDiscountMgr()
    : NoticePage(3583, "TimeLimitDiscount/TimeLimitDiscount"),
      m_timeLimitDiscountState(New<STimeLimitDiscountStatus>()) {
  // The handler is in place before the two commands go out, so their answer can't be missed. The
  // status starts as an empty object and OnStatus ignores none, which is why FindRunning needs no
  // check for it.
  On(ServerEvents::handleTimeLimitDiscountStatus, &TimeLimitDiscountMgr::OnStatus);
  VornCore::HandleGMCmd("getTimeLimitDiscountState");
  VornCore::HandleGMCmd("getTimeLimitDiscountData");
}

bool TimeLimitDiscountMgr::HaveReward(ActivityType) {
  return IsOpen() && !WasSeen(timeLimitSeen);
}
void TimeLimitDiscountMgr::Enter(ActivityType type) {
  NoticePage::Enter(type);
  SetSeen(timeLimitSeen);
}

// Builds a new object at each call, so changing the result leaves the configuration untouched.
Ref<TimeLimitDiscountConfigData> TimeLimitDiscountDataMap::GetDataById(int id) {
  auto row = getTimeLimitDiscountDatas().Find(
      [=](const Ref<STimeLimitDiscount>& row) { return row && row->id_ == id; });
  if (!row) return nullptr;
  auto data = New<TimeLimitDiscountConfigData>();
  data->id = row->id_;
  data->activityId = row->activity_id_;
  data->type = row->type_;
  data->discount = row->discount_;
  data->times = row->times_;
  data->jumpSys = row->jumpSys_;
  return data;
}

// Ids without a row are passed over: with 7 and 9 running and no row for 7, the search goes on to
// 9. The list of ids itself may be none.
template <class Condition>
Ref<TimeLimitDiscountConfigData> TimeLimitDiscountMgr::FindRunning(Condition fits) const {
  if (!m_timeLimitDiscountState->subIDs_) return nullptr;
  for (int id : m_timeLimitDiscountState->subIDs_) {
    auto row = TimeLimitDiscountDataMap::GetDataById(id);
    if (row && fits(*row)) return row;
  }
  return nullptr;
}

Ref<TimeLimitDiscountConfigData> TimeLimitDiscountMgr::GetRunning(ETimeLimitDiscountType type) {
  auto discounts = GetInstance();
  // The ids stay until another status replaces them, so they alone don't show that the discount
  // still runs.
  if (!discounts->Opened(ActivityType_TimeLimitDiscount)) return nullptr;
  return discounts->FindRunning([=](const TimeLimitDiscountConfigData& row) { return row.type == type; });
}

void TimeLimitDiscountMgr::OnClickGoBtn() {
  if (auto row = FindRunning([](const TimeLimitDiscountConfigData&) { return true; }))
    GoFromWelfare(row->jumpSys);
}

void TimeLimitDiscountMgr::OnStatus(Ref<STimeLimitDiscountStatus> status) {
  if (!status) return;
  m_timeLimitDiscountState = status;
  TakeTimes(status->open_ == 1, status->begin_time_, status->end_time_, status->remain_time_);
}
