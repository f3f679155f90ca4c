// QuestState: how far the player is with a quest.
#pragma once

#include "engine/base/Text.h"

namespace GameClient {
struct PlayerQuest;
}

// PlayerQuest::quest_state_. Once reached its reward can be taken.
enum QuestState { Locked, Running, Reached, Finished };

Text ProgressOf(const GameClient::PlayerQuest& quest);  // "(3/5)"; "" when nothing is counted
