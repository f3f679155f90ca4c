// What the lobby asks of features that the offline game doesn't play: they are closed.
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"

namespace {

Verb godCard("getGodCardActState",
             [](Game& game, Words&) { Raise::handlePlayerGodCardActStateClose(game.Client()); });
Verb chargeSign("chargeSignStatus",
                [](Game& game, Words&) { Raise::handleChargeSignStatus(game.Client(), 0, 0, 0, {}, 0); });

// The player asks by a button in the lobby; the client asks with a 0, on each arrival there.
void TellItIsClosed(Game&, Words& words) {
  if (words.IntOr(1)) Refuse("今は開かれていません");
}
Verb fortuneCat("requestFortuneCat", &TellItIsClosed);
Verb treasure("requestSnatchInfo", &TellItIsClosed);
Verb groupPurchase("getGroupPurchaseInfo", &TellItIsClosed);

Verb onlineReward("onlineGetStatus", [](Game& game, Words&) {
  Raise::handleBeginOnlineRewardStatus(game.Client(), 0, 0);
  Raise::handleEndOnlineRewardStatus(game.Client());
});

}  // namespace
