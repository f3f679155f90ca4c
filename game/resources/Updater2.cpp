/*
 * Unpacks the shipped packages first and the patches after them, then records the version reached.
 * Run leads as a coroutine: PrepareFolder decides whether the shipped bundles are due,
 * CopyPackages and AddPatches fill m_waiting, and Unpack works through it one package at a time on
 * a Worker. The worker writes its progress to a shared atomic number, which Update reads. Steps
 * inside Guarded turn an exception into false, and KeepVersion comes last, so a run that fails
 * before it leaves the stored key as it was.
 */
#include "game/resources/Updater2.h"

#include <chrono>
#include <filesystem>

#include "engine/base/Numbers.h"
#include "engine/device/Archive.h"
#include "engine/device/Digest.h"
#include "engine/device/Files.h"
#include "engine/device/Pack.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/device/WebRequest.h"
#include "engine/device/Worker.h"
#include "game/config/TesselConfig.h"
#include "game/core/Coroutiner.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/resources/StreamingAssetUrl.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"

namespace {

// The version of the resources whose bundles are unpacked.
constexpr const char* unpackedKey = "FIRSTSTART";
constexpr int mostPatches = 100000;  // a version that is further away is no honest one
constexpr std::chrono::minutes longestPatch(2);

int NumberInLine(const Text& text, int line) {
  auto number = ParseInt32(text.Split("\n")[line]);
  if (!number) Throw(Str("no number: ", text).String());
  return *number;
}

// After a failed request the content is none, by which CopyPackages knows that a package couldn't
// be read. The variable behind the reference must live until the task is over.
Task ReadPackaged(Text name, Text& content) {
  auto request = New<WebRequest>(StreamingAssetUrl::GetPackagedPath(name, true));
  co_await Until(request);
  content = request->Error().IsEmpty() ? request->Content() : nullptr;
}

// The name alone tells the two kinds apart: bundle0.pkg was shipped, patch_3_.pkg is a patch. The
// time limit, the deletion and the outcome of a failure in Unpack depend on it.
bool IsPatch(const Text& package) {
  return Files::Name(package).Contains("patch");
}

// A patch that has failed isn't tried again until there is another one in its place.
constexpr const char* failedKey = "FailedPatch";
// Compares the stored digest with that of the file that is there now, so a patch with other
// content counts as new. With nothing stored, no file is read.
bool HasFailed(const Text& patch) {
  Text failed = Settings::GetText(failedKey);
  return !failed.IsEmpty() && failed == Md5(Files::Read(patch));
}
void NoteFailure(const Text& patch) {
  Guarded("a patch that has failed", [&] { Settings::SetText(failedKey, Md5(Files::Read(patch))); });
}

// --- On a worker.

using Report = std::function<void(float part)>;

// Each file is the new one or the old one, never a part. Whatever else a pack holds, only bundles are taken.
void UnpackFolder(const std::string& pack, const std::string& folder, const Report& report) {
  FileView view(pack);
  std::vector<PackedFile> files = ReadPack(view);
  std::erase_if(files, [](const PackedFile& file) { return !file.path.starts_with("Bundle/"); });
  // Summed after the filter, so that the parts reach 1: 30 of 120 bytes written report 0.25. If
  // the bundles are all empty, 0 is reported instead of dividing by zero.
  std::size_t total = 0, done = 0;
  for (const PackedFile& file : files) total += file.content.size();
  for (const PackedFile& file : files) {
    std::filesystem::path path = std::filesystem::path(folder) / file.path;
    Files::CreateFolder(path.parent_path().native());
    Files::Write(path.native(), file.content);
    Files::Sync(path.native());
    done += file.content.size();
    report(total ? static_cast<float>(done) / static_cast<float>(total) : 0);
  }
}

// A package holds one pack of the same name. It is unpacked apart, so that nothing else gets in.
void UnpackPackage(const std::string& package, const std::string& folder, const Report& report) {
  // Clears the folder before use, in case an earlier run was cut short, and again on the way out,
  // also when an exception passes through. With an error code, remove_all doesn't throw out of the
  // destructor over a file that it can't remove.
  struct Apart {
    explicit Apart(const std::string& path) : folder(path) {
      std::filesystem::remove_all(folder, error);
      Files::CreateFolder(path);
    }
    ~Apart() { std::filesystem::remove_all(folder, error); }
    std::filesystem::path folder;
    std::error_code error;
  } apart(folder + "/Unpacking");
  std::string pack = apart.folder / (std::filesystem::path(package).stem().native() + ".upk");
  int result = Extract7z(package, apart.folder, [&](std::int64_t done, std::int64_t total) {
    // Extraction fills the first half of the progress and UnpackFolder the second: 30 of 60
    // extracted give 0.25, and half of the bundles written give 0.75.
    if (total > 0) report(0.5f * static_cast<float>(done) / static_cast<float>(total));
  });
  if (result) Throw("the package " + package + " is damaged");
  UnpackFolder(pack, folder, [&](float part) { report(0.5f + 0.5f * part); });
}

}  // namespace

void Updater2::BeginUpdate(Callback<bool> _cb) {
  Coroutiner::GetInstance()->StartCoroutine({this, [=, this] { return Run(_cb); }});
}

// Carries the worker's number to the loading screen, so that the UI is touched from here and not
// from the worker's thread. Outside Unpack there is no number and the bar is left alone.
void Updater2::Update() {
  if (m_progress) LoadingUIMgr::GetInstance()->SetLoadingProgress(*m_progress, true);
}

Task Updater2::Run(Callback<bool> callback) {
  Ref<LoadingUIMgr> screen = LoadingUIMgr::GetInstance();
  screen->ShowLoading(true, true);
  screen->setLoadingTips(Lang(3743));  // "Preparing the data..."
  screen->SetLoadingProgress(0);
  bool isNeeded = false, isRead = true;
  bool isReady = Guarded("the folder of bundles", [&] { isNeeded = PrepareFolder(); });
  // A package that can't be written clears isReady, which ends in callback(false); one that can't
  // be read clears isRead.
  if (isReady && isNeeded) co_await CopyPackages(isRead, isReady);
  if (!isRead) co_return callback(true);  // the game can do without
  // Comes after CopyPackages, so that the patches stand behind the shipped packages in m_waiting
  // and land on top of them. If the list can't be made out, the version stays what it was.
  if (!Guarded("the list of patches", [this] { AddPatches(); })) m_patchVersion = TesselConfig::ResVersion();
  if (m_waiting.Count() > 0) screen->setLoadingTips(Lang(3742));  // "Unpacking the data..."
  bool isUnpacked = isReady;
  if (isUnpacked) co_await Unpack(isUnpacked);
  if (isUnpacked) isUnpacked = Guarded("the version of the bundles", [this] { KeepVersion(); });
  AssetIndexMgr::GetInstance()->Forget();
  callback(isUnpacked);
}

// Whether the bundles that ship with the program are to be unpacked.
bool Updater2::PrepareFolder() {
  TesselConfig::InitConfig();
  bool isThere = Files::Exists(AssetIndexMgr::GetBundleInfoConfig());
  if (isThere && Settings::GetText(unpackedKey) == ResourceUpdateManager::GetInstance()->version)
    return false;
  // The shipped bundles replace what was patched before, so AddPatches has to count from 0 again.
  TesselConfig::SetResVersion(0);
  Files::DeleteFolder(Paths::Persistent() + "/Bundle");
  return true;
}

void Updater2::KeepVersion() {
  TesselConfig::SetResVersion(m_patchVersion);
  Settings::SetText(unpackedKey, ResourceUpdateManager::GetInstance()->version);
  Settings::Flush();
}

// From inside the application's package to where they can be unpacked, if there is room.
Task Updater2::CopyPackages(bool& isRead, bool& hasRoom) {
  int count = 0;
  Text content;
  co_await ReadPackaged("pkgInfo.txt", content);
  isRead = Guarded("pkgInfo.txt", [&] { count = NumberInLine(content, 0); });
  for (int i = 0; i < count && isRead && hasRoom; ++i) {
    LoadingUIMgr::GetInstance()->SetLoadingProgress(static_cast<float>(i) / static_cast<float>(count));
    Text name = Str("bundle", i, ".pkg"), place = Str(Paths::Persistent(), "/", name);
    co_await ReadPackaged(name, content);
    isRead = !content.IsNone();
    // A package that wasn't read isn't written either and leaves hasRoom true, so that Run can
    // tell the two failures apart.
    hasRoom = !isRead || Guarded("a package of bundles", [&] { Files::Write(place, content); });
    if (isRead && hasRoom) m_waiting.Add(place);
  }
  if (!isRead || !hasRoom) DropPackages();
}

// Those that the update has put beside its other files, from the version that was applied last on.
void Updater2::AddPatches() {
  Text folder = StreamingAssetUrl::WriteVersionUrl() + "/";
  Text info = Files::Read(folder + "pkgInfo.txt");
  if (info.IsNone()) return;
  // In 64 bits the difference can't overflow, and the loop over the versions ends even if the last
  // is the greatest int.
  std::int64_t first = TesselConfig::ResVersion(), last = NumberInLine(info, 1);
  if (last - first > mostPatches) Throw(Str("no such version: ", last).String());
  m_patchVersion = static_cast<int>(last);
  if (first == last) return;
  auto patches = List<Text>::New();
  auto add = [&](const Text& name) {
    bool isThere = Files::Exists(folder + name);
    if (isThere) patches.Add(folder + name);
    return isThere;
  };
  // From 3 to 5 this looks for patch_3_.pkg, then for patch_3_0_.pkg, patch_3_1_.pkg and so on up
  // to the first gap, and then does the same for 4 and 5. A version without files is passed over.
  for (std::int64_t version = first; version <= last; ++version) {
    add(Str("patch_", version, "_.pkg"));
    for (int i = 0; add(Str("patch_", version, "_", i, "_.pkg")); ++i) continue;
  }
  // One patch that is known to have failed holds back the whole list, and the version stays at the
  // first.
  if (patches.Find(&HasFailed).IsNone()) {
    m_waiting.AddRange(patches);
  } else {
    m_patchVersion = static_cast<int>(first);
  }
}

Task Updater2::Unpack(bool& isUnpacked) {
  float count = static_cast<float>(m_waiting.Count());
  m_progress = std::make_shared<Progress>(0.f);
  for (int i = 0; i < m_waiting.Count() && isUnpacked; ++i) {
    Text package = m_waiting[i];
    EngineLog(LogLevel::Info, Str("uncompress :", package));
    using Time = std::chrono::steady_clock;
    auto end = IsPatch(package) ? Time::now() + longestPatch : Time::time_point::max();
    // Runs on the worker and holds the number through a shared pointer of its own. Half of the
    // second of four packages gives (1 + 0.5) / 4 = 0.375. The time limit is checked here, so it
    // takes effect at the next report.
    auto report = [i, count, end, progress = m_progress](float part) {
      if (Time::now() > end) Throw("a patch takes too long");
      *progress = (static_cast<float>(i) + part) / count;
    };
    auto worker = New<Worker>([=, path = package.String(), folder = Paths::Persistent().String()] {
      UnpackPackage(path, folder, report);
    });
    co_await Until(worker);
    bool isWhole = worker->Error().IsEmpty();
    if (!isWhole) EngineLog(LogLevel::Error, worker->Error());
    // Must come before the deletion below, because the digest is taken from the file.
    if (!isWhole && IsPatch(package)) NoteFailure(package);
    // A damaged patch is fetched again by the next update; until then the older bundles do.
    if (!isWhole || !IsPatch(package)) Guarded("an unpacked package", [&] { Files::Delete(package); });
    if (isWhole) continue;
    // A failed patch still lets the update succeed, a failed shipped package doesn't. In both
    // cases the remaining packages aren't tried, and the version goes back to the one on record.
    isUnpacked = IsPatch(package);
    m_patchVersion = TesselConfig::ResVersion();
    break;
  }
  m_progress = nullptr;
  if (!isUnpacked) DropPackages();
}

// Removes the copies of the shipped packages to free their room; patches stay where the update has
// put them.
void Updater2::DropPackages() {
  for (const Text& package : m_waiting) {
    if (!IsPatch(package)) Guarded("a package of bundles", [&] { Files::Delete(package); });
  }
  m_waiting.Clear();
}
