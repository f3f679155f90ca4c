// The battlefield's buttons, the player's score and how many revives are free.
#pragma once

#include "game/ui/UIBase.h"

class FamilyWarFightingMgr;

class FamilyWarFightingPanelUI : public UIBase {
 public:
  FamilyWarFightingPanelUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback);
  void SetMyScore(const Text& score);
  void SetRebornTimes(const Text& times);
};
