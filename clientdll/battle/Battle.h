// Battle: a fight as the client sees it: this plays one by its rules (Fight.h), takes the player's choices,
// and tells the client of every step in the time that it takes to show it. A battle belongs to the day on
// which it began, which lasts until it is over (Game::HoldDay).
#pragma once

#include <functional>

#include "clientdll/Game.h"
#include "clientdll/battle/Fight.h"
#include "clientdll/guide/Guide.h"

struct Post;

namespace GameClient {
struct SCardDisplayInfo;
}

struct BattleResult {
  int stars = 0;            // 0 for a lost one, 3 when nobody fell
  std::vector<int> heroes;  // who fought
};

struct BattlePlan : FightPlan {
  Address field = 0;                  // SFightFieldData
  std::int64_t rival = 0;             // the other player whose heroes are fought
  int secondsToChoose = 0;            // for all heroes, before each round; 0: at each turn
  std::vector<Ref<StoryStep>> story;  // what is told before, in and after it
  // Gives the rewards and tells the client the result. A battle that was left has none.
  std::function<void(Game& game, const BattleResult& result)> end;
  std::function<void(Game& game)> quit;  // the player has left it
};

void StartBattle(Game& game, const BattlePlan& plan);
void LookAt(int field);                // whose enemies the client will ask about
bool IsFighting(Game& game);           // a battle is under way
Fight* FightOf(Game& game);            // the last one's; null before the first
const BattlePlan& PlanOf(Game& game);  // and how it was planned
Address RowOf(const Skill& skill);     // as the client knows it

std::vector<Fighter> FightersOf(Game& game, int lineUp);
Ref<GameClient::SCardDisplayInfo> DisplayOf(const Fighter& fighter);        // as lists of heroes show it
std::vector<Fighter> FightersAt(Game& game, const List<Ref<Post>>& posts);  // the player's heroes there
// A line-up of whom a stage names, all of that level, each where it fights best.
std::vector<Fighter> FightersOf(const List<Ref<GameClient::SFightFieldArmysData>>& armies, int level);
void SetEnemies(BattlePlan& plan, const StageRow& stage);  // all that the stage has, wave by wave
