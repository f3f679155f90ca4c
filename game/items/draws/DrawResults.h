// DrawResults: what a draw has brought, once all of it lies open. Who is new comes first, then who can join
// or rise a star by his fragments now; a button on his card leads to where he does. Heroes are larger than
// things, and a great one steps out of his card. What came several times lies together, and is counted once.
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
  int GetTrophy() const;                                // the hero who steps out of his card; 0 for none

 private:
  using Pile = std::vector<int>;  // the same, or of the same hero; the best of them first

  void GatherPiles();
  int CountGreat() const;  // who have joined
  int CountLarge() const;
  int CountOf(const Pile& pile) const;
  Ref<GameCard> HeroAt(int index) const;  // also of fragments; none for a thing
  bool IsCard(int index) const;           // a hero who was drawn himself
  bool IsNew(int index) const;            // a hero who has joined by this draw
  int WorthOf(int index) const;
  void ShowGained(int best, int count);  // of its pile
  Ref<GameObject> BoxAt(int index) const;
  bool LeadsOn(int index) const;  // by the fragments of whoever is there
  void OfferWay(int index, bool isLarge);
  void Arrange(int large);
  void Burst(const Pile& pile);
  void ShowTrophy(const Pile& pile);

  Ref<GameObject> m_table;
  Results m_results;
  std::vector<Pile> m_piles;
  bool m_hasTrophy = false;
  std::vector<Timer> m_bursts;
};
