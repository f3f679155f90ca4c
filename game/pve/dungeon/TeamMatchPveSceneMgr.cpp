/*
 * Keeps the figures of a dungeon map in step with the records it is given. The map's nodes become
 * numbered places, and a monster record is put on the place its pos_ names. Monsters and boss are
 * found again by the name of their model, so a touched name leads back to a record or a position.
 * The players are handled by People(), which this code sets up, updates and at the end winds up.
 * After Destoy the places and start positions are gone, so the object has to be let go.
 */
#include "game/pve/dungeon/TeamMatchPveSceneMgr.h"

#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/scene/World.h"
#include "engine/stage/CapsuleCollider.h"
#include "engine/stage/NavObstacle.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/pve/dungeon/ShowModelFieldDataMap.h"
#include "game/scene/LevelIdx.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/UprightOnScreen.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Rewards.h"

using GameClient::game_client_;
using VNEnum::PlayerSceneEnum;

// --- A monster's place.

Ref<GameObject> TeamMatchMonsterSceneInfo::Model() const {
  return m_animPlayer ? m_animPlayer->GetAvatar() : nullptr;
}

// Brings the place in line with a new record and may be called over and over. A fallen monster
// empties it, a different ModelRes replaces the figure, and otherwise the figure stays and just
// its mark and data change.
void TeamMatchMonsterSceneInfo::SetMonster(Ref<ShowModelFieldData> fieldData,
                                           Ref<GameClient::Dungeon_Monster> monsterData) {
  if (monsterData->status_ == DungeonState::Fallen) return DestroyMonster();
  // DestroyMonster clears m_fieldData, so a place that was emptied gets a new model on the next
  // living record, even one with the same ModelRes.
  if (!m_fieldData || m_fieldData->ModelRes != fieldData->ModelRes) {
    DestroyMonster();
    MakeModel(*fieldData, monsterData->pos_);
  }
  bool isFought =
      monsterData->status_ == DungeonState::Fought || monsterData->status_ == DungeonState::FoughtToo;
  // There is no plate if MakeModel got no avatar.
  if (m_lobbyNpc) m_lobbyNpc->ShowWarning(false, isFought);
  m_monsterData = monsterData;
  m_fieldData = fieldData;
}

void TeamMatchMonsterSceneInfo::MakeModel(const ShowModelFieldData& look, int place) {
  List<Ref<Clip>> clips = {PubMethod::GetSystemCommonAnimClip(look.ModelRes, "_Panel_Idle")};
  m_animPlayer = CharacterAnimPlayer::OfHero(look.ModelRes, clips, "");
  auto model = Model();
  if (!model) return;
  // The number keeps two monsters with the same model apart: an avatar called Wolf on place 3
  // becomes Wolf3. Named() compares whole names, so the place must stay part of it.
  model->SetName(Str(model->Name(), place));
  m_animPlayer->SetAvatarPos({}, {}, m_parent);
  model->SetLayerTree(LayerByName("NPC"));
  model->GetOrAdd<UprightOnScreen>();
  model->GetOrAdd<FadesWhenCovered>();
  model->GetOrAdd<NavObstacle>();
  m_lobbyNpc = model->GetOrAdd<LobbyNpc>();
  m_lobbyNpc->Init(look.ShowSpriteName, People()->Get3DCamera(), look.ShowLabelName);
}

// Each field is emptied before what it held is taken down, so a second call finds nothing to do.
// The plate goes first because it sits on the model.
void TeamMatchMonsterSceneInfo::DestroyMonster() {
  if (auto plate = std::exchange(m_lobbyNpc, nullptr)) plate->DestroyAll();
  if (auto model = std::exchange(m_animPlayer, nullptr)) model->UnInstantiate();
  m_monsterData = nullptr;
  m_fieldData = nullptr;
}

Text TeamMatchMonsterSceneInfo::GetMonsterName() const {
  if (auto model = Model()) return model->Name();
  return m_fieldData ? m_fieldData->ModelRes : "";
}
Vec3 TeamMatchMonsterSceneInfo::GetMonsterPos() const {
  auto model = Model();
  return model ? model->Position() : Vec3{};
}

// --- The map.

TeamMatchPveSceneMgr::TeamMatchPveSceneMgr(Ref<GameObject> sceneGO) : m_sceneGO(sceneGO) {
  auto places = World::FindAny("PosNodes");
  if (!places) return;
  m_posParent = places->Find("EnemeyPosNodes");
  // A record's pos_ is used as an index into this list, so the nodes must be numbered from 0
  // without a gap. With Node0 and Node2 alone, Node2 would land at index 1.
  for (int i = 0; m_posParent && i < m_posParent->ChildCount(); ++i) {
    if (auto node = m_posParent->Find(Str("Node", i).View()))
      m_monsterPosList.Add(New<TeamMatchMonsterSceneInfo>(node));
  }
  m_startPos0 = places->Find("StartPos0");
  m_startPos1 = places->Find("StartPos1");
  m_bossPos = places->Find("BossPos");
}

void TeamMatchPveSceneMgr::SetMoster(Ref<ShowModelFieldData> fieldData,
                                     Ref<GameClient::Dungeon_Monster> monsterData) {
  int place = monsterData->pos_;
  // With five places, 0 to 4 are accepted and any other number is ignored.
  if (place < 0 || place >= m_monsterPosList.Count()) return;
  m_monsterPosList[place]->SetMonster(fieldData, monsterData);
}

void TeamMatchPveSceneMgr::SetBoss(Ref<GameClient::Dungeon_Boss>, Ref<ShowModelFieldData> fieldData) {
  // The boss is asked for on each refresh, but once his model is there it is kept.
  if (m_bossGo) return;
  // Runs when the factory hands over the model; until then m_bossGo is empty and IsBoss answers
  // no.
  auto show = [this](Ref<GameObject> model) {
    if (!model) return;
    m_bossGo = model;
    model->SetParent(m_bossPos, false);
    model->SetLocalPosition({});
    model->SetLocalScale({1, 1, 1});
    model->SetLayerTree(LayerByName("NPC"));
    model->GetOrAdd<UprightOnScreen>();
    // He is large: one stands further from him, and touches him from there.
    constexpr float aside = 1.3f, girth = 0.8f;
    model->GetOrAdd<NavObstacle>()->radius = aside;
    if (auto body = model->Get<CapsuleCollider>()) body->radius = girth;
  };
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
      AssetType::AT_Player, fieldData->ModelRes, nullptr, 0, 0, 0, 0, true, true, {this, show});
}

Vec3 TeamMatchPveSceneMgr::GetStartPos() const {
  auto dungeon = PubMethod::GetDungeonInfo();
  auto team = game_client_->team_info_;
  // Red starts at StartPos1. Blue, and also a player whose team or dungeon isn't known, starts at
  // StartPos0.
  return dungeon && team && team->id_ == dungeon->red_team_id_ ? GetStartPos1() : GetStartPos0();
}

// The scene has to be set before the player is added to it, and his record needs startPos before
// addPlayerInfo takes it. The callback then shows him and puts him on the same spot.
void TeamMatchPveSceneMgr::InitPlayerMgr(Vec3 startPos) {
  People()->setSecneData(false, m_sceneGO, LevelIdx::TypeMax, "");
  People()->ShowCamera(true);
  auto player = PubMethod::GetLocalLobbyPlayerInfo();
  player->startPos = startPos;
  auto stands = [startPos] {
    People()->SetAllPlayer(true);
    People()->SetMyPlayerShow(true);
    People()->SetLocalPlayerPosNoMove(startPos);
  };
  People()->addPlayerInfo(PlayerSceneEnum::TeamPve, player, true, true, {this, stands});
}

void TeamMatchPveSceneMgr::SetPlayerPos(Vec3 pos) {
  People()->SetLocalPlayerPosNoMove(pos);
}
void TeamMatchPveSceneMgr::Update(double time) {
  People()->Update(time);
}
void TeamMatchPveSceneMgr::LateUpdateSys(double time) {
  People()->LateUpdate(time);
}

// --- Who stands where.

bool TeamMatchPveSceneMgr::IsBoss(Text bossName) const {
  return m_bossGo && m_bossGo->Name() == bossName;
}

Ref<TeamMatchMonsterSceneInfo> TeamMatchPveSceneMgr::Named(const Text& name) const {
  return m_monsterPosList.Find([&](auto& place) { return place->GetMonsterName() == name; });
}
Ref<GameClient::Dungeon_Monster> TeamMatchPveSceneMgr::GetMonsterData(Text monsterName) const {
  auto place = Named(monsterName);
  return place ? place->GetMonsterData() : nullptr;
}

bool TeamMatchPveSceneMgr::CheckNeedMove(Vec3 localPlayerPos, Text clickObj) const {
  auto place = Named(clickObj);
  // A name that belongs to nobody here counts as out of reach, so a click on it isn't acted on at
  // once.
  if (!IsBoss(clickObj) && !place) return true;
  Vec3 target = IsBoss(clickObj) ? m_bossGo->Position() : place->GetMonsterPos();
  return Distance(localPlayerPos, target) > CommonBuildingsMgr::besideSomebody;
}

// --- The end.

void TeamMatchPveSceneMgr::DestroyBoss() {
  Destroy(std::exchange(m_bossGo, nullptr));
}

Vec3 TeamMatchPveSceneMgr::Destoy(Vec3 localPos) {
  DestroyBoss();
  for (const auto& place : m_monsterPosList) place->DestroyMonster();
  m_monsterPosList.Clear();
  m_sceneGO = m_posParent = m_startPos0 = m_startPos1 = nullptr;
  // The position must be read before Uninitiate winds up the players. The caller keeps it to put
  // the player back there later.
  Vec3 stood = People()->GetMyPlace(localPos);
  People()->SetCurSceneEnum(PlayerSceneEnum::None);
  People()->Uninitiate();
  return stood;
}
