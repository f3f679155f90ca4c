/*
 * Clears the frame's state, has DoUpdataInput fill it again, and then sends at most one event.
 */
#include "game/scene/touches/InputMgrBase.h"

#include "engine/scene/Clock.h"
#include "game/scene/touches/AbsDirMgr.h"

void InputMgrBase::SetArrow(DirMsgInfo::Key& key, BtnState state) {
  if (state == BtnState::DOWN) {
    key.SetTime(static_cast<float>(Clock::UnscaledTime()));
  } else {
    // A held key gets back the time when it went down, which Clear spares, so opposite keys keep
    // their order.
    key.SetTime(state == BtnState::PRESS ? key.GetLastTime() : DirMsgInfo::unpressed);
  }
}

void InputMgrBase::UpdateInputMgr(float time) {
  m_btnDirData.ClearDirMsgDate();
  m_bMouse0Down = m_bMouse1Down = false;
  DoUpdataInput(time);

  AbsDir dir = AbsDirMgr::GetAbsDirByBtn(m_btnDirData.GetCurrentPressedDir());
  // A click leaves m_pressDir alone, so a turn in the same frame is told later.
  if (m_bMouse1Down) {
    m_inputEventListener->OnInputKeysEvent({dir, BtnType::Mouse1Down});
  } else if (m_bMouse0Down) {
    m_inputEventListener->OnInputKeysEvent({dir, BtnType::Mouse0Down});
  } else if (std::exchange(m_pressDir, dir) != dir) {
    m_inputEventListener->OnInputKeysEvent({dir, BtnType::DirType});
  }
}
