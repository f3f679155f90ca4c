/*
 * Finds and shows old battles by their kind, and tells the client who fights in them. Each Replay
 * object enters its function in Kinds(), the command looks it up there, and such a function hands
 * its plan to ShowAgain. The names set there are what getPvpPlayersReplay later reads from the
 * current plan.
 */
#include "clientdll/battle/Replays.h"

#include <map>

#include "abi/PlayerRecords.h"
#include "clientdll/Exports.h"
#include "clientdll/social/players/People.h"
#include "engine/base/Enlist.h"

using namespace GameClient;

// Made on first use, so static Replay objects in other sources can enlist in whatever order they
// are constructed.
static auto& Kinds() {
  static auto* kinds = new std::map<int, void (*)(Game & game, Words & words)>;
  return *kinds;
}

Replay::Replay(int kind, void (*show)(Game& game, Words& words)) {
  Enlist(Kinds(), "battles shown again", kind, show);
}

static Verb replay("requestBattleReplay", [](Game& game, Words& words) {
  auto kind = Kinds().find(words.Int());
  if (kind == Kinds().end()) Refuse("この対戦の記録はもうありません");
  // The kind has been taken from the words already; the function reads what follows it.
  kind->second(game, words);
});

Notes& ShowAgain(Game& game, BattlePlan plan, const Text& own, const Text& others) {
  plan.players = {own, others};
  return ShowFilm(game, plan);
}

// Nobody where no other player is fought.
static Text NameOfSide(Game& game, int side) {
  // The first name decides for both sides: if it is empty, the rival of the plan is looked up,
  // even where the second is set.
  const BattlePlan& plan = PlanOf(game);
  if (!plan.players[0].IsEmpty()) return plan.players[side];
  Ref<Person> rival = PersonOf(plan.rival);
  return !rival ? Text("") : side == 0 ? game.Player()->playerName_ : rival->name;
}

Address getPvpPlayersReplay(int local_client_id, int side) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    static std::array<Place, 2> places;
    if (side < 0 || side > 1) return 0;
    auto player = New<SGamePlayer>();
    player->playerName_ = NameOfSide(game, side);
    if (Ref<Person> person = PersonOf(player->playerName_)) player->headIcon_id_ = HeadOf(game, *person);
    return player->playerName_.IsEmpty() ? 0 : places[side].Show(player);
  });
}
