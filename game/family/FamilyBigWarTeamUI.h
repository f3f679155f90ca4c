// The towns of the family city war, as tabs on the line-up screen.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class FamilyBigWarTeamUI : public Shared {
 public:
  FamilyBigWarTeamUI(Ref<GameObject> /*parent*/, Ref<IFormationBaseInterface> /*callBack*/) {
    NotBuilt("FamilyBigWarTeamUI");
  }
  void SetData(int /*townID*/) { NotBuilt("FamilyBigWarTeamUI::SetData"); }
  int GetCurSelectTownID() const { return -1; }
  void Destroy() { NotBuilt("FamilyBigWarTeamUI::Destroy"); }
};
