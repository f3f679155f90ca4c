// PetItemData: a pet as its screens show it, and the fragments of one. What a record knows is what it read
// last: whoever keeps it refreshes the part that an answer has changed.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/pets/keeping/PetChildSysType.h"

class Terms;
struct PetCommonUpItemData;
struct PetDestinyItemData;
struct PetPropertyItemData;
struct PetStrengthenItemData;

struct PetItemData : Shared {
  using Properties = List<Ref<PetPropertyItemData>>;
  using Destinies = List<Ref<PetDestinyItemData>>;

  PetItemData() = default;
  explicit PetItemData(const Ref<GamePet>& pet);

  // --- Its looks: from an awakening rank on those of a human.
  bool CanBeHuman() const { return beHumanAwakenRank_ > 0; }
  bool IsHuman() const { return CanBeHuman() && awakenRank >= beHumanAwakenRank_; }
  Text GetAtlas() const { return IsHuman() ? humanAtlas : normalAtlas; }
  Text GetIcon() const { return IsHuman() ? humanIcon : normalIcon; }
  Text GetRes() const { return IsHuman() ? humanRes : normalRes; }
  Text GetNameWithQuality() const;
  Text GetCardNameWithQuality() const;  // of the hero that it protects
  Text GetPetSexSprite() const;
  Text GetPetElementSprite() const;

  bool IsLevelMax() const { return level >= levelMax; }
  bool IsStarLevelMax() const { return starLevel >= starLevelMax; }
  bool IsAwakenRankMax() const { return awakenRank >= awakenRankMax; }
  bool MaxByType(PetChildSysType type) const;
  bool IsProtecting() const { return protectCardId > 0; }
  bool IsFollow() const;  // it follows the player

  // --- Reading anew.
  void RefreshProtectCard();
  void RefreshProtectCard(int cardId);
  void RefreshStrengthenNeedList();
  void RefreshStarUpNeedList();
  void RefreshAwakeningNeedList();
  void RefreshPropertyDataList(PetChildSysType type);  // next to each value that after this page's next step
  void RefreshDestinyList();
  void RefreshDataByChildSys(PetChildSysType type);

  Properties GetMainPropertyDataList() const;
  Properties ClonePropertyDataList() const;
  bool IsDestinyHero(int cardId) const;
  Destinies GetActiveDestinyDataList() const;

  // --- What the next step takes, as it was when it was last read.
  Terms TermsOfStar() const;
  Terms TermsOfAwakening() const;
  bool IsFragmentEnough() const;
  bool StrengthenRedTips() const;
  bool StarUpRedTips() const;
  bool HasLevelForStar() const;  // the player
  Text LevelForStarText() const;
  bool AwakeningRedTips() const { return false; }
  bool HasRedTips() const { return StrengthenRedTips() || StarUpRedTips() || AwakeningRedTips(); }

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

  List<int> m_mainPropertyIndexList = List<int>::New();
  Properties m_propertyList = Properties::New();
  Destinies m_destinyList = Destinies::New();
  List<Ref<PetStrengthenItemData>> m_strengthenNeedList = List<Ref<PetStrengthenItemData>>::New();
  List<Ref<PetCommonUpItemData>> m_starUpNeedList = List<Ref<PetCommonUpItemData>>::New();
  List<Ref<PetCommonUpItemData>> m_awakeningNeedList = List<Ref<PetCommonUpItemData>>::New();
};

struct PetFragmentData : Shared {
  PetFragmentData() = default;
  explicit PetFragmentData(const Ref<GameClient::ItemData>& item);

  bool CanSynthesis() const { return count >= needCount; }
  Text GetNameWithQuality() const;
  void RefreshCount();

  std::uint16_t sId = 0;
  int petSid = 0;
  Text atlas, icon, name;
  int count = 0;
  std::uint8_t quality = 0;
  int needCount = 0;
};
