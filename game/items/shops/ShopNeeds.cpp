/*
 * Collects the ids of the items that the top heroes still need, so that the shop can mark them.
 * GetCardNeedItemList runs through the heroes; for each it takes the rank slots not yet full and,
 * once the equipment system is open, the next costs of the pieces worn. All of it gathers in one
 * list in Needs without duplicates, so heroes with the same need add it once.
 */
#include "game/items/shops/ShopNeeds.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

class Needs {
 public:
  explicit Needs(int shopType) : m_shopType(shopType) {}

  // An item and what it is made of, to the last part.
  void AddWithMaterials(int sid) {
    if (m_ids.Contains(sid)) return;
    // Entered before the materials are visited, so a part that leads back to itself ends at the
    // check above. An id without item data stays in the list but leads no further.
    m_ids.Add(sid);
    auto item = getItemData(sid);
    if (!item) return;
    for (auto material : item->materials_) AddWithMaterials(material->item_sid_);
    int fragment = item->sitem_data_->fragment_id_;
    // The fragment counts only for an item without materials, and only if its id belongs to an
    // item.
    if (!item->materials_.Count() && getItemData(fragment)) {
      AddWithMaterials(fragment);
    }
  }

  void AddForRank(int hero) {
    constexpr std::uint8_t slots = 6;
    for (std::uint8_t slot = 0; slot < slots; ++slot) {
      Ref<ItemData> item;
      checkEquipItem(hero, slot, item);
      if (!item) continue;
      int sid = item->sitem_data_->item_sid_;
      int owned = game_client_->item_bag_->getItemCount(sid);
      // With a maximum of 3, owning 2 adds the item and its parts; owning 3 adds nothing.
      if (owned < getEquipItemMaxNum(hero, slot)) AddWithMaterials(sid);
    }
  }

  void AddForEquipment(const Equip& piece) {
    auto growth = getEquipStrengthenByID(piece.id_, piece.level_);
    auto kind = getEquipConf(piece.id_);
    // One of three ways applies: no growth row or a break mark asks for the break costs, a flagged
    // kind for goods with its effect, and an unflagged one for the growth costs. A missing kind
    // asks for nothing here. The awaken costs are added in each case.
    if (!growth || growth->break_mark_) {
      AddCosts(getEquipStrengthenBreakByID(piece.id_, piece.level_));
    } else if (!kind || kind->strengthen_flag_) {
      if (kind && kind->exp_item_effect_) AddGoodsFor(kind->exp_item_effect_);
    } else {
      AddCosts(growth);
    }
    AddCosts(getEquipAwakenByID(piece.id_, piece.star_));
  }

  const List<int>& Ids() const { return m_ids; }

 private:
  void Add(int sid) {
    if (!m_ids.Contains(sid)) m_ids.Add(sid);
  }
  template <class Row>
  void AddCosts(const Ref<Row>& row) {
    if (!row) return;
    for (auto cost : row->getCosts()) {
      // Costs in currency are passed over, and an item's own materials aren't followed here.
      if (cost->type_ == ECostType_Item) Add(cost->id_);
    }
  }
  void AddGoodsFor(int effect) {
    for (auto offered : game_client_->shop_items_.Find(static_cast<std::uint8_t>(m_shopType))) {
      auto good = getShopItemData(offered->guid_);
      auto item = good ? getItemData(good->item_id_) : nullptr;
      if (item && item->sitem_data_->item_effect_ == effect) Add(good->item_id_);
    }
  }

  int m_shopType;
  List<int> m_ids = List<int>::New();
};

}  // namespace

List<int> GetCardNeedItemList(int heroes, int shopType) {
  Needs needs(shopType);
  bool hasEquipment = PubMethod::CheckSysOpen(ELimitSystemType_Equip);
  for (auto hero : LazyUpChecker::GetTopCard(heroes, true)) {
    needs.AddForRank(hero->card_data_->card_sid_);
    if (!hasEquipment) continue;
    for (auto piece : hero->equips_) {
      if (piece) needs.AddForEquipment(*piece);
    }
  }
  return needs.Ids();
}
