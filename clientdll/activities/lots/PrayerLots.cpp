// Prayer lots: each stamina spent is a point, and points buy a number of five digits.
#include <algorithm>
#include <cmath>
#include <tuple>

#include "abi/ActivityEnums.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Places.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Common.h"
#include "clientdll/social/mail/Mail.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/PrayerLots.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/PrayerLots.inc"

using namespace GameClient;

namespace {

constexpr int smallest = 10'000, largest = 99'999;

Table<HitRow> hitRewards("lot-hits", {"hits"}, {RecordsIn<PlayerReward>("reward")});
Table<SPrayLotsRankAward> placeRewards("lot-places", {"m_RankBgn"});

// The number of one with that luck, of those who pray little by little until the end; 0 for who doesn't. Few
// come close to the highest.
int NumberOf(double luck, double share) {
  if (luck < 0.5 || luck * 37 - std::floor(luck * 37) > share) return 0;
  return smallest + static_cast<int>(std::sqrt(luck) * (largest - smallest));
}

Points Others(Game& game, const LotLog& log) {
  double share = ShareOver(game, log);
  return [&game, run = log.run, share](const Person& person) {
    return NumberOf(ZealIn(game, run, person), share);
  };
}

// Never 0, with which no number begins.
int LuckyDigit(Game& game) {
  return 1 + game.Today() * 4 % 9;
}

// A number, and how many of its digits are the lucky one.
std::pair<int, int> RandomLot(Game& game) {
  int number = RandomIntIncl(smallest, largest), hits = 0;
  for (int rest = number; rest; rest /= 10) hits += rest % 10 == LuckyDigit(game);
  return {number, hits};
}
List<Ref<PlayerReward>> RewardsFor(int hits) {
  Ref<HitRow> row = hitRewards.Get(hits);
  return row ? CopyUntilNull<PlayerReward>(row->reward) : List<Ref<PlayerReward>>::New();
}

// Draws for a player who has points left at the end, and returns the number that counts: a smaller one takes
// no place away.
int DrawRest(Game& game, int current) {
  int price = static_cast<int>(getGlobalVar("GV_PrayLotsCostScore"));
  int draws = game.Player()->pray_lots_point_ / price;
  if (!draws) return current;
  game.Player()->pray_lots_point_ -= draws * price;
  int highest = 0;
  auto rewards = List<Ref<PlayerReward>>::New();
  for (int i = 0; i < draws; ++i) {
    auto [number, hits] = RandomLot(game);
    highest = std::max(highest, number);
    rewards.AddRange(RewardsFor(hits));
  }
  SendMail(game, "祈願所", "引き残したくじ",
           Str("祈願くじが終わったので、残っていた", draws, "回分を代わりに引きました。一番大きな数は",
               highest, "でした。"),
           Gathered(rewards));
  return std::max(current, highest);
}

void EndLots(Game& game, const LotLog& last) {
  int place = PlaceAmong(DrawRest(game, last.current), Others(game, last));
  auto prize = placeRewards.GetAll().Find(
      [=](const Ref<SPrayLotsRankAward>& row) { return row->m_RankBgn <= place && place <= row->m_RankEnd; });
  if (!prize) return;
  RewardPlace(
      game, "祈願所", "祈願くじ", place,
      {RewardOf({prize->m_RewardType, prize->m_RewardID, static_cast<double>(prize->m_RewardCount)})});
}
const LogOf<LotLog> LotsOf(ActivityType_PrayLots, &EndLots);

// Who is below their level hears of no times: by these the town shows the way in.
void TellTimes(Game& game) {
  Run run = RunOf(game, ActivityType_PrayLots);
  if (game.Player()->player_level_ < run.level) run = {};
  SendNumbers(game, EDll2CS_GetPrayLotsInfo,
              {static_cast<int>(run.begin), static_cast<int>(run.end), IsHeld(game, ActivityType_PrayLots)});
}

// Names stand between the numbers.
void TellRanking(Game& game) {
  constexpr std::size_t shown = 3;
  auto log = LotsOf(game);
  auto ranking = Standings(game, log->current, Others(game, *log));
  ranking.resize(std::min(ranking.size(), shown));
  NativeHeap memory;
  auto number = [&](int value) { return memory.Place<SIntObj>([=](auto& one) { one.m_data = value; }); };
  std::vector<Address> told{number(LuckyDigit(game)), number(static_cast<int>(ranking.size()))};
  for (const Standing& one : ranking) {
    told.push_back(memory.Place<SStrObj>([&](auto& name) { name.m_data = one.name; }));
    told.push_back(number(static_cast<int>(one.points)));
  }
  Raise::handleCommonMessage(game.Client(), EDll2CS_RefreshPrayLotsRank, static_cast<int>(told.size()), told);
}

void TellLots(Game& game) {
  auto log = LotsOf(game);
  TellRanking(game);
  int place = PlaceAmong(log->current, Others(game, *log)) - 1;  // told from 0 on; -1 without a number
  SendNumbers(game, EDll2CS_RefreshPrayLots,
              {log->current, log->best, game.Player()->pray_lots_point_, place, log->hits});
}

void Spend(Game& game, const char* price) {
  int points = static_cast<int>(getGlobalVar(price));
  if (game.Player()->pray_lots_point_ < points) Refuse("祈願点が足りません。体力を使うとたまります");
  game.Player()->pray_lots_point_ -= points;
  game.Show();
}

void DrawLots(Game& game) {
  Spend(game, "GV_PrayLotsCostScore");
  auto log = LotsOf(game);
  std::tie(log->current, log->hits) = RandomLot(game);
  log->best = std::max(log->best, log->current);
  Give(game, RewardsFor(log->hits));
}

Verb praylotsmsg("praylotsmsg", [](Game& game, Words& words) {
  enum Request { DrawOne = 1, Restore, Info, Times };
  int request = words.Int();
  if (request == Times) return TellTimes(game);
  if (!IsHeld(game, ActivityType_PrayLots)) Refuse("今は開かれていません");
  if (request == DrawOne) DrawLots(game);
  if (request == Restore) {
    if (LotsOf(game)->current == LotsOf(game)->best) Refuse("すでに最高の数です");
    Spend(game, "GV_PrayLotsCostScore_Restore");
    LotsOf(game)->current = LotsOf(game)->best;
  }
  TellLots(game);
});

// For tests and play by script: so many points.
Verb praypoints("praypoints", [](Game& game, Words& words) {
  game.Player()->pray_lots_point_ = words.Int();
  game.Show();
});

// Each day has another lucky digit.
During lotsStart(Moment::NewProgram, [](Game& game) {
  TellTimes(game);
  if (IsHeld(game, ActivityType_PrayLots)) TellRanking(game);
});

WhenNoted stamina(Deed::Stamina, [](Game& game, int points) {
  if (!IsHeld(game, ActivityType_PrayLots)) return;
  LotsOf(game);  // its end draws for the points, also for who never looked in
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
