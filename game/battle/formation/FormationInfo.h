// FormationInfo: one enemy of a stage, as it is announced before the battle.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

struct FormationInfo : Shared {
  bool m_boss = false;
  Text m_model;
  Text m_enemyMessage;
  Text m_elementSpriteName = "";  // for soldiers, who have none
  Ref<NormalCardHeadData> m_cardData = New<NormalCardHeadData>();
};

List<Ref<FormationInfo>> EnemiesOf(const GameClient::SFightFieldData& field);  // in the stage's order
