// SlotsLine: a reel: its symbols run down past a window, slow down and stop so many places further. Symbol k
// then stands in slot (k + offset) mod the number of symbols, counted from the top.
#pragma once

#include "engine/scene/GameObject.h"

class SlotsLine : public Shared {
 public:
  explicit SlotsLine(Ref<GameObject> reel) : m_reel(reel) { ShowResult(); }
  void Roll(int rings, int offset);  // that many whole turns before
  void Update();                     // each frame
  void ShowResult();                 // at once
  void Rest();                       // each symbol in its own slot
  bool IsRolling() const { return m_at < m_end; }
  int Symbols() const { return m_reel->ChildCount(); }

 private:
  void PlaceSymbols();

  Ref<GameObject> m_reel;
  double m_at = 0, m_end = 0;  // in symbols
};
