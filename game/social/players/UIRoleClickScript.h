// The card of another player, with what one can do.
#pragma once

#include "game/core/VNEnum.h"
#include "game/social/players/RoleFunctionData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class RoleFunctionItem : public Shared {
 public:
  explicit RoleFunctionItem(Ref<GameObject> button);
  void Show(Ref<RoleFunctionData> function);  // grey where it can't be done now; a touch tells why

  Callback<Ref<RoleFunctionData>> OnClick;

 private:
  Ref<GameObject> m_button;
  Ref<RoleFunctionData> m_function;
};

class UIRoleClickScript : public UIBase {
 public:
  UIRoleClickScript();
  void Show(Ref<LobbyPlayerInfo> player, VNEnum::PlayerSceneEnum scene);

 private:
  void ShowPlayer(const LobbyPlayerInfo& player);
  void OnBtnClick(Ref<RoleFunctionData> function);

  CellPool<RoleFunctionItem> m_functions;
};

// A player's head, level and VIP level on a tree with the usual names; parts that it lacks are left out.
void ShowPlayerHead(const Ref<GameObject>& root, const LobbyPlayerInfo& player);
