// AddChallengCountManager: the welfare page that tells of more attempts a day at one kind of stage.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

class AddChallengCountManager : public NoticePage, public Single<AddChallengCountManager> {
 public:
  AddChallengCountManager();

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until this run was seen on this device
  void Enter(ActivityType type) override;

 private:
  void TakeRecord();
  void OnClickGoBtn() override;
};
