// What is left at the end of a period, whatever kept it, and what still waits for whoever comes back.
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/model/MailBag.h"
#include "tests/Play.h"

namespace {

TEST_F(Play, WhatAPeriodLeavesComesByLetter) {
  for (const char* line :
       {"level 45", "coin 1000000", "family 800003", "date 2026-03-10 12:00", "conquerJoin",
        "gm buyrechargeitem 4", "date 2026-03-15 12:00", "gm add_liveness 20000", "stage 501 1",
        "stage 501 2", "stage 501 3", "generalMopUp 9"})
    Do(line);
  for (int i = 0; i < 5; ++i) Do("familyDonate 0");
  Do("date 2026-03-16 12:00");  // another day and another week
  for (const char* period : {"選べる贈り物", "月札", "軍団の寄進", "軍団の活躍度", "軍団の禄", "英雄列伝"})
    EXPECT_GT(LettersAbout(Str(period, "の受け取り忘れ").CStr()), 0) << period;
  EXPECT_EQ(LettersAbout("天下統一戦の受け取り忘れ"), 0);  // its boxes can still be opened
  Do("date 2026-03-23 12:00");
  EXPECT_EQ(LettersAbout("天下統一戦の受け取り忘れ"), 1);
}

TEST_F(Play, AMonthCardPaysForEachDayAway) {
  auto paidOn = [this](const char* day) {
    Do(day);
    double before = core->player_->money_;
    for (const auto& mail : core->mail_bag_->game_mails_.Values()) {
      if (mail->theme_ == "月札の受け取り忘れ") Do(Str("getMailAccessory ", mail->mail_sid_));
    }
    return core->player_->money_ - before;
  };
  constexpr int ofDay = 50;
  Do("gm buyrechargeitem 4");  // from the 1st of March on, for 30 days
  Do("getMonthCardRewards 1");
  EXPECT_EQ(paidOn("date 2026-03-02 12:00"), 0);
  EXPECT_EQ(paidOn("date 2026-03-11 12:00"), 9 * ofDay);
  EXPECT_EQ(paidOn("date 2000-01-05 12:00"), 0);  // the clock is wrong for a while
  EXPECT_EQ(paidOn("date 2026-03-11 12:00"), 0);
  Do("gm buyrechargeitem 5");
  EXPECT_EQ(paidOn("date 2026-05-20 12:00"), (20 + 30) * ofDay);  // both have ended meanwhile
  EXPECT_EQ(paidOn("date 2026-06-20 12:00"), 0);

  Do("date 2031-01-01 12:00");  // it is wrong again
  Do("date 2026-07-01 12:00");
  Do("gm buyrechargeitem 4");
  EXPECT_EQ(paidOn("date 2026-07-11 12:00"), 10 * ofDay);
}

TEST_F(Play, ALetterNamesWhateverTheWheelHasGiven) {
  Do("level 35");
  Do("date 2026-03-20 13:00");
  for (int pack : {1, 2, 3}) Do(Str("gm buyrechargeitem ", pack));
  for (int i = 0; i < 5; ++i) Do("getRouletteReward");
  Do("date 2026-04-03 13:00");  // the next one
  auto letter =
      core->mail_bag_->game_mails_.Values().Find([](auto& mail) { return mail->theme_ == "運命の輪の賞品"; });
  ASSERT_TRUE(letter);
  EXPECT_TRUE(letter->content_.Contains("金の鍵 ×1"));
}

}  // namespace
