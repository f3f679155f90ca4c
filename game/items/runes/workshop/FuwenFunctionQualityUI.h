// Toggles for the qualities of runes in the workshop, of which one or none is on.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Toggle;

class FuwenFunctionQualityUI : public Shared {
 public:
  FuwenFunctionQualityUI(Ref<GameObject> row, Callback<> changed);
  int Quality() const;  // ERuneQuality_Max for none
  void ResetToggle();   // nobody is told
  void SetUIActive(bool active, bool withGold);

 private:
  void OnToggleChange(int quality);

  Ref<GameObject> m_ui;
  Callback<> m_changed;
  List<Ref<Toggle>> m_toggleList = List<Ref<Toggle>>::New();
  bool m_isSetting = false;
};
