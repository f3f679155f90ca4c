// One hero as the left side of the hero information shows it.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "game/heroes/equipment/CardEquipmentData.h"

struct CardInfoLeftPanelData : Shared {
  bool m_leaderCard = false, m_canRankUp = false;
  Text m_cardName, m_rankName;
  Text m_debrisLabel, m_saleIcon;
  float m_rankUpCircle = 0;       // the share of complete slots
  float m_debrisSliderValue = 0;  // of the fragments for the next star
  bool m_isMaxStar = false;
  int m_starCount = 0;
  Text m_starIcon;
  int Aptitudes = 0;
  Map<GameClient::EEquipIndex, Ref<CardEquipmentData>> m_cardEquipmentDic;
  List<int> awaken_level_;  // by awakening slot
  int fragment_id_ = 0;
};
