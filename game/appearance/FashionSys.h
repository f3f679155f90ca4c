// The fashion of player and heroes.
#pragma once

#include "engine/base/Map.h"
#include "game/core/UnbuiltSys.h"

class FashionSys : public UnbuiltSys {
 public:
  FashionSys() : UnbuiltSys(ESubSys::FashionSys) {}

  // Skills that a hero's fashion puts in place of its own, by slot; none without any.
  static Map<int, int> GetFashionSkillsByCardID(int /*cardSid*/) {
    return NotBuilt("FashionSys::GetFashionSkillsByCardID");
  }
};
