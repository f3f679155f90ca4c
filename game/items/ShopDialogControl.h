// The window that asks before something is bought.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/core/StillToCome.h"
#include "game/ui/ItemNormalData.h"

struct BagPropData;

struct ShopBuyItemDialogData : Shared {
  int Id = 0;  // what the callback is told
  Text Cotent1, Cotent2, BuyCount, Price, PriceSprite;
  Ref<Atlas> PriceAtlas;
  List<Ref<BagPropData>> m_propData = List<Ref<BagPropData>>::New();
  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
};

namespace ShopDialogControl {

inline void ShowShopBuyItemDialog(Ref<ShopBuyItemDialogData>, Callback<int> /*bought*/) {
  StillToCome("ShopDialogControl::ShowShopBuyItemDialog");
}

}  // namespace ShopDialogControl
