// What a battle gave, as the screens after it want to know it: what there was before and after. Whatever the
// mode, its battles end so:
//
//   Notes notes(game);
//   if (result.stars) notes.Gain({RewardOf({ERewardType_Coin, 0, 500})});
//   notes.Tell(result.stars);
#pragma once

#include <vector>

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "engine/base/NativeHeap.h"

class Game;

class Notes {
 public:
  enum Type { Fought = 0, Swept = 1, ForSweeping = 5 };  // the last is beside what sweeps bring

  explicit Notes(Game& game);
  void Gain(const List<Ref<GameClient::PlayerReward>>& rewards);  // gives them, too
  // The player's own hero stands for the player.
  void GainExp(double player, double hero, const std::vector<int>& heroes);
  void Tell(int stars, Type type = Fought);  // the client; 0 stars for a lost one

 private:
  Game& m_game;
  NativeHeap m_memory;
  Ref<GameClient::SFieldReward> m_reward = New<GameClient::SFieldReward>();
  std::size_t m_rewards = 0;
};
