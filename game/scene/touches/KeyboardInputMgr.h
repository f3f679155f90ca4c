// Steers with W, S, A and D, or the arrows.
#pragma once

#include "game/scene/touches/InputMgrBase.h"

class KeyboardInputMgr : public InputMgrBase {
 public:
  using InputMgrBase::InputMgrBase;

 protected:
  void DoUpdataInput(float time) override;
};
