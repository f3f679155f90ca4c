// Experience above the highest level, for goods.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/StillToCome.h"

// Hands out one shared instance, made on first use and kept until the process ends. CheckRedPoint
// is static, so it can be asked without making that instance.
class ExpExchangeSys : public Shared {
 public:
  static Ref<ExpExchangeSys> GetInstance() {
    static auto* instance = new Ref<ExpExchangeSys>(New<ExpExchangeSys>());
    return *instance;
  }
  void Show(Callback<> /*exchanged*/) { StillToCome("ExpExchangeSys::Show"); }
  void OnDestroy() { NotBuilt("ExpExchangeSys::OnDestroy"); }
  static bool CheckRedPoint() { return NotBuilt("ExpExchangeSys::CheckRedPoint"); }
};
