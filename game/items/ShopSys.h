// The shops.
#pragma once

#include "game/core/UnbuiltSys.h"

class ShopSys : public UnbuiltSys {
 public:
  ShopSys() : UnbuiltSys(ESubSys::Shop) {}
  static bool CheckShopRedTips(std::uint8_t /*shopType*/) { return NotBuilt("ShopSys::CheckShopRedTips"); }
  static bool CheckRedTips() { return NotBuilt("ShopSys::CheckRedTips"); }  // of any shop
  static Text GetShopName(int shopType);                                    // "" for one without a name
};
