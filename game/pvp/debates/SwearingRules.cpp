/*
 * Decides who wins an exchange, what the next one is about, and which card the opponent plays. The
 * judging functions keep no state; the theme does. Follow notes how an exchange ended and Next
 * turns that into the new subject, so Follow has to come first. A new theme starts with a random
 * subject.
 */
#include "game/pvp/debates/SwearingRules.h"

#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

using enum RealSwearingCardType;
using enum SwearingPKResult;

// --- The theme.

void SwearingTheme::Next() {
  constexpr RealSwearingCardType themes[] = {Reason, Season, Story};
  // The draw includes the present subject, so it may come up again. After TS_Save neither line
  // applies and the subject stays.
  if (m_themeStatus == ThemeStatus::TS_Flash) CardType = themes[RandomInt(0, std::size(themes))];
  if (m_themeStatus == ThemeStatus::TS_Extend) CardType = m_themeType;
}

void SwearingTheme::Follow(const Ref<SwearingCardData>& winner) {
  m_themeStatus = !winner             ? ThemeStatus::TS_Save
                  : winner->IsSkill() ? ThemeStatus::TS_Flash
                                      : ThemeStatus::TS_Extend;
  if (winner) m_themeType = winner->realType;
}

// --- An exchange.

static bool OvercomesAnger(const SwearingCardData& card) {
  return card.realType == Ignore || card.realType == Shout;
}

// The tests go from strong to weak: a plain card on the theme with value 1 beats one off it with
// value 9 when their priorities are equal. The sides can't be swapped: on the theme, equal values
// are a defeat for own, which is the player's.
static SwearingPKResult Compare(const SwearingCardData& own, const SwearingCardData& other,
                                RealSwearingCardType theme) {
  if (own.id == other.id) return Tie;
  if (own.priority != other.priority) return own.priority < other.priority ? Win : Lose;
  if (own.IsSkill()) return Tie;
  bool isOwnOn = own.realType == theme, isOtherOn = other.realType == theme;
  if (isOwnOn != isOtherOn) return isOwnOn ? Win : Lose;
  if (own.value == other.value) return isOwnOn ? Lose : Tie;
  return own.value > other.value ? Win : Lose;
}

SwearingPKResult ResultOf(const SwearingSide& player, const SwearingSide& opponent,
                          RealSwearingCardType theme) {
  if (!player.card || !opponent.card) return player.card ? Win : opponent.card ? Lose : Tie;
  bool isPlayerAngry{player.angry};
  // Anger counts when just one side is angry; two angry sides are compared like two calm ones.
  if (isPlayerAngry != bool{opponent.angry}) {
    const SwearingSide &angry = isPlayerAngry ? player : opponent, &calm = isPlayerAngry ? opponent : player;
    // Such anger wins whatever the values are, unless the calm side plays Ignore or Shout. Then
    // the cards are compared as usual.
    bool isForced = !angry.angry->needDiscard || angry.angry->forceWin;
    if (isForced && !OvercomesAnger(*calm.card)) return isPlayerAngry ? Win : Lose;
  }
  return Compare(*player.card, *opponent.card, theme);
}

// --- The opponent.

int GetShouldDisCard(const List<Ref<SwearingCardData>>& hand, RealSwearingCardType theme, bool useSophism,
                     bool forceBlockSkill) {
  // Of equal values the first place is taken, while last takes the hindmost. For the theme Season
  // and a hand of Reason 5, Season 2 and Season 4, the answer is place 2.
  auto best = [&](auto fits) {
    int found = -1;
    for (int i = 0; i < hand.Count(); ++i) {
      if (hand[i] && fits(*hand[i]) && (found < 0 || hand[i]->value > hand[found]->value)) found = i;
    }
    return found;
  };
  auto last = [&](auto fits) {
    for (int i = hand.Count() - 1; i >= 0; --i) {
      if (hand[i] && fits(*hand[i])) return i;
    }
    return -1;
  };
  auto isSophism = [](const SwearingCardData& card) { return card.realType == Sophism; };
  int place = best([=](const SwearingCardData& card) { return card.realType == theme; });
  if (place < 0 && useSophism && !forceBlockSkill) place = last(isSophism);
  if (place < 0 && !forceBlockSkill) place = last(OvercomesAnger);
  if (place < 0) place = best([](const SwearingCardData& card) { return card.value >= 1; });
  if (place < 0) place = last(isSophism);
  if (place >= 0) return place;
  auto filled = std::vector<int>();
  for (int i = 0; i < hand.Count(); ++i) {
    if (hand[i]) filled.push_back(i);
  }
  return filled.empty() ? -1 : AnyOf(filled);
}
