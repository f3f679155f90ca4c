// TimeLimitDiscountMgr: discounts that run for a while on what players buy often, and their welfare page,
// which leads to where the first of them is found.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

struct TimeLimitDiscountConfigData : Shared {
  int id = 0, activityId = 0, type = 0;
  float discount = 1;  // factor of the price
  int times = 0;       // so many uses have it
  Text jumpSys;
};

namespace TimeLimitDiscountDataMap {
Ref<TimeLimitDiscountConfigData> GetDataById(int id);  // none for an unknown one
}

class TimeLimitDiscountMgr : public NoticePage, public Single<TimeLimitDiscountMgr> {
 public:
  TimeLimitDiscountMgr();
  // The row of the running activity, or none.
  static Ref<TimeLimitDiscountConfigData> GetRunning(GameClient::ETimeLimitDiscountType type);

  bool HaveReward(ActivityType) override;  // until the page was seen
  void Enter(ActivityType type) override;

 private:
  void OnClickGoBtn() override;
  void OnStatus(Ref<GameClient::STimeLimitDiscountStatus> status);
  // The first that runs and fits, or none.
  template <class Condition>
  Ref<TimeLimitDiscountConfigData> FindRunning(Condition fits) const;

  Ref<GameClient::STimeLimitDiscountStatus> m_timeLimitDiscountState;
};
