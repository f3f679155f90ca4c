// How a pet appears beside its player.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct PetCharacterInfo : Shared {
  Text resName;  // its model, and behind a bar its material
  Text name;
  bool showName = false;
};
