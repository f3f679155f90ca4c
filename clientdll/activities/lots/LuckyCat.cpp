// The lucky cat: gives more diamonds than it takes, a few times a run.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/LuckyCat.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/LuckyCat.inc"

using namespace GameClient;

namespace {

// Offers numbered draws, each of which costs diamonds and gives a random number of them back. Its
// state is the list won in CatLog, one entry per draw, so the length tells which row of the table
// comes next. requestFortuneCat answers with the summary, the details or a draw, and TellCat
// builds the first two.
Table<CatRow> catDraws("lucky-cat", {"draw"});
const LogOf<CatLog> Drawing(ActivityType_FortuneCat, owesNothing);

void TellCat(Game& game, bool withDetails) {
  bool isHeld = IsHeld(game, ActivityType_FortuneCat);
  Run run = RunOf(game, ActivityType_FortuneCat);
  std::int64_t begin = Whole(run.begin), end = Whole(run.end), now = Whole(game.Now());
  if (!withDetails) return SendMessage(game, MessageCode::LuckyCatTimes, isHeld, 0, begin, end, now);
  auto won = Drawing(game)->won;
  std::vector<int> record;
  for (int diamonds : won) record.push_back(diamonds);
  std::vector<std::tuple<int, int, int, int, int>> draws;
  for (const Ref<CatRow>& row : catDraws.GetAll()) {
    draws.emplace_back(row->draw, row->cost, row->least, row->most, row->vip);
  }
  SendMessage(game, MessageCode::LuckyCat, isHeld, 0, begin, end, now, static_cast<int>(record.size()) + 1,
              record, draws);
}

Verb requestFortuneCat("requestFortuneCat", [](Game& game, Words& words) {
  enum Request { Summary, Details, Draw };
  int request = words.IntOr(Details);
  // The summary is given also when nothing is held, since it tells just that.
  if (request == Summary) return TellCat(game, false);
  if (!IsHeld(game, ActivityType_FortuneCat)) Refuse("今は開かれていません");
  if (request == Details) return TellCat(game, true);
  auto won = Drawing(game)->won;
  // Rows are numbered from 1, so after two draws this is the third; null means that all draws are
  // used up.
  Ref<CatRow> row = catDraws.Get(won.Count() + 1);
  // The number sent must be the next one: a request for draw 3 that arrives twice pays once and is
  // then refused.
  if (words.Int() != won.Count() + 1 || !row || game.Player()->player_vip_level_ < row->vip) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->cost)}});
  // Both ends can come up.
  int diamonds = RandomIntIncl(row->least, row->most);
  won.Add(diamonds);
  Give(game, {ERewardType_Money, 0, static_cast<double>(diamonds)});
  SendMessage(game, MessageCode::LuckyCatDraw, ActivityResult::Done, 0, row->draw, diamonds);
});

During catStart(Moment::NewProgram, [](Game& game) { TellCat(game, false); });  // its button in the lobby

}  // namespace
