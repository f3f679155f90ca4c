// Chests that can be bought.
#pragma once

#include "engine/base/Ref.h"

class ChestSysMgr : public Shared {
 public:
  static Ref<ChestSysMgr> getInstance() {
    static auto* instance = new Ref<ChestSysMgr>(New<ChestSysMgr>());
    return *instance;
  }
};
