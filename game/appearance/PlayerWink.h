// Lets the face of a player's model blink.
#pragma once

#include "engine/scene/Component.h"

class PlayerWink : public Component {
 public:
  void OnCreated() override { NotBuilt("PlayerWink"); }
};
