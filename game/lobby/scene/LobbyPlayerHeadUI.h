// The name, title and marks that float below a player's feet in a shared scene.
#pragma once

#include "engine/scene/GameObject.h"

class Camera;
class FadesWhenCovered;
class Label;
struct LobbyPlayerInfo;

class LobbyPlayerHeadUI : public Shared {
 public:
  LobbyPlayerHeadUI(Ref<LobbyPlayerInfo> info, Ref<Camera> sceneCamera);
  LobbyPlayerHeadUI(Text name, Vec3 position, Ref<Camera> sceneCamera);  // outside the UI's tree

  void Refresh(const Ref<LobbyPlayerInfo>& info);
  void SetLabelInfo(Text text);
  void SetLabelColor(Color color);
  void ChangeTitleName(int playerId, Text title);  // only its own player's
  void IsFighting(bool fighting);
  void SetForceType(int camp);  // GameClient::EHuLaoCamp
  void SetActive(bool active);
  Vec2 GetSize() const;
  void SetHeadUIPos(Vec3 position);  // a point of the scene
  void UpdateHeadUI(Vec3 position) { SetHeadUIPos(position); }
  void SetHasRoom(bool hasRoom);                     // else it isn't shown
  void GoWith(const Ref<FadesWhenCovered>& player);  // shown no longer than he
  void DestroyHeadUI();

 private:
  LobbyPlayerHeadUI(const Ref<GameObject>& parent, const Ref<Camera>& sceneCamera);

  Ref<GameObject> m_panelObj;  // none when there is no template; then nothing shows
  Ref<GameObject> m_attackGo, m_forceType;
  Ref<Camera> m_camera;
  Ref<Label> m_uiLable, m_titleLabel;
  int m_playerId = 0;
};
