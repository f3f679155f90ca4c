// The small games on the way through the campaign, where one follows the other.
#include "game/minigames/MiniGamesSys.h"
#include "tests/Play.h"

TEST_F(Play, AGameThatWasLeftAnswersNoOther) {
  auto games = MiniGamesSys::GetInstance();
  Do("small-game 3");
  games->EnterSys(ToInt(MiniGamesType::ShipLendArrow), nullptr);
  Tap("Btn_Start");
  Tap("ShipLendArrowGame/Button_Back");
  games->EnterSys(ToInt(MiniGamesType::Roshambo), nullptr);
  Wait(16);  // its drum would have stopped
  EXPECT_TRUE(Shown("RoshamboGame/Btn_Choose"));
  EXPECT_FALSE(Shown("MiniGameRewardUI"));
}
