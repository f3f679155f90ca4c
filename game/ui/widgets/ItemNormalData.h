// What an item icon shows, whatever it stands for: an item, a currency, a hero, a pet, fashion. PubMethod's
// Items.h makes it from rewards, items and costs.
#pragma once

#include "engine/base/Math.h"
#include "engine/ui/Atlas.h"

struct ItemNormalData : Shared {
  // A new record that looks the same; prices and stars stay behind.
  static Ref<ItemNormalData> CopyOf(const Ref<ItemNormalData>& other);

  int ItemId = 0;       // the row's number; in the bag the stack's
  int RewardType = -1;  // GameClient::ERewardType
  int Costype = -1;     // GameClient::ECostType, for a price
  Text QualityBgName;   // "" for no frame
  Ref<Atlas> UseAtlas;  // none keeps the icon's own
  Text ItemIcon;
  int ItemCount = 0;
  bool IsDebris = false;  // shows the corner mark
  Text DebrisIcon;
  Text ItemName;                   // "" for none
  Color QualityColor{0, 0, 0, 0};  // of the name; clear keeps the label's own
  Text BgSprite;
  int cost_money = 0;  // what it costs in diamonds
  Text m_starIcon;     // a hero's stars
  int m_starIconCount = 0;
  Ref<Atlas> m_leftNumAtlas;  // the small mark at its corner
  Text m_leftNumSprit;
  int ItemSid = 0;  // of a stack in the bag
};
