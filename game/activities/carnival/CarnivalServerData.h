// CarnivalServerData: a task of the carnival, as the server tells of it.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Ref.h"

struct CarnivalServerData : Shared {
  int id = 0;
  int progress = 0;
  GameClient::ECarnivalTaskStatus state = GameClient::ECarnivalTaskStatus_None;
  int point = 0;
};
