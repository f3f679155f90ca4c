// A dungeon for two teams.
#pragma once

#include "clientdll/Game.h"

bool IsInDungeon(Game& game);  // one that has not ended
void BeginDungeon(Game& game, const List<std::int64_t>& opponents);
void LeaveDungeon(Game& game);
List<std::int64_t> OpponentsOf(Game& game);  // none outside of a dungeon
List<std::int64_t> GuestsOf(Game& game);     // both teams
