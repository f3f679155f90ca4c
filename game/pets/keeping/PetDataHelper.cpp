/*
 * Answers questions about the player's pets from the native bags and the configuration, and holds
 * no state of its own. Lookups by pid go through GetGamePetByPid, which also covers a missing pet
 * bag; models go through one choice between the normal and the human form. The destinies of a kind
 * are gathered into records for display, and two comparisons give the order in which pets and
 * fragments are listed.
 */
#include "game/pets/keeping/PetDataHelper.h"

#include "abi/ActivityEnums.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Format.h"
#include "game/config/LanguageMap.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/PetBag.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace PetDataHelper {

List<Ref<PetItemData>> GetAllPetItemData() {
  auto pets = List<Ref<PetItemData>>::New();
  if (!game_client_->pet_bag_) return pets;
  for (auto [pid, pet] : game_client_->pet_bag_->sid_pets_) pets.Add(New<PetItemData>(pet));
  return pets;
}

Ref<GamePet> GetGamePetByPid(int pid) {
  return game_client_->pet_bag_ ? game_client_->pet_bag_->getGamePet(pid) : nullptr;
}
Ref<PetItemData> GetPetItemDataByPid(int pid) {
  auto pet = GetGamePetByPid(pid);
  return pet ? New<PetItemData>(pet) : nullptr;
}

// 0 leaves the choice to the native library; below that nobody follows.
Ref<GamePet> GetPlayerFollowPet() {
  auto player = game_client_->player_;
  if (!player || player->Petfllowid < 0) return nullptr;
  return player->Petfllowid ? GetGamePetByPid(player->Petfllowid) : getPlayerShowPet();
}

// The slot is checked before the pets: system, hero's level, slot, and then a search that ends at
// the first pet without an owner.
bool CheckCardCanEquipPet(int cardId, int index) {
  if (!PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_Pet, true, true).IsEmpty()) return false;
  auto card = game_client_->card_bag_->getGameCard(cardId);
  // The index counts from 0 and the variables from 1, so index 0 reads GV_CardOpenPetSlotLevel_1.
  double openAt = getGlobalVar(Str("GV_CardOpenPetSlotLevel_", index + 1));
  if (!card || card->game_card_->card_level_ < openAt) return false;
  auto worn = getCardCombinePets(cardId);
  // A list too short for the index counts as an empty slot, and so does an entry of 0 or less.
  if (worn && index < worn.Count() && worn[index] > 0) return false;
  if (!game_client_->pet_bag_) return false;
  for (int pid : game_client_->pet_bag_->sid_pets_.Keys()) {
    // Starts at 0 for each pet, so that the owner of the one before can't carry over.
    int owner = 0;
    getPetCombineCardId(pid, owner);
    if (owner < 1) return true;
  }
  return false;
}

// --- Models.

Text GetPetResBySPetDataAndARank(const Ref<SPetData>& kind, int awakenRank) {
  if (!kind) return "";
  return PetBeHuman(awakenRank, kind->be_human_awaken_rank_) ? kind->humanModelRes_ : kind->normalModelRes_;
}
Text GetPetResBySidAndARank(int sid, int awakenRank) {
  return GetPetResBySPetDataAndARank(getPetData(sid), awakenRank);
}

Ref<PetCharacterInfo> GetPetCharacterInfo(Ref<GamePet> gamePet, bool showName) {
  if (!gamePet || !gamePet->game_pet_) return nullptr;
  auto info = New<PetCharacterInfo>();
  info->resName = GetPetResBySPetDataAndARank(gamePet->pet_data_, gamePet->game_pet_->pet_awaken_rank_);
  info->name = gamePet->game_pet_->petName_;
  info->showName = showName;
  return info;
}
// The pack carries only the kind and the rank, so the model is looked up by sid; a sid below 1
// means that no pet is there.
Ref<PetCharacterInfo> GetPetCharacterInfo(Ref<Locate_PlayerInfo_Pack> gps_player) {
  if (!gps_player || gps_player->pet_sid_ < 1) return nullptr;
  auto info = New<PetCharacterInfo>();
  info->resName = GetPetResBySidAndARank(gps_player->pet_sid_, gps_player->pet_awaken_rank_);
  info->name = gps_player->pet_name_;
  info->showName = true;
  return info;
}

// --- Texts.

Text GetNameWithQuality(int quality, Text name) {
  // The closing [-] ends the colour, so that text put after the name isn't tinted.
  return Format("[{0}]{1}[-]", PubMethod::GetQualityStringColor(quality), name);
}
Text GetPetTypeStr(EPetType type) {
  return LanguageMap::Named(NameOf(type));
}

// --- Destinies.

List<Ref<PetDestinyItemData>> GetPetDestinyItemData(int petSid, int protectCardId, int realLevel) {
  // The configuration has a row for each level of a destiny, while the result gets one entry for
  // each pair of hero and index.
  auto destinies = List<Ref<PetDestinyItemData>>::New();
  auto rows = getPetFateDatas(petSid);
  for (auto row : rows) {
    int hero = row->card_id_, index = row->index_;
    bool isThere = destinies.FindIndex([=](auto& item) {
      return item->destinyData->cardId == hero && item->destinyData->destinyId == index;
    }) >= 0;
    auto card = game_client_->card_bag_->getGameCard(hero);
    if (isThere || !card || !card->fate_data) continue;
    // A destiny not reached yet is at 0 but has no text for that, so it is shown with the row of
    // level 1.
    int reached = card->fate_data.Find(index), shown = std::max(reached, 1);
    auto item = New<PetDestinyItemData>();
    // A given realLevel of 3 makes all of them 3. With 0 given, the protected hero's destiny shows
    // the level reached, say 2, and those of other heroes show 0.
    item->realLeve = realLevel >= 1 ? realLevel : hero == protectCardId ? reached : 0;
    item->destinyData = New<CardDestinyData>(rows.Find([=](auto& other) {
      return other->card_id_ == hero && other->index_ == index && other->level_ == shown;
    }));
    // The search for duplicates above compares these two fields, so they are set here whatever the
    // row brought.
    item->destinyData->cardId = hero;
    item->destinyData->destinyId = index;
    destinies.Add(item);
  }
  return destinies;
}

// --- Orders.

// The first difference decides, the larger one first.
static int LargerFirst(std::initializer_list<std::pair<int, int>> values) {
  // For {1, 1}, {20, 35} the first pair ties and the second answers 1, which puts b first. Later
  // pairs count only while the earlier ones are equal.
  for (auto [a, b] : values) {
    if (a != b) return a > b ? -1 : 1;
  }
  return 0;
}

int PetItemDataComparison(const Ref<PetItemData>& a, const Ref<PetItemData>& b) {
  // A missing entry goes behind a present one, and two missing ones are equal, which keeps the
  // order consistent for sorting.
  if (!a || !b) return a ? -1 : b ? 1 : 0;
  // Protection outranks level, and level outranks the rest. The sids are negated so that the
  // smaller comes first: of 3 and 7, -3 is the larger value. Two pets of one kind with the same
  // growth compare as equal.
  return LargerFirst({{a->IsProtecting(), b->IsProtecting()},
                      {a->level, b->level},
                      {a->awakenRank, b->awakenRank},
                      {a->starLevel, b->starLevel},
                      {a->quality, b->quality},
                      {-a->sid, -b->sid}});
}
int PetFragmentDataComparison(const Ref<PetFragmentData>& a, const Ref<PetFragmentData>& b) {
  if (!a || !b) return a ? -1 : b ? 1 : 0;
  return LargerFirst({{a->CanSynthesis(), b->CanSynthesis()}, {a->quality, b->quality}, {-a->sId, -b->sId}});
}

}  // namespace PetDataHelper
