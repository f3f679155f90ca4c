// One enemy of a stage, as it is announced.
#pragma once

#include "game/ui/NormalCardHeadUI.h"

struct FormationInfo : Shared {
  bool m_boss = false;
  Text m_enemyMessage;
  Text m_elementSpriteName;
  Ref<NormalCardHeadData> m_cardData = New<NormalCardHeadData>();
};
