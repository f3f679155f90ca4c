// TakeAll: what the button "take all" of a list brings. Many quests end at once, and one window shows what all
// of them gave.
//
//   m_all.Begin("autoUpdateQuest 1");
//   if (m_all.Gathers(rewards)) return;   for each quest; else it was taken by itself
//   m_all.OnAnswer(verb);                 when a command has been answered
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

class TakeAll {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void Begin(const Text& command);
  bool Gathers(const Rewards& rewards);
  void OnAnswer(const Text& verb);

 private:
  Text m_command = "";  // while it isn't answered
  Rewards m_rewards;
};
