// Schedule, carnivals and lotteries, as the offline game holds them.
#include <gtest/gtest.h>

#include "tests/OfflineGame.h"

namespace {

// Compared with a whole reply, this also shows that a refused command says nothing else.
const Lines refused = {"refused"};

// Each test gets a game of its own with a new player and 1000 diamonds. The player is created
// first, because the money belongs to it.
struct OfflineActivities : testing::Test {
  OfflineActivities() {
    game.Say("createPlayer 劉備 1");
    game.Say("lessons off");
    game.Say("money 1000");
  }
  int Diamonds() const { return static_cast<int>(game.Player()->money_); }

  OfflineGame game{"liu"};
};

}  // namespace

TEST_F(OfflineActivities, AMissedMealCanBeHadForDiamonds) {
  game.Say("date 2026-03-10 13:00");
  game.Wait(0.1);
  // Sets the sum anew after the change of date, so that the 990 below shows the price alone: 1000
  // - 10.
  game.Say("money 1000");
  EXPECT_EQ(Named(game.Say("getPowerReward 20006"), "handleFinishQuest"), Lines({"handleFinishQuest 20006"}));
  EXPECT_EQ(Diamonds(), 990);
  EXPECT_EQ(game.Say("getPowerReward 20006"), refused);
  EXPECT_EQ(game.Say("getPowerReward 20007"), refused);  // it is still on the table
  // The refusal above came without loss: the same meal can still be had in the ordinary way.
  EXPECT_FALSE(Named(game.Say("finishQuest 20007"), "handlePlayPoint").empty());
}

TEST_F(OfflineActivities, CarnivalTasksAreRewardedOnceAndOnTheirDay) {
  // The same request is refused before the stage is played and granted after it, so the stage is
  // what makes the difference.
  EXPECT_EQ(game.Say("carnivalGetItemAward 121"), refused);
  game.Say("stage 1 6");
  EXPECT_EQ(Named(game.Say("carnivalGetItemAward 121"), "handleCarnivalItemStatus"),
            Lines({"handleCarnivalItemStatus 121 3 6 10"}));
  EXPECT_EQ(game.Say("carnivalGetItemAward 121"), refused);
  EXPECT_EQ(game.Say("carnivalGetItemAward 221"), refused);
  EXPECT_EQ(game.Say("carnivalGetGlobalAward"), refused);  // until the last day
}

TEST_F(OfflineActivities, TheLuckyCatGivesMoreThanItTakesOnItsDay) {
  game.Say("date 2026-03-10 13:00");  // a Tuesday of week A
  game.Say("requestFortuneCat 2 1");
  // The gain varies, so only its lower bound is checked: at least 2 more than the 1000 at the
  // start, with the stake already paid.
  EXPECT_GE(Diamonds(), 1002);
  EXPECT_EQ(game.Say("requestFortuneCat 2 1"), refused);  // the second comes next
  game.Say("date 2026-03-11 13:00");
  // This is the turn that would come next, so it is the day and not the order that refuses it.
  // Only the last line is compared, as others may come before it.
  EXPECT_EQ(game.Say("requestFortuneCat 2 2").back(), "refused");
}
