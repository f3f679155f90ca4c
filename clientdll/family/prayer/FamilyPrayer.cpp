// The family's prayer: each member may pray a few times a day, and the others do so as well.
#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

Table<FamilyPrayCell> prayers("family-prayers", {"lev_"});

// Null when the table has no row for the building's present level. Those who use the row test for
// that and then treat the prayer as closed to the player.
Ref<FamilyPrayCell> RowOf(Game& game) {
  return prayers.Get(LevelOfBuilding(game, enum_family_build_pray));
}
bool IsOpen(Game& game) {
  return getFamilyActivityOpen(game.Client(), FamilyEvent::Prayer);
}

// Half of all prayers are the others', one after the other while the day goes on, and sooner while one looks.
Ref<FamilyPray_Active> Describe(Game& game) {
  constexpr double secondsOfDay = 86400;
  double midnight = MidnightOf(game, game.Today());
  Ref<FamilyPrayCell> row = RowOf(game);
  auto duties = game.Of<FamilyDuties>();
  auto pray = New<FamilyPray_Active>();
  // Without other members, or without a row, nobody else prays, and the player's own prayers are
  // the whole count.
  int half = row && HomeOf(game)->mates.Count() ? row->max_pray_ / 2 : 0;
  // With 100 prayers at most, half is 50, and at noon 50 * 43200 / 86400 = 25 have been said by
  // the others. What prayTogether has counted comes on top.
  int others = static_cast<int>(half * (game.Now() - midnight) / secondsOfDay) + duties->matesPrayers;
  // The others stop at their half however long one looks on, so they cannot use up the prayers
  // that are left for the player.
  pray->pray_num_ = duties->prayers + std::min(others, half);
  pray->pray_begin_ = static_cast<std::int64_t>(midnight);
  pray->last_save_ = static_cast<std::int64_t>(game.Now());
  return pray;
}

// Draws anew at each call. Whoever wants to give what was drawn has to keep the result, as
// familyStartPray does in blessings.
Rewards BlessingOf(Game& game, const FamilyPrayCell& row) {
  return WithGain(game, enum_family_build_pray, Draw(row.drop_id_));
}

// The client announces by it that one can pray.
void TellBegin(Game& game) {
  if (!IsOpen(game)) return;
  auto order = New<FamilyActiveOrder>();
  order->begin_time_ = Describe(game)->pray_begin_;
  Raise::handleFamilyActiveOrder(game.Client(), 1, {order});
  Raise::handleFamilyPrayActive(game.Client(), Describe(game), DescribeFunds(game));
}
During announce(Moment::Arrival, &TellBegin);
During newProgram(Moment::NewProgram, &TellBegin);

// Nobody has to open the prayers: they are held every day.
Verb open("familyInitPray", [](Game& game, Words&) {
  Raise::handleFamilyInitPrayRsp(game.Client(), IsOpen(game) ? FamilyResult::Done : FamilyResult::Refused);
});

// While the player is at the altar.
struct Altar : Shared {
  // Set when the client asks for the logs and cleared by Leave; prayTogether does nothing without
  // it. The number below counts up from 0 to the pause between two prayers.
  bool isThere = false;
  double untilNext = 0;
};

void ShowMate(Game& game) {
  auto mates = HomeOf(game)->mates;
  Ref<FamilyPrayCell> row = RowOf(game);
  if (!mates.Count() || !row) return;
  Ref<Person> person = PersonOf(AnyOf(mates)->id);
  // Drawn for show: the mate's rewards go into the log and are given to nobody.
  Rewards rewards = BlessingOf(game, *row);
  Raise::handleFamilyPrayLog(game.Client(), person->id, person->name, 1, rewards.Count(), rewards,
                             Describe(game));
}

Verb enter("familyEnterPray", [](Game& game, Words&) {
  if (!HomeOf(game)->id)
    return Raise::handleFamilyEnterPrayRsp(game.Client(), FamilyResult::Refused, nullptr);
  auto settings = New<Family_PlayerActiveSet>();
  settings->pray_count_ = static_cast<std::uint8_t>(game.Of<FamilyDuties>()->prayers);
  Raise::handleFamilyPlayerActiveSet(game.Client(), settings);
  Raise::handleFamilyEnterPrayRsp(game.Client(), IsOpen(game) ? FamilyEvent::IsOpen : FamilyEvent::IsClosed,
                                  Describe(game));
});

Verb logs("familyPrayLogs", [](Game& game, Words&) {
  constexpr int shown = 3;
  auto altar = game.Of<Altar>();
  altar->isThere = true;
  // Shows some prayers at once, as the first one from prayTogether would take a while to come.
  for (int i = 0; i < shown; ++i) ShowMate(game);
});

Verb start("familyStartPray", [](Game& game, Words& words) {
  int count = words.Int();
  auto duties = game.Of<FamilyDuties>();
  Ref<FamilyPrayCell> row = RowOf(game);
  // The blessings of the last prayer have to be collected first, so that two prayers do not run
  // into one. The row is tested before its fields are read, and the order of the tests keeps it
  // so.
  bool mayPray = count == 1 && row && IsOpen(game) && PrayersLeft(game) > 0 && !duties->blessings.Count() &&
                 Describe(game)->pray_num_ < row->max_pray_ &&
                 Owned(game, ERewardType_FamilyPrayCoin) >= row->pray_cost_;
  if (!mayPray) {
    Raise::handleFamilyStartPrayRsp(game.Client(), FamilyResult::Refused);
    // The code below relies on Refuse not coming back; otherwise the cost would be taken after the
    // refusal.
    Refuse();
  }
  // A gift below zero takes the coins away, which the test above has found to be there.
  Give(game, {ERewardType_FamilyPrayCoin, 0, -1.0 * row->pray_cost_});
  ++duties->prayers;
  // Drawn now and given later, by familyPrayAward or by Leave, whichever comes first.
  for (const auto& reward : BlessingOf(game, *row)) duties->blessings.Add(reward);
  TellFunds(game);
  Raise::handleFamilyStartPrayRsp(game.Client(), FamilyResult::Done);
});

Rewards TakeBlessings(Game& game) {
  auto duties = game.Of<FamilyDuties>();
  auto rewards = Rewards::New();
  // Copied into a list of its own, because the kept one is cleared before anything is given. A
  // second call then finds nothing to give again.
  for (const auto& reward : duties->blessings) rewards.Add(reward);
  duties->blessings.Clear();
  Give(game, rewards);
  return rewards;
}

Verb award("familyPrayAward", [](Game& game, Words&) {
  Rewards rewards = TakeBlessings(game);
  if (!rewards.Count()) return Raise::handleFamilyPrayAwardRsp(game.Client(), FamilyResult::Refused, 0, {});
  auto player = game.Player();
  Raise::handleFamilyPrayLog(game.Client(), player->playerID_, player->playerName_, 1, rewards.Count(),
                             rewards, Describe(game));
  Raise::handleFamilyPrayAwardRsp(game.Client(), FamilyResult::Done, rewards.Count(), rewards);
});

// Who goes before the end has what was prayed for all the same, and hears of it.
void Leave(Game& game) {
  // Runs on arrival too, so blessings left from a visit that ended at the altar still reach the
  // player.
  game.Of<Altar>()->isThere = false;
  TellUnseen(game, "祭壇の軍師", "祈りの恵み", "先の祈りの結果をお知らせします。",
             TakeBlessings(game));
}
Verb leave("familyLeavePray", [](Game& game, Words&) { Leave(game); });
During arrival(Moment::Arrival, &Leave);

During prayTogether(Moment::Tick, [](Game& game) {
  constexpr double between = 25;
  auto altar = game.Of<Altar>();
  // The time is added only while the player is there, as the first test cuts off the second.
  if (!altar->isThere || (altar->untilNext += game.Elapsed()) < between) return;
  altar->untilNext = 0;
  // Counted before the mate is shown, so that the number sent along with him already includes his
  // prayer.
  ++game.Of<FamilyDuties>()->matesPrayers;
  ShowMate(game);
});

}  // namespace

int PrayersLeft(Game& game) {
  Ref<FamilyPrayCell> row = RowOf(game);
  // Never below 0, even if the row allows fewer prayers than were already said.
  return row ? std::max(row->person_pray_times - game.Of<FamilyDuties>()->prayers, 0) : 0;
}

Address getFamilyPrayCell(int lev) {
  return prayers.At(lev);
}
