/*
 * Makes a player's figure in steps and lets it walk, stand and change its looks. OnNew asks the
 * factory for the model; SetUp receives it, adds animations, agent, names, clothes and pet, and
 * then calls m_ready. Until then m_pawnObj and m_agent are empty, and looks set meanwhile wait in
 * m_playerInfo, from which SetUp reads them. DoSetPlayerPos enables the agent for a walk and
 * SetLocalPlayerPosNoMove disables it again, which is how GetPlace knows whether to answer with
 * the destination or the position.
 */
#include "game/lobby/scene/LobbyPlayerBase.h"

#include <limits>

#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Collider.h"
#include "engine/stage/NavAgent.h"
#include "engine/stage/Navigation.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbyPlayerHeadUI.h"
#include "game/pets/figures/PetCharacter.h"
#include "game/pets/figures/PetFactory.h"
#include "game/pvp/mines/MineSysNpcData.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/UprightOnScreen.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

namespace {
constexpr float SPEED = 10, ACCELERATION = 1200, ANGULARSPEED = 4000;
}

LobbyPlayerBase::LobbyPlayerBase(Ref<LobbyPlayerInfo> info, Ref<Camera> sceneCamera,
                                 Callback<Ref<LobbyPlayerBase>> ready)
    : m_playerInfo(info), m_camera(sceneCamera), m_ready(ready) {}

LobbyPlayerBase::~LobbyPlayerBase() {
  // Named with its class because a destructor doesn't reach overrides in derived classes; what an
  // override adds has to be called earlier.
  LobbyPlayerBase::DestroyLobbyPlayer();
}

void LobbyPlayerBase::OnNew() {
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
      AssetType::AT_Player, m_playerInfo->RoleResName(), nullptr, 0, 0, 0, -1, true, true,
      {this, &LobbyPlayerBase::SetUp});
}

void LobbyPlayerBase::SetUp(Ref<GameObject> model) {
  // Without a model the figure stays unfinished, and m_ready isn't called.
  if (!model) return;
  m_pawnObj = model;
  model->SetName(m_playerInfo->ObjName());
  model->SetPosition(m_playerInfo->RoleInitPos());
  model->SetLocalScale({1, 1, 1});
  m_nameTranform = model->Find("FX_POINT0");
  AddAnimations();
  model->GetOrAdd<UprightOnScreen>();

  m_agent = model->GetOrAdd<NavAgent>();
  // Off until DoSetPlayerPos, so GetPlace answers with where the figure stands.
  m_agent->SetEnabled(false);
  m_agent->speed = SPEED;
  m_agent->acceleration = ACCELERATION;
  m_agent->angularSpeed = ANGULARSPEED;

  PubMethod::HideWeapons(model);        // nobody is armed here
  model->GetOrAdd<FadesWhenCovered>();  // before his names, which come and go with him
  m_headUI = New<LobbyPlayerHeadUI>(m_playerInfo, m_camera);
  m_headList.Add(m_headUI);
  SetPlayerSkill(LobbyPlayerInfo::Idle);
  ResetFashion();
  OnModelReady();
  SetPetInfo(m_playerInfo->m_petCharacterInfo);  // beside where it stands now
  // Taken out before the call, so it can't run twice and what it holds is let go.
  std::exchange(m_ready, nullptr)(this);
}

void LobbyPlayerBase::FadeWhenCovered() {
  m_headUI->GoWith(m_pawnObj->GetOrAdd<FadesWhenCovered>());
}

void LobbyPlayerBase::AddAnimations() {
  auto clips = List<Ref<Clip>>::New();
  for (const Text& name : m_playerInfo->AnimClipNameList()) {
    clips.Add(VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<Clip>(name));
  }
  // SetPlayerSkill looks up the clip's name here, and DestroyLobbyPlayer releases the clips by it.
  m_skillNameDic = m_playerInfo->SkillToNameMap();
  m_animator = New<VNAnimatorController>(m_pawnObj->GetOrAdd<Animator>(), clips, "TemplateController");
}

void LobbyPlayerBase::DestroyLobbyPlayer() {
  // Each of these members is emptied as it is taken, so a second call, as from the destructor,
  // finds nothing left to release. The animator goes before the clips it plays.
  if (auto animator = std::exchange(m_animator, nullptr)) animator->ReleaseAnimatorController();
  if (auto clips = std::exchange(m_skillNameDic, nullptr)) {
    for (const Text& clip : clips.Values()) VornCore::GetInstance()->GetResourceMgr()->ReleaseResource(clip);
  }
  if (auto head = std::exchange(m_headUI, nullptr)) head->DestroyHeadUI();
  m_headList.Clear();
  if (auto pet = std::exchange(m_petCharacter, nullptr)) pet->Destroy();
  m_agent = nullptr;
  Destroy(m_pawnObj);
}

// --- What it does.

void LobbyPlayerBase::SetPlayerSkill(int skill) {
  Text clip = m_skillNameDic ? m_skillNameDic.Find(skill) : Text();
  // A skill without a clip leaves the old id and animation as they are. Before AddAnimations has
  // filled the map that goes for each skill.
  if (clip.IsNone()) return;
  m_currentSkillID = skill;
  if (m_animator) m_animator->play(clip);
}

bool LobbyPlayerBase::isMining() const {
  return m_currentSkillID == LobbyPlayerInfo::Mining ||
         m_currentSkillID == LobbyPlayerInfo::Mining_RobbedOne ||
         m_currentSkillID == LobbyPlayerInfo::Mining_RobbedOneMore;
}

bool LobbyPlayerBase::inMine() const {
  return isMining() || m_currentSkillID == LobbyPlayerInfo::Picking ||
         m_currentSkillID == LobbyPlayerInfo::Dead || m_currentSkillID == LobbyPlayerInfo::Win;
}

Ref<GameObject> LobbyPlayerBase::MakePickAxe() {
  auto hand = m_pawnObj->Find("Bip01 R Hand");
  auto pickAxe = hand ? PubMethod::GetInstanceGObyPath(MineSysNpcData::m_pickAxe, hand) : nullptr;
  if (!pickAxe) return nullptr;
  pickAxe->SetLocalRotation({});
  pickAxe->SetActive(false);
  return pickAxe;
}

void LobbyPlayerBase::LateUpdatePlayer(double) {
  if (m_headUI && m_nameTranform && m_camera)
    m_headUI->SetHeadUIPos(PlaceOfNames(m_nameTranform->Position()));
  if (m_petCharacter) m_petCharacter->RefreshNamePos();
}

void LobbyPlayerBase::ShowPlayerAndUI(bool show) {
  SetHeadUIActive(show);
  if (m_pawnObj) m_pawnObj->SetActive(show);
  if (m_petCharacter) m_petCharacter->SetActive(show);
  // Comes after the model is active again and goes through the virtual method, so an override
  // takes part too.
  if (show) SetPlayerSkill(m_currentSkillID);
}

// --- Where it stands.

Vec3 LobbyPlayerBase::GetPlace() const {
  return m_agent && m_agent->IsEnabled() ? m_agent->GetDestination() : GetPlayerPos();
}

std::vector<Vec3> LobbyPlayerBase::GetRoomAt(Vec3 place) const {
  std::vector<Vec3> room = {place};
  if (m_petCharacter) room.push_back(m_petCharacter->PlaceBeside(place));
  return room;
}

Vec3 LobbyPlayerBase::PlaceOfNames(Vec3 feet) const {
  constexpr float shoes = 0.3f;  // which a camera sees from above: the name stands before them
  if (!m_camera) return feet;
  // Level direction to the camera, whose height is left out: feet at the origin and a camera at
  // (0, 3.4, 12) put the names at (0, 0, 0.3).
  Vec3 viewer = m_camera->Owner()->Position();
  return feet + Vec3{viewer.x - feet.x, 0, viewer.z - feet.z}.Normalised() * shoes;
}

Vec2 LobbyPlayerBase::GetSizeOfNames() const {
  return m_headUI ? m_headUI->GetSize() : Vec2();
}

void LobbyPlayerBase::SetNamesHaveRoom(bool haveRoom) {
  if (m_headUI) m_headUI->SetHasRoom(haveRoom);
}

// Who runs past others doesn't flicker between them.
void LobbyPlayerBase::SetHasRoom(bool hasRoom) {
  constexpr double calm = 0.5;
  // Each refusal starts the wait anew: refused at 10.0 and granted at 10.3, he stays hidden, and a
  // grant from 10.5 on brings him back. So the caller has to keep asking.
  if (!hasRoom) m_comesBack = Clock::GameTime() + calm;
  hasRoom = hasRoom && Clock::GameTime() >= m_comesBack;
  // Look and collider are touched when the answer changes, not on each call.
  if (std::exchange(m_hasRoom, hasRoom) == hasRoom || !m_pawnObj) return;
  if (auto look = m_pawnObj->Get<FadesWhenCovered>()) look->SetHasRoom(hasRoom);
  if (auto body = m_pawnObj->Get<Collider>()) body->SetEnabled(hasRoom);  // nobody touches him unseen
}

void LobbyPlayerBase::Stand() {
  if (m_currentSkillID != LobbyPlayerInfo::Idle) SetPlayerSkill(LobbyPlayerInfo::Idle);
}

bool LobbyPlayerBase::HasArrived(float within) const {
  // Needs the agent, and measures straight to its destination, which DoSetPlayerPos moved onto the
  // ground, not to the target asked for.
  return Distance(GetPlayerPos(), m_agent->GetDestination()) < within;
}

Vec3 LobbyPlayerBase::NearestGround(Vec3 target) {
  // No limit on the distance; if no ground is found the target itself is returned.
  return Navigation::FindGround(target, std::numeric_limits<float>::infinity()).value_or(target);
}

void LobbyPlayerBase::DoSetPlayerPos(Vec3 target) {
  if (!m_pawnObj || !m_pawnObj->IsActiveInHierarchy()) return;
  m_agent->SetEnabled(true);
  m_agent->SetDestination(NearestGround(target));
  // A figure already running keeps its clip, so a new target doesn't start it over.
  if (m_currentSkillID != LobbyPlayerInfo::Run) SetPlayerSkill(LobbyPlayerInfo::Run);
}

void LobbyPlayerBase::SetLocalPlayerPosNoMove(Vec3 position) {
  if (!m_pawnObj) return;
  // Else the agent would steer on towards its old destination and GetPlace would still name it.
  m_agent->SetEnabled(false);
  m_pawnObj->SetRotation({});  // towards who looks on
  PlaceWithPet(position);
}

void LobbyPlayerBase::PlaceWithPet(Vec3 position) {
  constexpr float petStays = 0.1f;
  // Measured before the figure moves. A shift of 0.05 leaves the pet where it is; one of 0.2
  // brings it along.
  bool moved = Distance(GetPlayerPos(), position) > petStays;
  m_pawnObj->SetPosition(position);
  if (!moved || !m_petCharacter) return;
  m_petCharacter->SetPos(m_petCharacter->PlaceBeside(position), nullptr);
}

void LobbyPlayerBase::SetPlayerTransform(Ref<GameObject> place) {
  if (!place) return;
  // Kept for FinishSetCatcheValue while there is no model, and forgotten once a place can be
  // applied. The argument is a reference of its own, so clearing the member doesn't lose it.
  m_catcheTransform = m_pawnObj ? nullptr : place;
  if (!m_pawnObj) return;
  PlaceWithPet(place->Position());
  m_pawnObj->SetRotation(place->Rotation());
}

void LobbyPlayerBase::FinishSetCatcheValue() {
  if (m_headUI) m_headUI->Refresh(m_playerInfo);
  SetPetInfo(m_playerInfo->m_petCharacterInfo);
  SetPlayerTransform(m_catcheTransform);
}

// --- How it looks.

void LobbyPlayerBase::SetFashion(int fashionId, int wingId, std::uint8_t hairPlantId, int customHairColor,
                                 std::uint8_t bodyPlantId, int customBodyColor, std::uint8_t showFashion) {
  // Stored first, so without a model the values wait for the ResetFashion in SetUp.
  m_playerInfo->fashionId = fashionId;
  m_playerInfo->wingId = wingId;
  m_playerInfo->hairPlantId = hairPlantId;
  m_playerInfo->customHairColor = customHairColor;
  m_playerInfo->bodyPlantId = bodyPlantId;
  m_playerInfo->customBodyColor = customBodyColor;
  m_playerInfo->showFashion = showFashion;
  ResetFashion();
}

static PubMethod::FashionLook LookOf(const LobbyPlayerInfo& info) {
  return {info.fashionId, info.bodyPlantId, info.customBodyColor, info.hairPlantId, info.customHairColor};
}

void LobbyPlayerBase::ResetFashion() {
  if (!m_pawnObj) return;
  PubMethod::SetPlayerFashion(m_playerInfo->showFashion == 1, LookOf(*m_playerInfo), m_playerInfo->wingId,
                              m_playerInfo->m_playerType, m_pawnObj);
  // After the fashion, which is given the wings.
  PubMethod::FoldWings(m_pawnObj);
}

void LobbyPlayerBase::SetColor(std::uint8_t hairPlantId, int customHairColor, std::uint8_t bodyPlantId,
                               int customBodyColor) {
  m_playerInfo->hairPlantId = hairPlantId;
  m_playerInfo->customHairColor = customHairColor;
  m_playerInfo->bodyPlantId = bodyPlantId;
  m_playerInfo->customBodyColor = customBodyColor;
  ResetColor();
}

void LobbyPlayerBase::ResetColor() {
  // Colours belong to the fashion, so they are left alone unless it is shown. Unlike ResetFashion
  // this repaints parts without putting the fashion on again.
  if (!m_pawnObj || m_playerInfo->showFashion != 1) return;
  auto parts = PubMethod::GetRemoteModelDatas(LookOf(*m_playerInfo), m_playerInfo->m_playerType);
  if (!parts) return;
  for (auto part : parts) PubMethod::SetModelPartColor(m_pawnObj, part->PartName, part->Color);
}

// A new pet takes the old one's place.
void LobbyPlayerBase::SetPetInfo(Ref<PetCharacterInfo> petInfo) {
  m_playerInfo->m_petCharacterInfo = petInfo;
  std::optional<PosAndRotation> place;
  if (auto before = std::exchange(m_petCharacter, nullptr)) {
    place = before->GetPosAndRotation();
    before->Destroy();
  }
  // No info means no pet: the old one is gone by now.
  if (!petInfo || !m_pawnObj) return;
  PetFactory::CreatePetGo(
      petInfo, {this, [=, this](Ref<GameObject> pet) {
                  // The pet may come after the avatar was taken apart; then nobody would own it.
                  if (!m_pawnObj) return Destroy(pet);
                  if (auto lord = m_pawnObj->Get<FadesWhenCovered>())
                    pet->GetOrAdd<FadesWhenCovered>()->GoWith(lord);
                  m_petCharacter = New<PetCharacter>(m_playerInfo->m_petCharacterInfo, pet);
                  m_petCharacter->SetFollowTarget(m_pawnObj);
                  // A pet that comes while its lord is hidden is hidden too.
                  m_petCharacter->SetActive(m_pawnObj->IsActive());
                  // The old pet's place and turn if there was one, else beside the avatar.
                  place ? m_petCharacter->SetPosAndRotation(*place)
                        : m_petCharacter->SetPos(m_petCharacter->PlaceBeside(GetPlayerPos()), nullptr);
                }});
}

// --- The label below its feet.

void LobbyPlayerBase::RefreshHeadUI(Ref<LobbyPlayerInfo> info) {
  // Model, clothes and pet stay as they were; just the names are refreshed from the new info.
  m_playerInfo = info;
  if (m_headUI) m_headUI->Refresh(info);
}

void LobbyPlayerBase::PlayerHeadLabelInfo(Text text) {
  if (m_headUI) m_headUI->SetLabelInfo(text);
}

void LobbyPlayerBase::ChangeTitleLabel(Text title) {
  for (auto head : m_headList) head->ChangeTitleName(m_playerInfo->m_playerID, title);
}

void LobbyPlayerBase::IsFighting(bool fighting) {
  if (m_headUI) m_headUI->IsFighting(fighting);
}

void LobbyPlayerBase::SetHeadUIActive(bool active) {
  if (m_headUI) m_headUI->SetActive(active);
}
