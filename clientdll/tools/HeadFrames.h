// The frames of heads that one gets as items.
#pragma once

class Game;

bool HasHeadFrame(Game& game, int item);  // another one would be of no use
