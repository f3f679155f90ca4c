// ParticleScaleScript: keeps an effect's own size under parents of another scale, by telling its materials
// where it stands and how large it is.
#pragma once

#include "engine/scene/Component.h"

class Camera;

class ParticleScaleScript : public Component {
 public:
  void OnCreated() override;
  void OnStart() override;

  static bool needScale(Ref<GameObject> trans);  // its material wants to be told
  void ScaleTrailRenderers(float scaleFactor);

 private:
  void OnDrawing(Ref<Camera> camera);

  Vec3 m_rootLastScale;
  List<Ref<GameObject>> m_children;
};
