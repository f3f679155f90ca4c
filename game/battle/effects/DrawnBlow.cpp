#include "game/battle/effects/DrawnBlow.h"

#include <cmath>

#include "engine/scene/GameObject.h"
#include "engine/stage/Camera.h"

COMPONENT(DrawnBlow).Field("hasWriting", &DrawnBlow::hasWriting);

void DrawnBlow::OnLateFrame() {
  constexpr float height = 9, radians = 3.14159265f / 180;
  Ref<GameObject> picture = Owner();
  if (!std::exchange(m_isPlaced, true)) m_back = picture->Forward();
  auto camera = Camera::Main();
  if (!camera) return;
  Ref<GameObject> eye = camera->Owner();
  float away = eye->ToLocal(picture->Position()).z;
  float seen = 2 * away * std::tan(camera->fieldOfView * radians / 2);
  picture->SetLocalScale(Vec3{1, 1, 1} * (seen / height));
  picture->SetRotation(eye->Rotation());
  if (!hasWriting && Dot(m_back, eye->Right()) > 0) picture->Turn(180);
}
