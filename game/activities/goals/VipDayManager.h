// The welfare page of gifts for VIP levels, on one day.
#pragma once

#include "game/activities/hub/GoalPage.h"

class VipDayManager : public GoalPage {
 public:
  static Ref<VipDayManager> GetInstance();
  VipDayManager();

 private:
  void AskState() override;
  List<Row> Rows() override;
  void CSGetAward(int id) override;
};
