// CountStepper: the buttons "Btn_Add" and "Btn_Reduce" of a dialog that asks how many. A tap steps once;
// held, they go on ten times a second, after half a second or the given time, while the pointer is on them.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class CountStepper : public Shared {
 public:
  CountStepper(Ref<GameObject> dialog, float waitSeconds, Callback<int> step);  // the callback gets 1 or -1
  void Stop();                                                                  // when the dialog is hidden

 private:
  void OnPress(Ref<GameObject> button);
  void OnRelease(Ref<GameObject>);
  void Repeat();
  void Step();

  float m_waitSeconds;
  Callback<int> m_step;
  int m_way = 0;  // 0: nothing is held
  Ref<GameObject> m_touched;
  bool m_stepped = false;
  Timer m_timerId;
};
