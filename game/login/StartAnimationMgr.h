// StartAnimationMgr: shows the opening screen once, for the length of its clip or until the player touches
// it, then lets the start go on.
#pragma once

#include "engine/scene/Component.h"

class StartAnimationMgr : public Shared {
 public:
  StartAnimationMgr(Ref<GameObject> parent, Callback<> finishCall);

 private:
  Task DoAnimation();

  Ref<GameObject> m_parent;
  Callback<> m_finishCall;
  bool m_isSkipped = false;
};
