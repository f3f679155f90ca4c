// BodyOnScreen: what somebody who stands there covers of the screen, as a rectangle in the plane of the UI.
// It is empty behind the camera, or without one.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;

Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet);
Rect BodyOnScreen(const Ref<Camera>& scene, const Ref<GameObject>& body);  // with all that he wears and holds
