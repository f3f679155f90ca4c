// BlackBgScript: the half-transparent black behind a dialog, which it brings to the front when it opens. Of
// several that are open only the last one opened is dark, so that they don't add up.
#pragma once

#include "engine/scene/Component.h"

class BlackBgScript : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};
