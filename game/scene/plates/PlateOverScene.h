// What floats on the screen over somebody in the scene: names, marks, bubbles.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;

Rect ScreenInUI();  // what the UI shows of its plane

// Puts the plate where the point shows; out of sight when that lies behind the camera. Harmless without
// either.
void PlaceOverScene(const Ref<GameObject>& plate, const Ref<Camera>& sceneCamera, Vec3 point);

// Whether it is shown there; the point is one of the UI (UICamera::LastTouchWorldPoint). Plates take no
// touches by themselves: who touches one means whom it belongs to.
bool IsPlateAt(const Ref<GameObject>& plate, Vec3 point);
