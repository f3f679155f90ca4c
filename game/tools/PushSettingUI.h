// The panel of the settings that says of what the player wants to be notified. The server keeps the switches:
// a touch asks it for a change, and what it answers is shown.
#pragma once

#include "engine/scene/GameObject.h"

class PushSettingUI : public Shared {
 public:
  explicit PushSettingUI(Ref<GameObject> panel);
  void RefreshPushInfo(List<int> statuses);  // in the order of the switches; 1 is on
  void RefreshSingleStatu();                 // the change that was asked for is done

 private:
  void SetBtnEvt(int index);
  void Show(int index, int textOn);

  Ref<GameObject> m_root;
  List<int> m_statuInfos = List<int>::New();
  int m_index = -1;  // of the switch that was touched last
};
