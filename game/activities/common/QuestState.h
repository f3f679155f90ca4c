// QuestState: how far the player is with a quest.
#pragma once

#include "abi/ActivityResults.h"
#include "engine/base/Text.h"

namespace GameClient {
struct PlayerQuest;
}

using namespace QuestState;  // of PlayerQuest::quest_state_

Text ProgressOf(const GameClient::PlayerQuest& quest);  // "(3/5)"; "" when nothing is counted
