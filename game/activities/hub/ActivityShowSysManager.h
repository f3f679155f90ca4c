// The calendar of events: a picture, on which today is marked.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/WelfarePage.h"

class ActivityShowSysManager : public WelfarePage {
 public:
  static Ref<ActivityShowSysManager> GetInstance();
  ActivityShowSysManager() : WelfarePage("ActivityShowSys/ActivityShowPanel") {}

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType) override { return !m_wasShown; }

 private:
  void Draw() override;

  bool m_wasShown = false;
};
