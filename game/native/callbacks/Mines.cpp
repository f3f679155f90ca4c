// The mines: the last robbery and the miners that were found are kept for the mine's own questions.
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"

using namespace GameClient;

namespace GameClientAdapter {

void handleSearchMinersRspCmd(int kind, Ref<SMineMiner_Pack> miner, Records<SCardDisplayInfo> shown) {
  constexpr int own = 0;
  auto player = miner->p_id_;
  if (player < 1) return ServerEvents::handleSearchMinersRspCmd(kind, miner, shown.First(0));
  auto cards = shown.SkippingNull(shown.Slots());
  int levels = 0;
  for (auto card : cards) levels += card->level_;
  if (cards.Count() > 0) game_client_->mine_player_cards_info.Set(player, levels / cards.Count());
  game_client_->range_mine_players.Set(player, miner);
  if (kind == own) game_client_->miner_db_id_ = player;
  ServerEvents::handleSearchMinersRspCmd(kind, miner, cards);
}

void handleMineRobTargetFreshRspCmd(int ret, Ref<SMineMiner_Pack> miner, Records<SCardDisplayInfo> shown) {
  ServerEvents::handleMineRobTargetFreshRspCmd(ret, miner, shown.SkippingNull(shown.Slots()));
}

void handleMineRobPlayerResultCmd(int is_win, int is_coin, int profit_id, int profit_num, int money_num,
                                  int rand_item_id, int rand_item_num, std::int64_t user_id) {
  auto client = game_client_;
  client->mine_rob_win_ = is_win;
  client->mine_rob_is_coin_ = is_coin;
  client->mine_rob_item_id_ = profit_id;
  client->mine_rob_num_ = profit_num;
  client->mine_rob_money_ = money_num;
  client->mine_rob_rand_item_id_ = rand_item_id;
  client->mine_rob_rand_item_num_ = rand_item_num;
  client->mine_rob_user_id_ = user_id;
  ServerEvents::HandleMineRobPlayerResultCmd(is_win, is_coin, profit_id, profit_num, money_num, rand_item_id,
                                             rand_item_num, user_id);
}
void handleMineGetRobLogsRspCmd(int count, Records<SMineRobbedLog_Pack> logs) {
  ServerEvents::handleMineGetRobLogsRspCmd(logs.First(count));
}

void handleMineMinerLottoryRspCmd(int ret, int remainLottoryCnt, int count, Records<PlayerReward> rewards) {
  ServerEvents::handleMineMinerLottoryRsp(ret, remainLottoryCnt, rewards.WithNone(count));
}
void handleMinePlayerMiningRewardCmd(int count, Records<PlayerReward> rewards, int lottoryCnt) {
  ServerEvents::HandleMinePlayerMiningRewardCmd(rewards.WithNone(count), lottoryCnt);
}
void handleMineUpdateFoodCmd(int ret, int num) {
  if (ret == 0) game_client_->player_->mine_food_ = static_cast<float>(num);
  ServerEvents::handleMineUpdateFoodCmd(ret, num);
}

}  // namespace GameClientAdapter
