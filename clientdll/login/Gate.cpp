// Commands that set the scene for a login: "full 3" lets three others go first, "refuse 1" turns away whoever
// comes next, "kick 9" ends the connection, for the reason of that number.
#include "abi/LoginResults.h"
#include "clientdll/Game.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Login.h"

#include "clientdll/Commands.h"
#include "clientdll/login/Gate.h"

namespace {

constexpr double secondsForEach = 2;
int before = 0, refusals = 0;  // for the next login, whichever client asks for it

// One who waits, as long as the client stays.
struct Waiting : Shared {
  void (*enter)(Game& game, const Text& account) = nullptr;
  Text account;
  int place = 0;
  double seconds = 0;  // until the next one goes in
};

Verb full("full", [](Game&, Words& words) { before = words.Int(); });
Verb refuse("refuse", [](Game&, Words& words) { refusals = words.Int(); });
Verb kick("kick", [](Game& game, Words& words) {
  Raise::handleClientClose(game.Client(), static_cast<std::uint8_t>(words.IntOr(0)));
});

During moveUp(Moment::Idle, [](Game& game) {
  auto waiting = game.Of<Waiting>();
  if (!waiting->enter || (waiting->seconds -= game.Elapsed()) > 0) return;
  waiting->seconds = secondsForEach;
  if (--waiting->place > 0) return Raise::handleLoginQueueInfo(game.Client(), waiting->place);
  std::exchange(waiting->enter, nullptr)(game, Text(waiting->account));
});

}  // namespace

void TurnAway(Game& game) {
  Raise::handlePlayerLogin(game.Client(), LoginResult::Refused);
}

void AtTheGate(Game& game, void (*enter)(Game& game, const Text& account), const Text& account) {
  if (refusals > 0) {
    --refusals;
    return TurnAway(game);
  }
  if (before <= 0) return enter(game, account);
  auto waiting = game.Of<Waiting>();
  waiting->enter = enter;
  waiting->account = account;
  waiting->place = std::exchange(before, 0);
  waiting->seconds = secondsForEach;
  Raise::handleLoginQueueInfo(game.Client(), waiting->place);
}
