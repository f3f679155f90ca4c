/*
 * Turns a flat picture to the main camera's yaw in the late frame and picks its side from the last
 * step, measured along the camera's right.
 */
#include "game/scene/figures/FacesViewer.h"

#include "engine/stage/Camera.h"

COMPONENT(FacesViewer);

void FacesViewer::OnLateFrame() {
  constexpr float lean = 8, standing = 0.001f;
  auto camera = Camera::Main();
  if (!camera) return;
  Vec3 place = Owner()->Position();
  float toTheRight = Dot(place - std::exchange(m_before, place), camera->Owner()->Right());
  // Sideways steps of up to 0.001 keep the last side, so whoever stops doesn't flip.
  if (std::abs(toTheRight) > standing) m_looksRight = toTheRight > 0;
  float yaw = camera->Owner()->Euler().y;
  // From behind, a picture is seen mirrored.
  Owner()->SetRotation(m_looksRight ? Quat::FromEuler({-lean, yaw + 180, 0})
                                    : Quat::FromEuler({lean, yaw, 0}));
}
