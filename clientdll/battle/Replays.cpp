#include "clientdll/battle/Replays.h"

#include <map>

#include "abi/PlayerRecords.h"
#include "clientdll/Exports.h"
#include "engine/base/Enlist.h"

using namespace GameClient;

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
  kind->second(game, words);
});

namespace {

struct Shown : Shared {
  std::array<Text, 2> players;  // of the last one
};

}  // namespace

Notes& ShowAgain(Game& game, const BattlePlan& plan, const Text& own, const Text& others) {
  game.Of<Shown>()->players = {own, others};
  return ShowFilm(game, plan);
}

Address getPvpPlayersReplay(int local_client_id, int side) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    static std::array<Place, 2> places;
    if (side < 0 || side > 1) return 0;
    auto player = New<SGamePlayer>();
    player->playerName_ = game.Of<Shown>()->players[side];
    return player->playerName_.IsEmpty() ? 0 : places[side].Show(player);
  });
}
