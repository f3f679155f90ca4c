// What the lobby asks of features that the offline game doesn't play: they are closed.
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"

namespace {

Verb godCard("getGodCardActState",
             [](Game& game, Words&) { Raise::handlePlayerGodCardActStateClose(game.Client()); });


}  // namespace
