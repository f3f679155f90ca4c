/*
 * Looks up what a drop holds in the table of drops and hands it out in the shapes that its callers
 * need. DropsOf is the base: Draw picks from its list and lets Gathered merge the picks, and
 * getDropItem spreads it over the client's arrays, while FillDrops reads the row by itself. The
 * table is also told to the item sources, so that getSItemData can say where an item is found.
 */
#include "clientdll/items/bag/Drops.h"

#include "abi/ActivityEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/bag/Drops.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/bag/Drops.inc"

using namespace GameClient;

namespace {

Table<DropRow> drops("drops", {"id"},
                     {NamesIn<ELimitSystemType>("system"), RecordsIn<PlayerReward>("rewards")});

ItemSource source([](ItemSource::Systems& systemsOf) {
  for (const Ref<DropRow>& row : drops.GetAll()) {
    // A row with system 0 names no place, so it adds nothing here, though it can still be drawn
    // from.
    if (row->system && IsForLevel(*row))
      systemsOf.Add(row->system, CopyUntilNull<PlayerReward>(row->rewards));
  }
});

}  // namespace

Rewards DropsOf(int drop) {
  Ref<DropRow> row = drops.Get(drop);
  return row ? CopyUntilNull<PlayerReward>(row->rewards) : Rewards::New();
}

int FillDrops(int drop, Slots<Address, 8> rewards) {
  Ref<DropRow> row = drops.Get(drop);
  // An unknown drop ends with -1 and a known but empty one with 0, so the client can tell them
  // apart.
  int count = row ? 0 : -1;
  while (row && count < 8 && row->rewards[count]) {
    rewards[count] = row->rewards[count];
    ++count;
  }
  return count;
}

Rewards Draw(int drop) {
  Rewards all = DropsOf(drop);
  Ref<DropRow> row = drops.Get(drop);
  // With no picks set, the drop holds all of its rewards every time.
  if (!row || !row->picks || !all.Count()) return all;
  Rewards drawn = Rewards::New();
  // Each pick is made from the whole list, so the same reward may come twice: two picks of 5 coins
  // become one reward of 10.
  for (int i = 0; i < row->picks; ++i) drawn.Add(AnyOf(all));
  return Gathered(drawn);
}

Rewards Gathered(const Rewards& rewards) {
  Rewards gathered = Rewards::New();
  for (auto reward : rewards) {
    auto same = gathered.Find([&](const Ref<PlayerReward>& other) {
      return other->reward_type_ == reward->reward_type_ && other->reward_id_ == reward->reward_id_;
    });
    if (same) {
      same->reward_count_ += reward->reward_count_;
    } else {
      // Later counts are added to this record, so it must be a copy, or the caller's rewards would
      // grow.
      gathered.Add(CopyRecord(reward));
    }
  }
  return gathered;
}

int getDropItem(int dropID, int& count, Slots<int, 32> reward_type, Slots<int, 32> reward_id,
                Slots<int, 32> reward_count) {
  count = 0;
  for (auto reward : DropsOf(dropID)) {
    reward_type[count] = reward->reward_type_;
    reward_id[count] = reward->reward_id_;
    reward_count[count++] = static_cast<int>(reward->reward_count_);
  }
  return count > 0;
}
