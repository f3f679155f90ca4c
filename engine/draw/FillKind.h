// How a part of an image is shown: from the left, from the bottom, or clockwise from the top.
#pragma once

#include "engine/base/Enum.h"

ENUM(FillKind, std::int32_t, Horizontal = 0, Vertical = 1, Radial = 2)
