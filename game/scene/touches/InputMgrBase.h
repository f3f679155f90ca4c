// InputMgrBase: tells its listener in which direction the keys steer, when that changes, and when a mouse
// button goes down. Its owner calls UpdateInputMgr in each frame.
#pragma once

#include "engine/base/Ref.h"
#include "game/scene/touches/DirMsgInfo.h"

class InputMgrBase : public Shared {
 public:
  explicit InputMgrBase(Ref<IInputEventListener> listener) : m_inputEventListener(listener) {}

  void UpdateInputMgr(float time);

 protected:
  virtual void DoUpdataInput(float time) = 0;  // asks the keys, and calls what follows

  void SetArrow(DirMsgInfo::Key& key, BtnState state);
  void OnMouse0(BtnState state) { m_bMouse0Down |= state == BtnState::DOWN; }
  void OnMouse1(BtnState state) { m_bMouse1Down |= state == BtnState::DOWN; }

  DirMsgInfo m_btnDirData;

 private:
  Ref<IInputEventListener> m_inputEventListener;
  bool m_bMouse0Down = false, m_bMouse1Down = false;  // in this frame
  AbsDir m_pressDir = AbsDir::MAX;                    // told last
};
