// What everybody sees of a player. The records that tell of somebody name the same things differently; all of
// them are filled from here:
//
//   auto row = Describe<SBillBoardData>(ProfileOf(game, person));
//   row->sort_index = place;
#pragma once

#include "clientdll/appearance/wardrobe/Wardrobe.h"
#include "clientdll/pets/keeping/Pets.h"
#include "clientdll/social/players/People.h"

struct Profile {
  std::int64_t id = 0;
  Text name;
  int profession = 0, head = 0, level = 0, vip = 0, power = 0;
  std::int64_t family = 0;
  Text familyName;
  Attire attire;
  int title = 0, artifact = -1;  // as titles/Titles.h and artifact/Artifact.h tell
  PetInSight pet;
};

Profile ProfileOf(Game& game);  // of the player
Profile ProfileOf(Game& game, const Person& person);
Profile ProfileOf(Game& game, std::int64_t id);  // of either

void Describe(const Profile& profile, const RecordType& type, void* record);
template <class T>
Ref<T> Describe(const Profile& profile) {
  Ref<T> record = New<T>();
  Describe(profile, T::StaticType(), record.Get());
  return record;
}
