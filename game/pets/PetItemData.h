// A pet as its screens show it, and the fragments of one.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

// Declared by name only, since this header just holds references to them; code that reads their
// fields must include their own definitions.
struct GamePet;
struct PetCommonUpItemData;
struct PetDestinyItemData;
struct PetPropertyItemData;
struct PetStrengthenItemData;

// A plain record whose state is worked out from the fields at each call. Nothing is cached, so a
// changed rank or level shows in the next answer.
struct PetItemData : Shared {
  PetItemData() = default;
  explicit PetItemData(const Ref<GamePet>&) { NotBuilt("PetItemData"); }

  bool CanBeHuman() const { return beHumanAwakenRank_ > 0; }
  // With beHumanAwakenRank_ at 3, rank 2 is still normal and rank 3 human. CanBeHuman is needed
  // because a limit of 0 would otherwise make a pet of rank 0 human.
  bool IsHuman() const { return CanBeHuman() && awakenRank >= beHumanAwakenRank_; }
  // The atlas, icon and model hang on the same test, so the three change form together.
  Text GetAtlas() const { return IsHuman() ? humanAtlas : normalAtlas; }
  Text GetIcon() const { return IsHuman() ? humanIcon : normalIcon; }
  Text GetRes() const { return IsHuman() ? humanRes : normalRes; }
  // Compares with levelMax and not with levelLimit. In a record not yet filled both sides are 0,
  // so this and the two checks below answer true.
  bool IsLevelMax() const { return level >= levelMax; }
  bool IsStarLevelMax() const { return starLevel >= starLevelMax; }
  bool IsAwakenRankMax() const { return awakenRank >= awakenRankMax; }
  bool IsProtecting() const { return protectCardId > 0; }
  Text GetNameWithQuality() const;
  List<Ref<PetPropertyItemData>> GetMainPropertyDataList() {
    return NotBuilt("PetItemData::GetMainPropertyDataList");
  }

  int pid = 0, sid = 0, fragmentId = 0;
  Text normalAtlas, normalIcon, normalRes;
  Text humanAtlas, humanIcon, humanRes;
  Text name;
  int level = 0, levelMax = 0;
  int levelLimit = 0;  // the player's own level
  std::uint8_t quality = 0;
  int starLevel = 0, starLevelMax = 0, starUpPlayerLevelLimit = 0;
  int awakenRank = 0, awakenRankMax = 0;
  int beHumanAwakenRank_ = 0;  // 0 or less: never
  int protectCardId = 0;       // the hero it protects; 0 or less: none
  std::uint8_t cardQuality = 0;
  Text cardAtlas, cardIcon, cardName;
  std::uint8_t petSex = 0;
  int petElement = 0;
  Text desc;
  int fightNum = 0;
  float curExp = 0, needExp = 0;
  int decompositionNum = 0, starUpNeedCoin = 0, awakeningNeedCoin = 0;
  GameClient::EPetType type = GameClient::EPetType(0);

  // Each record makes its own lists, which start empty and not null, so they can be walked or
  // added to at once.
  List<int> m_mainPropertyIndexList = List<int>::New();
  List<Ref<PetPropertyItemData>> m_propertyList = List<Ref<PetPropertyItemData>>::New();
  List<Ref<PetDestinyItemData>> m_destinyList = List<Ref<PetDestinyItemData>>::New();
  List<Ref<PetStrengthenItemData>> m_strengthenNeedList = List<Ref<PetStrengthenItemData>>::New();
  List<Ref<PetCommonUpItemData>> m_starUpNeedList = List<Ref<PetCommonUpItemData>>::New();
  List<Ref<PetCommonUpItemData>> m_awakeningNeedList = List<Ref<PetCommonUpItemData>>::New();
};

struct PetFragmentData : Shared {
  // The exact number is enough: of 20 needed, 19 fail and 20 pass. With needCount still 0 it is
  // true even without fragments.
  bool CanSynthesis() const { return count >= needCount; }
  Text GetNameWithQuality() const;

  std::uint16_t sId = 0;
  int petSid = 0;
  Text atlas, icon, name;
  int count = 0;
  std::uint8_t quality = 0;
  int needCount = 0;
};
