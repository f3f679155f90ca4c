// The war souls: what wakes them, and their three ways to grow.
#include <set>

#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/heroes/warsouls/SoulDataHelp.h"
#include "game/heroes/warsouls/SoulSys.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/WarSoulBag.h"
#include "tests/Play.h"

namespace {

class WarSouls : public Play {
 protected:
  // Coins and 99 of each stone from 30501 to 30505 keep the price out of the way; tests about
  // prices take the coins away again.
  WarSouls() {
    Do("level 50");
    Do("coin 900000");
    for (int stone = 30501; stone <= 30505; ++stone) Do(Str("own ", stone, " 99"));
  }
  void OpenPage() { SoulSys::GetInstance()->EnterSys(core->GetUICameraGO(), nullptr); }
  // Leaves the page open with soul 1001 awake. The two seconds let the awakening finish before a
  // test taps the buttons that follow it.
  void Wake() {
    OpenPage();
    Tap("Btn_Active");
    Wait(2);
  }
  // Finds nothing while the soul sleeps, which the first test uses to tell whether it has woken.
  // Other tests must wake it before reading its levels.
  Ref<GameClient::playerWarSoul> Soul(int id) { return core->war_soul_bag_->all_war_soul_.Find(id); }
};

TEST_F(WarSouls, OneWakesOnceItsConditionsAreMet) {
  // Lowers the fixture's level 50 to one below the level at which the soul wakes, so both sides of
  // the limit are tried.
  Do("level 36");
  OpenPage();
  Picture("souls_asleep");
  Tap("Btn_Active");
  EXPECT_FALSE(Soul(1001));
  Do("level 37");
  OpenPage();
  Wait(0.2);
  Tap("Btn_Active");
  EXPECT_TRUE(Soul(1001));
}

TEST_F(WarSouls, EachWayOfGrowingMakesAllHeroesStronger) {
  Wake();
  // Measured after waking, so that the awakening itself does not count as growth.
  int power = GameClient::getUnitZhanLi(GameClient::getPlayerCardSid());
  auto grows = [&] {
    // Stores the new strength while handing back the old one, so each call compares with the call
    // before and not with the start.
    int old = std::exchange(power, GameClient::getUnitZhanLi(GameClient::getPlayerCardSid()));
    return power > old;
  };
  Picture("souls_strengthen");
  Tap("Btn_IntensifySingle");
  EXPECT_EQ(Soul(1001)->strengthen_level_, 1);
  EXPECT_TRUE(grows());
  Wait(3);
  Tap("Btn_IntensifyMore");
  // The second button only asks; the level stays at 1 until the dialog is confirmed.
  EXPECT_EQ(Soul(1001)->strengthen_level_, 1);
  // The dialog names the most that may be spent, so the coins paid are checked against it as an
  // upper limit. A label that cannot be read becomes 0, and then any payment fails the check.
  double before = core->player_->coin_, most = ParseDouble(Text("TipDialog/Label_Cost").View()).value_or(0);
  Tap("TipDialog/Btn_Right");
  EXPECT_LE(before - core->player_->coin_, most);
  EXPECT_GT(Soul(1001)->strengthen_level_, 4);
  // Catches the numbers while they still count up; the nine seconds after it let them come to rest
  // for the next picture.
  Wait(0.6);
  Picture("souls_count");
  Wait(9);
  Picture("souls_strengthened");
  Tap("Button_UpStar");
  Picture("souls_stars");
  Tap("Btn_IntensifySingle");
  EXPECT_EQ(Soul(1001)->star_level_, 1);
  Wait(3.4);
  Picture("souls_starred");
  Wait(3);
  // The last reading was taken at strengthen level 1, so this covers the repeated strengthening
  // and the star together.
  EXPECT_TRUE(grows());
  Tap("Button_Awaken");
  Picture("souls_awaken");
  Tap("Btn_IntensifyMore");
  EXPECT_EQ(Soul(1001)->awaken_level_, 1);
  Wait(2);
  Picture("souls_awakened");
  EXPECT_TRUE(Shown("LevUp"));
  Tap("LevUp/Button_Background");
  EXPECT_TRUE(grows());
  Tap("Button_3");
  Picture("souls_all");
}

TEST_F(WarSouls, TheLevelNeededIsToldBeforeThePrice) {
  // At player level 37 the soul can be strengthened three times; the fourth needs level 38.
  constexpr int untilLevel38 = 3;
  Do("level 37");
  Wake();
  // The last argument is the level the soul has before the step: 0, 1 and 2 bring it to 3.
  for (int level = 0; level < untilLevel38; ++level) Do(Str("strengthenWarSoul 1001 1 ", level));
  // Now both the level and the coins are lacking, and only the level may be told. Once level 38 is
  // reached, the same button opens the dialog about what is missing instead.
  Do("coin 0");
  Wait(2);
  Toasts();
  Tap("Btn_IntensifySingle");
  auto told = Toasts();
  ASSERT_EQ(told.Count(), 1);
  EXPECT_TRUE(told[0].Contains("君主レベル38"));
  EXPECT_FALSE(Shown("ItemGetFromDialog"));
  Do("level 38");
  Wait(0.2);
  Tap("Btn_IntensifySingle");
  Tap("ItemGetFromDialog/Btn_Close");
  Do("coin 900000");
  Wait(0.2);
  Tap("Btn_IntensifySingle");
  EXPECT_EQ(Soul(1001)->strengthen_level_, untilLevel38 + 1);
}

// What counts up belongs to the page on which it began.
TEST_F(WarSouls, WhoLooksElsewhereEndsTheCounting) {
  Wake();
  Tap("Btn_IntensifyMore");
  Tap("TipDialog/Btn_Right");
  Wait(0.5);
  EXPECT_TRUE(Shown("Sprite_shade"));
  Tap("Button_UpStar");
  EXPECT_FALSE(Shown("Sprite_shade"));
  // Long enough for a count that had not been stopped to run on and spoil the label compared
  // below.
  Wait(5);
  Tap("Button_Intensify");
  int level = Soul(1001)->strengthen_level_;
  EXPECT_TRUE(Text("Label_Level").Contains(Str(level).View()));
  // Closes the page and lets time go on, so that anything still waiting for it would come due
  // within this test.
  SoulSys::GetInstance()->DestroySys();
  Wait(3);
}

TEST_F(WarSouls, ABreakIsTakenByTheSecondButtonAlone) {
  Wake();
  // Strengthening can fail, so the loop runs until level 10 is reached instead of counting steps.
  // Stones are refilled each round, and the current level is passed along.
  while (Soul(1001)->strengthen_level_ < 10) {
    Do("own 30501 99");
    Do(Str("strengthenWarSoul 1001 1 ", static_cast<int>(Soul(1001)->strengthen_level_)));
    Wait(2);
  }
  // Asked for plain strengthening, the data answers with the break, because at level 10 nothing
  // else leads on. Only the cost for the second button is filled in, which is why the first one is
  // hidden.
  auto step = SoulDataHelp::GetSoulDataByType(GameClient::EWarSoulAttriType_Strengthen, 1001, false, -1);
  EXPECT_EQ(step->m_type, GameClient::EWarSoulAttriType_StrengthenBreak);
  EXPECT_FALSE(step->m_upLevCoinMaker);
  EXPECT_TRUE(step->m_upLevCoinMoreMaker);
  EXPECT_FALSE(Shown("Btn_IntensifySingle"));
  Picture("souls_break");
  Tap("Btn_IntensifyMore");
  EXPECT_EQ(Soul(1001)->strengthen_level_, 11);
  Wait(2);
  Picture("souls_broken");
  EXPECT_TRUE(Shown("LevUp"));
}

TEST_F(WarSouls, AFailureCostsALevelFromTheTenthOnButNothingBehindABreak) {
  Do("level 60");
  Do("activeOneWarSoul 1001");
  std::set<int> failed;
  // The level is read anew after each try, since a failure may have lowered it: a soul that falls
  // from 12 to 11 climbs again until it reaches 14.
  for (int level = 0; level < 14; level = Soul(1001)->strengthen_level_) {
    Do("own 30501 9");
    Do(level == 10 ? "strengthenBreakWarSoul 1001" : "strengthenWarSoul 1001 1 0");
    if (Soul(1001)->strengthen_level_ > level) continue;
    failed.insert(level);
    // Up to 11 a failure leaves the level as it was; 12 falls to 11 and 13 to 12. At 11 the fall
    // would lead back behind the break at 10, so it is held.
    EXPECT_EQ(Soul(1001)->strengthen_level_, level > 11 ? level - 1 : level);
  }
  EXPECT_LT(*failed.begin(), 10);
  // A failure at 11 shows the level being held and one at 12 shows it falling. Without both, the
  // rule above would have been tried on one side only.
  for (int level : {11, 12}) EXPECT_TRUE(failed.contains(level)) << level;
}

TEST_F(WarSouls, AllSixResonateAtTheLevelOfTheWeakest) {
  Do("stage 19 6");
  // Raises eighteen heroes, 1001 to 1006, 1101 to 1106 and 1201 to 1206, before the souls are
  // woken.
  for (int kingdom : {1001, 1101, 1201}) {
    for (int i = 0; i < 6; ++i) Do(Str("hero ", kingdom + i, " rank 12 star 7"));
  }
  auto bag = core->war_soul_bag_;
  for (int soul = 1001; soul <= 1006; ++soul) {
    Do(Str("activeOneWarSoul ", soul));
    // Checked while the newest soul is still at level 0. Even with five souls at level 5 and the
    // sixth just awake, the weakest decides and nothing resonates.
    EXPECT_EQ(bag->strengthen_resonance_id_, 0);
    while (Soul(soul)->strengthen_level_ < 5) Do(Str("strengthenWarSoul ", soul, " 1 0"));
  }
  EXPECT_EQ(bag->strengthen_resonance_id_, 1);
  OpenPage();
  Tap("Button_3");
  EXPECT_TRUE(Text("Resonances/Label_Level").Contains("Lv.1"));
  EXPECT_TRUE(Text("Resonances/Label_Now").Contains("兵力+60"));
}

TEST_F(WarSouls, WhatCanBePaidDecidesHowOften) {
  Wake();
  Do("coin 1000");  // 300 the first time
  auto step = SoulDataHelp::GetSoulDataByType(GameClient::EWarSoulAttriType_Strengthen, 1001, false, -1);
  // Three times 300 is 900, which 1000 coins cover; a fourth would bring it to 1200.
  EXPECT_EQ(step->m_opertionCountMax, 3);
  EXPECT_TRUE(step->m_upLevCoinMoreMaker);
  Do("coin 0");
  // Asked for again, because the step fetched before was worked out with 1000 coins.
  step = SoulDataHelp::GetSoulDataByType(GameClient::EWarSoulAttriType_Strengthen, 1001, false, -1);
  EXPECT_EQ(step->m_opertionCountMax, 0);
  EXPECT_FALSE(step->m_upLevCoinMoreMaker);
  // The red mark may have other reasons, so it is only forbidden together with a step that can be
  // paid.
  EXPECT_FALSE(SoulSys::GetInstance()->CheckRed() && step->IsAffordable());
}

}  // namespace
