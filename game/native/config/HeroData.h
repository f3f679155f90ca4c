// Rows and figures about heroes, their skills, equipment and the star chart. RowWords.h tells how the list
// reads.
#pragma once

#include "abi/KnownRows.h"
#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/hero.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/HeroData.inc"

// Skill levels as players see them begin at 1; 255 is the highest.
Ref<SSkillData> getSkillData(int skill_id, int skill_show_level);
Ref<SSkillData> getSkillDataByRawId(int skill_raw_id, int level);
Ref<SUniqueSkillCsvData> getSUniqueSkillCsvData(int raw_skill, int level);

constexpr std::array<std::uint16_t, 4> getCardExpItems() {
  return {LOWER_EXP_DAN, MID_EXP_DAN, ADVANCED_EXP_DAN, SUPER_EXP_DAN};
}

// What the rebirth of a hero costs and gives back; false when it can't be.
struct CardRebornCost {
  int coin = 0, baseMoney = 0, levelMoney = 0;
  float rewardRate = 0;
  List<Ref<PlayerReward>> costs, rewards;
};
bool getCardRebornBaseCostData(int card_sid, int reborn_type, std::uint8_t equip_begin,
                               std::uint8_t equip_end, CardRebornCost& cost);

}  // namespace GameClient
