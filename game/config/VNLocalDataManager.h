// VNLocalDataManager: loads the client's tables in their sets and hands them out by class.
//
//   auto urls = VNLocalDataManager::GetLocalDataMap<UrlMap>();      none while it isn't loaded
//
// At most one counted load (start set, normal set, reload) is under way at a time.
#pragma once

#include <typeindex>

#include "engine/scene/Task.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/TheOne.h"

class GameResourceMgr;

class VNLocalDataManager : public Shared, public LastingSingle<VNLocalDataManager> {
 public:
  // The lines of Tables.inc: the file's name without its ending, and the class that it fills.
  enum class Set { Earliest, Awake, Start, Normal };
  struct Entry {
    Text key, table;
  };
  static std::vector<std::pair<Set, Entry>>& Registry();

  // Ask for the files and go on at once: the tables come in later frames.
  void LoadEarliestConfig(Callback<> loadOver);
  void LoadAwakeConfig(Callback<> loadOver);
  // Call back when the last file has come, whatever became of it.
  void LoadStartConfig(Callback<> callBack);
  void StartLoadConfig(Ref<GameResourceMgr> resourceMgr,
                       Callback<> callBack);  // the normal set, once, some files a frame
  // From the server's own folder. Tables that only the last server had of its own are the common ones again.
  void ReloadAllClientFile(List<Text> clentFiles, Callback<> finishCall);

  static bool IsClientReLoadFile(Text fileName);
  static bool IsEarliestFile(Text fileName);  // lies in the persistent folder itself when it was updated
  static int MaxLoadCount();
  int ConfigLoadedCount() const { return m_configLoadedCount; }  // files still to come

  template <class T>
  static Ref<T> GetLocalDataMap() {
    return Cast<T>(GetInstance()->m_mapDataDic.Find(typeid(T)));
  }

 private:
  static const Entry* Find(Text key, std::initializer_list<Set> sets);

  void Request(Text url, Text key, bool counted);
  void OnUncounted(Text key, Text text);
  void OnTextFileLoaded(Text key, Text text);
  void Fill(const TableClass& tableClass, Text text);
  Task LoadAllConfigFilesFromCsv();

  Map<std::type_index, Ref<LocalDataMapBase>> m_mapDataDic =
      Map<std::type_index, Ref<LocalDataMapBase>>::New();
  List<Text> m_ofServer = List<Text>::New();  // the keys of tables that a server has of its own
  Callback<> m_callBack;
  bool m_startLoad = false;
  int m_configLoadedCount = 0;
};
