// The collection: enemies drop a thing that only this activity knows. Who has most is ranked; on the last day
// it can be exchanged.
#include "clientdll/activities/collection/Collection.h"

#include <cmath>
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Place.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Places.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/exchanges/DropExchange.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/collection/Collection.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/collection/Collection.inc"

using namespace GameClient;

namespace {

constexpr int jadePiece = 37001;
constexpr double secondsOfDay = 86400;

Table<SDropRankItemData> exchanges("collection-exchanges", {"guid_"}, {RecordsIn<PlayerReward>("rewards_")});
Table<CollectionPrize> prizes("collection-prizes", {"id_"}, {RecordsIn<PlayerReward>("rewards")});

// Names the normal stages as a source of the piece. It inserts into the set, so sources named
// elsewhere remain.
ItemSource ofEnemies([](ItemSource::Systems& systemsOf) {
  systemsOf[jadePiece].insert(ELimitSystemType_FieldNormal);
});

// Each day the others find as many things as the player may: two in each battle that they win. Few spend all
// their stamina on it.
Points Others(Game& game, const CollectionLog& log) {
  // Time stops counting at the end of the run, so the others' finds stand still once it is over,
  // and the maximum keeps them at 0 before it begins.
  double days = std::max(std::min(game.Now(), log.end) - log.run, 0.0) / secondsOfDay;
  // The run and the days are copied, so the function may outlive the log, though not the game.
  return [&game, run = log.run, days](const Person& person) {
    constexpr double least = 30, most = 100;
    // The sixth power keeps most people close to the least. Zeal 0.5 gives 30 + 70 × 0.0156, about
    // 31.1 a day, or 310 after ten days; zeal 1 gives 1000.
    return std::floor(days * (least + (most - least) * std::pow(ZealIn(game, run, person), 6)));
  };
}

void EndCollection(Game& game, const CollectionLog& last) {
  int place = PlaceAmong(last.collected, Others(game, last));
  // Takes the first row whose last place isn't above the player's, so the rows must be in
  // ascending order. With rows up to 1, 10 and 100, place 7 gets the second. Place 0 gets no
  // prize, nor does a place beyond the last row.
  auto prize = prizes.GetAll().Find([=](const auto& row) { return place && place <= row->last; });
  if (prize) RewardPlace(game, "収集の世話役", "収集競争", place, RewardsAt(prize->rewards));
}

const LogOf<CollectionLog> logs(ActivityType_DropRank, &EndCollection);
Ref<CollectionLog> Log(Game& game) {
  // A fresh log has no counts, and one kept from before a row was added has too few. Filling up
  // with zeros lets the others index by guid_ - 1, which needs guids that run from 1 without gaps.
  auto log = logs(game);
  while (log->exchanged.Count() < exchanges.GetAll().Count()) log->exchanged.Add(0);
  return log;
}

// Exchanges open for the final 86400 seconds of the run.
double ExchangesBegin(Game& game) {
  return RunOf(game, ActivityType_DropRank).end - secondsOfDay;
}
// Decides both what the client is shown and what the verb allows, so the two can't differ. All
// must hold: the last day, exchanges left for this row, and enough of the cost in the bag.
bool CanExchange(Game& game, const SDropRankItemData& row) {
  return IsHeld(game, ActivityType_DropRank) && game.Now() >= ExchangesBegin(game) &&
         Log(game)->exchanged[row.guid_ - 1] < row.exchange_times_ &&
         Owned(game, ERewardType_Item, row.cost_id_) >= row.cost_num_;
}

using State = std::tuple<int, int, int, int>;
// The tuple holds the row's guid, whether it can be exchanged now, how often it was, and how often
// it still may be.
State StateOf(Game& game, const SDropRankItemData& row) {
  int done = Log(game)->exchanged[row.guid_ - 1];
  return {row.guid_, CanExchange(game, row) ? DropExchange::Ready : DropExchange::NotNow, done,
          row.exchange_times_ - done};
}

// Whatever was found, spent or sold changes what one can exchange.
void TellHeld(Game& game) {
  SendMessage(game, MessageCode::CollectedPieces, static_cast<int>(Owned(game, ERewardType_Item, jadePiece)));
  for (const Ref<SDropRankItemData>& row : exchanges.GetAll())
    SendMessage(game, MessageCode::CollectionExchange, StateOf(game, *row));
  TellDropExchanges(game);
}

int Held(Game& game) {
  return static_cast<int>(Owned(game, ERewardType_Item, jadePiece));
}

void TellCollection(Game& game) {
  Run run = RunOf(game, ActivityType_DropRank);
  bool isHeld = IsHeld(game, ActivityType_DropRank);
  std::vector<State> states;
  for (const Ref<SDropRankItemData>& row : exchanges.GetAll()) states.push_back(StateOf(game, *row));
  auto whole = [](double seconds) { return static_cast<std::int64_t>(seconds); };
  // Three moments go out: when collecting begins, when exchanging begins and when all ends. The
  // time left is 0 between runs, though the moments are then those of the next one.
  SendMessage(game, MessageCode::Collection, static_cast<int>(isHeld), IdOf(ActivityType_DropRank),
              whole(run.begin), whole(ExchangesBegin(game)), whole(run.end),
              whole(isHeld ? run.end - game.Now() : 0), jadePiece, Held(game), states);
}

Verb getInfo("getDropRankActivityInfo", [](Game& game, Words&) { TellCollection(game); });

Verb exchange("exchangeDropRankRewards", [](Game& game, Words& words) {
  Ref<SDropRankItemData> row = exchanges.Get(words.Int());
  if (!row || !CanExchange(game, *row)) Refuse();
  // Paid and counted before the reward is given. TellHeld comes last, because spending pieces may
  // close other exchanges too.
  Charge(game, {{ECostType_Item, row->cost_id_, static_cast<double>(row->cost_num_)}});
  ++Log(game)->exchanged[row->guid_ - 1];
  Give(game, RewardsAt(row->rewards_));
  TellHeld(game);
});

void Drop(Game& game, int times) {
  if (!IsHeld(game, ActivityType_DropRank)) return;
  int found = 0;
  // Each battle brings 1 to 3 pieces, 2 on average, which is what the others' most of 100 a day is
  // measured by. Two battles at once bring 2 to 6.
  for (int i = 0; i < times; ++i) found += RandomIntIncl(1, 3);
  Notes::GainBeside(game, {RewardOf({ERewardType_Item, jadePiece, static_cast<double>(found)})});
  // Counts what was found, not what is held, so exchanging or selling pieces doesn't cost a place
  // in the ranking.
  Log(game)->collected += found;
  TellHeld(game);
}
WhenNoted stage(Deed::Stage, &Drop);
// A sale may have taken pieces away, and with them the means for an exchange.
WhenNoted sale(Deed::Sell, [](Game& game, int) {
  if (IsHeld(game, ActivityType_DropRank)) TellHeld(game);
});

During collectionStart(Moment::NewProgram, &TellCollection);

}  // namespace

double Collected(Game& game) {
  return Log(game)->collected;
}
// Measured over the present run's log, so it can be compared with the player's own number above.
double Collected(Game& game, const Person& person) {
  return Others(game, *Log(game))(person);
}

Address getDropRankItem(int guid) {
  return exchanges.At(guid);
}
int getCollectMasterDatas(Slots<Address, 500> datas) {
  // Kept between calls, with one Place for each prize id. A std::map leaves its elements where
  // they are when others are added.
  static std::map<int, Place> places;
  int count = 0;
  for (const Ref<CollectionPrize>& prize : prizes.GetAll()) {
    // Only now, since an update may bring a prize before the item that it names.
    prize->c_info_ = InWords(RewardsAt(prize->rewards)).Replace(" ×", "").Replace("\n", "、");
    datas[count++] = places[prize->id_].Show(prize);
  }
  return count;
}
