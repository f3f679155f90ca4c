// What one can do with another player.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "game/core/StillToCome.h"
#include "game/core/VNEnum.h"

// Hands out one shared manager, made on first request and held by a static pointer that is never
// deleted, so it lasts until the program ends. Both show methods ignore their arguments and pass
// their own names to StillToCome.
struct LobbyPlayerInfo;

class RoleClickManager : public Shared {
 public:
  static Ref<RoleClickManager> getInstance() {
    static auto* instance = new Ref<RoleClickManager>(New<RoleClickManager>());
    return *instance;
  }
  void showRoleListUI(VNEnum::PlayerSceneEnum /*scene*/) { StillToCome("RoleClickManager::showRoleListUI"); }
  void showFunctionUI(Ref<LobbyPlayerInfo> /*player*/, VNEnum::PlayerSceneEnum /*scene*/, Vec3 /*position*/,
                      List<VNEnum::PlayerFunctionEnum> /*without*/, bool /*hideBtn*/) {
    StillToCome("RoleClickManager::showFunctionUI");
  }
};
