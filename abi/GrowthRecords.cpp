/*
 * Reads lists of pointers to native records into C++ lists without empty entries. The list
 * growth.inc is included once after RecordTables.h and again after RecordItems.h, so the order of
 * these includes decides what each pass makes of it. CommonRecords.h has to be there as well,
 * because the header only forward-declares PlayerReward and the filter below reads a field of it.
 */
#include "abi/GrowthRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/growth.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/growth.inc"

namespace GameClient {

// Null entries are dropped first, since the filter then reads reward_type_ through each one that
// is left. Entries of null, type 0 and type 4 give a list of one, the last. With nothing left the
// list is empty.
List<Ref<PlayerReward>> WeaponQualityItem::getSoaringCost() const {
  return CopySkippingNull<PlayerReward>(m_soaring_cost).FindAll([](auto cost) {
    return cost->reward_type_ != 0;
  });
}

}  // namespace GameClient
