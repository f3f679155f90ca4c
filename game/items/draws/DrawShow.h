// DrawShow: presents what a draw has brought. Card after card turns in the panel, and each hero steps forward
// in a show of its own; a touch turns all but heroes at once. Once all lie open, the panel offers more.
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
  void GoOn();
  void Finish();
  void TurnThings();
  void ShowHero(int index);
  void OnHeroHidden();
  void SkipHeroes();
  void SetOver(bool isOver);  // only then may the next draw begin

  Ref<LotteryCardRewardPanel> m_panel;
  Results m_results;
  bool m_isOver = true, m_hadHero = false;
  Timer m_timer;
  std::vector<Timer> m_turns;
};
