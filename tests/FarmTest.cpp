// The farm with its friends, wishing tree, pond and garden of pets; and the fishing contest.
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "game/minigames/FarmRecords.h"
#include "game/minigames/FarmSys.h"
#include "game/native/Client.h"
#include "tests/OfflineGame.h"
#include "tests/Play.h"

using Action = FarmLandData::LandActionType;

// Walks through the farm as a player does, and compares seeds, coins and money with what the
// labels promise. The constructor gives level and means before it opens the farm, and waits for
// its panel. GoTo moves to a place and SowWheat fills a plot there, so GoTo has to come first.
class Farm : public Play {
 protected:
  Farm() {
    Do("level 45");
    Do("money 1000");
    Do("coin 50000");
    Open(ESubSys::Farm);
    Until("FarmPanel");
  }
  void GoTo(const char* place) {
    Tap(place);
    Wait(1);
  }
  // To the first plot of the farm, with what the journeys don't show: the plain way is theirs.
  void SowWheat(const char* plot) {
    Tap(plot);
    Tap("=麦");
    Tap("SeedInfoDialog/Btn_Confirm");
  }
  double Seeds() { return core->player_->noraml_farm_seed_; }
};

TEST_F(Farm, SowsRipensAndHarvestsOnce) {
  GoTo("Collider1");
  // Noted before sowing, since the later checks are about differences.
  double seeds = Seeds(), coins = core->player_->coin_;
  SowWheat("Land0/Collider");
  EXPECT_EQ(seeds - Seeds(), 5);
  EXPECT_EQ(Text("Label_RemainTime"), "01:00:00");
  // The label says one hour; the new date is meant to lie far beyond it. The place is left and
  // entered again before the harvest.
  Do("date 2026-04-01 12:00");
  Tap("Button_Back");
  GoTo("Collider1");
  Tap("Land0/Collider");
  EXPECT_EQ(Text("Label_RewardCount"), "10000");
  Tap("SeedInfoDialog/Btn_Confirm");
  EXPECT_EQ(core->player_->coin_ - coins, 10000);
  Tap("Button_Confirm");
  // A second harvest finds nothing: the toast says so, and the gain stays at 10000.
  Tap("Btn_Reward");
  EXPECT_EQ(Toasts().Last(), "収穫できる作物がありません");
  EXPECT_EQ(core->player_->coin_ - coins, 10000);
}

TEST_F(Farm, PullsOutOnlyWhenAsked) {
  GoTo("Collider1");
  SowWheat("Land0/Collider");
  Tap("Land0/Collider");
  Tap("FarmPlantDialog/Btn_Cancel");
  Tap("=いいえ");
  EXPECT_TRUE(Shown("Label_RemainTime"));
  Tap("FarmPlantDialog/Btn_Cancel");
  Tap("=はい");
  EXPECT_FALSE(Shown("FarmPlantDialog"));
  EXPECT_FALSE(Shown("Label_RemainTime"));
}

TEST_F(Farm, SellsFineSeedsToWhoLacksThem) {
  GoTo("Collider1");
  Tap("Land0/Collider");
  Tap("SeedTypeToggles/Toggle1");
  Tap("=金の麦");
  Tap("SeedInfoDialog/Btn_Confirm");
  Tap("=はい");
  EXPECT_FALSE(Shown("SelectSeedDialog"));
  EXPECT_EQ(Text("Label_SaleRecieveCount"), "10");
  // Holding goes on counting, to 6 after 0.45 seconds; holding the other button for 2 seconds
  // stops at 1 and not below.
  Hold("BuySeedDialog/Btn_Add", 0.45);
  EXPECT_EQ(Text("Label_SaleCount"), "6");
  Hold("BuySeedDialog/Btn_Reduce", 2);
  EXPECT_EQ(Text("Label_SaleCount"), "1");
  Tap("BuySeedDialog/Btn_Buy");
  EXPECT_EQ(core->player_->advance_farm_seed_, 1);
  // Of the 1000 given in the constructor, the purchase takes 10.
  EXPECT_EQ(core->player_->money_, 990);
}
