// Lanterns: how near a sure hero is, as lanterns on a string. The last draw's light flies up to its own.
// Wherever else it is told, a row of small ones does so.
//
//   Lanterns::ShowRow(m_root->Find("LanternRow"), near);
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class Lanterns : public Shared {
 public:
  explicit Lanterns(Ref<GameObject> root) : m_root(root) {}
  void Show(float near, const Text& words);  // up to 1
  void Hide();
  static void ShowRow(const Ref<GameObject>& row, float near);

 private:
  void Light(int lit);
  void LetSparkFly(int index);

  Ref<GameObject> m_root;
  Timer m_timer;
};
