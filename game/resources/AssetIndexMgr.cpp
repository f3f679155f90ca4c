/*
 * Reads a protobuf index into two maps, assets by path and bundle types by name, both with
 * lower-case keys, and answers questions about assets and bundles from them. Such a question first
 * calls InitBundleData, which does nothing until isUpdate is set and then reads only once until
 * Forget. When reading fails it empties both maps, so that no answer rests on half an index.
 */
#include "game/resources/AssetIndexMgr.h"

#include "engine/base/Bytes.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace {

const Text indexPath = "/Bundle/Android/Update/bundleinfo.bytes";

BundleType ReadType(const ProtobufReader& message) {
  std::int64_t type = message.Number();
  // PathOf uses the type as an index into its folders, so a number outside 1 to 8 must not get
  // through; throwing here gives up the whole index.
  if (type < ToInt(BundleType::SCENE) || type > ToInt(BundleType::COMMON)) {
    Throw(Str("a bundle of the type ", type).String());
  }
  return static_cast<BundleType>(type);
}

}  // namespace

Text AssetIndexMgr::GetBundleInfoConfig() {
  return Paths::Persistent() + indexPath;
}

Text AssetIndexMgr::PathOf(Text bundleName, BundleType type) {
  // Indexed by BundleType, with an empty slot for 0: UI is 4, so "shop" becomes "/UI/shop.bundle".
  static constexpr const char* folders[] = {"",        "/Scene/", "/Effect/",   "/Model/", "/UI/",
                                            "/Sound/", "/Bytes/", "/Material/", "/Common/"};
  return Str(folders[ToInt(type)], bundleName, ".bundle");
}

void AssetIndexMgr::InitBundleData() {
  if (m_bInited || !isUpdate) return;
  // Set before reading, so that a missing or damaged file isn't tried again with each question;
  // Forget allows another try.
  m_bInited = true;
  Text index = Files::Read(GetBundleInfoConfig());
  if (index.IsNone()) index = Files::Read(Paths::Packaged() + indexPath);
  if (index.IsNone()) return;
  if (!Guarded("the index of bundles", [&] { Read(index); })) Clear();
}

void AssetIndexMgr::Forget() {
  m_bInited = false;
  Clear();
}

void AssetIndexMgr::Clear() {
  m_assetsInfo.Clear();
  m_bundlesInfo.Clear();
}

void AssetIndexMgr::Read(std::string_view index) {
  for (ProtobufReader table(index); table.Next();) {
    if (table.Field() == 1) {
      AssetData asset = ReadAsset(table.Bytes());
      Text path = asset.assetPath.Lower();
      if (m_assetsInfo.Contains(path)) continue;  // the first counts
      m_assetsInfo.Add(path, asset);
    } else if (table.Field() == 2) {
      Text name;
      // Stays 0 when the message gives no type; GetBundlePath then treats the bundle as unknown.
      BundleType type = BundleType();
      for (ProtobufReader bundle(table.Bytes()); bundle.Next();) {
        if (bundle.Field() == 1) name = bundle.Bytes();
        if (bundle.Field() == 5) type = ReadType(bundle);
      }
      if (!m_bundlesInfo.Contains(name.Lower())) m_bundlesInfo.Add(name.Lower(), type);
    }
  }
}

AssetIndexMgr::AssetData AssetIndexMgr::ReadAsset(std::string_view message) {
  AssetData asset;
  // Replaces the default COMMON with 0, which makes GetBundleName answer "" even if a bundle is
  // named.
  asset.bundleType = BundleType();  // unless it tells
  for (ProtobufReader field(message); field.Next();) {
    switch (field.Field()) {
      case 1:
        asset.assetPath = field.Bytes();
        break;
      case 2:
        asset.bundleName = field.Bytes();
        break;
      case 3:
        asset.bundleType = ReadType(field);
        break;
      case 4:
        asset.normalDependencies.Add(field.Bytes());
        break;
      case 5:
        asset.baseDependencies.Add(field.Bytes());
        break;
    }
  }
  return asset;
}

// --- Questions.

const AssetIndexMgr::AssetData& AssetIndexMgr::Find(Text assetPath) {
  // Its type is COMMON, so GetBundleType gives COMMON for an unknown path; only the empty name and
  // path tell that it is unknown.
  static const AssetData unknown;
  InitBundleData();
  Text path = assetPath.Lower();
  return m_assetsInfo.Contains(path) ? m_assetsInfo[path] : unknown;
}

Text AssetIndexMgr::GetBundleAssetPath(Text name) {
  return Find(name).assetPath;
}
Text AssetIndexMgr::GetBundleName(Text assetPath) {
  const AssetData& asset = Find(assetPath);
  return asset.bundleType == BundleType() ? "" : asset.bundleName;
}
BundleType AssetIndexMgr::GetBundleType(Text assetPath) {
  return Find(assetPath).bundleType;
}
List<Text> AssetIndexMgr::GetBaseDependencies(Text assetPath) {
  return Find(assetPath).baseDependencies;
}
List<Text> AssetIndexMgr::GetNormalDependencies(Text assetPath) {
  return Find(assetPath).normalDependencies;
}

// These are the keys, so in lower case, unlike what GetBundleAssetPath gives.
List<Text> AssetIndexMgr::GetAssetPaths() {
  InitBundleData();
  return m_assetsInfo.Keys();
}

Text AssetIndexMgr::GetBundlePath(Text bundleName) {
  InitBundleData();
  BundleType type = m_bundlesInfo.Find(bundleName.Lower());
  if (type == BundleType() || !Files::StaysInside(bundleName)) return "";
  return PathOf(bundleName, type);
}
