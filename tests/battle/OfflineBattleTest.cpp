// Battles of the offline game, as the client is told of them.
#include <gtest/gtest.h>

#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "clientdll/AccountFile.h"
#include "engine/device/Paths.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Client.h"
#include "tests/OfflineGame.h"

using namespace GameClient;

namespace {

constexpr int client = OfflineGame::client;
constexpr int leader = 4;  // the unit that the player's own hero fights as

struct Fighting : OfflineGame {
  explicit Fighting(int stage = 1) : OfflineGame("liu") {
    Say("createPlayer 玄徳 1");
    Say("lessons off");
    Say("stamina 100");
    if (stage > 1) {
      Say("level 3");
      Say(Str("stage 1 ", stage - 1));
    }
    Say("requestScene 1");
    opening = Say(Str("requestNode ", stage));
    for (auto& line : opening) {
      if (line.starts_with("handleAddUnit ")) Say("unlockAddUnit");  // it has run in
    }
  }
  Lines opening;
};

// A line's callback, and its numbers.
struct Told {
  explicit Told(const std::string& line) {
    std::istringstream words(line);
    words >> callback;
    for (double number; words >> number;) numbers.push_back(number);
  }
  std::string callback;
  std::vector<double> numbers;  // up to the first text
};

Lines Join(const std::vector<Lines>& parts) {
  Lines all;
  for (const Lines& part : parts) all.insert(all.end(), part.begin(), part.end());
  return all;
}

std::vector<int> TargetsOf(int unit, int skill) {
  int count = 0;
  std::array<Address, 12> targets{};
  ClientImport::getSkillTargets(client, unit, skill, count, targets);
  std::vector<int> ids;
  for (int i = 0; i < count; ++i) ids.push_back(CopyNative<SSkillTarget>(targets[i])->target_id_);
  return ids;
}

// Who acts or strikes back is there, each attack ends, nobody falls twice unless it had come back, and
// nothing is taken away that hadn't come.
void CheckSteps(const Lines& told) {
  std::set<int> standing, dead;
  std::map<int, int> states;
  int acting = 0, attacks = 0;
  for (const std::string& line : told) {
    Told step(line);
    auto number = [&](std::size_t i) {
      return i < step.numbers.size() ? static_cast<int>(step.numbers[i]) : 0;
    };
    auto is = [&](const char* callback) { return step.callback == callback; };
    if (is("handleAddUnit")) {
      standing.insert(number(0));
    } else if (is("handleUnitBegin")) {
      EXPECT_EQ(std::exchange(acting, number(0)), 0) << line;
      EXPECT_TRUE(standing.contains(acting)) << line;
    } else if (is("handleUnitAttackEnd")) {
      EXPECT_EQ(std::exchange(acting, 0), number(0)) << line;
    } else if (is("showAttackBegin")) {
      EXPECT_EQ(number(0), ++attacks) << line;
      EXPECT_TRUE(standing.contains(number(1)) && !dead.contains(number(1))) << line;
    } else if (is("handleUnitPropChange")) {
      EXPECT_TRUE(standing.contains(number(0)) && step.numbers.size() == 1) << line;
    } else if (is("handleFightPoint")) {
      EXPECT_TRUE(number(1) >= 0 && number(1) <= 10) << line;
    } else if (is("handleAddState")) {
      ++states[number(1)];
    } else if (is("handleRemoveState")) {
      EXPECT_GE(--states[number(0)], 0) << line;
    } else if (is("handleUnitDead")) {
      EXPECT_TRUE(dead.insert(number(0)).second) << line;
    } else if (is("handleUnitRevive")) {
      EXPECT_TRUE(dead.erase(number(0)) && standing.contains(number(0))) << line;
    } else if (is("handleDelUnit")) {
      EXPECT_TRUE(dead.contains(number(0)) && standing.erase(number(0))) << line;
    }
  }
}

}  // namespace

TEST(OfflineBattle, OpensInTheOrderThatTheClientLoadsIn) {
  Fighting game;
  std::vector<std::string> order;
  for (const std::string& line : game.opening) order.push_back(Told(line).callback);
  EXPECT_EQ(Lines(order.begin(), order.begin() + 4),
            Lines({"handleCreateField", "handleEnterField", "handleAddUnit", "handleUnitSkillInit"}));
  EXPECT_EQ(Named(game.opening, "handleAddUnit").size(), 6u);
  EXPECT_EQ(order.back(), "handleFieldOK");
  EXPECT_EQ(game.Wait(5), Lines());  // until the client has shown it
  EXPECT_EQ(game.Say("start")[0], "handleRoundBegin 1 0 6");
  EXPECT_EQ(game.Say("start"), Lines());
}

TEST(OfflineBattle, WaitsForThePlayersChoice) {
  Fighting game;
  game.Say("start");
  Lines turn = game.WaitFor("handleUnitSkillBegin");
  int unit = static_cast<int>(Told(turn.back()).numbers[0]);
  EXPECT_EQ(turn, Lines({Str("handleUnitBegin ", unit).String(),
                         Str("handleUnitSkillBegin ", unit, " 0").String()}));
  EXPECT_EQ(game.Wait(30), Lines());

  int attack = CopyNative<SSkillData>(ClientImport::getDefaultSkill(client, unit))->skill_id_;
  EXPECT_EQ(ClientImport::canCastSkill(client, unit, attack), 0);
  std::vector<int> targets = TargetsOf(unit, attack);
  ASSERT_FALSE(targets.empty());
  ClientImport::skillAttack(client, unit, attack, unit, 0);   // no enemy
  ClientImport::skillAttack(client, leader, attack, 101, 0);  // not its turn
  EXPECT_EQ(game.Wait(1), Lines());
  ClientImport::skillAttack(client, unit, attack, targets.back(), 0);
  Lines attacked = game.WaitFor("handleUnitAttackEnd");
  EXPECT_EQ(Named(attacked, "showAttackEnd"),
            Lines({Str("showAttackEnd 1 ", unit, ' ', targets.back(), " 0 0").String()}));
}

// Who is sealed has only the common attack, who is confused doesn't listen, and whoever is brought to courage
// keeps it for as many of its own turns as was promised.
TEST(OfflineBattle, StatesLastForTheTurnsOfWhoHasThem) {
  constexpr int skill = 351, notNow = 3, inspired = 4, confused = 10, sealed = 13, other = 1;
  Fighting game;
  game.Say("start");
  game.Say(Str("state ", leader, ' ', inspired, " 2"));
  game.Say(Str("state ", leader, ' ', sealed, " 9"));
  game.Say(Str("state ", other, ' ', confused, " 9"));
  int turns = 0;
  bool isInspired = true;
  while (isInspired) {
    Lines told = game.WaitFor("handleUnitSkillBegin");
    for (const std::string& line : told) {
      if (Told(line).callback == "handleRemoveState") isInspired = false;
    }
    if (!isInspired) break;
    int unit = static_cast<int>(Told(told.back()).numbers[0]);
    EXPECT_NE(unit, other);
    turns += unit == leader;
    EXPECT_TRUE(unit != leader || ClientImport::canCastSkill(client, leader, skill) == notNow);
    int attack = CopyNative<SSkillData>(ClientImport::getDefaultSkill(client, unit))->skill_id_;
    ClientImport::skillAttack(client, unit, attack, 0, 0);
  }
  EXPECT_EQ(turns, 2);
}

// At a turn's end the client puts away all numbers. That of a wound which bleeds comes after it, to be read.
TEST(OfflineBattle, BleedingCanBeSeen) {
  constexpr int bleeding = 11;
  Fighting game;
  game.Say("start");
  game.Say(Str("state ", leader, ' ', bleeding, " 9"));
  game.Say("autoFight 1");
  Lines told = game.WaitFor("showStateDamage");
  ASSERT_FALSE(Named(told, "showStateDamage").empty());
  while (!told.front().starts_with("showStateDamage ")) told.erase(told.begin());
  EXPECT_EQ(Named(told, "handleUnitAttackEnd"), Lines());
  EXPECT_EQ(Named(game.Wait(0.8), "handleUnitAttackEnd"), Lines());
}

// Else that would be offered first, and whoever touches an enemy would wait in vain.
TEST(OfflineBattle, NobodyHealsTheHealthy) {
  constexpr int healing = 316, canCast = 0, ownUnits = 4;
  Fighting game;
  auto canHeal = [&] {
    game.Say("rage 10");
    bool can = false;
    for (int unit = 1; unit <= ownUnits; ++unit)
      can |= ClientImport::canCastSkill(client, unit, healing) == canCast;
    return can;
  };
  game.Say("start");
  EXPECT_FALSE(canHeal());
  game.Say("autoFight 1");
  auto hurt = [&] { return Named(game.WaitFor("handleUnitPropChange"), "handleUnitPropChange").back(); };
  while (Told(hurt()).numbers[0] > ownUnits) {
  }
  EXPECT_TRUE(canHeal());
}

// In a live duel the player chooses for all heroes before anybody acts. Who isn't told in time acts alone.
TEST(OfflineBattle, DuelsWaitForChoicesOnlySoLong) {
  constexpr int first = 1204, second = 1206;
  OfflineGame game("liu");
  game.Say("createPlayer 玄徳 1");
  game.Say("chatter off");
  game.Say("level 26");
  game.Say("requestApplyPvp 700001");
  game.WaitFor("handleStartPvp");
  for (int hero : {first, second}) game.Say(Str("equipCard 103 ", hero, ' ', hero == first ? 1 : 2));
  game.Say("inPvpPick");
  for (int pick = 0; pick < 2; ++pick) {
    while (Named(game.Say("PickPvpCard 0 0"), "refused").size()) game.Wait(1);
  }
  game.Wait(10);
  game.Say("readyFormation");
  for (auto& line : game.Say("attackUser 700001")) {
    if (line.starts_with("handleAddUnit ")) game.Say("unlockAddUnit");
  }
  EXPECT_EQ(Named(game.Say("start"), "handleRoundBegin"), Lines({"handleRoundBegin 1 40 8"}));

  int unit = static_cast<int>(Told(game.WaitFor("handlePrepareSkillOK").back()).numbers[1]);
  int attack = CopyNative<SSkillData>(ClientImport::getDefaultSkill(client, unit))->skill_id_;
  int target = TargetsOf(unit, attack).back();
  ClientImport::skillAttack(client, unit, attack, target, 0);
  EXPECT_EQ(game.Wait(38), Lines({Str("handlePrepareSkillOK ", unit, ' ', 3 - unit).String()}));
  game.WaitFor("handleRoundActionOK", 3);
  Lines acted = game.WaitFor("handleRoundBegin");
  std::string chosen = Str(' ', unit, ' ', target, ' ').String();
  EXPECT_TRUE(std::any_of(acted.begin(), acted.end(), [&](auto& line) {
    return line.starts_with("showAttackEnd") && line.find(chosen) != line.npos;
  }));
}

// The side's rage pays for skills; common attacks bring it.
TEST(OfflineBattle, SkillsTakeRageAndRest) {
  constexpr int skill = 351, canCast = 0, coolsDown = 1;
  Fighting game(4);  // it lasts long enough
  game.Say("start");
  std::vector<int> answers;
  for (int round = 0; round < 3; ++round) {
    int unit = 0;
    while (unit != leader) {
      unit = static_cast<int>(Told(game.WaitFor("handleUnitSkillBegin").back()).numbers[0]);
      if (unit == leader) answers.push_back(ClientImport::canCastSkill(client, leader, skill));
      bool casts = unit == leader && answers.back() == canCast;
      int attack = CopyNative<SSkillData>(ClientImport::getDefaultSkill(client, unit))->skill_id_;
      ClientImport::skillAttack(client, unit, casts ? skill : attack, 0, 0);
    }
  }
  EXPECT_EQ(answers, std::vector<int>({canCast, coolsDown, canCast}));
}

TEST(OfflineBattle, WinningGivesRewardsAndTheNextStage) {
  Fighting game;
  game.Say("autoFight 1");
  game.Say("start");
  Lines end = game.WaitFor("handleFieldResults", 300);
  EXPECT_EQ(Named(end, "handlePlayPoint"), Lines({"handlePlayPoint 94", "handlePlayPoint 109"}));
  EXPECT_EQ(Named(end, "handleFieldProgress"), Lines({"handleFieldProgress 1 2 201 1"}));
  EXPECT_EQ(Named(end, "handleCardExpChange").size(), 4u);
  EXPECT_EQ(Lines(end.end() - 2, end.end()),
            Lines({"handleCloseFieldBegin",
                   Str("handleLeaveField ", game.Player()->playerID_, " 玄徳 0").String()}));
  EXPECT_EQ(game.Wait(10), Lines());
}

TEST(OfflineBattle, WhatNobodySawIsToldByLetter) {
  Fighting game;
  game.Say("level 12");  // no victory here opens anything more, which would bring letters of its own
  auto lettersAfter = [&](const Text& last, double seconds = 0) {
    game.Say("requestScene 1");
    game.Say("requestNode 1");
    game.Say("autoFight 1");
    game.Say("start");
    game.WaitFor("handleFieldResults", 300);
    game.Say(last);
    game.Wait(seconds);
    for (int login = 0; login < 2; ++login) game.LogIn("liu");  // it is written at the first, and only then
    return Named(game.Greeting(), "handleNewMail").size();
  };
  std::size_t letters = lettersAfter("clientDatetime 2 0");
  EXPECT_EQ(lettersAfter("lessons off"), letters + 1);
  EXPECT_EQ(lettersAfter("lessons off", 15), letters + 1);  // he looked at it for a while
}

// Its diamonds are told apart from the other spoils.
TEST(OfflineBattle, ANewBestPlaceThatNobodySawIsToldByLetter) {
  Fighting game;
  game.Say("closeField");
  game.Say("level 30");
  for (int slot : {1, 2, 3}) {
    game.Say(Str("hero ", 1100 + slot, " level 30 star 25"));
    game.Say(Str("equipCard 100 ", 1100 + slot, ' ', slot));
  }
  game.Say("arenaPlace 300 700159");
  auto lettersAtLogin = [&] {
    for (int login = 0; login < 2; ++login) game.LogIn("liu");  // what is written at one is there at the next
    return Named(game.Greeting(), "handleNewMail").size();
  };
  std::size_t letters = lettersAtLogin();
  game.Say("requestChallege 700159 300");
  EXPECT_EQ(lettersAtLogin(), letters + 1);
}

TEST(OfflineBattle, LeavingCostsAndGivesNothing) {
  Fighting game;
  game.Say("start");
  game.Wait(5);
  EXPECT_EQ(game.Say("closeField")[0], "handleCloseFieldBegin");
  EXPECT_EQ(game.Wait(60), Lines());
  EXPECT_EQ(game.Player()->play_point_, 100);
}

// A legend that is won after midnight is of the day before: the new day's ladder begins at its foot.
TEST(OfflineBattle, BelongsToTheDayOnWhichItBegan) {
  Fighting game;
  game.Say("closeField");
  game.Say("date 2026-03-02 23:59");
  game.Wait(55);
  game.Say("requestNode 1");
  game.Say("autoFight 1");
  game.Say("start");
  Lines fought = game.WaitFor("handleFieldResults", 300);
  ASSERT_FALSE(fought.empty());
  EXPECT_GT(Told(fought.back()).numbers[0], 0);
  EXPECT_TRUE(Named(fought, "handleResetDailyCounter").empty()) << "the day goes on as long as the battle";
  EXPECT_EQ(Named(game.Wait(0.2), "handleResetDailyCounter").size(), 1u);
}

TEST(OfflineBattle, WaitsForAPlayerWhoIsAway) {
  Fighting game;
  game.Say("autoFight 1");
  game.Say("start");
  ClientImport::beginStopGame(client, 0);
  EXPECT_EQ(game.Wait(30), Lines());
  ClientImport::endStopGame(client, 30);
  EXPECT_FALSE(game.WaitFor("handleUnitAttackEnd").empty());
}

TEST(OfflineBattle, IsAsFastAsThePlayerWants) {
  auto seconds = [](const char* setting) {
    Fighting game;
    game.Say("autoFight 1");
    game.Say(setting);
    game.Say("start");
    int tenths = 0;
    while (Named(game.Wait(0.1), "handleRoundBegin").empty()) ++tenths;
    return tenths / 10.0;
  };
  // Each battle chooses its skills, which take their time.
  EXPECT_LT(seconds("accelerate 2") * 1.3, seconds("accelerate 1"));
}

// Places that the campaign still has to open stay empty.
TEST(OfflineBattle, EveryNewcomerStandsInAnOpenPlace) {
  constexpr int scholar = 4, nobodys = 6;
  for (int profession = 1; profession <= scholar; ++profession) {
    OfflineGame game(Str("liu", profession));
    for (const Text& step :
         {Str("createPlayer 玄徳 ", profession), Text("lessons off"), Text("requestScene 1")})
      game.Say(step);
    std::set<int> places;
    int lordsPlace = 0;
    for (const std::string& line : Named(game.Say("requestNode 1"), "handleAddUnit")) {
      Told unit(line);
      if (unit.numbers[1]) continue;  // an enemy
      places.insert(static_cast<int>(unit.numbers[2]));
      if (unit.numbers[3] == nobodys) lordsPlace = static_cast<int>(unit.numbers[2]);
    }
    EXPECT_EQ(places, (std::set{1, 2, 11, 12})) << profession;
    EXPECT_TRUE(profession != scholar || lordsPlace > 10) << lordsPlace;
  }
}

// Accounts are there whose rival had lost everybody when the player left.
TEST(OfflineBattle, IsWonWhereNobodyIsLeft) {
  OfflineGame game("liu");
  for (const char* step : {"createPlayer 玄徳 1", "lessons off", "level 40", "hero 1102 level 40",
                           "expedition 1", "selectExpIndex 0", "requestExpedition", "closeField"})
    game.Say(step);
  AccountFile account;
  account.Open(Str(Paths::Persistent(), "/offline/liu%64%1.txt"));
  std::string run = account.Saved("ExpeditionRun");
  std::size_t begin = run.find("rivalWounds"), length = run.find(']', begin) - begin;
  run.replace(begin, length,
              std::regex_replace(run.substr(begin, length), std::regex("(\"health\":)[0-9.]+"), "$010"));
  EXPECT_TRUE(account.Change("ExpeditionRun", run));
  account.Save();
  game.LogIn("liu");
  Lines opening = game.Say("requestExpedition");
  for (const std::string& line : Named(opening, "handleAddUnit")) EXPECT_EQ(Told(line).numbers[1], 0);
  game.Say("start");
  Lines results = Named(game.WaitFor("handleFieldResults"), "handleFieldResults");
  ASSERT_EQ(results.size(), 1u);
  EXPECT_GT(Told(results[0]).numbers[0], 0);
}

// The battles of heroes who have all skills have all that can happen.
TEST(OfflineBattle, EveryStepFollowsFromWhatWasTold) {
  OfflineGame game("");
  std::map<std::string, int> times;
  for (int battle = 0; battle < 8; ++battle) {
    Lines told = Join({game.Say("startShowField"), game.Say("autoFight 1"), game.Say("start"),
                       game.WaitFor("handleLeaveField", 600)});
    CheckSteps(told);
    for (const std::string& line : told) ++times[Told(line).callback];
  }
  for (const char* callback :
       {"handleAddState", "handleCoolDown", "handleDelUnit", "handleRefreshRoundUnit"}) {
    EXPECT_GT(times[callback], 0) << callback;
  }
  EXPECT_EQ(times["handleFieldResults"], 8);
}

// Three heroes cast theirs, and Lu Bu (102) as soon as he rages. Nothing else is cooling down there.
TEST(OfflineBattle, TheOpeningShowsGreatSkills) {
  OfflineGame game("");
  Lines told = Join({game.Say("startShowField"), game.Say("autoFight 1"), game.Say("start"),
                     game.WaitFor("handleLeaveField", 600)});
  constexpr int rages = 0;
  std::vector<int> casters;
  for (const std::string& line : told) {
    Told step(line);
    if (step.callback == "handleUnitDisplayState") casters.push_back(rages);
    if (step.callback == "handleCoolDown") casters.push_back(static_cast<int>(step.numbers[0]));
  }
  EXPECT_EQ(casters, std::vector<int>({3, rages, 102, 1, 4}));
}

// The boss waits behind others, and comes with a warning when they have fallen.
TEST(OfflineBattle, EnemiesComeInWaves) {
  Fighting game;
  game.Say("closeField");
  game.Say("level 60");
  game.Say("hero 1101 level 60 star 9");
  game.Say("stage 1 5");
  Lines opening = game.Say("requestNode 6");
  EXPECT_EQ(Named(opening, "handleAddUnit").size(), 4u + 3);
  game.Say("autoFight 1");
  Lines start = game.Say("start");
  Lines first = game.WaitFor("handleDialog", 300);  // nobody answers it here: the battle goes on all the same
  EXPECT_EQ(Named(first, "handleUnitDead").size(), 3u);
  EXPECT_EQ(Named(first, "handleAddUnit"), Lines());
  Lines second = game.WaitFor("handleUnitBegin");
  EXPECT_EQ(Named(second, "handleAddUnit").size(), 2u);
  EXPECT_EQ(Named(second, "handleAddRoundUnit").size(), 2u);
  CheckSteps(Join({opening, start, first, second, game.WaitFor("handleFieldResults", 300)}));
}

// A boss rages as the round ends, and the field sends lightning to the next one.
TEST(OfflineBattle, NoWarningCutsAnotherOff) {
  constexpr double shown = 1.8;
  Fighting game;
  game.Say("closeField");
  for (const char* step :
       {"level 17", "hero 1204 level 24 star 5 rank 3", "hero 1103 level 24 star 5 rank 3", "stage 1 5",
        "requestScene 1", "requestNode 6", "autoFight 1", "accelerate 3", "start"}) {
    game.Say(step);
  }
  game.WaitFor("handleAddRoundUnit");  // the boss
  EXPECT_FALSE(Named(game.WaitFor("handleUnitDisplayState"), "handleDialog").empty());
  EXPECT_EQ(Named(game.Wait(shown), "handleDialog"), Lines());
  EXPECT_EQ(Named(game.Wait(1.5), "handleDialog").size(), 1u);
}

// The client looks at the player's heroes while they speak, and then over the field again.
TEST(OfflineBattle, ASpeechIsSeenFromNearby) {
  Fighting game;
  game.Say("closeField");
  for (const char* step : {"level 30", "hero 1106 level 18", "stage 3 5", "lessons on", "requestScene 3",
                           "requestNode 6", "autoFight 1", "start"}) {
    game.Say(step);
  }
  Lines views;
  for (int minute = 0; minute < 10 && views.empty(); ++minute) {
    game.Say("dialogResponse");  // what was told before is read
    views = Named(game.WaitFor("handleCamera", 60), "handleCamera");
  }
  EXPECT_EQ(views, Lines{"handleCamera 1"});
  game.Say("dialogResponse");
  EXPECT_EQ(Named(game.WaitFor("handleCamera"), "handleCamera"), Lines{"handleCamera 0"});
}

// She heals; the others are weak.
TEST(OfflineBattle, TheFallenAreBroughtBack) {
  Fighting game;
  game.Say("closeField");
  for (const char* scene :
       {"level 60", "hero 1106 level 30 star 5 rank 9", "stage 2 6", "stage 202 5", "requestScene 202"}) {
    game.Say(scene);
  }
  Lines told = Join({game.Say("requestNode 6"), game.Say("autoFight 1"), game.Say("start"),
                     game.WaitFor("handleFieldResults", 900)});
  EXPECT_FALSE(Named(told, "handleUnitRevive").empty());
  CheckSteps(told);
}

// The same soldier is as strong as the stage that was looked at wants.
TEST(OfflineBattle, EnemiesHaveTheirStagesLevel) {
  OfflineGame game("");
  auto levelIn = [](int stage, int enemy) {
    std::uint8_t stars, tries;
    ClientImport::getUserFieldInfo(client, stage, stars, tries);
    return CopyNative<AIExData>(ClientImport::getAIExData(enemy))->level_;
  };
  EXPECT_EQ(levelIn(1106, 9001), 4);
  EXPECT_EQ(levelIn(1206, 9041), 7);
  EXPECT_EQ(ClientImport::getAIExData(1101), 0);  // isn't there
}

TEST(OfflineBattle, ANewPlayerGetsFarInTheFirstChapter) {
  Fighting game;
  for (int node = 1; node <= 5; ++node) {
    if (node > 1) game.Say(Str("requestNode ", node));
    game.Say("autoFight 1");
    game.Say("start");
    Told result(Named(game.WaitFor("handleFieldResults", 300), "handleFieldResults")[0]);
    ASSERT_GT(result.numbers[0], 0) << node;  // stars
    game.Say("autoUpdateQuest 2");
  }
}

TEST(OfflineBattle, AShieldWinsBestBeforeItsHealer) {
  constexpr int shield = 1204, healer = 1106;
  auto starsWith = [](int inFront, int behind) {
    Fighting game;
    game.Say("closeField");
    for (const char* step : {"level 20", "hero 1204 level 7", "hero 1106 level 7", "stage 1 5"})
      game.Say(step);
    game.Say("unequipCard 0 0");
    game.Say(Str("equipCard 0 ", inFront, " 1"));
    game.Say(Str("equipCard 0 ", behind, " 11"));
    for (auto& line : game.Say("requestNode 5")) {
      if (line.starts_with("handleAddUnit ")) game.Say("unlockAddUnit");
    }
    game.Say("autoFight 1");
    game.Say("start");
    return Told(Named(game.WaitFor("handleFieldResults", 600), "handleFieldResults")[0]).numbers[0];
  };
  EXPECT_EQ(starsWith(shield, healer), 3);
  EXPECT_EQ(starsWith(healer, shield), 0);
}
