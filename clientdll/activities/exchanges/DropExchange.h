// The exchange of what enemies drop during the collection.
#pragma once

class Game;

void TellDropExchanges(Game& game);  // again whenever the player has more or less of it
