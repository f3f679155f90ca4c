// The screen of a carnival: the days at the left; at the right the tasks of a day, or the goal of all days.
#pragma once

#include "game/activities/carnival/Carnival.h"
#include "game/activities/common/GoalRow.h"

class CarnivalDayTab : public Shared {
 public:
  explicit CarnivalDayTab(Ref<GameObject> tab) : m_tab(tab) {}
  void Show(const CarnivalDay& day, const Carnival& carnival, Callback<> chosen);
  void Refresh(const Carnival& carnival);
  void SetChosen(bool chosen);
  const CarnivalDay& Day() const { return m_day; }
  bool IsLocked() const { return m_isLocked; }
  int DaysToOpen() const { return m_daysToOpen; }

 private:
  Ref<GameObject> m_tab;
  CarnivalDay m_day;
  bool m_isLocked = false;
  int m_daysToOpen = 0;
};

class CarnivalPartTab : public Shared {
 public:
  explicit CarnivalPartTab(Ref<GameObject> tab) : m_tab(tab) {}
  void Show(const CarnivalTasks& tasks, const Carnival& carnival, Callback<> chosen);
  void Refresh(const Carnival& carnival);
  void SetChosen(bool chosen);
  const CarnivalTasks& Tasks() const { return m_tasks; }

 private:
  Ref<GameObject> m_tab;
  CarnivalTasks m_tasks;
};

class UICarnivalPanelScript : public Shared {
 public:
  explicit UICarnivalPanelScript(Carnival* carnival);
  void Destroy();

  void ShowDays();
  void ShowTime();  // once a second
  void Refresh();

 private:
  void ChooseDay(int index);
  void ChoosePart(int index);
  void ShowTasks();
  void ShowTask(GoalRow& row, const Ref<CarnivalTask>& task);
  void Go(const Ref<CarnivalTask>& task);
  void ChooseGoal();
  void ShowGoal();
  Ref<GameObject> Make(const char* part, const Ref<GameObject>& parent) const;
  Ref<GameObject> Template(const char* part) const;

  Carnival* m_carnival;
  Ref<GameObject> m_root, m_dayPage, m_goalPage;
  CellPool<CarnivalDayTab> m_days;
  CellPool<CarnivalPartTab> m_parts;
  CellPool<GoalRow> m_rows;
  RewardIcons m_goalRewards;
  int m_day = -1, m_part = 0;  // no day: the goal is shown
};
