// What the player's platform grants.
#pragma once

#include "engine/scene/GameObject.h"

class UIPrivilegePanel : public Shared {
 public:
  explicit UIPrivilegePanel(Ref<GameObject> /*root*/) { NotBuilt("UIPrivilegePanel"); }
  void Show(bool /*loginSource*/, bool /*appSource*/) { NotBuilt("UIPrivilegePanel::Show"); }
};
