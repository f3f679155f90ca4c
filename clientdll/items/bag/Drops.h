// What chests, boxes and stages hold: rows of the table of drops.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/Types.h"

using Rewards = List<Ref<GameClient::PlayerReward>>;

Rewards DropsOf(int drop);                           // all that may be in it
int FillDrops(int drop, Slots<Address, 8> rewards);  // for the client; -1 for an unknown one
Rewards Draw(int drop);                              // what is in it this time
Rewards Gathered(const Rewards& rewards);            // each thing once, with its whole count
