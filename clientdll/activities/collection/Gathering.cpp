// A day of gathering: whoever has so much of some things gets others for it, once, and keeps them.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/EnumNames.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/collection/Gathering.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/collection/Gathering.inc"

using namespace GameClient;

namespace {

// The button follows from c_jumpSys_: it shows only when there is somewhere to go.
Table<SGatherItemTable> gatherings("gathering", {"guid_"},
                                   {RecordsIn<GatherItemInfo>("gatherItems_"),
                                    RecordsIn<PlayerReward>("rewards_")},
                                   [](SGatherItemTable& row) { row.showGoBtn_ = !row.c_jumpSys_.IsEmpty(); });

// Taken comes first, since the things stay with the player and would otherwise make the row look
// reached again. Otherwise a single thing of which there is too little keeps it open. A row that
// asks for nothing counts as reached.
Goal::State StateOf(Game& game, const SGatherItemTable& row, const GatherLog& log) {
  if (log.taken.Contains(row.guid_)) return Goal::Taken;
  auto missing = row.getGatherInfos().Find([&](const Ref<GatherItemInfo>& thing) {
    return Owned(game, static_cast<ERewardType>(thing->item_type_), thing->item_id_) < thing->item_count_;
  });
  return missing ? Goal::Open : Goal::Reached;
}

// waiting is what TellGathering last stored, so 0 means that nothing was left unclaimed when the
// client was last told. Otherwise the rows are judged anew by what the player owns at this moment,
// with the finished run's log saying which were taken.
void EndGathering(Game& game, const GatherLog& last) {
  if (!last.waiting) return;
  auto forgotten = List<Ref<PlayerReward>>::New();
  for (const Ref<SGatherItemTable>& row : gatherings.GetAll()) {
    if (StateOf(game, *row, last) == Goal::Reached) forgotten.AddRange(row->getRewards());
  }
  SendForgotten(game, ActivityType_GatherItem, forgotten);
}
const LogOf<GatherLog> GatheringOf(ActivityType_GatherItem, &EndGathering);

// The same for the present run; EndGathering needs the form above because its log is no longer the
// present one.
Goal::State StateOf(Game& game, const SGatherItemTable& row) {
  return StateOf(game, row, *GatheringOf(game));
}

// How many rows could be claimed now. Between runs it is 0, whatever the player owns.
int Waiting(Game& game) {
  int count = 0;
  if (!IsHeld(game, ActivityType_GatherItem)) return count;
  for (const Ref<SGatherItemTable>& row : gatherings.GetAll()) count += StateOf(game, *row) == Goal::Reached;
  return count;
}

void TellGathering(Game& game) {
  auto states = List<Ref<SGatherCardState>>::New();
  for (const Ref<SGatherItemTable>& row : gatherings.GetAll()) {
    auto state = New<SGatherCardState>();
    state->card_id_ = row->guid_;
    state->state_ = StateOf(game, *row);
    states.Add(state);
  }
  Raise::handleGatherCardStatus(game.Client(), IsHeld(game, ActivityType_GatherItem),
                                static_cast<std::int64_t>(RunOf(game, ActivityType_GatherItem).end), states,
                                states.Count());
  // Has to be stored here, since the tick compares with it: without this the list would be sent
  // again at every tick as long as the numbers differ.
  GatheringOf(game)->waiting = Waiting(game);
}
Verb getState("gatherItemRequest", [](Game& game, Words&) { TellGathering(game); });

Verb take("gatherItemReward", [](Game& game, Words& words) {
  Ref<SGatherItemTable> row = gatherings.Get(words.Int());
  if (!row || !IsHeld(game, ActivityType_GatherItem) || StateOf(game, *row) != Goal::Reached) Refuse();
  // Marked before the reward is given, so that from here on the row counts as taken, also in the
  // list that goes out next.
  GatheringOf(game)->taken.Add(row->guid_);
  Give(game, row->getRewards());
  TellGathering(game);
  Raise::handleGatherCardReward(game.Client(), row->guid_, Goal::Taken);
});

// Things come and go in many ways.
During tick(Moment::Tick, [](Game& game) {
  // No single event covers all changes to the bag, so the count is worked out at each tick, but
  // the client hears of it only when it differs from the last one told.
  if (Waiting(game) != GatheringOf(game)->waiting) TellGathering(game);
});
During gatheringStart(Moment::NewProgram, &TellGathering);

}  // namespace

int getGatherItemTableDataIds(Slots<int, 500> guids) {
  return gatherings.FillIds(guids);
}
// The guid is one of those that getGatherItemTableDataIds hands out.
Address getGatherItemTableData(int guid) {
  return gatherings.At(guid);
}
