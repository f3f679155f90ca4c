// A touch takes what it told.
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/appearance/outfits/FashionBuyFragDialog.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

int bought = 0;
double price = 0, coins = 0;

void Touch() {
  if (AskToSpend({"test", "品をまとめて買います", ERewardType_Money, price}, &Touch) &&
      AskToSpend({"test", "品をまとめて買います", ERewardType_Coin, coins, true}, &Touch))
    ++bought;
}

class Spendings : public Play {
 protected:
  void SetUp() override {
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
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 0);
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "30");
  Wait(1);
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 1);
  price = 501;
  Touch();
  EXPECT_FALSE(Shown("TipDialog"));
  EXPECT_TRUE(Shown("TipWindowDialog"));
}

TEST_F(Spendings, OfTwoCurrenciesEachIsTold) {
  coins = 50'000;  // as far as it goes
  Touch();
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(Text("TipDialog/Label_Cost"), "10000");
  Tap("TipDialog/Btn_Right");  // a double click
  EXPECT_EQ(bought, 0);
  Wait(1);
  Tap("TipDialog/Btn_Right");
  EXPECT_EQ(bought, 1);
}

TEST_F(Spendings, TheLongestSumFitsIntoTheQuestion) {
  Do("money 2000000000");
  price = 2e9;
  Touch();
  Wait(0.1);
  auto window = World::FindAny("TipDialog")->Find("Sprite_Bg");
  Bounds tick = Widget::BoundsOf(window->Parent()->Find("Toggle"), window);
  Rect inside = window->Get<Widget>()->GetLocalRect();
  EXPECT_GT(tick.min.x, inside.x + 20);
  EXPECT_LT(tick.max.x, inside.x + inside.width - 20);
}

TEST_F(Spendings, APriceIsRedForAsLongAsItCantBePaid) {
  auto dialog = New<FashionBuyFragDialog>(VornCore::GetInstance()->GetUICameraGO(), nullptr);
  auto colour = [&] { return dialog->GetRoot()->FindComponent<Label>("Label_SaleRecieveCount")->GetColor(); };
  dialog->Show(500);
  Color payable = colour();
  dialog->Show(501);
  EXPECT_NE(colour(), payable);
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
  DoubleClick(buy);
  Wait(0.2);
  EXPECT_EQ(core->player_->money_, 450);
  Tap(buy);
  EXPECT_EQ(core->player_->money_, 450);
  Wait(1);
  Tap(buy);
  EXPECT_EQ(core->player_->money_, 375);
}

}  // namespace
