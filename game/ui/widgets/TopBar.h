// TopBar: in a screen's tree it says whether the common top bar is shown with that screen. The last that was
// opened decides; where no tree says anything, CommonSys knows it by the feature system.
//
//   <TopBar shown="false"/>
#pragma once

#include "engine/scene/Component.h"

class TopBar : public Component {
 public:
  bool shown = true;
  bool stamina = true;  // with the stamina

  void OnEnabled() override;
  void OnDisabled() override;

  static Ref<TopBar> Last();  // of those that are open
};
