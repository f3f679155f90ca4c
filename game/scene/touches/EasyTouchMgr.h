// EasyTouchMgr: the stick on the screen that steers the player, for as long as a shared scene is open. It
// tells its direction ten times a second while it is held, and once zero when it is let go; left alone it
// fades.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Joystick;

class EasyTouchMgr : public Shared {
 public:
  EasyTouchMgr(Ref<GameObject> parent, Callback<Vec2> eventCall);

  void Update(double time);  // the game time, each frame
  void ShowEasyTouch(bool show);
  void Uninitiate();
  int GetMax() const;  // 1 when it leans more to a side, 2 when more up or down, 0 when equally

 private:
  void OnTouchStart();
  void OnTouchUp();
  void SetAlpha(float alpha);

  Ref<GameObject> m_easyTouchGO;
  Ref<Joystick> m_easyJoyStick;
  bool m_startMove = false;
  double m_startMoveTime = 0;  // when it last told its direction
  double m_endMoveTime;        // when it was let go; below 0 once it has faded
  Callback<Vec2> m_eventCall;
};
