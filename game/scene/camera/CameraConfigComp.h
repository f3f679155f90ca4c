// How the camera over the map of the family city war moves. The scene may say otherwise.
#pragma once

#include "engine/scene/Component.h"

struct RectData {
  float leftEdge = 0, rightEdge = 0, bottomEdge = 0, topEdge = 0;
  friend bool operator==(const RectData&, const RectData&) = default;
};

void ParseField(RectData& to, const Text& text);  // four numbers

class CameraConfigComp : public Component {
 public:
  Vec3 InitiateRotation = {45, 0, 0}, InitiatePosition = {0, 100, -435};
  float SensitivityFov = 2;
  RectData EdgeFarRectData = {-600, 640, -700, 150}, EdgeNearRectData = {-840, 700, -720, 200};
  Vec3 NearTownLerpPos = {-4.5f, 0, -73};
  Vec2 SceneMin = {-1000, -700}, SceneMax = {800, 800};
  Vec2 RangeY = {50, 100};
  float ZoomDelta = 5, MoveScale = 0.5f;

  void SetCameraMgr(Ref<Shared> mgr) { m_sceneCameraMgr = mgr; }

 protected:
  void DropReferences() override { m_sceneCameraMgr = nullptr; }

 private:
  Ref<Shared> m_sceneCameraMgr;  // fed by these values
};
