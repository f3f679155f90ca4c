// AssetBundleManager: takes assets out of the bundles that were downloaded or unpacked, each with the bundles
// that it depends on. All of it happens within the call. An asset's own bundle is closed at once; those it
// depends on stay open for a moment, so that the assets of one screen share them. What was taken stays.
//
// Features load through GameResourceMgr, which falls back on what ships with the program.
#pragma once

#include "engine/assets/Bundle.h"
#include "engine/base/Value.h"
#include "engine/scene/Component.h"
#include "game/resources/AssetType.h"

class AssetBundleManager : public Component {
 public:
  using BundleLoadedCallback =
      Callback<Ref<Shared>, Values>;  // the asset or none, and the caller's parameters

  static Text GetRealPath(AssetType type, Text path);  // as the bundles know it
  static bool AssetsIsInBundle(AssetType type, Text path);

  Ref<Shared> LoadBundleInmmin(Text assetPath,
                               const std::type_info& kind = typeid(Shared));  // by its real path
  void ClearBundle();  // lets go of the assets that nobody uses, and ends this component's tasks

 private:
  enum class Use { Base, Normal, Main };
  struct Opened {
    Ref<Bundle> bundle;
    Use use = Use::Main;
    double lastUse = 0;  // endless: it stays open for good
  };

  Ref<Bundle> LoadBundle(Text assetPath);
  Ref<Bundle> Open(Text bundleName, Use use);
  void InmminInvortCleanBundle();

  Map<Text, Opened> m_bundles = Map<Text, Opened>::New();
};
