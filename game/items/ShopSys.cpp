/*
 * Turns the type of a shop into the name shown for it, through a table of text numbers.
 */
#include "game/items/ShopSys.h"

#include "abi/ItemEnums.h"
#include "engine/base/Map.h"
#include "game/ui/Say.h"

using namespace GameClient;

Text ShopSys::GetShopName(int shopType) {
  // Built on the first call and kept. A type that isn't listed never reaches the lookup, so a new
  // shop needs an entry here to have a name.
  static const Map<int, int> m_shopTypeDic = {{EShopType_Common, 3024},     {EShopType_Mystic, 3025},
                                              {EShopType_Money, 3026},      {EShopType_Challege, 3027},
                                              {EShopType_Expedition, 3028}, {EShopType_Pvp, 3029},
                                              {EShopType_Family, 3030},     {EShopType_TreasureSys, 3031},
                                              {EShopType_Merit, 10544},     {EShopType_CrossMerit, 10561}};
  return m_shopTypeDic.Contains(shopType) ? Lang(m_shopTypeDic[shopType]) : "";
}
