// RoleFunctionData: one thing that can be done with another player.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "game/core/VNEnum.h"

struct LobbyPlayerInfo;

struct RoleFunctionData : Shared {
  int id = 0;
  VNEnum::PlayerSceneEnum sceneType = VNEnum::PlayerSceneEnum::None;
  VNEnum::PlayerFunctionEnum RoleFunctionType = VNEnum::PlayerFunctionEnum::NONE;
  Text title;
  Ref<LobbyPlayerInfo> playerInfo;  // the other player
};
