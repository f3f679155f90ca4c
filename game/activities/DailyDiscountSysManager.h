// The discount of the day.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared instance, made on the first call and kept until the process ends.
class DailyDiscountSysManager : public Shared {
 public:
  static Ref<DailyDiscountSysManager> getInstance() {
    static auto* instance = new Ref<DailyDiscountSysManager>(New<DailyDiscountSysManager>());
    return *instance;
  }
};
