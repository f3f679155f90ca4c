/*
 * Holds two stores for battles: loaded assets by hero row, and inactive models by side and hero
 * row. Init trims the assets to the new line-up, hands what stays to the resource manager and
 * opens an empty path list for each hero that has none; AddCachePath fills those lists, and
 * AddCache turns them into assets and builds the models counted beforehand. An event that leads to
 * the lobby drops the assets, while the models wait for ClearCardInstance.
 */
#include "game/battle/effects/FieldResCacheMgr.h"

#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/VornCore.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Templates.h"

FieldResCacheMgr::FieldResCacheMgr() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::ChangeSysReal, this);
}

// --- Assets.

// What the last battle left goes back to the resources, where the next loading finds it.
void FieldResCacheMgr::Init(int m_formationId) {
  auto formation = GameClient::getArmyFormation(m_formationId);
  if (!formation) return;
  auto heroes = List<int>::New();
  for (const auto& card : formation.Values()) {
    if (card && !heroes.Contains(card->card_data_->card_sid_)) heroes.Add(card->card_data_->card_sid_);
  }
  // With heroes 3 and 5 kept and a line-up of 5 and 7, hero 3 is dropped here, 5 gives its assets
  // back below, and 7 gets an empty path list.
  m_cardCache.RemoveAll([&](int hero, auto&) { return !heroes.Contains(hero); });
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  for (auto [hero, assets] : m_cardCache) {
    for (auto [name, asset] : assets) resources->AddResourceByName(name, asset);
  }
  m_addResPath.Clear();
  for (int hero : heroes) {
    if (!m_cardCache.Contains(hero)) m_addResPath.Add(hero, List<Text>::New());
  }
  Assets::ReleaseUnused();
}

void FieldResCacheMgr::AddCachePath(int id, Text path) {
  if (path.IsEmpty()) return EngineLog(LogLevel::Warning, Str("path is empty, id:", id));
  auto paths = m_addResPath.Find(id);
  // Find makes no entry, so paths of heroes that Init didn't list, such as those whose assets were
  // kept, are passed over.
  if (paths && !paths.Contains(path)) paths.Add(path);
}

void FieldResCacheMgr::AddCache() {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  for (auto [hero, names] : m_addResPath) {
    auto assets = Map<Text, Ref<Shared>>::New();
    for (const Text& name : names) {
      if (auto asset = resources->GetCatchResByPath<Shared>(resources->GetPathByName(name))) {
        assets.Add(name, asset);
      }
    }
    // Set even if nothing was found, so the next Init counts this hero as kept and opens no list
    // for him.
    m_cardCache.Set(hero, assets);
  }
  m_addResPath.Clear();
  for (auto [key, wanted] : m_cardInstanceResPath) {
    auto prefab = resources->GetResourceByName<GameObject>(wanted.Path);
    for (int i = 0; prefab && i < wanted.Count; ++i) {
      // Undoes KeyOf: for the player's row 7 the key is 4294967303, whose upper half is 1, the
      // side, and whose lower half is 7.
      AddCardInstance(key >> 32, static_cast<int>(key), PubMethod::GetInstanceGobyPrefab(prefab, nullptr));
    }
  }
}

void FieldResCacheMgr::Clear() {
  m_cardCache.Clear();
  m_addResPath.Clear();
  // Comes after both maps have let go, as assets still held there would count as used.
  Assets::ReleaseUnused();
}

bool FieldResCacheMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType != EventMainType::ChangeSysReal) return false;
  auto para = evt->Para.Is<Ref<ChangeSysPara>>() ? evt->Para.As<Ref<ChangeSysPara>>() : nullptr;
  if (para && para->m_targetSys == ESubSys::LOBBY) Clear();
  return true;
}

// --- Models.

void FieldResCacheMgr::AddCardInstancePath(bool self, int cardSid, Text path) {
  CardKey key = KeyOf(self, cardSid);
  // The first path given for a key stays; later calls just raise the count.
  if (!m_cardInstanceResPath.Contains(key)) m_cardInstanceResPath.Add(key, {path, 0});
  ++m_cardInstanceResPath[key].Count;
}

void FieldResCacheMgr::AddCardInstance(bool isSelf, int cardSid, Ref<GameObject> instanceGO) {
  if (!instanceGO) return;
  instanceGO->SetActive(false);
  m_cardInstanceCache.At(KeyOf(isSelf, cardSid)).Add(instanceGO);
}

Ref<GameObject> FieldResCacheMgr::GetRemoveInstance(bool isSelf, int cardSid) {
  auto models = m_cardInstanceCache.Find(KeyOf(isSelf, cardSid));
  if (!models || !models.Count()) return nullptr;
  // The longest waiting model goes first. It leaves the pool, so ClearCardInstance no longer
  // destroys it, and the caller has to activate it, since AddCardInstance switched it off.
  auto model = models.First();
  models.RemoveAt(0);
  return model;
}

void FieldResCacheMgr::ClearCardInstance() {
  for (const auto& models : m_cardInstanceCache.Values()) {
    for (const auto& model : models) Destroy(model);
  }
  m_cardInstanceCache.Clear();
  m_cardInstanceResPath.Clear();
}
