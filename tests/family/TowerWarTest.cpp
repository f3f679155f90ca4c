// The families' war for the towers: its phases by the clock, attacks and defences, and what is done before
// it.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/input/Input.h"
#include "engine/play/Sight.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/core/SubSysMgr.h"
#include "game/family/hall/FamilyRedPoints.h"
#include "game/family/towerwar/FamilyWarPrepareMgr.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarMyTeamInfoPanelUI.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/MailBag.h"

#include "game/ui/Say.h"
#include "tests/Play.h"

namespace {

using GameClient::ELimitSystemType_FamilyWar;

// Drives the families' war through the client's own screens and through typed commands, then reads
// the outcome from FamilyWarSys, the item bag and the mail bag. The constructor prepares the
// player, and a test sets the phase with towerWar or by moving the clock before it calls Enter,
// because the phase decides which screen opens. OwnTower and Tower look into the war's live tower
// list, so their answers change as the war goes on. Tests that care about the result without a
// visit skip Enter altogether.
class TowerWar : public Play {
 protected:
  // Runs anew before each test, since gtest builds a fresh fixture for each. Later checks lean on
  // these values: the money of 1000 must be unchanged in ShowsNoBattleByAStrangeName, and family
  // 800003 is the one that keeps its bought strength in LivenessBuysStrengthAndOpensChestsOnce.
  TowerWar() {
    for (const char* command : {"level 45", "money 1000", "family 800003", "date 2026-03-03 10:00"})
      Do(command);
    // Seven heroes, one more than a full line-up: 1301 is missing from sixHeroes, so
    // WhoDefendsCantAttack can tell a hero in use from one still free.
    for (int hero : {1001, 1101, 1201, 1301, 1401, 1237, 1025})
      Do(Str("hero ", hero, " level 45 star 5 rank 12"));
  }
  // Accepts whichever of the three phase screens comes, then waits for the loading screen to go.
  // Both waits are needed, because a panel can already be shown while the field behind it still
  // loads, as MayEndWhileItsFieldLoads checks.
  void Enter() {
    GoTo(ELimitSystemType_FamilyWar);
    When([&] {
      return Shown("FamilyWarFightingPanel") || Shown("FamilyWarRestPanel") ||
             Shown("FamilyWarPreparePanel/Content");
    });
    When([&] { return !Shown("LoadingSystem"); });
  }
  int Badges() { return core->item_bag_->getItemCount(30101); }
  Ref<FamilyWarSys> War() { return core->GetSubSysMgr()->GetSubSys<FamilyWarSys>(); }
  // Gives the id of the first owned tower on the wanted side that can be challenged and still has
  // room for a team. Towers that belong to nobody are passed over for both values of own. The
  // answer is 0 when no tower fits.
  int OwnTower(bool own) {
    for (const auto& tower : War()->GetFamilyWarFightingTowerDataList()) {
      bool isOwn = tower->belong() == EFamilyWarFightingTowerBelong::MyTeam;
      if (tower->belong() != EFamilyWarFightingTowerBelong::None && isOwn == own && tower->canChallenge() &&
          tower->curTeamCount() < tower->maxTeamCount())
        return tower->id();
    }
    return 0;
  }
  // Searches the list again at each call, so a test that asks before and after a battle compares
  // current states.
  Ref<FamilyWarFightingTowerData> Tower(int id) {
    return War()->GetFamilyWarFightingTowerDataList().Find(
        [=](const auto& tower) { return tower->id() == id; });
  }
};

// The tail of an attack or station command: first the number of heroes, then pairs of place and
// hero, so 2 1401 puts hero 1401 on place 2. The leading blank is needed because Str joins its
// parts without one.
constexpr const char* sixHeroes = " 6 1 1001 2 1401 3 1201 11 1101 12 1237 13 1025";

TEST_F(TowerWar, HasAScreenForEachPhase) {
  struct Phase {
    const char *command, *screen;
  };
  for (Phase phase :
       {Phase{"towerWar 0", "FamilyWarPreparePanel"}, Phase{"towerWar 2", "FamilyWarFightingPanel"},
        Phase{"towerWar 5", "FamilyWarFightingPanel"}, Phase{"towerWar 6", "FamilyWarRestPanel"}}) {
    Do(phase.command);
    Enter();
    EXPECT_TRUE(Shown(phase.screen)) << phase.command;
    // Going back to the lobby lets the next round open the war afresh under its own phase.
    Tap(Str(phase.screen, "/Btn_Back"));
    When([&] { return Shown("LobbySystem"); });
  }
}

TEST_F(TowerWar, CallsWhileItIsOn) {
  // The return to 0 checks that the call also goes out again, not just that it appears.
  for (auto [stage, calls] : {std::pair{0, false}, {3, true}, {0, false}}) {
    Do(Str("towerWar ", stage));
    EXPECT_EQ(FamilyRedPoints::Waits(FamilyFuncType::FamilyWar), calls) << stage;
  }
}

TEST_F(TowerWar, NamesWhomOneWouldMeet) {
  Enter();
  auto line = World::FindAny("FamilyWarPreparePanel")->FindComponent<Label>("Label_Desc");
  // The panel can be there before its text is, so the wait is for the word itself.
  When([&] { return line->GetText().Contains("相手"); });
  ::Text told = line->GetText();
  Tap("FamilyWarPreparePanel/Btn_Back");
  When([&] { return Shown("LobbySystem"); });
  Do("towerWar 2");
  Enter();
  auto war = War()->GetFamilyWarInfo();
  // The two family names are stored by side, so the opponent is the second name when one's own
  // family is on the left, and the first name otherwise.
  EXPECT_TRUE(told.Contains(War()->LeftIsMine() ? war->family_name_2_ : war->family_name_1_)) << told.CStr();
}

TEST_F(TowerWar, EndsWhileOneLooks) {
  Do("towerWar 5");
  Enter();
  EXPECT_EQ(War()->GetFamilyWarInfo()->stage_, EFamilyWarStage_Battle_3);
  // These 200 seconds must outlast what is left of the third battle, with the panel open
  // throughout.
  Wait(3 * 60 + 20);
  EXPECT_TRUE(Shown("FamilyWarRestPanel"));
  EXPECT_GT(War()->GetFamilyWarInfo()->win_family_id_, 0);
}

TEST_F(TowerWar, MayEndWhileItsFieldLoads) {
  Do("towerWar 5");
  // Enter would wait until loading is over, and the moment under test would be gone. The assertion
  // below makes sure that the field really is still loading when the war ends.
  GoTo(ELimitSystemType_FamilyWar);
  When([&] { return Shown("FamilyWarFightingPanel"); });
  ASSERT_TRUE(Shown("LoadingSystem"));
  VornCore::HandleGMCmd("towerWar 6");
  FamilyWarSystem::sendSyncInfoMessage();
  When([&] { return Shown("FamilyWarRestPanel"); });
  // The rest screen alone isn't enough: a loading screen left behind by the abandoned field would
  // still cover it.
  Wait(2);
  EXPECT_FALSE(Shown("LoadingSystem"));
}

TEST_F(TowerWar, BeginsForWhoWaitsBeforeItsField) {
  // Ten seconds before midnight, between Saturday and Sunday. The wait of 30 seconds crosses into
  // the new day with the preparation screen open.
  Do("date 2026-03-07 23:59:50");
  Enter();
  ASSERT_TRUE(Shown("FamilyWarPreparePanel"));
  Wait(30);
  EXPECT_TRUE(Shown("FamilyWarFightingPanel"));
}

// Another may have begun since.
TEST_F(TowerWar, ShowsItsEndToWhoeverWasAwayForLong) {
  Do("date 2026-03-08 20:04");
  Enter();
  ASSERT_TRUE(Shown("FamilyWarFightingPanel"));
  // Jumps 13 minutes ahead while the battle screen stays open. With wars 900 seconds apart, as
  // counted in TheFirstVictoryOfADayBringsBannersAlsoAfterADefeat, 20:04 lies in the quarter from
  // 20:00 and 20:17 in the one from 20:15.
  Do("date 2026-03-08 20:17");
  Wait(16);
  EXPECT_TRUE(Shown("FamilyWarRestPanel"));
}

TEST_F(TowerWar, ItsWindowsStayBelowTheLineUp) {
  Do("towerWar 3");
  Enter();
  // A drag that starts on a tower must not count as a tap on it.
  Drag("Towers/tower3_1", {0, -40});  // moves the camera
  EXPECT_FALSE(Shown("FamilyWarTowerInfo4Neutral"));
  Tap("Towers/tower3_1");
  Tap("FamilyWarTowerInfo4Neutral/Btn_Challenge");
  When([&] { return Shown("FormationSys_New"); });
  // The refusal arrives while the line-up is open. It may show its message, but it must not bring
  // the tower's window up over the line-up.
  Do(Str("familyWarAttackTower 7 1", sixHeroes));  // where nobody stands
  EXPECT_EQ(Toasts().Last(), "その部隊はもういません");
  EXPECT_FALSE(Shown("FamilyWarTowerInfo4Neutral"));
  // Changes the line-up, so that leaving it has something to lose and the notice below is due. The
  // tower's window returns once the line-up is closed.
  Tap("Button_UpDown");
  Tap("FormationSys_New/Button_Back");
  Expect("FlashDialog/Label_Content", "出陣しなかったため、変えた布陣は残りません");
  When([&] { return Shown("FamilyWarTowerInfo4Neutral"); });
}

TEST_F(TowerWar, ATouchThatClosesTheHelpOpensNoTowerBehindIt) {
  Do("towerWar 3");
  Enter();
  // Taken before the help opens, while the tower is in plain view.
  Vec2 tower = *Sight::PointOn(Sight::Find("Towers/tower3_1")[0]);
  Tap("FamilyWarFightingPanel/Btn_Question");
  // Raw touches at the tower's position go to whatever lies there, whereas Tap aims at a named
  // object. Down and up are sent apart, so a tower that reacted to the second half, after the help
  // had closed, would be caught.
  for (auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp}) {
    Input::Add({.kind = kind, .position = tower, .touch = true});
    Wait(0.1);
  }
  EXPECT_FALSE(Shown("NPCWordInstruction"));
  EXPECT_FALSE(Shown("FamilyWarTowerInfo4Neutral"));
}

// The war goes on while one chooses one's heroes.
TEST_F(TowerWar, WhoeverTookTheChosenOnesPlaceIsSeenBeforeHeIsFought) {
  // The wait is long enough for the war to replace the first team of tower 2 while the line-up
  // stays open.
  constexpr int tower = 2, untilAnotherStandsThere = 470;
  Do("towerWar 3");
  Enter();
  Tap("Towers/tower1_1");
  Until("FamilyWarTowerInfo");
  // Reads the first place of the tower at the moment of the call, so the same lambda gives the old
  // occupant and later the new one.
  auto standsThere = [&] { return Tower(tower)->GetTeamDataList()[0]->playerDbid; };
  auto chosen = standsThere();
  Tap("FamilyWarTeamItem/Btn_Challenge");
  Tap("Button_UpDown");
  Wait(untilAnotherStandsThere);
  // Sends the challenge meant for the team that has gone. It must end in the notice and the
  // tower's window, not in a battle with the newcomer.
  Tap("FormationSys_New/Button");
  Expect("FlashDialog/Label_Content", "その部隊はもういません");
  Until("FamilyWarTowerInfo");
  EXPECT_FALSE(Shown("FormationSys_New"));
  // A place that had merely become empty would also differ from the chosen player, so zero is
  // ruled out first.
  EXPECT_NE(standsThere(), 0);
  EXPECT_NE(standsThere(), chosen);
}

TEST_F(TowerWar, TakesATowerFromItsGuards) {
  Do("towerWar 3");
  Enter();
  // Attacks team 0 of tower 7 with the full line-up.
  Do(Str("familyWarAttackTower 7 0", sixHeroes));
  When([&] { return Shown("Button_Skip"); });
  Tap("Button_Skip");
  When([&] { return Shown("Btn_Continue"); });  // who skips it sees all the same that it's won
  EXPECT_EQ(Badges(), 2);
  // Gives the shop's dialog time to appear. If it does, it has to be closed before the button to
  // continue can be tapped.
  Wait(1);
  if (Shown("ShopOpenDialog")) Tap("ShopOpenDialog/Btn_Close");
  Tap("Btn_Continue");
  When([&] { return Shown("FamilyWarFightingPanel"); });
  When([&] { return !Shown("LoadingSystem"); });
  EXPECT_EQ(Tower(7)->belong(), EFamilyWarFightingTowerBelong::MyTeam);
  EXPECT_EQ(War()->GetFamilyWarInfo()->my_score_, 20);
  Tap("Btn_MyTeam");
  Tap("Tab_Records");
  EXPECT_EQ(Text("Label_Result"), "攻撃成功");
  // Plays the recorded battle to its end in the same way. The badge count must still be 2, so the
  // reward hangs on the battle and not on the result screen.
  Tap("Btn_Replay");
  When([&] { return Shown("Button_Skip"); });
  Tap("Button_Skip");
  When([&] { return Shown("Btn_Continue"); });
  EXPECT_EQ(Badges(), 2) << "seen again, it brings nothing";
}

TEST_F(TowerWar, AnOpenTowerTellsWhoComesAndFallsMeanwhile) {
  Do("towerWar 3");
  Enter();
  Tap("Towers/tower1_1");
  When([&] { return Shown("FamilyWarTowerInfo"); });
  ::Text troops = Text("FamilyWarTowerInfo/Label_TeamCount");
  // Nothing is touched while the window is open, so the number has to change by itself. When
  // throws if its limit of 150 runs out, which is how a window that stands still fails the test.
  EXPECT_NO_THROW(When([&] { return Text("FamilyWarTowerInfo/Label_TeamCount") != troops; }, 150));
}

TEST_F(TowerWar, IsDecidedAndRewardedAlsoWithoutOneLooking) {
  Do("towerWar 3");
  Do(Str("familyWarAttackTower 7 0", sixHeroes));
  // The war screen is not opened here: the clock jumps past the end of the war, and the letter has
  // to come all the same.
  Do("date 2026-03-03 10:20");
  Wait(16);
  auto letters = core->mail_bag_->game_mails_.Values();
  EXPECT_GE(letters.FindIndex([](const auto& letter) { return letter->theme_ == "塔攻防戦の戦果"; }), 0);
}

TEST_F(TowerWar, SeveralWarsOfADayBringTwoLettersAtMost) {
  // Six wars, from 10 to 15 o'clock, each joined and then ended by a jump of the clock. The lower
  // bound at the end matters too, because no letters at all would satisfy the upper one.
  for (int hour = 10; hour < 16; ++hour) {
    Do(Str("date 2026-03-03 ", hour, ":00"));
    Do("towerWar 3");
    Do(Str("familyWarAttackTower 7 0", sixHeroes));
    Do(Str("date 2026-03-03 ", hour, ":20"));
    Wait(16);
  }
  auto letters = core->mail_bag_->game_mails_.Values().FindAll(
      [](const auto& letter) { return letter->theme_ == "塔攻防戦の戦果"; });
  EXPECT_GE(letters.Count(), 1);
  EXPECT_LE(letters.Count(), 2);
}

TEST_F(TowerWar, LivenessIsCountedOnDaysWithoutAVisit) {
  Do("reward 12 9000");  // activity of this day
  Wait(0.1);
  // The day's own points fall back to zero, yet the 9000 must have reached the family's total
  // although the war wasn't opened on the day they were earned.
  Do("date 2026-03-04 10:00");
  Wait(0.1);
  EXPECT_EQ(core->player_->act_point_, 0);
  Enter();
  Wait(0.2);
  EXPECT_GT(War()->livenessTotal, 9000);
}

TEST_F(TowerWar, WhoDefendsCantAttack) {
  Do("towerWar 3");
  Enter();
  int own = OwnTower(true);
  // Asks for the tower's teams before the list is searched for an empty place.
  Do(Str("familyWarGetTowerInfo ", own));
  auto free = Tower(own)->GetTeamDataList().Find([](const auto& team) { return team->isEmpty(); });
  // Five heroes are one too few for a defence. This refusal leaves the place free, so the same
  // troopId serves for the full team below.
  Do(Str("familyWarStationTower ", own, " ", free->troopId, " 5 1 1001 2 1101 3 1201 11 1401 12 1237"));
  EXPECT_EQ(Toasts().Last(), "守備には武将が六人必要です");
  Do(Str("familyWarStationTower ", own, " ", free->troopId, sixHeroes));
  // Fetches the heroes still free. 1001 now stands in the tower and must be gone, while 1301 was
  // in no line-up and must remain.
  Do("familyWarGetMyCards");
  EXPECT_FALSE(War()->GetLeftCards().Contains(1001));
  EXPECT_TRUE(War()->GetLeftCards().Contains(1301));
  Do(Str("familyWarAttackTower 7 0", sixHeroes));
  EXPECT_EQ(Toasts().Last(), "この部隊に、出陣できない武将がいます");
}

TEST_F(TowerWar, WhoStationsNobodyIsBackAtTheTower) {
  Do("towerWar 2");
  Enter();
  int own = OwnTower(true);
  // Places count from zero, so this is the tower's last one.
  Do(Str("familyWarStationTower ", own, " ", Tower(own)->maxTeamCount() - 1, sixHeroes));
  Tap("Btn_MyTeam");
  Tap("FamilyWarMyTeamInfoPanel/Btn_GoToTower");
  Tap("FamilyWarTowerInfo/Btn_Defend");
  When([&] { return Shown("FormationSys_New"); });
  // Confirms the line-up without having placed anybody. That must lead back to the tower's window
  // instead of leaving the line-up open.
  Tap("FormationSys_New/Button");
  When([&] { return Shown("FamilyWarTowerInfo"); });
  EXPECT_FALSE(Shown("FormationSys_New"));
}

// And the others stay where they stood.
TEST_F(TowerWar, TheFallenLeaveTheirPlacesEmpty) {
  Do("towerWar 3");
  Do("familyWarAttackTower 7 0 1 1 1001");  // alone against six
  Do("towerWar 4");
  Enter();
  int own = OwnTower(true);
  Do(Str("familyWarGetTowerInfo ", own));
  auto free = Tower(own)->GetTeamDataList().Find([](const auto& team) { return team->isEmpty(); });
  Do(Str("familyWarStationTower ", own, " ", free->troopId, sixHeroes));
  Tap("Btn_MyTeam");
  Tap("Btn_ReDefend");
  When([&] { return Shown("FormationSys_New"); });
  auto places = FormationDialog::GetInstance()->GetSlotDict();
  // Place 1 is where sixHeroes puts 1001, who fell. The survivors keep their own numbers, with
  // 1401 still on 2 and 1025 still on 13, and nobody moves up into the gap.
  EXPECT_TRUE(places[1]->isEmpty);
  EXPECT_EQ(places[2]->cardId, 1401);
  EXPECT_EQ(places[13]->cardId, 1025);
}

// Whoever loses the first war of a Sunday and wins a later one has a letter after each.
TEST_F(TowerWar, TheFirstVictoryOfADayBringsBannersAlsoAfterADefeat) {
  constexpr int banner = 30102, wars = 8, weeks = 10;
  for (int week = 0; week < weeks; ++week) {
    // Letters from earlier weeks are remembered here, so the lambda below counts just those of the
    // current Sunday.
    auto known = core->mail_bag_->game_mails_.Keys();
    auto letters = [&] {
      return core->mail_bag_->game_mails_.Values().FindAll([&](const auto& letter) {
        return letter->theme_ == "塔攻防戦の戦果" && !known.Contains(letter->mail_sid_);
      });
    };
    for (int war = 0; war < wars && letters().Count() < 2; ++war) {
      // Wars follow one another every 900 seconds from 18:00 on Sunday, 8 March: week 1, war 2
      // begins on 15 March at 18:30. The attack comes 200 seconds in, at 18:33:20, and the clock
      // then jumps to second 800, before the next war begins.
      DateTime begin = DateTime(2026, 3, 8, 18).AddSeconds(week * 7 * 86400 + war * 900);
      Do(Str("date ", begin.AddSeconds(200).ToText()));
      Do(Str("familyWarAttackTower 7 0", sixHeroes));
      Do(Str("date ", begin.AddSeconds(800).ToText()));
      Do("familyWarSyncFieldInfo");
      // A first letter without these words tells of a victory, so this Sunday can't show a defeat
      // followed by one. The week then ends with a single letter and the next is tried.
      if (letters().Count() && !letters()[0]->content_.Contains("惜しい")) break;  // it was won at once
    }
    if (letters().Count() < 2) continue;
    auto gifts = letters()[1]->accessory_;
    ASSERT_EQ(gifts.Count(), 1);
    EXPECT_EQ(gifts[0]->reward_id_, banner);
    return;
  }
  // Reached when no week had the needed course. Without this the test would pass having checked
  // nothing.
  ADD_FAILURE() << "no such Sunday";
}

TEST_F(TowerWar, LivenessBuysStrengthAndOpensChestsOnce) {
  Do("date 2026-03-07 20:00");
  Do("familypost 2");
  Enter();
  Tap("Btn_BattleBuff");
  When([&] { return Shown("FamilyWarBattleBuffPanel/Btn_LvUp"); });
  int liveness = War()->livenessCur;
  Tap("FamilyWarBattleBuffPanel/Btn_LvUp");
  Wait(0.2);
  // The first level costs 300 and raises the first strength from 0 to 1.
  EXPECT_EQ(War()->livenessCur, liveness - 300);
  EXPECT_EQ(War()->buffLevelVal[0], 1);
  for (auto [family, level] : {std::pair(800005, 0), std::pair(800003, 1)}) {  // it stays where it was bought
    Do(Str("family ", family));
    Do("familyWar_buffreq");
    EXPECT_EQ(War()->buffLevelVal[0], level);
  }
  // The second request for the same chest must be refused, so one badge comes and not two.
  for (int i = 0; i < 2; ++i) Do("familyWar_livenesstreasure 0");
  EXPECT_EQ(Badges(), 1);
  EXPECT_EQ(Toasts().Last(), "もう受け取りました");
}

TEST_F(TowerWar, ExchangesBadges) {
  Do("own 30101 2");
  Enter();
  Tap("Btn_BadgeExchange");
  // Two badges don't pay for this, so both must still be there. The next exchange takes both.
  War()->OnExchange(0);  // costs five
  Wait(0.2);
  EXPECT_EQ(Badges(), 2);
  War()->OnExchange(1);
  Wait(0.2);
  EXPECT_EQ(Badges(), 0);
}

TEST_F(TowerWar, EachChestHasAnEqualPartOfTheBar) {
  auto boxes = List<Ref<FamilyWarActiveBoxData>>::New();
  for (int needed : {100, 300, 600}) {
    boxes.Add(New<FamilyWarActiveBoxData>(nullptr));
    boxes.Last()->activeNum = needed;
  }
  // With three chests each has a third of the bar, whatever amount it needs. At 200 the first
  // third is full and the second is half full, since 200 lies midway between 100 and 300: 1/3 +
  // 1/6 = 0.5, where plain 200/600 would give a third. Beyond the last chest the bar stays at 1.
  for (auto [liveness, fill] : {std::pair{0, 0.f}, {200, 0.5f}, {600, 1.f}, {700, 1.f}})
    EXPECT_FLOAT_EQ(FamilyWarPrepareMgr::GetSliderVaule(liveness, boxes), fill) << liveness;
}

// A blank in its id would make another command of it.
TEST_F(TowerWar, ShowsNoBattleByAStrangeName) {
  auto log = New<FamilyWarBattLogInfo>();
  // Passed on as it stands, the second line of this id could be read as a command that sets the
  // money to 5. The constructor's 1000 shows that it wasn't.
  log->log_id_ = "1\nmoney 5";
  FamilyWarSys::SendBattleReplayCmd(log);
  Wait(0.1);
  EXPECT_EQ(core->player_->money_, 1000);
}

}  // namespace
