// Discounts that run for a while on what players buy often.
#pragma once

#include "abi/ItemEnums.h"
#include "engine/base/Ref.h"

struct TimeLimitDiscountConfigData : Shared {
  int id = 0, activityId = 0, type = 0;
  float discount = 1;  // factor of the price
  int times = 0;       // so many uses have it
};

class TimeLimitDiscountMgr : public Shared {
 public:
  static Ref<TimeLimitDiscountMgr> Instance() {
    static auto* instance = new Ref<TimeLimitDiscountMgr>(New<TimeLimitDiscountMgr>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("TimeLimitDiscountMgr::UpdateSys"); }
  // The row of the running activity, or none.
  static Ref<TimeLimitDiscountConfigData> GetRunning(GameClient::ETimeLimitDiscountType) {
    return NotBuilt("TimeLimitDiscountMgr::GetRunning");
  }
};
