// Every: what happens by itself again and again while somebody plays, first after so many seconds. For what
// others do, and for what can change in too many ways to be told of and costs too much to ask in each frame:
//
//   Every weigh(2, [](Game& game) { ... });
#pragma once

#include "clientdll/Luck.h"

struct Every {
  Every(double seconds, void (*what)(Game& game),
        const std::source_location& where = std::source_location::current());

  double seconds;
  Doing doing;
};
