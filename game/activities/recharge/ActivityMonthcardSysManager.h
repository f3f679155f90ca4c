// The welfare page of the two month cards. One is taken in the recharge store;
// as long as it runs, its diamonds are fetched here each day.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/EnumNames.h"
#include "engine/base/Map.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

struct MonthcardServerData : Shared {
  int id = 0, state = RewardState::Open;  // it is so while there is no card
  std::int64_t duration = 0;              // seconds that it still runs
  int get_money = 0, sustainDays = 0, daily_getMoney = 0;
};

class ActivityMonthcardSysManager : public WelfarePage, public Single<ActivityMonthcardSysManager> {
 public:
  ActivityMonthcardSysManager();

  bool Opened(ActivityType) override { return m_isOpen; }
  bool HaveReward(ActivityType) override { return m_isFirstTime || HaveGet(); }
  void Enter(ActivityType type) override;

 private:
  void Build() override;
  void Draw() override;
  void DrawCard(const char* side, const MonthcardServerData& card);
  bool HaveGet() const;
  void OnBuy();
  void OnGet(int card);
  void OnState(int state, std::uint8_t isFirstTime);
  void OnCard(int id, int state, std::int64_t duration, int getMoney, int costMoney, int days, int daily);

  bool m_isOpen = false, m_isFirstTime = true;
  Map<int, Ref<MonthcardServerData>> m_MonthcardServerData = Map<int, Ref<MonthcardServerData>>::New();
};
