// QuestState: how far the player is with a quest.
#pragma once

#include "engine/base/Text.h"

namespace GameClient {
struct PlayerQuest;
}

enum QuestState {
  Locked,
  Running,
  Reached,
  Finished
};  // PlayerQuest::quest_state_; once reached it can be taken

Text ProgressOf(const GameClient::PlayerQuest& quest);  // "(3/5)"; "" when nothing is counted
