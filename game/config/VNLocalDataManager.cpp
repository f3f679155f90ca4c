/*
 * Requests table files set by set and turns each text that arrives into a table object, stored by
 * its class. The load functions take their keys from the registry and hand them to Request, whose
 * answers come to OnUncounted or OnTextFileLoaded. Counted loads share one counter and one
 * callback: the number of files is set first, each arrival lowers it, and the last one calls back.
 * A second counted load begun meanwhile would overwrite both.
 */
#include "game/config/VNLocalDataManager.h"

#include "engine/device/Files.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/StreamingAssetUrl.h"

namespace {

Text FileOf(const Text& key) {
  return Str(key, ".csv");
}

// One line feed at the end belongs to the last line.
List<Text> Rows(Text text) {
  // Otherwise a file that ends in a line feed would give an empty last row.
  if (text.EndsWith("\n")) text = text.Sub(0, static_cast<int>(text.Size()) - 1);
  return text.Split("\n");
}

}  // namespace

std::vector<std::pair<VNLocalDataManager::Set, VNLocalDataManager::Entry>>& VNLocalDataManager::Registry() {
  // The macros turn key and class into strings, so a table is named here without its header;
  // TableClass finds the class by that name later.
  static std::vector<std::pair<Set, Entry>> registry = {
#define EARLIEST_TABLE(key, table) {Set::Earliest, {#key, #table}},
#define AWAKE_TABLE(key, table) {Set::Awake, {#key, #table}},
#define START_TABLE(key, table) {Set::Start, {#key, #table}},
#define NORMAL_TABLE(key, table) {Set::Normal, {#key, #table}},
#include "game/config/Tables.inc"
  };
  return registry;
}

const VNLocalDataManager::Entry* VNLocalDataManager::Find(Text key, std::initializer_list<Set> sets) {
  for (Set wanted : sets) {
    for (auto& [set, entry] : Registry()) {
      if (set == wanted && entry.key == key) return &entry;
    }
  }
  return nullptr;
}

// Only OnTextFileLoaded lowers the counter, so the flag must be true for exactly the files that
// were counted.
void VNLocalDataManager::Request(Text url, Text key, bool counted) {
  auto arrived = counted ? &VNLocalDataManager::OnTextFileLoaded : &VNLocalDataManager::OnUncounted;
  VornCore::GetInstance()->GetResourceMgr()->LoadText(url, key, {this, arrived});
}

void VNLocalDataManager::LoadEarliestConfig(Callback<> loadOver) {
  for (auto& [set, entry] : Registry()) {
    if (set != Set::Earliest) continue;
    Request(StreamingAssetUrl::GetFileReadPathWithoutVersion(FileOf(entry.key), true), entry.key, false);
  }
  loadOver();
}

void VNLocalDataManager::LoadAwakeConfig(Callback<> loadOver) {
  for (auto& [set, entry] : Registry()) {
    if (set == Set::Awake)
      Request(StreamingAssetUrl::GetFileReadPath(FileOf(entry.key), true), entry.key, false);
  }
  loadOver();
}

void VNLocalDataManager::LoadStartConfig(Callback<> callBack) {
  m_callBack = callBack;
  m_configLoadedCount = 0;
  // Counted in full before the first request: an answer that came early could otherwise bring the
  // counter to 0 while files are still to be asked for.
  for (auto& [set, entry] : Registry()) m_configLoadedCount += set == Set::Start;
  for (auto& [set, entry] : Registry()) {
    if (set == Set::Start)
      Request(StreamingAssetUrl::GetFileReadPathWithoutVersion(FileOf(entry.key), true), entry.key, true);
  }
}

int VNLocalDataManager::MaxLoadCount() {
  int count = 0;
  for (auto& [set, entry] : Registry()) count += set == Set::Normal;
  return count;
}

void VNLocalDataManager::StartLoadConfig(Ref<GameResourceMgr>, Callback<> callBack) {
  // The flag stays set, so a later call does nothing and its callback isn't called.
  if (m_startLoad) return;
  m_startLoad = true;
  m_callBack = callBack;
  m_configLoadedCount = MaxLoadCount();
  VornCore::GetInstance()->StartCoroutine({this, &VNLocalDataManager::LoadAllConfigFilesFromCsv});
}

// So many in each frame as it bears: all of them take some ten milliseconds.
Task VNLocalDataManager::LoadAllConfigFilesFromCsv() {
  constexpr int atOnce = 50;
  int count = 0;
  for (auto& [set, entry] : Registry()) {
    if (set != Set::Normal) continue;
    // Waits before files 0, 50, 100 and so on: 120 files are spread over three frames.
    if (count++ % atOnce == 0) {
      co_await NextFrame();
    }
    Request(StreamingAssetUrl::GetFileReadPath(FileOf(entry.key), true), entry.key, true);
  }
}

void VNLocalDataManager::ReloadAllClientFile(List<Text> clentFiles, Callback<> finishCall) {
  m_callBack = finishCall;
  auto places = Map<Text, Text>::New();
  // First the last server's tables get their common places, then the new server's files override
  // them. If the last one had A and B and the new one brings B and C, A is read from the common
  // place, B and C from the server's.
  for (const Text& key : m_ofServer) {
    Text file = FileOf(key);
    places.Set(key, IsEarliestFile(file) ? StreamingAssetUrl::GetFileReadPathWithoutVersion(file, true)
                                         : StreamingAssetUrl::GetFileReadPath(file, true));
  }
  // From here on it collects the new server's keys, which the next reload takes back.
  m_ofServer.Clear();
  for (const Text& name : clentFiles ? clentFiles : List<Text>::New()) {
    Text key = name.Sub(0, name.FindLast("."));
    places.Set(key, StreamingAssetUrl::GetPersistentServerPath(name, true));
    m_ofServer.Add(key);
  }
  // With no request there is no arrival that could call back.
  if (places.Count() == 0) return finishCall();
  m_configLoadedCount = places.Count();
  for (const Text& key : places.Keys()) Request(places[key], key, true);
}

// These are the sets that OnTextFileLoaded accepts; a file from another set would be counted but
// fill nothing.
bool VNLocalDataManager::IsClientReLoadFile(Text fileName) {
  return Find(fileName.Sub(0, fileName.FindLast(".")), {Set::Start, Set::Normal});
}

// The start set belongs here as well, since LoadStartConfig also reads from the path without a
// version.
bool VNLocalDataManager::IsEarliestFile(Text fileName) {
  return Find(fileName.Sub(0, fileName.FindLast(".")), {Set::Earliest, Set::Start});
}

// --- What has come.

void VNLocalDataManager::Fill(const TableClass& tableClass, Text text) {
  // The new table is stored only after it has been filled, so a failure in SetMapCsv leaves the
  // old one in place.
  Ref<LocalDataMapBase> table = tableClass.make();
  table->SetMapCsv(Rows(text));
  m_mapDataDic.Set(tableClass.type, table);
}

void VNLocalDataManager::OnUncounted(Text key, Text text) {
  const Entry* entry = Find(key, {Set::Earliest, Set::Awake});
  if (entry && !text.IsEmpty()) Fill(TableClass::Of(entry->table), text);
}

// A damaged update leaves the table as it is; one that isn't there yet is read as it was shipped.
void VNLocalDataManager::OnTextFileLoaded(Text key, Text text) {
  Text name = Str("the table ", key);
  // The outer guard also covers the lookup and the reading of the shipped file. An exception that
  // got past it would skip the countdown below, and the callback would never come.
  Guarded(name.View(), [&] {
    const Entry* entry = Find(key, {Set::Start, Set::Normal});
    if (!entry) return;
    const TableClass& tableClass = TableClass::Of(entry->table);
    auto fill = [&](const Text& text) {
      return !text.IsEmpty() && Guarded(name.View(), [&] { Fill(tableClass, text); });
    };
    // The shipped file is only for a class that has no table yet.
    if (fill(text) || m_mapDataDic.Contains(tableClass.type)) return;
    Text shipped = Files::Read(StreamingAssetUrl::GetClientDataPath(FileOf(key), false));
    // The same text would fail in the same way again.
    if (!(shipped == text)) fill(shipped);
  });
  // Lowered for unknown keys and failed files too, because they were counted.
  if (--m_configLoadedCount == 0) m_callBack();
}
