/*
 * Drives the player's own avatar from two kinds of input that share m_dir and the nav agent. A
 * push reaches Steer, which stores the direction, and UpdatePlayer then sets a new destination a
 * little ahead in each frame. A tap reaches SetPlayerPos, which clears the direction and sets one
 * destination for the whole way. UpdatePlayer also notices the arrival, lets him stand and hides
 * the landmark. m_lastMoved is the time from which HasJustSettled counts, and 0 means that there
 * is nothing to report.
 */
#include "game/lobby/scene/LocalLobbyPlayer.h"

#include <cmath>
#include <numbers>

#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "engine/stage/CapsuleCollider.h"
#include "engine/stage/NavAgent.h"
#include "engine/stage/Particles.h"
#include "engine/ui/ShowsAlone.h"
#include "game/core/Changes.h"
#include "game/lobby/scene/LobbyPawn.h"
#include "game/lobby/scene/LobbyPlayerHeadUI.h"
#include "game/native/config/PlayerData.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/touches/AbsDirMgr.h"
#include "game/ui/pubmethod/Templates.h"

namespace {
constexpr float steeringSpeed = 40;  // of the point that it runs after
constexpr float leastPush = 0.1f;    // squared
constexpr float ownArrival = 0.1f, onTheSpot = 0.01f;
}  // namespace

LocalLobbyPlayer::LocalLobbyPlayer(Ref<LobbyPlayerInfo> info, Ref<Camera> sceneCamera, Vec3 startPos,
                                   Callback<Ref<LobbyPlayerBase>> ready)
    : LobbyPlayerBase(info, sceneCamera, ready), m_startPos(startPos) {}

void LocalLobbyPlayer::OnModelReady() {
  constexpr float isPlace = 0.1f;
  // A start within 0.1 of the origin counts as none given, and he is put at the origin itself.
  PlaceWithPet(m_startPos.Length() > isPlace ? m_startPos : Vec3());

  // A ball round his feet, since he may lean (UprightOnScreen).
  auto reach = m_pawnObj->GetOrAdd<CapsuleCollider>();
  reach->centre = {};
  reach->radius = 1.2f;
  reach->height = 0;
  reach->isTrigger = true;
  m_lobbyPawn = m_pawnObj->GetOrAdd<LobbyPawn>();
  m_pawnObj->GetOrAdd<FadesWhenCovered>()->KeepInSight();

  m_indicatorObj = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FX_Landmark", nullptr);
  if (m_indicatorObj) {
    Vec3 place = m_pawnObj->Position();
    // Only x and z follow him; the landmark keeps the height it was made with.
    m_indicatorObj->SetPosition({place.x, m_indicatorObj->Position().y, place.z});
  } else {
    EngineLog(LogLevel::Error, "ParticleUIPrefab/FX_Landmark  Object is Not Found");
  }
  ShowIndicator(false);
  m_pickAxe = MakePickAxe();
  Follow(m_pawnObj, {this, &LocalLobbyPlayer::ShowTitle});
}

// It may be lost with the power that earned it.
void LocalLobbyPlayer::ShowTitle() {
  auto worn = GameClient::getEuipSmartName();
  ChangeTitleLabel(worn ? worn->smart_name_ : "");
}

void LocalLobbyPlayer::DestroyLobbyPlayer() {
  LobbyPlayerBase::DestroyLobbyPlayer();
  Destroy(m_indicatorObj);
}

void LocalLobbyPlayer::UpdatePlayer(double) {
  if (inMine() || !m_agent) return;
  auto speaker = ShowsAlone::Speaker();
  if (speaker && CurrentSkillID() != LobbyPlayerInfo::Run) LookAt(speaker->Position());
  if (m_agent->IsEnabled() && m_dir.SquaredLength() > leastPush) {
    m_lastMoved = Clock::GameTime();
    Vec3 place = GetPlayerPos();
    // Counted from where he is now, so the point stays ahead of him: a push of length 1 in a frame
    // of 0.02 s puts it 0.8 away.
    Vec3 ahead = NearestGround(Allowed(place + m_dir * (steeringSpeed * Clock::Delta())));
    // At the edge Allowed or NearestGround gives back about his own place, and he would run on the
    // spot. m_dir stays, so the next frame tries again.
    Distance(place, ahead) > onTheSpot ? DoSetPlayerPos(ahead) : Stand();  // where the way ends
  } else if (!m_agent->IsEnabled() || HasArrived(ownArrival)) {
    // A tapped walk has m_lastMoved at 0, so its rest is counted from the arrival. The skill is
    // asked before Stand, while it is still the one he came with.
    if (CurrentSkillID() == LobbyPlayerInfo::Run) m_lastMoved = Clock::GameTime();
    Stand();
    ShowIndicator(false);
  }
}

// Not so far that his face would be lost.
void LocalLobbyPlayer::LookAt(Vec3 place) {
  constexpr float farthest = 75;
  Vec3 way = place - GetPlayerPos();
  // 0 is along z and 90 along x. A speaker at (1, 0, -1) from him gives 135, which is cut to 75.
  float turn = std::atan2(way.x, way.z) * 180 / std::numbers::pi_v<float>;
  m_pawnObj->SetRotation(Quat::About({0, 1, 0}, Clamp(turn, -farthest, farthest)));
}

void LocalLobbyPlayer::SetPlayerSkill(int skill) {
  LobbyPlayerBase::SetPlayerSkill(skill);
  if (isMining() && m_pickAxe) m_pickAxe->SetActive(true);
}

// --- Input.

void LocalLobbyPlayer::SetJoypadInput(Vec3 direction) {
  if (!inMine()) Steer(direction);
}

void LocalLobbyPlayer::SetPlayerInput(const GameBtnDatas& data) {
  if (!inMine() && data.m_btnType == BtnType::DirType) Steer(AbsDirMgr::GetVec3ByAbsDir(data.m_dir));
}

// A zero direction is the order to stop: he idles and the agent goes off, which leads UpdatePlayer
// to its standing branch.
void LocalLobbyPlayer::Steer(Vec3 direction) {
  m_dir = direction;
  m_lastMoved = Clock::GameTime();
  if (!m_agent) return;
  bool runs = !(direction == Vec3());
  int skill = runs ? LobbyPlayerInfo::Run : LobbyPlayerInfo::Idle;
  if (runs) ShowIndicator(false);
  if (CurrentSkillID() != skill) SetPlayerSkill(skill);
  m_agent->SetEnabled(runs);
}

// Asking uses the answer up. If he last moved at 12.0, it is false at 12.5, true at 13.0, and then
// false until he has moved again.
bool LocalLobbyPlayer::HasJustSettled() {
  constexpr double rest = 1;
  if (m_lastMoved == 0 || Clock::GameTime() - m_lastMoved < rest) return false;
  m_lastMoved = 0;
  return true;
}

void LocalLobbyPlayer::SetPlayerPos(Vec3 target) {
  constexpr float startsAnewAfter = 1;
  if (inMine()) return;
  StepTo(target);
  // A push still held would replace the tapped destination in the next frame.
  m_dir = {};
  m_lastMoved = 0;
  if (!m_indicatorObj || !m_agent) return;
  // The agent's own destination, since StepTo may have drawn the target into the allowed area.
  m_indicatorObj->SetPosition(m_agent->GetDestination());
  auto effect = m_indicatorObj->First<Particles>();
  // An effect that has run for a second is rewound and switched off and on to play again; a
  // younger one only moves to the new place.
  if (effect && effect->GetTime() >= startsAnewAfter) {
    effect->SetTime(0);
    ShowIndicator(false);
  }
  ShowIndicator(true);
}

void LocalLobbyPlayer::ShowIndicator(bool show) {
  if (m_indicatorObj) m_indicatorObj->SetActive(show);
}

Vec3 LocalLobbyPlayer::Allowed(Vec3 target) const {
  // The height is left alone. With x held from -5 to 5, a target at x = 8 becomes 5.
  if (!m_noPass) return target;
  return {Clamp(target.x, m_noPassAreaX.x, m_noPassAreaX.y), target.y,
          Clamp(target.z, m_noPassAreaY.x, m_noPassAreaY.y)};
}

void LocalLobbyPlayer::SetForceType(int camp) {
  if (m_headUI) m_headUI->SetForceType(camp);
}
