// The quests as boxes in a panel that slides out at the side.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Grid;
class Label;
class ScrollView;
class TweenPosition;

struct LobbyTaskDetailData : Shared {
  int TaskId = 0;
  Text Title, Content;
  bool Selected = false;
  bool Reward = false;  // can be taken
};

class LobbyTaskDetailBox : public Shared {
 public:
  explicit LobbyTaskDetailBox(Ref<GameObject> boxGO);

  Ref<GameObject> BoxGO() const { return m_boxGO; }
  Ref<LobbyTaskDetailData> Data() const { return m_data; }
  void SetData(Ref<LobbyTaskDetailData> data);  // and shows the box
  bool Active() const { return m_boxGO->IsActive(); }
  void Selected(bool selected) { m_selected->SetActive(selected); }
  void Hide() { m_boxGO->SetActive(false); }

 private:
  Ref<GameObject> m_boxGO, m_selected, m_reward;
  Ref<Label> m_title, m_content;
  Ref<LobbyTaskDetailData> m_data;
};

class LobbyTaskPanel : public Shared {
 public:
  LobbyTaskPanel(Ref<GameObject> panelGO, Callback<> changeStateClick);

  Ref<GameObject> TaskPanelGO() const { return m_taskPanelGO; }
  void SetState(bool isOpen, bool fast);
  // Arranges the boxes anew and brings one of them into view; below 0: none, and finishCall comes at once.
  void Reposition(bool reset, int index, Callback<int> FinishCall);

 private:
  void OnStateBtnClick(Ref<GameObject>) { m_changeStateClick(); }

  Ref<GameObject> m_openStateGO, m_closeStateGO, m_taskPanelGO;
  Ref<TweenPosition> m_tweenPos;
  Ref<ScrollView> m_scrollView;
  Ref<Grid> m_grid;
  Callback<> m_changeStateClick;
};
