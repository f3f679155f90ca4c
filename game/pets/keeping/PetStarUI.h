// PetStarUI: a row of stars. More than it has places for begin it anew, in the next colour.
#pragma once

#include "game/ui/UIBase.h"

class PetStarUI : public UIBase {
 public:
  using UIBase::UIBase;
  void SetStarNum(int num);
  void ShowFXU();  // round the newest star

 private:
  int m_fxuIndex = -1;
  Ref<GameObject> m_effect;
};
