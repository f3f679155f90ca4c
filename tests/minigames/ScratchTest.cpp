// Scratch tickets, from buying one to its prize.
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "tests/Play.h"

// Follows scratch tickets from buying to prize, by taps and by commands. Tickets are bought on
// March 6 and opened on March 8; from March 9 a letter pays for what is left. Each test therefore
// moves the date forward in this order.
TEST_F(Play, ScratchesTicketsOnTheLastDay) {
  Do("level 40");
  Do("date 2026-03-06 12:00");
  Tap("Btn_MoreActivities");
  Tap("Button_Scratch");
  Tap("Button_BuyScratch");
  EXPECT_EQ(Text("Label_ItemName"), "水晶の削り札");
  Tap("RewardItemsTapDialog/Sprite_RewardBg");
  EXPECT_EQ(Text("Label_TimeLeft"), "購入できる枚数：4");

  Do("date 2026-03-08 12:00");
  Tap("Button_GoScratch");
  Until("ScratchItem/cover");
  // Over the three rows of covers, always from the first one.
  for (Vec2 way : {Vec2{256, 0}, {0, -256}, {256, -256}, {256, -128}}) Drag("cover", way);
  EXPECT_FALSE(Shown("RewardItemsTapDialog"));
  // The four strokes before weren't enough; this one uncovers the rest and brings the prize.
  Drag("cover", {128, -256});
  Until("RewardItemsTapDialog");
}

TEST_F(Play, TicketsThatNobodyHasScratchedArePaidByLetter) {
  constexpr int ofCrystal = 41002;
  Do("level 40");
  Do("money 40");
  Do("date 2026-03-06 12:00");
  for (int i = 0; i < 2; ++i) Do("buyWelfareLotteryTicket 3");
  Do("date 2026-03-08 12:00");
  Do("openWelfareLotteryTicket 3");
  // Two were bought and one opened, so one is left.
  EXPECT_EQ(GameClient::game_client_->item_bag_->getItemCount(ofCrystal), 1);
  Do("date 2026-03-09 12:00");
  // The letter comes some time after the change of date, and only then is the ticket taken away.
  When([&] { return LettersAbout("削り残した札") == 1; });
  EXPECT_EQ(GameClient::game_client_->item_bag_->getItemCount(ofCrystal), 0);
}

TEST_F(Play, ATicketThatWasBegunIsPaidByLetterToo) {
  Do("level 40");
  Do("date 2026-03-06 12:00");
  Do("buyWelfareLotteryTicket 3");
  Do("date 2026-03-08 12:00");
  Do("openWelfareLotteryTicket 3");
  Do("date 2026-03-09 12:00");
  When([&] { return LettersAbout("削り残した札") == 1; });
}
