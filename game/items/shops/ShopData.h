// What the shop's screen shows, and what it asks for.
#pragma once

#include "abi/ItemEnums.h"
#include "game/ui/widgets/ItemNormalData.h"

// A shop as the native library numbers it.
inline std::uint8_t ShopKey(int shopType) {
  return static_cast<std::uint8_t>(shopType);
}

struct ShopTypeData : Shared {  // a tab
  GameClient::EShopType ShopType = GameClient::EShopType_Common;
  Text ShopName = "";
  bool Select = false, ShowRed = false;
  bool bShowDiscount = false;  // some purchases are still cheaper
};

struct ShopBasicData : Shared {
  bool ShowMoney = false, ShowRefreshTime = true, ShowCloseTime = false, ShowRefreshBtn = true;
  Text ShopName, CostSpriteName, RefreshTimeStr;
  std::int64_t HadMoney = 0;
  Ref<Atlas> CostAtlas;
};

struct ContentItemData : Shared {  // a good
  int m_guid = 0;
  Text m_gridItemName, m_moenySpriteName;
  Text m_moneyCount;      // the price, red when it can't be paid
  int m_priceBefore = 0;  // where it is lowered, else 0
  Ref<Atlas> m_moenyAtlas;
  bool m_bSellout = false, m_isLimited = false, m_isNeed = false, m_isHot = false;
  Text m_leftCount = "";
  Ref<::ItemNormalData> NormalData;
};

// While an activity lowers a shop's prices, for so many purchases.
struct ShopDiscount {
  static ShopDiscount Of(int shopType);
  bool IsLeft() const { return allowed - used >= 1; }
  int Lower(int price) const;  // rounded down

  int factor = 10;  // in tenths
  int allowed = 0, used = 0;
};
