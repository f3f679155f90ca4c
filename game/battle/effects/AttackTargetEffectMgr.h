// AttackTargetEffectMgr: the mark that flashes up at the hero whom the player has picked as a target.
#pragma once

#include "engine/scene/GameObject.h"

class AttackTargetEffectMgr : public Shared {
 public:
  void Init();
  void Play(Vec3 pos);
  void Destroy();  // until it is played again

 private:
  Ref<GameObject> m_targetFx;
};
