// ShowsAlone: while its panel is there, none that lies below it is seen: buttons and signs over a scene in
// which somebody speaks, say.
#pragma once

#include "engine/scene/Listed.h"

class Panel;

class ShowsAlone : public Listed<ShowsAlone> {
 public:
  static bool Hides(const Panel& panel);
};
