// What the player's best heroes lack: equipment for their next rank with all that it is made of, and the
// things that their equipment takes to grow.
#pragma once

#include "engine/base/List.h"

List<int> GetCardNeedItemList(int heroes, int shopType);
