// The player's pets by their id.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

class PetBag : public Shared {
 public:
  Ref<GamePet> getGamePet(int pet_pid) const;
  void addGamePet(Ref<GamePet> pet);  // replaces one of that id
  void removeGamePet(int pet_pid);

  Map<int, Ref<GamePet>> sid_pets_ = Map<int, Ref<GamePet>>::New();
};
