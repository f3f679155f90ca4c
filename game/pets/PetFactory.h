// Makes the models of pets.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/pets/PetCharacterInfo.h"

namespace PetFactory {

inline void CreatePetGo(Ref<PetCharacterInfo>, Callback<Ref<GameObject>> /*complete*/) {
  NotBuilt("PetFactory::CreatePetGo");
}

}  // namespace PetFactory
