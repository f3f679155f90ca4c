// Whatever a player can be given or charged, by the kinds that the client knows: ERewardType and ECostType.
//
//   Give(game, {ERewardType_Coin, 0, 500});
//   Charge(game, {{ECostType_Coin, 0, 500}, {ECostType_Item, 30017, 1}});   all of it, or it is refused
//
// The file of a feature that brings a kind says what it means:
//
//   static Kind coins{ERewardType_Coin, ECostType_Coin, &CoinsOf, &ChangeCoins};
#pragma once

#include <vector>

#include "abi/CommonRecords.h"

class Game;

struct Good {
  int kind = 0, id = 0;
  double count = 0;
};

void Give(Game& game, const Good& reward);
void Give(Game& game, const List<Ref<GameClient::PlayerReward>>& rewards);
void Charge(Game& game, const std::vector<Good>& costs);
bool CanPay(Game& game, const std::vector<Good>& costs);
double Owned(Game& game, int rewardKind, int id = 0);
Text InWords(const List<Ref<GameClient::PlayerReward>>& rewards);  // a line for each, for letters

struct Kind {
  static constexpr int none = -1;

  Kind(int reward, int cost, double (*owned)(Game& game, int id),
       void (*change)(Game& game, int id, double by));

  double (*owned)(Game& game, int id);
  void (*change)(Game& game, int id, double by);
};

Ref<GameClient::PlayerReward> RewardOf(const Good& good);
