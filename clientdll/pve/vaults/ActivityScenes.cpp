// The scenes beside the campaign: when they are open, and what they are like.
#include "abi/BattleRecords.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/vaults/ActivityScenes.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/vaults/ActivityScenes.inc"

using namespace GameClient;

namespace {

Table<SActivtyData> activityScenes("activity-scenes", {"scene_data_id_"});
Table<ForceLimitRow> forceLimits("force-limits", {"scene", "node"});

}  // namespace

Address getSActiviryData(int scene_data_id) {
  return activityScenes.At(scene_data_id);
}
Address getSForceLimitData(int scene_id, int node_id) {
  return forceLimits.At(scene_id, node_id);
}
