// DrawScroll: the scroll that holds a draw, and opens. Its light tells how rare somebody in it is at least.
// It is the same in the beginning, and then goes out as the scroll opens, or rises from colour to colour:
// while it waits, one may hope for the next.
//
//   m_scroll->Show(stars, {this, &DrawShow::OnOpened});
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class DrawScroll : public Shared {
 public:
  static constexpr int FirstLight = 2;    // the stars in whose colour each begins
  static const char* SoundOf(int stars);  // with which its light, or a card's, rises to them; or none

  explicit DrawScroll(Ref<GameObject> root) : m_root(root) {}
  void Show(int firstStars, Callback<> opened);  // of that hero; 0 when it tells of none
  void Touch();                                  // opens it earlier, once it has risen
  void Skip();                                   // opens it at once
  bool IsClosed() const { return static_cast<bool>(m_opened); }

 private:
  void Shine(int stars);
  void Open();

  Ref<GameObject> m_root;
  int m_stars = 0, m_shown = 0;
  Callback<> m_opened;
  Timer m_timer;
};
