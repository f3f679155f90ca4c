// BlackBgScript: the half-transparent black behind a dialog. Of several that are open only the last one
// opened is dark, so that they don't add up.
#pragma once

#include "engine/scene/Component.h"

class BlackBgScript : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
};
