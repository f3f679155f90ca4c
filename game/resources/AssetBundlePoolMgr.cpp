/*
 * Loads assets by path, one or a list, through a shared Load that settles the kind, asks
 * GameResourceMgr and hands back the result at once. A single path calls back only with an asset;
 * a list calls back only when it is complete. ABLoadingByESubSys uses the list for the paths of a
 * feature system and passes no callback, just the handler.
 */
#include "game/resources/AssetBundlePoolMgr.h"

#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/resources/AssetBundleLoadPathMap.h"
#include "game/resources/GameResourceMgr.h"

namespace {

// Calls back with the asset, or none, before it returns.
Ref<Shared> Load(const Text& path) {
  Ref<GameResourceMgr> resources = VornCore::GetInstance()->GetResourceMgr();
  auto table = VNLocalDataManager::GetLocalDataMap<AssetBundleLoadPathMap>();
  int listed = table ? table->GetTpyeByPath(path) : -1;
  AssetType type = listed < 0 ? resources->GetAssetType(path) : static_cast<AssetType>(listed);
  Ref<Shared> asset;
  // The lambda writes to a local by reference, which holds only while the call is made before this
  // function returns.
  resources->AnsycGetResourceByPath(path, type,
                                    {resources.Get(), [&](Ref<Shared> found, Values) { asset = found; }});
  if (!asset) {
    EngineLog(LogLevel::Error, Str("  ----AB 资源有问题，请确认下Bundle 资源 ----Path = ", path));
  }
  return asset;
}

}  // namespace

void AssetBundlePoolMgr::GetAssetBundleByPath(Text path, AssetBundlePool::AssetBundlePoolCallback callback,
                                              Values param) {
  if (Ref<Shared> asset = Load(path)) callback(asset, param);
}

void AssetBundlePoolMgr::GetAssetBundlesByPathList(List<Text> pathList,
                                                   AssetBundlePool::AssetBundlePoolCallbackS callback,
                                                   FailureHandler handler, Values param) {
  auto assets = Map<Text, Ref<Shared>>::New();
  bool failed = false;
  for (const Text& path : pathList) {
    if (Ref<Shared> asset = Load(path)) {
      assets.Set(path, asset);
    } else {
      // The loop goes on, so each missing path is logged: with two missing of three, the handler
      // is told twice and the callback isn't called.
      failed = true;
      handler(true);
    }
  }
  if (failed) return;
  handler(true);
  callback(assets, handler, param);
}

void AssetBundlePoolMgr::ABLoadingByESubSys(ESubSys eSubSys, FailureHandler handler) {
  auto table = VNLocalDataManager::GetLocalDataMap<AssetBundleLoadPathMap>();
  if (!table) return handler(true);
  GetAssetBundlesByPathList(table->GetPathListBySubSys(ToInt(eSubSys)), nullptr, handler);
}
