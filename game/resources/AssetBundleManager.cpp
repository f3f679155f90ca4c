/*
 * Finds an asset's bundle through AssetIndexMgr, opens the bundles it depends on and then its own,
 * takes the asset out and closes the latter. m_bundles holds what is open by bundle name, with the
 * time of its last use. Each LoadBundleInmmin asks for a cleanup 0.2 seconds later, which closes
 * the bundles left idle that long or marks them as open for good.
 */
#include "game/resources/AssetBundleManager.h"

#include <limits>

#include "engine/assets/Assets.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "game/config/VNLocalDataManager.h"
#include "game/resources/AssetBundlePermanenceMap.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/resources/BundlePath.h"

namespace {

constexpr double secondsOpen = 0.2;
constexpr double forGood = std::numeric_limits<double>::infinity();

}  // namespace

Text AssetBundleManager::GetRealPath(AssetType type, Text path) {
  return Str(BundlePath::Of(type), path);
}

bool AssetBundleManager::AssetsIsInBundle(AssetType type, Text path) {
  return !AssetIndexMgr::GetInstance()->GetBundleAssetPath(GetRealPath(type, path)).IsEmpty();
}

Ref<Shared> AssetBundleManager::LoadBundleInmmin(Text assetPath, const std::type_info& kind) {
  Ref<Shared> asset;
  if (Ref<Bundle> bundle = LoadBundle(assetPath)) {
    asset = bundle->Load(assetPath, kind);
    bundle->Close(false);
    m_bundles.Remove(AssetIndexMgr::GetInstance()->GetBundleName(assetPath));
  }
  // Needed after a failed load as well, as dependencies may be open by then.
  After(secondsOpen, {this, &AssetBundleManager::InmminInvortCleanBundle});
  return asset;
}

Ref<Bundle> AssetBundleManager::LoadBundle(Text assetPath) {
  Ref<AssetIndexMgr> index = AssetIndexMgr::GetInstance();
  Text bundleName = index->GetBundleName(assetPath);
  if (bundleName.IsEmpty()) {
    EngineLog(LogLevel::Warning, Str("LoadBundle empty! assetPath is ", assetPath));
    return nullptr;
  }
  if (!m_bundles.Contains(bundleName)) {
    for (const Text& name : index->GetBaseDependencies(assetPath)) Open(name, Use::Base);
    for (const Text& name : index->GetNormalDependencies(assetPath)) Open(name, Use::Normal);
  }
  return Open(bundleName, Use::Main);
}

Ref<Bundle> AssetBundleManager::Open(Text bundleName, Use use) {
  if (m_bundles.Contains(bundleName)) {
    Opened& opened = m_bundles[bundleName];
    // Reuse prolongs the stay only of bundles not first opened as Base; those count from their
    // opening. The endless mark must not be replaced by a plain time.
    if (opened.use != Use::Base && opened.lastUse != forGood) opened.lastUse = Clock::UnscaledTime();
    return opened.bundle;
  }
  Text path = AssetIndexMgr::GetInstance()->GetBundlePath(bundleName);
  Ref<Bundle> bundle;
  if (!path.IsEmpty()) bundle = Bundle::Open(Str(Paths::Persistent(), "/Bundle/Android", path));
  // A bundle that didn't open isn't recorded, so the next call tries again.
  if (bundle) m_bundles.Add(bundleName, {bundle, use, Clock::UnscaledTime()});
  return bundle;
}

void AssetBundleManager::InmminInvortCleanBundle() {
  auto permanent = VNLocalDataManager::GetLocalDataMap<AssetBundlePermanenceMap>();
  // Without the extra, 0.1999 measured for 0.2 would keep a bundle open until a later load asks
  // for a cleanup.
  double now = Clock::UnscaledTime() + 0.001;  // both clocks are rounded
  for (const Text& name : m_bundles.Keys()) {
    Opened& opened = m_bundles[name];
    // An endless lastUse makes the difference minus infinity, so such a bundle is passed over
    // here.
    if (now - opened.lastUse < secondsOpen) continue;
    bool isShared = opened.use == Use::Base && (name == "ui_common" || name == "all_shader");
    if (isShared || (permanent && permanent->CheckPerceAB(name))) {
      opened.lastUse = forGood;
    } else {
      opened.bundle->Close(false);
      m_bundles.Remove(name);
    }
  }
}

void AssetBundleManager::ClearBundle() {
  Assets::ReleaseUnused();
  StopAllTasks();
}
