/*
 * Lets an avatar stroll between the path nodes that ResetAINode takes over from LobbyPlayerInfo.
 * SetMoveEvent starts a timer for one walk; when it runs out, MoveNext draws another node and
 * sends him close to it, and UpdatePlayer brings him to rest there. StopAI ends the waiting only:
 * a walk already begun goes on.
 */
#include "game/lobby/scene/AILobbyPlayer.h"

#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "engine/stage/NavAgent.h"

namespace {
constexpr float othersArrival = 0.2f;
constexpr float shortestRest = 25, longestRest = 30;  // seconds
constexpr float strayed = 2;                          // from a node, along x and z
}  // namespace

void AILobbyPlayer::OnModelReady() {
  FadeWhenCovered();
  ResetAINode();
}

void AILobbyPlayer::ResetAINode() {
  StopAI();
  m_playerAINode = LobbyPlayerInfo::m_playerAINode;
  m_posIndex = m_playerAINode.Count() > 0 ? RandomInt(0, m_playerAINode.Count()) : 0;
}

void AILobbyPlayer::SetMoveEvent() {
  m_timeID =
      TimerHelper::SetTimer({this, [this] { MoveNext(m_posIndex); }}, RandomFloat(shortestRest, longestRest));
}

void AILobbyPlayer::StopAI() {
  m_timeID.Stop();
}

void AILobbyPlayer::MoveNext(int posIndex) {
  auto others = m_playerAINode ? m_playerAINode.Keys() : List<int>::New();
  // The node he belongs to is left out, so with a single node he stays.
  others.Remove(posIndex);
  if (others.Count() == 0) return;
  int next = AnyOf(others);
  SetAIPlayerPos(next, GetRandomTargetPos(next));
}

Vec3 AILobbyPlayer::GetRandomTargetPos(int index) const {
  return m_playerAINode[index] + Vec3{RandomFloat(-strayed, strayed), 0, RandomFloat(-strayed, strayed)};
}

void AILobbyPlayer::SetAIPlayerPos(int posIndex, Vec3 position) {
  m_posIndex = posIndex;
  DoSetPlayerPos(position);
}

void AILobbyPlayer::UpdatePlayer(double) {
  // A disabled agent has no way left to go, so he stands at once.
  if (!m_agent || (m_agent->IsEnabled() && !HasArrived(othersArrival))) return;
  // He is turned round only when he comes from a run.
  if (CurrentSkillID() == LobbyPlayerInfo::Run) {
    m_agent->SetEnabled(false);
    m_pawnObj->SetRotation({});  // towards who looks on
  }
  Stand();
}

void AILobbyPlayer::DestroyLobbyPlayer() {
  LobbyPlayerBase::DestroyLobbyPlayer();
  StopAI();
}
