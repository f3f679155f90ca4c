// The rules of a debate: who wins an exchange of two cards, what it is about next, and what the opponent
// plays.
#pragma once

#include "game/pvp/debates/SwearingTables.h"

using VNEnum::RealSwearingCardType;
using VNEnum::SwearingPKResult;

ENUM(ThemeStatus, std::int32_t, TS_None = 0, TS_Flash = 1, TS_Save = 2, TS_Extend = 3)

// What is debated: after a plain card has won its own kind, after a skill card anything new, and the same
// again when nobody wins. It outlives a debate.
struct SwearingTheme : Shared {
  RealSwearingCardType CardType = RealSwearingCardType::Reason;

  void Next();
  void Follow(const Ref<SwearingCardData>& winner);  // none when nobody wins

 private:
  ThemeStatus m_themeStatus = ThemeStatus::TS_Flash;
  RealSwearingCardType m_themeType = RealSwearingCardType::Reason;
};

struct SwearingSide {
  Ref<SwearingCardData> card;
  Ref<SwearingAngryData> angry = nullptr;  // none while calm
};

// As the player sees it.
SwearingPKResult ResultOf(const SwearingSide& player, const SwearingSide& opponent,
                          RealSwearingCardType theme);

// The place in the opponent's hand, in which empty places are none; -1 when all are. useSophism: the player
// has played a card on the theme.
int GetShouldDisCard(const List<Ref<SwearingCardData>>& hand, RealSwearingCardType theme, bool useSophism,
                     bool forceBlockSkill);
