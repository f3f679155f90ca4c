// MouseMoveEvent: a drag with one finger, told in steps of so many pixels, at most one for each axis and
// frame:
//
//   m_drag->SetWorldCamera(camera);
//   m_drag->SetMoveXEvent({this, &RankScene::OnMoveX}, 5);      void OnMoveX(float pixels)
//
// Its owner calls Update in each frame.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

class Camera;

class MouseMoveEvent : public Shared {
 public:
  void SetWorldCamera(Ref<Camera> camera);
  float GetOnePixelX() const { return m_onePixelValue.x; }  // in the world; 1 without a camera
  float GetOnePixelY() const { return m_onePixelValue.y; }
  static float GetOnePixelValue(float pixels);

  void SetMoveXEvent(Callback<float> callBack, float minDisPixel) { m_x = {callBack, minDisPixel}; }
  void SetMoveYEvent(Callback<float> callBack, float minDisPixel) { m_y = {callBack, minDisPixel}; }
  // A finger's whole way as it goes, for what follows it; only the wheel is told in steps then.
  void SetPullYEvent(Callback<float> callBack) { m_y.pull = callBack; }
  // Whether a drag may begin on widgets; if not, it still may on those named, unless isColliderMove.
  void SetClickUIMove(bool clickUIMove, List<Text> colliderNameList = nullptr, bool isColliderMove = false);
  bool CheckClickUICanMove() const;

  void InitStartPos(Vec2 position);
  void SetMoveValue(Vec2 position);
  void CheckNeedMove();
  void Update();

 private:
  struct Axis {
    Callback<float> move;
    float step = 0;  // in pixels
    Callback<float> pull = nullptr;
    float from = 0;       // where the finger was when it was last looked at
    float remaining = 0;  // not told yet
    bool pans = false;    // the finger has gone too far for a click
  };
  static void Measure(Axis& axis, float position);
  static void Tell(Axis& axis);

  Axis m_x, m_y;
  Vec3 m_onePixelValue = {1, 1, 1};
  bool m_clickUIMove = true;
  bool m_needMove = true;  // this drag moves the scene
  List<Text> m_colliderNameList;
  bool m_isColliderMove = false;
};
