// The roulette: each spin takes more that has been recharged.
#include "clientdll/activities/lots/Roulette.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/lots/Prizes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Mine.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/mail/Mail.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/Roulette.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/Roulette.inc"

using namespace GameClient;

namespace {

Prizes wheel("roulette");
Table<SpinRow> spins("roulette-spins", {"spin"});

// What nobody spun in time is spun for the player.
List<Ref<PlayerReward>> SpinsLeft(Game& game, double run, const std::vector<Goal>& last) {
  auto log = game.Of<RouletteLog>();
  auto won = List<Ref<PlayerReward>>::New();
  if (!IsSameRun(log->run, run)) return won;
  for (Ref<SpinRow> next; (next = spins.Get(log->spins + 1)) && next->needed <= last[0].count; ++log->spins)
    won.Add(wheel[wheel.Pick()]);
  return won;
}

Goals recharged(
    ActivityType_Roulette,
    [] {
      return std::vector<Goal>{{1, Deed::Recharge, 0, 1'000'000, {}}};
    },
    [](Game& game, const Goal&) { TellRoulette(game); }, &SpinsLeft);

// Of the last one, if the program ended while the wheel was turning. Spins that are left are settled with the
// goal.
void TellLastSpin(Game& game, const RouletteLog& log) {
  TellUnseen(game, "運営", "運命の輪の賞品", "先に回した輪の結果をお知らせします。", log.unseen);
}
const LogOf<RouletteLog> Spinning(ActivityType_Roulette, &TellLastSpin);

// Not by Spinning(), which would begin the next run: the new day still looks for spins that are left.
During tellUnseen(Moment::Arrival, [](Game& game) {
  auto log = game.Of<RouletteLog>();
  TellLastSpin(game, *log);
  log->unseen.Clear();
});

int NeededForSpin(Game& game) {
  Ref<SpinRow> next = spins.Get(Spinning(game)->spins + 1);
  return next ? next->needed : noMoreSpins;
}

Verb getRouletteInfo("getRouletteInfo", [](Game& game, Words&) {
  if (!IsHeld(game, ActivityType_Roulette)) Refuse("今は開かれていません");
  TellRoulette(game);
});

Verb getRouletteReward("getRouletteReward", [](Game& game, Words&) {
  int needed = NeededForSpin(game);
  if (!IsHeld(game, ActivityType_Roulette) || needed < 0 || recharged.Of(game)[0].count < needed) Refuse();
  ++Spinning(game)->spins;
  int index = wheel.Pick();
  Ref<PlayerReward> won = wheel[index];
  Give(game, {won});
  Spinning(game)->unseen.Add(won);
  Raise::handleRouletteRewardInfo(game.Client(), index, won->reward_type_, won->reward_id_,
                                  static_cast<int>(won->reward_count_));
});

// The winner has seen it; now the others hear of it.
Verb broadRouletteReward("broadRouletteReward", [](Game& game, Words&) {
  if (!Spinning(game)->spins) return;
  Spinning(game)->unseen.Clear();
  Announce(game, EChatType_World, Str(game.Player()->playerName_, "さんが運命の輪で賞品を当てました！"));
});

}  // namespace

void TellRoulette(Game& game) {
  if (!IsHeld(game, ActivityType_Roulette)) return;
  std::vector<Ref<PlayerReward>> rewards;
  for (int i = 0; i < wheel.Count(); ++i) rewards.push_back(wheel[i]);
  double left = RunOf(game, ActivityType_Roulette).end - game.Now();
  Raise::handleRouletteActivityInfo(game.Client(), static_cast<int>(left), recharged.Of(game)[0].count,
                                    NeededForSpin(game), static_cast<int>(rewards.size()), rewards);
}
