// The fish pond.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared object, made at the first GetInstance call.
class FishingSys : public Shared {
 public:
  static Ref<FishingSys> GetInstance() {
    static auto* instance = new Ref<FishingSys>(New<FishingSys>());
    return *instance;
  }
};
