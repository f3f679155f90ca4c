// The training ground: heroes gain experience by the minute.
#include "abi/HeroRecords.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/heroes/training/UIPracticedPanelScript.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "tests/Play.h"

namespace {

class Training : public Play {
 protected:
  // The hero starts far below the player's level of 15, so that level does not hold back his
  // training.
  Training() {
    Do("level 15");
    Do("hero 1102 level 1");
  }
  void Enter() {
    Open(ESubSys::PracticedSys);
    // The place shows a different button when locked, empty or occupied; any of the three means
    // that the page is ready.
    When([&] { return Shown("Button_Unlock") || Shown("Button_Add") || Shown("Button_Check"); });
  }
};

TEST_F(Training, AHeroGainsByTheMinuteUntilItIsHandedOut) {
  Enter();
  Tap("Button_Unlock");
  Tap("Button_Add");
  Tap("=選ぶ");
  auto place = PracticedSys::GetItemState(1);
  // A sid of 0 means that nobody trains here, so the test stops before looking a hero up by it.
  ASSERT_NE(place->card_sid_, 0);
  auto hero = core->card_bag_->getGameCard(place->card_sid_)->game_card_;
  int gain = 0, level = 0;
  Wait(50);
  UIPracticedPanelScript::CalculateExp(place, gain, level);
  EXPECT_EQ(gain, 0);
  // 50 and 75 seconds make 125: two full minutes give 2, and the 5 seconds left over give nothing
  // yet.
  Wait(75);
  UIPracticedPanelScript::CalculateExp(place, gain, level);
  EXPECT_EQ(gain, 2);
  Tap("Button_Check");
  Tap("Button_Confirm");
  EXPECT_EQ(core->card_bag_->getGameCard(place->card_sid_)->game_card_->card_exp_, 2);
  // Handing out empties the account, so the same place starts again from 0.
  UIPracticedPanelScript::CalculateExp(PracticedSys::GetItemState(1), gain, level);
  EXPECT_EQ(gain, 0);
}

// It was filled while the player's own level still held the hero back.
TEST_F(Training, AFullBarBecomesALevelAtOnce) {
  // The order matters: at level 15 for both, the item can only fill the bar. The player rises to
  // 16 afterwards, and the hero stays at 15 until the training is settled.
  Do("hero 1102 level 15");
  Do("own 30016 1");
  Do("useItem 30016 1 1 1102");
  Do("level 16");
  Do("unlcokPlatform 1");
  Do("setCard 1 1102");
  auto hero = core->card_bag_->getGameCard(1102)->game_card_;
  EXPECT_EQ(hero->card_level_, 15);
  Do("settlePractice 1");
  EXPECT_EQ(core->card_bag_->getGameCard(1102)->game_card_->card_level_, 16);
}

TEST_F(Training, ExperienceEndsWithTheFullBarOfTheHighestLevel) {
  // Both variables are changed by the call. A million is more than the levels up to 3 can take, so
  // something must be left over.
  float remaining = 1000000;
  int level = 1;
  UIPracticedPanelScript::GetCurExp(0, 3, remaining, level);
  EXPECT_EQ(level, 3);
  EXPECT_GT(remaining, 0);
}

TEST_F(Training, WhoTrainsIsntOfferedAgain) {
  Enter();
  Tap("Button_Unlock");
  Tap("Button_Add");
  Tap("=選ぶ");
  auto taken = PracticedSys::GetHadAddCard();
  EXPECT_EQ(taken.Count(), 2);  // and the player's own hero
}

}  // namespace
