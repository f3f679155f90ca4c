// What a player sees of activities: rewards appear when they have been given, never because they were asked
// for.
#include <gtest/gtest.h>

#include "abi/ActivityEnums.h"
#include "clientdll/raise/Mine.h"
#include "engine/base/Numbers.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/activities/lots/RouletteSys.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/ui/Say.h"
#include "game/ui/widgets/UIButtonMsg.h"
#include "tests/Play.h"

// Plays the activity screens as a player meets them: commands given through Do set level, money
// and date, managers or taps open a screen, and the checks ask which widgets are shown or what
// their labels say. The date decides what is being held, so it is usually set before a screen is
// opened, and Wait or Until lets the game react before a check. Several tests then carry the clock
// past an activity's end and expect the open screen to go away by itself.
TEST_F(Play, ARefusedRewardOfTheCarnivalNeverShows) {
  auto carnival = CarnivalSysManager::GetInstance();
  Do("level 6");
  Do("carnivalGetItems");
  carnival->Enter();
  auto tasks = carnival->getDatas().Values()[0].Values()[0];  // to reach levels 5 and 8
  // One item is handed in along with the request, so a screen that showed rewards on asking would
  // have something to show. The player is at level 6 and this task needs 8, so the request must be
  // refused.
  auto reward = Carnival::Things{New<ItemNormalData>()};
  carnival->GetTask(tasks[1], reward);
  Wait(0.5);
  Do("carnivalGetItems");
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  // Level 6 is enough for the task of level 5. That the box does appear here gives the check above
  // its worth, since a box that never opened would pass it too.
  Tap("Button_Get");
  Until("RewardBoxDialog", 3);
  EXPECT_EQ(carnival->carnivalState(tasks[0]->id), GameClient::ECarnivalTaskStatus_Over);
}

TEST_F(Play, TheCarnivalClosesWithItsTime) {
  CarnivalSysManager::GetInstance()->Enter();
  Until("CarnivalPanel", 3);
  // The panel has been seen open before the clock jumps; otherwise the last check would hold even
  // if it had never opened.
  Do("date 2026-03-20 10:00");
  Wait(1);
  EXPECT_FALSE(Shown("CarnivalPanel"));
}

TEST_F(Play, AnOfferTellsWhatItIsAndIsChosenByItsIcon) {
  Do("level 3");
  Do("date 2026-03-15 10:00");
  SelectRewardGaveYouSys::GetInstance()->Enter();
  Until("RewardItem_Select2", 3);
  Wait(0.5);
  Tap("RewardItem_Select2/RewardItemPrefab(Clone)");
  Tap("Button_SelectReward");
  Until("Sprite_selected", 3);
  // The press is sent without a release, and to every button message under the other offer, so the
  // test needn't know which of them brings up the tips.
  for (auto message : core->GetUICameraGO()->Find("RewardItem_Select1")->All<UIButtonMsg>())
    message->OnPress(true);
  EXPECT_TRUE(Shown("RewardTips"));
}

TEST_F(Play, TheLuckOfWhoSnatchedInVainStaysForTheNextTime) {
  Do("level 35");
  Do("money 100");
  Do("date 2026-03-13 10:00");
  Do("requestSnatchAward 10");
  // Two weeks after the 13th the snatch is held again, and the 10 from the ten earlier tries must
  // still be counted.
  Do("date 2026-03-27 10:00");
  Wait(2);
  GoTo(GameClient::ELimitSystemType_Snatch);
  Expect("LuckyNum", "10");
}

TEST_F(Play, GamesOfChanceOpenOnlyWhileTheyAreHeld) {
  Do("level 35");
  Do("date 2026-03-08 10:00");
  struct Case {
    GameClient::ELimitSystemType system;
    const char *day, *screen;
  };
  for (auto [system, day, screen] :
       {Case{GameClient::ELimitSystemType_FortuneCat, "date 2026-03-10 10:00", "LuckyCatPanel"},
        Case{GameClient::ELimitSystemType_Snatch, "date 2026-03-13 10:00", "IndianaPanel"}}) {
    // No date is set before this first try. The second case therefore runs on the 10th, where the
    // first one left the clock, and relies on the snatch not being held that day.
    GoTo(system);
    Wait(1);
    EXPECT_FALSE(Shown(screen));
    EXPECT_EQ(Text("FlashDialog/Label_Content"), "この催しは開催していません");
    Do(day);
    Wait(2);
    GoTo(system);
    Until(screen, 3);
    Tap(Str(screen, "/Button_Close"));
    Wait(1);
  }
}

TEST_F(Play, WhoeverLeavesTheTurningRouletteSeesWhatWasWon) {
  Do("date 2026-03-20 10:00");
  RouletteSys::GetInstance()->Enter();
  Until("RoulettePanel", 3);
  Raise::handleRouletteRewardInfo(core->local_client_id_, 3, 0, 0, 100);
  // Two seconds after the result came in, the box must still be held back. Closing the panel then
  // has to bring it out at once instead of losing it.
  Wait(2);
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  Tap("RoulettePanel/Btn_Close");
  Until("RewardBoxDialog", 3);
}

// What is over would offer everything once more.
TEST_F(Play, ExchangesCloseWithTheCollection) {
  Do("level 35");
  Do("date 2026-03-15 10:00");
  Wait(1);
  CollectionItemActivitySys::GetInstance()->Show();
  Until("CollectionItemActivityUI", 3);
  ChaosFightSys::GetInstance()->Show();
  Until("ChaosFightUI", 3);
  // Both screens were opened on the 15th and nothing closes them but the change of day.
  Do("date 2026-03-16 10:00");
  Wait(1);
  EXPECT_FALSE(Shown("CollectionItemActivityUI"));
  EXPECT_FALSE(Shown("ChaosFightUI"));
}

TEST_F(Play, ScreensCloseWithTheirActivity) {
  Do("level 35");
  for (const char* day : {"2026-03-07", "2026-03-13", "2026-03-17"}) {
    Do(Str("date ", day, " 12:00"));
    Wait(2);
  }
  // The rows go by last day. Two activities end on the 22nd, so the second of them sets the clock
  // back over the midnight that the first has just crossed.
  constexpr struct {
    const char *lastDay, *button, *screen;
  } activities[] = {{"2026-03-18", "Button_Sortition", "SortitionSys"},
                    {"2026-03-20", "Button_Roulette", "RoulettePanel"},
                    {"2026-03-22", "Button_Scratch", "ScratchSys"},
                    {"2026-03-22", "Button_FestiCarnival", "FestiCarnivalPanel"},
                    {"2026-03-24", "Button_LuckyCat", "LuckyCatPanel"},
                    {"2026-03-27", "Button_Indiana", "IndianaPanel"},
                    {"2026-03-29", "Button_Groupon", "GrouponSys"}};
  for (const auto& [lastDay, button, screen] : activities) {
    Do(Str("date ", lastDay, " 23:59:50"));
    Wait(2);
    Tap("Btn_MoreActivities");
    Tap(button);
    Until(screen, 3);
    // The clock was set ten seconds before midnight and two have passed. Twelve more cross it even
    // if the taps took no time: 50 + 2 + 12 is four seconds into the next day.
    Wait(12);
    EXPECT_FALSE(Shown(screen)) << screen;
  }
}

TEST_F(Play, TheLuckyCatsDearestDrawsAreForVips) {
  Do("level 35");
  Do("money 3000");
  Do("date 2026-03-24 10:00");
  // Three draws are made by command without any VIP level, so the purchase tapped below is the
  // fourth, which is refused.
  for (int draw = 1; draw <= 3; ++draw) Do(Str("requestFortuneCat 2 ", draw));
  Wait(2);
  Tap("Btn_MoreActivities");
  Tap("Button_LuckyCat");
  Wait(1);
  Tap("LuckyCatPanel/Button_buy");
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "VIP限定");
}

TEST_F(Play, TheScheduleLeadsToMerchantsWhileTheyAreInTown) {
  Do("level 25");
  Do("date 2026-03-02 10:30");
  Tap("Button_Activity");
  Tap("Toggle_TimeLimit");
  Until("=今は不在です", 3);
  // The schedule stays open while the hour changes, so the label has to follow the clock by
  // itself.
  Do("date 2026-03-02 12:10");
  Wait(1);
  EXPECT_FALSE(Shown("=今は不在です"));
  Tap("Btn_GO");
  Until("=品を見る", 20);
}

// Others buy all day long, until it is over.
TEST_F(Play, ACommonPurchaseGetsCheaperWhileOneLooks) {
  Do("level 20");
  Do("money 90000");
  Do("date 2026-03-15 01:00");
  Do("getGroupPurchaseInfo");
  Until("GrouponSys", 3);
  // A price that can't be read counts as 0. No later price could then be lower, and the comparison
  // below fails instead of passing by luck.
  double price = ParseDouble(Text("DownDesprite/num").View()).value_or(0);
  Do("date 2026-03-15 21:00");
  // A little over a minute passes with the screen left open and nothing requested again, so the
  // lower price must reach the label by itself.
  Wait(62);
  EXPECT_LT(ParseDouble(Text("DownDesprite/num").View()).value_or(0), price);
  Tap("BuyButton");
  EXPECT_TRUE(Shown("TipDialog"));
  // The question about buying was left unanswered on purpose: it must vanish together with the
  // screen beneath it.
  Do("date 2026-03-16 00:01");
  Wait(1);
  EXPECT_FALSE(Shown("GrouponSys"));
  EXPECT_FALSE(Shown("TipDialog"));
}
