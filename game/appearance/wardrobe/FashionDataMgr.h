// FashionDataMgr: the lists of the wardrobe, for clothes and for wings: made anew from the bags whenever they
// are asked for.
#pragma once

#include "abi/AppearanceEnums.h"
#include "game/appearance/wardrobe/FashionItemData.h"

namespace FashionDataMgr {

using Items = List<Ref<FashionItemData>>;
constexpr int places = 6;

// Of two commands the one that is meant for the kind.
inline const char* VerbFor(PlayerFashionType type, const char* clothes, const char* wings) {
  return type == PlayerFashionType::Wing ? wings : clothes;
}

Items GetBagFashions(PlayerFashionType type);      // not worn, the best first
Items GetEquipFashions(PlayerFashionType type);    // one for each place, none for an empty one
Items GetUpgradeFashions(PlayerFashionType type);  // all, worn ones first
Items GetShopFashions(PlayerFashionType type);     // what is sold, then what comes in other ways
Items GetFuseFashions(PlayerFashionType type);     // the best qualities can't be fused
// What the player has that decides or favours the outcome of fusing two.
struct FuseItem {
  int id = 0;
  GameClient::EAppearaceFuseType type = GameClient::EAppearaceFuseType_Nothing;
};
FuseItem GetFuseItem(PlayerFashionType type);
List<int> GetEquipLockLevel(PlayerFashionType type);  // -1 for an open place
Ref<FashionItemData> Find(PlayerFashionType type, int id);
int GetFashionCount(PlayerFashionType type, int itemId);

// --- Places that are open, and were free when the player came: each calls for attention until it is touched
// or filled. They count from 0.
bool IsCalling(PlayerFashionType type, int place);
bool Settle(PlayerFashionType type, int place);  // true if it did

}  // namespace FashionDataMgr
