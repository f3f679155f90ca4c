/*
 * Puts the robbers the client knows of into the hall and answers questions about them by name or
 * id. RefreshRobber tears down what stood there, loads the places anew and builds one RobberItem
 * for each robber that has field data and a valid place. Each item registers its figure with the
 * lobby under a name made from the robber's id, and that name is what the lookups compare.
 * FamilyRobberSys owns the manager and calls RefreshRobber when news of the robbers arrives.
 */
#include "game/family/robbers/FamilyRobberNpcMgr.h"

#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "engine/scene/World.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/scene/NpcData.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// --- A robber. The lobby knows them by their names, as it does all people there.

RobberItem::RobberItem(int id, Text picture, Ref<GameObject> spot, bool isPrimary) : m_id(id) {
  const char* model = isPrimary ? "Npc_Home_Robber1" : "Npc_Home_Robber";
  m_robberGoNpc = PubMethod::GetInstanceGObyPath(model, spot);
  // Without a model the item stays an empty shell: GetName gives "", and m_lobbyNpc stays null,
  // which ChangeStatus checks for.
  if (!m_robberGoNpc) return;
  m_robberGoNpc->SetLocalPosition({});
  m_robberGoNpc->SetLocalScale({1, 1, 1});
  m_robberGoNpc->SetName(Str("Robber", id));
  m_lobbyNpc = m_robberGoNpc->GetOrAdd<LobbyNpc>();
  m_lobbyNpc->Init(picture, CommonBuildingsMgr::GetInstance()->Get3DCamera(), NpcData::GetInfo(model));
  m_lobbyNpc->ShowWarning(false, true);  // makes the mark, so that it can be placed
  m_lobbyNpc->SetWarningOffsetAndSize({0, -1, 0}, {0.6f, 0.6f, 0.6f});
  m_lobbyNpc->ShowWarning(false, false);
  m_lobbyNpc->SetLabelColor(Color::FromHex("ff9a80"));
  // The name must be set on the object before this, since GetName reads it from there.
  LobbySceneMgr::GetInstance()->CheckNpc(GetName());
  LobbySceneMgr::GetInstance()->AddLobbyNpc(GetName(), m_lobbyNpc);
}

void RobberItem::ChangeStatus(RobberStatus status) {
  m_status = status;
  // The mark is up only while someone fights this robber; idle and dead ones have none.
  if (m_lobbyNpc) m_lobbyNpc->ShowWarning(false, status == RobberStatus::Fighting);
}

void RobberItem::Destory() {
  // The name lives on the object, so the lobby has to be told before the object is destroyed.
  LobbySceneMgr::GetInstance()->CheckNpc(GetName());
  ::Destroy(m_robberGoNpc);
  m_status = RobberStatus::Null;
}

// --- All of them.

void FamilyRobberNpcMgr::RefreshRobber() {
  // Noted before the teardown, which takes the old places away.
  bool haveJustCome = !m_robberGo;
  DestoryAllNpc();
  auto scene = World::FindAny("Scene_Dating");
  m_robberGo = scene ? PubMethod::GetInstanceGObyPath("FamilyRobberSys/RobberPath", scene) : nullptr;
  auto robbers = game_client_->family_robbers;
  if (!m_robberGo || !robbers) return;
  for (const auto& robber : robbers) {
    auto field = getFieldData(robber->node_id);
    // The place is an index into the children: with five of them 0 to 4 are valid, and a robber
    // with -1 or 5 is left out.
    if (!field || robber->pos_id < 0 || robber->pos_id >= m_robberGo->ChildCount()) continue;
    auto item = New<RobberItem>(robber->robber_id, field->icon_, m_robberGo->Child(robber->pos_id),
                                field->is_primary_ == 1);
    item->ChangeStatus(static_cast<RobberStatus>(robber->robber_state));
    m_allRobberList.Add(item);
    auto fighter = CommonBuildingsMgr::GetInstance()->GetOtherPlayerBase(
        robber->fight_playerID, VNEnum::PlayerSceneEnum::FamilyPlayer);
    // The player who is tied to this robber is shown fighting or not, in step with the robber's
    // state.
    if (fighter) fighter->IsFighting(robber->robber_state == ToInt(RobberStatus::Fighting));
  }
  // Runs just for the first set of places, not for later refreshes. The early return above skips
  // it when places or robbers are missing.
  if (haveJustCome) CommonBuildingsMgr::GetInstance()->FindRoom();
}

void FamilyRobberNpcMgr::DestoryAllNpc() {
  // The robbers go first, as they were made on the places that are destroyed last.
  for (const auto& robber : m_allRobberList) robber->Destory();
  m_allRobberList.Clear();
  Destroy(m_robberGo);
}

Ref<RobberItem> FamilyRobberNpcMgr::Named(const Text& name) const {
  return m_allRobberList.Find([&](const Ref<RobberItem>& robber) { return robber->GetName() == name; });
}

int FamilyRobberNpcMgr::GetSingleItemIdByName(Text name) const {
  auto robber = Named(name);
  return robber ? robber->Id() : -1;
}

bool FamilyRobberNpcMgr::IsFightingByName(Text name) const {
  auto robber = Named(name);
  // An unknown name counts as fighting, so that OnTriggerRobber turns it down and sends no request
  // for id -1.
  return !robber || robber->Status() == RobberStatus::Fighting;
}

void FamilyRobberNpcMgr::ChangeSingleStatusById(int id, RobberStatus status) {
  for (const auto& robber : m_allRobberList) {
    if (robber->Id() == id) robber->ChangeStatus(status);
  }
}
