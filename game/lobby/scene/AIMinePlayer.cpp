#include "game/lobby/scene/AIMinePlayer.h"

#include "engine/stage/NavAgent.h"
#include "game/lobby/scene/LobbyPawn.h"

void AIMinePlayer::OnModelReady() {
  m_pawnObj->SetLayerTree(LayerByName("NPC"));
  m_pickAxe = MakePickAxe();
  m_pawnObj->GetOrAdd<LobbyPawn>();
  FadeWhenCovered();
  FinishSetCatcheValue();
}

void AIMinePlayer::UpdatePlayer(double) {
  constexpr float arrivalDistance = 0.2f;
  if (m_pickAxe) m_pickAxe->SetActive(isMining());
  if (inMine() || !m_agent) return;
  if (!m_agent->IsEnabled() || HasArrived(arrivalDistance)) Stand();
}
