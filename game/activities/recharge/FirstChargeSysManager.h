// FirstChargeSysManager: the window of the gift for the first recharge. Three gifts are shown; the sum that
// was recharged says which of them it becomes.
#pragma once

#include <array>

#include "abi/ActivityResults.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class FirstChargeSysManager : public ServerListener, public Single<FirstChargeSysManager> {
 public:
  FirstChargeSysManager();
  void Destroy() override;

  void show();
  void Hide();
  void destroy();
  bool CheckShowRedTips();      // the gift waits
  bool FirstChangeHotUpdate();  // true: the open window shows the new settings

 private:
  static constexpr int tiers = 3;

  void Build();
  void Take();
  void ShowTiers();
  void ShowButtons();
  void OnData(int state, int id);
  void OnAward(int state, int size, List<Ref<GameClient::PlayerReward>> rewards);

  Ref<GameObject> m_root;
  std::array<RewardIcons, tiers> m_rewards;
  int m_status = 0;
  int m_rewardID = 1;  // the gift that it is now
};
