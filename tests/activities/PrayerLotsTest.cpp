// Prayer lots: a drawn number, the best of them, and the day's end.
#include "abi/PlayerRecords.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/native/Client.h"
#include "tests/Play.h"

namespace {

// Every test here starts at level 30 on the 16th at 13:00 with 500 points and the lots already on
// screen. Draw plays one lot through taps, checks that it costs 30 points even when the button is
// tapped twice, and returns the number shown.
class PrayerLots : public Play {
 protected:
  PrayerLots() {
    for (const char* command : {"level 30", "date 2026-03-16 13:00", "praypoints 500"}) Do(command);
    SortitionSys::GetIns()->InitPartyLeftTime(true);
    When([&] { return Shown("SortitionSys"); });
  }
  int Draw() {
    int points = core->player_->pray_lots_point_;
    auto coins = Text("Label_GoldCount");
    Tap("Btn_Sortition");
    Tap("Btn_Sortition");                       // the number is still being turned up
    EXPECT_EQ(Text("Label_GoldCount"), coins);  // nor does the top bar tell what it brings
    Wait(4);
    // Not every number need bring a box, so it is confirmed only if it is there.
    if (Shown("RewardBoxDialog/Button_Confirm")) Tap("RewardBoxDialog/Button_Confirm");
    Wait(1);
    EXPECT_EQ(core->player_->pray_lots_point_, points - 30);
    return std::stoi(Text("lb_currNum").String());
  }
};

TEST_F(PrayerLots, TheBestNumberCanBeHadBack) {
  EXPECT_TRUE(Shown("lb_notyetExtracts"));
  // Draws until a number falls below the best, for only then is there something to restore. With
  // 50, 70 and 40 it stops at best 70 and current 40.
  int best = Draw(), current = best;
  while (current >= best) best = std::max(best, current = Draw());
  EXPECT_EQ(Text("lb_maxNum"), Str(best));
  Tap("Btn_Restore");
  Wait(2);
  EXPECT_EQ(Text("lb_currNum"), Str(best));
}

TEST_F(PrayerLots, OthersAreLuckyTheNextTime) {
  auto luckyOn = [&](const char* day) {
    Do(day);
    SortitionSys::GetIns()->InitPartyLeftTime(true);
    When([&] { return Shown("SortitionSys") && !Text("lb_rankNames").IsEmpty(); });
    return Text("lb_rankNames");
  };
  auto first = luckyOn("date 2026-03-18 13:00");
  EXPECT_NE(luckyOn("date 2026-04-01 13:00"), first);
}

TEST_F(PrayerLots, TheDayEndsAtMidnight) {
  Wait(2);
  // Two seconds past 13:00 the eleventh hour is no longer whole.
  EXPECT_EQ(Text("lb_leftTime"), "10時間59分");
  EXPECT_TRUE(Text("lb_leftPartyTime").StartsWith("2日"));
}

TEST_F(PrayerLots, TheTownTellsThatTheyEndSoon) {
  Tap("Btn_Exit");
  Do("date 2026-03-18 20:30");
  Wait(2);
  EXPECT_FALSE(Shown("SortitionSys"));  // news of them don't open them again
  EXPECT_EQ(Text("Btn_MoreActivities/Label_RemainTime"), "3時間");
}

TEST_F(PrayerLots, WhatNobodyDrewIsDrawnAtTheEnd) {
  Do("date 2026-03-19 13:00");
  // The game has made the draws itself: 16 times 30 is 480 of the 500 points.
  EXPECT_EQ(core->player_->pray_lots_point_, 20);  // too few for one more
  When([&] { return !Shown("SortitionSys"); });
  Open(ESubSys::Email);
  EXPECT_TRUE(Shown("=引き残したくじ"));
}

}  // namespace
