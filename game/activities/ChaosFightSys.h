// Exchange of dropped items.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Hands out one shared instance, made on first use and kept until the process ends. CheckOpen and
// HaveReward take their answers from NotBuilt, and no fields are kept between calls.
class ChaosFightSys : public Shared {
 public:
  static Ref<ChaosFightSys> getInstance() {
    static auto* instance = new Ref<ChaosFightSys>(New<ChaosFightSys>());
    return *instance;
  }
  void Init() { NotBuilt("ChaosFightSys::Init"); }
  bool CheckOpen() { return NotBuilt("ChaosFightSys::CheckOpen"); }
  bool HaveReward() { return NotBuilt("ChaosFightSys::HaveReward"); }
  void Show(bool /*show*/) { StillToCome("ChaosFightSys::Show"); }
  void update() { NotBuilt("ChaosFightSys::update"); }
  void OnDestroy() { NotBuilt("ChaosFightSys::OnDestroy"); }
};
