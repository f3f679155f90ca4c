// The small games on the way through the campaign, where one follows the other.
#include <map>

#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/minigames/adventures/MiniGamesSys.h"
#include "tests/Play.h"

// Checks that the small games of the campaign end cleanly when the player leaves, the time runs
// out or the day changes. A game is first met by the command small-game and then opened through
// EnterSys of the shared MiniGamesSys; the cat's turns can also be played by command alone. Where
// a test waits for a game to go on, it calls UpdateSys itself within the condition.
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

TEST_F(Play, TheCatLeavesForTheDayAndIsBackTheNext) {
  // A turn counts as played if it brought money; after the farewell the same command brings none.
  auto turn = [&] {
    double money = core->player_->money_;
    Do("sceneEventGame 4 1 0");
    return core->player_->money_ > money;
  };
  Tap("Button_Battle");
  Until("FightFieldChapterPanel");
  Do("small-game 4");
  EXPECT_TRUE(turn());
  EXPECT_TRUE(turn());
  // The farewell takes the button of the events away until the next day.
  Do("sceneEventGame 4 2 0");
  EXPECT_FALSE(Shown("Btn_EventList"));
  Do("date 2026-03-10 12:00");
  EXPECT_TRUE(Shown("Btn_EventList"));
  EXPECT_TRUE(turn());
  EXPECT_TRUE(turn());
  Do("sceneEventGame 4 2 0");
  // Meeting the cat again on the same day must not undo the farewell.
  Do("small-game 4");  // it isn't met a second time
  EXPECT_FALSE(turn());
  Do("date 2026-03-11 12:00");
  EXPECT_TRUE(turn());
}

TEST_F(Play, WhoeverIsWithTheCatAtMidnightHasTheNewDaysTurns) {
  auto games = MiniGamesSys::GetInstance();
  Do("small-game 4");
  games->EnterSys(ToInt(MiniGamesType::Cat), nullptr);
  Do("sceneEventGame 4 1 0");
  // One of the two turns is used up first; otherwise the 2 after midnight would prove nothing.
  When([&] {
    games->UpdateSys(0);
    return Text("needNum_label") == "1";
  });
  Do("date 2026-03-10 12:00");
  EXPECT_EQ(Text("needNum_label"), "2");
}

TEST_F(Play, WhoeverRunsOutOfTimeIsNoLongerAskedWhetherHeStops) {
  auto games = MiniGamesSys::GetInstance();
  Do("small-game 7");
  games->EnterSys(ToInt(MiniGamesType::CookingWine), nullptr);
  Tap("CookingWineGame/Button_Back");
  EXPECT_TRUE(Shown("TextDialogOfPublic"));
  // The question stays unanswered until the time is up; the reward then has to replace it.
  When([&] {
    games->UpdateSys(0);
    return Shown("MiniGameRewardUI");
  });
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
}

// Whoever remembers where each thing lay clears the board.
TEST_F(Play, TheSmithsBoardCanBeCleared) {
  auto games = MiniGamesSys::GetInstance();
  Do("small-game 5");
  games->EnterSys(ToInt(MiniGamesType::EquipMaster), nullptr);
  // Boxes grouped by the picture they show, read while it can still be looked up.
  std::map<std::string, std::vector<::Text>> things;
  for (int i = 0; i < 18; ++i) {
    ::Text box = Str("ItemBox_", i);
    auto icon = World::FindActive(box.View())->FindComponent<Sprite>("Sprite_ItemIcon");
    things[icon->GetSpriteName().String()].push_back(box);
  }
  // Boxes with the same picture are tapped one after the other, so no attempt goes wrong.
  for (const auto& [thing, boxes] : things) {
    for (const ::Text& box : boxes) {
      Tap(box.View());
      Wait(0.6);
    }
  }
  When([&] {
    games->UpdateSys(0);
    return Shown("MiniGameRewardUI");
  });
  EXPECT_EQ(World::FindActive("MiniGameRewardUI")->FindComponent<Sprite>("Icon")->GetSpriteName(), "new2");
}
