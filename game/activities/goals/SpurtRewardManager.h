// The welfare page of the spurt: goals for growing strong in a newcomer's second week.
#pragma once

#include "game/activities/hub/GoalPage.h"

class SpurtRewardManager : public GoalPage {
 public:
  static Ref<SpurtRewardManager> GetInstance();
  SpurtRewardManager();

 private:
  void AskState() override;
  List<Row> Rows() override;
  void CSGetAward(int id) override;
};
