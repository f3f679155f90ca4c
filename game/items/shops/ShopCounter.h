// ShopCounter: the goods of one shop, for whoever shows them, and what the player does with them.
//
//   m_counter = New<ShopCounter>(EShopType_Backflow);
//   m_cells.Show(m_counter->Goods(), ...);         ...   m_counter->AskToBuy(good);
#pragma once

#include "abi/EnumNames.h"
#include "game/items/shops/ShopData.h"

class ShopCounter : public Shared {
 public:
  explicit ShopCounter(GameClient::EShopType shop) : m_shop(shop) {}

  struct Price {
    GameClient::ECostType costType{};
    int full = 0, total = 0;  // before a discount, and with the one that applies
  };

  List<Ref<ContentItemData>> Goods() const;
  Price PriceOf(int guid) const;
  void AskToBuy(Ref<ContentItemData> data);
  void AskForNewGoods();
  void StopAsking();  // they have come by themselves
  // Whether the goods that have come are new ones, which the player has asked for; once.
  bool BringsNewGoods() { return std::exchange(m_renews, false); }

 private:
  void Buy(Ref<ContentItemData> data, int told);
  int PriceOfNewGoods() const;
  void Renew();

  GameClient::EShopType m_shop;
  Text m_question = "";  // for new goods, the last one
  bool m_renews = false;
};
