// PetCommonItemUIBaseData: what the cells of the pets' screens show.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Text.h"
#include "game/heroes/destiny/CardDestinyData.h"

struct PetFragmentData;
struct PetItemData;

struct PetCommonItemUIBaseData : Shared {
  PetCommonItemUIBaseData() = default;
  explicit PetCommonItemUIBaseData(const Ref<PetItemData>& pet);
  // A kind of pet in the form of an awakening rank, grey below 0; or a hero, grey while it isn't owned.
  PetCommonItemUIBaseData(GameClient::ERewardType type, int sId, int awakenRank = 0);

  GameClient::ERewardType type = GameClient::ERewardType(0);
  int sId = 0;
  bool isGray = false, isCardDebris = false;
  Text atlasName, iconName;
  std::uint8_t quality = 0;
  std::uint8_t qualityType = 0;  // of the frame: 0 an item's or a pet's, 1 a hero's
};

struct PetCommonItemData : PetCommonItemUIBaseData {
  PetCommonItemData() = default;
  explicit PetCommonItemData(const Ref<PetItemData>& pet);
  explicit PetCommonItemData(const Ref<PetFragmentData>& fragment);

  bool cornerShow = false, protectionShow = false, destinyShow = false, levelShow = false;
  Text name, level;
};

// What a step of growth takes.
struct PetCommonUpItemData : PetCommonItemUIBaseData {
  PetCommonUpItemData() = default;
  explicit PetCommonUpItemData(std::uint16_t itemSid, int needCount = 0);

  bool IsEnough() const { return count >= needCount; }

  int count = 0, needCount = 0;
  bool showCorner = false;
};

struct PetStrengthenItemData : PetCommonItemUIBaseData {
  int count = 0;
  Text name;
};

struct PetPropertyItemData : Shared {
  int propIndex = 0;
  Text icon, name;
  double value = 0, nextVaule = 0;  // the second after the next step
};

struct PetDestinyItemData : Shared {
  Text GetNameWithColor() const { return destinyData->GetNameWithColor(realLeve); }
  Text GetRealDesc() const { return destinyData->GetRealDesc(realLeve); }

  int realLeve = 0;
  Ref<CardDestinyData> destinyData = New<CardDestinyData>();
};
