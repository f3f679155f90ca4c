// DrawResults: what a draw has brought, once all of it lies open. Who is new comes first, then who can join
// or rise a star by his fragments now; a button on his card leads to where he does. Heroes are larger than
// things. Each draw has its own place, also of who came before.
#pragma once

#include <vector>

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

struct GameCard;

class DrawResults : public Shared {
 public:
  using Results = List<Ref<GameClient::SLotteryResultItem>>;

  DrawResults(Ref<GameObject> table, Results results);  // with their boxes
  Text SumUp() const;                                   // what was good in it, in one line

 private:
  Ref<GameCard> HeroAt(int index) const;  // also of fragments; none for a thing
  bool IsCard(int index) const;           // a hero who was drawn himself
  bool IsNew(int index) const;            // a hero who has joined by this draw
  int WorthOf(int index) const;
  void ShowGained(int index);
  Ref<GameObject> BoxAt(int index) const;
  bool IsFull(int index) const;  // by the fragments in it
  bool LeadsOn(int index) const;
  void OfferWay(int index);
  void Arrange();

  Ref<GameObject> m_table;
  Results m_results;
  std::vector<Timer> m_bursts;
};
