// The breakout against the barbarians: its teams fight by themselves, and what they win is claimed once.
#include "abi/BattleRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "engine/input/Input.h"
#include "engine/stage/Camera.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/native/config/PveData.h"
#include "game/native/model/Player.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using Kind = InputEvent::Kind;

// Starts on a Tuesday, when the breakout is open, and lets attacks be sent by taps or by command.
// The command breakout with a number makes that city the next one to take, with those before it
// won. Battles run by themselves, so tests wait for their marks or for some seconds before they
// look. Moving the date to Wednesday closes the breakout and keeps its state, while Thursday
// begins a new one.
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
    When([&] { return Shown("RewardBox"); });  // of the city where the map opens
  }
};

TEST_F(Breakout, TeamsTakeACityByThemselves) {
  for (int hero : {1101, 1102, 1104, 1106, 1206, 1402}) Do(Str("hero ", hero, " level 60 rank 17 star 20"));
  Enter();
  for (float way : {100, 15}) {
    // Drags of 100 and of 15 move the map and must not open the city. The one of 6 below still
    // counts as a tap, without which there would be no button to go on with.
    Drag("CityPoint1", {way, 0});  // whoever pans
    EXPECT_FALSE(Shown("CityInfoPanel")) << way;
  }
  Drag("CityPoint1", {6, 0});  // a hand that slips
  Tap("Btn_Go");
  When([&] { return Shown("FormationSys_New"); });
  EXPECT_EQ(Text("FormationSys_New/Button/Label"), "出陣");
  Tap("Button_UpDown");
  Tap("FormationSys_New/Button");
  Wait(0.5);
  // The question does not come up in every case, so it is answered only where it shows.
  if (Shown("TextDialogOfPublic")) Tap("TextDialogOfPublic/Btn_Left");
  When([&] { return Shown("City1/AttackGo"); });
  EXPECT_EQ(Text("BattleingLabel"), "第1隊が攻めています");
  When([&] { return Shown("City1/WinGo"); });
  Tap("Btn_Report");
  EXPECT_TRUE(Shown("atking") || Shown("noReportGo"));  // the next city has none yet
}

TEST_F(Breakout, ALostAttackIsTold) {
  // A single hero of level 1 is the whole line-up, which makes the defeat certain enough to wait
  // for.
  Do("hero 1101 level 1");
  Do("equipCard 108 1101 1");
  Enter();
  Do("southAttackFight 1");
  Wait(5);
  EXPECT_FALSE(Shown("City1/AttackGo"));
  auto toasts = Toasts();
  // Stops the test here if there is no toast, as the next line reads the first one.
  ASSERT_EQ(toasts.Count(), 1);
  EXPECT_TRUE(toasts[0].Contains("落とせませんでした"));
}

TEST_F(Breakout, AfterItsDayTheLineUpSaysWhyAndTheWayBackLeadsToTheTown) {
  Enter();
  Tap("CityPoint1");
  Tap("Btn_Go");
  When([&] { return Shown("FormationSys_New"); });
  Do("date 2026-03-04 10:00");
  // Takes away what was said before, so that the count below is of the refusal alone.
  Toasts();
  Tap("FormationSys_New/Button");
  Wait(0.5);
  if (Shown("TextDialogOfPublic")) Tap("TextDialogOfPublic/Btn_Left");
  EXPECT_EQ(Toasts().Count(), 1);
  PubMethod::NormalBackToLastSysCall();
  When([&] { return Shown("LobbySystem"); });
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
  When([] { return bool(CommonBuildingsMgr::GetInstance()->Get3DCamera()); });  // the town is seen again
}

TEST_F(Breakout, ABattleIsShownAgainAsItWent) {
  int slot = 0;
  for (int hero : {1101, 1102, 1104}) {
    Do(Str("hero ", hero, " level 60 rank 17 star 20"));
    // The places are counted from 1, so the number is raised before it is used.
    Do(Str("equipCard 108 ", hero, " ", ++slot));
  }
  Do("southAttackFight 1");
  // The attack has to be over before the map opens, or there would be no report to look at.
  Wait(15);
  Enter();
  Tap("Btn_Report");
  Tap("BtnGrid/Btn0");
  EXPECT_EQ(Text("RuleLabel"), "勝利");
  EXPECT_EQ(Text("ThereHeroInfo/Label_Level"), "43");
  Tap("Btn_Replaye");
  Until("NormalBattleWinPanel", 900);
}

TEST_F(Breakout, ReportsTellHowStrongTheEnemiesWere) {
  // Asks for the city's data first and then reads the strength from the field's record.
  auto shown = [] {
    GameClient::getSouthData(310001);
    return GameClient::getSouthField(310001)->fight_ablity;
  };
  int beforeFirstTeam = shown();
  Do("hero 1101 level 60 rank 17 star 20");
  Do("equipCard 109 1101 1");  // whom the second team meets is weaker than what stands beside the six
                               // strongest
  Do("southAttackFight 1");
  Wait(5);
  EXPECT_EQ(shown(), beforeFirstTeam);
  Do("level 60");  // those who wait for the next attack grow with the player
  // The city has been fought over, so its strength stays as the report has it although the player
  // rose from 44 to 60. The new breakout on Thursday is measured by the new level.
  EXPECT_EQ(shown(), beforeFirstTeam);
  Do("date 2026-03-05 10:00");
  EXPECT_GT(shown(), beforeFirstTeam * 1.5);
}

TEST_F(Breakout, BeginsAnewOnItsDays) {
  Do("breakout 3");
  Do("date 2026-03-04 10:00");
  EXPECT_EQ(GameClient::getSouthData(310001)->m_ucState, 1);
  Do("date 2026-03-05 10:00");
  EXPECT_EQ(GameClient::getSouthData(310001)->m_ucState, 0);
}

TEST_F(Breakout, NobodyAttacksOnceItsDayIsOver) {
  Enter();
  Tap("CityPoint1");
  // A minute past midnight, with the city's panel still open from the day before. The check
  // therefore has to happen at the tap and not just on entering.
  Do("date 2026-03-04 00:01");
  Tap("Btn_Go");
  EXPECT_EQ(Toasts()[0], "毎週火曜日・木曜日・土曜日の0:00～24:00に開放されます");
  Wait(1);
  EXPECT_FALSE(Shown("FormationSys_New"));
}

TEST_F(Breakout, WhatWasNotTakenComesByLetter) {
  Do("breakout 2");
  Enter();
  Tap("City1/RewardBox");
  // The new breakout begins while the panel of the box is open. The panel must close, and the
  // unopened box is sent by one letter.
  Do("date 2026-03-05 10:00");
  EXPECT_FALSE(Shown("BoxRewardPanel"));
  EXPECT_EQ(Toasts()[0], "新しい突破が始まりました");
  EXPECT_EQ(LettersAbout("開け忘れた宝箱"), 1);
}

TEST_F(Breakout, TheMapOpensAtTheNextCityAndCanBeMoved) {
  Do("breakout 7");
  Enter();
  auto camera = Camera::Main()->Owner();
  EXPECT_EQ(camera->Position().x, -160);
  Tap("Btn_Right");
  // A tap moves the camera by 100 towards smaller values, from -160 to -260. Nine more would lead
  // to -1160, but the land ends at -562.
  EXPECT_EQ(camera->Position().x, -260);
  Vec2 at = {640, 120};  // above all cities
  for (Kind kind : {Kind::PointerDown, Kind::PointerMove, Kind::PointerUp}) {
    // The finger goes down at 640, moves to 740 and is lifted at 840. The wait after each event
    // keeps them from falling into one frame.
    Input::Add({.kind = kind, .position = at, .button = 1, .touch = true});
    at.x += 100;
    Wait(0.2);
  }
  EXPECT_GT(std::abs(camera->Position().x + 260), 20);
  for (int i = 0; i < 9; ++i) Tap("Btn_Right");
  EXPECT_EQ(camera->Position().x, -562);  // the end of the land
  Tap("CityPoint10");
  EXPECT_TRUE(Shown("CityInfoPanel"));
}

TEST_F(Breakout, WhoComesBackFromElsewhereFindsWhereHeLookedAndWhomHeHadPlaced) {
  auto goAndComeBack = [this](const char* screen) {
    Open(ESubSys::ChargeSys);
    PubMethod::NormalBackToLastSysCall();
    When([=, this] { return Shown(screen); });
    Wait(1);
  };
  for (int hero : {1101, 1102, 1104}) Do(Str("hero ", hero, " level 44"));
  Do("breakout 7");
  Enter();
  Tap("Btn_Right");
  Tap("CityPoint7");
  goAndComeBack("CityInfoPanel");
  // The map would open at -160 for this city, so -260 shows that the place was remembered.
  EXPECT_EQ(Camera::Main()->Owner()->Position().x, -260);
  Tap("Btn_Go");
  When([&] { return Shown("FormationSys_New"); });
  Tap("Team1");
  EXPECT_FALSE(Shown("HeroInSlot0/Label_Name"));
  Tap("Button_UpDown");
  ::Text placed = Text("HeroInSlot0/Label_Name");
  goAndComeBack("FormationSys_New");
  EXPECT_EQ(Text("HeroInSlot0/Label_Name"), placed);
  // The heroes were placed in the second team. That the first is still empty shows that the way
  // back did not mix the two up.
  Tap("Team0");
  EXPECT_FALSE(Shown("HeroInSlot0/Label_Name"));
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
  // The command goes past the button, so the offline game itself has to refuse a second payment.
  Do("southGetRewardAll 1");
  EXPECT_EQ(core->player_->coin_ - coins, 6300);
}

TEST_F(Breakout, ACityBehindAnOpenOneIsLocked) {
  Do("breakout 3");
  Enter();
  EXPECT_TRUE(Shown("City2/WinGo"));
  EXPECT_TRUE(Shown("City3/planSlider"));
  EXPECT_FALSE(Shown("City4/planSlider"));
  // Sent without the map's buttons, to show that the lock holds for the command as well.
  Do("southAttackFight 4");
  EXPECT_FALSE(Shown("City4/AttackGo"));
}
