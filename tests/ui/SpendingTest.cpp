// A touch takes what it told.
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/appearance/outfits/FashionBuyFragDialog.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Globals, because Touch is handed on as a plain function and can capture nothing. SetUp puts them
// back before each test.
int bought = 0;
double price = 0, coins = 0;

// One touch on a buy button. AskToSpend returns true when the price may be taken at once.
// Otherwise it opens a question, and a yes there calls Touch again, which builds its terms from
// the price of that moment. Nothing is really taken, only counted, so the player's 500 diamonds
// and 10,000 coins stay as they are.
void Touch() {
  auto terms = Terms().Take(ECostType_Money, price).TakeUpTo(ECostType_Coin, 0, coins);
  if (AskToSpend({"test", "品をまとめて買います"}, terms, &Touch)) ++bought;
}

class Spendings : public Play {
 protected:
  void SetUp() override {
    // The base comes first: the commands below need the game that it sets up.
    Play::SetUp();
    Do("money 500");
    Do("coin 10000");
    bought = 0;
    price = 15;
    coins = 0;
  }
};

TEST_F(Spendings, ATickHoldsUpToWhatItWasGivenFor) {
  Touch();
  EXPECT_EQ(bought, 0);
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "15");
  // The tick is set before the yes. It lets the second touch at 15 through without a question, but
  // not one at 450, although 450 of the 500 diamonds could be paid.
  Tap("TipDialog/Toggle");
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 1);
  Touch();
  EXPECT_EQ(bought, 2);
  price = 450;
  Touch();
  EXPECT_EQ(bought, 2);
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "450");
  Tap("TipDialog/Btn_Left");
  EXPECT_EQ(bought, 2);
}

TEST_F(Spendings, AYesIsForThePriceThatWasRead) {
  Touch();
  price = 30;  // a discount ends meanwhile
  // The yes was given to 15, but Touch runs again with 30. Since the terms differ from those that
  // were read, a new question opens instead of a purchase.
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 0);
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "30");
  // A yes that follows too closely on a new question doesn't count, so the test gives it time to
  // be read.
  Wait(1);
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 1);
  // One more than the 500 held: what can't be paid brings up the window for the lack and no
  // question.
  price = 501;
  Touch();
  EXPECT_FALSE(Shown("TipDialog"));
  EXPECT_TRUE(Shown("TipWindowDialog"));
}

TEST_F(Spendings, OneQuestionNamesEveryPrice) {
  // TakeUpTo is satisfied with less: 50,000 are wanted, 10,000 are there, so the question names
  // 10,000 and the purchase still goes through.
  coins = 50'000;  // as far as it goes
  Touch();
  EXPECT_EQ(Text("Price0/Label_Cost"), "15");
  EXPECT_EQ(Text("Price1/Label_Cost"), "10000");
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 1);
}

TEST_F(Spendings, ATickCountsOnlyWithAYes) {
  Touch();
  Tap("TipDialog/Toggle");
  // The no discards the tick together with the question, so the next touch has to ask again.
  Tap("TipDialog/Btn_Left");
  Touch();
  EXPECT_EQ(bought, 0);
  EXPECT_TRUE(Shown("TipDialog"));
  Tap("TipDialog/Btn_Right");  // to this question, whose box is empty
  EXPECT_EQ(bought, 1);
  Touch();
  EXPECT_EQ(bought, 1);
  EXPECT_TRUE(Shown("TipDialog"));
}

// Whatever order the terms are written in.
TEST_F(Spendings, WhatNoMoneyRemovesIsToldFirst) {
  constexpr int thing = 30013;
  Do("level 7");  // coins are for sale
  bool isLevelMet = false, isVip = false;
  // Everything is missed by one: no item where 1 is needed, 10,001 coins against 10,000 and 501
  // diamonds against 500. Each lack is then lifted in turn to uncover the next.
  int things = 1;
  double coinsTaken = 10'001, diamonds = 501;
  // Captures by reference, so each call judges the values as they stand. The terms are written in
  // the reverse of the order in which they must be told: level, VIP, item, coins, diamonds.
  // Refusal() holds the text of a plain refusal and is empty when a window told of the lack
  // instead.
  auto told = [&] {
    auto terms = Terms()
                     .Take(ECostType_Money, diamonds)
                     .Take(ECostType_Coin, coinsTaken)
                     .Need(isVip, ETipWindownType::VipLack)
                     .Take(ECostType_Item, things, thing)
                     .Need(isLevelMet, "レベル8から");
    EXPECT_TRUE(terms.TellLack());
    return terms.Refusal();
  };
  EXPECT_EQ(told(), "レベル8から");
  EXPECT_FALSE(Shown("TipWindowDialog"));
  isLevelMet = true;
  EXPECT_EQ(told(), "");
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "VIPレベルが足りません");
  Tap("TipWindowDialog/Btn_Close");
  isVip = true;
  told();
  EXPECT_TRUE(Shown("ItemGetFromDialog"));
  Tap("ItemGetFromDialog/Btn_Close");
  // A price of zero is no lack, so the next one comes to the fore. The coins go the same way
  // below.
  things = 0;
  told();
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "銅銭が足りません");
  coinsTaken = 0;
  told();
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "宝玉が足りません");
}

// Each with nothing at all first, then ready but poor, then with enough: then it is done, after one question
// at most.
TEST_F(Spendings, NobodyIsAskedForWhatHeCantHave) {
  constexpr int guanYu = 1102, chart = 2;
  Do("level 60");
  Do("hero 1102 level 60 star 2");
  Do("coin 900000");
  Do("equipStrengthen 1102 0 0 10");  // up to its break
  // Returns a function that opens the hero's details on the given page. It copies what it
  // captures, as it is called long after this lambda has returned.
  auto hero = [&](CardInfoSysType page) {
    return [=] { PubMethod::ChangeSys(New<CardInfoSysPara>(true, guanYu, static_cast<int>(page))); };
  };
  // The commands for the rank row of the table: the hero's level first, then for each equipment
  // slot as many of its item as getEquipItemMaxNum names.
  std::vector<::Text> pieces = {"hero 1102 level 60"};
  for (std::uint8_t slot = EEquipIndex_1; slot < EEquipIndex_MAX; ++slot) {
    Ref<ItemData> piece;
    // Fills piece through its reference argument, and the next line reads the item's id from it.
    checkEquipItem(guanYu, slot, piece);
    pieces.push_back(Str("own ", piece->sitem_data_->item_sid_, " ", getEquipItemMaxNum(guanYu, slot)));
  }
  // One row for each button: how to reach it, what a toast must say while the hero isn't ready,
  // and the commands that supply everything but the money. A new row has to leave coins as the one
  // thing missing, or the second visit isn't led where the test expects.
  const struct {
    const char* button;
    std::function<void()> open;
    const char* told;
    std::vector<::Text> prepare;
  } touches[] = {
      {"Button_UpStar", hero(CardInfoSysType::Prop), "足りません", {"own 32102 500"}},
      {"Obj_B_0/Button_Break",
       hero(CardInfoSysType::Equip),
       "で突破できます",
       {"hero 1102 level 60", "own 30031 99"}},
      {"Obj_Awake/Button_Awake",
       hero(CardInfoSysType::Equip),
       "で覚醒できます",
       {"level 60", "hero 1102 level 60", "own 30031 99", "own 30032 99"}},
      {"Button_SkillLevelUp",
       hero(CardInfoSysType::Skill),
       "で強化できます",
       {"hero 1102 level 60", "reward 2 90000"}},
      {"Button_OfficialRankUp", hero(CardInfoSysType::Prop), "昇進", pieces},
      {"Btn_Activate",
       [=] { PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::PlayerSystem, chart)); },
       "君主の官位が",
       {"hero 1990 rank 12", "stage 3 6"}},
  };
  // Windows that ask for a yes, as opposed to those in isLed, which show where to get what is
  // missing. A new kind of question belongs in this list, or the checks below overlook it.
  auto questions = {"TipDialog", "TextDialogOfPublic", "CostMoneyDialog", "CardStarUpCheckDialog"};
  auto isAsked = [&] { return std::ranges::any_of(questions, [&](auto* window) { return Shown(window); }); };
  auto isLed = [&] { return Shown("TipWindowDialog") || Shown("ItemGetFromDialog"); };
  for (const auto& touch : touches) {
    SCOPED_TRACE(touch.button);
    // Back to nothing for each row, since the row before has left the hero at level 60 and the
    // purse full.
    Do("hero 1102 level 1");
    Do("coin 0");
    Do("money 0");
    // Some pages open on another tab, so either the button or the tab is waited for, and the tab
    // is touched only if the button isn't there. The closing Toasts() clears away what the opening
    // itself has told, so that the single toast counted later comes from the touch.
    auto visit = [&] {
      touch.open();
      When([&] { return Shown(touch.button) || Shown("TabBtn_1"); });
      if (!Shown(touch.button)) Tap("TabBtn_1");
      Toasts();
    };
    visit();
    Tap(touch.button);
    auto toasts = Toasts();
    // ASSERT and not EXPECT, because toasts[0] is read next. A failure here ends the whole test
    // and not just this row.
    ASSERT_EQ(toasts.Count(), 1);
    EXPECT_TRUE(toasts[0].Contains(touch.told)) << toasts[0].String();
    EXPECT_FALSE(isAsked() || isLed());

    // Leaves the page before the hero is made ready, so that the second visit opens it anew.
    Open(ESubSys::LOBBY);
    for (const ::Text& command : touch.prepare) Do(command);
    Wait(3);
    visit();
    Tap(touch.button);
    // Ready but without coins: the player is shown where to get them and isn't asked to pay first.
    EXPECT_TRUE(isLed());
    EXPECT_FALSE(isAsked());
    while (Shown("ItemGetFromDialog")) Tap("ItemGetFromDialog/Btn_Close");
    while (Shown("TipWindowDialog")) Tap("TipWindowDialog/Btn_Close");

    Do("coin 900000");
    Wait(1);
    Toasts();
    Tap(touch.button);
    // The question is optional. Where one comes up it gets a single yes, and the check that
    // follows would find a second one.
    if (isAsked()) Tap(Shown("CardStarUpCheckDialog") ? "CardStarUpCheckDialog/Button_Submit" : "=はい");
    // The purse was set to exactly 900,000, so anything below that proves that the purchase was
    // made.
    EXPECT_LT(core->player_->coin_, 900'000);
    EXPECT_FALSE(isAsked() || isLed());
    Open(ESubSys::LOBBY);
  }
}

// It is told what the player came for, with the figures.
TEST_F(Spendings, NothingIsOfferedThatIsSoldOutToday) {
  Do("level 60");
  Do("hero 1101 level 60");
  Do("hero 1102 level 60");
  Do("coin 900000000");
  Do("reward 2 900000");
  // Uses up today's purchases of skill points, so that there is nothing left to offer.
  for (int allowed = 2; allowed > 0; --allowed) Do("buySkillPoint");
  // Spends all skill points by turns on two heroes, 1101 for even and 1102 for odd i, until less
  // than one point is left.
  for (int i = 0; core->player_->skill_Point_num_ >= 1; ++i) Do(Str("skillLevelUp ", 1101 + i % 2, " 0"));
  PubMethod::ChangeSys(New<CardInfoSysPara>(true, 1102, static_cast<int>(CardInfoSysType::Skill)));
  When([&] { return Shown("Button_SkillLevelUp"); });
  Tap("Button_SkillLevelUp");
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "技能点が足りません");
  EXPECT_EQ(Text("Con_Comtent/LabeExample(Clone)"), "必要：1　所持：0");
}

// A higher VIP level brings more of them, until everything was taken from the store as well.
TEST_F(Spendings, NobodyIsLedToCoinsThatAreSoldOutToday) {
  Do("level 7");
  // Buys coins until today's count has reached the allowed number, with the diamonds filled up
  // first so that they don't run out on the way. Then it empties the purse and tells of a single
  // missing coin. The limit is read anew in each round, so the second call also uses up what the
  // charges in between have added.
  auto lackCoins = [this] {
    Do("money 90000");
    while (getPlayerBuyCurrencyTime(EBuyCurrencyType_Coin) < getAllBuyCurrencyTime(EVipFuncType_BuyCoinTime))
      Do("buyCoin 0");
    Do("coin 0");
    Terms().Take(ECostType_Coin, 1).TellLack();
  };
  lackCoins();
  EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "銅銭が足りません");
  // After the first call there is still something to charge, so the window leads to the store.
  // After the five packs a toast takes its place.
  Tap("TipWindowDialog/Btn_Right");
  Until("ChargeSys");
  for (int pack = 1; pack <= 5; ++pack) Do(Str("gm buyrechargeitem ", pack));
  lackCoins();
  EXPECT_FALSE(Shown("TipWindowDialog"));
  EXPECT_TRUE(Text("FlashDialog/Label_Content").EndsWith("今日のチャージは受け取り済みです"));
}

TEST_F(Spendings, TheLongestSumFitsIntoTheQuestion) {
  Do("money 2000000000");
  // As much as the player owns, so that the question with its long figure opens and not the window
  // for a lack.
  price = 2e9;
  Touch();
  Wait(0.1);
  auto window = World::FindAny("TipDialog")->Find("Sprite_Bg");
  // Measured in the background's own coordinates, so that both edges of the tick can be compared
  // with its rectangle. 20 units must stay free on either side.
  Bounds tick = Widget::BoundsOf(window->Parent()->Find("Toggle"), window);
  Rect inside = window->Get<Widget>()->GetLocalRect();
  EXPECT_GT(tick.min.x, inside.x + 20);
  EXPECT_LT(tick.max.x, inside.x + inside.width - 20);
}

TEST_F(Spendings, APriceIsRedForAsLongAsItCantBePaid) {
  auto dialog = New<FashionBuyFragDialog>(VornCore::GetInstance()->GetUICameraGO(), nullptr);
  auto colour = [&] { return dialog->GetRoot()->FindComponent<Label>("Label_SaleRecieveCount")->GetColor(); };
  // Exactly what the player holds, so this colour serves as the payable one. With 501 against 500
  // it has to differ.
  dialog->Show(500);
  Color payable = colour();
  dialog->Show(501);
  EXPECT_NE(colour(), payable);
  // Show isn't called again: the open dialog must follow the purse by itself. 600 covers the 501
  // asked for, 100 doesn't.
  Do("money 600");
  Wait(0.1);
  EXPECT_EQ(colour(), payable);
  Do("money 100");
  Wait(0.1);
  EXPECT_NE(colour(), payable);
  dialog->Destroy();
}

// Stamina costs more each time.
TEST_F(Spendings, ADoubleClickPaysNoPriceThatNobodyRead) {
  Do("level 7");
  Do("vip 12");
  const char* buy = "TextDialogOfPublic/Btn_Right";
  Tap("Btn_AddPower");
  // The first click pays 50 of the 500. The second meets the new price of 75 and must not count,
  // nor must the touch 0.2 seconds later. Only after another second is it paid: 450 - 75 = 375.
  DoubleClick(buy);
  Wait(0.2);
  EXPECT_EQ(core->player_->money_, 450);
  Tap(buy);
  EXPECT_EQ(core->player_->money_, 450);
  Wait(1);
  Tap(buy);
  EXPECT_EQ(core->player_->money_, 375);
}

// The question has come under his finger, and he goes on touching.
TEST_F(Spendings, WhoeverStillTouchesSaysNoYes) {
  Do("level 35");
  Do("money 9000");
  Do("date 2026-03-13 10:00");
  Wait(2);
  GoTo(ELimitSystemType_Snatch);
  Tap("Btn_ten");
  // Four rounds of touches with growing pauses, up to half a second apart. None of them may pass
  // for a yes to the question that opened beneath them, however long the whole series lasts.
  for (double pause : {0.1, 0.15, 0.32, 0.5}) GoOnTouching(4, pause);
  EXPECT_EQ(core->player_->money_, 9000);
  EXPECT_TRUE(Shown("TipDialog"));
  // A short rest after the last touch is enough: the next one is taken as an answer, and diamonds
  // are spent.
  Wait(0.2);
  GoOnTouching(1, 0.2);
  EXPECT_LT(core->player_->money_, 9000);
}

// A touch anywhere closes what has come out, and the chest's button lies below it.
TEST_F(Spendings, WhoeverTouchesOnOpensNoMoreChests) {
  Do("level 20");
  Do("money 9000");
  Open(ESubSys::LotteryBoxSys);
  Tap("Box1/Btn_Ten");
  // Ticked, so that the next Btn_Ten pays without a question. Without that the touches further
  // down would be held up by the question and prove nothing.
  Tap("TipDialog/Toggle");
  Tap("TipDialog/Btn_Right");
  Wait(4);
  Tap("LotteryBoxSys/Btn_Close");
  Wait(1);
  Tap("Box1/Btn_Ten");
  // Read after the second draw has been paid, so any later difference comes from the touches that
  // follow.
  double left = core->player_->money_;
  GoOnTouching(20, 0.45);
  EXPECT_FALSE(Shown("LotteryBoxSys/Btn_Close"));
  EXPECT_EQ(core->player_->money_, left);
  // Once the touching has paused, the chest's button works again, and the tick lets it pay at
  // once.
  Wait(0.3);
  GoOnTouching(1, 0.1);
  EXPECT_LT(core->player_->money_, left);
}

// The prizes or the new offers haven't been read yet.
TEST_F(Spendings, ADoubleClickPaysOnceWhereThePriceStays) {
  Do("level 20");
  Do("reward 18 60");
  // Of the 60 keys each draw takes ten: 50 after the first, 40 after the double click, which
  // counts as one, and 30 after the next single touch.
  auto keys = [] { return PubMethod::GetCountByType(ERewardType_GoldKey, ECostType_Max); };
  Open(ESubSys::LotteryBoxSys);
  Tap("Box1/Btn_Ten");
  Wait(4);
  EXPECT_EQ(keys(), 50);
  DoubleClick("LotteryBoxSys/Btn_Again");
  Wait(4);
  EXPECT_EQ(keys(), 40);
  Tap("LotteryBoxSys/Btn_Again");
  EXPECT_EQ(keys(), 30);
  Open(ESubSys::LOBBY);

  Do("date 2026-03-15 10:00");
  SelectRewardGaveYouSys::GetInstance()->Enter();
  Until("Button_Refresh", 3);
  // The same rule for another shop. The price on the label must equal what was paid, where two
  // refreshes would have cost twice that.
  double money = core->player_->money_;
  DoubleClick("Button_Refresh");
  Wait(1);
  EXPECT_EQ(Str(money - core->player_->money_), Text("SelectRewardGaveYouSys/Label_Cost"));
}

}  // namespace
