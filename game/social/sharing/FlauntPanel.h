// FlauntPanel: shows off the player's power on a page of the settings.
#pragma once

#include "engine/scene/GameObject.h"

class FlauntPanel : public Shared {
 public:
  explicit FlauntPanel(Ref<GameObject> root);
  void Show(int fightValue);

 private:
  void ShowFlaunt(bool isShared);

  Ref<GameObject> m_root;
};
