// The vaults, the valley and the boxes of adventures; tests/journeys/adventures.journey fights there.
#include "abi/BattleEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "game/native/config/PveData.h"
#include "game/native/model/Player.h"
#include "game/pve/valley/MysteryValleySys.h"
#include "game/pve/vaults/ActivitySceneSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using Adventures = Play;

// Puts the offline game into a state by commands, opens an adventure's screen and checks what it
// shows, says and allows. The level decides what is open, the date what is closed or begins anew,
// and the stages of scene 501 are the tales of the legends, which are won in order from 1.
// Commands that prepare a state come before the screen is opened; a date that changes while a
// screen is open is itself what some tests are about. Screens build up over time, so taps follow a
// wait for the panel that holds the button.
TEST_F(Adventures, TheNewestOpenSceneComesFirst) {
  Do("level 42");
  PubMethod::ChangeSys(New<ActivitySceneSysPara>(true, ActivitySceneType::ItemActivityScene));
  Wait(0.5);
  EXPECT_EQ(Text("Boss2/Label_OpenTime"), "君主Lv.49で開放");
  EXPECT_TRUE(Shown("Zhoutai"));
  // The player is at level 42 and this boss opens at 49. It may be looked at, but its field
  // answers with a toast and the screen stays.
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
  // The limits are tried from both sides: level 16 against 17, and stamina 6 against 5.
  Do("stamina 6");
  EXPECT_TRUE(tip());
  Do("stamina 5");
  EXPECT_FALSE(tip());
  EXPECT_FALSE(MysteryValleySys::CheckShowRedTips());
  Do("level 20");
  EXPECT_TRUE(MysteryValleySys::CheckShowRedTips());
}

TEST_F(Adventures, BoxesThatAreStillClosedSayWhy) {
  Do("date 2026-03-04 09:00");
  Open(ESubSys::RiskActivity);
  EXPECT_EQ(Text("Btn_RiskBox0/Label_State"), "時間外");
  EXPECT_EQ(Text("Btn_RiskBox7/Label_State"), "準備中");
  Tap("Btn_RiskBox0");
  // An hour too early, so the toast names the time of opening. Reading it removes it, which is why
  // the next toast is at index 0 again.
  EXPECT_TRUE(Toasts()[0].Contains("10:00:00"));
  Tap("Btn_RiskBox7");
  EXPECT_EQ(Toasts()[0], "ただいま準備中です");
  Tap("Button_Back");
  Wait(0.5);
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
}

TEST_F(Adventures, LegendsOnceWonAreSweptAndTheirChestsOpened) {
  Do("level 32");
  // Three tales are won, and the sweep below reports the same three.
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
  EXPECT_EQ(Text("Items/Label_Times"), "1/10");
}

TEST_F(Adventures, AChestOfTheLegendsCallsOnlyWhileItIsFree) {
  Do("level 32");
  // With money in hand the player could pay for another opening. That the mark still goes out
  // shows that it follows the free opening and not what can be afforded.
  Do("money 1000");
  for (int tale = 1; tale <= 3; ++tale) Do(Str("stage 501 ", tale));
  Do("generalMopUp 9");
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("HeroLegendSys/Sprite_Chest");
  Tap("HeroLegendBoxRewardItem(Clone)");
  When([&] { return Shown("HeroLegendSingleBox"); });
  EXPECT_TRUE(Shown("HeroLegendSingleBox/Sprite_RedTips"));
  Tap("HeroLegendSingleBox/Btn_Open");
  When([&] { return Shown("RewardBoxDialog"); });
  EXPECT_FALSE(Shown("HeroLegendSingleBox/Sprite_RedTips"));
}

TEST_F(Adventures, FreeChestsOfTheLegendsComeFirst) {
  Do("level 60");
  Do("money 1000");
  for (int tale = 1; tale <= 10; ++tale) Do(Str("stage 501 ", tale));
  Do("generalMopUp 9");
  // A field of 0 asks for the chests together, another number for that one chest. The second
  // argument is how many openings are wanted.
  auto costs = [](int field, int times) {
    return GameClient::getGeneralStoryOpenChestCost("0", field, times, GameClient::ESceneType_GeneralStory);
  };
  Do("general_story_open_chest 0 10103 1 0 9");
  EXPECT_EQ(costs(10103, 1), 20);
  EXPECT_EQ(costs(0, 2), 0);  // the other two
  // One of the three chests has had its free opening. Five more are two free ones and three at 20,
  // which makes 60.
  EXPECT_EQ(costs(0, 5), 60);
  // This chest is untouched: one free opening and four at 20 make 80, and for ten it is nine at
  // 20, which is 180.
  EXPECT_EQ(costs(10106, 5), 80);
  EXPECT_EQ(costs(10106, 10), 180);
}

TEST_F(Adventures, TheWholeLadderCanBeSweptAgainForDiamonds) {
  Do("level 60");
  Do("money 150");
  for (int tale = 1; tale <= 10; ++tale) Do(Str("stage 501 ", tale));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  for (int sweep = 0; sweep < 2; ++sweep) {
    Tap("Btn_MopUp");
    Wait(0.5);
    // The first sweep of the day asks for nothing, the second asks for diamonds first. It takes
    // 100 of the 150, so 50 are left at the end.
    if (sweep) Tap("CostMoneyDialog/Btn_Left");
    When([&] { return Shown("HeroLegendLevelReward"); });
    EXPECT_EQ(Text("HeroLegendLevelReward/Label_Tips"), "10話を掃討しました");
    Tap("Btn_Next");
    // Back to the ladder, where the button for the next round is.
    Tap("HeroLegendAllBox/Btn_Back");
  }
  EXPECT_EQ(core->player_->money_, 50);
}

TEST_F(Adventures, ANewDayTakesTheMarkOfTheLastVictoryAway) {
  Do("date 2026-03-04 12:00");
  Do("level 60");
  for (int hero : {1101, 1102, 1104, 1106, 1206}) Do(Str("hero ", hero, " level 60 rank 17 star 10"));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("Btn_Challenge");
  When([&] { return Shown("Button_Fight"); });
  Tap("Button_Fight");
  When([&] { return Shown("FormationSys_New/Button"); });
  Tap("FormationSys_New/Button");
  When([&] { return Shown("Button_AutoAttack"); });
  Tap("Button_AutoAttack");
  When([&] { return Shown("Btn_Continue"); }, 500);
  Tap("TextDialogOfPublic/Btn_Close");  // the highest level is reached
  Tap("Btn_Continue");
  // The mark has to be seen once, or its absence on the next day would prove nothing.
  When([&] { return Shown("EnemyCurKilled"); });
  Do("date 2026-03-05 12:00");
  Wait(0.5);
  EXPECT_FALSE(Shown("EnemyCurKilled"));
}

TEST_F(Adventures, WhoPreparesForATaleOfYesterdayIsLedBackToTheLadder) {
  Do("date 2026-03-04 12:00");
  Do("level 60");
  Do("stage 501 1");
  // The unary plus turns the enumerator into an integer, so that the command carries a number.
  Do(Str("generalMopUp ", +GameClient::ESceneType_GeneralStory));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("Btn_Challenge");
  When([&] { return Shown("Button_Fight"); });
  // The day changes while the line-up is open and nothing is tapped after it. The way back to the
  // ladder has to come by itself.
  Do("date 2026-03-05 12:00");
  When([&] { return core->CurSubSys() == ESubSys::HeroFieldSys; }, 3);
}

TEST_F(Adventures, TheTowerOfLegendsFollowsTheFinger) {
  Do("level 60");
  for (int tale = 1; tale <= 5; ++tale) Do(Str("stage 501 ", tale));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  // The tower must have come to rest, or its own movement would be measured along with the
  // finger's.
  Wait(1);
  auto tale = World::FindActive("HeroLegendEnemyInfo");
  float before = tale->Position().y;
  Drag("HeroLegendEnemyInfo", {0, -200});
  // A drag of 200 downwards should lower the panel by about as much, with a tenth allowed either
  // way.
  EXPECT_NEAR(before - tale->Position().y, 200, 20);
}

TEST_F(Adventures, TheLegendsLeaveNobodyBehind) {
  Do("level 60");
  // Leaving for the lobby belongs inside the measured part, since what the screen created can go
  // only when it is left. Switching to the nightmare list builds the figures a second time.
  LeavesNothing("CharacterAnimPlayer", [&] {
    Open(ESubSys::HeroFieldSys);
    When([&] { return Shown("HeroLegendEnemyInfo"); });
    Tap("Toggle_Nightmare");
    When([&] { return Shown("HeroLegendEnemyInfo"); });
    Open(ESubSys::LOBBY);
    Wait(1);
  });
}

TEST_F(Adventures, EachSceneOfTheValleyHasItsOwnTries) {
  Do("level 20");
  Open(ESubSys::MysteryValley);
  Until("MysteryValleySceneInfo");
  EXPECT_EQ(Text("Label_Degree"), "6/6");
  EXPECT_EQ(Text("Label_Tries"), "本日の残り 2/2");
}

// Where a recommended hero is won another stage is prepared, and in the arena there is none.
TEST_F(Adventures, AfterDetoursTheStageOnTheScreenIsFought) {
  constexpr int valleyOfFlowers = 403;
  for (const char* command : {"level 30", "stage 202 6", "hero 1206 level 30 rank 9 star 5"}) Do(command);
  Open(ESubSys::MysteryValley);
  Tap("=花の秘境");
  // This detour looks up where the hero is won and opens one of those ways, which prepares a
  // different stage from the one chosen on the valley's screen.
  Tap("=孫尚香");
  Tap("Panel_GetPathList/0");
  Tap("Button_Close");
  Tap("ItemGetFromDialog/Btn_Close");
  Tap("Field0");
  Until("Button_Fight");
  // The second detour comes while the line-up is open. Coming back must restore the valley's stage
  // there.
  Open(ESubSys::Arena);
  Until("Button_ChallegeRecord");
  PubMethod::NormalBackToLastSysCall();
  Tap("Button_Fight");
  Tap("Button_UpDown");
  Tap("FormationSys_New/Button");
  When([this] { return static_cast<bool>(core->field_data_); });
  EXPECT_EQ(core->field_data_->scene_data_id_, valleyOfFlowers);
}

TEST_F(Adventures, LegendsAreNeitherFoughtNorSweptTwiceADay) {
  Do("level 60");
  for (int tale = 1; tale <= 10; ++tale) Do(Str("stage 501 ", tale));
  Open(ESubSys::HeroFieldSys);
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("Btn_Challenge");
  When([&] { return Shown("Button_Fight"); });
  EXPECT_FALSE(Shown("Button_CleanOut"));
  // Looking at the line-up and closing it does not use up the tale, which the sweep afterwards
  // still covers.
  Tap("Button_Close");
  When([&] { return Shown("HeroLegendEnemyInfo"); });
  Tap("Btn_MopUp");
  When([&] { return Shown("HeroLegendLevelReward"); });
  Tap("Btn_Next");
  EXPECT_EQ(World::FindActive("HeroLegendAllBox")->Find("Items")->ChildCount(), 3);  // the last one's, too
  Tap("HeroLegendAllBox/Btn_Back");
  // The sweep took in the ten tales, so a challenge on the same day gets a toast in place of the
  // line-up.
  Tap("Btn_Challenge");
  EXPECT_EQ(Toasts().Count(), 1);
}
