// The ladder of days with a recharge: a chest for each, and a great reward behind them.
#pragma once

#include "game/activities/common/RewardChest.h"
#include "game/activities/common/RewardIcons.h"

class UIRegressPackBestPayScript : public Shared {
 public:
  UIRegressPackBestPayScript(Ref<GameObject> root, Callback<> recharge);
  void Refresh();
  Ref<GameObject> Root() const { return m_root; }

 private:
  void ShowButton(bool isOver, bool isDoneToday);
  void ShowStep(int step);
  void Click();

  Ref<GameObject> m_root;
  Callback<> m_recharge;
  std::vector<Ref<RewardChest>> m_chests;
  RewardIcons m_rewards, m_great;
};
