// ResourceUpdateManager: brings the client's files up to date, at the start and, for a group of servers,
// after the login; asks for a newer application package; and refreshes the list of servers. One of these runs
// at a time.
//
// What can be counted on: files change all together or not at all, whenever the program stops; what doesn't
// match its digest isn't taken; names from a server can't lead out of the folder.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Text.h"

class WebRequest;
struct NetConfigData;

class ResourceUpdateManager : public Shared {
 public:
  static Ref<ResourceUpdateManager> GetInstance();

  // Loads the start tables, then updates; finishCall runs once at the end. What can't be had is asked for
  // again until the player gives up.
  void StartConfigLoadAndCheckUpdate(Callback<> finishCall);

  // --- After the login: the files of the chosen group of servers. A group below 0 has none.
  void SetSelectServerId(int serverId) { m_serverId = serverId; }
  void StartServerUpdate(Callback<> finishCall);
  // Which of them are to be loaded again: the client's tables, or those of the native library.
  void GetClientOrSeverReLoadList(bool isServer, Callback<List<Text>> result);

  // --- A newer application package: asks the platform, whose answer the login hands in.
  void CheckNeedDownLoadApk(Callback<> finshCall);
  void GetApkDownUrlWWWFinish(Text result, Text msg);

  // Fetches the list of servers without a word to the player; downNewCall runs when there is a new one.
  void NoWarningDownNetConfig(Callback<> downNewCall);

  Text version = "";                   // of the resources; "" until it is known
  Ref<NetConfigData> m_netConfigData;  // the list of servers read at the start, for the core to take

 private:
  int m_serverId = -1;
};
