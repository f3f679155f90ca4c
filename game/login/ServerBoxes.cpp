/*
 * Turns server records into the rows and range boxes that the login screen draws, and picks a
 * server to recommend. Lists start from GetGateWayInfoList, are filtered by state or show number,
 * and are paired into rows by GetServerDataList. Two numbers run side by side: boxes and ranges
 * carry the show number, while server_id_ finds a server's name and serves ById.
 */
#include "game/login/ServerBoxes.h"

#include "abi/ClientEnums.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "game/config/TI18N.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"

namespace {

constexpr int serverNameTexts = 1000000;  // a server's own name by its id

struct StateInfo {
  int text;
  Color color;
  int warning = 0;
};

// The state itself is the index, so the order of the entries matters. A state outside 0 to 5 gives
// null, which callers must check. Only states 0 and 5 have a warning against entry.
const StateInfo* StateOf(int state) {
  static const StateInfo states[] = {{10555, Color::FromBytes(130, 160, 180), 10553},
                                     {10548, Color::FromBytes(116, 235, 23)},
                                     {10549, Color::FromBytes(64, 194, 255)},
                                     {10550, Color::FromBytes(255, 160, 11)},
                                     {10551, Color::FromBytes(243, 4, 4)},
                                     {10552, Color::FromBytes(176, 171, 171), 10554}};
  return state >= 0 && state < 6 ? &states[state] : nullptr;
}

// Pads to three digits, so 7 reads as 007 before the suffix. From 10000 on all numbers share one
// text, so both ends of a range can read the same.
Text GetRangeStr(int index, bool zeroTone) {
  if (index >= 10000) return Lang(1699);  // "Special"
  if (index == 0 && zeroTone) index = 1;
  if (index < 1) return Lang(1702);             // "Reserve"
  return Str(ToText(index, "D3"), Lang(1701));  // "No."
}

// The box keeps its ServerId of -1, which marks it as a title, and the second box stays null.
Ref<ServerListData> TitleRow(int text) {
  auto row = New<ServerListData>();
  row->BoxData0 = New<ServerBoxData>();
  row->BoxData0->ServerNo = Lang(text);
  return row;
}

// The first title appears only if there are servers played on last; the second is added even when
// no server passes the test. A server can stand under both.
template <class Test>
List<Ref<ServerListData>> LastAnd(const List<Ref<GateWayInfo>>& last, Test test) {
  auto rows = ServerBoxes::GetServerDataList(last);
  if (rows.Count() > 0) rows.Insert(0, TitleRow(1697));
  rows.Add(TitleRow(1698));
  rows.AddRange(ServerBoxes::GetServerDataList(ServerBoxes::GetGateWayInfoList().FindAll(test)));
  return rows;
}

}  // namespace

List<Ref<GateWayInfo>> ServerBoxes::GetGateWayInfoList() {
  auto servers = VornCore::GetInstance()->GetDataMgr()->GetGateList(GameClient::EGatePlatform::Gates_Guest);
  servers.Sort([](auto& a, auto& b) { return a->state_ - b->state_; });
  return servers;
}

Ref<GateWayInfo> ServerBoxes::ByShowIndex(int showIndex) {
  return GetGateWayInfoList().Find([&](auto& server) { return server->show_index == showIndex; });
}

Ref<GateWayInfo> ServerBoxes::ById(const List<Ref<GateWayInfo>>& servers, int serverId) {
  return servers.Find([&](auto& server) { return server->server_id_ == serverId; });
}

// Returns an index into the given list, not a server number. States are tried from 1 to 4 and the
// first that occurs wins: for states 3, 1, 1 the result is 1 or 2. A single server is taken
// whatever its state, and an empty list gives -1.
int ServerBoxes::GetRecommendRandomServerIndex(const List<Ref<GateWayInfo>>& useServerList) {
  int count = useServerList.Count();
  for (int state = 1; state <= 4 && count > 1; ++state) {
    auto candidates = List<int>::New();
    for (int i = 0; i < count; ++i) {
      if (useServerList[i]->state_ == state) candidates.Add(i);
    }
    if (candidates.Count() > 0) return AnyOf(candidates);
  }
  return count - 1;
}

Text ServerBoxes::EntryWarning(int state) {
  const StateInfo* info = StateOf(state);
  return info && info->warning ? Lang(info->warning) : "";
}

Ref<ServerBoxData> ServerBoxes::GetServerBoxData(const Ref<GateWayInfo>& info) {
  auto box = New<ServerBoxData>();
  box->ServerId = info->show_index;
  // Server 12 looks for text 1000012 and falls back on the name in its record if there is none.
  int nameText = serverNameTexts + info->server_id_;
  box->ServerName = TI18N::CheckLangExist(nameText) ? Lang(nameText) : info->server_name_;
  if (!info->tag.IsEmpty()) box->ServerName = Str(box->ServerName, "(", info->tag, ")");
  box->ServerNo = GetRangeStr(info->show_index, false);
  // An unknown state leaves the state text empty and the colour at its default.
  if (const StateInfo* state = StateOf(info->state_)) {
    box->ServerState = Lang(state->text);
    box->ShowColor = state->color;
  }
  return box;
}

List<Ref<ServerListData>> ServerBoxes::GetServerDataList(const List<Ref<GateWayInfo>>& servers) {
  auto rows = List<Ref<ServerListData>>::New();
  // Five servers make three rows, the last with a null BoxData1.
  for (int i = 0; i < servers.Count(); i += 2) {
    auto row = New<ServerListData>();
    row->BoxData0 = GetServerBoxData(servers[i]);
    if (i + 1 < servers.Count()) row->BoxData1 = GetServerBoxData(servers[i + 1]);
    rows.Add(row);
  }
  return rows;
}

List<Ref<ServerListData>> ServerBoxes::GetOpenServerData(const List<Ref<GateWayInfo>>& last) {
  return LastAnd(last, [](auto& server) { return server->state_ != 0; });
}
List<Ref<ServerListData>> ServerBoxes::GetRecommendServerData(const List<Ref<GateWayInfo>>& last) {
  return LastAnd(last, [](auto& server) { return server->state_ == 1; });
}

Ref<ServerRangeBoxData> ServerBoxes::GetServerRangeDataByIndex(int minServerId, bool check) {
  auto range = New<ServerRangeBoxData>();
  range->MinServerId = minServerId;
  range->Check = check;
  // Both texts stay empty here, which ServerRangeBox takes as the sign for the recommended
  // servers. A minimum of 21 goes on to show 021 and 040.
  if (minServerId <= 0) return range;
  range->MinIndex = GetRangeStr(minServerId, true);
  range->MaxIndex = GetRangeStr(EndOfRange(minServerId), true);
  return range;
}

List<Ref<ServerListData>> ServerBoxes::GetShowServerBoxData(int min, int max) {
  return GetServerDataList(GetGateWayInfoList().FindAll(
      [&](auto& server) { return server->show_index >= min && server->show_index <= max; }));
}
