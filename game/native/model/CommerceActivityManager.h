// How the player stands in the target activities: fortune gift, consume gift, single consume and daily VIP.
// Told by byte messages of the server, and on by the events of each activity.
#pragma once

#include "engine/base/Map.h"

class ByteReader;

namespace GameClient {

class TargetActStatData;

class CommerceActivityManager : public Shared {
 public:
  void synActivityStat(ByteReader& message);        // all activities anew
  void singleActivityOperate(ByteReader& message);  // one: its state, one of its targets, or a reward taken
  Ref<TargetActStatData> getActStat(int activityType) const;  // or none
  void Reset() { m_activities.Clear(); }

 private:
  Map<int, Ref<TargetActStatData>> m_activities = Map<int, Ref<TargetActStatData>>::New();
};

}  // namespace GameClient
