// How a pet appears beside its player.
#pragma once

#include "engine/base/Text.h"

struct PetCharacterInfo : Shared {
  Text resName, name;
  bool showName = false;
};
