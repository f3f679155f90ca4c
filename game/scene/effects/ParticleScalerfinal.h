// Tells the particles on its object where their effect stands and how large it is.
#pragma once

#include "engine/scene/Component.h"

class Camera;

class ParticleScalerfinal : public Component {
 public:
  void OnCreated() override;

 private:
  void OnDrawing(Ref<Camera> camera);
};
