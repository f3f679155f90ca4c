// WhatMatters: what a player reads, touches or looks at on the screen now. What comes over a screen for a
// moment stands where it spoils least of it.
#pragma once

#include <vector>

#include "engine/ui/PanelPicture.h"

class WhatMatters {
 public:
  // Without an object and all below it, and without whoever shows at this place in the scene.
  explicit WhatMatters(const Ref<GameObject>& except, const Rect& person = {});

  // As an area in UI units, for a plate in the space of the UI's camera.
  float SpoiltBy(const Rect& plate) const;

  // What covers all that lies below the topmost screen or window; none over an open scene.
  Ref<GameObject> Ground() const { return m_ground; }

 private:
  struct Thing {
    Rect area;
    bool isWhole;     // half of it is worth nothing: a word, a button, an edge, somebody in the scene
    float worth = 1;  // less below a shade
  };
  static bool IsEmpty(const Widget& widget);
  void Add(const PanelPicture::Drawn& seen);

  std::vector<Thing> m_things;
  Ref<GameObject> m_ground;
};
