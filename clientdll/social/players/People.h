// The other players: 300 people in 12 families, the same ones in every feature. Whoever walks in the town
// also holds a place in the arena, talks, and helps at the farm.
//
// They play as the player does, some of them days ahead until the player catches up with them. The first
// eight, the companions, are about as strong as the player. Whoever gets further than is usual at his level
// passes them all.
#pragma once

#include "abi/RecordNames.h"
#include "clientdll/Game.h"
#include "clientdll/battle/Fight.h"

ENUM(Temper, int, Brave, Gentle, Merry, Learned, Thrifty, Quiet)

#include "engine/base/RecordStructs.h"

#include "clientdll/social/players/People.inc"

constexpr int companions = 8;

List<Ref<Person>> People();              // the companions first
Ref<Person> PersonOf(std::int64_t id);   // none, as for the player's own id
Ref<Person> PersonOf(const Text& name);  // also by the one that somebody had before
Text NameNow(const Text& name);          // of whoever had it when it was saved

// A player may take the name of whoever has an older one to go back to, so that common names stay free.
bool IsFree(const Text& name);
void KeepApart(Game& game);  // once the player has his name, and before anybody is called by NameNow

// One out of so many, each person another, and for each matter anew; where it changes, on each day as well.
int TasteOf(const Person& person, int matter, int count, int day = 0);

int LevelOf(Game& game, const Person& person);
int HeadOf(Game& game, const Person& person);        // as dressed: a row of the client's table "HeadIconData"
int PowerOf(Game& game, const Person& person);       // of all six heroes
List<Ref<Person>> Peers(Game& game);                 // about as strong as the player, and here now
double HoursAway(Game& game, const Person& person);  // 0 for companions and a third of the others
bool HasStopped(const Person& person);               // and plays again only when the player calls
std::vector<Fighter> FightersOf(Game& game, const Person& person);  // always the same six
// What share of the team's power that one of its heroes has. Some people train one above all, others all
// alike.
double PartOf(const Person& person, int place);
struct Trained {
  int star, rank;
};
Trained TrainedTo(double power, const HeroRow& hero,
                  int level);  // which shows how strong a hero of others is
// As whoever meets this one sees it.
Ref<GameClient::Locate_PlayerInfo_Pack> LocatedInfoOf(Game& game, const Person& person);
// The best trained first: the brave lead themselves, all others have their favourite do it.
std::vector<int> HeroesOf(const Person& person, int count);
int FavouriteOf(const Person& person);

// Their families as the tables have them; family/hall/Families.h knows who belongs to which one now.
constexpr int mostFamilyLevel = 10;
List<Ref<FamilyRow>> Families();
int LevelOf(Game& game, const FamilyRow& family);
Text FamilyNameOf(Game& game, const Person& person);
