// What the login screen shows of the game servers, and how it orders them.
#pragma once

#include "engine/base/Math.h"
#include "game/core/SessionRecords.h"

// One server, or a title among them (ServerId -1).
struct ServerBoxData : Shared {
  int ServerId = -1;  // its show number
  Text ServerNo, ServerName, ServerState;
  Color ShowColor;
};

// A row of two.
struct ServerListData : Shared {
  Ref<ServerBoxData> BoxData0, BoxData1;
};

// A range of twenty servers, or the recommended ones.
struct ServerRangeBoxData : Shared {
  int MinServerId = -1;     // its lowest show number; -1: the recommended ones
  Text MinIndex, MaxIndex;  // as the player reads them
  bool Check = false;       // it stands out
};

namespace ServerBoxes {

// All servers open to guests, by state.
List<Ref<GateWayInfo>> GetGateWayInfoList();
Ref<GateWayInfo> ByShowIndex(int showIndex);
Ref<GateWayInfo> ById(const List<Ref<GateWayInfo>>& servers, int serverId);
// One of the best state at random; the last one when none is open.
int GetRecommendRandomServerIndex(const List<Ref<GateWayInfo>>& useServerList);
// Why a server of that state lets nobody in; "" when it does.
Text EntryWarning(int state);

Ref<ServerBoxData> GetServerBoxData(const Ref<GateWayInfo>& info);
List<Ref<ServerListData>> GetServerDataList(const List<Ref<GateWayInfo>>& servers);
// The servers played on last, then those that pass.
List<Ref<ServerListData>> GetOpenServerData(const List<Ref<GateWayInfo>>& last);
List<Ref<ServerListData>> GetRecommendServerData(const List<Ref<GateWayInfo>>& last);
List<Ref<ServerListData>> GetShowServerBoxData(int min, int max);

inline int EndOfRange(int minServerId) {
  return minServerId + 19;
}
Ref<ServerRangeBoxData> GetServerRangeDataByIndex(int minServerId, bool check);

}  // namespace ServerBoxes
