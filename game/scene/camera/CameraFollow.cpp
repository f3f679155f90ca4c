/*
 * Settles the offset at the start, unless one is set, and each frame puts the follower at the
 * camera's position minus it.
 */
#include "game/scene/camera/CameraFollow.h"

#include "engine/stage/Camera.h"

COMPONENT(CameraFollow)
    .Field("LerpPos", &CameraFollow::LerpPos)
    .Field("CurCamera", &CameraFollow::CurCamera)
    .Field("Follower", &CameraFollow::Follower);

void CameraFollow::OnStart() {
  if (!CurCamera) CurCamera = Owner()->Get<Camera>();
  if (LerpPos == Vec3() && CurCamera && Follower) {
    LerpPos = CurCamera->Owner()->Position() - Follower->Position();
  }
}

void CameraFollow::OnFrame() {
  // A camera at z -435 with an offset of -73 puts it at z -362.
  if (CurCamera && Follower) Follower->SetPosition(CurCamera->Owner()->Position() - LerpPos);
}
