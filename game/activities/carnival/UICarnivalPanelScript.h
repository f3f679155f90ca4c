// The screen of a carnival: the days at the left; at the right the tasks of a day, or the goal of all days.
#pragma once

#include "game/activities/carnival/Carnival.h"
#include "game/activities/common/GoalRow.h"
#include "game/core/Chosen.h"

// Tab of one day. It keeps the day it was given, so refresh() can work out the lock and red point
// again from the carnival alone; setData() must come first, as refresh() reads the day's first
// task.
class UICarnivalMainButtonScript : public Shared {
 public:
  explicit UICarnivalMainButtonScript(Ref<GameObject> tab) : m_tab(tab) {}
  void setData(const CarnivalDay& day, const Carnival& carnival, Callback<> chosen);
  void refresh(const Carnival& carnival);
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

// Tab of one part of a day. It keeps the config's task list, which the screen copies before
// sorting.
class UICarnivalSecondButtonScript : public Shared {
 public:
  explicit UICarnivalSecondButtonScript(Ref<GameObject> tab) : m_tab(tab) {}
  void setData(const CarnivalTasks& tasks, const Carnival& carnival, Callback<> chosen);
  void refresh(const Carnival& carnival);
  void SetChosen(bool chosen);
  const CarnivalTasks& Tasks() const { return m_tasks; }

 private:
  Ref<GameObject> m_tab;
  CarnivalTasks m_tasks;
};

// Holds the pages and the pools of tabs and rows. Clicks change the chosen day or part, and every
// redraw starts from those two.
class UICarnivalPanelScript : public Shared {
 public:
  explicit UICarnivalPanelScript(Back<Carnival> carnival);
  void Destroy();

  void initMainButtons();
  void update();  // once a second
  void refresh();

 private:
  void showCarnivalByMainType(int index);
  void showCarnivalBySecondType(int index);
  void ShowTasks();
  void ShowTask(GoalRow& row, const Ref<CarnivalItemsData>& task);
  void Go(const Ref<CarnivalItemsData>& task);
  void showCarnivalReward();
  void ShowGoal();
  Ref<GameObject> Make(const char* part, const Ref<GameObject>& parent) const;
  Ref<GameObject> Template(const char* part) const;

  // The order of these members matters: the root is made from the carnival's prefab path, the
  // pages hang under the root, and the pools look up their grids inside them.
  Back<Carnival> m_carnival;
  Ref<GameObject> m_root, m_dayPage, m_goalPage;
  CellPool<UICarnivalMainButtonScript> m_days;
  CellPool<UICarnivalSecondButtonScript> m_parts;
  CellPool<GoalRow> m_rows;
  RewardIcons m_goalRewards;
  Chosen<int> m_day{"carnival's day", -1}, m_part{"part of its day"};  // no day: the goal is shown
};
