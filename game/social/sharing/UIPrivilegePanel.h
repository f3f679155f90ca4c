// UIPrivilegePanel: what the player's platform grants. The platforms are served no more, so it stays hidden.
#pragma once

#include "engine/scene/GameObject.h"

class UIPrivilegePanel : public Shared {
 public:
  explicit UIPrivilegePanel(const Ref<GameObject>& root) { root->SetActive(false); }
  void Show(bool /*loginSource*/, bool /*appSource*/) {}
};
