// How the player stands in the target activities: fortune gift, consume gift, single consume and daily VIP.
// Byte messages of the server tell it, and the events of each activity tell it on.
#pragma once

#include "engine/base/Map.h"

class ByteReader;

namespace GameClient {

struct TargetActStatData : Shared {
  struct TargetUnitStat {
    int guid = 0, progress = 0, stat = 0;
    int param = 0;  // of a single consume: what it takes
  };

  int actID_ = 0, actType_ = 0;
  int actSate_ = 0;  // 0 closed, 1 running, 2 expired
  std::int64_t endTime_ = 0;
  Map<int, TargetUnitStat> unit_map_ = Map<int, TargetUnitStat>::New();
};

class CommerceActivityManager : public Shared {
 public:
  void synActivityStat(ByteReader& message);        // all activities anew
  void singleActivityOperate(ByteReader& message);  // one: its state, one of its targets, or a reward taken
  Ref<TargetActStatData> getActStat(int activityType) const { return m_activities.Find(activityType); }
  void Reset() { m_activities.Clear(); }

 private:
  Map<int, Ref<TargetActStatData>> m_activities = Map<int, Ref<TargetActStatData>>::New();
};

}  // namespace GameClient
