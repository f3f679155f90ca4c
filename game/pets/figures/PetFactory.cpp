/*
 * Loads models, materials and clips of pets by path and hands each result to a callback when it is
 * there. All three go through one template around the resource manager, and the callers deal with
 * an asset that did not come.
 */
#include "game/pets/figures/PetFactory.h"

#include "engine/base/Numbers.h"
#include "engine/draw/Material.h"
#include "engine/motion/Clip.h"
#include "engine/stage/SkinnedRenderer.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Templates.h"

namespace PetFactory {

namespace {

// Indexed by EPetState, so the order must stay Idle, Run, Show. The length also tells how many
// clips are asked for.
constexpr const char* clipEndings[] = {"_Idle", "_Run", "_Show"};

template <class T>
void Load(const Text& path, AssetType type, Callback<Ref<T>> loaded) {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  resources->AnsycGetResourceByPath(path, type, {resources.Get(), [=](Ref<Shared> asset, Values) {
                                                   auto found = Cast<T>(asset);
                                                   loaded(found);
                                                 }});
}

}  // namespace

void CreatePetGo(Text resName, CreatePetComplete complete) {
  if (resName.IsEmpty()) return;
  auto make = [=](Ref<GameObject> model) {
    // A model that did not load still completes, with null, so whoever asked is not left waiting.
    auto pet = model ? PubMethod::GetInstanceGobyPrefab(model, nullptr) : nullptr;
    if (pet) pet->KeepOverScenes();
    complete(pet);
  };
  Load<GameObject>(Str("Pet_Prefab/", resName), AssetType::AT_Pet, {VornCore::GetInstance().Get(), make});
}

void CreatePetGo(Ref<PetCharacterInfo> info, CreatePetComplete complete) {
  if (!info) return;
  CreatePetGo(info->RealResName(), complete);
}

void ReplaceMaterials(Ref<GameObject> pet, Text materialsName) {
  if (!pet || materialsName.IsEmpty()) return;
  auto body = pet->FindComponent<SkinnedRenderer>(pet->Name());
  auto use = [=](Ref<Material> material) {
    if (material && body) body->SetSharedMaterial(material);
  };
  Load<Material>(Str("Pet_Materials/", materialsName), AssetType::AT_Material, {pet.Get(), use});
}

Text ClipName(Text resName, EPetState state) {
  // For example "Fox" in state Run gives "Fox_Run".
  return Str(resName, clipEndings[ToInt(state)]);
}

void GetPetAnimationClipList(Text resName, Callback<List<Ref<Clip>>> complete) {
  auto clips = List<Ref<Clip>>::New();
  // The three callbacks share this counter, which goes from 3 to 0. A clip that failed counts down
  // too, or complete would not be called; the list then just has fewer clips, in the order of
  // their arrival.
  auto waiting = std::make_shared<int>(std::size(clipEndings));
  for (int state = 0; state < static_cast<int>(std::size(clipEndings)); ++state) {
    auto take = [=](Ref<Clip> clip) {
      if (clip) clips.Add(clip);
      if (!--*waiting) complete(clips);
    };
    Load<Clip>(Str("PetAnimation/", ClipName(resName, static_cast<EPetState>(state))), AssetType::AT_Clip,
               {VornCore::GetInstance().Get(), take});
  }
}

}  // namespace PetFactory
