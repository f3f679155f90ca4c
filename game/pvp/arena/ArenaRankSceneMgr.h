// The arena's scene: podiums one above the other, on which the opponents stand, and the player's own, which
// moves up and down with the camera.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Camera;
class CharacterAnimPlayer;
class MouseMoveEvent;
struct PlayerModelInfoData;

class ArenaRankPlayerPosBox : public Shared {
 public:
  ArenaRankPlayerPosBox(Ref<GameObject> podium, Ref<GameObject> anchor, float size)
      : m_taiGO(podium), m_playerPosGO(anchor), m_size(size) {}
  void SetPlayer(const Ref<PlayerModelInfoData>& model);  // in place of the one before
  void MoveY(float y);
  Vec3 TaiPos() const { return m_taiGO->Position(); }
  void DestroyPlayer();
  void ShowPodium(bool isTaken) { m_taiGO->SetActive(isTaken); }

 private:
  Ref<GameObject> m_taiGO, m_playerPosGO;
  float m_size;  // of who stands on it
  Ref<CharacterAnimPlayer> m_player;
};

class ArenaRankSceneMgr : public Shared {
 public:
  // Called after each move of the camera, with whether a finger has moved it. A scene that was left and is
  // entered again has its own podium elsewhere: only a fresh one tells where that begins.
  void SetSceneGO(Ref<GameObject> root, Callback<bool> moveY, bool recordStart);
  void ShowScene(bool show);
  void Update();
  void Destroy();

  void SetAllPlayer(const List<Ref<PlayerModelInfoData>>& models);
  void SetLocalPlayer(const Ref<PlayerModelInfoData>& model) { m_localPlayer->SetPlayer(model); }
  int MaxPlayerCount() const { return m_posList.Count(); }

  // Where a podium shows on the screen.
  Vec3 GetPlayerUIPos(int index) const;
  Vec3 GetLocalPlayerUIPos() const { return OnScreen(m_localPlayer->TaiPos()); }

  float GetCameraMovePercent() const;  // from the lowest place to the highest
  void SliderMove(float value);
  void OnDragCameraMove(float pixels);

 private:
  void MoveCameraAndUI(float dy, bool isDragged);
  Vec3 OnScreen(Vec3 position) const;

  Ref<GameObject> m_sceneGO;  // carries the camera
  Ref<Camera> m_camera, m_uiCamera;
  List<Ref<ArenaRankPlayerPosBox>> m_posList = m_posList.New();
  Ref<ArenaRankPlayerPosBox> m_localPlayer;
  float m_cameraTopPos = 0, m_cameraBottomPos = 0;
  Ref<MouseMoveEvent> m_mouseMoveEvent;
  Callback<bool> m_moveYCall;
};
