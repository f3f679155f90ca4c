// The fashions of the heroes, and what each hero wears.
#pragma once

#include "engine/base/Map.h"

namespace GameClient {
struct GeneralFashion;
struct GeneralFashionState;
}  // namespace GameClient

struct GeneralFashionBag : Shared {
  Map<int, Ref<GameClient::GeneralFashion>> fashions_ = fashions_.New();
  Map<int, Ref<GameClient::GeneralFashionState>> general_fashion_states_ =
      general_fashion_states_.New();  // by hero
};
