// The player's runes.
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/RuneBag.h"

using GameClient::game_client_;

namespace GameClientAdapter {

void HandleAddRuneInstCmd(int rune_id, std::uint8_t color, std::uint8_t level, std::uint8_t prefix_id,
                          std::uint8_t number, std::uint8_t suit, int gen_timer) {
  // The bag must be there already. Like the four functions below, this raises no event itself but
  // leaves the rest to the bag.
  game_client_->rune_bag_->AddRuneInst(rune_id, color, level, prefix_id, number, suit, gen_timer);
}
void HandleDelRuneInstCmd(int rune_id) {
  game_client_->rune_bag_->RemoveRuneInst(rune_id);
}
void HandleRunePropAddCmd(int rune_id, std::uint8_t type, std::uint8_t prop_index, float value) {
  game_client_->rune_bag_->HandleRuneProp(rune_id, type, prop_index, value);
}
void HandleRuneInstStrengthenCmd(int rune_id, std::uint8_t level, std::uint8_t color, int) {
  game_client_->rune_bag_->HandleRuneInstStrengthen(rune_id, level, color);
}
void HandleRuneMerge(int rune_id) {
  game_client_->rune_bag_->HandleRuneMerge(rune_id);
}

// The first 0 ends the list.
void HandleRuneNewMergesCmd(int merge_num, List<int> new_runes) {
  // 5, 8, 0, 9 gives 5 and 8. Without a 0 the whole list counts, and an absent list becomes an
  // empty one, so listeners get a list in each case.
  int end = new_runes ? new_runes.IndexOf(0) : -1;
  ServerEvents::HandleRuneNewMerges(merge_num, FirstOf(new_runes, end < 0 ? SlotsOf(new_runes) : end));
}

void HandleFuwenSlotsLimitCmd(std::uint8_t cur_level, List<std::uint8_t> slots_limit) {
  // Here 0 is a limit like others and only 255 ends the list: 3, 0, 255, 7 gives slot 0 a limit of
  // 3 and slot 1 a limit of 0. An absent list gives an empty map.
  constexpr int end = 255;
  auto limits = Map<std::uint8_t, std::uint8_t>::New();
  for (int slot = 0; slot < SlotsOf(slots_limit) && slots_limit[slot] != end; ++slot)
    limits.Add(static_cast<std::uint8_t>(slot), slots_limit[slot]);
  ServerEvents::HandleFuwenSlotsLimit(cur_level, limits);
}

}  // namespace GameClientAdapter
