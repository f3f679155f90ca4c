// Exchanges, red packets, codes and other gifts of the welfare subsystem, played against the offline game.
#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/input/Input.h"
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/activities/exchanges/ExpExchangeSys.h"
#include "game/activities/gifts/CDKeyMgr.h"
#include "game/activities/gifts/LumoVipGiftSys.h"
#include "game/activities/gifts/RealNameAuthenticationDialog.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/recharge/RedPacketRebateSysManager.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Gives the tests of exchanges and gifts a common footing: named days, readers of the balances and
// the bag, and ways to open a welfare screen. A typical test notes a balance, claims something by
// tapping, waits with When until the balance has moved and compares the sum. Many then repeat the
// claim as a bare command and expect no change, which shows that the limit doesn't depend on a
// button being hidden or disabled.
class Exchanges : public Play {
 protected:
  // Days of the offline game's fortnight.
  static constexpr const char *mondayA = "date 2026-03-09", *sundayA = "date 2026-03-15",
                              *saturdayB = "date 2026-03-07", *wednesdayA = "date 2026-03-11";

  double Diamonds() const { return game_client_->player_->money_; }
  double Coins() const { return game_client_->player_->coin_; }
  int Owned(int item) const {
    return game_client_->item_bag_->getItemCount(static_cast<std::uint16_t>(item));
  }
  // A chest waits there each day; its window opens by itself.
  void GoToSecondWeek(const char* date) {
    Do(date);
    // Waited for first, because the window opens some time after the date has changed and would
    // otherwise turn up in the middle of the test. Use this only with days on which the chest is
    // due.
    When([&] { return Shown("TimeLimitLogin"); });
    Tap("TimeLimitLogin/Btn_Close");
  }
  void Show(ActivityType type) {
    WelfareSysManager::GetInstance()->show();
    WelfareSysManager::GetInstance()->showRightSystem(type);
    Wait(0.1);
  }
};

TEST_F(Exchanges, ExperienceBuysGoodsOnlyAtTheHighestLevel) {
  Do("level 59");
  ExpExchangeSys::GetInstance()->Show(nullptr);
  When([&] { return Shown("Btn_Exchange"); });
  Tap("Btn_Exchange");
  EXPECT_EQ(game_client_->player_->player_exp_, 0);
  Do("level 60");
  Do("vip 6");
  // These 2000 points pay for one exchange: 2000 - 1485 leaves the 515 expected below.
  Do("reward 5 2000");
  ExpExchangeSys::GetInstance()->Show(nullptr);
  Wait(0.1);
  EXPECT_EQ(Text("needExpLabel"), "1485");  // 1650 less a tenth
  // Either of the two goods may be given, so both counts are noted and a rise in one of them is
  // enough.
  int stones = Owned(30031), souls = Owned(30020);
  Tap("Btn_Exchange");
  When([&] { return game_client_->player_->player_exp_ < 2000; });
  EXPECT_EQ(game_client_->player_->player_exp_, 515);
  EXPECT_TRUE(Owned(30031) > stones || Owned(30020) > souls);
  // The 515 points left don't cover another 1485, so the command must take nothing.
  Do("expexchange_reward 1");
  EXPECT_EQ(game_client_->player_->player_exp_, 515);
}

TEST_F(Exchanges, GoodsAreExchangedAFewTimesWhileItIsHeld) {
  Do("level 20");
  Do("coin 1000000");
  // Nothing is being held yet, so the coins must stay whole even though the command goes past the
  // screen.
  Do("exchangeItemExchangeRewards 1");
  EXPECT_EQ(Coins(), 1000000);
  Do(saturdayB);
  Show(ActivityType_ResourceExchange);
  EXPECT_TRUE(WelfareSysManager::GetInstance()->systemhaveReward(ActivityType_ResourceExchange));
  int stones = Owned(30031);
  Tap("Btn");
  Tap("TipDialog/Btn_Right");
  When([&] { return Owned(30031) > stones; });
  // With the tapped one this makes seven tries, more than are allowed. The totals stop at 25
  // stones for 100000 coins, which is 4000 coins a stone.
  for (int i = 0; i < 6; ++i) Do("exchangeItemExchangeRewards 1");
  EXPECT_EQ(Owned(30031), stones + 25);
  EXPECT_EQ(Coins(), 900000);
}

TEST_F(Exchanges, RedPacketsSaveAShareOfWhatIsSpentUntilSunday) {
  Do(mondayA);
  Do("level 20");
  Do("money 1000");
  Do("buyPlayerPoint");
  auto packets = RedPacketRebateSysManager::GetInstance();
  packets->show();
  When([&] { return Shown("Label_leiji_num"); });
  // A fifth of what was spent, with the fraction dropped: 50 spent would save 10, and so would 54.
  int saved = static_cast<int>(1000 - Diamonds()) / 5;
  EXPECT_EQ(Text("Label_leiji_num"), Str(saved));
  Do("drawRedPacketRebateReward 0");
  // Read after the claim on Monday, which must fail. Had it paid out, nothing would be left for
  // Sunday and the sum at the end would fall short.
  double before = Diamonds();
  Do(sundayA);
  packets->show();
  When([&] { return packets->haveRedPoint(); });
  Tap("RedPacketRebateSysPanel/0");
  When([&] { return !packets->haveRedPoint(); });
  // The tap has already taken the packet, so this second claim must add nothing to the sum.
  Do("drawRedPacketRebateReward 0");
  EXPECT_EQ(Diamonds(), before + saved);
  Do("date 2026-03-16");
  When([&] { return !Shown("RedPacketRebateSysPanel"); });
}

TEST_F(Exchanges, AGiftCodeIsOfUseOnce) {
  double before = Diamonds();
  CDKeyMgr::GotoExchange("sangoku");
  When([&] { return Diamonds() > before; });
  EXPECT_EQ(Diamonds(), before + 50);
  // Capitals make no new code of it: the answer is the message for a used code, not the one for an
  // unknown code. Waiting for both messages also makes sure that the answers are in before the
  // balance is compared.
  CDKeyMgr::GotoExchange("SANGOKU");
  When([&] { return Toasts().Contains(Lang(402)); });
  CDKeyMgr::GotoExchange("nonsense");
  When([&] { return Toasts().Contains(Lang(400)); });
  EXPECT_EQ(Diamonds(), before + 50);
}

TEST_F(Exchanges, AVerifiedNameIsRewardedOnce) {
  double before = Diamonds();
  auto dialog = RealNameAuthenticationDialog::GetInstance();
  dialog->Show();
  Tap("Btn_Open");
  // False means that the game is resumed. It stands for the player's return after the first tap;
  // only then does the button change its label and offer the reward to the second tap.
  core->OnApplicationPause(false);
  When([&] { return Text("Label_Btn") == Lang(2486); });
  Tap("Btn_Open");
  When([&] { return Diamonds() > before; });
  EXPECT_FALSE(Shown("RealNameAuthenticationDialog"));
  Do("getRealNameReward");
  EXPECT_EQ(Diamonds(), before + 100);
}

TEST_F(Exchanges, MembersOfTheMessengerGetTheGiftsOfTheirKind) {
  double before = Diamonds();
  Do("membership 1");
  LumoVipGiftSys::GetInstance()->EnterSys();
  Tap("NewGift/Btn_Get");
  When([&] { return Diamonds() > before; });
  EXPECT_EQ(Text("NewGift/Btn_Get"), Lang(2532));
  // The same gift asked for again; the sum of 50 must come from the tap alone.
  Do("getLumoVipAward 1");
  EXPECT_EQ(Diamonds(), before + 50);
}

TEST_F(Exchanges, AVisitorGivesMoreTheMoreTheDeviceIsShaken) {
  GoToSecondWeek(wednesdayA);
  // Starting from nothing makes the balance itself the visitor's gift.
  Do("coin 0");
  auto beauties = LobbyBeautyMgr::GetInstance();
  When([&] { return beauties->m_isActive; });
  beauties->ShowLobbyBeautyDialog();
  Tap("Beauty1");
  Wait(4.2);
  for (int i = 0; i < 12; ++i) {
    Input::Add({.kind = InputEvent::Kind::Shaken, .position = {0, 30}});
    Wait(0.1);
  }
  When([&] { return Coins() > 0; });
  EXPECT_EQ(Coins(), 30000);
  EXPECT_FALSE(beauties->m_isActive);
  Wait(2);
  Drag("Texture_Bg", {0, 200});  // whoever shakes by strokes still does
  EXPECT_TRUE(Shown("Reward_Panel"));
  // The visitor has left by now, so even a claim of 100 shakes brings no more coins.
  Do("shakeReceiveReward 100");
  EXPECT_EQ(Coins(), 30000);
}

TEST_F(Exchanges, ShopsAreCheaperOnTheirDay) {
  Do("level 20");
  GoToSecondWeek(wednesdayA);
  // Set only after the move to the new day, so that the 10 missing below are the price of the
  // refresh alone.
  Do("money 1000");
  Do("refresh_shop 0");
  EXPECT_EQ(Diamonds(), 990);  // half of what it costs on other days
  Show(ActivityType_ShopDiscount);
  EXPECT_NE(Text("Label_TimeBeginEnd"), "");
  Tap("Button_Go");
  When([&] { return Shown("ShopSys"); });
  EXPECT_TRUE(Shown("Discount_Monety"));
}

// Midnight brings other packs while one thinks about it.
TEST_F(Exchanges, OnlyThePackThatWasAskedAboutIsSold) {
  Do("level 20");
  Do("money 1000");
  Do("date 2026-03-20 23:59");
  Show(ActivityType_DailyDiscount);
  Tap("Button_Buy");
  // Seventy seconds from 23:59 end after midnight, with the question still open. The yes that
  // follows was meant for yesterday's pack.
  Wait(70);
  Tap("TipDialog/Btn_Right");
  // Leaves time for an answer; without it the balance might be compared before a wrong sale could
  // show.
  Wait(0.1);
  EXPECT_EQ(Diamonds(), 1000);
}

}  // namespace
