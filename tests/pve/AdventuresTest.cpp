// The vaults, the valley and the boxes of adventures; tests/journeys/adventures.journey fights there.
#include "engine/scene/World.h"
#include "game/pve/valley/MysteryValleySys.h"
#include "game/pve/vaults/ActivitySceneSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using Adventures = Play;

TEST_F(Adventures, TheNewestOpenSceneComesFirst) {
  Do("level 42");
  PubMethod::ChangeSys(New<ActivitySceneSysPara>(true, ActivitySceneType::ItemActivityScene));
  Wait(0.5);
  EXPECT_EQ(Text("Boss2/Label_OpenTime"), "君主Lv.49で開放");
  EXPECT_TRUE(Shown("Zhoutai"));
  Tap("Boss2");
  Wait(0.5);
  Tap("Field0");
  EXPECT_EQ(Toasts().Count(), 1);  // too early for it
  EXPECT_EQ(core->CurSubSys(), ESubSys::ActivityScene);
}

TEST_F(Adventures, ARedTipAsksForTriesAndStamina) {
  auto tip = [] { return ActivitySceneSys::CheckShowRedTips(ActivitySceneType::ItemActivityScene); };
  Do("level 16");
  EXPECT_FALSE(tip());
  Do("level 17");
  Do("stamina 6");
  EXPECT_TRUE(tip());
  Do("stamina 5");
  EXPECT_FALSE(tip());
  EXPECT_FALSE(MysteryValleySys::CheckShowRedTips());
  Do("level 20");
  EXPECT_TRUE(MysteryValleySys::CheckShowRedTips());
}

TEST_F(Adventures, BoxesThatAreStillClosedSayWhy) {
  Open(ESubSys::RiskActivity);
  EXPECT_EQ(Text("Btn_RiskBox0/Label_State"), "時間外");
  EXPECT_EQ(Text("Btn_RiskBox7/Label_State"), "準備中");
  Tap("Btn_RiskBox7");
  EXPECT_EQ(Toasts().Count(), 1);
  Tap("Button_Back");
  Wait(0.5);
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
}

TEST_F(Adventures, LegendsOnceWonAreSweptAndTheirChestsOpened) {
  Do("level 32");
  for (int tale = 1; tale <= 3; ++tale) Do(Str("stage 501 ", tale));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  EXPECT_EQ(Text("Label_Degree"), "1");
  Tap("Btn_MopUp");
  When([&] { return Shown("HeroLegendLevelReward"); });
  EXPECT_EQ(Text("HeroLegendLevelReward/Label_Tips"), "3話を掃討しました");
  Tap("Btn_Next");
  EXPECT_EQ(Text("Open0/Label_CostMoney"), "無料");
  Tap("Open0/Btn_Open");
  When([&] { return Shown("RewardBoxDialog"); });
  EXPECT_EQ(Text("Items/Label_Times"), "1/3");
}

TEST_F(Adventures, LegendsAreNeitherFoughtNorSweptTwiceADay) {
  Do("level 60");
  for (int tale = 1; tale <= 10; ++tale) Do(Str("stage 501 ", tale));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("Btn_Challenge");
  When([&] { return Shown("Button_Fight"); });
  EXPECT_FALSE(Shown("Button_CleanOut"));
  Tap("Button_Close");
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("Btn_MopUp");
  When([&] { return Shown("HeroLegendLevelReward"); });
  Tap("Btn_Next");
  EXPECT_EQ(World::FindActive("HeroLegendAllBox")->Find("Items")->ChildCount(), 3);  // the last one's, too
  Tap("HeroLegendAllBox/Btn_Back");
  Tap("Btn_Challenge");
  EXPECT_EQ(Toasts().Count(), 1);
}
