// Rows and figures about friends, other players, teams and dungeons. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/social.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/SocialData.inc"

List<Ref<KTeamPartner_Pack>> getTeamPartnerList(int id);
List<Ref<Dungeon_Monster>> getDungeonMonstersList(int id);
List<Ref<Dungeon_Warrior>> getDungeonWarriorsList(int id);
List<Ref<PersonCardDetail>> getPersonalLineupList(std::int64_t p_id, std::uint8_t army);

}  // namespace GameClient
