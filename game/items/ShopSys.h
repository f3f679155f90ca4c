// The shops.
#pragma once

#include "game/core/UnbuiltSys.h"

class ShopSys : public UnbuiltSys {
 public:
  ShopSys() : UnbuiltSys(ESubSys::Shop) {}
  static Text GetShopName(int shopType);  // "" for one without a name
};
