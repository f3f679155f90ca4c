// The window that asks before something is bought.
//
//   ShopDialogControl::ShowShopBuyItemDialog(data, {this, &ShopSys::SendBuyItemRequest});      told data->Id
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/ui/widgets/ItemNormalData.h"

struct BagPropData;

struct ShopBuyItemDialogData : Shared {
  int Id = 0;  // what the callback is told
  Text Cotent1, Cotent2, BuyCount, Price, PriceSprite;
  Ref<Atlas> PriceAtlas;
  List<Ref<BagPropData>> m_propData = List<Ref<BagPropData>>::New();  // lines in place of the first text
  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
};

namespace ShopDialogControl {

void ShowShopBuyItemDialog(Ref<ShopBuyItemDialogData> data, Callback<int> bought);
void HideShopBuyItemDialog();

}  // namespace ShopDialogControl
