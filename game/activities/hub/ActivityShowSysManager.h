// The calendar of events: a picture, on which today is marked.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

class ActivityShowSysManager : public WelfarePage, public Single<ActivityShowSysManager> {
 public:
  ActivityShowSysManager() : WelfarePage("ActivityShowSys/ActivityShowPanel") {}

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until it was looked at
  void Enter(ActivityType type) override;

 private:
  void Draw() override;
};
