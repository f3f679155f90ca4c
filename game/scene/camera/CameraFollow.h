// CameraFollow: keeps an object where it lies from a camera.
#pragma once

#include "engine/scene/Component.h"

class Camera;

class CameraFollow : public Component {
 public:
  Vec3 LerpPos;  // from the follower to the camera; zero: as both stand at the start
  Ref<Camera> CurCamera;
  Ref<GameObject> Follower;

  void SetFollowLerpPosition(Vec3 lerpPos) { LerpPos = lerpPos; }

  void OnStart() override;
  void OnFrame() override;
};
