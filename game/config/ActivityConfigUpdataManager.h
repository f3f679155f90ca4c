// ActivityConfigUpdataManager: keeps the configuration files of time-limited activities current. After each
// entry into the lobby the client tells the game server which files it has, in which versions. The server
// answers with those that changed, which go to the persistent folder, and at last with a mark, on which the
// list of held files is written.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/resources/ResourceData.h"

class Task;

ENUM(EActConfigUpdateType, std::int32_t, No_Config = 0, Config_Equal = 1, Req_Update = 2, Res_Update = 3,
     Type_Max = 4)

class ActivityConfigUpdataManager : public ServerListener, public LastingSingle<ActivityConfigUpdataManager> {
 public:
  ActivityConfigUpdataManager();

  void requestAvtivityConfigVersion();

 private:
  void OnFile(EActConfigUpdateType kind, Text name, std::int32_t version, Text content);
  Task Request();
  Task ReadFileList(Text location, List<ResourceData> files);
  Text HeldVersions() const;
  void saveActivityUpdate(Text fileName, int version, Text fileContent);
  void saveActivityConfig();

  // In their lists the digest is the file's version.
  List<ResourceData> m_activityResList = List<ResourceData>::New();  // held since an earlier update
  List<ResourceData> m_activityUpdateResList =
      List<ResourceData>::New();  // shipped with the program, and come since
};
