// Where the player's heroes stand, in a line-up for each mode (EArmyForm): slots 1 to 3 in front, 11 to 13
// behind.
#pragma once

#include "clientdll/heroes/details/Heroes.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/LineUp.inc"

constexpr std::array<int, 6> lineUpSlots = {1, 2, 3, 11, 12, 13};

List<Ref<Post>> PostsOf(Game& game, int lineUp);  // a mode begins with the team of the campaign
void LineUpAs(Game& game, int model, int lineUp);
void LineUpAll(Game& game);                                       // a newcomer for the campaign
void LineUpBest(Game& game, int lineUp);                          // the strongest
void JoinLineUp(Game& game, int hero);                            // for the campaign, if there is room
int SlotFor(const HeroRow& hero, const std::vector<int>& taken);  // where it fights best; 0 for no room
