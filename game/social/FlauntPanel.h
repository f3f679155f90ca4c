// Shows off the player's power.
#pragma once

#include "engine/scene/GameObject.h"

class FlauntPanel : public Shared {
 public:
  explicit FlauntPanel(Ref<GameObject> /*root*/) { NotBuilt("FlauntPanel"); }
  void Show(int /*fightValue*/) { NotBuilt("FlauntPanel::Show"); }
};
