// The fashions of the heroes, and what each hero wears.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

struct GeneralFashionBag : Shared {
  Map<int, Ref<GameClient::GeneralFashion>> fashions_ = fashions_.New();
  Map<int, Ref<GameClient::GeneralFashionState>> general_fashion_states_ =
      general_fashion_states_.New();  // by hero
};
