// The player's team.
#pragma once

#include "engine/base/Ref.h"

// Gives one shared team object, made at the first GetInstance and kept for the whole run; its
// other methods go to NotBuilt.
class TeamSysMgr : public Shared {
 public:
  static Ref<TeamSysMgr> GetInstance() {
    static auto* instance = new Ref<TeamSysMgr>(New<TeamSysMgr>());
    return *instance;
  }
  void SendTeamInfoMsg() { NotBuilt("TeamSysMgr::SendTeamInfoMsg"); }
  void UpdateSys(double /*time*/) { NotBuilt("TeamSysMgr::UpdateSys"); }
  void Destroy() { NotBuilt("TeamSysMgr::Destroy"); }
};
