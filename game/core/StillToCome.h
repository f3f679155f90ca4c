// For windows and systems that the player asks for and that aren't built yet: as NotBuilt, and the player is
// told as well.
#pragma once

#include "engine/base/Error.h"

Nothing StillToCome(std::string_view operation);
