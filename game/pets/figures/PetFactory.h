// PetFactory: makes the models of pets. Who asked for one owns it: it survives scene loads.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"
#include "game/pets/figures/PetCharacterInfo.h"

class Clip;

ENUM(EPetState, std::int32_t, Idle = 0, Run = 1, Show = 2)

namespace PetFactory {

using CreatePetComplete = Callback<Ref<GameObject>>;  // none when there is no such model

// A name that is missing is logged, and nobody is called.
void CreatePetGo(Text resName, CreatePetComplete complete);
void CreatePetGo(Ref<PetCharacterInfo> info, CreatePetComplete complete);
void ReplaceMaterials(Ref<GameObject> pet, Text materialsName);
Text ClipName(Text resName, EPetState state);
// Those that there are: one for each state.
void GetPetAnimationClipList(Text resName, Callback<List<Ref<Clip>>> complete);

}  // namespace PetFactory
