// What the screen of live duels shows, and what it asks of the system.
#pragma once

#include "engine/base/List.h"
#include "game/pvp/liveduels/PVPSysType.h"
#include "game/ui/widgets/ItemNormalData.h"

namespace PVPNew {

ENUM(EGiftIndex, std::uint8_t, FirstBlood = 0, HolyShit = 1)
ENUM(EGiftState, std::uint8_t, Normal = 0, Activate = 1, Empty = 2)  // not earned, to be taken, taken
ENUM(EPlayerState, std::uint8_t, In = 0, Idle = 1, Matching = 2, Win = 3)

struct PVPSysUIData : Shared {
  EPVPSysType m_pvpSysType = EPVPSysType::None;
  Text m_timeLeft, m_matchText;
  EGiftState m_giftStates[2] = {};
  Text m_giftLabels[2];
  Text m_pvpCoin;
  int m_myCamp = 0;
};

struct RewardPanelData : Shared {
  Text title, describe;
  List<Ref<ItemNormalData>> rewardDatas = List<Ref<ItemNormalData>>::New();
};

}  // namespace PVPNew
