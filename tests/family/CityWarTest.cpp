// The families' war for the towns of a map: its map and screens, what one may do when, and what comes of a
// war.
#include "abi/CityWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/stage/Renderer.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarMainUI.h"
#include "game/family/citywar/FamilyBigWarNetSender.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/native/import/FamilyWar.h"
#include "game/native/model/MailBag.h"
#include "tests/Play.h"

class CityWar : public Play {
 protected:
  CityWar() {
    Do("level 45");
    Do("family 800003");
    Do("familypost 2");
    Do("familylevel 10");
  }
  void Enter(int stage) {
    Do(Str("cityWarStage ", stage));
    Open(ESubSys::FamilyBigWarSys);
    When([&] { return Shown("Label_StateDesc") && Holder()->MyCityList; });
  }
  // From the list of all towns.
  void Choose(const ::Text& region, const ::Text& town) {
    // The region is opened first, as its towns can be tapped only in the opened list; the short
    // wait lets it unfold. Both are found by their visible text.
    Tap("=" + region.String());
    Wait(0.5);
    Tap("=" + town.String());
    When([&] { return Shown("Panel_Functions"); });
  }
  // Who attacks whom and wins is left to chance: wars follow each other, up to that stage, until there is
  // one.
  int TownWhere(const std::function<bool(int)>& test, int stage = 2) {
    // What is there now is tested first, so no war passes if a town already fits. After 80 wars
    // the test is marked as failed, and the 1 returned merely lets it run on.
    for (int war = 0; war < 80; ++war) {
      for (auto [id, town] : Holder()->AllTownSimpleCsvData()) {
        if (test(id)) return id;
      }
      Do("cityWarStage 1");
      // Nine towns per war, going round all thirty: war 0 tries 1 to 9, war 1 tries 10 to 18, and
      // war 3 tries 28 to 30 and then 1 to 6.
      for (int id = 0; id < 9; ++id) Do(Str("famwarDeclareWar ", 1 + (9 * war + id) % 30));
      // Stages 4 and 5 finish the war just declared; 1 and 2 open the next one and lead to the
      // stage asked for. The number of the war goes along, so repeated wars don't all end alike.
      for (int next : {4, 5, 1, 2, stage})
        Do(Str("cityWarStage ", next, " ", war));  // each with its own luck
      // Holder() knows the towns as they were last sent, so they are asked for again before the
      // next search.
      Do("famwarMyCity");
    }
    ADD_FAILURE() << "no such town";
    return 1;
  }
  void Choose(int town) {
    // The list shows names and no ids, so the id is turned into its region and its town first.
    auto data = Holder()->GetTownCsvDataByID(town);
    Choose(data->zhouName, data->townName);
  }
  bool IsFree(int town) { return Holder()->GetTownState(town) == ETownState::eIneutral; }
  // Held by others, who prepare as well.
  int TownToAttack() {
    // Begins a new declaration and leaves the war in stage 2, whatever stage the test had entered.
    // Status -1 marks a town that the family attacks.
    Do("cityWarStage 1");
    for (int town = 1; town <= 30; ++town) Do(Str("famwarDeclareWar ", town));  // on as many as one may
    Do("cityWarStage 2");
    Do("famwarMyCity");
    return Holder()->MyCityList->AllCities.Find([](const auto& town) { return town->status == -1; })->cityid;
  }
};

TEST_F(CityWar, WarIsDeclaredOnATownOnce) {
  Enter(1);
  EXPECT_TRUE(Text("Label_StateDesc").Contains("宣戦"));
  EXPECT_TRUE(Text("Label_Course").Contains("金曜日"));
  int town = TownWhere([&](int id) { return IsFree(id); });
  Choose(town);
  EXPECT_TRUE(Shown("=宣戦布告"));
  // Sent as a command, because the screen need not offer a second declaration. The same line is
  // repeated below and must be refused then.
  Do(Str("famwarDeclareWar ", town));
  EXPECT_EQ(Holder()->GetTownState(town), ETownState::eDeclare);
  EXPECT_TRUE(Toasts().Contains("宣戦を布告しました！"));
  Do(Str("famwarDeclareWar ", town));
  EXPECT_TRUE(Toasts().Contains("この城にはもう宣戦布告しています"));
  Do("famwarDeclareWar 99");
  EXPECT_TRUE(Toasts().Contains("その城は見つかりません"));
}

// Whoever may declare war and doesn't is no reason for his family to stay at home.
TEST_F(CityWar, TheLeaderDeclaresWhatHisDeputyLeft) {
  // Negative states are the attacks. The list is fetched anew each time, since the stage has
  // changed in between.
  auto attacked = [&] {
    Do("famwarMyCity");
    return Holder()->MyCityList->AllCities.FindAll([](auto& town) { return town->status < 0; }).Count();
  };
  Enter(1);
  EXPECT_EQ(attacked(), 0);
  // Nobody has declared anything, so the leader chooses three towns when the time is up.
  Do("cityWarStage 2");
  EXPECT_EQ(attacked(), 3);
  Do("cityWarStage 1");
  // One declaration by the deputy is enough: the leader adds none of his own, and the count stays
  // at 1 instead of 3.
  Do(Str("famwarDeclareWar ", TownWhere([&](int id) { return IsFree(id); })));
  Do("cityWarStage 2");
  EXPECT_EQ(attacked(), 1);
}

// When people are awake. Until then one prepares.
TEST_F(CityWar, TheBattlesBeginInTheEvening) {
  // This day is a Friday, the 金曜日 that the screen names as well. An hour before eight the
  // countdown begins with a 5, as the clock has already moved on a little from sixty minutes.
  Do("date 2026-03-06 19:00");
  Open(ESubSys::FamilyBigWarSys);
  When([&] { return Text("Label_StateDesc").StartsWith("出陣準備　あと5"); });
  // Two minutes before the beginning the text changes from the countdown to the announcement; at
  // eight sharp it tells of the fighting.
  Do("date 2026-03-06 19:58");
  When([&] { return Text("Label_StateDesc").StartsWith("まもなく開戦"); });
  Do("date 2026-03-06 20:00");
  When([&] { return Text("Label_StateDesc").StartsWith("交戦中"); });
}

TEST_F(CityWar, TownsAreHandedOverAndRewardOnce) {
  Enter(1);
  // Counts declarations and not towns: it passes over those that aren't free and stops after the
  // third.
  for (int id = 1, declared = 0; declared < 3; ++id) {
    if (!IsFree(id)) continue;
    Do(Str("famwarDeclareWar ", id));
    ++declared;
  }
  // The stages are taken one by one with a request after each, so that the client sees the war end
  // and the letter about its result arrives.
  for (int stage : {2, 4, 5}) {
    Do(Str("cityWarStage ", stage));
    Do("famwarReqStage");
  }
  auto letters = core->mail_bag_->game_mails_.Values();
  EXPECT_GE(letters.FindIndex([](const auto& letter) { return letter->theme_ == "軍団大戦の結果"; }), 0);
  int town = TownWhere([&](int id) { return Holder()->GetTownState(id) == ETownState::eOccupy; }, 5);
  // Points are compared with what was there before, because the wars that TownWhere lets pass may
  // have changed them.
  int merit = ClientImport::getMeritPoint();
  Do(Str("famwarGetReward ", town));
  int gained = ClientImport::getMeritPoint() - merit;
  EXPECT_GT(gained, 0);
  // The second request must leave the sum as it was and say so.
  Do(Str("famwarGetReward ", town));
  EXPECT_EQ(ClientImport::getMeritPoint() - merit, gained);
  EXPECT_TRUE(Toasts().Contains("受け取れる報酬はありません"));
  // A town is paid for once per war. That a new declaration has begun makes nothing due until that
  // war has ended too.
  Do("cityWarStage 1");  // the next war is declared: it brings nothing yet
  Do(Str("famwarGetReward ", town));
  EXPECT_EQ(ClientImport::getMeritPoint() - merit, gained);
  // Now with another post in the family and a whole war later: the reward is due again.
  Do("familypost 5");
  for (int stage : {2, 4, 5}) Do(Str("cityWarStage ", stage));
  Do("famwarMyCity");
  // Read anew, since the sum taken before the first reward no longer serves.
  merit = ClientImport::getMeritPoint();
  town = TownWhere([&](int id) { return Holder()->GetTownState(id) == ETownState::eOccupy; }, 5);
  Do(Str("famwarGetReward ", town));
  EXPECT_GT(ClientImport::getMeritPoint(), merit) << "after it ended";
}

TEST_F(CityWar, WhatATownGaveComesByLetterBeforeTheNextBattles) {
  Enter(5);
  // Makes sure that the family holds a town whose reward nobody has fetched.
  TownWhere([&](int id) { return Holder()->GetTownState(id) == ETownState::eOccupy; }, 5);
  // Counted before and after, because the wars of the search may have brought such letters
  // already.
  int before = LettersAbout("軍団大戦の受け取り忘れ");
  // Stage 3 comes before the battles. What wasn't fetched by then must arrive in exactly one
  // letter.
  Do("cityWarStage 3");
  Do("famwarReqStage");
  EXPECT_EQ(LettersAbout("軍団大戦の受け取り忘れ"), before + 1);
}

TEST_F(CityWar, WhoeverChangesFamilyIsPaidOnce) {
  Enter(5);
  TownWhere([&](int id) { return Holder()->GetTownState(id) == ETownState::eOccupy; }, 5);
  int before = LettersAbout("軍団大戦の受け取り忘れ"), merit = ClientImport::getMeritPoint();
  // Leaving sends what was due by letter, and the points in it stay there until somebody takes
  // them out. So the sum must not move below.
  Do("familyLeaveRequest");
  EXPECT_EQ(LettersAbout("軍団大戦の受け取り忘れ"), before + 1);
  // Joins twelve families in turn and asks each for all thirty towns: what the old family's war
  // brought may not be fetched a second time elsewhere.
  for (int family = 800001; family <= 800012; ++family) {
    Do(Str("family ", family));
    for (int town = 1; town <= 30; ++town) Do(Str("famwarGetReward ", town));
  }
  EXPECT_EQ(ClientImport::getMeritPoint(), merit);
}

TEST_F(CityWar, GoodsOfAFamilyThatWasLeftCallNoMore) {
  auto calls = [this] { return Shown("Button_FamBigWarBattle/Sprite_RedTip"); };
  Do("cityWarStage 5");
  // The mark has to be there first, or its absence at the end would prove nothing.
  When(calls);
  Do("familyLeaveRequest");
  Wait(1);
  Do("family 800005");
  // Time enough for the mark to come back if the new family's towns were wrongly taken for the
  // player's gain.
  Wait(3);
  EXPECT_FALSE(calls());
}

// Uses Play itself, as CityWar's constructor would raise the player to level 45 at once. At 39 the
// button must stay quiet, though goods are waiting.
TEST_F(Play, GoodsOfTownsCallAsSoonAsTheirWarIsOpen) {
  auto calls = [this] { return Shown("Button_FamBigWarBattle/Sprite_RedTip"); };
  Do("level 39");
  Do("family 800003");
  Do("familylevel 10");
  Do("cityWarStage 5");
  Wait(3);
  EXPECT_FALSE(calls());
  Do("level 45");
  When(calls);
}

// Its towns may be lost, but hardly all of them in war after war.
TEST_F(CityWar, EachTownIsGovernedByAMemberOfItsOwn) {
  Enter(1);
  // Gives the governors' ids in ascending order, which both adjacent_find and binary_search below
  // rely on. Towns without a governor have the id 0 and are left out, or they would look like one
  // person with many towns.
  auto governors = [&] {
    Do("famwarAllSimple");
    auto all = std::vector<std::int64_t>();
    for (const auto& town : Holder()->FamWarSimpleViewInfo()->AllInfo) {
      if (town->ChairmanPlayerId) all.push_back(town->ChairmanPlayerId);
    }
    std::ranges::sort(all);
    return all;
  };
  for (int war = 0; war < 5; ++war) {
    for (int stage : {4, 5, 1}) Do(Str("cityWarStage ", stage));
    auto all = governors();
    // Without some governors the search for doubles would succeed on an empty list.
    EXPECT_GT(all.size(), 2U);
    // In a sorted list somebody with two towns stands next to himself.
    EXPECT_TRUE(std::ranges::adjacent_find(all) == all.end()) << "somebody governs two";
  }
  // Appointing is for stage 1, so the search is told to stop there.
  int town = TownWhere([&](int id) { return Holder()->CheckTownIsMine(id); }, 1);
  std::int64_t me = core->player_->playerID_;
  Do(Str("famwarSetChairman ", town, " ", me));
  auto governs = [&] { return std::ranges::binary_search(governors(), me); };
  EXPECT_TRUE(governs());
  Do("familyLeaveRequest");
  // Whoever leaves the family loses the office with it.
  EXPECT_FALSE(governs());
}

TEST_F(CityWar, TheGreaterWarSendsWhatTheTownsGive) {
  Do("level 50");
  // Whether the family wins is chance, so up to five wars are fought, ending with the first that
  // brings points.
  for (int war = 0; war < 5 && !ClientImport::getCrossMeritPoint(); ++war) {
    Do("cityWarStage 1");
    for (int town = 1; town <= 18; ++town) Do(Str("famCrossWarDeclareWar ", town));  // on as many as one may
    Do("cityWarStage 4");
    Do("famCrossWarReqStage");
    // Goes from 4 straight to 1 without stopping at 5, as for a player who was away when the war
    // ended. The result must be sent all the same.
    Do("cityWarStage 1");  // the end of the war passes unseen
    Do("famCrossWarReqStage");
    for (auto letter : core->mail_bag_->game_mails_.Values()) {
      // The points are enclosed in the letter and count only after they were taken out.
      if (letter->theme_ == "天下大戦の結果") Do(Str("getMailAccessory ", letter->mail_sid_));
    }
  }
  EXPECT_GT(ClientImport::getCrossMeritPoint(), 0);
}

TEST_F(CityWar, AFamilyThatIsGivenUpAttacksNobody) {
  Do("familyLeaveRequest");
  Do("money 9000");
  // A family of his own, with nobody else in it: when he gives it up, it ends.
  Do("familyCreateRequest 1 桃園団 よろしく");
  Do("familylevel 10");
  Enter(1);
  Do("famwarDeclareWar 12");
  // The new family has sent no one, so its team is the one without players. After it was given up
  // no such team may be left among the attackers.
  auto attacks = [&] {
    Do("famwarCityInfo 12");
    return Holder()->FamWarDetailedInfo->AllTeamInfo.FindIndex(
               [](const auto& team) { return team->Players.Count() == 0; }) >= 0;
  };
  EXPECT_TRUE(attacks());
  Do("familyLeaveRequest");
  EXPECT_FALSE(attacks());
}

// Some towns were free before the first war.
TEST_F(CityWar, ATownTakenWithoutAFightIsRecordedAsSuch) {
  Enter(0);
  Do("famwarCityBattleSimpleInfo");
  // A town that changed hands without a battle is known by its count of 0. Its report must then
  // say so in words instead of showing an empty list.
  auto taken = Holder()->BattleSimpleInfoList->AllCities.Find(
      [](const auto& town) { return town->BattleTotalCount == 0; });
  ASSERT_TRUE(taken);
  Choose(taken->CityId);
  Tap("Panel_Functions/=戦いの記録");
  When([&] { return Shown("=戦わずして決着しました"); });
}

TEST_F(CityWar, AnOpenTownShowsWhatTheNextStageOffers) {
  Enter(4);
  // Stage 4 is passed on to the search, so that the town is opened while the battles still last
  // and there is nothing to fetch.
  Choose(TownWhere([&](int id) { return Holder()->GetTownState(id) == ETownState::eOccupy; }, 4));
  EXPECT_FALSE(Shown("Panel_Functions/=受け取る"));
  // The town stays open while the stage changes, and the button for the reward has to appear in it
  // by itself.
  Do("cityWarStage 5");
  Do("famwarReqStage");
  When([&] { return Shown("Btn_Choose/=受け取る"); });
}

TEST_F(CityWar, TheLeaderDeclaresWarForMembers) {
  Do("familypost 5");
  Enter(5);
  auto attacks = [&] {
    return Holder()->MyCityList->AllCities.FindIndex([](const auto& town) { return town->status == -1; }) >=
           0;
  };
  // Which towns are attacked is left to the leader, as a plain member can't declare. Several wars
  // are allowed, since one may pass without an attack.
  for (int war = 0; war < 10 && !attacks(); ++war) {
    for (int stage : {5, 1}) Do(Str("cityWarStage ", stage));
    Do("famwarMyCity");
  }
  EXPECT_TRUE(attacks());
}

TEST_F(CityWar, ADuelIsShownAsItWas) {
  Enter(2);
  Do("hero 1101 level 40");
  int town = TownToAttack();
  Do(Str("FamwarSetTeam ", town, " ", town, ";1101;0;0;0;0;0"));
  Do("cityWarStage 4");
  Do("famwarReqStage");
  // Raised after the team has gone to battle. The record has to keep the 40 with which the hero
  // fought, not his level at the time of reading.
  Do("hero 1101 level 45");
  Do(Str("famwarBattle ", town));
  // Stays 0 if the player is in no duel, and the test then fails instead of passing unseen.
  int level = 0;
  for (auto battle : Holder()->GetTownDetailBattleReportInfo(town)) {
    for (auto duel : battle->AllBattles) {
      if (duel->Team1->Player->PlayerId == core->player_->playerID_)
        level = duel->Team1->Cards[0]->Card->card_level;
    }
  }
  EXPECT_EQ(level, 40);
}

TEST_F(CityWar, NobodyFightsInTwoTowns) {
  Enter(4);
  std::map<std::int64_t, int> towns;  // in which each one fights
  for (int town = 1; town <= 30; ++town) {
    Do(Str("famwarBattle ", town));
    auto battles = Holder()->GetTownDetailBattleReportInfo(town);
    // A town without battles has no report, so an empty list stands in for it.
    for (auto battle : battles ? battles : battles.New()) {
      for (auto duel : battle->AllBattles) {
        for (auto team : {duel->Team0, duel->Team1}) {
          // try_emplace keeps the first entry. Somebody first seen in town 3 and met again in town
          // 7 still has 3 here, which differs from the town at hand.
          auto [at, isNew] = towns.try_emplace(team->Player->PlayerId, town);
          EXPECT_EQ(at->second, town) << team->Player->PlayerName.String();
        }
      }
    }
  }
  // Shows that battles were really read; with no fighters at all the loop would find nothing
  // wrong.
  EXPECT_GT(towns.size(), 20U);
}

TEST_F(CityWar, NoFamilyWinsTheWholeMap) {
  constexpr int wars = 30, tooMany = 12;
  Do("familypost 5");
  Enter(5);
  for (int war = 0; war < wars; ++war) {
    // The number of the war goes along as its luck, so thirty different wars are played and the
    // test runs alike each time.
    for (int stage : {1, 2, 4, 5}) Do(Str("cityWarStage ", stage, " ", war));
    Do("famwarReqStage");
  }
  Do("famwarAllSimple");
  std::map<std::int64_t, int> held;
  // Counts the towns by their holder, starting at 0 for a family met for the first time. Eleven of
  // them are still allowed, twelve are not.
  for (const auto& town : Holder()->FamWarSimpleViewInfo()->AllInfo) ++held[town->WinnerFamily];
  for (auto [family, towns] : held) EXPECT_LT(towns, tooMany) << family;
}

// Who sends a team weakens nobody.
TEST_F(CityWar, ThePlayerIsOneMore) {
  Enter(2);
  Do("hero 1101 level 40");
  int town = TownToAttack();
  // Asks for the town again before counting, and finds the player's own family there by its name.
  auto fighters = [&] {
    Do(Str("famwarCityInfo ", town));
    auto teams = Holder()->FamWarDetailedInfo->AllTeamInfo;
    auto own = teams.Find([](const auto& team) { return team->FamilyName == "虎豹騎"; });
    return own->Players.Count();
  };
  int before = fighters();
  Do(Str("FamwarSetTeam ", town, " ", town, ";1101;0;0;0;0;0"));
  // One more than before: the player's team must not push out one of the others.
  EXPECT_EQ(fighters(), before + 1);
}

TEST_F(CityWar, TheOthersInspireThoseWhoFight) {
  Enter(2);
  Do(Str("famwarInspireInfo ", TownToAttack()));
  // All four kinds have to be begun by the other members, before the player has done anything.
  for (int exp : Holder()->FamWarInspireInfo->FourInpire) EXPECT_GT(exp, 0);
}

TEST_F(CityWar, AHeroFightsInOneTown) {
  Enter(2);
  int town = TownToAttack();
  Do("hero 1101 level 40");
  Do(Str("FamwarSetTeam ", town, " ", town, ";1101;0;0;0;0;0"));
  Do("famwarAllMyUsedTeam");
  EXPECT_TRUE(Holder()->CheckMyTroopsInTown(town));
  // The same hero twice in one line-up is refused.
  Do(Str("FamwarSetTeam ", town, " ", town, ";1101;1101;0;0;0;0"));
  EXPECT_TRUE(Toasts().Contains("この武将は出陣できません"));
  // A line-up of zeros calls the team back, and the town must then be without the player's troops.
  Do(Str("FamwarSetTeam ", town, " 0 0 0 0 0 0"));
  Do("famwarAllMyUsedTeam");
  EXPECT_FALSE(Holder()->CheckMyTroopsInTown(town));
}

TEST_F(CityWar, NobodyIsSentOrInspiredWhereNobodyAttacks) {
  Enter(2);
  Do("hero 1101 level 40");
  Do("money 1000");
  int town = TownWhere([&](int id) { return Holder()->GetTownState(id) == ETownState::eOccupy; });
  Choose(town);
  auto isTold = [&] { return Toasts().Contains("この城を攻める軍団はありません"); };
  for (const char* function : {"守備", "鼓舞"}) {
    Tap(Str("Panel_Functions/=", function));
    EXPECT_TRUE(isTold()) << function;
    // Waits until the message has gone, so that the next round can't be satisfied by the one
    // before it.
    Wait(5);
    ASSERT_FALSE(isTold());
  }
  // The same by command, past the buttons: it must be refused as well, and nothing may be paid for
  // it.
  Do(Str("famwarInspire ", town, " 0 1"));
  EXPECT_TRUE(isTold());
  EXPECT_EQ(core->player_->money_, 1000);
  Do(Str("FamwarSetTeam ", town, " ", town, ";1101;0;0;0;0;0"));
  Do("famwarAllMyUsedTeam");
  EXPECT_FALSE(Holder()->CheckMyTroopsInTown(town));
}

TEST_F(CityWar, TheMapMovesAndShowsOnlyNearTowns) {
  Enter(5);
  auto isDrawn = [](const char* town) {
    return World::FindAny(town)->FindComponent<Renderer>("Town")->IsEnabled();
  };
  // Asks the town's Renderer and not whether the object is active: distant towns stay in the scene
  // and are merely not drawn.
  EXPECT_TRUE(isDrawn("City_09"));
  EXPECT_FALSE(isDrawn("City_27"));
  auto camera = World::FindActive("Scene_BigWar_Camera");
  Vec3 before = camera->Position();
  Choose("西涼", "西平");
  EXPECT_TRUE(isDrawn("City_27"));
  // Going to a town lowers the camera. The first Btn_Back must bring it to exactly the same height
  // again, and the second leaves the war altogether.
  EXPECT_LT(camera->Position().y, before.y);
  Tap("Btn_Back");
  Wait(1.5);
  EXPECT_EQ(camera->Position().y, before.y);
  EXPECT_FALSE(Shown("Panel_Functions"));
  Tap("Btn_Back");
  When([&] { return core->CurSubSys() == ESubSys::LOBBY; });
}

TEST_F(CityWar, ATouchDuringAFlightLeavesTheMapUsable) {
  Enter(5);
  Tap("=江東");
  Wait(0.5);
  Tap("=呉");
  // Touches another control while the camera is still on its way to 呉. The flight must
  // nevertheless end with that town's functions.
  Tap("Btn_RollCamera");
  When([&] { return Shown("Panel_Functions"); });
  Tap("Btn_Back");
  Wait(1.5);
  Tap("Sprite_ScrollTop");  // whose region is still open
  Wait(1);
  // Tapped without opening the region first, because 江東 was never closed.
  Tap("=建業");
  When([&] { return Shown("Panel_Functions"); });
  EXPECT_EQ(Text("statusItems0/Label_Text"), "建業");
}

TEST_F(CityWar, WhatIsOfferedInATown) {
  // No war screen is opened in this test, so the helper is set up here before it is asked.
  FamilyBigWarDataHelper::Init(false);
  using Function = EFamilyBigWarTownFunctions;
  struct Case {
    EActState state;
    ETownState town;
    int rank;
    List<int> offered;
  };
  auto of = [](std::initializer_list<Function> functions) {
    auto numbers = List<int>::New();
    for (Function function : functions) numbers.Add(ToInt(function));
    return numbers;
  };
  // The rank decides who may appoint: the same occupied town offers eAppoint to rank 1 and not to
  // rank 3. Outside the stage before a war, the cases here leave nothing but the report.
  const Case cases[] = {
      {EActState::EBW_Pre, ETownState::eIneutral, 3, of({Function::eWar, Function::eReport})},
      {EActState::EBW_Pre, ETownState::eOccupy, 1,
       of({Function::eReport, Function::eAppoint, Function::eReward, Function::eVisit})},
      {EActState::EBW_Pre, ETownState::eOccupy, 3,
       of({Function::eReport, Function::eReward, Function::eVisit})},
      {EActState::EBW_Prepare, ETownState::eDeclare, 1,
       of({Function::eReport})},  // the right to attack isn't known
      {EActState::EBW_Battle, ETownState::eOccupy, 1, of({Function::eReport})},
      {EActState::EBW_Idle, ETownState::eOccupy, 0, of({Function::eReport})},
  };
  for (const Case& one : cases) {
    auto offered = FamilyBigWarDataHelper::GetFuncList(one.state, one.town, one.rank, 1);
    // Ends the test when the numbers differ, since the loop below reads both lists by the same
    // index. The order counts as well.
    ASSERT_EQ(offered.Count(), one.offered.Count()) << ToInt(one.state) << " " << ToInt(one.town);
    for (int i = 0; i < offered.Count(); ++i) EXPECT_EQ(offered[i], one.offered[i]);
  }
}

TEST_F(CityWar, TheFamilysTownsComeInTheirOrder) {
  auto towns = List<Ref<PFamMyCity>>::New();
  for (auto [id, status] : {std::pair(4, 0), {2, 3}, {9, -1}, {1, -2}, {3, 5}, {6, 0}}) {
    auto town = New<PFamMyCity>();
    town->cityid = id;
    town->status = status;
    towns.Add(town);
  }
  // The attacked town 9 (-1) comes first, then those with positive states, 2 and 3, then 1 (-2),
  // and last the quiet ones, 4 and 6.
  towns.Sort(&FamilyBigWarMainUI::SortQuickMenu);
  std::string order;
  // All ids have one digit, so they can be written without a gap and still be told apart.
  for (auto town : towns) order += std::to_string(town->cityid);
  EXPECT_EQ(order, "923146");
}

TEST_F(CityWar, ARecordsIdIsOneWord) {
  auto sender = New<FamilyBigWarNetSender>();
  // Commands are lines of words. An id with a blank or a line break would add words or lines of
  // its own, and an empty one would leave its place to the next word; all three are refused before
  // sending.
  EXPECT_FALSE(sender->FamwarBattleReplay("7 coin 500000"));
  EXPECT_FALSE(sender->FamwarBattleReplay("7\ncoin"));
  EXPECT_FALSE(sender->FamwarBattleReplay(""));
  EXPECT_TRUE(sender->FamwarBattleReplay("7_1"));
}
