// What the GM console can ask for: "gm test_rune 20". A feature brings its own; the case of the word doesn't
// matter.
#pragma once

#include "clientdll/Commands.h"

struct GmCommand {
  using Play = void (*)(Game& game, Words& words);
  GmCommand(const char* name, Play play);
};
