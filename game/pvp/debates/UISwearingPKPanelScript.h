// The board of a debate: both sides, the theme, and the course of it, which begins when the board is shown.
#pragma once

#include <functional>

#include "game/pvp/debates/UISwearingPKPlayerScript.h"
#include "game/ui/UIBase.h"

class UISwearingPKPanelScript : public UIBase {
 public:
  UISwearingPKPanelScript(int playerHp, Ref<SwearingTheme> theme);
  void Destroy() override;
  void update();  // each frame

  void refreshCost(int cost);    // of a new hand
  void OnNewHand(bool isDealt);  // else the old one comes back

  Callback<bool, double> onEnd;  // the player won, and how much he could still bear (0 to 1)
  Callback<> onGiveUp;

 private:
  Task Fight();
  Task Exchange();
  Task Reveal();
  Task ShowResult(SwearingPKResult result);
  Task Decide(Ref<UISwearingPKPlayerScript> winner, Ref<UISwearingPKPlayerScript> loser);
  bool isEnd() const { return m_leftPlayer->dead() || m_rightPlayer->dead(); }
  void Deal();
  void ShowCards(bool show);
  void Refresh();
  void AskFor(const Text& question, const std::function<void()>& yes);

  Ref<SwearingTheme> m_theme;
  Ref<UISwearingPKPlayerScript> m_leftPlayer, m_rightPlayer;  // the player, the opponent
  bool m_lastPlayerWin = false;                               // who won opens the next exchange
  int m_cost = 0;
};
