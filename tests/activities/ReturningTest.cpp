// The week of a player who comes back after long, played against the offline game.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/BackflowShopSys.h"
#include "game/activities/returning/BindFriendSys.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/activities/returning/SummonFriendsSys.h"
#include "game/native/Client.h"
#include "game/native/model/MailBag.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Plays a returning player's week by jumping the clock: a gap between two dates counts as absence,
// and one that is long enough opens the feast. Tests therefore choose their dates with care,
// moving by a few days when the feast should simply run out. Most rewards show up as credit, which
// is read from the player's record together with the diamonds, while StateOf follows single tasks.
class Returning : public Play {
 protected:
  Returning() { Do("level 20"); }

  int Credit() const { return game_client_->player_->backflow_credit_; }
  double Diamonds() const { return game_client_->player_->money_; }
  // The record is used without a check, so the task must exist: ask only after a return has begun.
  // In these tests state 1 is a reward ready to be taken and 2 one that has been taken.
  int StateOf(int task) const { return getBackflowDataByGuid(static_cast<std::uint8_t>(task))->state_; }
};

TEST_F(Returning, OnlyWhoWasAwayIsWelcomed) {
  Do("date 2026-03-06");
  EXPECT_FALSE(RegressPackSysManager::systemOpen());
  Do("date 2026-03-20");  // two weeks
  EXPECT_TRUE(RegressPackSysManager::systemOpen());
  Until("Btn_MoreActivities");
  Tap("Btn_MoreActivities");
  Until("Button_RegressionPack");
  EXPECT_TRUE(RegressPackSysManager::HasPrivileges());
  EXPECT_FALSE(BackFlowBulletinDialogMgr::GetInstance()->ShowBtn());
  // The week counts from the 20th, so the 26th is its seventh and last day.
  Do("date 2026-03-26");
  EXPECT_TRUE(RegressPackSysManager::systemOpen());
  Do("date 2026-03-27 08:00");
  EXPECT_FALSE(RegressPackSysManager::systemOpen());
  When([&] { return !Shown("Button_RegressionPack"); });
}

TEST_F(Returning, ATaskGivesItsRewardsOnce) {
  Do("date 2026-04-10");
  // Emptied after the return, so that the balance below is the task's reward and nothing else.
  Do("money 0");
  Until("Btn_MoreActivities");
  Tap("Btn_MoreActivities");
  Tap("Button_RegressionPack");
  Tap("Button_Get");
  When([&] { return Diamonds() > 0; });
  EXPECT_EQ(Diamonds(), 100);
  EXPECT_EQ(Credit(), 60);
  EXPECT_EQ(StateOf(1), 2);
  // Names the task already paid together with two others; none of them may add diamonds.
  Do("commerceAct_singleoperate 57 0 1 2 99");
  EXPECT_EQ(Diamonds(), 100);
  Do("date 2026-04-08");  // by a clock that is behind
  EXPECT_EQ(Credit(), 60);
  // A stop on the way keeps the gaps at six and three days. One jump from the 8th to the 17th
  // would be long enough to count as another absence and could begin a new feast.
  Do("date 2026-04-14");
  Do("date 2026-04-17");  // when nothing takes what is left of it
  When([&] { return !Credit(); });
  EXPECT_EQ(LettersAbout("帰還の宴の受け取り忘れ"), 1);
}

// Some tasks are only for who was away longer.
TEST_F(Returning, TheRedDotKnowsOnlyTasksThatAreListed) {
  Do("date 2026-03-09");  // away for a week
  auto pack = RegressPackSysManager::GetInstance();
  ASSERT_TRUE(pack->canGetReward());
  // Takes whatever is listed as ready. If the dot still counted a task that the list leaves out,
  // it would stay lit after this.
  for (auto task : pack->Tasks())
    if (task->state_ == 1) Do(Str("commerceAct_singleoperate 57 0 ", task->guid_));
  EXPECT_FALSE(pack->canGetReward());
}

TEST_F(Returning, EachDayWithARechargeOpensAChest) {
  Do("date 2026-04-10 12:00");
  RegressPackSysManager::GetInstance()->Enter();
  Tap("=累計チャージ");
  EXPECT_EQ(Text("Label_NeedPay"), "50");
  // Each order is first requested and then delivered. The day and a counter that lives on in the
  // lambda make up its number, so no two deliveries share one.
  auto recharge = [orders = 0, this](int product, const char* pack) mutable {
    Do(Str("playerPayGenkey ", product, " 0"));
    Do(Str("deliverOrder order-", static_cast<int>(getDateSec() / 86400), "-", ++orders, " ", pack));
  };
  // This purchase counts for 20 of the 50 needed, which is not enough for the day's chest.
  recharge(4, "card_moon");
  EXPECT_EQ(Text("Label_NeedPay"), "30");
  int first = getBackflowDataByType(3, 9, 1)->guid_;
  // Five days, from the 10th to the 14th, each with a recharge that is large enough by itself.
  for (int day = 10; day < 15; ++day) {
    Do(Str("date 2026-04-", day, " 12:00"));
    // The count of the day must be back at 0 each morning, although the day before ended with a
    // recharge.
    EXPECT_EQ(game_client_->activity_type_done[9], 0);
    recharge(1, "pack_50");
  }
  // The fifth day in a row of chests has made the extra one after them ready.
  EXPECT_EQ(StateOf(first + 5), 1);
  EXPECT_EQ(game_client_->activity_type_done[9], 1);
  Do(Str("commerceAct_singleoperate 57 0 ", first, " ", first + 5));
  EXPECT_EQ(StateOf(first + 5), 2);
  EXPECT_EQ(Credit(), 40);
  Do("date 2026-04-17 12:00");
  When([&] { return !Shown("RegressPackPanel"); });
}

TEST_F(Returning, PrivilegesHalveStaminaAndCheapenChests) {
  // Measured before the absence, as the full price to which the privilege is compared.
  Do("money 1000");
  Do("buyPlayerPoint");
  double price = 1000 - Diamonds();
  Do("date 2026-04-10");
  Do("money 1000");
  Do("buyPlayerPoint");
  EXPECT_EQ(1000 - Diamonds(), price / 2);
  Do("money 1000");
  Do("openTreasureChest 2 10");
  double cheap = 1000 - Diamonds();
  Do("money 1000");
  Do("openTreasureChest 2 10");
  // Only the first opening is cheap; the second costs the full price, of which the first was three
  // tenths with the fraction dropped. A full price of 455 would give 136.
  EXPECT_EQ(std::floor((1000 - Diamonds()) * 0.3), cheap);
  EXPECT_TRUE(RegressPackSysManager::JudgeOpenDouble(ELimitSystemType_GeneralStory));
}

// Its shop has closed by then.
TEST_F(Returning, WhatTheFeastStillOwesIsWorthSomethingAfterIt) {
  Do("date 2026-03-09");
  // Steps of four and three days lead out of the feast that began on the 9th without counting as a
  // new absence.
  Do("date 2026-03-13");
  Do("date 2026-03-16");
  auto letter = core->mail_bag_->game_mails_.Values().Find(
      [](auto& mail) { return mail->theme_ == "帰還の宴の受け取り忘れ"; });
  ASSERT_TRUE(letter);
  int before = Credit();
  double coins = core->player_->coin_;
  Do(Str("getMailAccessory ", letter->mail_sid_));
  // The letter pays in coins, since credit could no longer be spent.
  EXPECT_EQ(Credit(), before);
  EXPECT_GT(core->player_->coin_, coins);
}

TEST_F(Returning, CallingFriendsPaysForTheShop) {
  Do("date 2026-04-10");
  BackflowShopSys::GetIns()->OpenUI();
  Tap("btn_addScore");
  for (int i = 1; i <= 4; ++i) {
    Tap("btn_call");
    // Each call must pay its 20 before the next tap, so four friends make 80.
    When([&] { return Credit() == 20 * i; });
  }
  EXPECT_TRUE(Shown("lb_noFriend"));
  Tap("SummonFriendsSys/btn_exit");
  EXPECT_EQ(Text("lb_flowScore"), "80");
  Do("refresh_shop 8");
  EXPECT_EQ(Text("lb_flowScore"), "80");
}

// A friend may begin a duel while the player still looks at the goods.
TEST_F(Returning, TheShopBesideTheFriendsClosesWithThem) {
  Do("date 2026-04-10");
  Open(ESubSys::Friend);
  Tap("btn_BackflowShop");
  EXPECT_TRUE(Shown("btn_addScore"));
  // Leaving for the lobby must take the shop along, though it was opened from the friends' screen
  // and never closed itself.
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("btn_addScore"));
}

TEST_F(Returning, NobodyIsCalledAfterTheFeast) {
  Do("date 2026-04-10");
  SummonFriendsSys::GetIns()->OpenUI();
  EXPECT_TRUE(Shown("SummonFriendsSys"));
  // Goes day by day, because one jump over two weeks would count as an absence and open a new
  // feast.
  for (int day = 11; day < 25; ++day) Do(Str("date 2026-04-", day));
  Wait(1);
  EXPECT_FALSE(Shown("SummonFriendsSys"));
  // The open screen has closed; a fresh attempt to open it must fail as well.
  SummonFriendsSys::GetIns()->OpenUI();
  EXPECT_FALSE(Shown("SummonFriendsSys"));
}

TEST_F(Returning, ABondIsMadeWithOneFriend) {
  Do("date 2026-04-10");
  auto friends = game_client_->friend_sys_->lumo_friends_;
  auto codeOf = [&](int index) { return Str(friends[index]->friend_db_id_); };
  BindFriendSys::GetIns()->OpenUI();
  Type("input_cdk", "12345");
  Tap("btn_find");
  When([&] { return Toasts().Contains(Lang(124)); });
  Type("input_cdk", codeOf(0));
  Tap("btn_find");
  Tap("btn_bind");
  When([&] { return Shown("UIBindInfo"); });
  EXPECT_EQ(Credit(), 100);
  // Sent as a command, since it has to be refused even without the screen. Credit and the bound
  // friend must both stay as the first bond left them.
  Do(Str("friendBind ", codeOf(1), " ", friends[1]->name_));
  EXPECT_EQ(Credit(), 100);
  EXPECT_EQ(game_client_->bind_friend_open_id_, friends[0]->name_);
}

}  // namespace
