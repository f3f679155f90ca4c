// The welfare page of goals that are reached by recharging.
#pragma once

#include "game/activities/hub/GoalPage.h"

class ChargeRewardManager : public GoalPage {
 public:
  static Ref<ChargeRewardManager> Instance();
  ChargeRewardManager();

 private:
  void AskState() override;
  List<Row> Rows() override;
  void CSGetAward(int id) override;
  void HandleInfo(int type, int state, std::int64_t endTime, List<Ref<GameClient::SActivityReward>> entries);
  void HandleItemRefresh(List<Ref<GameClient::SActivityReward>> entries);
  void HandleItemOperate(int id, int result);
};
