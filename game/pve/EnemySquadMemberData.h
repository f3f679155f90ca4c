// A hero among the enemies.
#pragma once

#include "game/ui/NormalCardHeadUI.h"

namespace GameClient {
struct SCardDisplayInfo;
}

// Holds the head data, health and death flag of one squad member. The constructor uses none of its
// arguments, so the fields keep their defaults.
struct EnemySquadMemberData : Shared {
  EnemySquadMemberData(Ref<GameClient::SCardDisplayInfo>, bool /*showHealthPercent*/, bool /*isSouth*/) {
    NotBuilt("EnemySquadMemberData");
  }

  bool m_isDead = false;
  float m_healthPercent = 0;
  Ref<NormalCardHeadData> m_cardData = New<NormalCardHeadData>();
};
