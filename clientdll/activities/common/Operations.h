// What activities are asked to do by one command for all, "commerceAct_singleoperate {type} {operation} ...":
//
//   Operations selectGive(ActivityType_SelectGive, [](Game& game, int operation, Words& words) { ... });
#pragma once

#include "abi/EnumNames.h"
#include "clientdll/Commands.h"

struct Operations {
  Operations(GameClient::ActivityType type, void (*play)(Game& game, int operation, Words& words));
};
