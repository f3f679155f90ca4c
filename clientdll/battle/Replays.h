// Battles that are shown again. Whoever keeps some says how one is found, by the kind of battle that the
// client names (EServerBattleType) and the words behind it:
//
//   static Replay ofTowers(EServerBattleType_FamilyWar, [](Game& game, Words& words) {
//     StartBattle(game, PlanOf(game, words.Int()));
//   });
#pragma once

#include "clientdll/Commands.h"

struct Replay {
  Replay(int kind, void (*show)(Game& game, Words& words));
};
