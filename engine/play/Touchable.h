// Touchable: what answers to a touch on the screen as it is now; nothing that a window keeps from it.
#pragma once

#include <vector>

#include "engine/scene/GameObject.h"

struct Touchable {
  Ref<GameObject> object;
  Text screen;  // the tree that it belongs to; "scene" for what stands behind the UI

  // The topmost last.
  static std::vector<Touchable> FindAll();
  static bool Answers(const GameObject& object);
  // The classes of components that answer.
  static void Know(std::vector<const char*> classes);
};
