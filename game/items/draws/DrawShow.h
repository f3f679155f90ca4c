// DrawShow: presents what a draw has brought. A scroll opens, and sealed cards fly out of it. Some of them
// shine: there lies something good at least. Plain things turn in one wave; then comes what is precious, and
// who is complete by his last fragment. Each hero steps forward in a show of its own, the best one last. A
// touch turns all but heroes at once. Once all lie open, the panel offers more.
//
//   m_panel->ShowReward(data);
//   m_show->Begin(m_panel, results);
//
// Whoever closes the panel ends the show.
#pragma once

#include <vector>

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/TimerHelper.h"

class DrawResults;
class DrawScroll;
class LotteryCardRewardPanel;
struct GameCard;

class DrawShow : public Shared {
 public:
  using Results = List<Ref<GameClient::SLotteryResultItem>>;

  void Begin(Ref<LotteryCardRewardPanel> panel, Results results);
  void End();  // however far it is
  bool IsOver() const { return m_isOver; }
  // Ends it with its panel, if there is one. What nobody saw yet is told at once.
  void Close(Ref<LotteryCardRewardPanel>& panel);

 private:
  List<Ref<GameClient::PlayerReward>> GetUntold() const;
  Ref<GameCard> HeroAt(int index) const;  // none for a thing
  int StarsOf(int index) const;           // his first ones; 0 for a thing
  int WorthOf(int index) const;
  void Order();
  void CountFragments();
  int PromiseOf(int index) const;
  float Promise();                // takes so many seconds
  bool IsKnown(int index) const;  // and comes as fragments
  bool IsLying(int index) const;
  bool StepsForward(int index) const;  // who skips knows some already
  bool MoreStepForward() const;
  void After(float seconds, Callback<> call);  // unless all is turned at once
  void Deal();
  void OnDealt();
  void ComeAlone();  // a thing, or fragments
  void OnTouch();
  void GoOn();
  float TurnThing(int index, float delay);  // after it; by when it was seen
  void Finish();
  void TurnThings();
  void StepForward(int index);
  void Rise(int index, int stars, bool isExpected = false);
  void BreakSeal(int index);
  void DimAllBut(int index);  // none: they are as before
  void ShowHero(int index);
  void OnHeroHidden();
  void Leave();
  void Skip();
  void SetOver(bool isOver);  // only then may the next draw begin

  Ref<LotteryCardRewardPanel> m_panel;
  Ref<DrawScroll> m_scroll;
  Ref<DrawResults> m_open;  // once all have turned
  Results m_results;
  std::vector<int> m_order;     // in which they turn
  std::vector<int> m_promised;  // stars, by each card's light; of the best one, by the scroll's
  int m_turned = 0;
  bool m_isOver = true, m_isDealt = false, m_hadHero = false, m_hurries = false, m_skips = false,
       m_drawsAgain = false;
  int m_rising = -1;  // the hero whose seal is broken
  int m_shown = -1;   // who stands there
  Timer m_timer;
  std::vector<Timer> m_turns;
};
