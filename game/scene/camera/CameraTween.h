// CameraTween: leads a camera from one view to another.
#pragma once

#include "engine/ui/Tweener.h"

class Camera;

class CameraTween : public Tweener {
 public:
  struct CameraData : Shared {
    Vec3 Position;
    Quat Quaternion;
    float FieldOfView = 0;
  };
  Ref<CameraData> from, to;  // within the object's parent; without one of them nothing changes

  void OnCreated() override;
  void OnUpdate(float factor, bool finished) override;

 private:
  Ref<Camera> m_camera;
};
