// LotteryEvents: what the screens of the hero draw tell its system.
#pragma once

enum class LotteryCardUIEvent {
  Back = 0,
  CoinOne = 1,
  CoinTen = 2,
  MoneyOne = 3,
  MoneyTen = 4,
  Again = 5,
  CloseReward = 6,
  LeftRewardShow = 7,
  RightRewardShow = 8,
  RevertToLeftPanel = 9,
  RevertToRightPanel = 10,
  Law1 = 11,
  Law2 = 12,
  CloseLaw = 13
};
enum class LotteryNewUIEvent { leftRevert = 0, rightRevert = 1, hunXiaRevert = 2 };
enum class SoulBoxUIEvent { Revert = 0, LotteryOne = 1, LotteryFive = 2, ShowReward = 3 };

enum class SoulBoxActivities { Wei = 0, Shu = 1, Wu = 2, Qunxiong = 3 };  // whose heroes the soul box holds
