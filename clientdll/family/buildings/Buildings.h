// The family's buildings (Family_Build_Def). Each level of one above the first brings a tenth more of what it
// gives:
//
//   Give(game, WithGain(game, enum_family_build_robber, rewards));
#pragma once

#include "abi/CommonRecords.h"

class Game;

int LevelOfBuilding(Game& game, int build);  // 0 while it isn't open
double GainOf(Game& game, int build);        // the factor
List<Ref<GameClient::PlayerReward>> WithGain(Game& game, int build,
                                             const List<Ref<GameClient::PlayerReward>>& rewards);
void Build(Game& game);  // the leader raises what the store has enough for, unless that is the player
