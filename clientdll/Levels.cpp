/*
 * Keeps the player's level, experience and stamina. Stamina isn't counted continuously: Breathe
 * adds what the time since its last call is worth, so whatever reads or changes it calls Breathe
 * first. Experience that fills a level leads through ReachLevel, which tells the client, grants
 * stamina and lets quests and activities follow. The record is changed and shown before each
 * callback that reports it.
 */
#include "clientdll/Levels.h"

#include <cmath>

#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Player.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/Levels.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/Levels.inc"

using namespace GameClient;

int HighestLevel() {
  return static_cast<int>(getGlobalVar("GV_PlayerMaxOpenLevel"));
}

Address getSCardExpData(int level) {  // none where it goes no further
  return level < HighestLevel() ? heroLevels.At(level) : 0;
}

namespace {

// One value for the whole process, set by whichever game arrived or changed level last.
int levelNow = 1;
During arrival(Moment::Arrival, [](Game& game) { levelNow = game.Player()->player_level_; });

int StaminaMax(Game& game) {
  return levels.Get(game.Player()->player_level_)->play_point_max_;
}

// Brings the count up to now. The record holds parts of a point too, by which the client's own count goes on,
// but not while the computer sleeps or somebody is away: it is told of each whole one.
void Breathe(Game& game) {
  auto player = game.Player();
  double secondsForOne = getGlobalVar("GV_PlayerPointGrowUpHz");
  // The start moves on even when nothing is added, so time that passes at the maximum can't be
  // credited after stamina is spent.
  double passed = game.Now() - std::exchange(game.Of<Breath>()->since, game.Now());
  double most = StaminaMax(game);
  // A count that a gain has lifted above the maximum is left as it is, not cut down.
  if (passed <= 0 || player->play_point_ >= most) return;
  double before = player->play_point_;
  player->play_point_ = static_cast<float>(std::min(before + passed / secondsForOne, most));
  // If a point took 300 seconds, 150 of them would bring 10.2 to 10.7 in silence, but 10.6 to 11.1
  // with a callback.
  if (std::floor(player->play_point_) == std::floor(before)) return;
  game.Show();
  Raise::handlePlayPoint(game.Client(), player->play_point_);
}

void ChangeStamina(Game& game, int, double by) {
  // Past time counts against the old value: at 90 of 100 with 20 points due, spending 30 leaves
  // 70. Taken afterwards, the same time would give 80.
  Breathe(game);
  auto player = game.Player();
  player->play_point_ = static_cast<float>(std::max(player->play_point_ + by, 0.0));
  game.Show();
  Raise::handlePlayPoint(game.Client(), player->play_point_);
}

void ReachLevel(Game& game, int level) {
  auto player = game.Player();
  int old = std::exchange(player->player_level_, level);
  levelNow = level;
  // A quarter of the new level's maximum, in whole points as the division is one of integers: 150
  // gives 37. A level that falls or stays gains nothing.
  double gained = level > old ? StaminaMax(game) / 4 : 0;
  game.Show();
  Raise::handlePlayerLevelUp(game.Client(), old, level, static_cast<int>(gained));
  ChangeStamina(game, 0, gained);
  Reach(game, Deed::Level, level);
  game.Do(Moment::NewProgram);
}

// At the highest level experience gathers up to what the next one would need.
void GainExperience(Game& game, int, double amount) {
  auto player = game.Player();
  double experience = player->player_exp_ + amount;
  int level = player->player_level_;
  // If level 5 needs 100 and level 6 needs 150, 80 and a gain of 60 make level 6 with 40 left.
  // Several levels may pass here, yet ReachLevel is called once, with the last.
  while (level < HighestLevel() && experience >= levels.Get(level)->next_exp_) {
    experience -= levels.Get(level++)->next_exp_;
  }
  if (level == HighestLevel()) experience = std::min<double>(experience, levels.Get(level)->next_exp_);
  // Stored before ReachLevel, whose callbacks would otherwise show the old experience beside the
  // new level.
  player->player_exp_ = static_cast<float>(experience);
  if (level != player->player_level_) ReachLevel(game, level);
  game.Show();
  Raise::handlePlayerExpChange(game.Client(), player->player_exp_);
  KeepUpWithPlayer(game);
}

double ExperienceOf(Game& game, int) {
  return game.Player()->player_exp_;
}
double StaminaOf(Game& game, int) {
  return Stamina(game);
}

Kind experience(ERewardType_PlayerExp, Kind::none, &ExperienceOf, &GainExperience);
Kind stamina(ERewardType_PlayPoint, Kind::none, &StaminaOf, &ChangeStamina);

During breathe(Moment::Arrival, &Breathe);

// The client counts by itself, but not while the computer sleeps.
During tellOfNext(Moment::Tick, [](Game& game) {
  // Waits until a whole point's time has passed, so the save isn't asked for in every frame.
  if (game.Now() - game.Of<Breath>()->since < getGlobalVar("GV_PlayerPointGrowUpHz")) return;
  Breathe(game);
  game.SaveSoon();
});

}  // namespace

int LevelNow() {
  return levelNow;
}

double Stamina(Game& game) {
  Breathe(game);
  return game.Player()->play_point_;
}

double ExperienceLeft(Game& game) {
  double left = -game.Player()->player_exp_;
  // Includes the highest level, where experience still gathers: with 80 gained at level 5, needs
  // of 100 and 150 and 6 as the highest, 170 are left.
  for (int level = game.Player()->player_level_; level <= HighestLevel(); ++level) {
    left += levels.Get(level)->next_exp_;
  }
  return std::max(0.0, left);
}

void SetLevel(Game& game, int level) {
  // Checked before the experience is cleared, so a refused level changes nothing. A lower level is
  // allowed.
  if (level < 1 || level > HighestLevel()) Refuse();
  game.Player()->player_exp_ = 0;
  ReachLevel(game, level);
  KeepUpWithPlayer(game);
}
