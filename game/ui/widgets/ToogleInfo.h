// Tabs with a red point. ToogleInfo is a button that has a look for being chosen and one for not;
// ToggerBtnHelp wraps a toggle.
#pragma once

#include "game/ui/widgets/UIButtonMsg.h"

class Toggle;

struct ToogleInfo : Shared {
  ToogleInfo(Ref<GameObject> toggle, UIMsgDelegate msg);
  void Select(bool selected);
  void Destroy();

  Ref<GameObject> m_toggle, m_point, m_select, m_unSelect;
};

class ToggerBtnHelp : public Shared {
 public:
  ToggerBtnHelp(Ref<GameObject> togger, Text Path);  // the toggle's name below the object
  void ShowBtnType(bool clickBtn);
  void ShowRedTips(bool active);
  void Destroy();

 private:
  Ref<Toggle> m_togger;
  Ref<GameObject> m_redPoint;
};
