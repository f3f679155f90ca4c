// Prayer lots: each stamina spent is a point, and points buy a number of five digits.
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/Calendar.h"
#include "clientdll/activities/Quests.h"
#include "clientdll/items/Goods.h"
#include "clientdll/social/Mail.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/lots/PrayerLots.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/lots/PrayerLots.inc"

using namespace GameClient;

namespace {

// Lets the player buy random numbers with points while the activity is held, and remembers the
// latest and the best. Log must be the way to that record, as it clears it when another run has
// begun. The digits that match the day's lucky one decide the reward of a draw. Whatever the
// request was, except for the bare times, TellLots reports the state at its end.
constexpr int unranked = -1;

Table<HitRow> hitRewards("lot-hits", {"hits"}, {RecordsIn<PlayerReward>("reward")});
Table<SPrayLotsRankAward> placeRewards("lot-places", {"m_RankBgn"});

Ref<LotLog> Log(Game& game) {
  auto log = game.Of<LotLog>();
  double run = RunOf(game, ActivityType_PrayLots).begin;
  // The start of the run serves as its mark: if it differs from the one remembered, the old
  // numbers are dropped.
  if (std::exchange(log->run, run) != run) log->current = log->best = log->hits = 0;
  return log;
}

int LuckyDigit(Game& game) {
  // Day 13 gives 91 and so the digit 1; ten days in a row go through all ten digits.
  return game.Today() * 7 % 10;
}

void TellTimes(Game& game) {
  Run run = RunOf(game, ActivityType_PrayLots);
  SendNumbers(game, EDll2CS_GetPrayLotsInfo,
              {static_cast<int>(run.begin), static_cast<int>(run.end), IsHeld(game, ActivityType_PrayLots)});
}

void TellLots(Game& game) {
  auto log = Log(game);
  SendNumbers(game, EDll2CS_RefreshPrayLotsRank, {LuckyDigit(game), 0});
  SendNumbers(
      game, EDll2CS_RefreshPrayLots,
      {log->current, log->best, game.Player()->pray_lots_point_, log->best ? 0 : unranked, log->hits});
}

void Spend(Game& game, const char* price) {
  int points = static_cast<int>(getGlobalVar(price));
  // Refuse leaves the command here, so points never fall below zero.
  if (game.Player()->pray_lots_point_ < points) Refuse("祈願点が足りません");
  game.Player()->pray_lots_point_ -= points;
  game.Show();
}

void Draw(Game& game) {
  constexpr int smallest = 10'000, largest = 99'999;
  Spend(game, "GV_PrayLotsCostScore");
  auto log = Log(game);
  log->current = RandomIntIncl(smallest, largest);
  log->best = std::max(log->best, log->current);
  log->hits = 0;
  // Takes the digits from the right: 17727 on a day of 7 has three hits.
  for (int rest = log->current; rest; rest /= 10) log->hits += rest % 10 == LuckyDigit(game);
  if (Ref<HitRow> row = hitRewards.Get(log->hits)) Give(game, CopyUntilNull<PlayerReward>(row->reward));
}

Verb praylotsmsg("praylotsmsg", [](Game& game, Words& words) {
  enum Request { DrawOne = 1, Restore, Info, Times };
  int request = words.Int();
  // Answered before the check below, so that the client can learn the times while nothing is held.
  if (request == Times) return TellTimes(game);
  if (!IsHeld(game, ActivityType_PrayLots)) Refuse("今は開かれていません");
  if (request == DrawOne) Draw(game);
  if (request == Restore) {
    // Also true before the first draw, when both are 0, so no points are spent for nothing.
    if (Log(game)->current == Log(game)->best) Refuse("今の数が最高です");
    Spend(game, "GV_PrayLotsCostScore_Restore");
    Log(game)->current = Log(game)->best;
  }
  TellLots(game);
});

During newDay(Moment::NewDay, &TellTimes);

WhenNoted stamina(Deed::Stamina, [](Game& game, int points) {
  if (!IsHeld(game, ActivityType_PrayLots)) return;
  game.Player()->pray_lots_point_ += points;
  game.Show();
});

}  // namespace

Address getPrayLotsHitReward(int hit_cnt) {
  Ref<HitRow> row = hitRewards.Get(hit_cnt);
  return row ? row->reward[0] : 0;
}
int getPrayLotsRankData(int, Slots<Address, 50> rewards) {
  return placeRewards.Fill(rewards) > 0;
}
