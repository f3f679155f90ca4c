/*
 * At each step of the tweener, blends the object's local position and rotation, and the camera's
 * field of view if there is one, by the factor.
 */
#include "game/scene/camera/CameraTween.h"

#include "engine/stage/Camera.h"

COMPONENT(CameraTween).Base<Tweener>();

void CameraTween::OnCreated() {
  m_camera = Owner()->Get<Camera>();
}

void CameraTween::OnUpdate(float factor, bool /*finished*/) {
  if (!from || !to) return;
  Owner()->SetLocalPosition(Lerp(from->Position, to->Position, factor));
  Owner()->SetLocalRotation(Slerp(from->Quaternion, to->Quaternion, factor));
  if (m_camera) m_camera->fieldOfView = Lerp(from->FieldOfView, to->FieldOfView, factor);
}
