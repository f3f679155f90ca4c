// MultiplayerEventData: what a MultiplayerEvent says of the players around: their list has changed, or one of
// them was touched.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/VNEnum.h"

struct LobbyPlayerInfo;

struct MultiplayerEventData : Shared {
  VNEnum::OpreatePlayerEnum opreateType = VNEnum::OpreatePlayerEnum::ClickScenePlayer;
  Ref<LobbyPlayerInfo> playerInfo;  // of the one touched
};
