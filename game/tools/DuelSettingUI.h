// The panel of the settings with the one switch by which the player lets others ask for a duel.
#pragma once

#include "engine/scene/GameObject.h"

class DuelSettingUI : public Shared {
 public:
  explicit DuelSettingUI(Ref<GameObject> panel);
  void RefreshDuelSetting();  // from the player's record

 private:
  Ref<GameObject> m_root;
};
