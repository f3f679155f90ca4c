#include "game/resources/ResourceListUpdate.h"

#include <cmath>
#include <unordered_set>

#include "engine/base/Numbers.h"
#include "engine/device/Digest.h"
#include "engine/device/FileChanges.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/WebRequest.h"
#include "game/config/VNLocalDataManager.h"
#include "game/login/ZGPlatform.h"
#include "game/resources/UpdateScreen.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"

namespace {

constexpr int reportedBytes = 200;
constexpr int notSaved = 10426, notFetched = 10432;  // what the player is told
constexpr int mostRefusals = 3;
constexpr double longest = 600;  // seconds that an update may take: the player wants to play
constexpr long slowest = 4'000;  // bytes a second

bool IsWebAddress(const Text& address) {
  return address.StartsWith("http://") || address.StartsWith("https://");
}

}  // namespace

// The tables that are read before the version is known lie outside its folder. What servers change is read
// again after the login.
Text ResourceListUpdate::PlaceOf(const ResourceData& file) const {
  bool isReadAgain = m_source.isForServer && VNLocalDataManager::IsClientReLoadFile(file.fileLocalName);
  bool isEarliest = VNLocalDataManager::IsEarliestFile(file.fileLocalName) && !isReadAgain;
  return Str(isEarliest ? Paths::Persistent() : m_source.folder, "/", file.fileLocalName);
}

bool ResourceListUpdate::IsCurrent(const ResourceData& file) const {
  return m_savedDigests.Find(file.fileLocalName) == file.MD5 && Files::Exists(PlaceOf(file));
}

Task ResourceListUpdate::Run() {
  UpdateScreen::Show(Lang(10425), 0.3f);  // "Looking for updates..."
  m_failed = !Guarded("an update", [this] {
    FileChanges::Begin();
    ReadSavedList();
  });
  UpdateScreen::Show(Lang(10425), 0.5f);  // "Looking for updates..."
  co_await FetchList();
  if (m_failed) co_return;
  int missing = m_wanted.FindAll([this](auto& file) { return !IsCurrent(file); }).Count();
  if (missing > 0) {
    co_await FetchAddress();
    if (m_failed) co_return;
    co_await FetchFiles(missing);
    if (m_failed) co_return;
  }
  UpdateScreen::Show(Lang(10430), 0.9f);  // "The data is up to date."
  Commit();
}

// An update after the login doesn't bother the player.
Task ResourceListUpdate::AskAgain() {
  if (m_source.isForServer) {
    m_failed = true;
    co_return;
  }
  auto answer = UpdateScreen::Ask(Lang(10429), TextDialogType::OneBtn);  // "The update server can't be..."
  co_await Until(answer);
}

// --- The list.

void ResourceListUpdate::ReadSavedList() {
  Text saved = Files::Read(ListPath(m_source.folder));
  if (saved.IsNone()) return;
  m_listDigest = Md5(saved);
  Guarded("the saved list of files", [&] { m_saved = ResourceData::ReadList(saved); });
  for (const ResourceData& file : m_saved) m_savedDigests.Set(file.fileLocalName, file.MD5);
}

Task ResourceListUpdate::FetchList() {
  Text url = Str(m_source.listUrl, "&md5=", m_listDigest);
  while (!m_wanted && !m_failed) {
    auto request = New<WebRequest>(url, ofWebList);
    co_await Until(request);
    if (request->Error().IsEmpty()) {
      TakeList(request->Content());
    } else if (request->IsBeyondLimits()) {
      m_failed = true;  // the game starts with what it has
    } else {
      const char* side = m_source.isForServer ? "server" : "client";
      Xsdk::ZGPlatform::EventReport(Str("download ResourceVersion.xml(", side, ") failed"),
                                    Str("download path:", url));
      co_await AskAgain();
    }
  }
}

void ResourceListUpdate::TakeList(const Text& answer) {
  if (answer == "null") {  // the saved one holds
    m_wanted = m_saved;
    return;
  }
  m_failed = !Guarded("the new list of files", [&] {
    List<ResourceData> wanted = ResourceData::ReadList(answer);
    std::unordered_set<Text> names;
    for (const ResourceData& file : wanted) names.insert(file.fileLocalName);
    for (const ResourceData& file : m_saved) {
      if (!names.count(file.fileLocalName) && Files::Exists(PlaceOf(file)))
        FileChanges::Delete(PlaceOf(file));
    }
    m_wanted = wanted;
    m_newList = answer;
  });
}

// --- The files.

Task ResourceListUpdate::FetchAddress() {
  while (m_address.IsEmpty() && !m_failed) {
    auto request = New<WebRequest>(m_source.addressUrl, ofWebList);
    co_await Until(request);
    if (request->Error().IsEmpty() && IsWebAddress(request->Content())) {
      m_address = request->Content();
    } else if (request->IsBeyondLimits()) {
      m_failed = true;
    } else {
      co_await AskAgain();
    }
  }
}

Task ResourceListUpdate::FetchFiles(int count) {
  for (int i = 0; i < m_wanted.Count(); ++i) {
    if (m_failed) co_return;
    if (IsCurrent(m_wanted[i])) continue;
    LoadingUIMgr::GetInstance()->SetLoadingProgress(i * 0.6f / m_wanted.Count() + 0.3f);
    co_await FetchFile(m_wanted[i], count);
  }
}

Task ResourceListUpdate::FetchFile(ResourceData file, int count) {
  for (int fetchedBefore = m_fetched, refusals = 0; m_fetched == fetchedBefore;) {
    Text fetched = ToText(m_fetchedBytes / 1048576.0, "F1");
    // "Downloading updates..."
    LoadingUIMgr::GetInstance()->setLoadingTips(Str(Lang(10431), fetched, "M(", m_fetched, "/", count, ")"));
    long left = std::lround(m_begin + longest - Clock::SteadyNow());
    if (left <= 0) {
      m_failed = true;
      co_return;
    }
    auto request =
        New<WebRequest>(m_address + file.fileServerName, WebLimits{.seconds = left, .slowest = slowest});
    co_await Until(request);
    int problem = Take(file, request);
    if (!problem) continue;
    // What the server has, but can't be used, won't get better: the old files will do.
    if (request->IsBeyondLimits() || (request->Error().IsEmpty() && ++refusals == mostRefusals)) {
      m_failed = true;
      co_return;
    }
    auto answer = UpdateScreen::Ask(Lang(problem, {file.fileLocalName}), TextDialogType::OneBtn);
    co_await Until(answer);
  }
}

// Answers the number of the text that tells the player what is wrong, or 0.
int ResourceListUpdate::Take(const ResourceData& file, const Ref<WebRequest>& request) {
  Text content = request->Content();
  bool hasCome = request->Error().IsEmpty() && !(content == "null");
  if (hasCome && !file.MD5.IsEmpty()) hasCome = Md5(content) == file.MD5.Lower();
  Text place = PlaceOf(file);
  if (hasCome && Guarded("an updated file", [&] { FileChanges::Write(place, content); })) {
    m_fetchedBytes += content.Size();
    ++m_fetched;
    return 0;
  }
  Text where =
      hasCome ? Str(", file write path: ", place) : Str(", file path: ", m_address, file.fileServerName);
  Xsdk::ZGPlatform::EventReport(Str("update file error(", m_source.isForServer ? "server" : "client", ")"),
                                Str("error: ", request->Error(), " ", content.Sub(0, reportedBytes), where));
  return hasCome ? notSaved : notFetched;
}

// A list that brings no file is asked for again next time.
void ResourceListUpdate::Commit() {
  m_failed = !Guarded("the update", [&] {
    if (m_fetched > 0 && !m_newList.IsNone()) FileChanges::Write(ListPath(m_source.folder), m_newList);
    FileChanges::Commit();
  });
}
