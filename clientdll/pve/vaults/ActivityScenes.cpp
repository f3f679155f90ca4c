// The scenes beside the campaign: when they are open, and what they are like.
#include <algorithm>

#include "abi/BattleRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/items/bag/Drops.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/vaults/ActivityScenes.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/vaults/ActivityScenes.inc"

using namespace GameClient;

namespace {

// It shows whatever its stages may give.
void Complete(SActivtyData& row) {
  // The table runs this on its rows. place marks the end of the ids written so far, so slots from
  // there on keep what the row already had.
  auto place = row.reward_hint_.begin();
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    if (stage->scene_data_id_ != row.scene_data_id_) continue;
    for (const Ref<PlayerReward>& reward : DropsOf(stage->field_id_)) {
      // Only items are hinted at, and the search stops at place: an item that several stages drop
      // is listed once, and an old value further on can't pass for a duplicate.
      bool isNew = reward->reward_type_ == ERewardType_Item &&
                   std::find(row.reward_hint_.begin(), place, reward->reward_id_) == place;
      // Once the hints are full, further items are dropped without a word.
      if (isNew && place != row.reward_hint_.end()) *place++ = static_cast<std::uint16_t>(reward->reward_id_);
    }
  }
}
Table<SActivtyData> activityScenes("activity-scenes", {"scene_data_id_"}, {}, &Complete);
Table<ForceLimitRow> forceLimits("force-limits", {"scene", "node"});

}  // namespace

Address getSActiviryData(int scene_data_id) {
  return activityScenes.At(scene_data_id);
}
Address getSForceLimitData(int scene_id, int node_id) {
  return forceLimits.At(scene_id, node_id);
}
