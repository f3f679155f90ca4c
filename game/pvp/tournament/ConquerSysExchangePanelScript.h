// The tournament's shop: goods for what its battles gave, of which the player's own count stands above.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/pvp/tournament/ConquerRecords.h"
#include "game/pvp/tournament/IConquerSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class ItemNormalUI;

// A thing in exchange for another.
class ConquerExchangeItemUI : public Shared {
 public:
  explicit ConquerExchangeItemUI(Ref<GameObject> root);
  void SetData(Ref<ConquerShopInfo> profile);

  Callback<int> OnExchange;

 private:
  void ShowUsable();
  void Fill(const Ref<ItemNormalUI>& icon, const char* label, const Ref<GameClient::PlayerReward>& thing);

  Ref<GameObject> m_root;
  Ref<ItemNormalUI> m_cost, m_reward;
  Ref<ConquerShopInfo> m_profile;
};

class ConquerSysExchangePanelScript : public UIBase {
 public:
  using Rows = List<Ref<ConquerShopInfo>>;

  explicit ConquerSysExchangePanelScript(Ref<IConquerSys> calls);
  void show(const Rows& data);

 private:
  void ShowOwned();  // how many of each cost the player has now

  Ref<IConquerSys> m_calls;
  CellPool<ConquerExchangeItemUI> m_items;
  List<Ref<GameClient::PlayerReward>> m_tempCostList = m_tempCostList.New();  // each of them once
};
