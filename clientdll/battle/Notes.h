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
struct Fighter;

class Notes {
 public:
  enum Type { Fought = 0, Swept = 1, ForSweeping = 5 };  // the last is beside what sweeps bring

  explicit Notes(Game& game);
  ~Notes();
  Notes(const Notes&) = delete;
  Notes& operator=(const Notes&) = delete;
  void Gain(const List<Ref<GameClient::PlayerReward>>& rewards);  // gives them, too
  // What something else adds to the spoils, as an activity does: they stand apart in the notes that are being
  // written, if there are any.
  static void GainBeside(Game& game, const List<Ref<GameClient::PlayerReward>>& rewards);
  bool AreEmpty() const { return !m_rewards && !m_beside; }
  // The player's own hero stands for the player.
  void GainExp(double player, double hero, const std::vector<int>& heroes);
  // Of a battle that the player only looks at: who has won it.
  void Show(const std::vector<Fighter>& winners);
  // The client: 0 stars for a lost one, and by how much luck has multiplied the spoils.
  void Tell(int stars, Type type = Fought, double luck = 0);

 private:
  static Notes* s_written;
  Notes* m_outer;
  Game& m_game;
  NativeHeap m_memory;
  Ref<GameClient::SFieldReward> m_reward = New<GameClient::SFieldReward>();
  std::size_t m_rewards = 0, m_beside = 0;
};
