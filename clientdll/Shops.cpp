// The shops, each with new goods every day.
#include "abi/ItemRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Goods.h"
#include "clientdll/Quests.h"
#include "clientdll/Raise.h"
#include "clientdll/Tables.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/Shops.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/Shops.inc"

using namespace GameClient;

namespace {

// Most goods a shop shows at once; a shop with fewer matching rows shows all of them.
constexpr int goodsInShop = 8;
// Charged by refresh_shop and reported by getShopRefreshCost, so the price shown and the price
// paid stay the same.
constexpr int refreshPrice = 20;
constexpr std::array<int, 4> restocksAt = {9, 12, 18, 21};

Table<GoodsRow> goods("goods", {"guid_"});

void Tell(Game& game, const Shop& shop, bool isByPlayer) {
  Raise::handleShopItemsRefreshed(game.Client(), static_cast<std::uint8_t>(shop.type), shop.goods.Count(),
                                  shop.goods, isByPlayer);
}

// Draws without putting back, each by its weight.
void Stock(Shop& shop) {
  auto offered = goods.GetAll().FindAll([&](const Ref<GoodsRow>& row) { return row->shop == shop.type; });
  shop.goods.Clear();
  while (offered.Count() && shop.goods.Count() < goodsInShop) {
    float all = 0;
    // Summed anew for each draw, because the row drawn before has left the list and its weight no
    // longer counts.
    for (Ref<GoodsRow> row : offered) all += row->weight_;
    // Weights are taken off this point until it is used up. With weights 1, 3, 6 and a point of
    // 3.5, the first leaves 2.5 and the second -0.5, so the second row is drawn. The bound on
    // index keeps rounding from running past the last row.
    float at = RandomFloat(0, all);
    int index = 0;
    while (index < offered.Count() - 1 && (at -= offered[index]->weight_) > 0) ++index;
    auto item = New<SShopRefreshedItem>();
    item->guid_ = offered[index]->guid_;
    shop.goods.Add(item);
    offered.RemoveAt(index);
  }
}

Ref<Shop> FindShop(Game& game, int type) {
  Ref<Shop> shop = game.Of<Market>()->shops.Find([=](const Ref<Shop>& shop) { return shop->type == type; });
  if (!shop) Refuse();
  return shop;
}

// Adds a shop for each type in the goods table that the player lacks, then draws new goods for all
// of them. A shop whose type has no rows any more stays, with an empty shelf.
void StockAll(Game& game) {
  auto shops = game.Of<Market>()->shops;
  for (Ref<GoodsRow> row : goods.GetAll()) {
    auto isThere = [&](const Ref<Shop>& shop) { return shop->type == row->shop; };
    if (shops.FindIndex(isThere) >= 0) continue;
    auto shop = New<Shop>();
    shop->type = row->shop;
    shops.Add(shop);
  }
  for (Ref<Shop> shop : shops) Stock(*shop);
}

// Does nothing: the client gets the goods through Tell, on arrival, on a new day and after a
// purchase or refresh.
Verb enterShop("enterShop", [](Game&, Words&) {});

Verb buyShopItem("buy_shop_item", [](Game& game, Words& words) {
  Ref<Shop> shop = FindShop(game, words.Int());
  int guid = words.Int();
  Ref<GoodsRow> row = goods.Get(guid);
  auto item = shop->goods.Find([=](const Ref<SShopRefreshedItem>& item) { return item->guid_ == guid; });
  // An offer sells once. Stock makes new items, so had_buy_ is unset again after the next draw.
  if (!row || !item || item->had_buy_) Refuse();
  // The price is per piece, but the whole stack is sold: 5 each for 10 pieces costs 50.
  Charge(game, {{row->cost_type, 0, static_cast<double>(row->price) * row->item_num_}});
  ++item->buy_time_;
  item->had_buy_ = 1;
  Give(game, {ERewardType_Item, row->item_id_, static_cast<double>(row->item_num_)});
  Note(game, Deed::Buy, shop->type);
  Tell(game, *shop, true);
});

Verb refreshShop("refresh_shop", [](Game& game, Words& words) {
  Ref<Shop> shop = FindShop(game, words.Int());
  Charge(game, {{ECostType_Money, 0, refreshPrice}});
  Stock(*shop);
  Tell(game, *shop, true);
});

During newDay(Moment::NewDay, [](Game& game) {
  StockAll(game);
  for (Ref<Shop> shop : game.Of<Market>()->shops) Tell(game, *shop, false);
});
During tell(Moment::Arrival, [](Game& game) {
  for (Ref<Shop> shop : game.Of<Market>()->shops) Tell(game, *shop, true);
});

}  // namespace

Address getShopItemData(int guid) {
  return goods.At(guid);
}
// The first row in table order decides if a shop lists an item more than once. Both results are 0
// if there is none.
void getShopItemPrice(int shop_type, int item_id, int& cost_type, int& price) {
  for (Ref<GoodsRow> row : goods.GetAll()) {
    if (row->shop != shop_type || row->item_id_ != item_id) continue;
    cost_type = row->cost_type;
    price = row->price;
    return;
  }
  cost_type = price = 0;
}
int getShopRefreshCostType(int) {
  return ECostType_Money;
}
int getShopRefreshCost(int, int) {
  return refreshPrice;
}
