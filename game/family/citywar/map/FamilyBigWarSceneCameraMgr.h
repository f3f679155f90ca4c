// The camera over the map of the city war. One finger moves the map, which glides on when it is let go; two
// bring it nearer; a touch tells what lies below. The system has it fly to towns and back.
#pragma once

#include "game/core/Chosen.h"
#include "game/scene/camera/CameraConfigComp.h"
#include "game/scene/touches/MouseMgr.h"

class Camera;
class CameraTween;

class FamilyBigWarSceneCameraMgr : public Shared, public IMouseInputCallBack {
 public:
  explicit FamilyBigWarSceneCameraMgr(Ref<GameObject> camera);
  void Update(double time);  // since the last frame
  void Destory();

  Callback<Text> OnMouseClick;             // what was touched, by its name
  Callback<> OnRoll, OnMove;               // it came nearer or went away; it was moved
  Callback<Text> OnClickCameraMoveFinish;  // it has arrived at that town
  Callback<> OnCameraMoveFinish;           // it has arrived anywhere

  void MoveToTown(Vec3 townPos, Text townPosName, bool fastMove);
  bool IsFar() const;          // as high as it gets
  void MoveCameraToFarNear();  // to the other end of its heights
  void SetTouchValid(bool valid) { m_touchValid = valid; }
  void HideCamera(bool bHide);

  Ref<Camera> GetCamera() const { return m_camera; }
  Ref<Camera> GetUICamera() const { return m_uiCamera; }
  Rect GetSceneBounds() const;  // on the ground

  float ClickRankge = 5;           // pixels that a finger may slip in a touch
  float FastMoveMinDistance = 10;  // a shorter flight takes but a moment

  void OnMouseDown() override;
  void OnMouseUp() override;
  void OnMouseDownMove(Vec3 downPos, Vec3 curPos) override;
  void OnMouseRoll(float mouseRoll) override;
  void OnLongPress(Vec3) override {}
  void OnShortPress() override {}

 protected:
  void OnNew() override;

 private:
  bool IsTouchValid() const;
  void MoveCamera(Vec2 pixels);
  Vec3 ChangeYAxis(float y) const;  // nearer or farther, with the same point in the middle
  void CheckCameraBorder();
  void FlyTo(Vec3 place, float seconds);
  void NoteView();
  void CameraMoveCallback();

  Ref<Camera> m_camera, m_uiCamera;
  Ref<CameraTween> m_tweener;
  Ref<CameraConfigComp> m_config;
  Ref<MouseMgr> m_mouseMgr;
  Chosen<Vec3> m_view{"view"};
  float m_initAngleX = 0;  // how far it looks down
  Vec2 m_lastMousePos, m_downMousePos;
  Vec2 m_moveInertia;        // the way that the finger made, in pixels
  bool m_needDrag = false;   // it glides
  bool m_lockMouse = false;  // it flies
  bool m_touchValid = true;
  bool m_breakMove = false;  // until the next touch
  double m_time = 0;
  Text m_curClickTownName = "";  // where it flies to
};
