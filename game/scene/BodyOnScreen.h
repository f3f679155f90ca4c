// BodyOnScreen: what somebody who stands there covers of the screen, as a rectangle in the plane of the UI.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;

Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet);  // empty behind the camera, or without one
