// WhatMatters: what a player reads, touches or looks at on the screen now. What comes over a screen for a
// moment stands where it spoils least of it.
#pragma once

#include <vector>

#include "engine/ui/PanelPicture.h"

class WhatMatters {
 public:
  explicit WhatMatters(const Ref<GameObject>& except);  // with all below it

  // As an area in UI units, for a plate in the space of the UI's camera.
  float SpoiltBy(const Rect& plate) const;

 private:
  struct Thing {
    Rect area;
    bool isWhole;  // half of it is worth nothing: a word, a button, somebody in the scene
  };
  void Add(const PanelPicture::Drawn& seen);

  std::vector<Thing> m_things;
};
