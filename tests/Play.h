// Play: the fixture for the game itself. A test starts as a new player who has just arrived in the lobby:
// 玄徳, level 1, of the account that the offline game keeps. It does what a player does, and sets the scene
// with the offline game's commands.
//
//   TEST_F(Play, SellsAllTreasuresAtOnce) {
//     Do("own 30022 3");
//     Open(ESubSys::BAG);
//     Tap("Btn_SaleMoneyItem");
//     EXPECT_EQ(Text("Label_SaleCoin"), "6000");
//   }
#pragma once

#include "game/core/VornCore.h"
#include "tests/OnScreen.h"

class Play : public OnScreen {
 protected:
  Play();

  void Do(const ::Text& command);  // its answers have come when this returns, a refusal among them
  void Open(ESubSys system);
  void When(const std::function<bool()>& comes, double seconds = 60);  // waits until it does
  int LettersAbout(const char* theme) const;                           // in the mailbox

  Ref<VornCore> core = VornCore::GetInstance();
};
