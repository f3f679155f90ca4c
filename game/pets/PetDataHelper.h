// What screens and scenes ask of the player's pets.
#pragma once

#include "engine/base/Error.h"
#include "engine/base/List.h"
#include "game/pets/PetCharacterInfo.h"

struct GamePet;
struct PetItemData;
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

inline bool PetBeHuman(int awakenRank, int beHumanAwakenRank) {
  return beHumanAwakenRank > 0 && awakenRank >= beHumanAwakenRank;
}
// Whether a hero's slot waits for a pet.
inline bool CheckCardCanEquipPet(int /*cardId*/, int /*index*/) {
  return NotBuilt("PetDataHelper::CheckCardCanEquipPet");
}
inline List<Ref<PetItemData>> GetAllPetItemData() {
  return NotBuilt("PetDataHelper::GetAllPetItemData");
}
inline Ref<PetItemData> GetPetItemDataByPid(int /*pid*/) {
  return NotBuilt("PetDataHelper::GetPetItemDataByPid");
}
inline Ref<GamePet> GetGamePetByPid(int /*pid*/) {
  return NotBuilt("PetDataHelper::GetGamePetByPid");
}
// The model of a kind of pet in the form of an awakening rank.
inline Text GetPetResBySidAndARank(int /*sid*/, int /*awakenRank*/) {
  return NotBuilt("PetDataHelper::GetPetResBySidAndARank");
}

}  // namespace PetDataHelper
