// The welfare page of small recharges. Each of five days with one has its reward, and there
// is one more for all of them.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

class SmallPaySysMgr : public WelfarePage, public Single<SmallPaySysMgr> {
 public:
  SmallPaySysMgr();

  bool Opened(ActivityType) override { return m_isOpen; }
  bool HaveReward(ActivityType) override;
  void Enter(ActivityType type) override;

 private:
  enum ESmallPayBtnState { Pay, Get, Over };  // any higher one: collected as well

  void Build() override;
  void Draw() override;
  void ShowTime() override;
  void DrawBoxes();
  void DrawFinalReward();
  void LoadTheme(const Text& theme);
  void OnButton();
  void Preview(int day);
  Ref<GameClient::SConsumeRewardData> Today()
      const;  // the last day before the final reward; none without any
  Ref<GameClient::SConsumeRewardData> Final() const;
  int PaidDays() const;

  void OnStatus(int type, int status, std::int64_t left, List<Ref<GameClient::SConsumeRewardData>> entries,
                int paid);
  void OnEntry(int type, Ref<GameClient::SConsumeRewardData> entry, int paid);
  void OnReward(Ref<GameClient::SConsumeRewardData> entry);

  bool m_isOpen = true;
  int m_hasPaid = 0;
  double m_end = 0;  // on the unscaled clock
  List<Ref<GameClient::SConsumeRewardData>> m_items = List<Ref<GameClient::SConsumeRewardData>>::New();
  RewardIcons m_rewards, m_preview;
  Ref<ItemNormalUI> m_finalReward;
};
