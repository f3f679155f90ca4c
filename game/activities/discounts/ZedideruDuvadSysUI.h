// The welfare page that tells when the shops have lower prices.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

class ZedideruDuvadSysUI : public NoticePage, public Single<ZedideruDuvadSysUI> {
 public:
  ZedideruDuvadSysUI();

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until the page was seen that day
  void Enter(ActivityType type) override;

 private:
  void OnClickGoBtn() override;
  void Draw() override;
  void SetDate(Text begin, Text end, std::int64_t secondsLeft);

  Text m_dates = "";
};
