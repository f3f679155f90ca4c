// Experience above the highest level, for goods.
#pragma once

#include "engine/base/Ref.h"

class ExpExchangeSys : public Shared {
 public:
  static Ref<ExpExchangeSys> GetInstance() {
    static auto* instance = new Ref<ExpExchangeSys>(New<ExpExchangeSys>());
    return *instance;
  }
  static bool CheckRedPoint() { return NotBuilt("ExpExchangeSys::CheckRedPoint"); }
};
