// DailyRewardDialog: the welfare page of a newcomer's login days. Each day on which the player comes has a
// gift, which can be taken later as well.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

struct DailyRewardItemData : Shared {
  int day = 0, recivd = 0;  // recivd: 1 once it was taken
  List<Ref<GameClient::PlayerReward>> rewards;
};

class DailyRewardItemUI : public Shared {
 public:
  explicit DailyRewardItemUI(Ref<GameObject> row);
  void Show(Ref<DailyRewardItemData> data);
  Ref<GameObject> Object() const { return m_row; }

 private:
  Ref<GameObject> m_row;
  RewardIcons m_rewards;
};

class DailyRewardDialog : public WelfarePage, public Single<DailyRewardDialog> {
 public:
  DailyRewardDialog();
  static int TotalDay();
  static List<Ref<DailyRewardItemData>> GetDatas();  // those already taken come last

  bool Opened(ActivityType) override;
  bool HaveReward(ActivityType) override;

 private:
  void Build() override;
  void Draw() override;
  void onRecieve(int day);
  void OnReward(List<Ref<GameClient::PlayerReward>> rewards);
  void OnCloseRewardDialog();

  CellPool<DailyRewardItemUI> m_items;
  List<int> m_wingGiftList = List<int>::New();  // packs of wings that open with the dialog's closing
};
