// MouseMgr: tells what the fingers do on a scene: one that presses, drags or holds, and two that pinch; with
// a mouse the wheel does what they do. Its owner calls Update in each frame with the game time.
#pragma once

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

class IMouseInputCallBack {
 public:
  virtual ~IMouseInputCallBack() = default;
  virtual void OnMouseDown() = 0;
  virtual void OnMouseUp() = 0;
  virtual void OnMouseDownMove(Vec3 downPos, Vec3 curPos) = 0;  // in each frame from the first move on
  virtual void OnMouseRoll(
      float mouseRoll) = 0;                // pixels that two fingers moved apart; the first time all of them
  virtual void OnLongPress(Vec3 pos) = 0;  // still held after half a second
  virtual void OnShortPress() = 0;         // released before
};

class MouseMgr : public Shared {
 public:
  explicit MouseMgr(Ref<IMouseInputCallBack> callBack);

  void Update(double time);

  bool MouseDown();
  bool MouseUp() const;
  bool MouseDownMove();
  float MouseRoll();

 private:
  Vec3 m_downPos;
  bool m_moved = false;
  bool m_isMeant = true;  // for the scene, not for what lay over it a moment ago
  Ref<IMouseInputCallBack> m_callBack;
  bool m_press = false;  // one that is no long one yet
  double m_startTime = 0;
  float m_lastTouchDistance = 0;
  float m_wheel = 0;  // frames that its last turn still counts for
};
