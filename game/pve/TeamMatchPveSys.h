// Teams for dungeons.
#pragma once

#include "game/core/UnbuiltSys.h"

class TeamMatchPveSys : public UnbuiltSys {
 public:
  TeamMatchPveSys() : UnbuiltSys(ESubSys::TeamMatchPveSys) {}
  // That a player used a rune on another.
  static Text GetRuneShowWarningStr(std::int64_t /*source*/, std::int64_t /*target*/, int /*item*/) {
    return NotBuilt("TeamMatchPveSys::GetRuneShowWarningStr");
  }
  static void ChangeToMatchPveSys() { NotBuilt("TeamMatchPveSys::ChangeToMatchPveSys"); }
};
