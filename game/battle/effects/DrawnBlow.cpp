#include "game/battle/effects/DrawnBlow.h"

#include <cmath>

#include "engine/scene/GameObject.h"
#include "engine/stage/Camera.h"

COMPONENT(DrawnBlow).Field("hasWriting", &DrawnBlow::hasWriting);

void DrawnBlow::OnLateFrame() {
  constexpr float height = 9, radians = 3.14159265f / 180;
  auto camera = Camera::Main();
  if (!camera) return;
  Ref<GameObject> picture = Owner(), eye = camera->Owner();
  // It begins turned as it strikes: the enemies' blows come from the right.
  if (!std::exchange(m_isPlaced, true)) m_isMirrored = !hasWriting && picture->Forward().z < 0;
  float away = eye->ToLocal(picture->Position()).z;
  float seen = 2 * away * std::tan(camera->fieldOfView * radians / 2);
  picture->SetLocalScale(Vec3{1, 1, 1} * (seen / height));
  picture->SetRotation(eye->Rotation());
  if (m_isMirrored) picture->Turn(180);
}
