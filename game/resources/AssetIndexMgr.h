// AssetIndexMgr: which asset lies in which bundle, which other bundles it needs, and where their files are,
// from "bundleinfo.bytes". It is read once, by the first question after the update; until then, and when the
// file is missing or damaged, no asset is in a bundle. Letter case doesn't matter in questions.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Map.h"
#include "game/core/TheOne.h"

// What a bundle holds, which decides its folder.
ENUM(BundleType, std::int32_t, SCENE = 1, EFFECT = 2, MODEL = 3, UI = 4, SOUND = 5, BYTES = 6, MATERIAL = 7,
     COMMON = 8)

class AssetIndexMgr : public Shared, public LastingSingle<AssetIndexMgr> {
 public:
  static Text GetBundleInfoConfig();                     // the path of the index
  static Text PathOf(Text bundleName, BundleType type);  // "/UI/name.bundle", below the folder of bundles

  void InitBundleData();               // questions do it, too
  void Read(std::string_view index);   // adds what it tells; throws for a damaged one
  void Forget();                       // the files have changed: the next question reads them again
  Text GetBundleAssetPath(Text name);  // as it is written in the index; "" when it isn't there
  Text GetBundleName(Text assetPath);  // "" when it is in none
  BundleType GetBundleType(Text assetPath);
  List<Text> GetBaseDependencies(Text assetPath);  // names of bundles
  List<Text> GetNormalDependencies(Text assetPath);
  Text GetBundlePath(Text bundleName);  // "" for an unknown one
  List<Text> GetAssetPaths();

  bool isUpdate = false;  // the update is over

 private:
  struct AssetData {
    Text assetPath = "", bundleName = "";
    BundleType bundleType = BundleType::COMMON;
    List<Text> normalDependencies = List<Text>::New(), baseDependencies = List<Text>::New();
  };
  void Clear();
  static AssetData ReadAsset(std::string_view message);
  const AssetData& Find(Text assetPath);

  Map<Text, AssetData> m_assetsInfo = Map<Text, AssetData>::New();
  Map<Text, BundleType> m_bundlesInfo = Map<Text, BundleType>::New();
  bool m_bInited = false;
};
