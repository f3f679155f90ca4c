// A town on the map of the city war, and all that the map shows of it: its name, flags, who governs it, and
// whether it fights.
#pragma once

#include "abi/Types.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/family/citywar/FamilyBigWarTypes.h"
#include "game/scene/VNQuadtree.h"

class Camera;
class Renderer;
struct FamBigWarTownSimpleCsvData;

class FamilyBigWarSceneTown : public Shared, public IVNQtData {
 public:
  explicit FamilyBigWarSceneTown(Ref<GameObject> root);
  void Destroy();

  void SetTown(Ref<FamBigWarTownSimpleCsvData> townCsvData, Ref<Camera> sceneCamera, Ref<Camera> uiCamera);
  Ref<GameObject> GetRoot() const { return m_root; }

  void RefreshTownState(ETownState townState);  // its flag
  virtual void RefreshTownInfoUIInfo(const Ref<PFamWarSimpleInfoOne>& simpleInfo);
  virtual void RefreshUIObjPos();  // after the camera has moved
  void ShowTownInfoUIObj(bool show);
  void RefreshAttackStatus(bool forceHide);
  void ShowUIObj(bool show) {
    ShowTownInfoUIObj(show);
    RefreshAttackStatus(!show);
  }
  void ShowSelectFxu(bool active);
  void ShowSmokeFXU(bool show, float during);  // fireworks, for so many seconds
  void Show(bool bShow) { m_root->SetActive(bShow); }

  // --- It comes and goes with the part of the map that one sees.
  Vec3 GetCenter() override { return m_root ? m_root->Position() : Vec3(); }
  Vec3 GetExtends() override;
  void SwapIn() override { Swap(true); }
  void SwapOut() override { Swap(false); }
  bool IsSwapInCompleted() override { return AreRenderers(true); }
  bool IsSwapOutCompleted() override { return AreRenderers(false); }

 protected:
  void RefreshUIObjPos(const Ref<GameObject>& follower, const Ref<GameObject>& target, float offsetY,
                       bool doScale);
  Ref<GameObject> MakePlate(const char* path);  // none before the town is known
  void DropPlate();

  Ref<GameObject> m_root, m_townInfoShow;  // where the governor's plate stands
  Ref<GameObject> m_townInfoObj, m_attackGO;

 private:
  void InitTownNameUIInfo();
  void Swap(bool in);
  bool AreRenderers(bool enabled);
  const List<Ref<Renderer>>& Renderers();

  Ref<GameObject> m_townNameObj, m_flagRed, m_flagGreen, m_selectFxu, m_fxuSmoke;
  Ref<Camera> m_sceneCamera, m_uiCamera;
  Ref<FamBigWarTownSimpleCsvData> m_townData;
  List<Ref<Renderer>> m_renders;  // none until they are first asked for
  Timer m_timerID;
};

// One of the war across servers, whose plate tells the family.
class FamCrossBigWarSceneTown : public FamilyBigWarSceneTown {
 public:
  using FamilyBigWarSceneTown::FamilyBigWarSceneTown;
  void RefreshTownInfoUIInfo(const Ref<PFamWarSimpleInfoOne>& simpleInfo) override;
  void RefreshUIObjPos() override;
};
