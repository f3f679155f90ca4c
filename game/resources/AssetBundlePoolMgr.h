// AssetBundlePoolMgr: loads the templates of screens and their parts, singly or as a list, as the kinds that
// the table "AssetBundleLoadPathPool" says, and what it lists for a feature system before that is entered:
//
//   pool->GetAssetBundleByPath("SignSys/SignSys", {this, &SignSys::OnPanel}, {day});
//   pool->GetAssetBundlesByPathList({"ShopSys/Panel", "ShopSys/Item"}, {this, &ShopSys::OnTemplates});
//
// Loads are done when the call returns. A missing asset is logged, and then nothing calls back but the
// handler.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Value.h"
#include "game/core/ESubSys.h"

namespace AssetBundlePool {

using FailureHandler =
    Callback<bool>;  // told true when all is done or something failed, perhaps more than once
using AssetBundlePoolCallback = Callback<Ref<Shared>, Values>;
using AssetBundlePoolCallbackS = Callback<Map<Text, Ref<Shared>>, FailureHandler, Values>;  // all, by path

}  // namespace AssetBundlePool

class AssetBundlePoolMgr : public Shared {
 public:
  using FailureHandler = AssetBundlePool::FailureHandler;

  void GetAssetBundleByPath(Text path, AssetBundlePool::AssetBundlePoolCallback callback,
                            Values param = nullptr);
  void GetAssetBundlesByPathList(List<Text> pathList, AssetBundlePool::AssetBundlePoolCallbackS callback,
                                 FailureHandler handler = nullptr, Values param = nullptr);
  void ABLoadingByESubSys(ESubSys eSubSys, FailureHandler handler);

  // What screens say when they close. Nothing is released: assets leave by their own time.
  void ClearAssetBundleByPath(Text) {}
  void ClearAssetBundleByPath(ESubSys) {}
};
