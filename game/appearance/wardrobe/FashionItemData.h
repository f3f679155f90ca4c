// FashionItemData: clothes or wings as the wardrobe shows them: owned ones, offers of the shop, or a mere
// row. All texts are ready; whoever changes a garment makes its record anew.
#pragma once

#include "abi/AppearanceEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "game/appearance/wardrobe/FashionPropertyData.h"

struct AppearanceItem;
struct PlayerFashion;
struct PlayerWings;

ENUM(PlayerFashionType, std::int32_t, Clothes = 0, Wing = 1)

struct FashionEffectData : Shared {
  int EffectId = 0, Order = 0, Quality = 0;
  Text Effect;
};

struct FashionItemData : Shared {
  FashionItemData(int itemId, PlayerFashionType type);
  explicit FashionItemData(const Ref<PlayerFashion>& owned);
  explicit FashionItemData(const Ref<PlayerWings>& owned);
  FashionItemData(const Ref<GameClient::SAppearanceShop>& offer, PlayerFashionType type);

  Ref<GameClient::PlayerReward> GetReward(int count) const;
  bool IsBought() const { return LockedType == GameClient::EDisplayGetType_Buy; }

  int Id = 0;                                      // of an owned one, or of the offer
  int ItemId = 0;                                  // its row
  Map<int, int> CostDatas = Map<int, int>::New();  // by EBuyType
  PlayerFashionType Type = PlayerFashionType::Clothes;
  Text Name, Atlas, Icon, Destript;
  int Quality = 0, SellMoney = 0, Level = 0, LockedType = 0;
  int Days = 0;  // for how many it is lent; 0: for good
  bool Color = false, Equip = false, IsShow = false;
  std::uint8_t Source = 0;
  std::int64_t Time = 0;  // of an owned one: when it is gone, or -1
  List<Ref<FashionPropertyData>> PropertyDatas = List<Ref<FashionPropertyData>>::New();
  List<int> PropertyIds = List<int>::New();  // of the lines above
  List<Ref<FashionEffectData>> EffectDatas = List<Ref<FashionEffectData>>::New();
  Text BuffProperty;  // how much of it the other heroes gain

 private:
  void Take(const AppearanceItem& owned);
  void AddProperty(int index, double value);
  void AddEffect(const GameClient::SAppearaceEffects& row, int effect, int order, const Text& text);
};
