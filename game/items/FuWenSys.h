// Runes.
#pragma once

#include "game/core/UnbuiltSys.h"

class FuWenSys : public UnbuiltSys {
 public:
  FuWenSys() : UnbuiltSys(ESubSys::Rune) {}
  static inline bool m_setNewRunes = false;  // the runes of this session's start were noted as seen
  static void SetCurHaveRunes() { NotBuilt("FuWenSys::SetCurHaveRunes"); }
  static void SetCurEquipRunes() { NotBuilt("FuWenSys::SetCurEquipRunes"); }
  static bool CheckFuwenRedPoint() { return NotBuilt("FuWenSys::CheckFuwenRedPoint"); }
};
