/*
 * Shows the running discounts as a welfare page and answers which discount applies to a given
 * type. The constructor asks the server for state and data; OnStatus keeps the state, and the
 * other methods read it. RunningRows joins its ids with the configured rows, and both GetRunning
 * and the button build on that.
 */
#include "game/activities/TimeLimitDiscountMgr.h"

#include "abi/RechargeRecords.h"
#include "engine/base/DateTime.h"
#include "engine/device/Settings.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "game/activities/common/Countdown.h"
#include "game/activities/welfare/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {
const WelfareTab tab({ActivityType_TimeLimitDiscount}, &TimeLimitDiscountMgr::Instance, WelfareTab::HubOnly);
}

Ref<TimeLimitDiscountMgr> TimeLimitDiscountMgr::Instance() {
  return TheOne<TimeLimitDiscountMgr>();
}
// The state starts as a fresh record rather than null, because Opened and HaveReward read it
// without a check, perhaps before an answer has come. The handler is registered before the
// requests go out.
TimeLimitDiscountMgr::TimeLimitDiscountMgr()
    : WelfarePage("WelfareSys/NoticePage"), m_timeLimitDiscountState(New<STimeLimitDiscountStatus>()) {
  On(ServerEvents::handleTimeLimitDiscountStatus, &TimeLimitDiscountMgr::OnStatus);
  VornCore::HandleGMCmd("getTimeLimitDiscountState");
  VornCore::HandleGMCmd("getTimeLimitDiscountData");
}

bool TimeLimitDiscountMgr::Opened(ActivityType) {
  // Both must hold, so the page closes at its end time even if no new status arrives.
  return m_timeLimitDiscountState->open_ == 1 &&
         getDateSec() < static_cast<double>(m_timeLimitDiscountState->end_time_);
}
bool TimeLimitDiscountMgr::HaveReward(ActivityType) {
  return m_timeLimitDiscountState->open_ == 1 && !Settings::GetInt("timeLimit", 0);
}

List<Ref<TimeLimitDiscountConfigData>> TimeLimitDiscountMgr::RunningRows() const {
  auto rows = List<Ref<TimeLimitDiscountConfigData>>::New();
  // The state may carry no list of ids, as before the first answer; then nothing runs.
  if (!m_timeLimitDiscountState->subIDs_) return rows;
  for (const Ref<STimeLimitDiscount>& row : getTimeLimitDiscountDatas()) {
    if (!m_timeLimitDiscountState->subIDs_.Contains(row->id_)) continue;
    auto data = New<TimeLimitDiscountConfigData>();
    data->id = row->id_;
    data->activityId = row->activity_id_;
    data->type = row->type_;
    data->discount = row->discount_;
    data->times = row->times_;
    data->jumpSys = row->jumpSys_;
    rows.Add(data);
  }
  return rows;
}
// Gives the first matching row in table order, and null while the activity is closed.
Ref<TimeLimitDiscountConfigData> TimeLimitDiscountMgr::GetRunning(ETimeLimitDiscountType type) {
  auto discounts = Instance();
  if (!discounts->Opened(ActivityType_TimeLimitDiscount)) return nullptr;
  return discounts->RunningRows().Find(
      [=](const Ref<TimeLimitDiscountConfigData>& row) { return row->type == type; });
}

void TimeLimitDiscountMgr::Build() {
  SetTexts(m_root->Find("Button_Go"), {{"Label", 3379}});
  AddBtnMsg(m_root, "Button_Go", {this, [this](Ref<GameObject>) { Onclick(); }});
}
void TimeLimitDiscountMgr::Draw() {
  ShowIndexTexts("Label_Title", "Label_Description");
  auto date = [](std::int64_t time) { return getDateTime(static_cast<double>(time)); };
  GetComponentByName<Label>(m_root, "Label_TimeBeginEnd")
      ->SetText(PubMethod::GetBeginEndTime(date(m_timeLimitDiscountState->begin_time_),
                                           date(m_timeLimitDiscountState->end_time_)));
}
void TimeLimitDiscountMgr::ShowTime() {
  // Counts on the unscaled clock, so a changed game speed doesn't bend it. With an end at 560 and
  // the clock at 549.3, 10.7 is cut to 10; past the end it stays 0.
  int left = std::max(static_cast<int>(m_endTime - Clock::UnscaledTime()), 0);
  GetComponentByName<Label>(m_root, "Label_TimeCountDown")->SetText(TimeLeftText(left, 3380, 3381));
}
void TimeLimitDiscountMgr::Onclick() {
  auto rows = RunningRows();
  // The first running row decides where the button leads; without rows a click does nothing.
  if (rows.Count()) GoFromWelfare(rows[0]->jumpSys);
}

void TimeLimitDiscountMgr::OnStatus(Ref<STimeLimitDiscountStatus> status) {
  if (!status) return;
  m_timeLimitDiscountState = status;
  // Turns the seconds left into a point on the local clock: 60 left at 500 gives 560. The device's
  // date plays no part in this countdown.
  m_endTime = Clock::UnscaledTime() + static_cast<double>(status->remain_time_);
  // Comes last, since Draw and ShowTime read the two fields set above.
  Refresh();
}
