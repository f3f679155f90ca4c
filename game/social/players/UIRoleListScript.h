// The players near the player in a scene that they share.
#pragma once

#include "game/core/GameEventMgr.h"
#include "game/core/VNEnum.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class Label;
struct LobbyPlayerInfo;

// One row of the list, which hands the player it showed last to OnClick.
class UIRoleInfoItemScript : public Shared {
 public:
  explicit UIRoleInfoItemScript(Ref<GameObject> row);
  void Show(Ref<LobbyPlayerInfo> player);

  Callback<Ref<LobbyPlayerInfo>> OnClick;

 private:
  Ref<GameObject> m_row;
  Ref<LobbyPlayerInfo> m_playerInfo;
};

// Registers itself as a handler when it is built but never unregisters; its owner does that, as in
// RoleClickManager::Close.
class UIRoleListScript : public UIBase, public IEventHandler {
 public:
  UIRoleListScript();
  void Show(VNEnum::PlayerSceneEnum scene);

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

 private:
  void CountDown();
  void ShowCountDown();
  void OnRefresh();
  void OnPlayer(Ref<LobbyPlayerInfo> player);
  void Close();

  CellPool<UIRoleInfoItemScript> m_rows;
  // The title of the refresh button, which also tells the remaining wait.
  Ref<Label> m_countDownLabel;
  // Kept from the last Show, so that a RefreshList event can fill the list for the same scene.
  VNEnum::PlayerSceneEnum m_sceneType = VNEnum::PlayerSceneEnum::None;
};
