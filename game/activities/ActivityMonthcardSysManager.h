// The monthly card.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared instance, made on the first call and kept until the process ends.
class ActivityMonthcardSysManager : public Shared {
 public:
  static Ref<ActivityMonthcardSysManager> getInstance() {
    static auto* instance = new Ref<ActivityMonthcardSysManager>(New<ActivityMonthcardSysManager>());
    return *instance;
  }
};
