// BodyOnScreen: what somebody who stands there covers of the screen, as a rectangle in the plane of the UI.
// It is empty behind the camera, or without one.
#pragma once

#include <span>
#include <vector>

#include "engine/scene/GameObject.h"

class Camera;

Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet);
std::vector<Vec3> EndsOfBody(Vec3 feet);
Rect BoxOnScreen(const Ref<Camera>& scene, std::span<const Vec3> ends);    // the first one has to be in sight
Rect BodyOnScreen(const Ref<Camera>& scene, const Ref<GameObject>& body);  // with all that he wears and holds
std::vector<Rect> PeopleOnScreen();                                        // all who are seen there
