// What a battle has brought, an icon after the other. Held, one tells what it is.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class Grid;
class ScrollView;
struct ItemNormalData;

class BattleResultRewardsBox : public Shared {
 public:
  explicit BattleResultRewardsBox(Ref<GameObject> parent);  // holds "Items"
  void HideAll();
  // After a new level of the player's they stay longer before what follows.
  Task SetFieldWinResult(List<Ref<ItemNormalData>> rewardDataList, bool leadLevelUp, bool isDouble);

 private:
  void Add(const Ref<ItemNormalData>& reward, bool isDouble);

  Ref<GameObject> m_parent, m_itemParent;
  Ref<Grid> m_grid;
  Ref<ScrollView> m_scrollView;
};
