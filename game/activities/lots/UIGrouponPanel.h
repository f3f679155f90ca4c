// The bundles that are bought together: a tab for each, and how far its price has fallen.
#pragma once

#include "engine/base/Map.h"
#include "game/activities/GrouponSysMrg.h"
#include "game/activities/common/RewardIcons.h"

class GrouponTab : public Shared {
 public:
  explicit GrouponTab(Ref<GameObject> tab) : m_tab(tab) {}
  void Show(const GrouponSysMrg::Bundle& bundle, Callback<> chosen);
  void SetChosen(bool chosen);

 private:
  Ref<GameObject> m_tab;
};

class UIGrouponPanel : public Shared {
 public:
  explicit UIGrouponPanel(GrouponSysMrg* owner);
  void Destroy();

  void Show(const List<GrouponSysMrg::Bundle>& bundles, const List<GrouponSysMrg::Record>& records);
  void ShowRecord(int bundle, const GrouponSysMrg::Record& record);
  void ShowTime(int secondsLeft);

 private:
  void Choose(int index);
  void ShowChosen();
  void SetText(const char* label, const Text& text);

  GrouponSysMrg* m_owner;
  Ref<GameObject> m_root;
  CellPool<GrouponTab> m_tabs;
  RewardIcons m_rewards;
  List<GrouponSysMrg::Bundle> m_bundles = m_bundles.New();
  Map<int, GrouponSysMrg::Record> m_records = m_records.New();  // by bundle
  int m_chosen = 0;
};
