// The heroes of the player.
#pragma once

#include "abi/KnownRows.h"
#include "clientdll/Game.h"
#include "clientdll/heroes/details/Figures.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/heroes/details/Heroes.inc"

constexpr int leaderBegin = GameClient::LEADER_CARD_BEGIN;

Ref<Hero> FindHero(Game& game, int sid);  // none unless the player has it
Ref<Hero> HeroOf(Game& game, int sid);    // refuses the command when not
int FragmentsFor(int sid);                // that come in place of a hero who is there already

// A way in which the player's heroes grow beside their level, stars and rank. Its file says what it adds to a
// hero, as shares of the basis, which is the same for all ways: they are added, never multiplied.
//
//   static Growth wings([](Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
//     gained[HpMax] += 0.03 * basis[HpMax];
//   });
struct Growth {
  using Gain = void (*)(Game& game, const Hero& hero, const Figures& basis, Figures& gained);
  explicit Growth(Gain gain);
};

Figures FiguresOf(Game& game, const Hero& hero);            // with all that it gained in any way
std::array<int, 4> SkillsOf(Game& game, const Hero& hero);  // their levels in a fight; 0 for closed ones
int PowerOf(Game& game, const Hero& hero);
int PowerOfTeam(Game& game);                     // of the six strongest
int PowerGained(Game& game, Growth::Gain gain);  // by the six who gain most in that way

// The client's own view of a hero, brought up to date where the client keeps finding it.
Address Show(Game& game, const Hero& hero);
void ShowHeroes(Game& game);  // all whom the player has

bool IsOpen(const Hero& hero, int skillSlot);
std::array<int, 4> SkillsAt(int level, int rank);  // of somebody who keeps them up
int HighestSkill(int skillSlot, int heroLevel);    // the later ones stay behind their hero
void SetHeroLevel(Game& game, Hero& hero, int level);
void SetHeroStar(Game& game, Hero& hero, int star);
void SetHeroRank(Game& game, Hero& hero, int rank);
void KeepUpWithPlayer(Game& game);  // the player's own hero, who gains nothing apart from the player
// No hero gets higher than the player's own level allows.
void GiveHeroExp(Game& game, Hero& hero, double amount);
double ExperienceLeft(Game& game, const Hero& hero);  // until then
