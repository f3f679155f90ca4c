// What a battle gave, as the screens after it want to know it: what there was before and after. A battle
// hands its notes to whoever settles it, and tells them when the client has seen its end; a sweep writes and
// tells its own:
//
//   Notes notes(game);
//   notes.Gain({RewardOf({ERewardType_Coin, 0, 500})});
//   notes.Tell(allStars, Notes::Swept);
#pragma once

#include <functional>
#include <vector>

#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/CommonRecords.h"
#include "engine/base/NativeHeap.h"

class Game;
struct Fighter;

class Notes {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;
  enum Type {
    Fought = RewardsFor::Battle,
    Swept = RewardsFor::Sweep,
    ForSweeping = RewardsFor::Sweeping  // beside what sweeps bring
  };

  explicit Notes(Game& game);
  Notes(const Notes&) = delete;
  Notes& operator=(const Notes&) = delete;

  void Gain(const Rewards& rewards);       // gives them, too
  void GainApart(const Rewards& rewards);  // what has a window of its own after the results
  Rewards Given() const;                   // all that was
  void Promise(const Rewards& rewards);    // which are given at another time
  // What something else adds to the spoils, as an activity does: they stand apart in the notes that are told
  // next.
  static void GainBeside(Game& game, const Rewards& rewards);
  bool AreEmpty() const;
  // The player's own hero stands for the player.
  void GainExp(double player, double hero, const List<int>& heroes);
  // Who has won, where that isn't about the player's heroes, and how many levels they rise by it.
  void Show(const std::vector<Fighter>& winners, int levels = 0);

  double luck = 0;                           // by how much it has multiplied the spoils
  int worth = 0;                             // stars for the rival, where they aren't for who still stands
  std::vector<std::function<void()>> first;  // what else the client hears of it, right before

  void Tell(int stars, Type type = Fought);  // the client: 0 stars for a lost one

 private:
  Game& m_game;
  NativeHeap m_memory;
  Ref<GameClient::SFieldReward> m_reward = New<GameClient::SFieldReward>();
  Rewards m_given = Rewards::New(), m_gained = Rewards::New();
};
