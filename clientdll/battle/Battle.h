// Battle: a fight as the client sees it: this plays one by its rules (Fight.h), takes the player's choices,
// and tells the client of every step in the time that it takes to show it.
//
// Whoever has battles takes what they cost, and says once what comes of them:
//
//   const Contest raids("raid", [](Game& game, const BattleResult& result, Notes& notes) {
//     if (result.stars) notes.Gain(LootOf(game, result.subject));
//   });
//
//   ChangeFood(game, 0, -foodForRaid);
//   raids.Begin(game, plan, miner->id);
//
// This settles each battle once: as soon as it is decided, or when the player leaves it, begins another one,
// or comes back after the program had ended in it. It is still the day then on which the battle began. The
// client hears of the result when it has shown the end.
//
// Where heroes fight by themselves (FightPlan::luck) a battle is decided and settled as it begins. What the
// client shows is a film then: nobody can change it, and who leaves it still sees how it ends.
#pragma once

#include <array>

#include "abi/RecordNames.h"
#include "clientdll/Game.h"
#include "clientdll/battle/Fight.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Wounds.h"
#include "clientdll/guide/Guide.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/Contest.inc"

struct Post;

struct BattlePlan : FightPlan {
  Address field = 0;                  // SFightFieldData
  std::int64_t rival = 0;             // the other player whose heroes are fought
  std::array<Text, 2> players;        // who fights, in a film of others
  int secondsToChoose = 0;            // for all heroes, before each round; 0: at each turn
  std::vector<Ref<StoryStep>> story;  // what is told before, in and after it
  bool isOfStory = false;             // the player wonders at enemies who are also his own heroes
};

class Contest {
 public:
  using Settle = void (*)(Game& game, const BattleResult& result, Notes& notes);

  Contest(const char* name, Settle settle);
  void Begin(Game& game, const BattlePlan& plan, std::int64_t subject = 0) const;

 private:
  const char* m_name;
};

// Whoever wants to know of each battle that the player wins, whatever it is for, hears of it once, and may
// add to what it brings. Nobody wins a film.
//
//   const WhenWon presents([](Game& game, const BattleResult& battle, Notes& notes) {
//     notes.Gain(PresentFor(battle.heroes));
//   });
struct WhenWon {
  explicit WhenWon(Contest::Settle what);
};

// A film: a battle of which nothing comes any more. The notes are told at its end: who has won it stands
// there.
Notes& ShowFilm(Game& game, const BattlePlan& plan);

void LookAt(int field);                // whose enemies the client will ask about
bool IsFighting(Game& game);           // a battle is under way, or still shown
Fight* FightOf(Game& game);            // the last one's; null before the first
const BattlePlan& PlanOf(Game& game);  // and how it was planned
Address RowOf(const Skill& skill);     // as the client knows it

std::vector<Fighter> FightersOf(Game& game, int lineUp);
Ref<GameClient::SCardDisplayInfo> DisplayOf(const Fighter& fighter);        // as lists of heroes show it
std::vector<Fighter> FightersAt(Game& game, const List<Ref<Post>>& posts);  // the player's heroes there
// A line-up of whom a stage names, all of that level, each where it fights best.
std::vector<Fighter> FightersOf(const List<Ref<GameClient::SFightFieldArmysData>>& armies, int level);
void SetEnemies(BattlePlan& plan, const StageRow& stage);  // all that the stage has, wave by wave
