// The welfare page of days on which enemies leave twice as much: what, and where. The
// server names a row of the client's table.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/Seen.h"
#include "game/core/TheOne.h"

struct RewardDoubleItemData : Shared {
  int id = 0;
  Text description, image;
  List<GameClient::ELimitSystemType> jumpSys;
  List<Ref<GameClient::PlayerReward>> items = items.New();
};

class RewardDoubleItemsDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<RewardDoubleItemData> getItemByID(int id) const;  // none when there is no such row

 private:
  List<Ref<RewardDoubleItemData>> m_rows = m_rows.New();
};

class RewardDoubleSysManager : public WelfarePage, public Single<RewardDoubleSysManager> {
 public:
  RewardDoubleSysManager();

  bool Opened(ActivityType) override { return m_isOpen; }
  bool HaveReward(ActivityType) override { return m_secondsLeft > 0 && !Seen::Has("RewardDouble", RowOfToday()); }
  void Enter(ActivityType type) override;

 private:
  void Build() override;
  void Draw() override;
  Ref<RewardDoubleItemData> Row() const;
  Text RowOfToday() const { return Str(m_row, " ", Seen::Today()); }
  void OnState(std::int32_t open, std::int64_t secondsLeft, std::int32_t row);

  bool m_isOpen = false;
  std::int64_t m_secondsLeft = 0;
  int m_row = 0;
  RewardIcons m_rewards;
};
