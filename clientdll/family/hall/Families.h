// The families: the one to which the player belongs, for everything that is done in its hall, and all of them
// as everybody sees them.
//
//   if (HomeOf(game)->post > Elder) Refuse();
//   for (const House& house : Houses(game)) ...
//
// Members.cpp has who comes, goes and rises, Settings.cpp what the leader decides, Board.cpp what is written
// and remembered. How a family is found, founded, joined and left lies in family/list.
#pragma once

#include <optional>
#include <vector>

#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "clientdll/Game.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/hall/Families.inc"

struct Person;
enum MemberPost {
  Leader = ToInt(GameClient::FamilyMemberLevel::RankLeader),
  Assistant = ToInt(GameClient::FamilyMemberLevel::RankAssist),
  Elder = ToInt(GameClient::FamilyMemberLevel::RankElder),
  Elite = ToInt(GameClient::FamilyMemberLevel::RankElite),
  Member = ToInt(GameClient::FamilyMemberLevel::RankBase)
};
enum FamilyNews {  // lines of the table "FamilyHistroyLogConfig"
  Joined = 1,
  Left = 2,
  Appointed = 3,
  Founded = 4,
  Dismissed = 5,
  NewLeader = 6,
  Raised = buildingWasRaised,
  Donated = 8
};

// --- The player's own.

inline Ref<Household> HomeOf(Game& game) {
  return game.Of<Household>();
}
List<Ref<Person>> MatesOf(Game& game);  // all but the player
Ref<FamilyMate> MateOf(Game& game, std::int64_t id);
bool IsFull(const Household& home);  // nobody else has room in it
void AddMate(Game& game, std::int64_t id);
void TellHome(Game& game);    // the player's own part in it, and
void TellFamily(Game& game);  // what it is as a whole
// How the client hears of a member.
Ref<GameClient::SFamilyPlayer_Pack> OwnPack(Game& game);
Ref<GameClient::SFamilyPlayer_Pack> PackOf(Game& game, const Person& person);
Ref<GameClient::SFamilyPlayer_Pack> PackOf(Game& game, const FamilyMate& mate);
void AddNote(Game& game, FamilyNews kind, const Text& who, const Text& what = "", int howMuch = 0);
void FillBoard(Game& game);  // with what was written before the player came

// --- All of them.

struct House {
  std::int64_t id = 0;
  Text name, notice;
  int level = 0, badge = 0;
};
std::vector<House> Houses(Game& game);
std::optional<House> HouseOf(Game& game, std::int64_t id);  // none for nobody's
int LevelToJoin(Game& game, const House& house);            // the lowest
Text FamilyName(Game& game, std::int64_t id);
bool IsNameTaken(Game& game, const Text& name);           // by another one than the player's
std::int64_t FamilyOf(Game& game, const Person& person);  // to which that one belongs now; 0: none
// Their numbers, the leader first; the player's own is among them.
std::vector<std::int64_t> MembersOf(Game& game, std::int64_t family);

Ref<GameClient::FamilyTableCell> FamilyLevel(int level);  // none beyond the last one
int MostMembers(int level);
int MostOf(int level, int post);
Text NameOfPost(int post);
int OpeningLevelOf(int build);  // of a building (Family_Build_Def), as a level of the family; 0: never
std::int64_t Seconds(Game& game);
