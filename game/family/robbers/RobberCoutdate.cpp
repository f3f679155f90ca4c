/*
 * Keeps the day's robber fights and announces the rest after a battle. StartFight raises
 * m_RobberEnter, SendRobberCoutdateCMd adds m_exitfighted and asks, and OnDetails shows the toast
 * only with both up, then lowers them. With 2 of 5 fought it says 3/5.
 */
#include "game/family/robbers/RobberCoutdate.h"

#include "game/core/VornCore.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/Say.h"

RobberCoutdate::RobberCoutdate() {
  On(ServerEvents::handleRobberDetailsRsp, &RobberCoutdate::OnDetails);
}

void RobberCoutdate::SendRobberCoutdateCMd0() {
  VornCore::HandleGMCmd("familyRobberDetails");
}

void RobberCoutdate::SendRobberCoutdateCMd() {
  // The exchange lets just the first call after a fight through.
  if (!m_RobberEnter || std::exchange(m_exitfighted, true)) return;
  SendRobberCoutdateCMd0();
}

void RobberCoutdate::OnDetails(std::int32_t fought, std::int32_t allowed) {
  m_player_count = fought;
  m_guid_count = allowed;
  if (!m_exitfighted || !m_RobberEnter) return;
  Toast(Lang(1277, {Left(), allowed}));  // "Robber fights left: {0}/{1}"
  m_exitfighted = m_RobberEnter = false;
}
