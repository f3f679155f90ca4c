// The player's war souls by their id, and the resonance that they have reached together.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

struct WarSoulBag : Shared {
  int strengthen_resonance_id_ = 0;
  int star_resonance_id_ = 0;
  Map<int, Ref<GameClient::playerWarSoul>> all_war_soul_ = all_war_soul_.New();
};
