// QuestState: how far the player is with a quest.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/RecordNames.h"
#include "engine/base/Text.h"

using namespace QuestState;  // of PlayerQuest::quest_state_

Text ProgressOf(const GameClient::PlayerQuest& quest);  // "(3/5)"; "" when nothing is counted
