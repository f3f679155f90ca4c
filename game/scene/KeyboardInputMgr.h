// Steers with W, S, A and D.
#pragma once

#include "game/scene/InputMgrBase.h"

class KeyboardInputMgr : public InputMgrBase {
 public:
  using InputMgrBase::InputMgrBase;

 protected:
  void DoUpdataInput(float time) override;
};
