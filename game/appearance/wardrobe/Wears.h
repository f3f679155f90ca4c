// Wears: a figure that stands in a tree wears a suit of the lord's clothes, as "PlayerSuitFBX/Suit_Crane".
#pragma once

#include "engine/scene/Component.h"

class SkinnedRenderer;

class Wears : public Component {
 public:
  Text suit;

  void OnEnabled() override;
};

// That part of the figure looks like the clothes, but for the skin, and their hat goes on the head; false
// when they are only a hat.
bool PutOn(const Ref<GameObject>& clothes, const Ref<GameObject>& figure, const Ref<SkinnedRenderer>& part);
