// What others ask about the live duels.
#pragma once

#include "clientdll/Game.h"

bool IsLiningUp(Game& game);  // the player chooses his heroes for one, which he would give up by leaving
