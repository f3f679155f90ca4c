// The screen on which treasures are snatched: a light runs round the ring and stops on what was won.
#pragma once

#include "game/activities/common/RewardChest.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/lots/IndianaSys.h"
#include "game/ui/Countdown.h"
#include "game/ui/Suspense.h"

class TaskRewardsPanel;

class IndianaUI : public Shared {
 public:
  using Rewards = List<IndianaSys::Reward>;

  explicit IndianaUI(Callback<IndianaEventType> uiEventCall);
  void Destroy();

  void RefreshUIInfo(Ref<GameClient::SnatchAwardInfo> info);
  void SingleRespone(Rewards won, int lucky, bool isGrand);
  void refreshBoxinfo();  // the one that was asked for
  void ShowCenterTip();   // likewise, when it doesn't open yet
  void SetLimitCountVisible();
  void Update();

 private:
  void OnSnatch(int times);
  void onBoxClick(int index);
  void refreshBoxTimes();
  void SetLuckyNum(int lucky);
  void RefreshRewardInfo();
  void LookReady();  // for the next snatch
  void SetUIUNVisible(bool setActive);  // all that the server tells of

  Callback<IndianaEventType> m_uiEventCall;
  Ref<GameObject> m_root;
  RewardIcons m_ring;
  List<Ref<RewardChest>> m_chests = List<Ref<RewardChest>>::New();
  Ref<TaskRewardsPanel> m_preview;
  Ref<GameClient::SnatchAwardInfo> m_saInfo;
  Countdown m_timeLeft;
  EachSecond m_second;
  int m_chest = 0;  // the last one touched

  Rewards m_won;  // none while the light stands
  bool m_isGrand = false;
  int m_field = 0, m_target = 0, m_wait = 0;  // fields gone and to go, frames until the next
  Suspense m_suspense;
};
