// The welfare page of the senior chest, which can be opened a few times while it is there. The
// page shows what may be in it.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

class ChestSysMgr : public WelfarePage, public Single<ChestSysMgr> {
 public:
  ChestSysMgr();

  bool Opened(ActivityType) override;
  bool HaveReward(ActivityType) override;
  void Enter(ActivityType type) override;

 private:
  void Build() override;
  void Draw() override;
  void ShowTime() override;
  void Open();
  int Left() const;  // seconds

  void OnData(int cost, int left, std::int64_t seconds, int most);
  void OnReward(int result, List<Ref<GameClient::PlayerReward>> rewards);

  RewardIcons m_pool;
  double m_endTime = 0;  // on the unscaled clock
  int m_costID = 0, m_openNum = 0, m_maxNum = 0;
};
