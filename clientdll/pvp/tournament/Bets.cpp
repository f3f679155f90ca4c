// Bets on who will win the tournament.
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Tables.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/raise/Conquer.h"

using namespace GameClient;

namespace {

Table<BetRow> bets("bets", {"level"});

// Those of the level at which somebody first asks stay until the first round.
void Offer(Game& game, Tournament& tournament) {
  // What has been offered stays, so the odds a player saw are those he bets on, even if his level
  // rises in between.
  if (tournament.offered.Count()) return;
  if (tournament.stake) {  // on those of an older account, who paid five to twelve times
    // Gives 500, 600, 700 and so on. The favourites are left alone, because the bet already names
    // one of them.
    for (int i = 0; i < best; ++i) tournament.offered.Add(500 + 100 * i);
    return;
  }
  // Starting with the first row gives an offer even to a player below its level. The last row that
  // fits wins, so the rows must rise by level: with 10, 20 and 40, a player of level 30 gets that
  // of 20.
  Ref<BetRow> offer = bets.GetAll()[0];
  for (const Ref<BetRow>& row : bets.GetAll()) {
    if (row->level <= game.Player()->player_level_) offer = row;
  }
  tournament.favourites.Clear();
  for (int person : offer->people) tournament.favourites.Add(person);
  for (int odds : offer->odds) tournament.offered.Add(odds);
}

Verb betInfo("conquerGetBetInfo", [](Game& game, Words&) {
  // Comes before StandOf, which reads the rounds that this call brings up to date.
  Ref<Tournament> tournament = TournamentNow(game);
  if (StandOf(game).stage != EConquerStage_Join) {
    return Raise::handleConquerGetBetInfo(game.Client(), EConquerErrorCode_CanNotBet, -1, 0, 0, 0, nullptr);
  }
  NativeHeap memory;
  Offer(game, *tournament);
  std::vector<Ref<SConquerBetInfo>> rows;
  for (int i = 0; i < best; ++i) {
    auto row = New<SConquerBetInfo>();
    row->theOdds_ = tournament->offered[i];
    // Odds are in hundredths: a stake of 10000 at 500 shows 50000. Without a bet it shows 0.
    row->jackpot_Money_ = tournament->stake / 100 * tournament->offered[i];
    row->info_ = KeepNative(Describe<SConquerorInfo>(ProfileOf(game, tournament->favourites[i])), memory);
    rows.push_back(row);
  }
  int chosen = tournament->stake ? tournament->favourites.IndexOf(tournament->betOn) : -1;
  Raise::handleConquerGetBetInfo(game.Client(), EConquerErrorCode_OK, chosen, stakes[0], stakes[1], best,
                                 rows);
});

Verb betIn("conquerBetIn", [](Game& game, Words& words) {
  int index = words.Int(), type = words.Int();
  Ref<Tournament> tournament = TournamentNow(game);
  // Both numbers come from the client and serve as indices below, so they are checked first; type
  // 1 means stakes[0] and type 2 stakes[1].
  bool isKnown = index >= 0 && index < best && (type == 1 || type == 2);
  int result = StandOf(game).stage != EConquerStage_Join || !isKnown ? EConquerErrorCode_CanNotBet
               : tournament->stake                                   ? EConquerErrorCode_AlreadyBet
                                                                     : EConquerErrorCode_OK;
  if (result == EConquerErrorCode_OK) {
    std::vector<Good> price = {{ECostType_Coin, 0, static_cast<double>(stakes[type - 1])}};
    if (CanPay(game, price)) {
      Charge(game, price);
      // The client may bet without having asked for the offer, and the lines below read from it.
      Offer(game, *tournament);
      tournament->stake = stakes[type - 1];
      // The odds are kept with the stake, since Close works out the winnings from these two.
      tournament->odds = tournament->offered[index];
      tournament->betOn = tournament->favourites[index];
    } else {
      result = EConquerErrorCode_NotEnoughMoney;
    }
  }
  Raise::handleConquerBetIn(game.Client(), index, type, result);
});

}  // namespace
