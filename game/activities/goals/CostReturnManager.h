// The welfare page of rewards for spending much at once, each a few times.
#pragma once

#include "game/activities/hub/GoalPage.h"

class CostReturnManager : public GoalPage {
 public:
  static Ref<CostReturnManager> GetInstance();
  CostReturnManager();

 private:
  void AskState() override;
  List<Row> Rows() override;
  void CSGetAward(int id) override;
};
