// Jewel boxes.
#pragma once

#include "engine/base/Ref.h"

class JewelBoxMgr : public Shared {
 public:
  static Ref<JewelBoxMgr> GetInstance() {
    static auto* instance = new Ref<JewelBoxMgr>(New<JewelBoxMgr>());
    return *instance;
  }
};
