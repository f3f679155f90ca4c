/*
 * Shows a player who digs, with a pickaxe that is visible only while he mines; outside the mine he
 * comes to rest as soon as he has arrived.
 */
#include "game/lobby/scene/AIMinePlayer.h"

#include "engine/motion/Animator.h"
#include "engine/stage/NavAgent.h"
#include "game/lobby/scene/LobbyPawn.h"

void AIMinePlayer::OnModelReady() {
  m_pawnObj->SetLayerTree(LayerByName("NPC"));
  m_pickAxe = MakePickAxe();
  m_pawnObj->GetOrAdd<LobbyPawn>();
  FadeWhenCovered();
  FinishSetCatcheValue();
}

// Nobody works in step with his neighbours.
void AIMinePlayer::SetPlayerSkill(int skill) {
  constexpr int beats = 12;
  constexpr float between = 0.37f;  // of a stroke of 1.2 seconds
  LobbyPlayerBase::SetPlayerSkill(skill);
  bool works = isMining() || CurrentSkillID() == LobbyPlayerInfo::Picking;
  auto body = works ? m_pawnObj->Get<Animator>() : nullptr;
  // Player 29 gets beat 29 % 12 = 5 and starts 1.85 seconds ahead, player 30 gets 2.22.
  if (body) body->Advance(static_cast<float>(GetPlayerInfo()->m_playerID % beats) * between);
}

void AIMinePlayer::UpdatePlayer(double) {
  constexpr float arrivalDistance = 0.2f;
  if (m_pickAxe) m_pickAxe->SetActive(isMining());
  // In the mine his skill is left as it was set.
  if (inMine() || !m_agent) return;
  if (!m_agent->IsEnabled() || HasArrived(arrivalDistance)) Stand();
}
