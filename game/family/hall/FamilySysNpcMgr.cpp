/*
 * Puts plates over the people of the hall and switches or removes them together. The constructor
 * matches the children of "NPC" to table rows by name, and the other methods work on the map it
 * fills.
 */
#include "game/family/hall/FamilySysNpcMgr.h"

#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/hall/FamilySysInfoConfig.h"
#include "game/lobby/scene/LobbyNpc.h"

FamilySysNpcMgr::FamilySysNpcMgr(Ref<Camera> camera) : m_lobbyNpcDic(m_lobbyNpcDic.New()) {
  auto people = World::FindActive("NPC");
  auto table = VNLocalDataManager::GetLocalDataMap<FamilySysInfoConfig>();
  for (int i = 0; people && table && i < people->ChildCount(); ++i) {
    Ref<GameObject> person = people->Child(i);
    auto row = table->GetFamilySysInfo(person->Name());
    auto head = person->Find("POSITION_BLOOD");
    // Somebody without a table row or a point over the head gets no plate and stays out of the
    // map.
    if (!row || !head) continue;
    auto npc = person->GetOrAdd<LobbyNpc>();
    npc->Init(row->m_headIcon, camera, row->m_headName);
    m_lobbyNpcDic.Add(head, npc);
  }
}

void FamilySysNpcMgr::SetAllNpcActive(bool active) {
  // Only the points over the heads are switched; the people stay.
  for (auto [head, npc] : m_lobbyNpcDic) head->SetActive(active);
}

void FamilySysNpcMgr::Destroy() {
  if (!m_lobbyNpcDic || !m_lobbyNpcDic.Count()) return;
  for (auto [head, npc] : m_lobbyNpcDic) {
    if (npc) npc->DestroyAll();
  }
  // With the map gone, a second call returns at the first check.
  m_lobbyNpcDic = nullptr;
}
