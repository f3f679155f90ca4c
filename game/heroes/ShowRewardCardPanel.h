// What a draw can bring.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

// Numbers the kinds of draw from 1 to 7, so 0 names none, and showUI takes one of them.
ENUM(ShowRewardPanelType, std::int32_t, LotteryLeft = 1, LotteryRight = 2, LotteryBoxTop = 3,
     LotteryBoxBottom = 4, LotterySoul = 5, TimeGod = 6, DailyGodLottery = 7)

class ShowRewardCardPanel : public Shared {
 public:
  void showUI(ShowRewardPanelType /*type*/, bool /*cardClassify*/) {
    NotBuilt("ShowRewardCardPanel::showUI");
  }
};
