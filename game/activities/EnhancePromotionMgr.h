// Promotions that strengthen heroes.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared instance through Instance, made on the first call and kept until the
// process ends.
class EnhancePromotionMgr : public Shared {
 public:
  static Ref<EnhancePromotionMgr> Instance() {
    static auto* instance = new Ref<EnhancePromotionMgr>(New<EnhancePromotionMgr>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("EnhancePromotionMgr::UpdateSys"); }
};
