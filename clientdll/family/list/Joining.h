// The ways into a family and out of it. Whatever the way, one function empties the household that the player
// leaves, so that nothing of it goes along.
#pragma once

#include <cstdint>

#include "engine/base/Text.h"

class Game;

void Join(Game& game, std::int64_t family);  // as an ordinary member
void Found(Game& game, const Text& name, const Text& notice);
void Leave(Game& game);
