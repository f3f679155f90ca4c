/*
 * Expands competition.inc twice and turns the arrays inside tournament records into lists, leaving
 * out entries whose id marks them as unfilled.
 */
#include "abi/CompetitionRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/competition.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/competition.inc"

// An entry can be there and still be unfilled, with a card_sid_ of 0. Since those are dropped, a
// place in the list may differ from the place in cards_.
List<Ref<SConquerCardInfo>> SConquerBattleUnit::getCards() const {
  return CopyUntilNull<SConquerCardInfo>(cards_).FindAll([](auto card) { return card->card_sid_ > 0; });
}

// Without base info the answer is 0, which getBattleInfos relies on to drop such a battle.
int SConquerBattleInfo::ID() const {
  auto base = baseInfo();
  return base ? base->id_ : 0;
}

List<Ref<SConquerBattleInfo>> SConquerBattleList::getBattleInfos() const {
  return CopyUntilNull<SConquerBattleInfo>(batt_list_).FindAll([](auto battle) { return battle->ID() > 0; });
}

List<Ref<SConquerorInfo>> SConquerPeakInfo::getConquerors() const {
  return CopyUntilNull<SConquerorInfo>(conquerors_).FindAll([](auto player) { return player->id_ > 0; });
}

// Only an id of 0 counts as unfilled here, while the other lists ask for ids above 0.
List<Ref<SconquerRankList>> SConquerPeakTop3Info::getTop3Infos() const {
  return CopyUntilNull<SconquerRankList>(top3_).FindAll(
      [](auto player) { return player->db_player_id_ != 0; });
}
