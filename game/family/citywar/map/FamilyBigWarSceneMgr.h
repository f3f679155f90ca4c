// The map of the city war: its scene with all towns, and the camera over them. What the player touches there
// goes to the system, which has it show the towns as they are. Before the scene has loaded nothing happens.
#pragma once

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/family/citywar/IFamilyBigWarSys.h"

class FamilyBigWarSceneCameraMgr;
class FamilyBigWarSceneTown;
class FamilyBigWarWorldChunkMgr;
struct FamBigWarTownSimpleCsvData;

class FamilyBigWarSceneMgr : public Shared {
 public:
  explicit FamilyBigWarSceneMgr(Ref<IFamilyBigWarSys> callback);
  void LoadScene(Callback<Text> onlevelLoaded, Text sceneName);  // "": the usual one
  void Update(double time);
  void Destory();

  // --- Towns by the names of their objects; unknown ones are harmless.
  void SetTown(const Ref<FamBigWarTownSimpleCsvData>& townSimpleData);
  void RefreshTipPos(const Text& scenePosName);
  void RefreshTipShowStatus(const Text& scenePosName, bool show);
  virtual void RefreshTownInfoUIShow(const Text& scenePosName, const Ref<PFamWarSimpleInfoOne>& townInfo);
  void RefreshTownState(const Text& scenePosName, ETownState townState);
  void RefreshTownFighingStatus(const Text& scenePosName);
  void SetTownSelect(const Text& scenePosName, bool isSelected);
  void ShowSmokeFXU(const Text& sceneTownName, bool show, float during);
  void MoveToTown(const Text& townName, bool fast);
  void MoveCameraToFarNear();  // to the other end of its heights; near it looks at a town
  bool CheckTownGoExist(const Text& townName) const { return static_cast<bool>(TownAt(townName)); }
  Vec3 GetTownScreenPos(const Text& scenePosName) const;

  Ref<FamilyBigWarSceneCameraMgr> Scene3DCameraMgr() const { return m_scene3DCameraMgr; }
  void HideCamera(bool bHide);

  // --- What is shown before the war, with the player's own figure in it.
  void LoadBigWarOp(Callback<> opEnd, Text opPrefabName, Text controllerName);
  void SetOpEnd(Callback<> opEnd);  // once its animation is over
  void DestroyOp();

 protected:
  virtual Ref<FamilyBigWarSceneTown> MakeTown(const Ref<GameObject>& town);

 private:
  void LoadLevelFinish();
  void InitCamera(const Ref<GameObject>& camera);
  void InitTowns();
  void InitChunkMgr();
  Ref<FamilyBigWarSceneTown> TownAt(const Text& name) const;
  Ref<FamilyBigWarSceneTown> TownInMiddle() const;

  void AttachPlayer(const Ref<GameObject>& pos, Text controllerName);
  void PlacePlayer(const Ref<GameObject>& pos, Text controllerName);
  void PlayPlayerAnimInOp();

  Text m_sceneName = "Scene_JunTuan_BigWar";
  Ref<FamilyBigWarSceneCameraMgr> m_scene3DCameraMgr;  // none when the scene has no camera for it
  Ref<FamilyBigWarWorldChunkMgr> m_worldChunkMgr;
  Ref<GameObject> m_townOwnGo;  // all towns lie in it
  Map<Text, Ref<FamilyBigWarSceneTown>> m_sceneTownDic;
  Ref<GameObject> m_focusPointGo;  // what the camera looks at
  Ref<IFamilyBigWarSys> m_callback;
  Ref<GameObject> m_opGo, m_playerGo;
  Timer m_timeIdForOpPlayer, m_timeIdForOp;
  float m_heroId = 0;
};

class FamCrossBigWarSceneMgr : public FamilyBigWarSceneMgr {
 public:
  using FamilyBigWarSceneMgr::FamilyBigWarSceneMgr;

 protected:
  Ref<FamilyBigWarSceneTown> MakeTown(const Ref<GameObject>& town) override;
};
