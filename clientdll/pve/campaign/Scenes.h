// The scene that the player is in: a chapter of the campaign, or a place that players share.
#pragma once

#include "abi/BattleRecords.h"

struct CurrentScene : Shared {
  Ref<GameClient::SSceneData> scene;  // none between scenes
};
