// RoleClickManager: what one can do with another player, wherever that one is shown: a card with buttons, of
// which the table RoleFunction says which ones belong to which place. RoleFunctionManager carries them out;
// what concerns families is done by FamilyRoleHandleMgr.
#pragma once

#include <functional>

#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"
#include "game/core/VNEnum.h"

class UIRoleClickScript;
class UIRoleListScript;
struct LobbyPlayerInfo;
struct RoleFunctionData;

class RoleClickManager : public Shared, public Single<RoleClickManager> {
 public:
  RoleClickManager();

  void showFunctionUI(Ref<LobbyPlayerInfo> player, VNEnum::PlayerSceneEnum scene, Vec3 position = {});
  void showRoleListUI(VNEnum::PlayerSceneEnum scene);  // who is near

  std::function<void()> OpenCard() const;  // shows it again; none while there is none
  void Close();

 private:
  std::function<void()> m_showsCard;
  Ref<UIRoleClickScript> m_roleclickUI;
  Ref<UIRoleListScript> m_roleListUI;
};

class RoleFunctionManager : public Shared, public IEventHandler, public Single<RoleFunctionManager> {
 public:
  RoleFunctionManager();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }
  static bool IsOpen(VNEnum::PlayerFunctionEnum function);  // at the player's level

 private:
  void opreateClickEvent(const Ref<RoleFunctionData>& function);
  void AddFriend(const LobbyPlayerInfo& player);
  void BlackList(const LobbyPlayerInfo& player);
};
