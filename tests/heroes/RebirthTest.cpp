// What a hero has cost comes back when he gives it up.
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/heroes/rebirth/RebornSysPara.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

// The tests look this hero up in the bag, so the sid must be the same as in the command strings,
// which spell it out.
constexpr int guanYu = 1102;

class Rebirth : public Play {
 protected:
  // Each test starts with the hero at level 20, the level at which a refused rebirth has to leave
  // him.
  Rebirth() {
    Do("level 30");
    Do("hero 1102 level 20");
  }
  void OpenLevels() {
    PubMethod::ChangeSys(New<RebornSysPara>(guanYu));
    Tap("Button_Hero");
    Tap("Button_Reborn_0");
  }
  int Level() { return core->card_bag_->getGameCard(guanYu)->game_card_->card_level_; }
  int Items(int sid) { return core->item_bag_->getItemCount(static_cast<std::uint16_t>(sid)); }
};

TEST_F(Rebirth, MostOfItComesBackForNothing) {
  OpenLevels();
  Tap("Button_Submit");
  Tap("=転生する");
  When([&] { return Shown("RewardBoxDialog"); });
  EXPECT_EQ(Level(), 1);
  // Only the sum is checked, so how the refund is split among the four items may change.
  EXPECT_GT(Items(30013) + Items(30014) + Items(30015) + Items(30016), 0);
}

TEST_F(Rebirth, WhatIsWornForTheNextRankComesBackToo) {
  Do("own 1011 1");
  Do("equipItem 1011 1102 0");
  // The item has left the bag here, so the one counted after the rebirth must come from the hero.
  EXPECT_EQ(Items(1011), 0);
  Do("requestCardReborn 1102 ECardRebornType_Official 1 0 0");
  EXPECT_EQ(Items(1011), 1);
}

TEST_F(Rebirth, AllOfItCostsDiamonds) {
  // One less than the price of 50 read below, which tests the refusal right at its limit.
  Do("money 49");
  OpenLevels();
  Tap("Toggle0/Sprite_Bg");
  EXPECT_EQ(Text("Obj_2/Label_2"), "50");
  Tap("Button_Submit");
  EXPECT_TRUE(Shown("=宝玉が足りません"));
  EXPECT_EQ(Level(), 20);
}

TEST_F(Rebirth, WhatNeverGrewCantBeGivenUp) {
  OpenLevels();
  Tap("Btn_CloseBox");
  // Reads away earlier toasts, so that the count after the next tap holds only its own.
  Toasts();
  Tap("Button_Reborn_1");  // his skills
  EXPECT_EQ(Toasts().Count(), 1);
  EXPECT_FALSE(Shown("Obj_2"));
}

}  // namespace
