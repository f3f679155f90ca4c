// What a player owns, buys and draws: the bag, the shops, the hero draw and the treasure chests.
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/play/Sight.h"
#include "engine/scene/World.h"
#include "game/config/VNLocalDataManager.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/items/bag/GetSpecialItemDialog.h"
#include "game/items/bag/SaleMoneyItemDialog.h"
#include "game/items/draws/LotteryCardRewardMap.h"
#include "game/items/shops/ShopSys.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// The sums expected below are counted from these 500000 coins and 5000 diamonds, so changing them
// here changes many tests.
class Goods : public Play {
 protected:
  Goods() {
    Do("level 40");
    Do("coin 500000");
    Do("money 5000");
  }
  int Owned(int sid) const { return game_client_->item_bag_->getItemCount(static_cast<std::uint16_t>(sid)); }
  double Money() const { return game_client_->player_->money_; }
};

TEST_F(Play, SellsAllTreasuresAtOnce) {
  // This test runs on the plain Play fixture, which sets no coins here, so the gain is measured as
  // a difference: three treasures at 2000 each make 6000.
  double before = core->player_->coin_;
  Do("own 30022 3");
  SaleMoneyItemDialog::GetInstance()->Show();
  EXPECT_EQ(Text("Label_SaleCoin"), "6000");
  Tap("Sprite_BtnSale");
  EXPECT_EQ(core->player_->coin_ - before, 6000);
  EXPECT_FALSE(Shown("SaleMoneyItemDialog"));
}

// Who is in a hurry ends it by that, and leaves out nothing that follows.
TEST_F(Play, AWantedItemIsSeenBeforeOneGoesOn) {
  // The callback is handed over together with an owner, which this reference keeps alive until the
  // test ends.
  auto owner = New<Shared>();
  int ended = 0;
  GetSpecialItemDialog::Show(GetSpecialItemDialog::GetDialogData(30013, 5), {owner.Get(), [&] { ++ended; }});
  Tap("GetSpecialItemDialog/Sprite_Background");
  // Counted instead of merely noted, so that an ending reported twice would fail as well.
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(Shown("GetSpecialItemDialog"));
}

TEST_F(Goods, ABoxWithoutItsKeyOffersOne) {
  Do("own 31001 2");
  Open(ESubSys::BAG);
  Tap("Btn_Detail");
  EXPECT_TRUE(Shown("=鉄の鍵を"));
  Tap("TipWindowDialog/Btn_Right");
  Wait(0.1);
  EXPECT_EQ(Owned(31002), 1);
  // The missing key was bought for 20 of the 5000 diamonds.
  EXPECT_EQ(Money(), 4980);
  // The same button that asked for a key now opens one box: of two, one is left.
  Tap("Btn_Detail");
  Wait(0.1);
  EXPECT_EQ(Owned(31001), 1);
  EXPECT_TRUE(Shown("RewardBoxDialog"));
}

TEST_F(Goods, TheCheaperTicketBringsNewGoods) {
  Do("own 30023 1");
  Do("own 32313 1");
  // Each refresh takes one ticket. The first round uses 30023 and leaves 32313 alone; only the
  // second, with 30023 gone, takes the other.
  for (int left : {1, 0}) {
    Do("refresh_shop 0");
    EXPECT_EQ(Owned(30023), 0);
    EXPECT_EQ(Owned(32313), left);
  }
}

TEST_F(Goods, TicketsForVipsAreKeptAtTheHighestLevel) {
  Do("vip 15");
  Do("own 30036 2");
  // At VIP level 15 using both must have no effect, so neither may be lost.
  Do("useItem 30036 2 0");
  EXPECT_EQ(Owned(30036), 2);
}

TEST_F(Goods, WhatArrivesFindsACell) {
  Open(ESubSys::BAG);
  int cells = 0;
  // Captures the counter by reference, so after the loop it names the first cell that does not
  // exist. With cells 0 to 4 shown, the arrival has to appear in cell 5, without the bag being
  // opened again.
  auto cell = [&] { return Str("Panel_ItemList/", cells).String(); };
  while (Shown(cell())) ++cells;
  Do("own 30022 3");
  EXPECT_TRUE(Shown(cell()));
}

// The first thing is shown although nobody asked for it.
TEST_F(Goods, AKeyUsesOnlyWhatWasChosen) {
  constexpr int stamina = 30018;
  Do(Str("own ", stamina, " 3"));
  Open(ESubSys::BAG);
  Wait(1);
  int before = Owned(stamina);
  Key("Return");
  Wait(1);
  EXPECT_EQ(Owned(stamina), before);
  Tap("Panel_ItemList/0");
  Wait(1);
  // The same key that did nothing before the tap now uses exactly one.
  Key("Return");
  Wait(1);
  EXPECT_EQ(Owned(stamina), before - 1);
}

TEST_F(Goods, AfterASaleTheNextThingCanBeUsedAtOnce) {
  constexpr int stamina = 30018;
  Do(Str("own ", stamina, " 3"));
  Do("own 1032 1");
  Open(ESubSys::BAG);
  // Relies on the equipment lying in the fourth cell, behind what the bag shows before it.
  Tap("Panel_ItemList/3");
  Tap("Btn_Sale");
  Tap("SaleItemDialog/Btn_Sale");
  EXPECT_EQ(Owned(1032), 0);
  // Nothing is chosen by hand after the sale: the bag itself must have moved on to the stamina
  // item, of which one of three is then used.
  Tap("Btn_Detail");
  EXPECT_EQ(Owned(stamina), 2);
}

TEST_F(Goods, FragmentsBecomeWhatTheyArePartsOf) {
  Do("own 30901 12");
  Open(ESubSys::BAG);
  Tap("Toggle_BagOfItemFragment");
  Tap("Btn_Detail");
  Tap("Btn_Composite");
  Wait(0.1);
  // Five fragments make one box, so 12 become 7. There would be enough for a second, but one tap
  // makes only one.
  EXPECT_EQ(Owned(30901), 7);
  EXPECT_EQ(Owned(31001), 1);
}

TEST_F(Goods, EquipmentIsMadeWithAllThatItsMaterialsLack) {
  Do("own 1011 3");
  Do("own 1021 1");
  PublicDialogSys::GetInstance()->ShowEquipSynthesisDialog(1031, 1, getPlayerCardSid(), "?", nullptr);
  Tap("Btn_OpenSubDialog");
  EXPECT_TRUE(Shown("Btn_OnKeySynthesis"));
  EXPECT_EQ(Text("Panel_Synthesis/Label_SaleRecieveCount"), "1500");  // with the second material
  Tap("Panel_PartInfo0");
  Tap("Panel_PartInfo0");
  EXPECT_TRUE(Shown("Panel_GetPath"));
  Tap("Btn_GetPathBack");
  Tap("Panel_TopDrag/0");
  Tap("Btn_OnKeySynthesis");
  // The making takes a while, and the bag is read only when it is over.
  Wait(3);
  EXPECT_EQ(Owned(1031), 1);
  // Two of the three 1011 went into the material that was lacking; what is not needed stays in the
  // bag.
  EXPECT_EQ(Owned(1011), 1);
}

TEST_F(Goods, TheGeneralStoreComesFirst) {
  Open(ESubSys::Shop);
  EXPECT_EQ(Text("PanelLeft/Label_ShopName"), "雑貨屋");
  // The price must not be the player's own 500000 coins, which would mean that the label was
  // filled with the wrong amount.
  EXPECT_NE(Text("ShopItem_0/Label_Money"), "500000");
  Tap("ShopItem_0");
  Tap("ShopBuyItemDialog/Btn_Buy");
  Wait(0.1);
  // A good that was bought stays in its place and is marked as gone.
  EXPECT_TRUE(Shown("ShopItem_0/Sprite_Over"));
}

TEST_F(Goods, AFamilysShopIsForItsMembers) {
  EXPECT_FALSE(ShopSys::IsShopAvailable(EShopType_Family));
  Do("family 800003");
  Wait(0.1);
  EXPECT_TRUE(ShopSys::IsShopAvailable(EShopType_Family));
  // Leaving must close the shop again, so membership is asked for each time and not remembered
  // from the joining.
  Do("familyLeaveRequest");
  Wait(0.1);
  EXPECT_FALSE(ShopSys::IsShopAvailable(EShopType_Family));
}

TEST_F(Goods, ShopsTellWhenNewGoodsCome) {
  Do("vip 8");  // the wandering merchants are always there
  Open(ESubSys::Shop);
  // Picks the next of 9, 12, 18 and 21 o'clock. At 10 that is 12, still today; from 21 on it is 9,
  // which is not later than the present hour and so is told as tomorrow.
  int hour = getLocalDateTime().Hour(), next = hour < 9    ? 9
                                               : hour < 12 ? 12
                                               : hour < 18 ? 18
                                               : hour < 21 ? 21
                                                           : 9;
  ::Text expected = Str(next > hour ? "本日" : "明日", next, "時");
  for (const char* shop : {"雑貨屋", "謎の商人", "旅の商人"}) {
    Tap(Str("=", shop));
    EXPECT_EQ(Text("Label_ShopRefreshTime"), expected) << shop;
  }
}

TEST_F(Goods, AMerchantWhoLeavesTakesHisQuestionsWithHim) {
  // The merchant leaves at ten. Seventy seconds lead from 9:59 to ten seconds past the hour, while
  // his question is still open.
  Do("date 2026-03-02 09:59");
  Open(ESubSys::Shop);
  Tap("=謎の商人");
  Tap("ShopItem_0");
  EXPECT_TRUE(Shown("ShopBuyItemDialog"));
  Wait(70);
  EXPECT_FALSE(Shown("ShopBuyItemDialog"));
}

TEST_F(Goods, ADeliveryAnswersWhetherNewGoodsShallCome) {
  // 18 o'clock is one of the hours at which new goods come, so the wait of 70 seconds makes the
  // question about refreshing pointless and has to close it.
  Do("date 2026-03-02 17:59");
  Open(ESubSys::Shop);
  Tap("ShopSys/Btn_Refresh");
  EXPECT_TRUE(Shown("TextDialogOfPublic"));
  Wait(70);
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
}

// The shops' day ends while one thinks about it.
TEST_F(Goods, AShopTellsTheNewPriceBeforeItIsPaid) {
  Do("date 2026-03-11 23:59");
  Open(ESubSys::Shop);
  Tap("ShopItem_0");
  // The price of the day that is about to end; it is kept to see that the one told after midnight
  // is higher.
  int lowered = ParseInt32(Text("Label_BuyPrice")).value_or(0);
  Wait(70);
  Tap("ShopBuyItemDialog/Btn_Buy");
  // The first tap after midnight pays nothing and only brings the new price into the dialog. The
  // second tap, made with that price in view, buys.
  EXPECT_EQ(game_client_->player_->coin_, 500000);
  EXPECT_GT(ParseInt32(Text("Label_BuyPrice")).value_or(0), lowered);
  Wait(1);
  Tap("ShopBuyItemDialog/Btn_Buy");
  Wait(0.1);
  EXPECT_LT(game_client_->player_->coin_, 500000);
}

// The button to buy lies over the price of a good.
TEST_F(Goods, ADoubleClickOnAGoodOnlyAsks) {
  Open(ESubSys::Shop);
  // The second click lands where the dialog has just put its button, and must not count as
  // agreeing.
  DoubleClick("ShopItem_4");
  EXPECT_TRUE(Shown("ShopBuyItemDialog"));
  EXPECT_EQ(game_client_->player_->coin_, 500000);
}

TEST_F(Goods, WhoPlaysAtTheSameHourEachDayHearsOfBothMerchants) {
  auto heard = [this](const char* date) {
    core->shop_notify_.Clear();
    Do(Str("date ", date));
    Wait(1);
    // The copy keeps the first evening's news, since the second call clears the list.
    return core->shop_notify_.Copy();
  };
  auto one = heard("2026-03-05 21:20"), other = heard("2026-03-06 21:20");
  ASSERT_EQ(one.Count(), 1);
  ASSERT_EQ(other.Count(), 1);
  // At 21:20 one merchant is there each evening, but not the same on two days in a row.
  EXPECT_NE(one[0], other[0]);
}

// The news waits for the end of a battle, which may be hours later.
TEST_F(Goods, AMerchantWhoHasLeftAgainIsNoNews) {
  // Lets a merchant arrive just after 12, then moves the clock to the given time before asking. He
  // stays for an hour: at 12:59 he is still news, at 13:01 no longer.
  auto isNewsAt = [this](const char* time) {
    Do("date 2026-03-05 12:01");
    Wait(1);
    Do(Str("date 2026-03-05 ", time));
    bool isNews = NewSysOpenDialog::CheckLobbyShopDialog(nullptr);
    // The dialog and the lobby button must agree: there is news exactly when the button shows
    // something other than the common shop.
    EXPECT_EQ(isNews, NewSysOpenDialog::GetLobbyButtonShowType() != EShopType_Common);
    return isNews;
  };
  EXPECT_FALSE(isNewsAt("13:01"));
  // The call before has left the clock at 13:01. Going back to the morning lets the merchant of
  // noon arrive anew.
  Do("date 2026-03-05 09:01");
  Wait(1);
  EXPECT_TRUE(isNewsAt("12:59"));
  Do("date 2026-03-05 13:01");
  EXPECT_EQ(NewSysOpenDialog::GetLobbyButtonShowType(), EShopType_Common);
}

TEST_F(Goods, AMerchantWhomOneHasMetIsNoNews) {
  Do("date 2026-03-05 12:01");
  Wait(1);
  ASSERT_EQ(core->shop_notify_.Count(), 1);
  Open(ESubSys::Shop);
  // Which of the two comes depends on the day, so the test visits the one that was announced. The
  // check before it keeps the index within the list.
  Tap(core->shop_notify_[0] == EShopType_Mystic ? "=謎の商人" : "=旅の商人");
  EXPECT_FALSE(NewSysOpenDialog::CheckLobbyShopDialog(nullptr));
}

TEST_F(Goods, TheCommonShopTellsOfCheaperRefreshesAfterAnotherShop) {
  Do("date 2026-03-11 11:00");
  Open(ESubSys::Shop);
  // The note must come back when the shop is entered a second time, not only when the page opens.
  Tap("=闘技場の店");
  Tap("=雑貨屋");
  EXPECT_TRUE(Shown("Label_ActivityDes"));
}

TEST_F(Goods, TreasuresAreOfferedForSaleOnceInAVisit) {
  Do("own 30022 1");
  Open(ESubSys::Shop);
  Tap("SaleMoneyItemDialog/Button_Close");
  // A trip to the diamond store and back belongs to the same visit, so the offer that was closed
  // may not return.
  Tap("CommonTopInfo/Btn_AddDiamond");
  Tap("Charge_CloseBtn");
  EXPECT_TRUE(Shown("ShopSys"));
  EXPECT_FALSE(Shown("SaleMoneyItemDialog"));
}

TEST_F(Goods, WhoComesBackFromTheStoreFindsTheShopThatWasLeft) {
  Open(ESubSys::Shop);
  Tap("=闘技場の店");
  ::Text first = Text("ShopItem_0/Label_ItemName");
  Open(ESubSys::ChargeSys);
  Tap("Charge_CloseBtn");
  When([this] { return Shown("ShopSys"); });
  // The first good stands for the shop: finding its name again shows that the page did not fall
  // back to the general store.
  EXPECT_EQ(Text("ShopItem_0/Label_ItemName"), first);
}

TEST_F(Goods, AFreeChestIsFreeOnDaysOfDiscountsToo) {
  Do("date 2026-03-04 12:00");
  Open(ESubSys::LotteryBoxSys);
  Wait(2);
  // On a day of discounts the free chest shows no discount mark, while the chest beside it does.
  EXPECT_EQ(Text("Box0/Label_OneCost"), "無料");
  EXPECT_FALSE(Shown("Box0/OneDiscount"));
  EXPECT_TRUE(Shown("Box1/OneDiscount"));
}

TEST_F(Goods, ThingsTellWhereTheyComeFrom) {
  auto dialogs = PublicDialogSys::GetInstance();
  dialogs->ShowGetPathDialog(30241);  // from a shop
  EXPECT_EQ(Text("ItemGetFromDialog/Label_Info2"), "謎の商人");
  dialogs->ShowGetPathDialog(30711);  // from nowhere that one could go to
  EXPECT_NE(Text("ItemGetFromDialog/Label_NoGetWay"), "");
}

TEST_F(Goods, CoinsCanBeBoughtUntilThereAreNoTimesLeft) {
  Tap("Btn_AddGod");
  // Two rounds use up the purchases of the day, and after each the confirmation has to close by
  // itself.
  for (int fives = 0; fives < 2; ++fives) {
    Tap("Btn_Right_P");
    Tap("ConfirmBuyCoin/Btn_Right");
    Wait(10);
    EXPECT_FALSE(Shown("ConfirmBuyCoin"));
  }
  EXPECT_TRUE(Shown("BuyCoinNoTimes"));
}

TEST_F(Goods, MidnightBringsNewCoinsIntoTheOpenWindow) {
  Do("date 2026-03-19 23:59:30");
  for (int fives = 0; fives < 2; ++fives) Do("buyCoin 1");
  Tap("Btn_AddGod");
  EXPECT_TRUE(Shown("BuyCoinNoTimes"));
  // Thirty seconds remain until midnight, so the window, still open, is ten seconds into the new
  // day when it is looked at again.
  Wait(40);
  EXPECT_FALSE(Shown("BuyCoinNoTimes"));
}

// The next purchase costs more than the one that was agreed to.
TEST_F(Goods, ASecondQuickTouchBuysNoMoreCoins) {
  Tap("Btn_AddGod");
  ::Text price = Text("Label_CostGoldNum");
  double money = Money();
  // The place is taken once, before the first touch, so the second falls on the same spot whatever
  // the window shows by then.
  Vec2 at = *Sight::PointOn(Sight::Find("Btn_Left_P")[0]);
  for (int touch = 0; touch < 2; ++touch) {
    for (auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp}) {
      // Raw events let the second touch begin a tenth of a second after the first, before the
      // purchase has been dealt with.
      Input::Add({.kind = kind, .position = at, .touch = true});
      Wait(0.05);
    }
  }
  Wait(3);
  // The amount paid must equal the price read before the first touch; a second purchase would add
  // to it.
  EXPECT_EQ(Str(money - Money()), price);
}

TEST_F(Goods, ADrawShowsWhatItBrought) {
  Open(ESubSys::LotteryCardSys);
  When([this] { return Shown("Btn_Right"); });
  Wait(0.5);  // until it lies on the table
  Tap("Btn_Right");
  Wait(1);
  Tap("Btn_CardReward");
  EXPECT_EQ(Text("Label_UnlockLevel"), "");  // open from the first level on
  Tap("LotteryCardRewardPanel/Btn_Close");
  Tap("Btn_MoneyTen");
  Tap("TipDialog/Btn_Right");
  Wait(0.1);
  EXPECT_TRUE(Shown("LobbyCardRewardPanel"));
  // Ten draws cost 900 of the 5000 diamonds; looking at the rewards beforehand costs nothing.
  EXPECT_EQ(Money(), 4100);
}

// A belt of bronze has the number of a great hero.
TEST_F(Goods, OnlyWhatIsRareIsMarkedSo) {
  // Heroes and items may share a number, here 1025, so the kind of reward has to take part in the
  // lookup.
  auto rewards = VNLocalDataManager::GetLocalDataMap<LotteryCardRewardMap>();
  EXPECT_EQ(rewards->GetRareById(1025, ERewardType_Card), "1");
  EXPECT_EQ(rewards->GetRareById(1025, ERewardType_Item), "");
}

TEST_F(Goods, TheSoulBoxGoesWithItsLastDay) {
  Do("date 2026-03-18 23:59");
  Open(ESubSys::LotteryCardSys);
  When([this] { return Shown("HunXiaPanel"); });
  Tap("Btn_Right");  // which turns the card over
  // Midnight is a minute away, so this wait is given a limit of 90.
  When([this] { return !Shown("HunXiaPanel"); }, 90);
  EXPECT_TRUE(Shown("LeftPanel"));
  // The card was turned over when its panel went; the panel that stays must stand at its full
  // width.
  EXPECT_EQ(World::FindActive("RightPanel")->LocalScale().x, 1);
  EXPECT_TRUE(Shown("FlashDialog"));
}

TEST_F(Goods, DrawsMakeRoomForASoulBoxThatComes) {
  Do("date 2026-02-28 12:00");
  Open(ESubSys::LotteryCardSys);
  When([this] { return Shown("RightPanel"); });
  // The box arrives while the page is open, so the panels have to be arranged anew without leaving
  // it.
  Do("date 2026-03-02 12:00");
  When([this] { return Shown("HunXiaPanel"); });
  Wait(1);
  // Read after a second, when the panels have come to rest. The other panel must later stand here
  // to within one unit.
  float place = World::FindActive("RightPanel")->Position().x;
  Tap("Btn_Right");
  Wait(1);
  EXPECT_NEAR(World::FindActive("BaiJiangPanel")->Position().x, place, 1);
}

TEST_F(Goods, WhoComesBackToTheBagFindsWhatHeLeft) {
  Open(ESubSys::BAG);
  Tap("Toggle_BagOfItem");
  Open(ESubSys::CARDSBAG);
  // Goes back the way a player would, so the bag has to remember its tab by itself.
  PubMethod::NormalBackToLastSysCall();
  Wait(0.1);
  EXPECT_TRUE(Shown("Toggle_BagOfItem/Checkmark"));
}

TEST_F(Goods, DiamondsOpenChests) {
  Open(ESubSys::LotteryBoxSys);
  Tap("Box1/Btn_Ten");
  Tap("TipDialog/Btn_Right");
  Wait(0.1);
  EXPECT_TRUE(Shown("LotteryBoxRewardPanel"));
  EXPECT_LT(Money(), 5000);
  // Chosen to fall before the last boxes have landed, when a tap may not close the panel yet.
  Wait(2.7);
  Tap("Sprite_RewardBg");
  EXPECT_TRUE(Shown("LotteryBoxRewardPanel")) << "the last boxes still come down";
}

TEST_F(Goods, MidnightBeginsTheCountsAnewThatAreOnTheScreen) {
  // One row for each count: when the evening is, what is drawn, which label tells it, what it
  // shows after midnight, and the page it is on.
  struct Counted {
    const char *evening, *draw, *count;
    ::Text anew;  // none where only a first draw is told
    ESubSys system;
  };
  for (auto [evening, draw, count, anew, system] :
       {Counted{"date 2026-03-19 23:59:30", "openTreasureChest 1 10", "Box0/Label_BuyNum", "0/100",
                ESubSys::LotteryBoxSys},
        {"date 2026-03-20 23:59:30",
         "lotteryCoinCard 10",
         "LimitBox_Coin/Label_Count",
         {},
         ESubSys::LotteryCardSys}}) {
    // The second row's evening follows the first row's midnight, so the clock only moves forward.
    Do(evening);
    Do(draw);
    Open(system);
    Wait(1);
    EXPECT_EQ(Text(count), "10/100");
    // Crosses midnight by about ten seconds with the page open; the label has to change without
    // anything being tapped.
    Wait(40);
    EXPECT_EQ(Text(count), anew);
  }
}

}  // namespace
