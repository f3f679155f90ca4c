// The recharge store's screen with its two pages.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "game/activities/common/RewardIcons.h"

// Declared by name because ChargeSys.h includes this header; an include in return would go round
// in a circle.
class ChargeSys;
class Label;

ENUM(EPageUpDown, std::int32_t, last = 0, next = 1, normal = 2)

struct ChargeItemInfo : Shared {
  // Becomes part of the tile's object name and comes back through ChargeSys::OnCharge.
  int Id = 0;
  Text Name;
  float Cost = 0;
  Text Description = "";  // what the first purchase gives besides
  Text IconName;
  int Tag = 0;  // 0 for none
  int Diamonds = 0;
  bool IsTaken = false;  // and comes again another day
  Text PayId;
};

class ChargeItemPrefab : public Shared {
 public:
  // The tile must already sit in its list: its place there is read once, here, to choose the
  // sparkle, so the first tile gets number 1.
  explicit ChargeItemPrefab(Ref<GameObject> tile);
  void FreshenItemData(Ref<ChargeItemInfo> product);
  Ref<GameObject> Object() const { return m_tile; }

 private:
  Ref<GameObject> m_tile, m_sparkle;
};

class PrivilegeLine : public Shared {
 public:
  explicit PrivilegeLine(Ref<GameObject> line);
  void Show(const Text& text);

 private:
  Ref<Label> m_label;
};

class ChargesysUI : public Shared {
 public:
  explicit ChargesysUI(Back<ChargeSys> callBack);
  void Destroy();
  const Ref<GameObject>& Root() const { return m_root; }
  void ShowPage(bool vip);

  void ShowProducts(List<Ref<ChargeItemInfo>> products);
  // Both sums count from the same zero, so what is still missing is needed - charged.
  void ShowVipProgress(int level, int charged, int needed);
  // canBuy comes from the caller, since this class doesn't keep which packs were bought.
  void ShowPriority(int level, bool canBuy);

 private:
  void ShowPrivileges(int level);
  void ShowPack(int level);

  Back<ChargeSys> m_callBack;
  Ref<GameObject> m_root;
  CellPool<ChargeItemPrefab> m_tiles;
  RewardIcons m_vipItems;
  CellPool<PrivilegeLine> m_privileges;
};

// The pack of a VIP level, or none.
Ref<GameClient::VipShopItemGroup> VipPackOf(int level);
List<Ref<GameClient::PlayerReward>> RewardsOf(const GameClient::VipShopItemGroup& pack);
