// The bundles that are bought together: a tab for each, and how far its price has fallen.
#pragma once

#include "engine/base/Map.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/core/Chosen.h"

class GrouponItemScript : public Shared {
 public:
  explicit GrouponItemScript(Ref<GameObject> tab) : m_tab(tab) {}
  void Show(const GrouponSysMrg::Bundle& bundle, Callback<> chosen);
  void setVisable(bool chosen);

 private:
  Ref<GameObject> m_tab;
};

class UIGrouponPanel : public Shared {
 public:
  explicit UIGrouponPanel(Back<GrouponSysMrg> owner);
  void Destroy();

  void Show(const List<GrouponSysMrg::Bundle>& bundles, const List<GrouponSysMrg::Record>& records);
  void SetData(int bundle, const GrouponSysMrg::Record& record);
  void update(int secondsLeft);
  void Buy();  // the chosen one, at its price of this moment

 private:
  void Choose(int index);
  void Flash();

  Back<GrouponSysMrg> m_owner;
  Ref<GameObject> m_root;
  CellPool<GrouponItemScript> m_tabs;
  RewardIcons m_rewards;
  List<GrouponSysMrg::Bundle> m_bundles = m_bundles.New();
  Map<int, GrouponSysMrg::Record> m_records = m_records.New();  // by bundle
  Chosen<int> m_chosen{"bundle"};
};
