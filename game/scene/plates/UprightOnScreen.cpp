#include "game/scene/plates/UprightOnScreen.h"

#include "engine/stage/Camera.h"

COMPONENT(UprightOnScreen);

void UprightOnScreen::OnLateFrame() {
  constexpr float unseen = 0.002f;
  auto camera = Camera::Main();
  if (!camera) return;
  Vec3 foot = Owner()->Position(), seen = camera->ToCamera(foot);
  if (seen.z < camera->near) return;
  // What goes straight up comes nearer to the camera, and so leaves the middle of the picture.
  Vec3 up = {0, 1, 0};
  float nearer = camera->ToCamera(foot + up).z - seen.z;
  Vec3 wanted = (up + camera->Owner()->Rotation() * Vec3{seen.x * nearer / seen.z, 0, 0}).Normalised();
  Vec3 own = Owner()->Rotation() * up;
  if ((wanted - own).Length() > unseen)
    Owner()->SetRotation(Quat::Between(own, wanted) * Owner()->Rotation());
}
