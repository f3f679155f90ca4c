// The farm with its friends, wishing tree, pond and garden of pets; and the fishing contest.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/MeshRenderer.h"
#include "game/core/ChangeSysPara.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

// Plays the farm by tapping as a player does, while commands passed to Do set up level, money,
// items and the date. The fixture opens the farm, and GoTo leads from there to one of its four
// places: Collider1 is the field, Collider2 the wishing tree, Collider3 the pond and Collider4 the
// garden of pets. Hours of growing are skipped by setting the date; the tests then leave the place
// and come back before they read it again. Results are mostly compared as differences from a value
// read just before. Tests that need another beginning derive from Play itself.
class Farm : public Play {
 protected:
  Farm() {
    // The amounts are known to the tests: buying one fine seed must leave 990 of these 1000.
    Do("level 45");
    Do("money 1000");
    Do("coin 50000");
    Open(ESubSys::Farm);
    Until("FarmPanel");
  }
  void GoTo(const char* place) {
    Tap(place);
    // The way there takes time; a tap that comes too early would miss what lies at the place.
    Wait(1);
  }
  // To the first plot of the farm, with what the journeys don't show: the plain way is theirs.
  void SowWheat(const char* plot) {
    // Works only at the field, so GoTo("Collider1") has to come first.
    Tap(plot);
    Tap("=麦");
    Tap("SeedInfoDialog/Btn_Confirm");
  }
  double Seeds() { return core->player_->noraml_farm_seed_; }
};

TEST_F(Farm, SowsRipensAndHarvestsOnce) {
  GoTo("Collider1");
  double seeds = Seeds(), coins = core->player_->coin_;
  // The limit is exact: whoever has as many seeds as the price can pay, one more is too many.
  EXPECT_TRUE(CanPay(GameClient::ERewardType_FarmNormalSeed, seeds));
  EXPECT_FALSE(CanPay(GameClient::ERewardType_FarmNormalSeed, seeds + 1));
  SowWheat("Land0/Collider");
  EXPECT_EQ(seeds - Seeds(), 5);
  EXPECT_EQ(Text("Label_RemainTime"), "1時間");
  // Far beyond the hour that the wheat needs.
  Do("date 2026-04-01 12:00");
  Tap("Button_Back");
  GoTo("Collider1");
  // A ripe plot opens the same dialog as a seed does; its confirmation now harvests.
  Tap("Land0/Collider");
  EXPECT_EQ(Text("Label_RewardCount"), "10000");
  Tap("SeedInfoDialog/Btn_Confirm");
  EXPECT_EQ(core->player_->coin_ - coins, 10000);
  Tap("Button_Confirm");
  // Harvesting the whole field finds nothing left, and the coins must stay at the 10000 already
  // gained.
  Tap("Btn_Reward");
  EXPECT_EQ(Toasts().Last(), "収穫できる作物がありません");
  EXPECT_EQ(core->player_->coin_ - coins, 10000);
}

TEST_F(Farm, AHarvestBringsAllThatVipPromises) {
  Do("vip 8");  // 40% more
  GoTo("Collider1");
  SowWheat("Land0/Collider");
  Do("date 2026-04-01 12:00");
  double coins = core->player_->coin_;
  Tap("Button_Back");
  GoTo("Collider1");
  Tap("Land0/Collider");
  // The label keeps the bonus apart: 40% of 10000 is 4000. What is paid out is the sum, 14000.
  EXPECT_EQ(Text("Label_RewardCount"), "10000(+4000)");
  Tap("SeedInfoDialog/Btn_Confirm");
  EXPECT_EQ(core->player_->coin_ - coins, 14000);
}

TEST_F(Play, TheFarmHelpsAllOfManyFriends) {
  Do("level 45");
  Do("vip 15");
  // Sixty friends, so that a single command has to get through a long list of them.
  for (int id = 700001; id <= 700060; ++id) Do(Str("befriend ", id));
  Open(ESubSys::Farm);
  Until("FarmPanel");
  double coins = core->player_->coin_;
  Do("autoOperateFarm 4");
  EXPECT_GT(core->player_->coin_, coins);
}

TEST_F(Farm, PullsOutOnlyWhenAsked) {
  GoTo("Collider1");
  SowWheat("Land0/Collider");
  // A plot that still grows opens the dialog of the plant, not the choice of seeds.
  Tap("Land0/Collider");
  Tap("FarmPlantDialog/Btn_Cancel");
  // Answering no must leave the plant and its remaining time as they were; only yes clears the
  // plot.
  Tap("=いいえ");
  EXPECT_TRUE(Shown("Label_RemainTime"));
  Tap("FarmPlantDialog/Btn_Cancel");
  Tap("=はい");
  EXPECT_FALSE(Shown("FarmPlantDialog"));
  EXPECT_FALSE(Shown("Label_RemainTime"));
}

// Its second half reaches neither the plot that lies where one went nor the window that a plot opens.
TEST_F(Farm, TakesADoubleClickForOne) {
  DoubleClick("Collider1");
  // Without waiting for the arrival, a missing dialog would prove nothing.
  Wait(1);
  EXPECT_FALSE(Shown("SelectSeedDialog"));
  DoubleClick("Land0/Collider");
  Until("SelectSeedDialog");
  EXPECT_FALSE(Shown("SeedInfoDialog"));
}

TEST_F(Farm, SellsFineSeedsToWhoLacksThem) {
  GoTo("Collider1");
  Tap("Land0/Collider");
  // Switches to the fine seeds, of which the player has none; confirming therefore leads by way of
  // a question to the shop.
  Tap("SeedTypeToggles/Toggle1");
  Tap("=金の麦");
  Tap("SeedInfoDialog/Btn_Confirm");
  Tap("=はい");
  EXPECT_FALSE(Shown("SelectSeedDialog"));
  EXPECT_EQ(Text("Label_SaleRecieveCount"), "10");
  // Holding the button goes on counting: from 1 to 6 in this time. Holding the other one for
  // longer than needed stops at 1, not at 0.
  Hold("BuySeedDialog/Btn_Add", 0.85);
  EXPECT_EQ(Text("Label_SaleCount"), "6");
  Hold("BuySeedDialog/Btn_Reduce", 2);
  EXPECT_EQ(Text("Label_SaleCount"), "1");
  Tap("BuySeedDialog/Btn_Buy");
  EXPECT_EQ(core->player_->advance_farm_seed_, 1);
  // One seed at 10 from the 1000 of the fixture.
  EXPECT_EQ(core->player_->money_, 990);
}

TEST_F(Farm, VisitsAFriendAndComesHome) {
  Do("befriend 700001");
  Do("befriend 700002");
  Tap("Btn_ShowFriend");
  Wait(0.5);
  Tap("=風来の竜");
  Wait(2.5);
  EXPECT_EQ(Text("Label_PlayerName"), "風来の竜");
  Tap("FriendPanel/Sprite_Black");
  Wait(0.5);
  GoTo("Collider1");
  // Read after the arrival at the friend's field, so that the difference is the thanks alone.
  double coins = core->player_->coin_;
  Tap("FriendBtnList/Btn_Fertilize");  // is thanked for once
  double thanked = core->player_->coin_;
  EXPECT_GT(thanked, coins);
  Tap("Button_Confirm");
  // The same help once more, this time by command: the coins must stay at what the first thanks
  // brought.
  Do("autoOperateFarm 2 700001");
  EXPECT_EQ(core->player_->coin_, thanked);
  Tap("Button_GoHome");
  Wait(2.5);
  EXPECT_EQ(Text("Label_PlayerName"), core->player_->playerName_);
  EXPECT_FALSE(Shown("Button_GoHome"));
}

// As the schedule does. Whoever goes back looks over the farm.
TEST_F(Farm, LinksLeadToItsPlaces) {
  Open(ESubSys::LOBBY);
  // The parameter names the wishing tree as the target within the farm, so its button appears
  // without a tap on Collider2.
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Farm, GameClient::ELimitSystemType_WishTree));
  Until("Button_MyWish");
  Tap("Button_Back");
  EXPECT_FALSE(Shown("Button_MyWish"));
  // Works only if the way back led to the farm's overview and not to the lobby.
  Tap("Collider1");
  Until("SeedCount");
}

TEST_F(Farm, ShakesItsFullTreeOnceADay) {
  Do("ripetree");
  GoTo("Collider2");
  double seeds = Seeds();
  Tap("Button_MyWish");
  EXPECT_TRUE(Shown("ShakeGo"));
  // The seeds are counted only after the shaking has ended.
  Gone("ShakeGo");
  Wait(0.2);
  EXPECT_GE(Seeds() - seeds, 10);
  Tap("Button_Confirm");
  Tap("Button_MyWish");
  // The second attempt doesn't even begin to shake; a toast says why.
  EXPECT_FALSE(Shown("ShakeGo"));
  EXPECT_EQ(Toasts().Last(), "本日の実りは受け取り済みです");
}

TEST_F(Farm, PullsOutOneFishWithEachRod) {
  // Any of three items may be on the hook, so their sum is compared. The player owns none of them
  // at first.
  auto fish = [this] {
    int count = 0;
    for (int item : {40090, 40091, 40092})
      count += core->item_bag_->getItemCount(static_cast<std::uint16_t>(item));
    return count;
  };
  GoTo("Collider3");
  Tap("Btn_Coin");
  Tap("CloseBG");
  Until("cricle");
  Until("FXU_FishingSys");  // small enough
  Tap("cricle");
  Until("fashingover");
  EXPECT_EQ(fish(), 1);
  // One of five rods is used up by the cast.
  EXPECT_EQ(Text("vitalityLabel"), "4/5");
  Wait(1.5);
  Tap("fashingover");
  Tap("Btn_Reset");
  Until("cricle");
  Until("fashingover");  // nobody touched the ring
  // A cast that is left alone ends by itself as a failure, and the count of fish stays at 1.
  EXPECT_TRUE(Shown("Sprite_Fail"));
  EXPECT_EQ(fish(), 1);
}

TEST_F(Farm, FeedsPetsThatLiveInTheGarden) {
  Do("own 33001 20");
  Do("activePet 2001 1");
  Do("level 47");
  GoTo("Collider4");
  EXPECT_TRUE(Shown("Sprite_Add"));  // of the places that cost nothing
  double money = core->player_->money_;
  // Opening a locked place costs 100, unlike the free one used below.
  Tap("Sprite_Lock");
  Tap("=確認");
  EXPECT_EQ(money - core->player_->money_, 100);
  Tap("Sprite_Add");
  Tap("=選ぶ");
  EXPECT_EQ(Text("Label_Exp"), "0");
  // The pet gathers experience while time passes. Feeding then turns it into a level, and the
  // label is back at 0.
  Do("date 2026-04-01 12:00");
  Tap("PoundSys/Button_Close");
  Tap("Button_Back");
  GoTo("Collider4");
  EXPECT_NE(Text("Label_Exp"), "0");
  Tap("Button_Feed");
  Tap("=はい");
  EXPECT_TRUE(Shown("LevelUpText"));
  EXPECT_EQ(Text("Label_Exp"), "0");
}

TEST_F(Play, TheFarmHasANightAsTheTownHas) {
  Do("level 45");
  auto ground = [&](int hour) {
    // The hour is set directly, since the light depends on it. The lamp may burn at 20 only, not
    // at 12 or 9.
    Clock::SetLocalNow(DateTime(2027, 3, 1, hour));
    Open(ESubSys::Farm);
    Until("FarmPanel");
    EXPECT_EQ(static_cast<bool>(World::FindActive("Lamp_Pond")), hour == 20);
    Color color = World::FindActive("Meadow_0")->Get<MeshRenderer>()->color;
    // Back to the lobby, so that the next hour finds the farm opened anew.
    Tap("Button_Back");
    Until("Button_Farm", 20);
    return color;
  };
  // Day comes before night, and 9 o'clock after both: its colour must equal that of noon exactly.
  Color byDay = ground(12), byNight = ground(20);
  EXPECT_LT(byNight.g, byDay.g / 2);
  EXPECT_EQ(ground(9), byDay) << "and no night stays behind";
}

TEST_F(Farm, NobodyStandsThereByHalves) {
  // The figure stays active all the time; only its alpha tells whether it is to be seen.
  auto isShown = [](const char* who) { return World::FindActive(who)->First<Renderer>()->alpha > 0; };
  EXPECT_TRUE(isShown("Npc_Pound"));
  GoTo("Collider1");
  Wait(1);
  EXPECT_FALSE(isShown("Npc_Pound"));  // the bar would cut off his head
  Tap("Button_Back");
  Wait(2);
  EXPECT_TRUE(isShown("Npc_Pound"));
}

TEST_F(Farm, TakesItsWindowsAlong) {
  Do("own 33001 20");
  Do("activePet 2001 1");
  Do("level 47");
  GoTo("Collider4");
  Tap("Sprite_Add");
  EXPECT_TRUE(Shown("FarmPetSelectDialog"));
  // Leaves with the dialog still open, which must close together with the farm.
  Open(ESubSys::LOBBY);
  Until("Button_Farm");
  EXPECT_FALSE(Shown("FarmPetSelectDialog"));
}

TEST_F(Play, TheContestRewardsItsAnglersOnTheNextDay) {
  Do("level 30");
  Do("money 5000");
  Do("date 2026-02-28 12:00");
  Do("playerTimeLimitFishBuy 2 60");
  // Not each cast need bring a fish, so only a sum above zero is asked for.
  for (int i = 0; i < 60; ++i) Do("playerTimeLimitFishFish 2 1");
  EXPECT_GT(core->m_viewTimeLimitFishingData->fish1 + core->m_viewTimeLimitFishingData->fish2, 0);
  // 2026 is no leap year: this is the day after February 28.
  Do("date 2026-03-01 12:00");
  Wait(1);
  EXPECT_GT(LettersAbout("釣り大会の報酬"), 0);
}

TEST_F(Farm, KeepsNothingOfWhatItShowed) {
  Do("own 33001 20");
  Do("activePet 2001 1");
  // The round must end where it began, in the opened farm, since it is meant to be repeated.
  LeavesNothing("Farm", [this] {
    for (const char* place : {"Collider1", "Collider2", "Collider3", "Collider4"}) {
      GoTo(place);
      // The garden may show a window of its own, which would keep the way back from being tapped.
      if (Shown("PoundSys")) Tap("PoundSys/Button_Close");
      Tap("Button_Back");
    }
    Tap("Button_Back");
    Until("Button_Farm");
    Wait(1);
    Open(ESubSys::Farm);
    Until("FarmPanel");
  });
}
