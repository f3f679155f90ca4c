// SwearingPkSys: debates, in which the player's hero and an opponent play cards against each other until one
// can't bear any more. The client plays the opponent and decides who wins; the native library knows how often
// one may debate today, what a new hand costs, and what a debate brings.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"

class UISwearingPKPanelScript;
class UISwearingPKStartCountdownScript;
class UISwearingPKStartPanelScript;
class UISwearingResultPanelScript;
struct SwearingTheme;

class SwearingPkSys : public SubSysBase {
 public:
  SwearingPkSys();
  static Ref<SwearingPkSys> GetInstance();  // asks how things stand when it is first called after a login
  bool IsRed() const;                       // debates are left today

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void ShowStart();
  void startGame();
  void Settle(bool isWin, double hpPercent);

  void OnInfo(int player_hp, int day_times, int deal_card_times, int m_cost);
  void OnDealt(int deal_card_times, int cost, int code);
  void OnSettled(Rewards normal, Rewards extra);

  bool m_isFrist = true;  // nobody has asked for it since the login

  Ref<UISwearingPKStartPanelScript> m_startPanel;
  Ref<UISwearingPKStartCountdownScript> m_countDown;
  Ref<UISwearingPKPanelScript> m_pkPanel;  // while there is a debate
  Ref<UISwearingResultPanelScript> m_resultPanel;
  Ref<SwearingTheme> m_theme;
  int m_playerHp = 0, m_canPlayTime = 0, m_cost = 0;
  bool m_isKnown = false;        // the native library has told these
  bool m_lastPlayerWin = false;  // the debate that is being settled
};
