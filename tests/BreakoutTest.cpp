// The breakout against the barbarians: its teams fight by themselves, and what they win is claimed once.
#include "abi/PlayerRecords.h"
#include "game/native/model/Player.h"
#include "game/pve/BarbarianbreakoutSys.h"
#include "tests/Play.h"

// Plays the city map by taps alone, on a player whose level, family, date and stage the
// constructor sets first. Enter opens the screen and returns only when City1 is shown, so the taps
// after it find their buttons. A test that wants cities already won gives its breakout command
// before Enter.
class Breakout : public Play {
 protected:
  Breakout() {
    Do("level 44");
    Do("family 800003");
    Do("date 2026-03-03 10:00");  // a Tuesday
    Do("stage 1 6");
  }
  void Enter() {
    Open(ESubSys::Barbarianbreakout);
    When([&] { return Shown("City1"); });
  }
};

TEST_F(Breakout, TeamsTakeACityByThemselves) {
  for (int hero : {1101, 1102, 1104, 1106, 1206, 1402}) Do(Str("hero ", hero, " level 44 rank 15 star 9"));
  Enter();
  Tap("CityPoint1");
  Tap("Btn_Go");
  When([&] { return Shown("FormationSys_New"); });
  Tap("Button_UpDown");
  Tap("FormationSys_New/Button");
  Wait(0.5);
  // The dialog doesn't have to come, so it is answered only if it stands there after the half
  // second.
  if (Shown("TextDialogOfPublic")) Tap("TextDialogOfPublic/Btn_Left");
  When([&] { return Shown("City1/AttackGo"); });
  EXPECT_EQ(Text("BattleingLabel"), "第1隊が攻めています");
  When([&] { return Shown("City1/WinGo"); });
  Tap("Btn_Report");
  EXPECT_TRUE(Shown("atking") || Shown("noReportGo"));  // the next city has none yet
}

TEST_F(Breakout, BoxesAreOpenedOnce) {
  Do("breakout 2");
  Enter();
  double coins = core->player_->coin_;
  Tap("City1/RewardBox");
  Tap("Btn_OneKey");
  When([&] { return Shown("RewardBoxDialog"); });
  Tap("RewardBoxDialog/Button_Confirm");
  EXPECT_EQ(core->player_->coin_ - coins, 6300);
  Tap("Btn_OneKey");
  EXPECT_EQ(Toasts().Count(), 1);
  // The command goes past the button, so the sum must stay at 6300 even without the screen's own
  // refusal.
  Do("southGetRewardAll 1");
  EXPECT_EQ(core->player_->coin_ - coins, 6300);
}

TEST_F(Breakout, ACityBehindAnOpenOneIsLocked) {
  Do("breakout 3");
  Enter();
  EXPECT_TRUE(Shown("City2/WinGo"));
  EXPECT_TRUE(Shown("City3/planSlider"));
  EXPECT_FALSE(Shown("City4/planSlider"));
  Do("southAttackFight 4");
  EXPECT_FALSE(Shown("City4/AttackGo"));
  EXPECT_FALSE(BarbarianbreakoutSys::isShowRod);
}
