// What FashionBag and WingsBag do alike with the items that the player owns and the slots in which some are
// worn.
#pragma once

#include "abi/AppearanceEnums.h"
#include "abi/CommonRecords.h"
#include "game/native/model/AppearanceItem.h"

template <class Item>
struct WornItems {
  Map<int, Ref<Item>> items;
  Map<int, int> slots;

  Ref<Item> In(int slot) const { return slots.Contains(slot) ? items.Find(slots[slot]) : nullptr; }

  void Add(int id, Ref<Item> item) const {
    items.Set(id, item);
    if (item->state_ == GameClient::EFashionState_On && !slots.Contains(item->equip_index_))
      slots.Add(item->equip_index_, id);
  }

  void Remove(int id) const {
    auto item = items.Find(id);
    if (item && item->state_ == GameClient::EFashionState_On) slots.Remove(item->equip_index_);
    items.Remove(id);
  }

  // Swaps with what is worn there.
  bool Drag(std::uint8_t from, std::uint8_t to) const {
    auto moved = In(from), there = In(to);
    if (!moved || (slots.Contains(to) && !there)) return false;
    int id = slots[from];
    if (there) {
      there->equip_index_ = from;
      slots.Set(from, slots[to]);
    } else {
      slots.Remove(from);
    }
    moved->equip_index_ = to;
    slots.Set(to, id);
    return true;
  }

  // row(guid) tells how much of it the heroes get; counted(value) what a value counts as. Both lists name the
  // same attributes in the same order.
  template <class Row, class Counted>
  void AddUp(Row row, Counted counted, const List<Ref<GameClient::SProInfo>>& player,
             const List<Ref<GameClient::SProInfo>>& heroes) const {
    constexpr int slotCount = 6;
    auto ofPlayer = Map<std::uint8_t, float>::New(), ofHeroes = Map<std::uint8_t, float>::New();
    for (int slot = 1; slot <= slotCount; ++slot) {
      auto item = In(slot);
      auto data = item ? row(item->guid_) : nullptr;
      if (!data) continue;
      for (auto [index, prop] : item->props_) {
        float value = counted(prop->Prop_value_);
        ofPlayer.Set(index, ofPlayer.Find(index) + value);
        ofHeroes.Set(index, ofHeroes.Find(index) + value * data->buffer_scale_);
      }
    }
    Append(ofPlayer, player);
    Append(ofHeroes, heroes);
  }

 private:
  static void Append(const Map<std::uint8_t, float>& sums, const List<Ref<GameClient::SProInfo>>& list) {
    for (auto [index, value] : sums) {
      auto info = New<GameClient::SProInfo>();
      info->pro_index_ = index;
      info->pro_value_ = value;
      list.Add(info);
    }
  }
};
