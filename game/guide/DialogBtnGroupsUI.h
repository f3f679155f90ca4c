// DialogBtnGroupsUI: what the player can answer in a talk: a list of buttons beside it, shown while it has
// any.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Grid;
class Sprite;

class DialogBtnGroupsUI : public Shared {
 public:
  using OnDialogEvent = Callback<int>;

  explicit DialogBtnGroupsUI(Ref<GameObject> parent);
  void SetBtnGroupsEvents(OnDialogEvent dialogEvent, List<Text> btnNameList);
  void ShowTips(int button);  // beside the one whose way gives twice as much; none below 0
  void HideBtnGroups();
  void Destroy();

 private:
  void OnHandlerMsg(Ref<GameObject> button);

  Ref<GameObject> m_dialogBtnGroupsGo, m_doubleRevenueTips;
  Ref<Sprite> m_bg;
  Ref<Grid> m_grid;
  List<Ref<GameObject>> m_btnGosList;
  OnDialogEvent m_event;
  int m_bgHeight;
};
