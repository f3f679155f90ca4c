// Three, two, one, and the debate begins.
#pragma once

#include "engine/scene/Task.h"
#include "game/ui/UIBase.h"

class UISwearingPKStartCountdownScript : public UIBase {
 public:
  explicit UISwearingPKStartCountdownScript(Callback<> over);

 private:
  Task Count();

  Callback<> m_over;
};
