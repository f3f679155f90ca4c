// The player's own family, for everything that is done in its hall.
#pragma once

#include "abi/FamilyRecords.h"
#include "clientdll/Game.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/hall/Families.inc"

struct Person;
enum MemberPost { Leader = 1, Assistant = 2, Elder = 3, Elite = 4, Member = 5 };
enum FamilyNews {  // lines of the table "FamilyHistroyLogConfig"
  Joined = 1,
  Left = 2,
  Appointed = 3,
  Founded = 4,
  Dismissed = 5,
  NewLeader = 6,
  Raised = 7,
  Donated = 8
};

inline Ref<Household> HomeOf(Game& game) {
  return game.Of<Household>();
}
List<Ref<Person>> MatesOf(Game& game);                    // all but the player
Ref<GameClient::FamilyTableCell> FamilyLevel(int level);  // none beyond the last one
void TellHome(Game& game);
void AddNote(Game& game, FamilyNews kind, const Text& who, const Text& what = "", int howMuch = 0);
Text NameOfPost(int post);
int OpeningLevelOf(int build);  // of a building (Family_Build_Def), as a level of the family; 0: never
