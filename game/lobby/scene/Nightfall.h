// Nightfall: a place, or a thing in it, that has one tree for day and night. What comes by night takes the
// colours of night, and `lights` are shown. People keep their own, as in town.
#pragma once

#include "engine/scene/Component.h"

class Nightfall : public Component {
 public:
  static bool HasCome();  // it falls at 18 o'clock and ends at 7

  Ref<GameObject> lights;
  bool lasts = false;  // whatever the clock says

  void OnCreated() override;

 private:
  void Darken() const;
};
