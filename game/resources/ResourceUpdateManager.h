// ResourceUpdateManager: brings the client's files up to date, at the start and, for a group of servers,
// after the login; asks for a newer application package; and refreshes the list of servers.
//
// What can be counted on: files change all together or not at all, whenever the program stops; what doesn't
// match its digest isn't taken; names from a server can't lead out of their folder.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/TheOne.h"
#include "game/resources/ResourceListUpdate.h"

struct NetConfigData;

class ResourceUpdateManager : public Shared, public LastingSingle<ResourceUpdateManager> {
 public:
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
  // --- The update at the start, step by step.
  Task UpdateAtStart();
  void ReadVersion();
  void PrepareFolders();
  Task ReadServerList();
  void TakeLocalServerList(const Text& list);
  Task FetchServerList(bool& isSaved);

  Text ServerListUrl() const;
  Task AskForServerList(Text& answer);
  Task RefreshServerList(Callback<> downNewCall);
  ResourceListUpdate::Source SourceAtStart() const;
  ResourceListUpdate::Source SourceForServer() const;
  Task UpdateFiles(ResourceListUpdate::Source source);
  void OfferPackage(Text url, bool isForced);
  void FinishCall();
  void GiveUp();

  Callback<> m_finishCall;
  bool m_tablesLoaded = false;
  Text m_netConfigMD5 = "-1";  // tells the server which list of servers is here
  int m_serverId = -1;
  int m_serverUpdate = 0;               // its task
  bool m_useSpecialPort = false;        // lists of servers may take their time
  bool m_skipCheckDown = false;         // an update has failed: no more of them until the program ends
  bool m_skipCheckApkDownload = false;  // the player doesn't want the newer package
  List<ResourceData> m_specialServerReLoadResList;  // none until it is asked for
};
