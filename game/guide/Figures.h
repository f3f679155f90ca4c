// Texts that explain rules name their figures, and the rules fill them in, so that both always say the same:
// "{DonationsOfDay}" is one that the native library knows by this name, "{ELimitSystemType_Rune}" the level
// at which that opens.
#pragma once

#include "engine/base/Text.h"

Text WithFigures(const Text& text);
