// The scenes beside the campaign: when they are open, and what they are like.
#include "abi/BattleRecords.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"

using namespace GameClient;

namespace {

Table<SActivtyData> activityScenes("activity-scenes", {"scene_data_id_"});

}  // namespace

Address getSActiviryData(int scene_data_id) {
  return activityScenes.At(scene_data_id);
}
