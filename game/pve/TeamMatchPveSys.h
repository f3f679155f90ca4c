// Teams for dungeons.
#pragma once

#include "game/core/UnbuiltSys.h"

class TeamMatchPveSys : public UnbuiltSys {
 public:
  TeamMatchPveSys() : UnbuiltSys(ESubSys::TeamMatchPveSys) {}
  static void ChangeToMatchPveSys() { NotBuilt("TeamMatchPveSys::ChangeToMatchPveSys"); }
};
