// Lucky days: eight cards, of which one may be turned over a day. Wherever it lies, chance decides what is on
// it.
#include <algorithm>

#include "abi/ActivityEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/lots/Prizes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Competition.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/LuckyDay.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/LuckyDay.inc"

using namespace GameClient;

namespace {

// Lets the player turn one card a day in whichever of two activities is held. Both use LuckLog,
// tied to the run by DayHeld: shown says which prize lies at which place, drawn lists the prizes
// won in order, and day blocks a second draw. The prize is picked only at the draw and then
// swapped to the place that was named.
constexpr ActivityType types[] = {ActivityType_LuckyDay1, ActivityType_LuckyDay2};

Prizes prizes("lucky-day");

// Only one of both days is held at a time.
Run DayHeld(Game& game) {
  return RunOf(game, types[IsHeld(game, types[0]) ? 0 : 1]);
}
const LogOf<LuckLog> logs(&DayHeld, owesNothing);
Ref<LuckLog> LuckOf(Game& game) {
  auto log = logs(game);
  // Fills a new log with 0, 1, 2 and so on, and appends the numbers of prizes that were added
  // later.
  for (int i = log->shown.Count(); i < prizes.Count(); ++i) log->shown.Add(i);
  return log;
}

void TellOpen(Game& game, ActivityType type) {
  Raise::handleSetLuckActivityOpenFlag(game.Client(), type, IsHeld(game, type));
}
Verb getStatus("requestLuckStatus",
               [](Game& game, Words& words) { TellOpen(game, static_cast<ActivityType>(words.Int())); });
Verb show("showLuck", [](Game& game, Words&) { Raise::handleRefreshLuckActivity(game.Client()); });

Verb drawLuck("getLuckReward", [](Game& game, Words& words) {
  int place = words.Int();
  auto type = static_cast<ActivityType>(words.Int());
  // The type comes from the client and must be one of the two, since some other activity may be
  // held as well.
  if (std::find(std::begin(types), std::end(types), type) == std::end(types) || !IsHeld(game, type)) Refuse();
  auto log = LuckOf(game);
  if (place < 0 || place >= log->shown.Count() || log->day == game.Today()) Refuse();
  if (log->drawn.Count() >= prizes.Count()) Refuse();  // an update may have made them fewer
  // From a prize already won the loop steps on to the next, and past the end to 0: with eight
  // prizes, and 6 and 7 won, a 6 becomes 0. The check above leaves one to find, or this wouldn't
  // end.
  int won = prizes.Pick();
  while (log->drawn.Contains(won)) won = (won + 1) % prizes.Count();
  // Trading places keeps each prize in shown once: if 5 is won at place 2, the former prize of
  // place 2 goes where 5 was.
  int from = log->shown.FindIndex([=](int id) { return id == won; });
  std::swap(log->shown[from], log->shown[place]);
  log->drawn.Add(won);
  log->day = game.Today();
  Give(game, {prizes[won]});
  Raise::handleRefreshLuckActivity(game.Client());
});

During luckStart(Moment::NewProgram, [](Game& game) {
  for (ActivityType type : types) TellOpen(game, type);
});

}  // namespace

int getSerialLuckActInfo(int local_client_id, int act_type, std::uint8_t& is_open, std::uint8_t& get_flag,
                         std::uint8_t& cur_step, Slots<int, 8> drop_order, Slots<int, 8> show_list) {
  // Set before Ask, so that they are 0 also when nothing is held.
  is_open = get_flag = cur_step = 0;
  return Ask(local_client_id, [&](Game& game) {
    auto type = static_cast<ActivityType>(act_type);
    if (!IsHeld(game, type)) return 0;
    auto log = LuckOf(game);
    is_open = 1;
    get_flag = log->day == game.Today();
    cur_step = static_cast<std::uint8_t>(log->drawn.Count());
    for (int i = 0; i < log->drawn.Count(); ++i) drop_order[i] = log->drawn[i];
    for (int i = 0; i < log->shown.Count(); ++i) show_list[i] = log->shown[i];
    return 1;
  });
}
Address getLuckRewardInfo(int, int, int drop_id) {
  return prizes.At(drop_id);
}
