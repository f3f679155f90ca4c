#include "clientdll/battle/Replays.h"

#include <map>

#include "engine/base/Enlist.h"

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
