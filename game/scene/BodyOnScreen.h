// BodyOnScreen: what somebody who stands there covers of the screen, as a rectangle in the plane of the UI.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;

inline constexpr float heightOfPeople = 2.1f;

// Empty behind the camera, or without one.
Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet, float height = heightOfPeople);
