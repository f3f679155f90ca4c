/*
 * Runs the updates as coroutines that share one m_finishCall. UpdateAtStart loads the tables,
 * reads the version, prepares its folders, reads the list of servers that is here, asks for a
 * newer one and then updates the files; StartServerUpdate does that last step for a group of
 * servers. Unless the program quits, both end in FinishCall, directly or through GiveUp, which
 * also turns later file updates off. Each start replaces the callback, so the step before must
 * have ended or been stopped. StreamingAssetUrl holds the folders and has to be set before paths
 * are asked of it.
 */
#include "game/resources/ResourceUpdateManager.h"

#include <limits>

#include "engine/base/Xml.h"
#include "engine/device/Application.h"
#include "engine/device/Digest.h"
#include "engine/device/Files.h"
#include "engine/device/KeptFile.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/device/WebRequest.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Coroutiner.h"
#include "game/core/SessionRecords.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/login/ServerTables.h"
#include "game/login/ZGPlatform.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/resources/ServerConfigLoader.h"
#include "game/resources/StreamingAssetUrl.h"
#include "game/resources/UpdateScreen.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"

namespace {

constexpr int secondsForServerList = 10;
constexpr int retriesForServerList = 2;
const Text serverListName = "net_config.json";

// --- What the update servers are told.

Text Phone() {
  // The editor counts as a PC, and a platform without a case of its own as Android.
  switch (Paths::Platform()) {
    case PlatformKind::iOS:
      return "phone=ios";
    case PlatformKind::Windows:
    case PlatformKind::Editor:
      return "phone=pc";
    default:
      return "phone=android";
  }
}

Text Language() {
  return Str("lang=", Xsdk::ZGPlatform::GetSystemLanguageStr());
}

// An endpoint ends where its parameters begin.
Text Url(ENetServerLocation location, const List<Text>& parameters) {
  // Nothing is put between the two: "phone=pc" and "version=3" become "phone=pc&version=3" right
  // behind the endpoint.
  return Str(NetServerLocation::GetUrl(location), Join(parameters, "&"));
}

// --- Files.

template <class Test>
void DeleteFoldersIn(const Text& parent, const Test& isOld) {
  // The test sees bare folder names; the parent is put in front only for deleting.
  for (const Text& name : Files::FoldersIn(parent).FindAll(isOld))
    Files::DeleteFolder(Str(parent, "/", name));
}

// Of the version before, and nothing that only looks like it: players keep things of their own beside it.
void DeleteLastVersion(const Text& version) {
  constexpr const char* known = "VersionFolder";
  Text root = Paths::Persistent(), last = Settings::GetText(known);
  if (last == version) return;
  // With nothing noted yet there is nothing to delete, and the version is only written down.
  if (!last.IsEmpty()) {
    Files::DeleteFolder(Files::Inside(root, last));
    for (const Text& file : Files::FilesIn(root)) {
      if (VNLocalDataManager::IsEarliestFile(file)) Files::Delete(Str(root, "/", file));
    }
  }
  // Noted after the deleting: if that throws, the old name stays in the settings and the next
  // start tries again.
  Settings::SetText(known, version);
  Settings::Flush();
}

// Answers null for an empty text and for whatever throws on the way, so callers have one case to
// check.
Ref<NetConfigData> ParseServerList(const Text& json) {
  constexpr std::ptrdiff_t most = 5'000;  // counted before each takes a thousand times its text
  Ref<NetConfigData> list;
  Guarded("the list of servers", [&] {
    // Each object opens with a brace, so the braces are at least as many as the servers: 5,000
    // pass, 5,001 throw before anything is built.
    if (std::count(json.View().begin(), json.View().end(), '{') > most) Throw("too many servers");
    if (json.IsEmpty()) return;
    auto read = FromJson<NetConfigData>(json);
    // A list may be absent altogether, but one null entry in it refuses the whole answer, so later
    // loops needn't check each server.
    auto isWhole = [](const auto& all) { return !all || !all.Contains(nullptr); };
    if (!isWhole(read->TLGateList) || !isWhole(read->LumoGateList) || !isWhole(read->GuestGateList) ||
        !isWhole(read->StateInfoList))
      Throw("a server is missing");
    list = read;
  });
  return list;
}

// A new list that names no server isn't one.
Ref<NetConfigData> ParseNewServerList(const Text& json) {
  Ref<NetConfigData> list = ParseServerList(json);
  // One server in one of the three gate lists is enough; StateInfoList alone doesn't count.
  bool hasServers =
      list && (list->TLGateList.Count() || list->LumoGateList.Count() || list->GuestGateList.Count());
  return hasServers ? list : nullptr;
}

// An update may have brought it, too.
KeptFile KeptServerList() {
  // Made anew for each use, so its path follows the version folder set by then; ReadVersion must
  // have run. The copy that ships is read each time, too, even when the list is only to be
  // written.
  return {StreamingAssetUrl::GetPersistentVersionPath(serverListName, false),
          [](const std::string& json, bool) { return static_cast<bool>(ParseNewServerList(json)); },
          ServerConfigLoader::LoadBytesFile(StreamingAssetUrl::GetClientDataPath(serverListName, false))};
}

}  // namespace

void ResourceUpdateManager::FinishCall() {
  // Emptied before it runs, so a callback that starts the next step can set m_finishCall anew
  // without losing it afterwards.
  std::exchange(m_finishCall, nullptr)();
  AssetIndexMgr::GetInstance()->isUpdate = true;
}

// Whoever waits goes on with the files that are here.
void ResourceUpdateManager::GiveUp() {
  // Stays set, so StartServerUpdate finishes at once from here on.
  m_skipCheckDown = true;
  FinishCall();
}

// --- The update at the start.

void ResourceUpdateManager::StartConfigLoadAndCheckUpdate(Callback<> finishCall) {
  m_finishCall = finishCall;
  // Gives the first request for the list its time limit again.
  m_useSpecialPort = false;
  Coroutiner::GetInstance()->StartCoroutine({this, &ResourceUpdateManager::UpdateAtStart});
}

Task ResourceUpdateManager::UpdateAtStart() {
  LoadingUIMgr::GetInstance()->ShowLoading(true);
  UpdateScreen::Show(Lang(10424), 0.05f);  // "Loading the game..."
  // Cleared before loading starts, as a flag left from an earlier run would end the wait below at
  // once.
  m_tablesLoaded = false;
  VNLocalDataManager::GetInstance()->LoadStartConfig({this, [this] { m_tablesLoaded = true; }});
  Wait tables = Until([this] { return m_tablesLoaded; });
  co_await tables;

  // Comes before all that asks for the version's folder, which it sets: the write folder, the kept
  // list of servers and the source of the files.
  ReadVersion();
  // Without a version the folder would be the persistent one itself, and PrepareFolders would
  // delete all folders in it but the language's.
  bool isReady = version.IsEmpty() || Guarded("the folders of the version", [this] { PrepareFolders(); });
  if (isReady) ServerConfigLoader::SetReadFilePath(StreamingAssetUrl::WriteVersionUrl() + "/");
  UpdateScreen::Show(Lang(10425), 0.05f);  // "Looking for updates..."
  co_await ReadServerList();
  // Only now, as whoever goes on needs a list of servers even if the folders couldn't be made.
  if (!isReady) co_return GiveUp();
  // Turns false only when a new list came and couldn't be written; no answer, or no newer list, is
  // no reason to give up.
  bool isSaved = true;
  co_await FetchServerList(isSaved);
  if (!isSaved) co_return GiveUp();
  co_await UpdateFiles(SourceAtStart());
}

ResourceListUpdate::Source ResourceUpdateManager::SourceAtStart() const {
  List<Text> parameters = {Phone(), Str("version=", version), Language()};
  return {StreamingAssetUrl::WriteVersionUrl(), Url(ENetServerLocation::ClientConfig, parameters),
          Url(ENetServerLocation::ClientFileUrl, parameters), false};
}

ResourceListUpdate::Source ResourceUpdateManager::SourceForServer() const {
  Text server = Str("serverid=", m_serverId);
  return {StreamingAssetUrl::WriteServerUrl(), Url(ENetServerLocation::ServerConfig, {Phone(), server}),
          Url(ENetServerLocation::SeverFileUrl, {Phone(), Str("version=", version), Language(), server}),
          true};
}

Task ResourceUpdateManager::UpdateFiles(ResourceListUpdate::Source source) {
  auto update = New<ResourceListUpdate>(source);
  co_await update->Run();
  // Both updates come through here and take exactly one of the two ways out, so the callback runs
  // once.
  if (update->HasFailed()) co_return GiveUp();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  FinishCall();
}

void ResourceUpdateManager::ReadVersion() {
  // Cleared first, so whatever throws while reading leaves "" and not a version from before.
  version = "";
  Guarded("version_config.xml", [this] {
    Text file =
        ServerConfigLoader::LoadBytesFile(StreamingAssetUrl::GetLocalDataPath("version_config.xml", false));
    XmlElement root = ParseXml(file, "version_config.xml");
    if (root.isSelfClosed) Throw("the root element is empty");
    version = root.Attribute("version_str");
  });
  StreamingAssetUrl::SetVersionUrl(version, Xsdk::ZGPlatform::GetSystemLanguageStr());
}

// Makes room for this version and language, and removes what others have left.
void ResourceUpdateManager::PrepareFolders() {
  Text root = Paths::Persistent(), ours = Str(root, "/", version),
       language = Xsdk::ZGPlatform::GetSystemLanguageStr();
  // Not guarded here: a failure reaches UpdateAtStart, which then gives up. The clean-ups below
  // are guarded one by one, since old files left behind don't hinder the update.
  Files::CreateFolder(ours);
  Guarded("the last version", [&] { DeleteLastVersion(version); });
  // Missing for a new version as well as for a new language; on later starts it is there, and the
  // unpacked bundle stays.
  if (!Files::FolderExists(Str(ours, "/", language))) {
    Files::CreateFolder(Str(ours, "/", language));
    Files::DeleteFolder(Str(root, "/Bundle"));  // to be unpacked again
  }
  Guarded("other languages",
          [&] { DeleteFoldersIn(ours, [&](const Text& name) { return name != language; }); });
}

// --- The list of servers: the one that is here, then a newer one.

Task ResourceUpdateManager::ReadServerList() {
  for (int retries = 0;; ++retries) {
    Text list = KeptServerList().Read();
    if (!list.IsEmpty()) co_return TakeLocalServerList(list);
    auto answer = UpdateScreen::Ask(Lang(10428), TextDialogType::TwoBtn);  // "The list of servers can't..."
    co_await Until(answer);
    // Yes reads again after the first and the second question; after the third, with retries at 2,
    // it quits just as No does.
    if (answer->IsYes() && retries < retriesForServerList) continue;
    World::Quit();
    // Never comes true: it keeps UpdateAtStart from going on without a list while the program
    // closes.
    Wait forGood = Until([] { return false; });
    co_await forGood;
  }
}

void ResourceUpdateManager::TakeLocalServerList(const Text& list) {
  m_netConfigData = ParseServerList(list);
  // The list's own md5, or the digest of its text if it can't be parsed; an empty md5 becomes
  // "-1", the value the field starts with.
  m_netConfigMD5 = m_netConfigData ? m_netConfigData->md5 : Md5(list);
  if (m_netConfigMD5.IsEmpty()) m_netConfigMD5 = "-1";
  if (m_netConfigData) return;
  // An empty list stands in for a broken one, so m_netConfigData isn't null once this has run.
  m_netConfigData = New<NetConfigData>();
  Xsdk::ZGPlatform::EventReport("net_config parse failed", Str("content:", list));
}

Text ResourceUpdateManager::ServerListUrl() const {
  return Url(ENetServerLocation::NetConfig, {Str("channelId=", Xsdk::ZGPlatform::GetChannelIDStr()),
                                             Str("gameId=", Xsdk::ZGPlatform::GetGameIDStr()), Phone(),
                                             Str("version=", version), Str("md5=", m_netConfigMD5)});
}

// The answer is none when the server has none, or none in time.
Task ResourceUpdateManager::AskForServerList(Text& answer) {
  auto request = New<WebRequest>(ServerListUrl(), ofWebList);
  // A request begun at 3 is given up after 13; with m_useSpecialPort set only its own end counts.
  double end =
      m_useSpecialPort ? std::numeric_limits<double>::infinity() : Clock::GameTime() + secondsForServerList;
  Wait answered = Until([=] { return request->IsDone() || Clock::GameTime() > end; });
  co_await answered;
  // Asked again because the wait also ends when time runs out. Otherwise the answer stays as the
  // caller passed it, which is empty.
  if (request->IsDone() && request->Error().IsEmpty()) answer = request->Content();
}

Task ResourceUpdateManager::FetchServerList(bool& isSaved) {
  for (;;) {
    Text answer;
    co_await AskForServerList(answer);
    // The word itself, not an empty text: the list that is here stays, and there is no second try.
    if (answer == "null") co_return;
    if (Ref<NetConfigData> list = ParseNewServerList(answer)) {
      // Taken before it is saved, so the new list holds for this run even if writing fails.
      m_netConfigData = list;
      m_netConfigMD5 = list->md5;
      isSaved = Guarded("the list of servers", [&] { KeptServerList().Write(answer.View()); });
      co_return;
    }
    // The first failure sets the flag and asks once more, now without a time limit; the second
    // finds it set and ends.
    if (std::exchange(m_useSpecialPort, true)) co_return;  // the one that is here will do
  }
}

void ResourceUpdateManager::NoWarningDownNetConfig(Callback<> downNewCall) {
  Coroutiner::GetInstance()->StartCoroutine({this, [=, this] { return RefreshServerList(downNewCall); }});
}

Task ResourceUpdateManager::RefreshServerList(Callback<> downNewCall) {
  Text answer;
  co_await AskForServerList(answer);
  if (answer.IsEmpty() || answer == "null") {
    // The next request then waits as long as it takes.
    m_useSpecialPort = true;
    co_return;
  }
  Ref<NetConfigData> list = ParseNewServerList(answer);
  if (!list) co_return;
  m_netConfigMD5 = Md5(answer);
  // The core gets the new list directly; the one from the start is dropped so that it can't be
  // taken in its place.
  m_netConfigData = nullptr;
  VornCore::GetInstance()->GetDataMgr()->configData = list;
  // A failed save doesn't keep downNewCall from running, as the list is already in use.
  Guarded("the list of servers", [&] { KeptServerList().Write(answer.View()); });
  downNewCall();
}

// --- The files for a group of servers.

void ResourceUpdateManager::StartServerUpdate(Callback<> finishCall) {
  // Left running, the old task would end by calling the callback set below, before the new update
  // is done.
  Coroutiner::GetInstance()->DeleteCoroutine(m_serverUpdate);  // of a login that came to nothing
  m_finishCall = finishCall;
  // Makes GetClientOrSeverReLoadList read the list of the group chosen now.
  m_specialServerReLoadResList = nullptr;
  StreamingAssetUrl::SetSeverUrl(m_serverId);  // what another group has doesn't count, come what may
  // For a group below 0 WriteServerUrl answers the persistent folder itself, so the creating and
  // deleting below must not be reached.
  if (m_skipCheckDown || m_serverId < 0) return FinishCall();
  Text folder = StreamingAssetUrl::WriteServerUrl();
  if (!Guarded("the folder of the servers", [&] { Files::CreateFolder(folder); })) return GiveUp();
  Guarded("folders of other servers", [&] {
    DeleteFoldersIn(Paths::Persistent(), [&](const Text& name) {
      // Only folders of server groups match, so those of versions stay. For group 7,
      // server________3 goes and server________7 stays.
      return name.Contains(StreamingAssetUrl::ServerPre) && !(name == Files::Name(folder));
    });
  });
  m_serverUpdate =
      Coroutiner::GetInstance()->StartCoroutine({this, [this] { return UpdateFiles(SourceForServer()); }});
}

void ResourceUpdateManager::GetClientOrSeverReLoadList(bool isServer, Callback<List<Text>> result) {
  // Read once for each StartServerUpdate. A file that isn't there gives an empty list, which is
  // kept; one that can't be read as a list leaves none, so the next call tries again.
  if (!m_specialServerReLoadResList) {
    Text saved = Files::Read(ResourceListUpdate::ListPath(StreamingAssetUrl::WriteServerUrl()));
    Guarded("the saved list of files", [&] {
      m_specialServerReLoadResList =
          saved.IsNone() ? List<ResourceData>::New() : ResourceData::ReadList(saved);
    });
  }
  List<Text> names = List<Text>::New();
  for (const ResourceData& file :
       m_specialServerReLoadResList ? m_specialServerReLoadResList : List<ResourceData>::New()) {
    Text name = file.fileLocalName;
    // With isServer true the client's tables are skipped and the native library's files remain;
    // with false it is the other way round.
    if (VNLocalDataManager::IsClientReLoadFile(name) == isServer) continue;
    // The saved list still names what was withdrawn since.
    if (Files::Exists(StreamingAssetUrl::GetPersistentServerPath(name, false))) names.Add(name);
  }
  // Runs before this method returns, with an empty list if there is nothing to load again.
  result(names);
}

// --- A newer application package.

void ResourceUpdateManager::CheckNeedDownLoadApk(Callback<> finshCall) {
  m_finishCall = finshCall;
  // When the platform has been asked, the callback waits for GetApkDownUrlWWWFinish; when it
  // wasn't, or asking failed, it runs right away.
  bool isAsked = !m_skipCheckApkDownload &&
                 Guarded("asking for a newer package", [] { Xsdk::ZGPlatform::CheckUpdate(); });
  if (!isAsked) FinishCall();
}

// An empty result means no answer, with the reason in msg; "0" means no newer package. Otherwise
// msg is the package's address, and "2" makes it a must.
void ResourceUpdateManager::GetApkDownUrlWWWFinish(Text result, Text msg) {
  if (result.IsEmpty()) {
    EngineLog(LogLevel::Error, Str("no answer about a newer package: ", msg));
    GiveUp();
  } else if (result == "0") {
    FinishCall();
  } else if (!Guarded("offering a newer package", [&] { OfferPackage(msg, result == "2"); })) {
    FinishCall();
  }
}

void ResourceUpdateManager::OfferPackage(Text url, bool isForced) {
  // FinishCall runs only when an offer that isn't forced is turned down. After opening the
  // address, or refusing a forced package, nobody goes on.
  auto answered = [=, this](DialogEventType button, Value) {
    if (button == DialogEventType::RightBtn) return Application::OpenUrl(url);
    if (isForced) return;
    m_skipCheckApkDownload = true;
    FinishCall();
  };
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  // "There is a new version. Update now?"
  dialogs->ShowTextDialog(Lang(10436), false, {this, answered}, TextDialogType::TwoBtn, UpdateScreen::depth);
  dialogs->SetTextTwoBtnName(Lang(3677), Lang(3678));         // "No", "Go on"
  dialogs->SetTextBottomConent(isForced ? "" : Lang(10437));  // "You can also go on playing without it."
  VornCore::GetInstance()->ShowConnectGO(false);
}
