/*
 * Looks up skills and the cost of a hero's rebirth in the native library. Skill levels as shown
 * are first turned into native ones by NativeLevel, except for unique skills, whose level is
 * passed on unchanged. The rebirth call fills flat arrays of numbers, which RewardsFrom cuts into
 * rewards by a given step and layout.
 */
#include "game/native/config/HeroData.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Hero.h"

namespace GameClient {

#include "game/native/config/HeroData.inc"

namespace {

constexpr int highest = 255;

// One that isn't learned yet has the level 0, and is shown as it will begin.
std::uint8_t NativeLevel(int shown) {
  // 0 and 1 both become 0, 2 becomes 1 and 254 becomes 253, but 255 stays 255.
  return static_cast<std::uint8_t>(shown < highest ? std::max(shown, 1) - 1 : shown);
}

// `step` is the length of one group, and type, id and count are positions within it; a negative
// type makes each reward an item. The first number of a group ends the list when it is 0 or less.
// `most` is tested before that number is read, so a full array isn't overrun.
List<Ref<PlayerReward>> RewardsFrom(const int* numbers, int most, int step, int type, int id, int count) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (int i = 0; i < most && numbers[0] > 0; ++i, numbers += step) {
    rewards.Add(PlayerReward::Of(type < 0 ? ERewardType_Item : numbers[type], numbers[id], numbers[count]));
  }
  return rewards;
}

}  // namespace

Ref<SSkillData> getSkillData(int skill_id, int skill_show_level) {
  return CopyNative<SSkillData>(ClientImport::getSSkillData(skill_id, NativeLevel(skill_show_level)));
}
Ref<SSkillData> getSkillDataByRawId(int skill_raw_id, int level) {
  return CopyNative<SSkillData>(ClientImport::getSSkillDataByRawId(skill_raw_id, NativeLevel(level)));
}

Ref<SUniqueSkillCsvData> getSUniqueSkillCsvData(int raw_skill, int level) {
  auto row = CopyNative<SUniqueSkillCsvData>(ClientImport::getSUniqueSkillCsvData(raw_skill, level));
  // A row whose guid is 0 counts as no row.
  return row && row->guid ? row : nullptr;
}

bool getCardRebornBaseCostData(int card_sid, int reborn_type, std::uint8_t equip_begin,
                               std::uint8_t equip_end, CardRebornCost& cost) {
  std::array<int, 10> costs{};
  std::array<int, 1200> rewards{};
  int result = ClientImport::getCardRebornBaseCostData(Me(), card_sid, reborn_type, equip_begin, equip_end,
                                                       cost.coin, cost.baseMoney, cost.rewardRate,
                                                       cost.levelMoney, costs, rewards);
  // Costs are pairs of id and count, 5 * 2 = 10 numbers: 101, 5, 0 gives one reward, 5 of item
  // 101.
  cost.costs = RewardsFrom(costs.data(), 5, 2, -1, 0, 1);
  // Rewards are triples of count, id and type, 400 * 3 = 1200 numbers, so here a count of 0 ends
  // the list.
  cost.rewards = RewardsFrom(rewards.data(), 400, 3, 2, 1, 0);
  // The cost is filled in even when this is false.
  return result > 0;
}

}  // namespace GameClient
