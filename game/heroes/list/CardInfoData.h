// CardInfoData: the cells of the list of heroes: owned ones, and those still to be won.
#pragma once

#include "game/ui/widgets/NormalCardHeadUI.h"

struct GameCard;

// In the colour of his rank; the player's own hero is called like the player.
Text ColouredHeroName(const GameCard& card);

struct ActivedCardData : Shared {
  static Ref<ActivedCardData> Of(const Ref<GameCard>& card, int place);  // without red dots

  int m_num = 0;  // its place among the owned heroes
  Ref<NormalCardHeadData> m_cardData;
  bool m_leaderCard = false;
  bool m_showPoint = false, m_showPointEquip = false;  // red dots: can grow, can wear something
  Text m_influence, m_attackType, m_attriType;         // sprites
  Text m_fightVal;
};

struct UnActivedCardData : Shared {
  int m_cardNum = 0;  // its place in the list of its section
  int m_cardID = 0;
  Text m_icon;
  Ref<Atlas> m_atlas;
  Text m_influence, m_name, m_attackType, m_attriType;
  int m_currentFrag = 0, m_totalFrag = 0;
  int m_firstStars = 0;
};

struct CardInfoData : Shared {
  bool m_activeCard = false;
  Ref<ActivedCardData> m_activedData;
  Ref<UnActivedCardData> m_unActivedData;  // one whose fragments suffice
};
