// What the lobby asks of features that the offline game doesn't play: they are closed.
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"

namespace {

Verb godCard("getGodCardActState",
             [](Game& game, Words&) { Raise::handlePlayerGodCardActStateClose(game.Client()); });

// The player asks by a button in the lobby; the client asks with a 0, on each arrival there.
void TellItIsClosed(Game&, Words& words) {
  if (words.IntOr(1)) Refuse("今は開かれていません");
}
Verb fortuneCat("requestFortuneCat", &TellItIsClosed);
Verb treasure("requestSnatchInfo", &TellItIsClosed);
Verb groupPurchase("getGroupPurchaseInfo", &TellItIsClosed);

}  // namespace
