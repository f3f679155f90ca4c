// What becomes of the game if somebody plays on from here otherwise: a copy of the program tries it, keeps
// what it changes to itself, and tells what it found, a line each.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/Text.h"
#include "game/core/ESubSys.h"

class Player;

std::vector<Text> InACopy(const std::function<std::vector<Text>()>& play);

void Go(Player& player, ESubSys system);  // there, and until it stands
bool IsInGame(ESubSys system);
