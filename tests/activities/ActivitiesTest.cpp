// Schedule, carnivals and lotteries, as the offline game holds them.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "tests/OfflineGame.h"

namespace {

// Compared with a whole answer, it means that nothing else came along. Tests that look at back()
// alone allow other lines before the refusal.
const Lines refused = {"refused"};

struct OfflineActivities : testing::Test {
  // The common start: a new player of level 1 with 1000 diamonds, on which the sums below rest.
  OfflineActivities() {
    game.Say("createPlayer 玄徳 1");
    game.Say("lessons off");
    game.Say("money 1000");
  }
  int Diamonds() const { return static_cast<int>(game.Player()->money_); }
  // Tries the chest of each number of points; those not reached yet are refused, which doesn't
  // matter here.
  void EmptyChestsOfGreatHeroes() {
    for (int points : {10, 50, 100, 200, 300}) game.Say(Str("getSelfGodCardActReward ", points));
  }
  // Goes to that day, gives the change a moment to send its letters, then sets the coins to 0 and
  // opens letters 1 to 29. So the result is what unopened letters held. A first call with the
  // result ignored clears away what came earlier.
  double CoinsOfLettersOn(const char* day, const char* hour = "10:00") {
    game.Say(Str("date ", day, ' ', hour));
    game.Wait(0.1);
    game.Say("coin 0");
    for (int letter = 1; letter < 30; ++letter) game.Say(Str("getMailAccessory ", letter));
    return game.Player()->coin_;
  }

  OfflineGame game{"liu"};
};

}  // namespace

TEST_F(OfflineActivities, AMissedMealCanBeHadForDiamonds) {
  game.Say("date 2026-03-10 13:00");
  game.Wait(0.1);
  game.Say("money 1000");
  EXPECT_EQ(Named(game.Say("getPowerReward 20006"), "handleFinishQuest"), Lines({"handleFinishQuest 20006"}));
  // The missed meal costs 10 of the 1000 diamonds.
  EXPECT_EQ(Diamonds(), 990);
  EXPECT_EQ(game.Say("getPowerReward 20006"), refused);
  EXPECT_EQ(game.Say("getPowerReward 20007"), refused);  // it is still on the table
  EXPECT_FALSE(Named(game.Say("finishQuest 20007"), "handlePlayPoint").empty());
}

TEST_F(OfflineActivities, TheScheduleHoldsWhatFamiliesDoThatDay) {
  game.Say("level 20");
  // The date alone isn't enough: the counts are told while time goes on, so the lines are taken
  // from the short wait. The quest must be told exactly once with these numbers.
  auto offersRobbersOn = [&](const char* date) {
    game.Say(date);
    const Lines told = Named(game.Wait(0.1), "handleQuestCount");
    return std::count(told.begin(), told.end(), "handleQuestCount 201001 1 0 1 1") == 1;
  };
  EXPECT_FALSE(offersRobbersOn("date 2026-03-10 13:00"));  // a Tuesday, of somebody without a family
  game.Say("family 800003");
  game.Say("familypost 1");  // nobody else raises its level
  game.Say("familylevel 3");
  EXPECT_FALSE(offersRobbersOn("date 2026-03-12 13:00"));  // a family of level 4 is robbed
  game.Say("familylevel 4");
  EXPECT_TRUE(offersRobbersOn("date 2026-03-14 13:00"));
  // Robbers and barbarians are for whoever is in the family at that moment.
  game.Say("familypost 5");
  game.Say("familyLeaveRequest");
  // Leaving takes two quests away, and joining again below brings two back, both without a change
  // of day.
  EXPECT_EQ(Named(game.Wait(3), "handleRemoveQuest").size(), 2u);
  game.Say("family 800003");
  game.Say("familylevel 4");
  EXPECT_EQ(Named(game.Wait(3), "handleAddQuest").size(), 2u);
  EXPECT_FALSE(offersRobbersOn("date 2026-03-15 13:00"));  // they come again on Tuesday
}

TEST_F(OfflineActivities, AHigherVipLevelHasRoomForMoreSkillPointsAtOnce) {
  constexpr double untilNextPoint = 600;
  float before = game.Player()->skill_Point_num_;
  game.Say("vip 12");
  game.Wait(3);
  // Time for one point passes while the program stands still, so the point has to be worked out
  // afterwards, with the limit of the new level.
  game.Pass(untilNextPoint);
  game.Say("getSkillPoint");
  EXPECT_EQ(game.Player()->skill_Point_num_, before + 1);
}

TEST_F(OfflineActivities, CarnivalTasksAreRewardedOnceAndOnTheirDay) {
  EXPECT_EQ(game.Say("carnivalGetItemAward 121"), refused);
  game.Say("stage 1 6");
  // The 3 after the task's number stands once the reward is taken; a height that is merely reached
  // is told with 2, as in the next test. The 6 matches the stage won.
  EXPECT_EQ(Named(game.Say("carnivalGetItemAward 121"), "handleCarnivalItemStatus"),
            Lines({"handleCarnivalItemStatus 121 3 6 10"}));
  // Taken once already. The next task belongs to another day, so it is refused as well.
  EXPECT_EQ(game.Say("carnivalGetItemAward 121"), refused);
  EXPECT_EQ(game.Say("carnivalGetItemAward 221"), refused);
  EXPECT_EQ(game.Say("carnivalGetGlobalAward"), refused);  // until the last day
}

TEST_F(OfflineActivities, AHeightIsToldWhenItIsReached) {
  game.Say("level 4");
  Lines told = Named(game.Say("level 5"), "handleCarnivalItemStatus");
  EXPECT_TRUE(std::count(told.begin(), told.end(), "handleCarnivalItemStatus 111 2 5 0"));
}

TEST_F(OfflineActivities, AGoalOfTheRaceForPowerIsToldHoweverItWasReached) {
  constexpr const char* reached = "handleFightRankReward 5000 1";
  game.Say("level 6");
  Lines told = game.Wait(3);
  // Checked first, since a goal reached at level 6 already would make the second check prove
  // nothing.
  EXPECT_FALSE(std::count(told.begin(), told.end(), reached));
  game.Say("hero 1102 level 60 star 10 rank 17");
  told = game.Wait(3);
  EXPECT_TRUE(std::count(told.begin(), told.end(), reached));
}

TEST_F(OfflineActivities, BeginForANewPlayerOneAfterAnother) {
  game.Say("level 7");
  game.Say("date 2026-03-15 13:00");  // the Sunday of week A
  // Level 7 is one too few even on the right day; level 8 opens it at once, without a new day or
  // login.
  EXPECT_EQ(game.Say("buyGroupPurchaseItem 1"), refused);
  EXPECT_FALSE(Named(game.Say("level 8"), "receieveMessageFormServer").empty());
  EXPECT_NE(game.Say("buyGroupPurchaseItem 1"), refused);
}

TEST_F(OfflineActivities, TheLuckyCatGivesMoreThanItTakesOnItsDay) {
  game.Say("level 8");
  game.Say("date 2026-03-10 13:00");  // a Tuesday of week A
  game.Say("requestFortuneCat 2 1");
  // The player had 1000, so the cat gives back its price and at least 2 more.
  EXPECT_GE(Diamonds(), 1002);
  EXPECT_EQ(game.Say("requestFortuneCat 2 1"), refused);  // the second comes next
  game.Say("date 2026-03-11 13:00");
  EXPECT_EQ(game.Say("requestFortuneCat 2 2").back(), "refused");
}

TEST_F(OfflineActivities, GreatHeroesCostDiamondsAndPointsOpenChestsOnce) {
  game.Say("level 8");
  game.Say("date 2026-03-09 10:00");  // the Monday of week A
  game.Say("money 1000");
  game.Say("lotteryGodCardActivity 1");  // free
  EXPECT_EQ(Diamonds(), 1000);
  game.Say("lotteryGodCardActivity 1");
  // The first draw of the day was free, the second costs 100.
  EXPECT_EQ(Diamonds(), 900);
  // Two draws bring at least 10 points but fewer than 50, so just the first chest opens, and that
  // once.
  EXPECT_EQ(game.Say("getSelfGodCardActReward 50").back(), "refused");
  EXPECT_NE(game.Say("getSelfGodCardActReward 10").back(), "refused");
  EXPECT_EQ(game.Say("getSelfGodCardActReward 10").back(), "refused");
  game.Say("date 2026-03-12 10:00");
  EXPECT_EQ(game.Say("lotteryGodCardActivity 1").back(), "refused");
}

TEST_F(OfflineActivities, ALuckyCardIsTurnedOverOnceADay) {
  game.Say("date 2026-03-13 10:00");
  EXPECT_EQ(Named(game.Say("getLuckReward 3 18"), "handleRefreshLuckActivity").size(), 1u);
  // Another card of the same day is refused too: the limit holds for the day, not for the card.
  EXPECT_EQ(game.Say("getLuckReward 4 18"), refused);
  EXPECT_EQ(game.Say("getLuckReward 4 19"), refused);  // its day is another one
}

TEST_F(OfflineActivities, TomorrowsGiftIsTheChosenOneAndEachIsTakenOnce) {
  game.Say("level 8");
  game.Say("date 2026-03-15 10:00");
  // The number after 56 selects the step: 3 pays 10 diamonds, 1 chooses a gift for tomorrow, 2
  // takes what is ready.
  const Text operate = "commerceAct_singleoperate 56 ";
  game.Say("money 100");
  game.Say(operate + "3");
  EXPECT_EQ(Diamonds(), 90);
  game.Say(operate + "1 2");
  // The choice stands once it is made, and paying a second time is refused too.
  EXPECT_EQ(game.Say(operate + "1 3"), refused);
  EXPECT_EQ(game.Say(operate + "3"), refused);
  EXPECT_NE(game.Say(operate + "2").back(), "refused");
  EXPECT_EQ(game.Say(operate + "2"), refused);
  game.Say("date 2026-03-16 10:00");
  // The gift chosen the day before is ready now, though today's was already taken then.
  EXPECT_NE(game.Say(operate + "2").back(), "refused");
  EXPECT_EQ(game.Say(operate + "1 1"), refused);  // it is the last day
}

TEST_F(OfflineActivities, WhatEnemiesDropIsExchangedWhileThereIsEnough) {
  game.Say("level 8");
  game.Say("date 2026-03-12 10:00");
  game.Say("own 37001 5");
  game.Say("coin 0");
  game.Say("getDropReward 1");
  game.Say("getDropReward 1");
  // Each exchange brings 4000 coins, counted from 0.
  EXPECT_EQ(game.Player()->coin_, 8000);
  EXPECT_FALSE(Named(game.Say("sellItem 37001 1"), "receieveMessageFormServer").empty());  // it is told
}

TEST_F(OfflineActivities, GatheredThingsAreNoticedHoweverTheyCome) {
  game.Say("date 2026-03-19 10:00");
  game.Wait(0.1);
  game.Say("own 30020 10");
  EXPECT_FALSE(Named(game.Wait(0.1), "handleGatherCardStatus").empty());
}

TEST_F(OfflineActivities, SharingIsRewardedOnce) {
  game.Say("money 0");
  EXPECT_EQ(game.Say("requestSharedStatus"), refused);
  game.Say("serReceiveSharedStatus 1");
  game.Say("requestSharedStatus");
  game.Say("serReceiveSharedStatus 1");
  EXPECT_EQ(game.Say("requestSharedStatus"), refused);
  // A single reward of 50; a second one would make it 100.
  EXPECT_EQ(Diamonds(), 50);
}

TEST_F(OfflineActivities, PlacesAreRewardedByLetterOnceTheRunIsOver) {
  game.Say("level 8");
  game.Say("date 2026-03-09 10:00");
  game.Say("money 10000");
  for (int i = 0; i < 10; ++i) game.Say("lotteryGodCardActivity 10");
  // Opened beforehand, so that no forgotten chest adds to the letters counted below.
  EmptyChestsOfGreatHeroes();
  EXPECT_TRUE(Named(game.Say("date 2026-03-11 23:00"), "handleNewMail").empty());
  game.Wait(0.1);
  // A minute after midnight the run is over. An hour before it, no letter had come yet.
  game.Say("date 2026-03-12 00:01");
  EXPECT_EQ(Named(game.Wait(0.1), "handleNewMail").size(), 2u);  // and the red packets of the week
  game.Say("date 2026-03-13 00:01");
  // The places are settled once, not on each new day.
  EXPECT_TRUE(Named(game.Wait(0.1), "handleNewMail").empty());
}

TEST_F(OfflineActivities, WhoIsFirstWithFewPointsHasTheRewardThatWasShown) {
  // Opens whatever letters there are and answers with the diamonds held then. The difference
  // between two calls is what new letters brought.
  auto openLetters = [&] {
    for (int letter = 1; letter < 20; ++letter) game.Say(Str("getMailAccessory ", letter));
    return Diamonds();
  };
  game.Say("level 8");
  game.Say("date 2026-03-09 10:00");
  game.Wait(0.1);  // what ended before comes by letter as well
  game.Say("money 10000");
  for (int i = 0; i < 19; ++i)
    game.Say("lotteryGodCardActivity 1");  // nobody has more, but the first needs 200
  EmptyChestsOfGreatHeroes();
  int before = openLetters();
  game.Say("date 2026-03-12 00:01");
  game.Wait(0.1);
  // Fewer than 200 points don't earn the first place's own reward, so the letter brings the 50
  // diamonds shown instead.
  EXPECT_EQ(openLetters(), before + 50);
}

TEST_F(OfflineActivities, APaymentOfAnEarlierRunBringsNothingInTheNextOne) {
  game.Say("date 2026-03-10 13:00");
  game.Say("money 1000");
  game.Say("vip 3");
  game.Say("requestBuyVIPShopItem 3");  // for 200
  // The purchase for 200 diamonds reaches this goal while the run lasts.
  EXPECT_NE(game.Say("commerceAct_singleoperate 49 1 49001").back(), "refused");
  // Exactly two weeks later the same event is held again, and must count from nothing.
  game.Say("date 2026-03-24 13:00");
  EXPECT_EQ(game.Say("commerceAct_singleoperate 49 1 49001"), refused);
}

TEST_F(OfflineActivities, AForgottenRewardForASmallRechargeComesByLetter) {
  std::string key = Named(game.Say("playerPayGenkey 1 50"), "handlePayGenKey")[0];
  // The callback's line is its name, a space and the key; the key is what follows the first space.
  // The order is delivered under it.
  game.Say(Str("deliverOrder ", key.substr(key.find(' ') + 1), " pack_50"));
  game.Say("date 2026-02-22 15:00");
  Lines letters = Named(game.Wait(0.1), "handleNewMail");
  EXPECT_EQ(std::count(letters.begin(), letters.end(), "handleNewMail 2"), 1);  // both things of that day
  // What came by letter can't be collected by hand as well.
  EXPECT_EQ(game.Say("getConsumeRewards 11 11001"), refused);
}

TEST_F(OfflineActivities, WhatWasReachedAndForgottenComesByLetterOnce) {
  game.Say("level 8");
  constexpr double ofWork = 8000;  // of the daily quest
  CoinsOfLettersOn("2026-04-18");  // a Saturday of week B
  game.Say("stage 1 5");
  // 48000 coins: 40000 for the forgotten reward and 8000 for the daily quest.
  EXPECT_EQ(CoinsOfLettersOn("2026-04-19"), 40000 + ofWork);
  EXPECT_EQ(game.Say("requestWelfareMondayItem 21 21001").back(), "refused");
  // The next run, two weeks later. This time the reward is taken by hand, so the letter holds the
  // 8000 of the quest alone.
  CoinsOfLettersOn("2026-05-02");
  game.Say("stage 2 5");
  EXPECT_NE(game.Say("requestWelfareMondayItem 21 21001").back(), "refused");
  EXPECT_EQ(CoinsOfLettersOn("2026-05-03"), ofWork);
}

// Five minutes in the game, five stages won: the quest for them, and the box that its points open.
TEST_F(OfflineActivities, WhatADayBroughtAndNobodyCollectedComesByLetter) {
  constexpr double ofTime = 10000, ofQuest = 3000, ofBox = 5000;
  CoinsOfLettersOn("2026-04-08");
  game.Wait(301);
  game.Say("stage 1 5");
  // Nothing was collected, so all three come: 10000 + 3000 + 5000 = 18000.
  EXPECT_EQ(CoinsOfLettersOn("2026-04-09"), ofTime + ofQuest + ofBox);
  // One second more than the five minutes that are asked for.
  game.Wait(301);
  game.Say("stage 2 5");
  game.Say("onlineGetAwardItem 1");
  game.Say("finishQuest 2001");
  // Time and quest were collected by hand; the box they opened was not, so its 5000 remain.
  EXPECT_EQ(CoinsOfLettersOn("2026-04-10"), ofBox);
  // A day on which nothing was done brings nothing, and the box doesn't come twice.
  EXPECT_EQ(CoinsOfLettersOn("2026-04-11"), 0);
}

TEST_F(OfflineActivities, ADayWithAnotherHourIsStillOneDay) {
  // M4.3.6 is the third Saturday of April, the 18th in 2026. The change comes at two o'clock where
  // no hour is given, so that day has 23 hours.
  setenv("TZ", "JST-9JDT,M4.3.6,M10.5.0", 1);  // clocks are set forward in the night to that Saturday
  tzset();
  game.Say("level 8");
  CoinsOfLettersOn("2026-04-18", "01:00");
  game.Say("stage 1 5");
  // From one o'clock to ten on the same date, across the change: no letter may come, and the
  // reward can still be taken by hand.
  EXPECT_EQ(CoinsOfLettersOn("2026-04-18"), 0);
  EXPECT_NE(game.Say("requestWelfareMondayItem 21 21001").back(), "refused");
}

TEST_F(OfflineActivities, WhereADayBeginsAtOneNothingOfItIsHeldBefore) {
  // With /0 the clocks jump at midnight from 0:00 to 1:00, so the 18th begins at one o'clock.
  setenv("TZ", "JST-9JDT,M4.3.6/0,M10.5.0", 1);
  tzset();
  game.Say("level 8");
  CoinsOfLettersOn("2026-04-17", "23:30");
  game.Say("stage 1 5");
  // Half an hour before the day begins, its event must not count the stages won.
  EXPECT_EQ(game.Say("requestWelfareMondayItem 21 21001").back(), "refused");
  CoinsOfLettersOn("2026-04-18", "01:00");
  game.Say("stage 2 5");
  EXPECT_NE(game.Say("requestWelfareMondayItem 21 21001").back(), "refused");
}

TEST_F(OfflineActivities, AnotherTimeZoneBeginsNoActivityAnew) {
  game.Say("stage 1 6");
  // The sign is reversed in this notation: CST-8 is eight hours ahead of UTC, one less than JST-9.
  // The carnival's first day must not move with it.
  setenv("TZ", "CST-8", 1);
  tzset();
  EXPECT_NE(game.Say("carnivalGetItemAward 121"), refused);
  setenv("TZ", "JST-9", 1);
  tzset();
}

TEST_F(OfflineActivities, WhoMissesTheLastDayOfTheCarnivalHasHisPointsRewarded) {
  game.Say("level 17");  // five tasks of ten points each, and one more
  game.Say("stage 1 6");
  CoinsOfLettersOn("2026-02-24");
  constexpr double ofTasks = 20000, ofPoints = 50000;
  // Both kinds come together: 20000 for the tasks and 50000 for the points, 70000 in all.
  EXPECT_EQ(CoinsOfLettersOn("2026-03-02"), ofTasks + ofPoints);
  EXPECT_EQ(CoinsOfLettersOn("2026-03-03"), 0);
}

TEST_F(OfflineActivities, ASpinWaitsAfterARechargeAndComesByLetterInTheEnd) {
  constexpr int goals = 1, spins = 1;  // that the recharge reached, and nobody took
  // The first pair comes back on the next day, the second two weeks later, when another roulette
  // is already running. The letters must come in both cases.
  for (auto [friday, back] : {std::pair("2026-03-20 13:00", "2026-03-21 13:00"),
                              {"2026-04-03 13:00", "2026-04-17 13:00"}}) {  // when the next roulette is held
    game.Say(Str("date ", friday));
    game.Wait(0.1);
    std::string key = Named(game.Say("playerPayGenkey 1 50"), "handlePayGenKey")[0];
    Lines told = game.Say(Str("deliverOrder ", key.substr(key.find(' ') + 1), " pack_50"));
    EXPECT_FALSE(Named(told, "handleRouletteActivityInfo").empty());
    game.Say(Str("date ", back));
    Lines letters = Named(game.Wait(0.1), "handleNewMail");
    // Two letters: one for the goal that the recharge reached, one for the spin left over.
    EXPECT_EQ(std::count(letters.begin(), letters.end(), "handleNewMail 1"), goals + spins) << back;
  }
}

TEST_F(OfflineActivities, WhatTheWheelGaveUnseenIsToldAtTheNextLogin) {
  game.Say("date 2026-03-20 13:00");
  game.Wait(0.1);
  // A new login brings the letters in its greeting, where they are counted.
  auto letters = [&] {
    game.LogIn("liu");
    return std::ranges::count(game.Greeting(), "handleNewMail 0");
  };
  auto spin = [&](int product, int diamonds) {
    std::string key = Named(game.Say(Str("playerPayGenkey ", product, " ", diamonds)), "handlePayGenKey")[0];
    game.Say(Str("deliverOrder ", key.substr(key.find(' ') + 1), " pack_", diamonds));
    EXPECT_FALSE(Named(game.Say("getRouletteReward"), "handleRouletteRewardInfo").empty());
  };
  auto before = letters();
  spin(1, 50);
  // This tells that the player saw the prize, so no letter is due. The second spin leaves it out,
  // and its prize comes by letter.
  game.Say("broadRouletteReward");  // its window was closed
  EXPECT_EQ(letters(), before);
  spin(2, 100);
  EXPECT_GT(letters(), before);
}

// Whoever does one thing isn't rewarded for it by two events of one day.
TEST(Calendar, EachEventOfADayAsksForSomethingElse) {
  std::map<std::string, std::set<std::string>> deedsOf;
  // Column 1 is the event's id and column 2 the deed; an event with several tasks gathers all its
  // deeds in one set.
  for (const auto& task : RowsOf("activity-tasks")) deedsOf[task[1]].insert(task[2]);
  std::map<std::pair<int, std::set<std::string>>, std::string> known;
  for (const auto& event : RowsOf("calendar")) {
    const std::string &id = event[0], &name = event[1], &cycle = event[2];
    // Events without tasks ask for nothing and can't clash.
    if (cycle != "Fortnight" || !deedsOf.contains(id)) continue;
    // The end day doesn't count: an event from 3 to 5 fills days 3 and 4.
    for (int day = std::stoi(event[3]); day < std::stoi(event[4]); ++day) {
      // The key is the day with the whole set of deeds. A second event with the same key isn't
      // stored, and the first one's name is there for the message.
      auto [first, isNew] = known.try_emplace({day, deedsOf[id]}, name);
      EXPECT_TRUE(isNew) << name << " and " << first->second << " on day " << day;
    }
  }
  // Without this, an empty or changed table would pass unnoticed.
  EXPECT_GT(known.size(), 10U);
}

// Diamonds are asked for while the red packets save a share of them: on their last day they are opened.
TEST(Calendar, NobodyIsAskedToSpendWhereNothingIsSaved) {
  std::set<std::string> spending;
  for (const auto& task : RowsOf("activity-tasks")) {
    if (task[2] == "Diamonds" || task[2] == "Spending") spending.insert(task[1]);
  }
  EXPECT_GT(spending.size(), 2U);
  const std::string lastDay = "7";
  for (const auto& event : RowsOf("calendar")) {
    if (event[2] != "Fortnight") continue;
    if (event[1] == "紅包の貯金") {
      // Ties the number above to the table: if the red packets move, this fails instead of the
      // check below losing its sense.
      EXPECT_EQ(event[4], lastDay);
    }
    if (spending.contains(event[0])) {
      EXPECT_NE(event[4], lastDay) << event[1];
    }
  }
}

// Who did it on another day would find the half price in the calendar too late.
TEST(Calendar, WhatCostsHalfOnOneDayIsAskedForOnThatDay) {
  std::set<std::string> asking;
  for (const auto& task : RowsOf("activity-tasks")) {
    if (task[2] == "Draw" || task[2] == "Coins") asking.insert(task[1]);
  }
  std::set<std::string> days;
  for (const auto& event : RowsOf("calendar")) {
    // Gathers the span of the discount and of both events that ask for draws or coins. Equal spans
    // fall together in the set, so one entry means that they share their days.
    if (event[1] == "期間限定割引" || asking.contains(event[0])) days.insert(event[3] + " to " + event[4]);
  }
  // Makes sure that both events were found, since the discount alone would also give a single
  // span.
  EXPECT_EQ(asking.size(), 2U);
  EXPECT_EQ(days.size(), 1U) << testing::PrintToString(days);
}
