// The scene of the heroes' legends.
#pragma once

#include "engine/base/Ref.h"

struct PlayerModelInfoData;
namespace GameClient {
struct SGeneralStoryData;
}

namespace HeroLegendSceneMgr {

inline Ref<PlayerModelInfoData> GetEnemyModelData(Ref<GameClient::SGeneralStoryData>) {
  return NotBuilt("HeroLegendSceneMgr::GetEnemyModelData");
}

}  // namespace HeroLegendSceneMgr
