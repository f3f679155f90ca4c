// Headgear: what belongs on the head to a suit of the lord's clothes: parts of Figures/Hats, one each for
// Player_Boy01, Player_Boy02, Player_Girl01 and Player_Girl02.
#pragma once

#include "engine/scene/Component.h"

class Headgear : public Component {
 public:
  List<Text> hats = List<Text>::New();

  void PutOn(const Ref<GameObject>& figure) const;
};
