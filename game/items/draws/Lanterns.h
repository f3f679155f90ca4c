// Lanterns: how near a sure hero is, as lanterns on a string. The last draw's light flies up to its own.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class Lanterns : public Shared {
 public:
  explicit Lanterns(Ref<GameObject> root) : m_root(root) {}
  void Show(float near, const Text& words);  // up to 1
  void Hide();

 private:
  void Light(int index, bool isLit);
  void LetSparkFly(int index);

  Ref<GameObject> m_root;
  Timer m_timer;
};
