// The battle that the client shows, step by step: its rounds (Battle.cpp), its attacks (BattleAttacks.cpp),
// and what the player does in it (BattleCommands.cpp).
#pragma once

#include "clientdll/Commands.h"
#include "clientdll/Luck.h"
#include "clientdll/battle/Battle.h"

class Battle : public Shared {
 public:
  void Open(Game& game, const BattlePlan& plan);
  void Begin(Game& game);
  void Tick(Game& game);
  void Leave(Game& game, bool atOnce);
  void Quit(Game& game);

  void SetAuto(Game& game, bool isAuto);
  void SetSpeed(double speed) { m_speed = speed; }
  void SetStopped(bool isStopped) { m_isStopped = isStopped; }
  void Arrive() {
    if (--m_arriving == 0 && m_next == &Battle::OpenStory) m_left = 0;
  }
  void SkipShow() {
    if (m_next == &Battle::EndAttack) m_left = 0;
  }
  void Report();            // the client has shown one part of what the battle waits for
  void Answer(int dialog);  // it has shown that dialog; 0 for whichever it is
  void Choose(Game& game, int unit, int skill, int target);
  void SetRage(Game& game, int rage) {
    if (!m_isOpen) Refuse();
    m_fight->GainRage(ownSide, rage - m_fight->Rage(ownSide));
    TellRage(game, 0);
  }

  void SetState(Game& game, int unit, int state, int rounds) {
    Unit* bearer = m_isOpen ? m_fight->Find(unit) : nullptr;
    if (!bearer) Refuse();
    TellChanges(game, m_fight->Change(*bearer, state, rounds), unit);
  }

  Fight* Rules() { return m_fight.get(); }
  bool IsOpen() const { return m_isOpen; }
  const BattlePlan& Plan() const { return m_plan; }
  Notes& Outcome() { return *m_notes; }

 private:
  static constexpr double beforeTurn = 0.25;  // seconds
  static constexpr double patience = 8;      // with a client that doesn't tell what it has shown
  // The last one of all battles: a late answer means no dialog of the next one.
  static inline int lastDialog = 0;

  using Step = void (Battle::*)(Game& game);
  void Then(double seconds, Step step) {
    m_left = seconds;
    m_next = step;
    m_reports = m_asked = 0;
  }
  void Await(int reports, Step step) {
    Then(patience, step);
    m_reports = reports;
  }
  int AskClient(Step step) {  // the number of the dialog that the client is to answer
    Then(patience, step);
    return m_asked = ++lastDialog;
  }

  void Meet(Game& game, const std::vector<Fighter>& enemies, Step next);
  void Warn(Game& game, const Text& warning, Step next);
  void WarnNext(Game& game) { Warn(game, m_warning, m_afterWarning); }
  void TellStory(Game& game, int round, Step next);
  void TellNextStep(Game& game);
  void EndSpeech(Game& game);
  void TellLesson(Game& game);
  void OpenStory(Game& game);
  void MeetEnemies(Game& game);
  void Wonder(Game& game, const std::vector<Unit*>& enemies);
  void Greet(Game& game);
  void BeginRound(Game& game);
  void BringOrdeal(Game& game);
  void TellRound(Game& game);
  void BeginChoosing(Game& game);
  void AskNext(Game& game);
  void EndChoosing(Game& game);
  void BeginActing(Game& game);
  void BeginTurn(Game& game);
  void ActAlone(Game& game);
  void Act(Game& game, const Skill& skill, Unit* target);
  void StrikeBack(Game& game);
  void ShowAttack(Game& game, Unit& attacker, const Skill& skill, const std::vector<Blow>& blows);
  void EndAttack(Game& game);
  void Bleed(Game& game);
  void EndActing(Game& game);
  void EndTurn(Game& game, const std::vector<State>& harmful);
  void GoOn(Game& game);
  void CallWave(Game& game);
  void JoinWave(Game& game);
  void DecideIfOver(Game& game);
  void Decide(Game& game, Fight& fight);
  void CloseStory(Game& game);
  void End(Game& game);
  void BeSeen(Game& game);

  void TellUnit(Game& game, const Unit& unit, bool joins);
  bool TellOrder(Game& game);
  std::vector<int> Order();
  void TellRage(Game& game, int unit);
  void TellSuffering(Game& game, const Unit& unit, const std::vector<State>& harmful);
  void TellChanges(Game& game, const Blow& blow, int source);
  void TellAttack(Game& game, const std::vector<Blow>& blows);
  void TellHealth(Game& game, const Unit& unit);
  void TellDeath(Game& game, const Unit& unit);

  BattlePlan m_plan;
  Random m_luck;
  std::unique_ptr<Fight> m_fight;
  std::unique_ptr<Notes> m_notes;  // once it is decided
  int m_stars = 0;                 // likewise
  bool m_isOpen = false, m_hasBegun = false, m_isAuto = false;
  bool m_isStopped = false;  // nobody looks
  double m_speed = 1, m_left = 0;
  Step m_next = nullptr;
  int m_arriving = 0;           // units that the client still leads to their places
  int m_reports = 0;            // that the next step waits for
  int m_asked = 0;              // or the dialog for whose answer it does
  std::size_t m_storyStep = 0;  // the next one
  int m_storyRound = 0;         // whose steps are told
  Text m_nextField;             // to which an opera leads
  bool m_isDark = false;        // nothing of it is shown
  Step m_afterStory = nullptr;
  double m_banner = 0;  // how long the one is still shown for which the battle didn't wait
  Text m_warning;       // that comes after it
  Step m_afterWarning = nullptr;
  std::vector<Blow> m_ordeal;  // what the field has just brought
  std::vector<int> m_order;    // who acts and who is still to act, as last told
  Unit* m_acting = nullptr;
  Unit* m_attacker = nullptr;         // the one who acts, or who strikes back
  std::vector<Unit*> m_strikingBack;  // who will, when the attack is over
  std::vector<State> m_bleeding;      // what hurts who acts when it has acted
  bool m_isChoosing = false;          // the player, for who acts
  double m_toChoose = 0;              // what is left of the time, where it is limited
  int m_attack = 0;                   // the number of the last one
  Address m_skill = 0;                // with which it was made
  int m_target = 0;
  std::array<int, 2> m_kills{};  // of each side so far
  std::vector<int> m_fallen;     // who still lies there
  std::array<int, 2> m_rage{};   // as last told
  int m_combo = 0;               // blows of the player's side that no enemy has answered in this round
};

struct BattleField : Shared {
  Ref<Battle> battle = New<Battle>();  // the last one
  bool isShown = false;                // by the client, with what came of it
};

Ref<Battle> BattleOf(Game& game);
