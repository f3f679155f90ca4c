// The tables that all features of the offline game share. Each is a file of that name in content/sharedata/.
#pragma once

#include <map>
#include <set>

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Tables.h"

// Whom a skill reaches besides its target.
ENUM(SkillReach, int, One, Row, Column, All)

#include "engine/base/RecordStructs.h"

#include "clientdll/Rows.inc"

extern Table<GameClient::SPlayerExpData> levels;
extern Table<GameClient::SLimitSystemData> systems;       // from when on features are open
extern Table<GameClient::ActiveOpenAtCell> openingHours;  // of activities
extern Table<VipRow> vip;                                 // by level and function

extern Table<HeroRow> heroes;
extern Table<GameClient::SAttributeField> heroAttributes;  // by hero and star
extern Table<GameClient::SCardExpData> heroLevels;
extern Table<GameClient::SCardStarData> heroStars;
extern Table<GameClient::SOfficialRankData> ranks;  // what the next rank takes
extern Table<GameClient::SOfficialRankUp> rankUps;
extern Table<GameClient::SOfficialRankProp> rankProps;  // what a rank gives
extern Table<SkillRow> skills;
extern Table<SkillLevelRow> skillLevels;  // by slot and level
extern Table<GameClient::SItemData> items;

extern Table<GameClient::SSceneData> scenes;
extern Table<StageRow> stages;

extern Table<ValueRow> values;
int Figure(const char* name);  // of the table of values, whole
extern Table<WordRow> words;

// What brings items besides stages, told by the features whose tables know it: of each item the systems where
// it can be had (ELimitSystemType).
struct ItemSource {
  struct Systems : std::map<int, std::set<int>> {
    void Add(int system, const List<Ref<GameClient::PlayerReward>>& rewards);  // the items among them
  };
  explicit ItemSource(void (*tell)(Systems& systemsOf));
};

// What a skill's description shows at a level from 0.
double SkillPower(const Ref<SkillRow>& skill, int level);
