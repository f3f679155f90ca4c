// What players look like: the parts of their models.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

struct PlayerFashion;

struct PlayerModelData : Shared {
  Text PartName;
  ::Color Color;
  Text ReplaceMeshModelPah, MaterailPath;
};

namespace PubMethod {

// The parts of a player's look, or none.
inline List<Ref<PlayerModelData>> GetRemoteModelDatas(int, int, int, int, int, int) {
  return NotBuilt("PubMethod::GetRemoteModelDatas");
}
inline Ref<PlayerFashion> GetLocalPlayerFashionData() {  // what the player wears, or none
  return NotBuilt("PubMethod::GetLocalPlayerFashionData");
}
inline int GetLocalPlayerWingId() {
  return NotBuilt("PubMethod::GetLocalPlayerWingId");
}

}  // namespace PubMethod
