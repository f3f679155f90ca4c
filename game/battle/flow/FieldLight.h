// FieldLight: the light in which the place of a battle lies. It darkens while a boss comes, or somebody
// who isn't drawn casts a great skill; who fights there stays bright.
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class Renderer;

class FieldLight {
 public:
  void Darken(const Ref<GameObject>& place, bool isDark);  // gradually
  void Update(double time);

 private:
  void Shine();

  struct Lit {
    Ref<Renderer> body;
    Color* seen;  // of its colours
    Color byDay;
  };
  std::vector<Lit> m_lit;  // while it isn't as light as usual
  bool m_isDark = false;
  float m_darkness = 0;  // from 0 to 1
  double m_time = 0;
};
