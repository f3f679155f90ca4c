/*
 * Turns the press times of four keys into one direction, which GetBtnDir reports once for each
 * change. The last answer is kept in m_lastBtnDir, so two callers would take changes from each
 * other.
 */
#include "game/scene/touches/DirMsgInfo.h"

// 1 for the first of two opposite keys, 2 for the second, 0 for none. Pressed at once, the first one counts.
static int Winner(const DirMsgInfo::Key& first, const DirMsgInfo::Key& second) {
  if (second.GetTime() > 0 && second.GetTime() > first.GetTime()) return 2;
  return first.GetTime() > 0 ? 1 : 0;
}

BtnDir DirMsgInfo::GetCurrentPressedDir() const {
  // Rows are none, up, down and columns none, right, left: up at 5, down at 7 and right at 3 give
  // [2][1], RIGHT_DOWN.
  constexpr BtnDir directions[3][3] = {{BtnDir::ALL_UP, BtnDir::RIGHT, BtnDir::LEFT},
                                       {BtnDir::UP, BtnDir::UP_RIGHT, BtnDir::LEFT_UP},
                                       {BtnDir::DOWN, BtnDir::RIGHT_DOWN, BtnDir::DOWN_LEFT}};
  return directions[Winner(up, down)][Winner(right, left)];
}

bool DirMsgInfo::GetBtnDir(BtnDir& dir) {
  BtnDir now = m_isInputOn ? GetCurrentPressedDir() : BtnDir::ALL_UP;
  bool changed = std::exchange(m_lastBtnDir, now) != now;
  dir = changed ? now : BtnDir::ALL_UP;
  return changed;
}

void DirMsgInfo::ClearDirMsgDate() {
  for (Key* key : {&up, &down, &left, &right}) key->Clear();
}

void DirMsgInfo::TurnInputDirOnorOff(bool on) {
  m_isInputOn = on;
  if (!on) ClearDirMsgDate();
}
