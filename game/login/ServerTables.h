// Where the update servers are, and which game servers share their resources.
#pragma once

#include "game/config/LocalDataMapBase.h"

ENUM(ENetServerLocation, std::int32_t, NetConfig = 0, ClientConfig = 1, ServerConfig = 2, ClientFileUrl = 3,
     SeverFileUrl = 4, ApkFileUrl = 5)

class NetServerLocation : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // For this build of the application (test, stage or production); "" when the table doesn't tell.
  static Text GetUrl(ENetServerLocation location);

 private:
  Map<ENetServerLocation, List<Text>> m_urls = Map<ENetServerLocation, List<Text>>::New();
};

class ServerRangeConfig : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  int GetServerRangeByServerId(int serverId) const;  // the group; -1 for none

 private:
  struct ServerRangeData {
    int ServerRange = 0;
    List<int> ServerList;  // -1 stands for every server
  };
  List<ServerRangeData> m_ranges = List<ServerRangeData>::New();
};
