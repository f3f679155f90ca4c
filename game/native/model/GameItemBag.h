// The player's items: stacks by their instance id, and by the sid of what is in them.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

struct GameItem : Shared {
  int item_id_ = 0;
  int count_ = 0;
  int item_exp_ = 0;
  Ref<GameClient::ItemData> item_data_;
};

class GameItemBag : public Shared {
 public:
  Ref<GameItem> getGameItem(int item_id) const;
  Ref<GameItem> firstGameItem(std::uint16_t item_sid) const;
  int getItemCount(int item_sid) const;  // of all its stacks

  void addGameItem(int item_id, Ref<GameClient::ItemData> item_data, int count);  // a known stack grows
  // -1 for an unknown stack, 0 when it is empty now: it stays until removeGameItem.
  int changeItemCount(int item_id, int count);
  void removeGameItem(int item_id);

  bool checkItem(Ref<GameClient::ItemData> item_data, int count) const;  // there, or what it is made of
  bool checkFragment(std::uint16_t item_sid) const;

  Map<int, Ref<GameItem>> items_ = Map<int, Ref<GameItem>>::New();
  // In the order in which the stacks came; never an empty list.
  Map<std::uint16_t, List<Ref<GameItem>>> sid_items = Map<std::uint16_t, List<Ref<GameItem>>>::New();
};
