/*
 * A command that isn't empty marks the time in which rewards are pooled; the answer with the same
 * verb ends it and shows the pool in one window.
 */
#include "game/activities/common/TakeAll.h"

#include "abi/CommonRecords.h"
#include "game/core/VornCore.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

void TakeAll::Begin(const Text& command) {
  m_command = command;
  m_rewards = Rewards::New();
  VornCore::HandleGMCmd(command);
}

bool TakeAll::Gathers(const Rewards& rewards) {
  if (m_command.IsEmpty()) return false;
  m_rewards.AddRange(rewards);
  return true;
}

void TakeAll::OnAnswer(const Text& verb) {
  // Only the first word is compared: "autoUpdateQuest 1" ends with the verb "autoUpdateQuest".
  if (m_command.IsEmpty() || m_command.Split(" ")[0] != verb) return;
  m_command = "";
  if (m_rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(m_rewards, false);
}
