// The screen of the collection: the ranking and what its places bring, and the exchanges.
#pragma once

#include "abi/RecordNames.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/common/RewardIcons.h"

// Something that the collected things are exchanged for.
class CollectionItemActivityAward : public Shared {
 public:
  // The row needs the children "ActivityItem" and "ExchagneItem", spelled like this, as places for
  // the icons.
  explicit CollectionItemActivityAward(Ref<GameObject> row);
  void Show(int index, const DropRankStateData& state);

 private:
  Ref<GameObject> m_row;
  RewardIcons m_cost, m_reward;
};

// One row class for two lists: the overload of Show decides whether the row tells of a player or
// of a prize. The two use different labels, so each list has its own template.
class CollectRankUI : public Shared {
 public:
  explicit CollectRankUI(Ref<GameObject> row) : m_row(row) {}
  void Show(const Ref<GameClient::SBillBoardData>& player);
  void Show(const Ref<GameClient::SCollectMasterData>& prize);

 private:
  void SetText(const char* label, const Text& text, int place);

  Ref<GameObject> m_row;
};

class CollectionItemActivityUI : public Shared {
 public:
  explicit CollectionItemActivityUI(Back<CollectionItemActivitySys> owner);
  void Destroy();

  void update(int secondsLeft);

 private:
  void Fill();
  void ShowState(const DropRankStateData& state);
  void OnRefresh(Ref<GameObject>);

  Back<CollectionItemActivitySys> m_owner;
  // Has to stay before the pools and m_held: members are initialized in the order of their
  // declaration, and the constructor looks for their places below m_root.
  Ref<GameObject> m_root;
  CellPool<CollectRankUI> m_ranking, m_prizes;
  CellPool<CollectionItemActivityAward> m_exchanges;
  RewardIcons m_held;
  // In unscaled time, like the clock that OnRefresh compares it with.
  double m_lastRefresh;
};
