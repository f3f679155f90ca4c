// Battles that are shown again. Whoever keeps some says how one is found, by the kind of battle that the
// client names (EServerBattleType) and the words behind it:
//
//   static Replay ofTowers(EServerBattleType_FamilyWar, [](Game& game, Words& words) {
//     ShowAgain(game, PlanOf(game, words.Int()), "趙雲", "呂布");
//   });
#pragma once

#include "clientdll/Commands.h"
#include "clientdll/battle/Battle.h"

struct Replay {
  Replay(int kind, void (*show)(Game& game, Words& words));
};

// Tells who fights there, too. Who has won it stands in the notes that are told at its end; nothing else
// comes of it.
Notes& ShowAgain(Game& game, BattlePlan plan, const Text& own, const Text& others);
