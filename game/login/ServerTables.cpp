/*
 * Reads two tables from CSV rows: the addresses of the update servers, and the groups of game
 * servers. Both lookups have an answer for what isn't listed, "" for an address and -1 for a
 * group.
 */
#include "game/login/ServerTables.h"

#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/login/ZGPlatform.h"

CLIENT_TABLE(NetServerLocation);
CLIENT_TABLE(ServerRangeConfig);

void NetServerLocation::SetMapCsv(List<Text> rows) {
  // Row 0 is skipped as the heading.
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i], i + 1);
    if (cells.GetText(0).IsEmpty()) {
      EngineLog(LogLevel::Error, Str("Debug  : 行が空です", i));
      continue;
    }
    // The three addresses must stand in the order of the build models, since GetUrl uses
    // GetAppBuildModel as the index.
    m_urls.Set(cells.GetEnum<ENetServerLocation>(0), {cells.GetText(1), cells.GetText(2), cells.GetText(3)});
  }
  // Without one of them no update would ever mend the table.
  using enum ENetServerLocation;
  // ApkFileUrl isn't required; GetUrl gives "" without it.
  for (auto needed : {NetConfig, ClientConfig, ServerConfig, ClientFileUrl, SeverFileUrl}) {
    if (!m_urls.Contains(needed)) Throw(Str("no address for ", NameOf(needed)).String());
  }
}

Text NetServerLocation::GetUrl(ENetServerLocation location) {
  auto table = VNLocalDataManager::GetLocalDataMap<NetServerLocation>();
  List<Text> urls = table ? table->m_urls.Find(location) : nullptr;
  return urls ? urls[Xsdk::ZGPlatform::GetAppBuildModel()] : "";
}

void ServerRangeConfig::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    ServerRangeData range{cells.GetInt(0), List<int>::New()};
    for (int column = 1; column < cells.Count(); ++column) {
      if (cells.GetText(column).Trim().IsEmpty()) continue;
      int id = cells.GetInt(column);
      if (!range.ServerList.Contains(id)) {
        range.ServerList.Add(id);
      }
    }
    m_ranges.Add(range);
  }
}

// The first matching row wins, so a row with -1 hides those after it. With group 1 holding 5,
// group 2 holding -1 and group 3 holding 9, server 9 gets group 2.
int ServerRangeConfig::GetServerRangeByServerId(int serverId) const {
  int row = m_ranges.FindIndex(
      [&](auto& range) { return range.ServerList.Contains(serverId) || range.ServerList.Contains(-1); });
  return row < 0 ? -1 : m_ranges[row].ServerRange;
}
