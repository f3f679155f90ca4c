// Goods for goods.
#pragma once

#include "engine/base/Ref.h"

// One shared object without state of its own, built at the first getInstance.
class ResourceExchangeSysManager : public Shared {
 public:
  static Ref<ResourceExchangeSysManager> getInstance() {
    static auto* instance = new Ref<ResourceExchangeSysManager>(New<ResourceExchangeSysManager>());
    return *instance;
  }
};
