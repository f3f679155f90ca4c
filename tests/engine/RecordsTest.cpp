// What records can be asked: their lists, and the few operations of their own.
#include <gtest/gtest.h>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/NativeHeap.h"

using namespace GameClient;

namespace {

// The records hold plain addresses, with 0 for an empty place. What the addresses lead to is
// placed in `heap`, which lives as long as the test.
struct Records : testing::Test {
  Address Reward(float count, int type = ERewardType_Item) {
    return heap.Place<PlayerReward>([=](auto& reward) {
      reward.reward_type_ = type;
      reward.reward_count_ = count;
    });
  }
  // Plain numbers can be compared with a list in one line, and a failed check prints them.
  static std::vector<float> Counts(const List<Ref<PlayerReward>>& rewards) {
    std::vector<float> counts;
    for (auto reward : rewards) counts.push_back(reward->reward_count_);
    return counts;
  }

  NativeHeap heap;
};

using Floats = std::vector<float>;

TEST_F(Records, ListsEndAtOrSkipEmptyPlaces) {
  SSceneData scene;
  // Here the first empty place ends the list, so 4 is never reached. In getAllAwards below, an
  // empty place is skipped and 3 still comes.
  scene.chest_reward_ = {Reward(1), Reward(2), 0, Reward(4)};
  EXPECT_EQ(Counts(scene.getChestReward()), (Floats{1, 2}));
  SChallegeEverydayReward daily;
  daily.awards_ = {Reward(1), 0, Reward(3)};
  EXPECT_EQ(Counts(daily.getAllAwards()), (Floats{1, 3}));
  EXPECT_EQ(SSceneData().getChestReward().Count(), 0);
}

TEST_F(Records, SomeListsLeaveOut) {
  SFirstChargeActivityAward charge;
  // A reward with a count of 0 is left out, but the empty place ends the list: 5 and 3 remain, 9
  // doesn't.
  charge.rewards_ = {Reward(5), Reward(0), Reward(3), 0, Reward(9)};
  EXPECT_EQ(Counts(charge.getRewards()), (Floats{5, 3}));
  SSpurtActivityItem spurt;
  spurt.rewards_.fill(Reward(1));
  EXPECT_EQ(spurt.getRewards().Count(), 6);
  WeaponQualityItem step;
  // Both the empty place and the reward of type 0 are skipped, and the list goes on to 3.
  step.m_soaring_cost = {Reward(1), 0, Reward(2, 0), Reward(3)};
  EXPECT_EQ(Counts(step.getSoaringCost()), (Floats{1, 3}));
  EXPECT_FALSE(step.getMoneyCost());

  SConquerBattleList battles;
  auto battle = [&](int id) {
    return heap.Place<SConquerBattleInfo>([&](auto& info) {
      info.base_info_ = heap.Place<SConquerorBattleBaseInfo>([=](auto& base) { base.id_ = id; });
    });
  };
  // 7 counts, an id of 0 and a battle without base_info_ are skipped, 8 counts, and the empty
  // place ends the list before 9. That makes two, with 8 at index 1.
  battles.batt_list_ = {battle(7), battle(0), heap.Place<SConquerBattleInfo>([](auto&) {}),
                        battle(8), 0,         battle(9)};
  ASSERT_EQ(battles.getBattleInfos().Count(), 2);
  EXPECT_EQ(battles.getBattleInfos()[1]->ID(), 8);
}

TEST_F(Records, ListsOfNumbersAndArraysElsewhere) {
  SGroupPurchaseConfigInfo offer;
  // Four numbers, 10 to 40, meet three discounts, so 40 has no partner and three pairs remain,
  // with the number as the key.
  for (int i = 0; i < 4; ++i) offer.numbers_[i] = heap.PlaceNumber(10 * (i + 1));
  for (int i = 0; i < 3; ++i) offer.discounts_[i] = heap.PlaceNumber(0.5f);
  EXPECT_EQ(offer.getNumberDiscounts().Count(), 3);
  EXPECT_EQ(offer.getNumberDiscounts()[30], 0.5f);
  // Two places now lead to the same 10, and a key that comes twice is an error.
  offer.numbers_[1] = offer.numbers_[0];
  EXPECT_THROW(offer.getNumberDiscounts(), Error);

  SActivityFieldAward award;
  EXPECT_EQ(award.getAwardRandItems().Count(), 0);
  Address item = heap.Place<SActivityFieldRandItem>([](auto& item) { item.item_id_ = 30013; });
  // The record has the address of an array that lies elsewhere and ends at its first 0. The same
  // item may stand in it twice.
  award.rand_item_array_ = heap.PlaceNumber(std::array<Address, 3>{item, item, 0});
  ASSERT_EQ(award.getAwardRandItems().Count(), 2);
  EXPECT_EQ(award.getAwardRandItems()[1]->item_id_, 30013);
}

TEST_F(Records, HeroesAndTheirGrowth) {
  auto property = [&](int index) {
    return heap.Place<SPropEntity>([=](auto& property) { property.attri_index_ = index; });
  };
  SEquip equip;
  equip.attrs_ = {property(4), 0, property(2), 0};
  ASSERT_EQ(equip.getAttrs().Count(), 2);
  EXPECT_EQ(equip.getAttrs()[0]->attri_index_, 4);
  SOfficialRankProp rank;
  // The property lies in place 3 but is asked for by its own index, 9.
  rank.attrs_[3] = property(9);
  EXPECT_TRUE(rank.getAttrs().Contains(9));

  SStarImageData star;
  star.prop_names_[1] = heap.Keep("hp");
  star.prop_values_[1] = 2.5;
  Text name = "before";
  double value = 1;
  // Only place 1 has been filled. When the answer is false, name must stay as it was.
  for (int index : {-1, 0, 4}) EXPECT_FALSE(star.getImageDataProps(index, name, value)) << index;
  EXPECT_EQ(name, "before");
  EXPECT_TRUE(star.getImageDataProps(1, name, value));
  EXPECT_EQ(name, "hp");
  EXPECT_EQ(value, 2.5);

  SCardAwakenRatioData ratios;
  for (int i = 0; i < 12; ++i) ratios.ratio_[i] = i;
  // Ids begin at 1 and have three ratios each, so id 4 starts at (4 - 1) * 3 = 9.
  EXPECT_EQ(ratios.getRatioByAwakenId(4), (std::array<float, 3>{9, 10, 11}));
  EXPECT_THROW(ratios.getRatioByAwakenId(0), Error);
}

TEST_F(Records, SkillDescriptionsShowTheirNumbers) {
  SSkillData skill;
  // {0:0} cuts the fraction off instead of rounding: 12.7 gives 12 and 3.5 gives 3. With a count
  // of 0 the text stays as it is. A place beyond the count, a brace that was never opened and a
  // count above the two values given all end in the error text.
  const std::tuple<const char*, int, const char*> cases[] = {
      {"{0:0} and {1}", 2, "12 and 3.5"},        {"{1:0} at the end {0:0}", 2, "3 at the end 12"},
      {"{0:0} untouched", 0, "{0:0} untouched"}, {"one too many {2}", 2, "Desc Error!!!"},
      {"no number :0}", 2, "Desc Error!!!"},     {"{0}", 9, "Desc Error!!!"},
  };
  for (auto [description, count, shown] : cases) {
    skill.skill_Desc_ = description;
    EXPECT_EQ(skill.fillSkillDesc({12.7, 3.5}, count), shown);
  }
  skill.skill_Desc_ = "{0}";
  EXPECT_EQ(skill.getSkillDesc(1, 0), "{0}");
}

TEST_F(Records, LoginDataIsJoinedInOrder) {
  SPlayerLoginData login;
  login.SetValueStr(ELoginDataType_PlatID, "a");
  login.SetValueStr(ELoginDataType_Count, "lost");
  login.SetValueStr(-1, "lost");
  // 24 separators part 25 values, and an empty value keeps its separator. The two "lost" texts
  // have indices outside the range and must leave no trace.
  EXPECT_EQ(login.serialData(), std::string("a") + std::string(24, '|'));
  login.SetValueInt(ELoginDataType_DeviceID, -7);
  EXPECT_TRUE(login.serialData().EndsWith("|-7"));
  EXPECT_EQ(login.GetValueStr(ELoginDataType_Count), "");
}

TEST_F(Records, TextsForEachProfession) {
  SWingsData wings;
  wings.res_ = "one|two|";
  // Professions count from 1. The separator at the end makes an empty third part, and what lies
  // before or beyond the parts is empty as well.
  const std::pair<int, const char*> parts[] = {{0, ""}, {1, "one"}, {2, "two"}, {3, ""}, {4, ""}};
  for (auto [profession, part] : parts) EXPECT_EQ(wings.getWingsRes(profession), part) << profession;
  SFashionData fashion;
  fashion.icon_ = "whole";
  fashion.hair_default_id_ = {11, 12, 13, 14};
  // A text without separators serves as a whole.
  EXPECT_EQ(fashion.getFashionIcon(1), "whole");
  EXPECT_EQ(fashion.getDefaultHairColor(4), 14);
  EXPECT_EQ(fashion.getDefaultHairColor(5), 0);
}

TEST_F(Records, FriendsOnlineComeFirst) {
  auto person = [](int online, int lastTime, int level) {
    auto info = New<SPlayerFriendInfo>();
    info->online_ = online;
    info->last_time_ = lastTime;
    info->level_ = level;
    return info;
  };
  // Being online goes before everything else, so `gone` comes last in spite of its late time. Then
  // the later time wins, and between `recent` and `strong`, both at 200, the higher level.
  auto gone = person(0, 900, 1), old = person(1, 100, 1), recent = person(1, 200, 1),
       strong = person(1, 200, 5);
  List<Ref<SPlayerFriendInfo>> friends = {gone, old, recent, strong};
  friends.Sort([](auto a, auto b) { return a->CompareTo(b); });
  EXPECT_EQ(friends[0], strong);
  EXPECT_EQ(friends[1], recent);
  EXPECT_EQ(friends[2], old);
  // Neither counts as online, and then time and level no longer matter.
  EXPECT_EQ(person(2, 0, 0)->CompareTo(gone), 0);
}

TEST_F(Records, StartAsTheirOwnersExpect) {
  EXPECT_EQ(Locate_PlayerInfo_Pack().weapon_level_, -1);
  EXPECT_EQ(SBackflowInfo().slotResetTotal, 255);
  EXPECT_EQ(SnatchAwardInfo().snatch_award_items.Keys()[5], SnatchFuncType::extra_award_200s);
  SFamily_Active family;
  family.build_lev_[enum_family_build_pray] = 3;
  EXPECT_EQ(family.GetBuildLev(enum_family_build_pray), 3);
  // The end marker of the enum is no building and gives 0 instead of reading past the levels.
  EXPECT_EQ(family.GetBuildLev(enum_family_build_max), 0);

  GeneralSystem generals;
  // Two generals share the number 12, and the one added first is found.
  for (int level : {1, 2}) {
    auto general = New<General>();
    general->m_usGeneral = 12;
    general->m_ucLevel = level;
    generals.m_sGenerals.Add(general);
  }
  EXPECT_EQ(generals.GetGenInfo(12)->m_ucLevel, 1);
  EXPECT_FALSE(generals.GetGenInfo(13));
}

}  // namespace
