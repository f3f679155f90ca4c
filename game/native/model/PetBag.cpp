/*
 * Files each pet under the pet_pid_ of its game_pet_ record, which must be set before addGamePet.
 */
#include "game/native/model/PetBag.h"

#include "abi/GrowthRecords.h"

Ref<GamePet> PetBag::getGamePet(int pet_pid) const {
  return sid_pets_.Find(pet_pid);
}
void PetBag::addGamePet(Ref<GamePet> pet) {
  sid_pets_.Set(pet->game_pet_->pet_pid_, pet);
}
void PetBag::removeGamePet(int pet_pid) {
  sid_pets_.Remove(pet_pid);
}
