/*
 * Turns resource paths into objects in the scene and fits them in there. GetInstanceGObyPath asks
 * TemplateOf for the template, which comes from one of three caches if its path is registered
 * there and otherwise straight from the resource manager, and GetInstanceGobyPrefab then copies
 * it. The functions that empty a cache let go of its templates but leave its paths registered. The
 * rest works on objects already made: their parent, their speed and their place on the screen.
 */
#include "game/ui/pubmethod/Templates.h"

#include "engine/base/Map.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Particles.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"

namespace {

using TemplateCache = Map<Text, Ref<GameObject>>;  // only registered paths are ever kept

// A path with a null template is registered but not loaded yet; TemplateOf fills it in at the
// first request.
TemplateCache dotClear = {{"CardInfoSys/CardInfoWeaponPanel", nullptr},
                          {"CardInfoSys/WeaponIntensifyItem", nullptr}};
TemplateCache timingClear = TemplateCache::New(), fightingClear = TemplateCache::New();

Ref<GameObject> TemplateOf(const Text& path) {
  Ref<GameResourceMgr> resources = VornCore::GetInstance()->GetResourceMgr();
  if (!resources) return nullptr;
  for (const TemplateCache& cache : {dotClear, timingClear, fightingClear}) {
    if (!cache.Contains(path)) continue;
    // If nothing is found the value stays null, so the next request tries again.
    if (!cache[path]) cache.Set(path, resources->GetResourceByPath<GameObject>(path));
    return cache[path];
  }
  return resources->GetResourceByPath<GameObject>(path);
}

// Weapons may lie in bundles of their own; the next request finds what comes of this.
void LoadWeapon(const Text& path) {
  Ref<GameResourceMgr> resources = VornCore::GetInstance()->GetResourceMgr();
  if (!resources) return;
  // Doesn't wait for the load, so the caller that set it off still gets null.
  resources->AnsycGetResourceByPath(path, AssetType::AT_Weapon, {});
}

void Empty(const TemplateCache& cache) {
  // Sets the values to null instead of removing the keys: without its key a path would no longer
  // be cached when it is loaded again.
  for (Text path : cache.Keys()) cache.Set(path, nullptr);
}

}  // namespace

Ref<GameObject> PubMethod::GetInstanceGObyPath(Text path, Ref<GameObject> parent) {
  Ref<GameObject> prefab = TemplateOf(path);
  if (prefab) return GetInstanceGobyPrefab(prefab, parent);
  if (path.Contains("WeaponPrefab")) LoadWeapon(path);
  return nullptr;
}

Ref<GameObject> PubMethod::OnScreen(Text path) {
  return GetInstanceGObyPath(path, VornCore::GetInstance()->GetUICameraGO());
}

Ref<GameObject> PubMethod::Template(Text path) {
  // Goes past the caches and makes no copy.
  return VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<GameObject>(path);
}

Ref<GameObject> PubMethod::GetInstanceGobyPrefab(Ref<GameObject> prefab, Ref<GameObject> parent) {
  Ref<GameObject> copy = Instantiate(prefab, parent);
  copy->SetName(prefab->Name());
  return copy;
}

void PubMethod::DeleteResourcePathRegister_UIDotClear() {
  Empty(dotClear);
}
void PubMethod::DeleteResourcePathRegister_UITimingClear() {
  Empty(timingClear);
}
void PubMethod::DeleteResourcePathRegister_FightingDotClear() {
  Empty(fightingClear);
}

void PubMethod::DefineChildPosition(Ref<GameObject> child, Ref<GameObject> parent) {
  if (!child || !parent) return;
  child->SetParent(parent, false);
  // Comes after the new parent is set, since the placement is relative to it.
  child->ResetPlacement();
  child->SetLayer(parent->Layer());
}

void PubMethod::IgnoreTimeScale(Ref<GameObject> object) {
  if (!object || Clock::TimeScale() <= 0) return;  // in a stopped scene nothing moves at any speed
  // At a time scale of 0.5 the speed becomes 2, and 2 * 0.5 is real speed again. It holds for the
  // present scale only; after a change this must be called again.
  float speed = 1 / Clock::TimeScale();
  for (auto player : object->All<ClipPlayer>(true)) {
    for (auto clip : player->GetClips()) player->Find(clip->GetName())->speed = speed;
  }
  for (auto particles : object->All<Particles>(true)) particles->playbackSpeed = speed;
}

Vec3 PubMethod::WorldPosToScreenPos(Ref<Camera> gameCamera, Ref<Camera> uiCamera, Vec3 position) {
  if (!gameCamera || !uiCamera) return {};
  // Through the pixels that both cameras share: the scene's camera gives the pixel, the UI's
  // camera the point at that pixel.
  Vec3 point = uiCamera->ScreenToWorld(gameCamera->WorldToScreen(position));
  return {point.x, point.y, 0};
}
