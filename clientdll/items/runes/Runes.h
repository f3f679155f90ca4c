// What the runes that heroes wear are worth, for the rankings, and those that other players show in the chat.
#pragma once

#include "engine/base/Text.h"

class Game;

double PowerByRunes(Game& game);
void ShowRune(Game& game, const Text& player);  // a good one
