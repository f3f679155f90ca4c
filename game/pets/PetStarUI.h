// A row of stars.
#pragma once

#include "game/ui/UIBase.h"

class PetStarUI : public UIBase {
 public:
  explicit PetStarUI(Ref<GameObject> /*go*/) { NotBuilt("PetStarUI"); }
  void SetStarNum(int /*num*/) { NotBuilt("PetStarUI::SetStarNum"); }
  void ShowFXU() { NotBuilt("PetStarUI::ShowFXU"); }
};
