// What one does in the wars for towns besides fighting: inspiring, visiting, appointing, reading the reports.
#include "abi/CityWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/core/SubSysMgr.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/crossserver/FamCrossBigWarNetSender.h"
#include "game/family/citywar/crossserver/FamCrossBigWarSys.h"
#include "game/native/import/FamilyWar.h"
#include "tests/Play.h"

class CityWarScreens : public Play {
 protected:
  // The sums matter to the tests: 960 is what remains of the money 1000, and 900 what remains of
  // the 1000 points from "reward 39 1000".
  CityWarScreens() {
    for (const char* command : {"level 45", "family 800003", "familypost 1", "familylevel 10", "money 1000",
                                "coin 100000", "reward 39 1000"}) {
      Do(command);
    }
  }
  void Enter(int stage, ESubSys war = ESubSys::FamilyBigWarSys) {
    // The stage is set before the screen opens. The wait ends when the label is visible and the
    // list of towns is there, because tests read Holder() right after this.
    Do(Str("cityWarStage ", stage));
    Open(war);
    When([&] { return Shown("Label_StateDesc") && Holder()->MyCityList; });
  }
  // On as many towns as one may: they come first among the family's.
  void DeclareWars() {
    // This sets the stage back to 1, so it has to come before Enter, which moves the war on to the
    // stage the test wants.
    Do("cityWarStage 1");
    for (int town = 1; town < 12; ++town) Do(Str("famwarDeclareWar ", town));
  }
  // The first of the family's towns.
  void ChooseOwn() {
    // Leaves Panel_Functions open for the chosen town, which is where the tests go on tapping.
    // From then on Town() gives its id.
    Tap("Btn_OpenMenu");
    Wait(1);
    Tap("TownOverview/Btn_GoTown");
    When([&] { return Shown("Panel_Functions"); });
    Wait(1);
  }
  int Town() { return core->GetSubSysMgr()->GetSubSys<FamilyBigWarSys>()->GetCurrentSelectTownID(); }
  // How many can be seen whose names begin so.
  int Count(std::string_view name) {
    // FindAll's result is filtered again, so hidden objects don't count. The beginnings must be
    // distinct: "FamilyBigWarReportItem" doesn't match a "FamilyBigWarReportResultItem".
    return core->GetUICameraGO()
        ->FindAll(name)
        .FindAll([=](const Ref<GameObject>& one) {
          return one->IsActiveInHierarchy() && one->Name().StartsWith(name);
        })
        .Count();
  }
  double Money() { return core->player_->money_; }
};

TEST_F(CityWarScreens, InspiringIsPaidOnceAndEndsAtTheHighestLevel) {
  DeclareWars();
  Enter(2);
  ChooseOwn();
  Tap("Panel_Functions/=鼓舞");
  // The two touches below cost 40 together and bring 50 points. If 60 were there before, exp would
  // be 110: the level label must read 2/10 and the bar 30/40.
  constexpr int expForLevel = 40, gained = 50;
  int exp = Holder()->FamWarInspireInfo->FourInpire[0] + gained;  // the other members have begun
  // Read before the first touch, since the gain in strength is measured against it.
  std::int64_t power = Holder()->GetMyTroopFightValueInTown(Town());
  for (int i = 0; i < 2; ++i) {
    Tap("Buff1/Button_BuffAdvanced");
    Wait(0.7);  // a quick second touch pays nothing
  }
  EXPECT_EQ(Money(), 960);
  When([&] { return Text("Buff1/Label_LevelValue") == Str(exp / expForLevel, "/10"); }, 2);
  EXPECT_EQ(Text("Buff1/Progress/Label_Value"), Str(exp % expForLevel, "/", expForLevel));
  EXPECT_GT(Holder()->GetMyTroopFightValueInTown(Town()), power);
  EXPECT_FALSE(Shown("Buff4/Button_BuffNormal"));
  // The command counts the four kinds from 0 and the screen from 1, so 3 here is Buff4. Twelve
  // times is enough to bring it to "Max".
  for (int i = 0; i < 12; ++i) Do(Str("famwarInspire ", Town(), " 3 1"));
  When([&] { return Text("Buff4/Progress/Label_Value") == "Max"; }, 3);
  auto price = World::FindAny("Buff1")->FindComponent<Label>("Label_CostAdvanced");
  EXPECT_FALSE(price->GetText().StartsWith("[ff9a80]"));
  // At the highest level neither the button nor the command that goes past the screen may cost
  // anything.
  double before = Money();
  Tap("Buff4/Button_BuffAdvanced");
  EXPECT_TRUE(Toasts().Contains("これ以上は高められません"));
  Do(Str("famwarInspire ", Town(), " 3 1"));
  EXPECT_EQ(Money(), before);
  // The colour at the head of the price depends on what the player has: it was missing while he
  // could pay and must appear once the money is gone.
  Do("money 0");
  When([&] { return price->GetText().StartsWith("[ff9a80]"); }, 3);  // too dear now
}

// What it brings is a step, and points that nobody looks at.
TEST_F(CityWarScreens, InspiringForCoinsTakesEveryTouch) {
  Do("coin 9000000");
  DeclareWars();
  Enter(2);
  ChooseOwn();
  for (int i = 0; i < 2; ++i) Do(Str("famwarInspire ", Town(), " 0 1"));
  Tap("Panel_Functions/=鼓舞");
  double coins = core->player_->coin_;
  Tap("Buff1/Button_BuffNormal");
  // The price is measured from the first touch, so the test holds whatever it is. Nine more
  // touches at intervals of 0.1 must then make ten times the price, which shows that none was
  // swallowed.
  double price = coins - core->player_->coin_;
  GoOnTouching(9, 0.1);
  EXPECT_GT(price, 0);
  EXPECT_EQ(coins - core->player_->coin_, 10 * price);
}

// A stronger team that was sent meanwhile is none of its doing.
TEST_F(CityWarScreens, OnlyInspiringItselfTellsOfMorePower) {
  DeclareWars();
  Enter(2);
  ChooseOwn();
  // Sends the hero at the given level and then asks for the town again, so that the screen opened
  // next knows the new strength.
  auto team = [this](int level) {
    Do(Str("hero 1101 level ", level));
    Do(Str("FamwarSetTeam ", Town(), " ", Town(), ";1101;0;0;0;0;0"));
    Do(Str("famwarCityInfo ", Town()));
  };
  auto inspire = [this] {
    Tap("Panel_Functions/=鼓舞");
    Wait(0.5);
  };
  team(40);
  inspire();
  // The screen is closed and opened again around the change of team. The second opening thus finds
  // more strength than the first, and must still not announce it.
  Tap("FamilyBigWarBuffUI/Btn_Back");
  team(45);
  inspire();
  EXPECT_FALSE(Shown("FightingValueChangeUI"));
  // The counterpart: a real inspiration does bring up the announcement, so its absence above means
  // something.
  for (int i = 0; i < 2; ++i) {
    Tap("Buff1/Button_BuffAdvanced");
    Wait(0.7);  // a quick second touch pays nothing
  }
  EXPECT_TRUE(Shown("FightingValueChangeUI"));
}

TEST_F(CityWarScreens, ThreeHeroesVisitATownForMerit) {
  for (int hero : {1101, 1102, 1103}) Do(Str("hero ", hero, " level 30"));
  Enter(1);
  ChooseOwn();
  Tap("Panel_Functions/=面会");
  Tap("Meet");
  EXPECT_TRUE(Toasts().Contains("連れて行く武将を選んでください"));
  Tap("Hero0");
  // Three heroes are taken and the fourth touch is refused; three labels after the confirmation
  // show that the choice was kept.
  for (int i = 0; i < 4; ++i) Tap("Button_Select");
  EXPECT_TRUE(Toasts().Contains("連れて行けるのは三人までです"));
  Tap("Btn_Confirm");
  EXPECT_EQ(Count("FamilyBigWarMeetProbLabel"), 3);
  Tap("Meet");
  // One visit costs 100 of the 1000 points that the fixture gave.
  EXPECT_EQ(ClientImport::getMeritPoint(), 900);
  Tap("FamilyBigWarMeetResultUI/Background");  // not before the rewards were seen
  EXPECT_TRUE(Shown("FamilyBigWarMeetResultUI"));
  // There is no town 99, so the request must fail without taking points.
  Do("famwarMeetReq 99 1 1101");
  EXPECT_EQ(ClientImport::getMeritPoint(), 900);
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  // Leaving for another screen closes the result early, and the rewards must not be lost by that.
  Open(ESubSys::BAG);  // whoever is called away sees them at once
  EXPECT_TRUE(Shown("RewardBoxDialog"));
}

TEST_F(CityWarScreens, BattlesComeOneAfterAnother) {
  DeclareWars();
  Enter(2);
  // The stage changes while the war's screen is open, and the request after it lets the client
  // learn of the change.
  Do("cityWarStage 4");
  Do("famwarReqStage");
  ChooseOwn();
  Tap("Panel_Functions/=戦いの記録");
  When([&] { return Shown("FightVS"); });
  Wait(0.5);
  Tap("Btn_LeftFamilyData");
  EXPECT_TRUE(Toasts().Contains("決着がついてから見られます"));
  EXPECT_EQ(Count("FamilyBigWarReportItem"), 1);
  // The first duel's picture goes after a while and a second one follows, adding a line to the
  // report. No result may stand there while the battles last.
  Wait(12);
  EXPECT_FALSE(Shown("FightVS"));
  Wait(20);
  EXPECT_TRUE(Shown("FightVS"));
  EXPECT_EQ(Count("FamilyBigWarReportItem"), 2);
  EXPECT_EQ(Count("FamilyBigWarReportResultItem"), 0);
  // With the last stage the fighting picture gives way to one result, and the button that refused
  // before now opens the list of members.
  Do("cityWarStage 5");
  Do("famwarReqStage");
  Wait(2);
  EXPECT_FALSE(Shown("FightVS"));
  EXPECT_EQ(Count("FamilyBigWarReportResultItem"), 1);
  Tap("Btn_LeftFamilyData");
  EXPECT_TRUE(Shown("FamilyMeritMemberList"));
}

TEST_F(CityWarScreens, AnOpenReportGoesOnWithTheBattles) {
  DeclareWars();
  Enter(2);
  ChooseOwn();
  Tap("Panel_Functions/=戦いの記録");
  // Here the report is opened before there is anything to tell. It must pick up the battles by
  // itself, without being closed and opened again.
  When([&] { return Shown("Go_NoReport"); });
  Do("cityWarStage 4");
  Do("famwarReqStage");
  When([&] { return Shown("FightVS"); });
}

TEST_F(CityWarScreens, EachTownHasItsOwnLineUp) {
  DeclareWars();
  Do("hero 1101 level 40");
  Enter(2);
  ChooseOwn();
  int first = Town();
  Tap("Panel_Functions/=派兵");
  When([&] { return Shown("FamilyBigWarTeamGo"); });
  Tap("Button_UpDown");
  Tap("FamilyBigWarTeamGo/Btn_Select");
  Tap("=決定");
  Wait(0.5);
  Do("famwarAllMyUsedTeam");
  int towns = 0;
  // Adds 1 for each town in which a hero of the player stands, so a line-up copied to other towns
  // would make the sum larger than 1.
  for (auto team : Holder()->AllMyUsedCard->AllCityCards) towns += team->UsedCards.Count() > 0;
  EXPECT_EQ(towns, 1);
  EXPECT_TRUE(Holder()->CheckMyTroopsInTown(first));
}

TEST_F(CityWarScreens, TheLineUpEndsWithTheVisit) {
  DeclareWars();
  Do("hero 1101 level 40");
  Enter(2);
  ChooseOwn();
  Tap("Panel_Functions/=派兵");
  When([&] { return Shown("FamilyBigWarTeamGo"); });
  Tap("Button_UpDown");
  Tap("FamilyBigWarTeamGo/Btn_Select");
  // Left by the back button without 決定, so the player has to be told that the change wasn't saved.
  Tap("FormationSys_New/Button_Back");
  Wait(0.5);
  EXPECT_TRUE(Toasts().Contains("変えた布陣は、「決定」で保存されます")) << "for the town that was left, too";
  Tap("Panel_Functions/=派兵");
  When([&] { return Shown("FamilyBigWarTeamGo"); });
  // The second way out: a jump to the lobby must take the line-up's screen along with it.
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("FormationSys_New"));
}

TEST_F(CityWarScreens, AGovernorIsDismissedOnceADay) {
  Enter(1);
  ChooseOwn();
  Tap("Panel_Functions/=太守");
  Tap("Btn_Appoint");
  Tap("Btn_Right");
  Wait(0.5);
  // Appointing alone starts no waiting time; CDTime appears after the dismissal.
  EXPECT_EQ(Holder()->GetTownSimpleInfo(Town())->ChairmanPlayerId, core->player_->playerID_);
  EXPECT_FALSE(Shown("CDTime"));
  Tap("Btn_Conge");
  Tap("Btn_Right");
  Wait(0.5);
  EXPECT_TRUE(Shown("CDTime"));
  // Somebody can be appointed again at once. But Btn_UnConge then stands in the place of Btn_Conge
  // and merely tells that it is too early to dismiss him.
  Tap("Btn_Appoint");
  Tap("Btn_Right");
  Wait(0.5);
  EXPECT_FALSE(Shown("Btn_Conge"));
  Tap("Btn_UnConge");
  EXPECT_TRUE(Toasts().Contains("まだ解任できません"));
}

TEST_F(CityWarScreens, AGovernorsPlateGoesWithTheOffice) {
  auto me = core->player_;
  // Hidden plates may still carry an old name, so a plate counts only while it is active.
  auto isNamedOnMap = [&] {
    return core->GetUICameraGO()->FindAll("Label_Owner").FindIndex([&](const Ref<GameObject>& plate) {
      return plate->IsActiveInHierarchy() && plate->Get<Label>()->GetText() == me->playerName_;
    }) >= 0;
  };
  Enter(1);
  ChooseOwn();
  // The id is kept, because the camera leaves the town before the second command needs it.
  int town = Town();
  Do(Str("famwarSetChairman ", town, " ", me->playerID_));
  Tap("Btn_RollCamera");
  Wait(4);
  EXPECT_TRUE(isNamedOnMap());
  // The id 0 empties the office, and the plate must then go from the map.
  Do(Str("famwarSetChairman ", town, " 0"));
  Tap("Btn_RollNear");
  Wait(4);
  EXPECT_FALSE(isNamedOnMap());
}

TEST_F(CityWarScreens, ArrowsTellOfTownsBeyondTheMenusEdges) {
  DeclareWars();
  Enter(1);
  auto arrows = [&] {
    std::string seen;
    // The names are joined in this order, so the answer would be "LeftRight" if both arrows were
    // visible. While the menu is closed it is empty.
    for (const char* side : {"Left", "Right"})
      if (Shown(Str("More_", side).String())) seen += side;
    return seen;
  };
  EXPECT_EQ(arrows(), "");
  Tap("Btn_OpenMenu");
  Wait(1);
  EXPECT_EQ(arrows(), "Left");
  // Pulled to its other end the menu has nothing more on the left, so the arrows change places.
  Drag("TownOverview/Btn_GoTown", {900, 0});
  Wait(1);
  EXPECT_EQ(arrows(), "Right");
}

TEST_F(CityWarScreens, TheStripOfTownsHasFiveAtATime) {
  Enter(1);
  Tap("Btn_SettleTop");
  When([&] { return Shown("SettleTopItem3"); });
  EXPECT_FALSE(Shown("Arrow_Right"));
  Tap("Toggle_BlueTown");
  Wait(1);
  int towns = Holder()->GetTownCsvDataListByQuality(3).Count();
  // With more than five towns the one at index 5 is the first that doesn't fit, and the drag has
  // to bring it into view.
  ASSERT_GT(towns, 5);
  auto last = Str("SettleTopInfoParent/=", Holder()->GetTownCsvDataListByQuality(3)[5]->townName).String();
  EXPECT_FALSE(Shown(last));
  Drag("SettleTopInfoParent_Dragger", {-400, 0});
  EXPECT_TRUE(Shown(last));
  // Still five: items that leave the strip make room for those that come in.
  EXPECT_EQ(Count("SettleTopItem"), 5);
  Drag("SettleTopInfoParent_Dragger", {-9000, 0});  // to the end, where the last one stands whole
  Ref<GameObject> strip = core->GetUICameraGO()->Find("Strip");
  EXPECT_FALSE(Shown("Arrow_Left"));
  // Both edges are measured in the strip's own space. The row may not reach beyond the clip
  // region, or the last town would be cut off.
  EXPECT_LE(Widget::BoundsOf(strip->Find("SettleTopInfoParent"), strip).max.x,
            strip->Get<Panel>()->GetClipRegion().Right());
}

TEST_F(CityWarScreens, MeritIsRankedAndKeepsWhatWasSpent) {
  // Together with the 1000 of the fixture this makes 10000.
  Do("reward 39 9000");
  Do("hero 1101 level 30");
  // Not every town can be visited, so the towns are tried in turn until the points change. Ten
  // visits cost 1000; the ranking must nevertheless show 10000, what was earned and not what is
  // left.
  for (int town = 1; ClientImport::getMeritPoint() == 10000 && town < 30; ++town)
    Do(Str("famwarMeetReq ", town, " 10 1101"));
  EXPECT_EQ(ClientImport::getMeritPoint(), 9000);
  Enter(1);
  Tap("Btn_Rank");
  When([&] { return Shown("=10000"); });
}

TEST_F(CityWarScreens, AllFamiliesAreInspiredAcrossServers) {
  Enter(2, ESubSys::FamCrossWarSys);
  Tap("Btn_InspireAllServer");
  EXPECT_EQ(Text("Buff4/Progress/Label_Value"), "197/200");  // what the others of the family did
  Tap("Buff4/Button_BuffNormal");
  // The touch brings 10 points: 197 + 10 is 207, which fills a level of 200 and leaves 7 for the
  // next one.
  EXPECT_EQ(Text("Buff4/Progress/Label_Value"), "7/200");  // of the next level
  EXPECT_EQ(ClientImport::getCrossMeritPoint(), 5);
  EXPECT_FALSE(Shown("Sprite_FightValueBg"));
  Tap("FamilyBigWarBuffUI/Btn_Back");
  // Once the battles have begun the button is gone, and a command sent past the screen must not
  // bring points either.
  Do("cityWarStage 4");
  Do("famCrossWarReqStage");
  EXPECT_FALSE(Shown("Btn_InspireAllServer"));
  Do("famCrossWarInspire -1 0 0");
  EXPECT_EQ(ClientImport::getCrossMeritPoint(), 5);
  EXPECT_FALSE(New<FamCrossBigWarNetSender>()->FamwarBattleReplay("7 coin"));
}

// The play before the war across servers, which nobody begins by himself.
TEST_F(CityWarScreens, ThePlayBeforeTheWarCanBeSkipped) {
  Enter(2, ESubSys::FamCrossWarSys);
  // Started by hand here; skipping it has to remove the button's screen and leave the war's main
  // screen standing.
  core->GetSubSysMgr()->GetSubSys<FamCrossBigWarSys>()->OpStart();
  EXPECT_TRUE(Shown("Btn_SkipOp"));
  Tap("Btn_SkipOp");
  EXPECT_FALSE(Shown("FamCrossBigWarSkipOp"));
  EXPECT_TRUE(Shown("FamilyBigWarMainUI"));
}
