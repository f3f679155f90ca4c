// Variety: shows one of its object's children, always the same one for a name, so that hundreds of figures
// share a tree and still differ. Who wants a certain one names it.
#pragma once

#include "engine/scene/Component.h"

class Variety : public Component {
 public:
  Text of;
  Text shown = "";  // a child, or "none"; else the name of whom it is chooses
  int common = 0;   // among so many of the first; 0: all

  void OnFieldsSet() override;
};

// The number that a name gets out of so many; `what` tells several choices for one name apart.
int ChoiceFor(std::string_view name, std::string_view what, int count);
