// The camera of the shared scenes: it follows the player's avatar, zooms in steps, and stays
// within the scene's rectangle (the table "SceneRect"). The lobby's also comes closer and looks down more as
// it zooms in. While somebody talks it has the player in the middle.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;
enum class LevelIdx : std::int32_t;

class LobbyCameraMgr : public Shared {
 public:
  static Ref<LobbyCameraMgr> For(LevelIdx level);
  LobbyCameraMgr();  // the lobby's
  // rangeFov: x the smallest field of view, z the largest and first. The colour behind the scene is always
  // black.
  LobbyCameraMgr(Text cameraName, Vec3 rangeFov, Vec3 initPos, Vec3 initRotation, Color color);

  Ref<Camera> GetCameraComponent() const { return m_camera; }
  void ShowCamera(bool show);
  void FllowPlayer(bool follow) { m_followPlayer = follow; }
  bool FllowPlayer() const { return m_followPlayer; }
  void SetFollowPos(Vec3 position);
  void SetPVPFollowPos(Vec3 position);
  void ShowTalkAt(Vec3 position);  // beside the talk's window, whatever the zoom and the edges
  void SetFov(float roll);         // one step: closer above 0, else wider
  void LockFov(bool lock) { m_lockFov = lock; }
  Vec3 WorldToScreenPos(Vec3 position) const;  // where a point of the scene lies on the UI's plane
  void Uninitiate();

 private:
  void CreateCamera(Text name, Vec3 rangeFov, Vec3 position, Vec3 rotation);
  void Zoom(float closeness);  // 0 is the widest, 1 the closest
  void rectCamera();

  Ref<GameObject> m_cameraGO;
  Ref<Camera> m_camera;
  Vec3 m_initiatePosition, m_initiateRotation;
  Vec3 m_lerpPos, m_lerpRot;  // taken off as the zoom closes in
  Vec3 m_rangeFov;
  // So many degrees more, and so far to the left: what is said there, and who says it, would cover people.
  float m_downInTalks = 0, m_asideInTalks = 1.5f;
  float m_zoomedIn = 0;  // as the player likes it
  bool m_followPlayer = true, m_lockFov = false;
};
