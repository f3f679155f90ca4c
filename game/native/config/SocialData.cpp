/*
 * Gathers lists for teams, dungeons and line-ups whose rows the native library hands out one at a
 * time. Each public function gives RowsOf a number of places and a way to ask for the row at one
 * of them.
 */
#include "game/native/config/SocialData.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Social.h"

namespace GameClient {

#include "game/native/config/SocialData.inc"

namespace {

// Rows that are asked for one by one; those that are missing are left out.
template <class Row, class Ask>
List<Ref<Row>> RowsOf(int count, const Ask& ask) {
  auto rows = List<Ref<Row>>::New();
  // A count of 0 or below asks for nothing and gives an empty list. As missing rows are skipped, a
  // place in the list may differ from the i that was asked for.
  for (int i = 0; i < count; ++i) {
    if (auto row = CopyNative<Row>(ask(i))) rows.Add(row);
  }
  return rows;
}

}  // namespace

List<Ref<KTeamPartner_Pack>> getTeamPartnerList(int id) {
  return RowsOf<KTeamPartner_Pack>(ClientImport::getTeamPartnerCount(id),
                                   [=](int i) { return ClientImport::getTeamPartner(id, i); });
}

List<Ref<Dungeon_Monster>> getDungeonMonstersList(int id) {
  // The number of places is fixed here, so unused ones are asked for too; those that come back
  // with field_id_ 0 are filtered out.
  constexpr int places = 50;
  return RowsOf<Dungeon_Monster>(places, [=](int i) { return ClientImport::getDungeonMonster(id, i); })
      .FindAll([](const Ref<Dungeon_Monster>& monster) { return monster->field_id_ != 0; });
}

List<Ref<Dungeon_Warrior>> getDungeonWarriorsList(int id) {
  return RowsOf<Dungeon_Warrior>(ClientImport::getDungeonWarriorCount(id),
                                 [=](int i) { return ClientImport::getDungeonWarrior(id, i); });
}

List<Ref<PersonCardDetail>> getPersonalLineupList(std::int64_t p_id, std::uint8_t army) {
  return RowsOf<PersonCardDetail>(ClientImport::getPersonalLineupCardNum(p_id, army),
                                  [=](int i) { return ClientImport::getPersonalLineupCard(p_id, army, i); });
}

}  // namespace GameClient
