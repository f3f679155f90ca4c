// FashionShopPanel: what the tailor sells, clothes or wings, tried on the lord's figure before it is bought.
#pragma once

#include "abi/ItemEnums.h"
#include "game/appearance/wardrobe/FashionItemData.h"
#include "game/core/Chosen.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class PlayerSysCharacter;

class FashionShopPanel : public Shared {
 public:
  FashionShopPanel(Ref<GameObject> panel, Ref<PlayerSysCharacter> figure);
  void Refresh(PlayerFashionType type);

 private:
  void OnClickOffer(int index);
  void PayWith(int currency);
  void OnBuy();
  void ShowPrices();
  void Revert();
  void OfferRevert(bool isOffered);

  Ref<GameObject> m_panel;
  Ref<PlayerSysCharacter> m_figure;
  CellPool<UIBase> m_offers;
  int m_boundOffers = 0;  // cells that take touches
  List<Ref<FashionItemData>> m_items = List<Ref<FashionItemData>>::New();
  Ref<FashionItemData> m_chosen;
  Chosen<int> m_offer{"offer"};
  Chosen<bool> m_isTriedOn{"tried on"};
  Chosen<int> m_currency{"currency", GameClient::EBuyType_Ticket};
};
