// The player's pets.
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/GrowthData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/model/PetBag.h"

using namespace GameClient;

namespace {

// Keeps the pets in pet_bag_ in step with incoming commands. A new pet joins its record with its
// configuration data, and later changes are written straight into that record. The level, star and
// rank handlers reach it through PetRecord, which needs the pet to be in the bag already, and tell
// their event after the write.
Ref<SGamePet> PetRecord(int pet_pid) {
  return game_client_->pet_bag_->getGamePet(pet_pid)->game_pet_;
}

}  // namespace

namespace GameClientAdapter {

void HandleAddPetCmd(Ref<SGamePet> record) {
  auto pet = New<GamePet>();
  pet->game_pet_ = record;
  pet->pet_data_ = getPetData(record->pet_sid_);
  game_client_->pet_bag_->addGamePet(pet);
}
void HandleDelPetCmd(int pet_pid) {
  game_client_->pet_bag_->removeGamePet(pet_pid);
}

void HandlePetLevelUpCmd(int pet_pid, std::uint8_t level) {
  PetRecord(pet_pid)->pet_level_ = level;
  ServerEvents::HandlePetLevelUpCmd(pet_pid, level);
}
void HandlePetExpChangeCmd(int pet_pid, float exp) {
  PetRecord(pet_pid)->pet_exp_ = exp;
}
void HandlePetStarUpCmd(int pet_pid, std::uint8_t star_level) {
  PetRecord(pet_pid)->pet_star_level_ = star_level;
  ServerEvents::HandlePetStarUpCmd(pet_pid, star_level);
}
void HandlePetAwakenRankUpCmd(int pet_pid, std::uint8_t new_rank) {
  PetRecord(pet_pid)->pet_awaken_rank_ = new_rank;
  ServerEvents::HandlePetAwakenRankUpCmd(pet_pid, new_rank);
}
void HandlePetRenameCmd(int pet_pid, Text new_name) {
  // Unlike the changes made through PetRecord, a rename puts up with a pet that isn't in the bag
  // and is then dropped.
  if (auto pet = game_client_->pet_bag_->getGamePet(pet_pid)) pet->game_pet_->petName_ = new_name;
}

void HandlePetDecomposeCmd(int pet_pid, int size, Records<PlayerReward> rewards) {
  ServerEvents::HandlePetDecomposeCmd(pet_pid, rewards.UntilNull(size));
}
void HandleActivePetCmd(int size, List<int> pet_pids) {
  // The smaller number wins, so a size of 6 with 4 slots reads only 4. Ids of 0 or below are empty
  // slots and are left out next.
  auto pets = FirstOf(pet_pids, std::min(size, SlotsOf(pet_pids)));
  ServerEvents::HandleActivePetCmd(pets.FindAll([](int pet) { return pet > 0; }));
}

}  // namespace GameClientAdapter
