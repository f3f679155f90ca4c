// DrawResults: what a draw has brought, once all of it lies open. Who is new comes first, then who can join
// or rise a star by his fragments now; a touch on one of these leads to where he does. Heroes are larger than
// things.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

struct GameCard;

class DrawResults : public Shared {
 public:
  using Results = List<Ref<GameClient::SLotteryResultItem>>;

  DrawResults(Ref<GameObject> table, Results results);  // with their boxes

 private:
  Ref<GameCard> HeroAt(int index) const;  // also of fragments; none for a thing
  int WorthOf(int index) const;
  void Arrange();

  Ref<GameObject> m_table;
  Results m_results;
  Timer m_timer;
};
