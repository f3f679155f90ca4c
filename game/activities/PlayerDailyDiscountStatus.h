// How the player stands in the daily discounts.
#pragma once

#include "engine/base/Ref.h"

struct PlayerDailyDiscountStatus : Shared {};
