/*
 * Names the camera's values for the scene's data, and lets a RectData be read there by way of a
 * Vec4.
 */
#include "game/scene/camera/CameraConfigComp.h"

COMPONENT(CameraConfigComp)
    .Field("InitiateRotation", &CameraConfigComp::InitiateRotation)
    .Field("InitiatePosition", &CameraConfigComp::InitiatePosition)
    .Field("SensitivityFov", &CameraConfigComp::SensitivityFov)
    .Field("EdgeFarRectData", &CameraConfigComp::EdgeFarRectData)
    .Field("EdgeNearRectData", &CameraConfigComp::EdgeNearRectData)
    .Field("NearTownLerpPos", &CameraConfigComp::NearTownLerpPos)
    .Field("SceneMin", &CameraConfigComp::SceneMin)
    .Field("SceneMax", &CameraConfigComp::SceneMax)
    .Field("RangeY", &CameraConfigComp::RangeY)
    .Field("ZoomDelta", &CameraConfigComp::ZoomDelta)
    .Field("MoveScale", &CameraConfigComp::MoveScale);

// The numbers stand for left, right, bottom and top, not for a corner and a size: -600, 640, -700,
// 150 gives the default far edges.
void ParseField(RectData& to, const Text& text) {
  Vec4 edges;
  ParseField(edges, text);
  to = {edges.x, edges.y, edges.z, edges.w};
}
