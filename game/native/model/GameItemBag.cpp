/*
 * Holds each stack twice, in items_ under its instance id and in a list of sid_items under the sid
 * of its item. Both refer to the same GameItem, so a changed count shows in either, but adding and
 * removing have to update the two maps together. The checks only read them.
 */
#include "game/native/model/GameItemBag.h"

#include "abi/ItemRecords.h"
#include "game/native/config/ItemData.h"

using GameClient::ItemData;

namespace {

std::uint16_t SidOf(const Ref<ItemData>& item) {
  return static_cast<std::uint16_t>(item->sitem_data_->item_sid_);
}

// Whether there are so many, or enough to make what is missing. Recipes may lead in circles.
bool CanHave(const GameItemBag& bag, const Ref<ItemData>& item, std::int64_t count, int depth) {
  // Depths 0 to 6 may look into a recipe; below that only the stock counts, which ends a circle.
  constexpr int deepest = 6;
  if (bag.getItemCount(SidOf(item)) >= count) return true;
  if (depth > deepest || !item->materials_ || item->materials_.Count() == 0) return false;
  for (auto material : item->materials_) {
    auto part = GameClient::getItemData(material->item_sid_);
    // With none in the bag, 2 of an item that takes 3 of a part ask for 6 of that part. The count
    // multiplies at each level, hence its 64 bits.
    if (part && !CanHave(bag, part, count * material->count_, depth + 1)) return false;
  }
  return true;
}

}  // namespace

Ref<GameItem> GameItemBag::getGameItem(int item_id) const {
  return items_.Find(item_id);
}

Ref<GameItem> GameItemBag::firstGameItem(std::uint16_t item_sid) const {
  auto stacks = sid_items.Find(item_sid);
  // First needs an entry, which holds because removeGameItem drops a list that has become empty.
  return stacks ? stacks.First() : nullptr;
}

int GameItemBag::getItemCount(int item_sid) const {
  int count = 0;
  auto stacks = sid_items.Find(item_sid);
  for (int i = 0; stacks && i < stacks.Count(); ++i) count += stacks[i]->count_;
  return count;
}

void GameItemBag::addGameItem(int item_id, Ref<ItemData> item_data, int count) {
  if (auto known = items_.Find(item_id)) {
    // A known stack only grows; item_data is not looked at.
    known->count_ += count;
    return;
  }
  auto stack = New<GameItem>();
  stack->item_id_ = item_id;
  stack->item_data_ = item_data;
  stack->count_ = count;
  std::uint16_t sid = SidOf(item_data);
  sid_items.At(sid).Add(stack);
  items_.Add(item_id, stack);
}

int GameItemBag::changeItemCount(int item_id, int count) {
  auto stack = items_.Find(item_id);
  if (!stack) return -1;
  // Sets the count, where addGameItem adds to it. An empty stack stays in both maps.
  stack->count_ = count;
  return count > 0 ? 1 : 0;
}

void GameItemBag::removeGameItem(int item_id) {
  auto stack = items_.Find(item_id);
  if (!stack) return;
  // Taken from the stack before it leaves the maps, as the sid is the way to its list.
  std::uint16_t sid = SidOf(stack->item_data_);
  sid_items[sid].Remove(stack);
  if (sid_items[sid].Count() == 0) sid_items.Remove(sid);
  items_.Remove(item_id);
}

bool GameItemBag::checkItem(Ref<ItemData> item_data, int count) const {
  return CanHave(*this, item_data, count, 0);
}

bool GameItemBag::checkFragment(std::uint16_t item_sid) const {
  constexpr std::uint8_t fragmentEffects[] = {8, 9, 10, 11, 12, 24, 26};
  // The first stack decides for the sid; without a stack the answer is false.
  auto stack = firstGameItem(item_sid);
  return stack && std::find(std::begin(fragmentEffects), std::end(fragmentEffects),
                            stack->item_data_->sitem_data_->item_effect_) != std::end(fragmentEffects);
}
