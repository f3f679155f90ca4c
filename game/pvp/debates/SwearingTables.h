// What debates are played with: the cards, the ways in which somebody is angry, the numbers of a debate, and
// its rules in words.
#pragma once

#include <array>

#include "game/battle/tables/FaceMap.h"
#include "game/config/LocalDataMapBase.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNEnum.h"

struct SwearingCardData : Shared {
  int id = 0;
  Text name;
  VNEnum::SwearingCardType type = VNEnum::SwearingCardType::NormalCard;
  VNEnum::RealSwearingCardType realType = VNEnum::RealSwearingCardType::Reason;
  int priority = 0;  // the lower one wins
  int value = 0;     // between cards of the same priority
  Text valueDescription;
  int hpHurt = 0, angryHurt = 0;  // taken from whom it beats
  int hpAdd = 0, angryAdd = 0;    // for who wins with it
  int autoChangeTheme = 0;
  Text attackActionName, hitActionName, attackEffectName, hitEffectName;
  float attackEffectPlayTime = 0, hitEffectPlayTime = 0;  // in seconds
  Text attackSay_0, attackSay_1, attackSay_2, hitSay_0, hitSay_1, hitSay_2;
  Text beginAudioName, attAudioName, hitAudioName;
  FaceMap::FaceType face = FaceMap::FaceType::Default;

  bool IsSkill() const { return type == VNEnum::SwearingCardType::SkillCard; }
  std::array<Text, 3> AttackSays() const { return {attackSay_0, attackSay_1, attackSay_2}; }
  std::array<Text, 3> HitSays() const { return {hitSay_0, hitSay_1, hitSay_2}; }
};

class SwearingCardDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<SwearingCardData> getCard(VNEnum::RealSwearingCardType kind) const;  // the first one, or none

  List<Ref<SwearingCardData>> dataList = dataList.New();
};

// The flags are 1 or 0.
struct SwearingAngryData : Shared {
  int id = 0;
  int lastsRound = 0;
  int hpHurt = 0;
  int forceBlockSkill = 0;  // the other side can't play skill cards
  int forceWin = 0;         // against plain cards
  int needDiscard = 0;      // cards are dealt and played as always
  int canUseAllCard = 0;    // all plain cards are played in one go, and each one hits
  float DoublingFactor = 0;
};

class SwearingAngryDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<SwearingAngryData>> dataList = dataList.New();
};

struct SwearingConfigData : Shared {
  int aiHp = 0;
  int angryMax = 0;
  int tieAngryAdd = 0;  // for both when nobody wins
  List<Text> animations = animations.New();
};

class SwearingConfigDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<SwearingConfigData> data;  // the last row
};

struct SwearingDescriptionData : Shared {
  int id = 0;
  Text toggleName;
  List<Text> descriptions;
  Text iconName;  // "" for a page without a picture
};

class SwearingDescriptionDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<SwearingDescriptionData> getData(int id) const;
  List<Ref<SwearingDescriptionData>> dataList = dataList.New();
};
