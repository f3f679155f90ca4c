// ZedideruDuvadSysUI: the welfare page that tells when the shops have lower prices.
#pragma once

#include "game/activities/common/Countdown.h"
#include "game/activities/welfare/WelfarePage.h"

class ZedideruDuvadSysUI : public WelfarePage {
 public:
  static Ref<ZedideruDuvadSysUI> GetInstance();
  ZedideruDuvadSysUI();

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until the page is first seen
  void Enter(ActivityType type) override;

 private:
  void Build() override;
  void Draw() override;
  void ShowTime() override;
  void SetDate(Text begin, Text end, std::int64_t secondsLeft);

  Countdown m_timeLeft;
  Text m_dates = "";
  bool m_isSeen = false;
};
