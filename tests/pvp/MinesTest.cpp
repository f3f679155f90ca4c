// The mines: food, raids from both sides, and whom one may rob.
#include "abi/ActivityEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/native/Client.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/ItemData.h"
#include "game/native/import/Competition.h"
#include "game/native/model/Player.h"
#include "game/pvp/mines/MineSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Every test starts on the main page of the mines at level 20. Those about digging start a mine
// with a command and then move the date instead of waiting for hours.
class Mines : public Play {
 protected:
  Mines() {
    Do("level 20");
    GoTo(ELimitSystemType_Mine);
    Until("MineMainUI");
  }
  int Food() { return ClientImport::getMineFoodNum(game_client_->local_client_id_); }
};

TEST_F(Mines, MoreBoxesWaitForWhoGetsDiamondsForThem) {
  Do("mine_begin_mining 2 3");
  Do("date 2026-03-01 23:00");
  Do("mine_obtain_miningaward");
  // The offer is made on coming back to the page, so the test leaves for another system and
  // returns.
  Open(ESubSys::ChargeSys);
  PubMethod::NormalBackToLastSysCall();
  Until("MineExtraBoxRewardUI/Btn_Open");

  double money = core->player_->money_;
  Key("Return");  // struck to get on
  EXPECT_EQ(core->player_->money_, money);
  Tap("MineExtraBoxRewardUI/Btn_Close");  // who wants none isn't asked at each return
  Open(ESubSys::ChargeSys);
  PubMethod::NormalBackToLastSysCall();
  Until("MineMainUI");
  // Something that should stay away needs time in which it could have appeared, or the check would
  // pass too early.
  Wait(1);
  EXPECT_FALSE(Shown("MineExtraBoxRewardUI"));
}

TEST_F(Mines, WhoeverGoesOnTouchingPaysForNoBox) {
  // Without money a touch on the paying button would change nothing, and the last check would
  // prove nothing.
  Do("money 500");
  Do("mine_begin_mining 2 3");
  Do("date 2026-03-01 23:00");
  Do("mine_obtain_miningaward");
  Drag("MineGetRewardUI/Button_Submit", {50, 0});  // its right part is touched from here on
  GoOnTouching(3, 0.3);
  EXPECT_TRUE(Shown("MineExtraBoxRewardUI"));
  EXPECT_EQ(core->player_->money_, 500);
}

TEST_F(Mines, WhoWaitsThereSeesTheWholeYieldAtTheEnd) {
  Do("mine_begin_mining 2 3");
  Tap("MineMainUI/Button_Mine");
  Until("MineResourceInfo");
  ::Text before = Text("Label_LastTimeValue");
  Do("date 2026-03-01 23:00");
  // The label changes some time after the date does. The first new text seen must already be the
  // span of zero.
  When([&] { return Text("Label_LastTimeValue") != before; });
  EXPECT_EQ(Text("Label_LastTimeValue"), PubMethod::Span(0));
}

TEST_F(Mines, ADayOfDoubleRewardsIsToldThere) {
  // Set before the page is entered anew, since the fixture has opened it once already.
  DoubleRevenueSys::GetInstance()->sysType = ELimitSystemType_Mine;
  Open(ESubSys::ChargeSys);
  PubMethod::NormalBackToLastSysCall();
  Until("DoubleRevenueTipsCircle");
}

// Food is item 17 and its limit is 10. Buying is refused at 10, but from 6 it adds 5 and may end
// above the limit at 11, for 30 of the 100. Taking 3 leaves 8, and half an hour brings one back,
// which makes 9.
TEST_F(Mines, FoodIsSpentOnRaidsAndComesBack) {
  EXPECT_EQ(Food(), 10);
  EXPECT_TRUE(MineSys::CheckShowRedTips());  // there is no more room
  Do("mine_buy_food");
  Expect("FlashDialog/Label_Content", "兵糧が満杯*");
  Do("reward 17 -4");
  EXPECT_FALSE(MineSys::CheckShowRedTips());
  Do("money 100");
  Do("mine_buy_food");
  EXPECT_EQ(Food(), 11);
  EXPECT_EQ(core->player_->money_, 70);
  Do("reward 17 -3");
  Wait(1801);
  EXPECT_EQ(Food(), 9);
}

// The event doubles what is dug out while it lasts, and takes nothing back.
TEST_F(Mines, WhatIsDugOutStays) {
  auto dugOut = [] {
    int isCoin = 0, id = 0, amount = 0;
    getMineCurAward(getPlayerDBId(), isCoin, id, amount);
    return amount;
  };
  Do("date 2026-03-14 22:00");  // a Saturday, on which the mines give twice as much
  Do("mine_begin_mining 2 3");
  Do("date 2026-03-14 23:59");
  Wait(1);
  int before = dugOut();
  // A full shift of 8 hours yields 60,000, so two doubled hours give 30,000. Only 119 minutes have
  // passed, which makes 29,750 and explains the room of 300.
  EXPECT_NEAR(before, 2 * 60'000 * 2 / 8, 300);
  Do("date 2026-03-15 00:01");
  Wait(1);
  // Two hours reckoned anew at the single rate would come to about 15,000, which this check would
  // catch.
  EXPECT_GE(dugOut(), before);
}

TEST_F(Mines, WhatIsDugOutIsTakenOnce) {
  std::int64_t me = getPlayerDBId();
  double coins = core->player_->coin_;
  Do("mine_begin_mining 2 3");
  // The state goes from Mining to Done by the clock and to None by taking the yield. A request in
  // Mining or None brings no coins.
  EXPECT_EQ(getMineCurState(me), EMinePlayerStatus_Mining);
  Do("mine_obtain_miningaward");  // too early
  EXPECT_EQ(core->player_->coin_, coins);
  Do("date 2026-03-03 08:00");
  Wait(1);
  EXPECT_EQ(getMineCurState(me), EMinePlayerStatus_Done);
  Do("mine_obtain_miningaward");
  double dugOut = core->player_->coin_ - coins;
  // Three fifths lost leave 24,000 of the 60,000. The amount depends on the raids, so a range is
  // checked.
  EXPECT_GT(dugOut, 60'000 * 0.4);  // three robbers take a fifth each at most
  EXPECT_LE(dugOut, 60'000);
  Do("mine_obtain_miningaward");
  EXPECT_EQ(core->player_->coin_ - coins, dugOut);
  EXPECT_EQ(getMineCurState(me), EMinePlayerStatus_None);
}

TEST_F(Mines, WhoeverStaysSeesTheEndOfTheMine) {
  Tap("Button_Mine");
  Until("MineSceneUI");
  Do("mine_begin_mining 2 3");
  Until("MineResourceInfo");
  Do("date 2026-03-03 08:00");
  Until("MineFinishUI");
  Wait(1);
  Key("Escape");
  Tap("MineGetRewardUI/Button_Submit");
  EXPECT_FALSE(Shown("MineResourceInfo"));
}

// Leaving must lead to the lobby even if the mines were entered from the schedule, and not back to
// where one came from.
TEST_F(Mines, WhoeverComesFromElsewhereCanLeaveToo) {
  Tap("Button_Back");
  Until("LobbySystem");
  Open(ESubSys::Schedule);
  GoTo(ELimitSystemType_Mine);
  Until("MineMainUI");
  Tap("Button_Back");
  Until("LobbySystem");
}

TEST_F(Mines, FoodIsOfferedAtItsPriceOfToday) {
  Do("money 1000");
  // Emptied first, so that both purchases find room below the limit.
  Do("reward 17 -10");
  int price = 30;
  for (int i = 0; i < 2; ++i) {
    Tap("Btn_AddPower");
    EXPECT_EQ(Text("Label_MoneyCount"), Str(price));
    double money = core->player_->money_;
    Tap("Con_BuyPoint/Button_Submit");
    EXPECT_EQ(money - core->player_->money_, price);
    std::uint8_t paidWith = 0;
    // Asked after the purchase, so the second pass compares the label and the payment with the
    // price that holds by then.
    price = getPlayerBuyCurrencyCost(EBuyCurrencyType_MineFood, 0, 0, paidWith);
  }
}

}  // namespace
