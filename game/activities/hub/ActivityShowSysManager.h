// The calendar of events: a picture, on which today is marked.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/WelfarePage.h"

class ActivityShowSysManager : public WelfarePage {
 public:
  static Ref<ActivityShowSysManager> GetInstance();
  ActivityShowSysManager() : WelfarePage("ActivityShowSys/ActivityShowPanel") {}

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until it was looked at
  void Enter(ActivityType type) override;

 private:
  void Draw() override;
};
