// The screen on which drops are exchanged.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/activities/exchanges/ChaosFightSys.h"

// Draws drop exchanges as rows that set costs beside rewards. The window holds its rows in a pool,
// keeps a back reference to the system that opened it, and is told the seconds left from outside.
class ChaosFightCellUI : public Shared {
 public:
  explicit ChaosFightCellUI(Ref<GameObject> row);
  void Show(const Ref<GameClient::SActivityDropItemsInfo>& exchange);

 private:
  Ref<GameObject> m_row;
  RewardIcons m_costs, m_rewards;
};

class ChaosFightUI : public Shared {
 public:
  explicit ChaosFightUI(Back<ChaosFightSys> owner);
  void Destroy();
  void UpdateTime(int secondsLeft);

 private:
  Back<ChaosFightSys> m_owner;
  Ref<GameObject> m_root;
  CellPool<ChaosFightCellUI> m_rows;
};
