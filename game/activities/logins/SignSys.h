// The welfare page of the month's daily sign-in. Each day gives the next reward of the month, and a
// multiple of it from a VIP level on.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"
#include "game/ui/CellPool.h"

class ItemNormalUI;
struct ItemNormalData;

struct SignRewardData : Shared {
  int m_day = 0, m_vipLevel = 0, m_vipTimes = 0;
  bool m_signed = false, m_curSign = false;  // had, and the one to take now
  bool m_showCheckAnimation = false;         // it was taken just now
  Ref<::ItemNormalData> ItemNormalData;
};

class SignRewardUI : public Shared {
 public:
  explicit SignRewardUI(Ref<GameObject> cell);
  void Show(Ref<SignRewardData> data);

 private:
  void ShowTips(Ref<GameObject> cell);

  Ref<GameObject> m_cell;
  Ref<ItemNormalUI> m_itemNormalBox;
  Ref<SignRewardData> m_data;
};

class SignSys : public WelfarePage, public Single<SignSys> {
 public:
  SignSys();

  bool Opened(ActivityType) override;
  bool HaveReward(ActivityType) override;
  void Enter(ActivityType type) override;
  void SignReward(int day);  // takes it, if it is today's

 private:
  void Build() override;
  void Draw() override;
  void ShowMonth(int month);
  Ref<SignRewardData> GetRewardData(int day) const;
  void HandleSignInCmd(int signToday, int vipReward, int signNum);

  CellPool<SignRewardUI> m_cells;
  int m_signTodayBeforeReward = -1;  // at the last request
  bool m_showCheck = false;
};
