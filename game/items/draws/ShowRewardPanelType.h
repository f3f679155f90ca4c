// By which draw a reward comes.
#pragma once

#include "engine/base/Enum.h"

ENUM(ShowRewardPanelType, std::int32_t, LotteryLeft = 1, LotteryRight = 2, LotteryBoxTop = 3,
     LotteryBoxBottom = 4, LotterySoul = 5, TimeGod = 6, DailyGodLottery = 7)
