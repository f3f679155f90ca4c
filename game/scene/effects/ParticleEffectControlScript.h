// Shows the richer particles of an effect only when the player's settings allow it.
#pragma once

#include "engine/scene/Component.h"

class ParticleEffectControlScript : public Component {
 public:
  List<Ref<GameObject>> HighLevelParticle = HighLevelParticle.New();

  void OnStart() override;
};
