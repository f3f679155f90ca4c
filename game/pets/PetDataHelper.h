// What screens and scenes ask of the player's pets.
#pragma once

#include "engine/base/Error.h"
#include "game/pets/PetCharacterInfo.h"

struct GamePet;
namespace GameClient {
struct Locate_PlayerInfo_Pack;
}

namespace PetDataHelper {

inline Ref<GamePet> GetPlayerFollowPet() {
  return NotBuilt("PetDataHelper::GetPlayerFollowPet");
}
// None without a pet.
inline Ref<PetCharacterInfo> GetPetCharacterInfo(Ref<GamePet> /*gamePet*/, bool /*showName*/) {
  return NotBuilt("PetDataHelper::GetPetCharacterInfo");
}
inline Ref<PetCharacterInfo> GetPetCharacterInfo(Ref<GameClient::Locate_PlayerInfo_Pack> /*gps_player*/) {
  return NotBuilt("PetDataHelper::GetPetCharacterInfo");
}

}  // namespace PetDataHelper
