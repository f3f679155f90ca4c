// DrawScroll: the scroll that holds a draw, and opens. Its light tells how rare somebody in it is at least.
// It is pale in the beginning, and rises from colour to colour: while it waits, one may hope for the next.
// Each touch strikes the seal: the light rises at once, or the seal breaks. It also breaks by itself, but one
// with many cards waits for a hand first. How the scroll comes differs by chance; a golden cord or wild geese
// sometimes announce somebody rare.
//
//   m_scroll->Show(stars, best, holdsMany, {this, &DrawShow::OnOpened});
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class DrawScroll : public Shared {
 public:
  static constexpr int FirstLight = 2;    // the stars to whose colour it rises first
  static const char* SoundOf(int stars);  // with which its light, or a card's, rises to them; or none

  explicit DrawScroll(Ref<GameObject> root) : m_root(root) {}
  // What its light tells, and who comes; 0 for none.
  void Show(int firstStars, int best, bool holdsMany, Callback<> opened);
  void Touch();
  void Skip();  // opens it at once
  bool IsClosed() const { return static_cast<bool>(m_opened); }

 private:
  struct Way;
  void Bring(const Way& way);
  void ShowOmen(int best, int chance);
  void Shine(int stars);
  void GoOn();
  void Strike();
  void Open();

  Ref<GameObject> m_root;
  int m_stars = 0, m_shown = 0;
  bool m_holdsMany = false;
  Callback<> m_opened;
  Timer m_timer, m_justCame;
};
