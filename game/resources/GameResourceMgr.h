// GameResourceMgr: the way to every asset. A path ("DailyTaskSys/DailyTaskBox") becomes a template, a
// material, a picture, a clip, an atlas or a sound:
//
//   auto resources = VornCore::GetInstance()->GetResourceMgr();
//   auto box = resources->GetResourceByPath<GameObject>("DailyTaskSys/DailyTaskBox");
//   resources->AnsycGetResourceByPath("SkillIcon/1024", AssetType::AT_Material, {this, &SkillUI::OnIcon});
//
// What callers can count on: these loads are done, and have called back, when the call returns; what is found
// nowhere is none. Downloaded bundles win over what ships with the program. A loaded asset is kept until the
// next change of feature system, or for the seconds that the table "AssetBundleLoadPathPool" gives it. Only
// LoadText, the WWW requests and updated loose files answer in a later frame.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Value.h"
#include "game/resources/AssetType.h"

class AssetBundleLoadPathMap;
class AssetBundleManager;
class Picture;
class WebRequest;
class WWWBundleLoader;

class GameResourceMgr : public Shared {
 public:
  GameResourceMgr();
  void Initiate();  // once the tables are there: the names of paths, and how long assets are kept
  void Update();    // each frame

  // --- Assets by path, and by name: the last part of a path that the table "ResoucesStore" lists.
  template <class T>
  Ref<T> GetResourceByPath(Text resourcePath) {
    Ref<T> kept = GetCatchResByPath<T>(resourcePath);
    return kept ? kept : Cast<T>(Load(resourcePath, typeid(T)));
  }
  template <class T>
  Ref<T> GetResourceByName(Text resourceName) {
    Ref<T> found = resourceName.IsEmpty() ? nullptr : GetResourceByPath<T>(GetPathByName(resourceName));
    if (!found) LogMissing(resourceName);
    return found;
  }
  template <class T>
  Ref<T> GetCatchResByPath(Text resourcePath) const {  // only what is kept already
    return Cast<T>(m_pathToResourceMap.Find(resourcePath).Res);
  }
  // callBack(asset or none, paras); name or path.
  void AnsycGetResourceByPath(Text resourceName, AssetType type, Callback<Ref<Shared>, Values> callBack,
                              Values paras = nullptr);
  Text GetPathByName(Text name) const;      // itself when it isn't listed
  AssetType GetAssetType(Text path) const;  // as which kind the bundles have it; AT_None when they don't

  // --- Art that changes with events: a downloaded file of that name wins and answers in a later frame, else
  // defaultPath is loaded as above. forceAssetBundle looks for the name with the extension "assetbundle". One
  // that is damaged gives way to what ships.
  void LoadResCheckUpdate(Text filefullName, Text defaultPath, AssetType type, Callback<Ref<Shared>> loaded,
                          bool forceAssetBundle);
  void LoadTextureCheckUpdate(Text filefullName, Text defaultPath, Callback<Ref<Picture>> loaded,
                              bool forceAssetBundle);
  void LoadScriptableObject(Text path, Text fileName, Callback<Text, Ref<Shared>> callback);

  // --- What is kept. ReleaseResource and ClearResources leave assets alone that are kept for some seconds.
  void AddToMap(Ref<Shared> res, Text resPath);
  void AddResourceByPath(Text path, Ref<Shared> res) { AddToMap(res, path); }
  void AddResourceByName(Text resName, Ref<Shared> res) { AddToMap(res, GetPathByName(resName)); }
  void ReleaseResource(Text resourceName);
  void ClearResources(bool clear);  // false does nothing
  void RemoveResPathList(List<Text> paths);
  void ForceClearRes(List<Text> names);
  void ForceClearAll();
  void ClearAllBundle();

  // --- Whole files and addresses, read in the background: "file:///...", "jar:file://...", "http://...".
  // (fileName, content), the content none when there is no such file.
  void LoadText(Text textPath, Text fileName, Callback<Text, Text> loadTextDelegate);
  void WWWLoadAnsyc(Text path, Callback<Ref<WebRequest>> result);
  // Answers after so many seconds at the latest, then with the unfinished request; below 1 there is no limit.
  void WWWLoadAnsycWithWaitSec(Text path, int waitSec, Callback<Ref<WebRequest>> result);

 private:
  struct ResourceInfo {
    Ref<Shared> Res;
    int RemainSec = -1;  // -1: until it is released
  };

  Ref<Shared> Load(Text path, const std::type_info& kind);
  static void LogMissing(Text name);

  Ref<WWWBundleLoader> m_bundleLoader;
  Ref<AssetBundleManager> m_assetBundleMgr;
  Map<Text, Text> m_nameToPathDic = Map<Text, Text>::New();
  Map<Text, ResourceInfo> m_pathToResourceMap = Map<Text, ResourceInfo>::New();
  Ref<AssetBundleLoadPathMap> m_pathMap;
  double m_preTime;
};
