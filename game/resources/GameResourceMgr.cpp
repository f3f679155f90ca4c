/*
 * Finds assets by path and keeps them. A request looks first into m_pathToResourceMap, then into
 * the bundles through AssetBundleManager, then into what ships, and AddToMap stores what was
 * found. Update counts down the assets that have a time limit, while the release methods drop
 * others on demand. Art that changes with events may come from an updated file instead, fetched by
 * a task on m_bundleLoader. Initiate has to run after the tables are loaded, or names don't
 * resolve to paths and assets get no time limit.
 */
#include "game/resources/GameResourceMgr.h"

#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/device/FileChanges.h"
#include "engine/device/Files.h"
#include "engine/device/WebRequest.h"
#include "engine/draw/Material.h"
#include "engine/motion/AnimatorController.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Atlas.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/resources/AssetBundleLoadPathMap.h"
#include "game/resources/AssetBundleManager.h"
#include "game/resources/ResourcePathStore.h"
#include "game/resources/StreamingAssetUrl.h"

// Requests run on a component of their own, since others stop all tasks of theirs.
class WWWBundleLoader : public Component {};

namespace {

// The type under which bundles and shipped assets are asked for an asset. AT_None gives Shared,
// which LoadShipped reads as any kind; kinds not named here, such as AT_Effect, AT_Ui and AT_Pet,
// count as templates.
const std::type_info& KindOf(AssetType type) {
  switch (type) {
    case AssetType::AT_None:
      return typeid(Shared);
    case AssetType::AT_Atlas:
      return typeid(Atlas);
    case AssetType::AT_Texture:
      return typeid(Picture);
    case AssetType::AT_Controller:
      return typeid(AnimatorController);
    case AssetType::AT_Material:
      return typeid(Material);
    case AssetType::AT_Clip:
      return typeid(Clip);
    case AssetType::AT_Audio:
      return typeid(AudioClip);
    default:
      return typeid(GameObject);
  }
}

// What ships with the program. Who takes anything most often means a template.
Ref<Shared> LoadShipped(const Text& path, const std::type_info& kind) {
  Ref<Shared> found = Assets::Load(path, kind == typeid(Shared) ? typeid(GameObject) : kind);
  return found || kind != typeid(Shared) ? found : Assets::Load(path, kind);
}

// With forceAssetBundle "Login/Back.png" is looked up as "Login/Back.assetbundle". An empty answer
// tells the callers that there is no updated file, and they turn to the default.
Text UpdatedFile(const Text& fileName, bool forceAssetBundle) {
  Text name = forceAssetBundle ? Files::ChangeExtension(fileName, "assetbundle") : fileName;
  return StreamingAssetUrl::GetFileReadPathCheckAllDic(name);
}

Ref<Picture> PictureOf(const Ref<WebRequest>& request) {
  Text file = request->Content();
  if (!request->Error().IsEmpty()) return nullptr;
  // The first bytes decide, not the extension: the PNG and JPEG signatures mean a plain picture,
  // and anything else is opened as a bundle whose main asset must be a Picture.
  if (file.StartsWith("\x89PNG") || file.StartsWith("\xFF\xD8")) return Picture::FromBytes(file);
  Ref<Bundle> bundle = Bundle::FromBytes(file);
  return bundle ? Cast<Picture>(bundle->LoadMain(typeid(Picture))) : nullptr;
}

Task ReadText(Text path, Text fileName, Callback<Text, Text> callback) {
  auto request = New<WebRequest>(path);
  co_await Until(request);
  Text content = request->Content();
  if (content.IsNone()) {
    EngineLog(LogLevel::Error, Str("csv ", path, "not found"));
    content = Files::Read(path);
  }
  callback(fileName, content);
}

// The parameters are copies, since the task goes on after its caller has returned. With waitSec 5
// the wait ends once more than 5 seconds of game time have passed, and result may then get an
// unfinished request.
Task Request(Text location, int waitSec, Callback<Ref<WebRequest>> result) {
  auto request = New<WebRequest>(location);
  double start = Clock::GameTime();
  Wait answered =
      Until([=] { return request->IsDone() || (waitSec > 0 && Clock::GameTime() - start > waitSec); });
  co_await answered;
  result(request);
}

}  // namespace

GameResourceMgr::GameResourceMgr() : m_preTime(Clock::GameTime()) {
  Guarded("an update that was cut short", [] { FileChanges::Complete(); });
  Ref<GameObject> loader = GameObject::Create("");
  loader->KeepOverScenes();
  m_bundleLoader = loader->Add<WWWBundleLoader>();
  m_assetBundleMgr = loader->Add<AssetBundleManager>();
}

void GameResourceMgr::Initiate() {
  if (auto store = VNLocalDataManager::GetLocalDataMap<ResourcePathStore>()) {
    // A path "A/Box" is entered as "Box"; of two paths with the same last part, the one that comes
    // later stays.
    for (const Text& path : store->m_paths.Keys()) m_nameToPathDic.Set(Files::Name(path), path);
  }
  m_pathMap = VNLocalDataManager::GetLocalDataMap<AssetBundleLoadPathMap>();
}

// --- Assets.

Text GameResourceMgr::GetPathByName(Text name) const {
  return m_nameToPathDic.Find(name, name);
}

AssetType GameResourceMgr::GetAssetType(Text path) const {
  // One for each folder that the bundles have.
  for (AssetType type :
       {AssetType::AT_Clip, AssetType::AT_Atlas, AssetType::AT_Audio, AssetType::AT_Effect, AssetType::AT_Fxb,
        AssetType::AT_Material, AssetType::AT_Opera, AssetType::AT_Pet, AssetType::AT_Ui}) {
    // The order matters: a path that several kinds have gets the first one in the list.
    if (AssetBundleManager::AssetsIsInBundle(type, path)) return type;
  }
  return AssetType::AT_None;
}

// Runs when the map has no fitting asset. If the bundle gives nothing, what ships is tried next. A
// miss isn't remembered, since AddToMap ignores none, so the next call searches again.
Ref<Shared> GameResourceMgr::Load(Text path, const std::type_info& kind) {
  if (path.IsEmpty()) {
    EngineLog(LogLevel::Error, "Debug  :string.IsNullOrEmpty");
    return nullptr;
  }
  Ref<Shared> found;
  AssetType type = GetAssetType(path);
  if (type != AssetType::AT_None) {
    found = m_assetBundleMgr->LoadBundleInmmin(AssetBundleManager::GetRealPath(type, path), kind);
  }
  if (!found) found = LoadShipped(path, kind);
  AddToMap(found, path);
  return found;
}

void GameResourceMgr::LogMissing(Text name) {
  if (name.IsEmpty()) {
    EngineLog(LogLevel::Error, "Debug  :string.IsNullOrEmpty(resourceName)");
  } else {
    EngineLog(LogLevel::Warning, Str(name, " not founded"));
  }
}

// Unlike Load, it asks the bundles only for the kind that the caller names. callBack is called
// before this returns, also when nothing was found.
void GameResourceMgr::AnsycGetResourceByPath(Text resourceName, AssetType type,
                                             Callback<Ref<Shared>, Values> callBack, Values paras) {
  Text path = GetPathByName(resourceName);
  Ref<Shared> found = GetCatchResByPath<Shared>(path);
  if (!found) {
    if (AssetBundleManager::AssetsIsInBundle(type, path)) {
      found = m_assetBundleMgr->LoadBundleInmmin(AssetBundleManager::GetRealPath(type, path), KindOf(type));
    } else {
      // Shipped sounds lie under "Audio/", but the asset is kept under the path without it, where
      // the next look-up searches.
      found = LoadShipped(type == AssetType::AT_Audio ? Str("Audio/", path) : path, KindOf(type));
    }
    AddToMap(found, path);
  }
  callBack(found, paras);
}

// --- Art that changes with events.

void GameResourceMgr::LoadResCheckUpdate(Text filefullName, Text defaultPath, AssetType type,
                                         Callback<Ref<Shared>> loaded, bool forceAssetBundle) {
  Text path = defaultPath.IsEmpty() ? filefullName : defaultPath;
  // A kept asset answers at once, so an updated file doesn't count until the kept one is dropped.
  if (Ref<Shared> kept = GetCatchResByPath<Shared>(path)) return loaded(kept);
  Text updated = UpdatedFile(filefullName, forceAssetBundle);
  auto loadShipped = [=, this] {
    AnsycGetResourceByPath(path, type, {this, [loaded](Ref<Shared> found, Values) { loaded(found); }});
  };
  if (updated.IsEmpty()) return loadShipped();
  WWWLoadAnsyc(updated, {this, [=, this](Ref<WebRequest> request) {
                           Ref<Shared> main;
                           Guarded("an updated asset", [&] {
                             Ref<Bundle> bundle = Bundle::FromBytes(request->Content());
                             if (!bundle) return;
                             main = bundle->LoadMain(KindOf(type));
                             bundle->Close(false);
                           });
                           if (!main) return loadShipped();  // whoever waits must hear of it
                           AddToMap(main, path);
                           loaded(main);
                         }});
}

void GameResourceMgr::LoadTextureCheckUpdate(Text filefullName, Text defaultPath,
                                             Callback<Ref<Picture>> loaded, bool forceAssetBundle) {
  // An updated file goes before a kept picture here, the reverse of LoadResCheckUpdate, and what
  // it brings isn't added to the map.
  Text updated = UpdatedFile(filefullName, forceAssetBundle);
  if (updated.IsEmpty()) return loaded(GetResourceByPath<Picture>(defaultPath));
  WWWLoadAnsyc(updated, {this, [loaded](Ref<WebRequest> request) {
                           Ref<Picture> picture;
                           Guarded("an updated picture", [&] { picture = PictureOf(request); });
                           loaded(picture);
                         }});
}

void GameResourceMgr::LoadScriptableObject(Text path, Text fileName, Callback<Text, Ref<Shared>> callback) {
  Ref<Bundle> bundle = Bundle::Open(path);
  if (!bundle) EngineLog(LogLevel::Error, Str("assetbundle ", path, "not found"));
  callback(fileName, bundle ? bundle->LoadMain(typeid(Shared)) : nullptr);
}

// --- What is kept.

void GameResourceMgr::AddToMap(Ref<Shared> res, Text resPath) {
  if (!res) return;
  auto row = m_pathMap ? m_pathMap->GetDataByPath(resPath) : nullptr;
  // Setting an asset again restarts its seconds. Without a row, or before Initiate, it gets -1 and
  // stays until it is released.
  m_pathToResourceMap.Set(resPath, {res, row ? row->m_waitSec : -1});
}

// Works at most once a second and takes one off however long the frame was. An asset with 3
// seconds goes to 2, 1 and 0 and is dropped on the third pass; -1 meets neither condition and
// stays.
void GameResourceMgr::Update() {
  if (Clock::GameTime() - m_preTime < 1) return;
  m_preTime = Clock::GameTime();
  for (const Text& path : m_pathToResourceMap.Keys()) {
    int& seconds = m_pathToResourceMap[path].RemainSec;
    if (seconds > 0) --seconds;
    if (seconds == 0) m_pathToResourceMap.Remove(path);
  }
}

void GameResourceMgr::ReleaseResource(Text resourceName) {
  Text path = GetPathByName(resourceName);
  if (m_pathToResourceMap.Find(path).RemainSec == -1) m_pathToResourceMap.Remove(path);
}

void GameResourceMgr::ClearResources(bool clear) {
  if (clear) m_pathToResourceMap.RemoveAll([](auto&, auto& kept) { return kept.RemainSec == -1; });
}

// Takes exact paths, not names, and drops assets whatever time they have left.
void GameResourceMgr::RemoveResPathList(List<Text> paths) {
  if (!paths) return;
  for (const Text& path : paths) m_pathToResourceMap.Remove(path);
}

void GameResourceMgr::ForceClearRes(List<Text> names) {
  for (const Text& name : names) m_pathToResourceMap.Remove(GetPathByName(name));
  // Comes after the removals, as assets that the map still holds are in use.
  Assets::ReleaseUnused();
}

void GameResourceMgr::ForceClearAll() {
  m_pathToResourceMap.Clear();
  ClearAllBundle();
}

// Leaves m_pathToResourceMap as it is, so kept assets are still found; ForceClearAll empties both.
void GameResourceMgr::ClearAllBundle() {
  m_assetBundleMgr->ClearBundle();
}

// --- Files and addresses.

void GameResourceMgr::LoadText(Text textPath, Text fileName, Callback<Text, Text> loadTextDelegate) {
  VornCore::GetInstance()->StartMyCoroutine(
      {this, [=] { return ReadText(textPath, fileName, loadTextDelegate); }});
}

void GameResourceMgr::WWWLoadAnsyc(Text path, Callback<Ref<WebRequest>> result) {
  WWWLoadAnsycWithWaitSec(path, 0, result);
}

void GameResourceMgr::WWWLoadAnsycWithWaitSec(Text path, int waitSec, Callback<Ref<WebRequest>> result) {
  m_bundleLoader->StartTask({this, [=] { return Request(path, waitSec, result); }});
}
