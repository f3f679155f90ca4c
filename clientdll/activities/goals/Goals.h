// Goals: what an activity asks the player to do while it is held, and gives once for each. They count the
// same deeds as quests, from nothing with each run of the activity. A feature has its rows, and tells the
// client. What was reached and not collected when the run ends comes by letter:
//
//   Goals tasks(ActivityType_Carnival, rows, &GoalOf, &TellTask);
//
//   Verb getAward("carnivalGetItemAward", [](Game& game, Words& words) { tasks.Take(game, words.Int()); });
#pragma once

#include <functional>
#include <vector>

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/EnumNames.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/quests/Quests.h"

struct Goal {
  enum State { Open = RewardState::Open, Reached = RewardState::Reached, Taken = RewardState::Taken };

  int id = 0;
  Deed deed = Deed::Level;
  int stage = 0;  // 0 for any
  int target = 0;
  List<Ref<GameClient::PlayerReward>> rewards;

  // How far the player is with it.
  int count = 0;
  State state = Open;
};

class Goals {
 public:
  using Tell = void (*)(Game& game, const Goal& goal);
  // What else is owed for a run that has ended, by how the player left its goals.
  using Owed = List<Ref<GameClient::PlayerReward>> (*)(Game& game, double run, const std::vector<Goal>& last);

  Goals(GameClient::ActivityType activity, std::function<std::vector<Goal>()> all, Tell tell,
        Owed owed = nullptr);
  template <class Row>
  Goals(GameClient::ActivityType activity, Table<Row>& rows, Goal (*goalOf)(const Row& row), Tell tell,
        Owed owed = nullptr)
      : Goals(
            activity,
            [&rows, goalOf] {
              std::vector<Goal> all;
              for (const Ref<Row>& row : rows.GetAll()) all.push_back(goalOf(*row));
              return all;
            },
            tell, owed) {}

  std::vector<Goal> Of(Game& game);  // with how far the player is
  void TellAll(Game& game);
  Goal Take(Game& game, int id);  // gives its rewards, or refuses

  void Count(Game& game, Deed deed, int stage, const std::function<int(int)>& change);
  void Settle(Game& game);  // the last run, once it is over

 private:
  std::vector<Goal> In(Game& game, double run);

  GameClient::ActivityType m_activity;
  std::function<std::vector<Goal>()> m_all;
  Tell m_tell;
  Owed m_owed;
};

// What addresses in a row lead to.
template <std::size_t N>
List<Ref<GameClient::PlayerReward>> RewardsAt(const std::array<Address, N>& addresses) {
  return CopyUntilNull<GameClient::PlayerReward>(addresses);
}

void CountGoals(Game& game, Deed deed, int stage, const std::function<int(int)>& change);
