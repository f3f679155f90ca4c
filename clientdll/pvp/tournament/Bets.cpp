// Bets on who will win the tournament.
#include <algorithm>

#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/raise/Conquer.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

namespace {

constexpr int odds[best] = {500, 600, 700, 800, 900, 1000, 1100, 1200};  // each wins about one time in ten

// The strongest, as they were when somebody first asked.
List<std::int64_t> Favourites(Game& game) {
  auto favourites = game.Of<Tournament>()->favourites;
  if (favourites.Count()) return favourites;
  std::vector<std::pair<int, std::int64_t>> people;
  for (const Ref<Person>& person : People()) people.emplace_back(-PowerOf(game, *person), person->id);
  std::partial_sort(people.begin(), people.begin() + best, people.end());
  for (int i = 0; i < best; ++i) favourites.Add(people[i].second);
  return favourites;
}

Verb betInfo("conquerGetBetInfo", [](Game& game, Words&) {
  Ref<Tournament> tournament = TournamentNow(game);
  if (StandOf(game).stage != EConquerStage_Join) {
    return Raise::handleConquerGetBetInfo(game.Client(), EConquerErrorCode_CanNotBet, -1, 0, 0, 0, nullptr);
  }
  NativeHeap memory;
  auto favourites = Favourites(game);
  std::vector<Ref<SConquerBetInfo>> rows;
  for (int i = 0; i < best; ++i) {
    auto row = New<SConquerBetInfo>();
    row->theOdds_ = odds[i];
    row->jackpot_Money_ = tournament->stake / 100 * odds[i];
    row->info_ = KeepNative(Describe<SConquerorInfo>(ProfileOf(game, favourites[i])), memory);
    rows.push_back(row);
  }
  int chosen = tournament->stake ? favourites.IndexOf(tournament->betOn) : -1;
  Raise::handleConquerGetBetInfo(game.Client(), EConquerErrorCode_OK, chosen, stakes[0], stakes[1], best,
                                 rows);
});

Verb betIn("conquerBetIn", [](Game& game, Words& words) {
  int index = words.Int(), type = words.Int();
  Ref<Tournament> tournament = TournamentNow(game);
  bool isKnown = index >= 0 && index < best && (type == 1 || type == 2);
  int result = StandOf(game).stage != EConquerStage_Join || !isKnown ? EConquerErrorCode_CanNotBet
               : tournament->stake                                   ? EConquerErrorCode_AlreadyBet
                                                                     : EConquerErrorCode_OK;
  if (result == EConquerErrorCode_OK) {
    std::vector<Good> price = {{ECostType_Coin, 0, static_cast<double>(stakes[type - 1])}};
    if (CanPay(game, price)) {
      Charge(game, price);
      tournament->stake = stakes[type - 1];
      tournament->odds = odds[index];
      tournament->betOn = Favourites(game)[index];
    } else {
      result = EConquerErrorCode_NotEnoughMoney;
    }
  }
  Raise::handleConquerBetIn(game.Client(), index, type, result);
});

}  // namespace
