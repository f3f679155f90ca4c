// The welfare page of goals that are reached by recharging.
#pragma once

#include "game/activities/hub/GoalPage.h"

class ChargeRewardManager : public GoalPage {
 public:
  static Ref<ChargeRewardManager> GetInstance();
  ChargeRewardManager();

 private:
  void AskState() override;
  List<Row> Rows() override;
  void CSGetAward(int id) override;
};
