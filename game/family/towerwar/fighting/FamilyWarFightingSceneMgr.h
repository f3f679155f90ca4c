// The battlefield: towers in the colours of who holds them, over which a finger moves the camera and two
// bring it nearer. It tells which object of the scene was touched.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/scene/touches/MouseMgr.h"

class Camera;

class FamilyWarSceneTower : public Shared {
 public:
  explicit FamilyWarSceneTower(Ref<GameObject> root);
  void SetTower(EFamilyWarFightingTowerBelong belong, bool leftIsMine);
  void Destroy();
  Ref<GameObject> gameObject() const { return m_root; }

 private:
  Ref<GameObject> m_root, m_LPos, m_RPos;
  Ref<GameObject> m_tower;  // the model in it
};

class FamilyWarFightingSceneMgr : public Shared, public IMouseInputCallBack {
 public:
  // The largest and smallest x, then z, that the camera may have.
  struct Limits {
    float x1, x0, z1, z0;
  };

  FamilyWarFightingSceneMgr();
  void Destroy();
  void Update(double time);

  void LoadScene(Callback<Text> onlevelLoaded);
  void SetTower(const Ref<FamilyWarFightingTowerData>& data, bool leftIsMine);
  Vec3 GetTowerPos(const Ref<FamilyWarFightingTowerData>& data) const;  // on the UI's plane
  void CheckCameraBorder();

  void OnMouseDown() override;
  void OnMouseUp() override;
  void OnMouseDownMove(Vec3 downPos, Vec3 curPos) override;
  void OnMouseRoll(float mouseRoll) override;
  void OnLongPress(Vec3) override {}
  void OnShortPress() override {}

  Callback<Text> OnClickSceneGo;
  Callback<> OnRolled, OnMoved;

 private:
  void OnLoaded(Text scene);
  Ref<FamilyWarSceneTower> Find(const Ref<FamilyWarFightingTowerData>& data) const;

  Ref<MouseMgr> m_mouseMgr;
  Ref<Camera> m_camera, m_uiCamera;
  Vec3 m_downPos, m_lastMousePos;
  bool m_isForScene = false;  // the press that goes on, which didn't begin on a widget
  Callback<Text> m_loaded;
  List<Ref<FamilyWarSceneTower>> m_familyWarSceneTowerList;  // none before the scene is there
};
