// One side of a debate: its figure, its hand of cards, how much it can still bear, and how angry it is.
//
// An exchange is: startNewRound, TakeTurn, and then playWin for who wins and playLoseResult for who loses.
// Those that take time are tasks, which the board awaits one after the other.
#pragma once

#include "game/pvp/debates/SwearingFigure.h"
#include "game/pvp/debates/SwearingRules.h"
#include "game/pvp/debates/UISwearingCardScript.h"

class UISwearingPKPlayerScript : public Shared {
 public:
  UISwearingPKPlayerScript(Ref<GameObject> container, bool isPlayer, Ref<SwearingTheme> theme);
  void Meet(Ref<UISwearingPKPlayerScript> enemy) { m_enemy = enemy; }
  void destroy();
  void update();  // each frame

  void setBaseData(int hp, int angryMax, int tieAngry);
  double hpPercent() const { return static_cast<double>(m_currentHp) / m_maxHp; }
  bool dead() const { return m_currentHp <= 0; }
  Ref<UISwearingCardScript> FirstToPlay() const;  // of the m_cards that he may play now; none without any
  void Die() { m_figure->Die(); }
  const Ref<SwearingAngryData>& AngryData() const { return m_currentAngryData; }
  SwearingSide Side() const { return {m_currentCard, m_currentAngryData}; }

  // --- The hand.
  void startNewRound();
  void RefreshAllCard();  // all m_cards anew
  void showCard();        // they are dealt
  void HideCard();        // and taken back
  void showOrHideCard(bool show);
  Task TakeTurn();
  void ShowCardRealName();
  void hideSayInfo();

  // --- What comes of an exchange.
  void playWin(Ref<SwearingCardData> card);
  Task playLoseResult(Ref<SwearingCardData> card);
  void TakeTie();
  Task playAngry();  // when it has had enough; the other side may have an answer
  void CountAngryRound();

  Callback<bool> Shake;  // the scene: long, or short

 private:
  bool Is(RealSwearingCardType kind) const { return m_currentCard && m_currentCard->realType == kind; }
  bool IsFull() const { return m_currentAngry >= m_maxAngry; }
  bool PlaysAll() const;   // in one go, being angry
  bool IsBlocked() const;  // the other's anger holds skill m_cards back
  void buttonClick(Ref<UISwearingCardScript> card);
  void discard(UISwearingCardScript& card);
  Ref<UISwearingCardScript> ChooseCard() const;
  void fillCards();
  void sortCards();
  bool TakeFromHand(RealSwearingCardType kind);

  void forceBeHit(const SwearingCardData& card);
  void Flare();
  void CalmDown();
  Task playCalmOrAngryWin(RealSwearingCardType kind);
  void playCalmOrAngryLose(const SwearingCardData& card);

  void ShowPlayed(const Text& name, const SwearingCardData& card);
  void showSayInfo(const std::array<Text, 3>& phrases);
  void refreshUI();

  Ref<GameObject> m_gameObject;
  const bool m_isPlayer;
  Ref<SwearingTheme> m_theme;
  Back<UISwearingPKPlayerScript> m_enemy;
  Ref<SwearingFigure> m_figure;
  List<Ref<UISwearingCardScript>> m_cards = m_cards.New();

  Ref<SwearingCardData> m_currentCard;        // of this exchange
  Ref<SwearingAngryData> m_currentAngryData;  // none while calm
  int m_angryLastTime = 0;                    // exchanges since then
  bool m_isChoosing = false;                  // the player may touch a card
  int m_maxHp = 1, m_currentHp = 1, m_maxAngry = 1, m_currentAngry = 0, m_tieAngryAdd = 0;
};
