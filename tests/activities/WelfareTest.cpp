// The welfare hub and the recharge store, played against the offline game.
#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/PlayerRecords.h"
#include "clientdll/raise/Welfare.h"
#include "engine/play/Sight.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/logins/TimeLimitLoginSys.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/core/ESubSys.h"
#include "game/core/TheOne.h"
#include "game/login/LoginType.h"
#include "game/native/Client.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Plays the welfare hub, the recharge store and the dated activities through text commands and
// taps on named widgets, then checks the player's record, the hub's manager and what is on screen.
// A test moves the date with GoTo, opens a page with Show and pays with Recharge, which all act on
// the one running game. Most tests use both ways in: taps prove the page, commands prove that the
// game itself keeps the rule. Order names hold the day and a running number, so a test that
// changes the date before it pays has to renew the day as well.
class Welfare : public Play {
 protected:
  Welfare() { Do("level 20"); }

  double Diamonds() const { return game_client_->player_->money_; }
  // The hub is opened first and only then turned to the page. The short wait lets the change
  // settle before a test looks for widgets.
  void Show(ActivityType type) {
    WelfareSysManager::GetInstance()->show();
    WelfareSysManager::GetInstance()->showRightSystem(type);
    Wait(0.1);
  }
  // In the second week a chest waits each day.
  void GoTo(const ::Text& date) {
    // The hour is fixed so that a date alone names the moment. The chest window comes only on some
    // days, so it is looked for before it is closed; left open, it would lie over the page that
    // the test wants.
    Do(Str("date ", date, " 10:00"));
    Wait(1);
    if (Shown("TimeLimitLogin")) Tap("TimeLimitLogin/Btn_Close");
  }
  // Asks for an order and then delivers it under the name that the game gave it. On day 20000 the
  // first call delivers order-20000-1 and the second order-20000-2. The number must keep step with
  // the game's own, so an order requested by hand before a call here would shift it.
  void Recharge(const char* pack, int id) {  // as the store does it
    Do(Str("playerPayGenkey ", id, " 0"));
    Do(Str("deliverOrder order-", today, "-", ++orders, " ", pack));
  }

  // Whole days since the epoch, read once when the fixture is built. It doesn't follow later date
  // commands.
  int today = static_cast<int>(getDateSec() / 86400), orders = 0;
};

TEST_F(Welfare, ADayIsSignedOnceAndTheNextOneTomorrow) {
  Show(ActivityType_DailySign);
  EXPECT_TRUE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_DailySign));
  Tap("SignSys/1");
  When([] { return game_client_->player_->sign_num_ == 1; });
  EXPECT_EQ(game_client_->player_->coin_, 60000);
  EXPECT_FALSE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_DailySign));
  // The command goes around the page, so here it is the game that refuses the second signing and
  // leaves the coins at 60000.
  Do("signIn");
  EXPECT_EQ(game_client_->player_->coin_, 60000);
}

TEST_F(Welfare, ARewardOfAnotherDayTellsWhatItIs) {
  Show(ActivityType_DailySign);
  Tap("SignSys/2");
  EXPECT_TRUE(Shown("RewardTips"));
  // Nobody closes the tip: it has to go by itself within these three seconds.
  Wait(3);
  EXPECT_FALSE(Shown("RewardTips"));
  Tap("SignSys/1");
  EXPECT_FALSE(Shown("RewardTips"));  // who takes it sees that he has it
}

TEST_F(Welfare, TheStoreLeadsBackToThePageThatOneCameFrom) {
  // Goes into the store and out by its close button, and is done once the lobby is there. The
  // first trip starts with the hub open, so its page must come back; the second starts after the
  // hub was left, so the hub must stay away.
  auto throughTheStore = [this] {
    EXPECT_EQ(PubMethod::ChangeSysCheckOpen(ELimitSystemType_Charge), "");
    Tap("Charge_CloseBtn");
    Until("LobbySystem");
  };
  Show(ActivityType_DailyDiscount);
  throughTheStore();
  EXPECT_TRUE(Shown("DailyDiscountPanel"));
  Tap("WelfareSysPanel/Button_Back");
  Wait(0.1);
  throughTheStore();
  EXPECT_FALSE(Shown("WelfareSysPanel"));
}

TEST_F(Welfare, ABargainForVipsLeadsToNoStoreWhereAllIsTaken) {
  Show(ActivityType_DailyDiscount);
  Tap("Button_Buy#2");
  Tap("TipWindowDialog/Btn_Left");
  // Takes all five packs, after which the store has nothing left to offer. The same button that
  // led to a question before may now only answer with a message.
  for (int pack = 1; pack <= 5; ++pack) Do(Str("gm buyrechargeitem ", pack));
  Toasts();
  Tap("Button_Buy#2");
  EXPECT_FALSE(Shown("TipWindowDialog"));
  // The message has two lines: the VIP level is too low, and today's recharges have been received
  // already.
  EXPECT_EQ(Toasts().Last(), "VIPレベルが足りません\n今日のチャージは受け取り済みです");
}

TEST_F(Welfare, TheFirstPackIsDoubledAndComesOnceADay) {
  // Starting from nothing makes the sum exact: a pack of 50, doubled, is 100.
  Do("money 0");
  Recharge("pack_50", 1);
  EXPECT_EQ(Diamonds(), 100);
  EXPECT_GT(game_client_->player_->player_vip_exp_, 0);
  Do("playerPayGenkey 1 50");
  EXPECT_EQ(Diamonds(), 100);
}

TEST_F(Welfare, AnOrderIsDeliveredOnceAndOnlyForItsProduct) {
  Do("money 0");
  Do("playerPayGenkey 1 50");
  ::Text key = Str("order-", today, "-1 ");
  // The order was made for the other product, so this delivery brings nothing. It must not use the
  // order up either, for the next line still delivers it.
  Do(Str("deliverOrder ", key, "pack_250"));
  EXPECT_EQ(Diamonds(), 0);
  Do(Str("deliverOrder ", key, "pack_50"));
  // A repeated delivery of the same order changes nothing: the diamonds stay at 100.
  Do(Str("deliverOrder ", key, "pack_50"));
  EXPECT_EQ(Diamonds(), 100);
}

TEST_F(Welfare, AMonthCardGivesItsDiamondsOnceADay) {
  Recharge("card_moon", 4);
  // Emptied after the purchase, so that diamonds which came with the card itself aren't counted.
  // Two requests then give 50 and not 100.
  Do("money 0");
  Do("getMonthCardRewards 1");
  Do("getMonthCardRewards 1");
  EXPECT_EQ(Diamonds(), 50);
}

TEST_F(Welfare, TheGiftForTheFirstRechargeGrowsUntilItIsTaken) {
  EXPECT_FALSE(FirstChargeSysManager::GetInstance()->CheckShowRedTips());
  Recharge("pack_50", 1);
  Recharge("pack_250", 3);
  EXPECT_TRUE(FirstChargeSysManager::GetInstance()->CheckShowRedTips());
  // Set to zero after both recharges, so that the 50000 below are the gift alone. The second
  // request must leave them as they are.
  Do("coin 0");
  Do("getFirstChargeReward");
  EXPECT_EQ(game_client_->player_->coin_, 50000);
  Do("getFirstChargeReward");
  EXPECT_EQ(game_client_->player_->coin_, 50000);
}

TEST_F(Welfare, FiveDaysOfSmallRechargesGiveOneMoreReward) {
  // The days 2 to 6 make five. The date text puts a 0 before the day, so the loop can't go past 9
  // as it stands.
  for (int day = 2; day <= 6; ++day) {
    Do(Str("date 2026-03-0", day, " 10:00"));
    Wait(1);
    // Renewed before each payment, since the order's name carries the day. The running number
    // isn't reset: the fifth day delivers the fifth order.
    today = static_cast<int>(getDateSec() / 86400);
    Recharge("pack_50", 1);
  }
  Show(ActivityType_PennyCharge);
  EXPECT_TRUE(Shown("FinalReward/FXU_RewardItemPrefab01"));
  Tap("FinalReward");
  When([&] { return Shown("RewardBoxDialog"); });
  EXPECT_FALSE(Shown("FinalReward/FXU_RewardItemPrefab01"));
}

TEST_F(Welfare, WhatARechargeBringsGoesOnWaiting) {
  Recharge("pack_50", 1);
  Open(ESubSys::BAG);
  Open(ESubSys::LOBBY);
  Until("Btn_MoreActivities");
  Tap("Btn_MoreActivities");
  Until("Button_ChargeSign/Sprite_RedTip");
  // Logs in again with the reward still untaken. It must be reported once more afterwards, and the
  // last line waits for that because it may arrive later than the lobby.
  PubMethod::ToLoginCall(LoginType::ReLogin);
  Until("EnterGameBox");
  Tap("EnterGameBox/Btn_EnterGame");
  Until("LobbySystem");
  When([] { return WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_PennyCharge); });
}

TEST_F(Welfare, TheHubOpensAgainAfterItWentWithAnotherScreen) {
  Open(ESubSys::BAG);
  Show(ActivityType_DailySign);
  // The store replaces the screen under the hub and takes the hub along. A manager that still
  // believed the hub open would not show it at the next call.
  Open(ESubSys::ChargeSys);
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("WelfareSysPanel"));
  Show(ActivityType_DailySign);
  EXPECT_TRUE(Shown("WelfareSysPanel"));
}

TEST_F(Welfare, AVipPackNeedsItsLevel) {
  Do("money 1000");
  Do("requestBuyVIPShopItem 3");
  EXPECT_EQ(Diamonds(), 1000);
  Do("vip 3");
  // With the level reached the pack costs 200, and only once: two requests leave 800, not 600.
  Do("requestBuyVIPShopItem 3");
  Do("requestBuyVIPShopItem 3");
  EXPECT_EQ(Diamonds(), 800);
}

TEST_F(Welfare, OnlyWhatWasFetchedOfAMonthCardShowsAsAReward) {
  enum State { Waiting = 1, Fetched };
  Recharge("card_moon", 4);
  Show(ActivityType_Monthcard);
  // Both calls carry the same figures and differ in the state alone, 1 here and 2 below, so it is
  // the state that decides whether a reward is shown.
  Raise::handleMonthCardInfo(Me(), 1, Waiting, 1000, 50, 20, 30, 50);
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  Raise::handleMonthCardInfo(Me(), 1, Fetched, 1000, 50, 20, 30, 50);
  EXPECT_TRUE(Shown("RewardBoxDialog"));
}

TEST_F(Welfare, TheStoreHandsOverWhatIsTapped) {
  Do("money 0");
  Open(ESubSys::ChargeSys);
  Tap("chargeItem1");
  // Waits for the first diamond only; the exact sum is checked after it.
  When([&] { return Diamonds() > 0; });
  EXPECT_EQ(Diamonds(), 100);
}

TEST_F(Welfare, WhatIsHeldOnADayIsListedWithItsPage) {
  struct Day {
    const char* date;
    std::vector<ActivityType> held;
  };
  // Dates rise, so the clock only moves forward. A type may stand under several days, as
  // DoubleDrop does under the 10th and the 19th.
  const Day days[] = {{"2026-03-10", {ActivityType_DoubleDrop, ActivityType_DoubleDropActivity}},
                      {"2026-03-12", {ActivityType_AddTimes}},
                      {"2026-03-13", {ActivityType_LuckyDay1}},
                      {"2026-03-14", {ActivityType_Mine}},
                      {"2026-03-18", {ActivityType_EnhancePromotion, ActivityType_TimeLimitDiscount}},
                      {"2026-03-19",
                       {ActivityType_Farm, ActivityType_GatherItem, ActivityType_DoubleDrop,
                        ActivityType_DoubleDropActivity}},
                      {"2026-03-22", {ActivityType_LuckyDay2}}};
  auto hub = WelfareSysManager::GetInstance();
  for (const auto& [date, held] : days) {
    GoTo(date);
    // Goes through the types of all days, not just of this one, so that a page which is open on a
    // wrong day is found too. The count is 1 or 0: on the 12th AddTimes must be open and Mine
    // closed.
    for (const Day& day : days) {
      for (ActivityType type : day.held)
        EXPECT_EQ(hub->systemOpened(type), std::count(held.begin(), held.end(), type)) << date << type;
    }
    for (ActivityType type : held) {
      Show(type);
      EXPECT_EQ(Text("Label_Title"), hub->GetActivityIndexDataByActivityType(type)->title_);
      // Leaves no window open for the next date, as the chest window doesn't come over another one
      // and GoTo couldn't clear it away.
      hub->hide();
    }
  }
}

TEST_F(Welfare, MidnightTurnsNoPage) {
  GoTo("2026-03-10");
  Show(ActivityType_ActivityShow);
  // The date changes while the page is open; both the chosen type and the panel must outlast it.
  Do("date 2026-03-11 10:00");
  Wait(1);
  EXPECT_EQ(WelfareSysManager::GetInstance()->GetCurShowRightSysType(), ActivityType_ActivityShow);
  EXPECT_TRUE(Shown("ActivityShowPanel"));
}

TEST_F(Welfare, ADiscountIsNewsUntilItsOwnPageWasSeen) {
  GoTo("2026-03-18");
  // Another page of the same day is seen first, and that must not count as having seen the
  // discount.
  Show(ActivityType_EnhancePromotion);
  EXPECT_TRUE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_TimeLimitDiscount));
  Show(ActivityType_TimeLimitDiscount);
  EXPECT_FALSE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_TimeLimitDiscount));
}

TEST_F(Welfare, ADayOfDoubleGainsIsNewsOnceHoweverOftenOneComes) {
  auto isNews = [] { return WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_DoubleDropActivity); };
  GoTo("2026-03-10");
  EXPECT_TRUE(isNews());
  Show(ActivityType_DoubleDropActivity);
  EXPECT_FALSE(isNews());
  // Drops the object with all that it remembers, so the page can only count as seen if that was
  // kept elsewhere.
  EndTheOne<DoubleRevenueSys>();  // as at the next login
  DoubleRevenueSys::GetInstance();
  // Waits until the new object knows that the activity is held. Before that, no news could simply
  // mean that nothing has been loaded.
  When([] { return DoubleRevenueSys::GetInstance()->Opened(ActivityType_DoubleDropActivity); });
  EXPECT_FALSE(isNews());
  WelfareSysManager::GetInstance()->hide();
  GoTo("2026-03-19");
  EXPECT_TRUE(isNews());
}

TEST_F(Welfare, ACardIsChosenOnlyOnceTheyAreMixed) {
  GoTo("2026-03-13");
  Show(ActivityType_LuckyDay1);
  EXPECT_TRUE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_LuckyDay1));
  // Mixing takes a moment, so the card is tapped two seconds later; turning it gets three more.
  Tap("WashBtn");
  Wait(2);
  Tap("LuckItem5/model1");
  Wait(3);
  EXPECT_TRUE(Shown("LuckItem5/model2"));
  EXPECT_TRUE(Shown("=本日の報酬は受け取り済みです"));
  EXPECT_FALSE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_LuckyDay1));
}

TEST_F(Welfare, AChestWaitsOnEachDayOfTheSecondWeek) {
  WelfareSysManager::GetInstance()->show();
  Do("date 2026-03-11 10:00");
  Wait(2);
  EXPECT_FALSE(Shown("TimeLimitLogin")) << "over another window";
  // With the hub gone nothing holds the chest back any longer.
  WelfareSysManager::GetInstance()->hide();
  When([&] { return Shown("TimeLimitLogin"); });
  auto login = TimeLimitLoginSys::GetInstance();
  EXPECT_TRUE(login->CheckCurrentRewardComplete());
  // The day turns while the window is still open, so closing it must cover the new day as well.
  Do("date 2026-03-12 10:00");
  Wait(2);
  Tap("TimeLimitLogin/Btn_Close");
  Wait(2);
  EXPECT_FALSE(Shown("TimeLimitLogin")) << "again, though the new day was seen in it";
  login->ShowPanel();
  // A long press only shows what is inside. The tap below is what takes the chest.
  Hold("TimeLimitLogin/RewardItemPrefab(Clone)", 1);
  Wait(0.1);
  EXPECT_FALSE(Shown("RewardBoxDialog")) << "by a look at what the chest holds";
  Tap("=2回目");
  When([&] { return login->CurrentAwardReceived(); });
}

TEST_F(Welfare, AContestShowsHowFarThePlayerIs) {
  Do("date 2026-03-17 10:00");
  Wait(1);
  Do("challegeInit");
  // Runs one challenge from start to end and clears the wait after it. This is the one that the
  // label counts in 1/3.
  for (const char* command : {"requestChallege 700004 300", "closeField", "clearChallegeCooldown"})
    Do(command);
  Show(ActivityType_SportsGift);
  EXPECT_EQ(Text("Label_Progress"), "1/3");
}

TEST_F(Welfare, NoDotStaysWhereEverythingWasTaken) {
  GoTo("2026-03-11");
  Do("vip 3");
  Do("money 1000");
  Do("requestBuyVIPShopItem 3");  // for 200: enough for the first gift
  Show(ActivityType_ConsumeGift);
  auto dots = [] { return Sight::Find("Scroll_Buttons/Sprite_RedPoint").size(); };
  // Other pages may have dots of their own, so the number before is kept and exactly one must be
  // gone afterwards.
  auto before = dots();
  Tap("=受け取る");
  Until("RewardBoxDialog", 3);
  Wait(0.1);
  EXPECT_EQ(dots(), before - 1);
}

// Uses Play itself and so stays without the fixture's level 20. Once the one listed reward is
// taken, the town's red point has to go out.
TEST_F(Play, TheTownTellsOnlyOfWhatTheHubLists) {
  auto hub = WelfareSysManager::GetInstance();
  EXPECT_TRUE(hub->haveRedPoint());
  Do("getSignActivityReward 1");
  EXPECT_FALSE(hub->haveRedPoint());
}

}  // namespace
