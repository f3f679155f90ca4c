// RewardIcons: things to get, side by side; each tells what it is while it is held.
//
//   RewardIcons m_rewards{m_row->Find("Con_Item")};
//   m_rewards.Show(goal->getRewards());
//
// They stand 100 apart, or as the grid or table lays them out in which they lie.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/CellPool.h"

class ItemNormalUI;
struct ItemNormalData;

class RewardIcon : public Shared {
 public:
  explicit RewardIcon(Ref<GameObject> icon);
  void Show(const Ref<ItemNormalData>& thing);
  Ref<ItemNormalUI> Icon() const { return m_icon; }

 private:
  Ref<ItemNormalUI> m_icon;
};

class RewardIcons {
 public:
  RewardIcons() = default;
  explicit RewardIcons(Ref<GameObject> place, float apart = 100);
  void Show(const List<Ref<GameClient::PlayerReward>>& rewards);
  void Show(const List<Ref<ItemNormalData>>& things);

  const List<Ref<ItemNormalData>>& Things() const { return m_things; }  // that are shown
  Ref<RewardIcon> operator[](int index) const { return m_icons[index]; }

 private:
  CellPool<RewardIcon> m_icons;
  List<Ref<ItemNormalData>> m_things;
  float m_apart = 0;  // 0 where a layout places them
};
