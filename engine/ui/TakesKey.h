// TakesEnter, TakesEscape: at a desktop the key touches its object, the answer of a question or whatever leads
// back, a cross or an arrow, where no text is being entered, and nothing lies over it. Space does the same as
// Enter. On a text that can't be touched itself, "touch the screen to go on", they touch the screen there.
#pragma once

#include "engine/input/Input.h"
#include "engine/scene/Component.h"

class TakesKey : public Component {
 public:
  explicit TakesKey(Key key) : m_key(key) {}
  void OnEnabled() override;
  void OnDisabled() override;

  static Ref<GameObject> Touched(Key key);  // of several the one that was shown last; or none

 private:
  Key m_key;
};

class TakesEnter : public TakesKey {
 public:
  TakesEnter() : TakesKey(Key::Return) {}
  void OnEnabled() override;
  double ShownAt() const { return m_shownAt; }

 private:
  double m_shownAt = 0;
};

class TakesEscape : public TakesKey {
 public:
  TakesEscape() : TakesKey(Key::Escape) {}
};
