// ResourceListUpdate: makes a folder hold what an update server lists: fetches the list, then each file that
// is new or changed, and puts them all in place at once.
//
// At the start the player is asked until everything has come; where nothing can be saved, or it takes ten
// minutes, the old files stay. After the login an update that can't have its list gives up without a word.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Task.h"
#include "game/resources/ResourceData.h"

class WebRequest;

class ResourceListUpdate : public Shared {
 public:
  struct Source {
    Text folder;
    Text listUrl;      // answers with the list
    Text addressUrl;   // answers with the address that file names are added to
    bool isForServer;  // after the login
  };
  explicit ResourceListUpdate(Source source) : m_source(std::move(source)) {}

  Task Run();
  bool HasFailed() const { return m_failed; }

  // The list as it was saved in the folder.
  static Text ListPath(const Text& folder) { return folder + "/ResourceVersion.xml"; }

 private:
  Text PlaceOf(const ResourceData& file) const;
  bool IsCurrent(const ResourceData& file) const;
  void ReadSavedList();
  Task FetchList();
  void TakeList(const Text& answer);
  Task FetchAddress();
  Task AskAgain();
  Task FetchFiles(int count);
  Task FetchFile(ResourceData file, int count);
  int Take(const ResourceData& file, const Ref<WebRequest>& request);
  void Commit();

  Source m_source;
  double m_begin = Clock::SteadyNow();
  Text m_listDigest = "null";
  List<ResourceData> m_saved = List<ResourceData>::New(), m_wanted;
  Map<Text, Text> m_savedDigests = Map<Text, Text>::New();  // by the file's name
  Text m_newList;                                           // as it came; none while the saved one holds
  Text m_address;
  int m_fetched = 0;
  std::int64_t m_fetchedBytes = 0;
  bool m_failed = false;
};
