// The player's home and the small games.
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/MiniGameEvents.h"

using namespace GameClient;

namespace {

// By player, each once.
void Keep(const Ref<HomeLandWishTreeInfo>& tree) {
  // The code counts on List being a handle: the local trees shares its elements with the client's
  // field, so replacing or adding here changes what the client holds.
  auto trees = game_client_->m_homeWishTreesInfo;
  // A negative place means that no kept tree has this id. With trees of players 7 and 9, a new
  // tree of 9 gives place 1 and replaces the old one, while one of 12 gives -1 and is appended.
  int place = trees.FindIndex([&](auto& one) { return one->m_player_id == tree->m_player_id; });
  // Id 0 goes to a slot of its own and never enters the list, so a search of the list by player id
  // can't come upon it.
  if (tree->m_player_id == 0) {
    game_client_->m_homeWishTreeInfo = tree;
  } else if (place >= 0) {
    trees[place] = tree;
  } else {
    trees.Add(tree);
  }
}

}  // namespace

namespace GameClientAdapter {

// Both counts are kept as floats, which hold whole numbers exactly up to 16777216. No event is
// told, so a reader finds the new counts only when it next looks at player_.
void HandleRefreshSeedInfoCmd(int normal_seed, int advance_seed) {
  auto player = game_client_->player_;
  player->noraml_farm_seed_ = static_cast<float>(normal_seed);
  player->advance_farm_seed_ = static_cast<float>(advance_seed);
}

void handleSlotResultCmd(Ref<SSlotResult> result) {
  auto rewards = getSlotReward(result->num_);
  // Stored before the event, because the total isn't among the event's arguments and a listener
  // can find it only here.
  game_client_->backflow_info->slotResetTotal = result->slot_reset_total;
  ServerEvents::handleSlotResultCmd(result->num_, result->left_play_num_, result->left_reset_num, rewards);
}

void handleRollTravelChinaDiceCmd(int result, int current_dice, int current_round, int current_index,
                                  int current_index_npc, int travel_times, int max_travel_times,
                                  int buy_times, int max_buy_times, int buy_consume, int buy_consume_type,
                                  int total_round, int reward_round) {
  // The board is made anew for each roll and handed to the listeners; this handler keeps no copy
  // in the client. The result travels beside the board, not in it.
  auto board = New<CTravelChinaData>();
  board->current_dice_ = current_dice;
  board->current_round_ = current_round;
  board->current_index_ = current_index;
  board->current_index_npc_ = current_index_npc;
  board->travel_times_ = travel_times;
  board->max_travel_times_ = max_travel_times;
  board->buy_times_ = buy_times;
  board->max_buy_times_ = max_buy_times;
  board->buy_consume_ = buy_consume;
  board->buy_consume_type_ = buy_consume_type;
  board->total_round_ = total_round;
  board->reward_round_ = reward_round;
  ServerEvents::handleRollTravelChinaDice(result, board);
}

// --- The wishing trees: the player's own, and those of others.

void handleWishingTreeInfo(std::int64_t p_id, int home_cur_wish_count, int home_wish_lev, int home_wish_stat,
                           std::int64_t home_wish_time, int max_count, std::int64_t fresh_daily_time,
                           int player_wish_count, std::int64_t player_wish_time, int size,
                           List<std::int64_t> family_player_id, List<std::int64_t> family_player_wish_time) {
  auto tree = New<HomeLandWishTreeInfo>();
  tree->m_player_id = p_id;
  tree->home_cur_wish_count = home_cur_wish_count;
  tree->home_wish_lev = home_wish_lev;
  tree->home_wish_stat = home_wish_stat;
  tree->home_wish_time = home_wish_time;
  tree->home_max_count = max_count;
  tree->fresh_daily_time = fresh_daily_time;
  tree->player_wish_count = player_wish_count;
  tree->player_wish_time = player_wish_time;
  tree->player_id_to_time_map = Map<std::int64_t, std::int64_t>::New();
  // The two family lists run in parallel: entry i of one belongs to entry i of the other, so size
  // must not exceed the length of either.
  for (int i = 0; i < size; ++i) {
    // An id of 0 is an unused slot. Ids {5, 0, 8} with times {100, 0, 300} and size 3 give the map
    // 5 to 100 and 8 to 300.
    if (family_player_id[i] != 0)
      tree->player_id_to_time_map.Add(family_player_id[i], family_player_wish_time[i]);
  }
  // The tree is kept before the event is told, so a listener that looks it up in the client finds
  // the same record it was handed.
  Keep(tree);
  ServerEvents::handleWishingTreeInfo(p_id, tree);
}

void handleReqPlayerWishingStat(int size, List<std::int64_t> family_player_id, List<int> player_stats) {
  auto states = game_client_->m_homeWishPlayerStateDic;
  // Each answer replaces the whole table, so players missing from the new one are gone. With size
  // 0 the table stays empty and the event is still told.
  states.Clear();
  for (int i = 0; i < size; ++i) states.Add(family_player_id[i], player_stats[i]);
  ServerEvents::handleReqWishingFriendsStat();
}

void handleWishingTreeBrowseLogs(int ret, int count, Records<HomeLandWishTreeLog> logs) {
  // The count goes on as it came, while empty records are left out of the list, so listeners
  // should take the length from the list and not from the count.
  ServerEvents::handleWishingTreeBrowseLogs(ret, count, logs.SkippingNull(count));
}
void handleDoWishingTreeRewards(int trigger_type, int size, Records<PlayerReward> rewards) {
  ServerEvents::handleDoWishingTreeRewards(trigger_type, rewards.SkippingNull(size));
}

// --- Fishing for a limited time.

void handleGatherFishStatusCmd(int state, std::int64_t end_time1, std::int64_t end_time2, int buy_time1,
                               int buy_time2, int fish1, int fish2, int fish3) {
  // Taken by reference so that a record made on the next line lands in the client's own field.
  // Later commands write into that same record, and whoever holds it sees the new values.
  auto& data = game_client_->m_viewTimeLimitFishingData;
  if (!data) data = New<ViewTimeLimitFishingData>();
  data->state = state;
  data->end_time1 = end_time1;
  data->end_time2 = end_time2;
  data->buy_time1 = buy_time1;
  data->buy_time2 = buy_time2;
  data->fish1 = fish1;
  data->fish2 = fish2;
  data->fish3 = fish3;
  ServerEvents::handleGatherFishStatusCmd(state, end_time1, end_time2, buy_time1, buy_time2, fish1, fish2,
                                          fish3);
}
void handleGatherFishFishResCmd(int guid, int res, int size, Records<PlayerReward> rewards) {
  ServerEvents::handleGatherFishFishResCmd(guid, res, rewards.UntilNull(size));
}

}  // namespace GameClientAdapter
