// The roulette.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class RouletteSys : public Shared {
 public:
  static Ref<RouletteSys> GetInstance() {
    static auto* instance = new Ref<RouletteSys>(New<RouletteSys>());
    return *instance;
  }
  bool CheckSysStateOpen() { return NotBuilt("RouletteSys::CheckSysStateOpen"); }
  bool CheckRedPoint() { return NotBuilt("RouletteSys::CheckRedPoint"); }
  void Enter() { StillToCome("RouletteSys::Enter"); }
  void FrequencyUpdate() { NotBuilt("RouletteSys::FrequencyUpdate"); }
};
