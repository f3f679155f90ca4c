// For developers: players who aren't there, in the shared scene.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"

namespace ClientAddPlayer {

// As many as GameDebugger::ComputerCount says, 14 at most, in place of those who came last time.
void Excute();
Ref<GameClient::Locate_PlayerInfo_Pack> GetPlayerInfo(std::int64_t playerId, int index);

}  // namespace ClientAddPlayer
