/*
 * Expands battle.inc twice, first after RecordTables.h and then after RecordItems.h, and reads the
 * items of a field award from arrays that the record holds only by address.
 */
#include "abi/BattleRecords.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/battle.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/battle.inc"

namespace GameClient {

namespace {

// Of an array that lies elsewhere: 12 addresses at most.
template <class T>
List<Ref<T>> CopyItems(Address addresses) {
  // A null address gives a limit of 0, so that nothing is read through it.
  return CopyUntilNull<T>(reinterpret_cast<const Address*>(addresses), addresses ? 12 : 0);
}

}  // namespace

List<Ref<SActivityFieldRandItem>> SActivityFieldAward::getAwardRandItems() const {
  return CopyItems<SActivityFieldRandItem>(rand_item_array_);
}

List<Ref<SActivityFieldFirstItem>> SActivityFieldAward::getAwardFirstItems() const {
  return CopyItems<SActivityFieldFirstItem>(first_item_array_);
}

}  // namespace GameClient
