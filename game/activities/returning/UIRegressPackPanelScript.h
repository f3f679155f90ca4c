// The screen of a player's return: tabs at the left, each with its pages; on a page are tasks, a privilege
// with the way to it, or the ladder of days with a recharge.
#pragma once

#include <set>

#include "abi/RecordNames.h"
#include "game/activities/common/GoalRow.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"

class RegressPackSysManager;
class UIRegressPackBestPayScript;

using RegressTasks = List<Ref<GameClient::SBackflowData>>;

class RegressTab : public Shared {  // or that of a page
 public:
  explicit RegressTab(Ref<GameObject> tab) : m_tab(tab) {}
  void Show(const Text& title, const RegressTasks& tasks, Callback<> chosen);
  void Refresh();  // its red dot
  void SetChosen(bool chosen);
  const RegressTasks& Tasks() const { return m_tasks; }

 private:
  Ref<GameObject> m_tab;
  RegressTasks m_tasks;
};

class UIRegressPackPanelScript : public Shared {
 public:
  explicit UIRegressPackPanelScript(Back<RegressPackSysManager> owner);
  void Destroy();
  void Refresh();

 private:
  void ShowTime();
  void ChooseTab(int index);
  void ChoosePage(int index);
  void ShowPage();
  void ShowTask(GoalRow& row, const Ref<GameClient::SBackflowData>& task);
  void See(const Ref<GameClient::SBackflowData>& task);
  void ShowPrivilege(const Ref<GameClient::SBackflowData>& privilege);
  void Go(int system);
  void UsePrivilege(int kind);
  void GoTo(int system);  // closes the screen when it opens

  Back<RegressPackSysManager> m_owner;
  Ref<GameObject> m_root, m_content, m_privilege;
  Ref<UIRegressPackBestPayScript> m_ladder;
  CellPool<RegressTab> m_tabs, m_pages;
  CellPool<GoalRow> m_rows;
  Chosen<int> m_tab{"feast's tab"}, m_page{"feast's page"};
  int m_shownKind = 0;
  Timer m_second;
  std::set<int> m_seen;  // privileges that the server was told of
};
