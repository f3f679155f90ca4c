// The small windows that count as systems: what leads to a system can lead to them, and the server can close them.
#pragma once

#include "engine/base/Enum.h"

ENUM(ESysTypeDialog, std::int32_t, MoneyToCoin = 1, PowerPoint = 7, Coloring = 9, PointLottery = 11,
     Family = 12, TeamPveEnterDialog = 13, WelfareEnterDialog = 14, FamilyDonate = 15, None = 16)
