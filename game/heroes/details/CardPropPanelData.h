// A hero's properties, and how they change.
#pragma once

#include "engine/base/List.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

struct CardPropGroups {
  float m_basePropValue = 0, m_appendPropValue = 0;
};

struct CardPropInfoData : Shared {
  // The values come without a percent sign, which the page adds to certain properties; an empty
  // m_propAddValue stays empty.
  Text m_propIcon, m_propName, m_propBaseValue, m_propAddValue;
};

struct CardPropPanelData : Shared {
  // Chooses whether the experience appears under PlayerInfo or CardInfo.
  bool m_leaderCard = false;
  Ref<NormalCardHeadData> m_cardData = New<NormalCardHeadData>();
  Text m_forceType, m_attackType;  // sprites
  Text m_expLabel, m_fightNum, m_fightNumLabel, m_description;
  Text m_commanderGrowth, m_forceGrowth, m_intelligenceGrowth;
  int m_aptitudes = 0;
  float m_sliderValue = 0;  // of the experience
  // One row each, in this order.
  List<Ref<CardPropInfoData>> m_propInfoList = List<Ref<CardPropInfoData>>::New();
};
