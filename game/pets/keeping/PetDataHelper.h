// PetDataHelper: what screens and scenes ask of the player's pets. Every call reads them anew.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/pets/figures/PetCharacterInfo.h"

struct PetDestinyItemData;
struct PetFragmentData;
struct PetItemData;

namespace PetDataHelper {

inline bool PetBeHuman(int awakenRank, int beHumanAwakenRank) {
  return beHumanAwakenRank > 0 && awakenRank >= beHumanAwakenRank;
}

// --- The player's pets; none for a number that he doesn't have.
List<Ref<PetItemData>> GetAllPetItemData();
Ref<PetItemData> GetPetItemDataByPid(int pid);
Ref<GamePet> GetGamePetByPid(int pid);
Ref<GamePet> GetPlayerFollowPet();  // who walks behind him
// Whether the system is open, this slot of the hero empty, and a pet free.
bool CheckCardCanEquipPet(int cardId, int index);

// --- Models, in the form of an awakening rank; "" for an unknown kind.
Text GetPetResBySPetDataAndARank(const Ref<GameClient::SPetData>& kind, int awakenRank);
Text GetPetResBySidAndARank(int sid, int awakenRank);
Ref<PetCharacterInfo> GetPetCharacterInfo(Ref<GamePet> gamePet, bool showName);  // none without a pet
Ref<PetCharacterInfo> GetPetCharacterInfo(Ref<GameClient::Locate_PlayerInfo_Pack> gps_player);

// --- Texts.
Text GetNameWithQuality(int quality, Text name);
Text GetPetTypeStr(GameClient::EPetType type);

// The destinies that tie this kind to heroes whom the player has. Active are those of the protected hero;
// or all of them, at a level that is given.
List<Ref<PetDestinyItemData>> GetPetDestinyItemData(int petSid, int protectCardId, int realLevel);

// --- Orders: who protects a hero and what can be put together comes first.
int PetItemDataComparison(const Ref<PetItemData>& a, const Ref<PetItemData>& b);
int PetFragmentDataComparison(const Ref<PetFragmentData>& a, const Ref<PetFragmentData>& b);

}  // namespace PetDataHelper
