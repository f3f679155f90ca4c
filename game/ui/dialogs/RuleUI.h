// RuleUI: the settings' panel of long texts, of which one shows: the game's rules, the privacy policy, the
// rates.
#pragma once

#include "engine/scene/GameObject.h"

class RuleUI : public Shared {
 public:
  explicit RuleUI(Ref<GameObject> panel);
  void ShowLabels(int type);  // 1 the rules, 2 the policy, else the rates
  void buttonClick(Ref<GameObject>) { m_panel->SetActive(false); }
  Ref<GameObject> GetRoot() const { return m_panel; }

 private:
  Ref<GameObject> m_panel;
};
