/*
 * Answers what the player owns, wears, can fuse or can get, by turning the bags and the
 * configuration into lists of FashionItemData. Owned is the base for the bag, upgrade and fuse
 * lists and for the searches by id; the worn and the shop lists are built separately. Each
 * question makes new items, so the same garment from two lists is two objects and should be
 * compared by Id. The one thing remembered between calls is which places still call for attention,
 * and that is emptied at a new login.
 */
#include "game/appearance/wardrobe/FashionDataMgr.h"

#include <array>
#include <vector>

#include "abi/AppearanceRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/base/SortBy.h"
#include "game/core/AccountResets.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/WingsBag.h"

using namespace GameClient;
using Type = PlayerFashionType;

namespace FashionDataMgr {

namespace {

int DefaultClothes() {
  return TruncateToInt(getGlobalVar("GV_DefaultFashionGuid"));
}

// All that the player has, except the clothes that he began with.
Items Owned(Type type) {
  auto items = Items::New();
  if (type == Type::Wing) {
    for (auto wings : game_client_->wings_bag_->wings_.Values()) items.Add(New<FashionItemData>(wings));
  } else {
    for (auto fashion : game_client_->Fashion_bag_->Fashions_.Values()) {
      if (fashion->guid_ != DefaultClothes()) items.Add(New<FashionItemData>(fashion));
    }
  }
  // The minus puts high qualities first, so 5 comes before 3; equal ones follow by ItemId.
  SortBy(items, [](auto& item) { return std::tuple(-item->Quality, item->ItemId); });
  return items;
}

}  // namespace

Items GetBagFashions(Type type) {
  return Owned(type).FindAll([](auto& item) { return !item->Equip; });
}

Items GetUpgradeFashions(Type type) {
  // Both halves come sorted from Owned, so each group keeps the best first.
  Items items = Owned(type).FindAll([](auto& item) { return item->Equip; });
  items.AddRange(GetBagFashions(type));
  return items;
}

// What was lent has to go back as it is.
Items GetFuseFashions(Type type) {
  int best = TruncateToInt(getGlobalVar("GV_QualityHighest"));
  return GetBagFashions(type).FindAll([=](auto& item) { return item->Quality < best && item->Time <= 0; });
}

// Odds are for wings alone.
FuseItem GetFuseItem(Type type) {
  constexpr int ofOdds = 3;
  auto isHeld = [](int item) { return game_client_->item_bag_->getItemCount(item) > 0; };
  // The first held item in table order wins, and items with a fixed outcome go before those with
  // odds.
  for (int i = 0; i < getCountOfAppearaceFuseFix(); ++i) {
    auto row = getOneOfAppearaceFuseFix(i);
    bool isForClothes = row && row->appearace_type_ == EDisplayType_Fashion;
    // A row that isn't for clothes counts as one for wings.
    if (row && isForClothes == (type == Type::Clothes) && isHeld(row->item_id_))
      return {row->item_id_, EAppearaceFuseType_Fix};
  }
  for (int i = 0; type == Type::Wing && i < getCountOfAppearaceFuseOdds(); ++i) {
    auto row = getOneOfAppearaceFuseOdds(i);
    if (row && row->appearace_type_ == ofOdds && isHeld(row->appearace_id_))
      return {row->appearace_id_, EAppearaceFuseType_Odds};
  }
  return {};
}

Items GetEquipFashions(Type type) {
  auto items = Items::New();
  // The bags count places from 1, while the list counts from 0. An empty place still adds a null,
  // so the list always has six entries and its index is the place.
  for (int place = 1; place <= places; ++place) {
    auto wings = type == Type::Wing ? game_client_->wings_bag_->getEquipWingByIndex(place) : nullptr;
    auto fashion =
        type == Type::Clothes ? game_client_->Fashion_bag_->getEquipFashionByIndex(place) : nullptr;
    if (fashion && fashion->guid_ == DefaultClothes()) fashion = nullptr;
    items.Add(wings     ? New<FashionItemData>(wings)
              : fashion ? New<FashionItemData>(fashion)
                        : Ref<FashionItemData>());
  }
  return items;
}

static int LockLevel(Type type, int place) {
  const char* name = type == Type::Wing ? "GV_WingOpenLevel" : "GV_FashionOpenLevel";
  // Place 0 reads the variable ending in 1. Without a player the level itself is returned, so the
  // place counts as locked.
  int level = TruncateToInt(getGlobalVar(Str(name, place + 1)));
  auto player = game_client_->player_;
  return player && player->player_level_ >= level ? -1 : level;
}
List<int> GetEquipLockLevel(Type type) {
  auto levels = List<int>::New();
  for (int place = 0; place < places; ++place) levels.Add(LockLevel(type, place));
  return levels;
}

// --- Places that call for attention.

static std::array<std::vector<bool>, 2> calling;  // by kind; read when it is first asked for
static const AtReLogin reset([] { calling = {}; });

static std::vector<bool>& Calling(Type type) {
  auto& free = calling[ToInt(type)];
  // An empty list means that it hasn't been read yet. Once filled it is not compared with the worn
  // garments again; a place stops calling when Settle clears it.
  if (free.empty()) {
    for (const auto& item : GetEquipFashions(type)) free.push_back(!item);
  }
  return free;
}
bool IsCalling(Type type, int place) {
  auto player = game_client_->player_;
  auto canBeWorn = [=](auto& item) { return player && player->player_level_ >= item->Level; };
  // A free, open place still doesn't call unless the bag holds something that the player's level
  // allows.
  return Calling(type)[place] && LockLevel(type, place) < 0 && GetBagFashions(type).FindIndex(canBeWorn) >= 0;
}
bool Settle(Type type, int place) {
  // Asked before the mark is cleared, or the answer would be false each time.
  bool called = IsCalling(type, place);
  Calling(type)[place] = false;
  return called;
}

Items GetShopFashions(Type type) {
  auto items = Items::New();
  bool isWings = type == Type::Wing;
  for (int i = 0; i < (isWings ? getCountOfWingsShop() : getCountOfFashionShop()); ++i) {
    auto offer = isWings ? getOneOfWingsShop(i) : getOneOfFashionShop(i);
    if (offer) items.Add(New<FashionItemData>(offer, type));
  }
  for (int i = 0; i < (isWings ? getCountOfWingsData() : getCountOfFashionData()); ++i) {
    int guid = isWings ? getOneOfWingsData(i)->guid_ : getOneOfFashionData(i)->guid_;
    auto item = New<FashionItemData>(guid, type);
    // Garments that aren't offered are added if they are meant to be shown; those already in the
    // list as offers are not repeated.
    if (item->IsShow && !items.Find([=](auto& other) { return other->ItemId == guid; })) items.Add(item);
  }
  // False sorts before true, so bought ones lead. Quality rises here, unlike in Owned: 2 comes
  // before 5.
  SortBy(items, [](auto& item) { return std::tuple(!item->IsBought(), item->Quality, item->ItemId); });
  return items;
}

Ref<FashionItemData> Find(Type type, int id) {
  return Owned(type).Find([=](auto& item) { return item->Id == id; });
}
int GetFashionCount(Type type, int itemId) {
  // Several garments can share an ItemId, while Find looks for the Id of a single one. Worn
  // garments count too; the clothes that the player began with don't.
  return Owned(type).FindAll([=](auto& item) { return item->ItemId == itemId; }).Count();
}

}  // namespace FashionDataMgr
