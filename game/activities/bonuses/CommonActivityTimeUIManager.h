// The welfare pages of the days on which the mine or the farm brings more.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

class CommonActivityTimeUIManager : public NoticePage, public Single<CommonActivityTimeUIManager> {
 public:
  CommonActivityTimeUIManager();

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override { return CheckTips(type); }
  bool CheckTips(ActivityType type);  // it runs, and its page wasn't seen in this run
  void Enter(ActivityType type) override;

 private:
  void OnClickGoBtn() override;
};
