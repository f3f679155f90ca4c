// Since when each of the four arrow keys is held, and the direction that they make together: of two opposite
// ones the later counts.
#pragma once

#include "game/lobby/scene/GameBtnDatas.h"

class DirMsgInfo {
 public:
  static constexpr float unpressed = -1;

  // One arrow key. What isn't above 0 counts as not pressed.
  class Key {
   public:
    float GetTime() const { return m_time; }
    float GetLastTime() const { return m_lastTime; }
    void SetTime(float time) { m_time = m_lastTime = time > 0 ? time : unpressed; }
    void Clear() { m_time = unpressed; }

   private:
    float m_time = unpressed;  // in this frame
    float m_lastTime = 0;      // since it went down
  };
  Key up, down, left, right;

  BtnDir GetCurrentPressedDir() const;
  bool GetBtnDir(BtnDir& dir);  // true when it has changed since it last was; else the direction is ALL_UP
  void ClearDirMsgDate();
  void TurnInputDirOnorOff(bool on);  // for GetBtnDir

 private:
  BtnDir m_lastBtnDir = BtnDir::ALL_UP;
  bool m_isInputOn = true;
};
