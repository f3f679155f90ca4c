// BlackBgScript: the half-transparent black behind a dialog, which it brings to the front when it opens. Of
// several that are open only the last one opened is dark, as much as its tree says, so that they don't add up.
#pragma once

#include "engine/scene/Component.h"

class BlackBgScript : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

  void Shade(bool isDark);

 private:
  float m_dark = -1;  // until it is known
};
