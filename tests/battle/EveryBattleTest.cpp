// Every kind of battle, in every way in which it can go. Each ends, its result is the one that was fought,
// what it costs and brings comes once, and the next battle knows nothing of it.
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <set>
#include <sstream>

#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Error.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Competition.h"
#include "game/native/import/Social.h"
#include "tests/OfflineGame.h"

using namespace GameClient;

namespace {

constexpr int client = OfflineGame::client;
constexpr std::pair<int, int> team[] = {{1, 1204}, {2, 1206}, {3, 1103}, {11, 1106}, {12, 1101}, {13, 1102}};

using State = std::map<std::string, double>;

struct Kind {
  const char* name;
  int day;  // in March 2026, ten minutes before its end
  // Leads to the battle; "until handleX: command" says that until the answer comes, whose number is "*"
  // later.
  std::vector<Text> scene;
  Text begin;
  int lineUp = 0;
  // What changes by it.
  const char *won = "", *lost = "", *left = "";
  void (*alsoKept)(State& state) = [](State&) {};  // beside the player's record
};

// Nobody leaves it: where heroes fight by themselves it is decided as it begins.
const char* const decided = nullptr;

// --- What the player has.

void KeepArena(State& state) {
  auto arena = CopyNative<SChallegePlayer>(ClientImport::getChallegeInfo());
  state["tries"] = arena->left_times;
  state["points"] = arena->daily_grade_;
}
void KeepDuels(State& state) {
  auto duels = CopyNative<SPlayerArena>(ClientImport::getHuLaoPvpInfo(client));
  state["wins"] = duels->win_count_;
  state["losses"] = duels->fail_count_;
  state["ban"] = duels->black_time_ > 0;
  state.erase("coin_");
}
void KeepDungeon(State& state) {
  auto self = CopyNative<Dungeon_Warrior>(ClientImport::getDungeonWarrior(1, 0));
  state["runes"] = self->item_count_[0];
  state["standing"] = self->alive_;
}
// A raid brings coins or pills, by luck more or less.
void KeepRaids(State& state) {
  state.erase("coin_");
}

constexpr int monday = 2, tuesday = 3;

const Kind kinds[] = {
    {"campaign",
     tuesday,
     {"stage 3 5", "requestScene 3", "lessons on"},
     "requestNode 6",
     0,
     "coin_ 630, play_point_ -6, player_exp_ 30"},
    {"elite",
     tuesday,
     {"stage 1 6", "requestScene 201"},
     "requestNode 1",
     0,
     "coin_ 1300, play_point_ -12, player_exp_ 60"},
    {"legend", tuesday, {"requestScene 501"}, "requestNode 1", 0, "play_point_ -10, player_exp_ 50"},
    {"statue", monday, {"family 800003", "familyGodBlessReq 0"}, "requestGodBless", 102, "coin_ 15000"},
    {"robbers",
     tuesday,
     {"family 800003", "familyRobberInfo", "familyReqFightRobber 10"},
     "familyStartFightRobber",
     102,
     "coin_ 18000",
     "",
     decided},
    {"arena",
     tuesday,
     {"challegeInit"},
     "requestChallege 700004 300",
     100,
     "challege_sort_ -1, money_ 1, points 10, tries -1",
     "points 5, tries -1",
     decided,
     &KeepArena},
    {"mines",
     tuesday,
     {"mine_search_players 1"},
     "mine_begin_rob 700004",
     104,
     "mine_food_ -2",
     "mine_food_ -2",
     "mine_food_ -2",
     &KeepRaids},
    {"expedition",
     tuesday,
     {"expedition 1", "selectExpIndex 0"},
     "requestExpedition",
     102,
     "coin_ 2300, expedition_node_id_ 1, last_expedion_node_ 1, risk_coin_ 8"},
    {"dungeon",
     monday,
     {"team_create 0", "until handleTeamTeamInfo 0 3: team_broadcast_invite",
      "until handleDungeonMsg 1: team_init_readyCheck", "dungeon_lock_monster 1 0"},
     "dungeon_fight_monster 1 0",
     0,
     "coin_ 500, runes 1",
     "standing -1",
     "standing -1",
     &KeepDungeon},
    {"duel",
     monday,
     {"until handleStartPvp: startPvpMatch 0", "inPvpPick", "until handleEnterFormation: PickPvpCard 0 0",
      "readyFormation"},
     "attackUser *",
     103,
     "wins 1",
     "losses 1",
     "ban 1",
     &KeepDuels},
    {"offered_duel",
     monday,
     {"until handleStartPvp: requestApplyPvp 700001", "inPvpPick",
      "until handleEnterFormation: PickPvpCard 0 0", "readyFormation"},
     "attackUser *",
     103,
     "",
     "",
     "",
     &KeepDuels},

    // Films.
    {"arena_again",
     tuesday,
     {"challegeInit", "requestChallege 700004 300", "closeField"},
     "replayChallege 1",
     100,
     "",
     "",
     decided,
     &KeepArena},
    {"tower_war",
     tuesday,
     {"family 800003", "towerWar 3",
      "familyWarAttackTower 7 0 6 1 1204 2 1206 3 1103 11 1106 12 1101 13 1102"},
     "requestBattleReplay 3 1",
     0,
     "",
     "",
     decided},
    {"tournament",
     10,
     {"conquerSyncInfo 0 EConquerStage_Idle", "conquerJoin", "date 2026-03-12 23:50",
      "conquerSyncInfo 0 EConquerStage_Idle"},
     "requestBattleReplay 1 8",
     0,
     "",
     "",
     decided},
    {"breakout",
     tuesday,
     {"family 800003", "stage 1 6", "equipCard 108 1206 1", "southAttackFight 1"},
     "requestBattleReplay 2 310001",
     0,
     "",
     "",
     decided},
};

// --- The ways.

enum Way {
  Watched,
  ByHand,
  ToTheResult,
  LeftAtOnce,
  LeftAtFirstWord,
  LeftAtSecondWord,
  LeftAtThirdWord,
  Lost,
  OutOfRounds,
  FirstPlaceEmpty,
  OverMidnight,
  ProgramEnds,
  ways
};
constexpr const char* names[ways] = {"watched",
                                     "by hand",
                                     "to the result",
                                     "left at once",
                                     "left at the first word",
                                     "left at the second word",
                                     "left at the third word",
                                     "lost",
                                     "out of rounds",
                                     "with the first place empty",
                                     "over midnight",
                                     "with the end of the program"};

std::vector<int> NumbersIn(const std::string& line) {
  std::istringstream words(line.substr(line.find(' ') + 1));
  std::vector<int> numbers;
  for (double number; words >> number;) numbers.push_back(static_cast<int>(number));
  return numbers;
}

class EveryBattle : public testing::TestWithParam<Kind> {
 protected:
  EveryBattle() {
    Begin("strong", "level 60 star 25 rank 17");
    Begin("weak", "level 40 rank 5");
  }

  // --- The way to a battle.

  static Text FileOf(const char* account) {
    return Str(Paths::Persistent(), "/offline/", account, "%64%1.txt");  // on the first server
  }

  void Begin(const char* account, const char* heroes) {
    game.LogIn(account);
    for (const char* line : {"createPlayer 劉備 1", "lessons off", "level 50", "stamina 200"}) Do(line);
    for (auto [slot, hero] : team) Do(Str("hero ", hero, ' ', heroes));
  }

  void LogInAs(const char* account) {
    Files::Write(FileOf("player"), Files::Read(FileOf(account)));
    game.LogIn("player");
  }

  void Do(const Text& line) {
    if (!line.StartsWith("until ")) {
      for (const std::string& told : game.Say(line)) EXPECT_NE(told, "refused") << line.String();
      if (line.StartsWith("date ")) game.Wait(0.1);  // that day begins
      return;
    }
    auto parts = line.Sub16(6, line.Length16() - 6).Split(": ");
    Lines answer = Until(parts[0], parts[1]);
    std::vector<int> numbers = NumbersIn(Named(answer, parts[0].String()).back());
    if (!numbers.empty()) answered = numbers[0];
  }

  // Says it again and again until that comes.
  Lines Until(const Text& answer, const Text& command) {
    for (int tries = 0; tries < 60; ++tries) {
      for (const Lines& lines : {game.Say(command), game.WaitFor(answer.String(), 8)}) {
        if (!Named(lines, answer.String()).empty()) return lines;
      }
    }
    Throw(Str(command, " brings no ", answer).String());
  }

  // --- What the player has.

  State Kept() {
    State state;
    std::string record = ToJson(game.Player()).String();
    for (std::size_t name = record.find('"'); name != record.npos; name = record.find('"', name + 1)) {
      std::size_t end = record.find('"', name + 1);
      if (record[end + 1] == ':')
        state[record.substr(name + 1, end - name - 1)] = std::atof(&record[end + 2]);
      name = end;
    }
    for (const char* other : {"field_id_", "player_log_days_", "last_login_time", "total_online_time",
                              "challege_sort_max_", "noraml_farm_seed_", "player_field_score_",
                              "pray_lots_point_", "trank_scene_id_", "trunk_node_id_", "hard_node_id_"})
      state.erase(other);
    GetParam().alsoKept(state);
    return state;
  }

  // Great numbers are told roughly: some rise with the time.
  static std::string Changes(const State& before, const State& now) {
    std::ostringstream changes;
    for (auto& [name, value] : now) {
      double by = value - before.at(name);
      double step = std::abs(by) < 100 ? 1 : std::pow(10, std::floor(std::log10(std::abs(by))) - 1);
      if (by) changes << (changes.tellp() ? ", " : "") << name << ' ' << std::round(by / step) * step;
    }
    return changes.str();
  }

  // --- The battle.

  void Hear(const Lines& lines) { told.insert(told.end(), lines.begin(), lines.end()); }
  int Times(const char* callback) { return static_cast<int>(Named(told, callback).size()); }

  // Whatever is told is read; at a certain word the player leaves.
  void Watch(int lastWord) {
    for (int seconds = 0; seconds < 300 && !Times("handleLeaveField"); ++seconds) {
      Lines now = game.WaitFor("handleLeaveField", 1);
      Hear(now);
      for (const std::string& line : now) {
        if (line.starts_with("handleDialog 0 0 0"))
          Hear(game.Say(--lastWord ? "dialogResponse" : "closeField"));
        bool isTurn = line.starts_with("handleUnitSkillBegin "),
             isChoice = line.starts_with("handlePrepareSkillOK ");
        if (!isTurn && !isChoice) continue;
        int unit = NumbersIn(line)[isChoice];
        Address attack = ClientImport::getDefaultSkill(client, unit);
        Hear(game.Choose(unit, CopyNative<SSkillData>(attack)->skill_id_, 0));
      }
    }
  }

  // Who stands there in the end has won.
  bool WasWon() {
    std::map<int, int> sideOf;
    std::set<int> standing;
    for (const std::string& line : told) {
      bool comes = line.starts_with("handleAddUnit ");
      if (comes) sideOf[NumbersIn(line)[0]] = NumbersIn(line)[1];
      if (comes || line.starts_with("handleUnitRevive ")) standing.insert(NumbersIn(line)[0]);
      if (line.starts_with("handleUnitDead ")) standing.erase(NumbersIn(line)[0]);
    }
    int left[2] = {};
    for (int unit : standing) ++left[sideOf[unit]];
    return left[0] && !left[1];
  }

  void Stun(int first, int last) {
    for (int unit = first; unit <= last; ++unit) game.Say(Str("state ", unit, " 1 99"));
  }

  void Play(Way way) {
    const Kind& kind = GetParam();
    bool isFilm = kind.left == decided;
    SCOPED_TRACE(names[way]);
    game.Say("date 2026-03-02 12:00");
    LogInAs(way == Lost ? "weak" : "strong");
    Do(Str("date 2026-03-", kind.day < 10 ? "0" : "", kind.day, " 23:50"));
    for (const Text& line : kind.scene) Do(line);
    for (auto [slot, hero] : team) Do(Str("equipCard ", kind.lineUp, ' ', hero, ' ', slot));
    if (way == FirstPlaceEmpty) Do(Str("unequipCard ", kind.lineUp, " 1"));

    State before = Kept();
    told = Until("handleCreateField", kind.begin.Replace("*", Str(answered)));
    if (way == LeftAtOnce) Hear(game.Say("closeField"));
    if (way == OverMidnight) game.Pass(600);
    game.Say(way == ByHand ? "autoFight 0" : "autoFight 1");
    if (way != ProgramEnds) game.Say("accelerate 20");
    Hear(game.Say("start"));
    if (!isFilm && (way == Lost || way == OutOfRounds)) Stun(1, 6);
    if (!isFilm && way == OutOfRounds) Stun(101, 106);
    if (way == ToTheResult) Hear(game.Say("closeField"));
    if (way == ProgramEnds) {
      game.Wait(0.5);
      game.LogIn("player");
    } else {
      Watch(way >= LeftAtFirstWord && way <= LeftAtThirdWord ? way - LeftAtFirstWord + 1 : 0);
      EXPECT_EQ(Times("handleLeaveField"), 1);
    }

    Lines results = Named(told, "handleFieldResults");
    bool hasResult = !results.empty(), isWon = hasResult && NumbersIn(results[0])[0];
    EXPECT_LE(results.size(), 1u);
    bool isSeen = way != LeftAtOnce && way != ProgramEnds;
    if (hasResult && isSeen) {
      EXPECT_EQ(isWon, WasWon());
    }
    bool isLeft = way == ToTheResult || way == LeftAtOnce || way == ProgramEnds;
    if (way < LeftAtFirstWord || way > LeftAtThirdWord) {
      EXPECT_EQ(hasResult, isFilm ? way != ProgramEnds : !isLeft);
    }
    std::string changes = Changes(before, Kept());
    bool hasNewRecord = way == OverMidnight && kind.alsoKept == &KeepDuels;
    if (isFilm && way == ProgramEnds) {
      EXPECT_TRUE(changes == kind.won || changes == kind.lost) << changes;
    } else if (!hasNewRecord) {
      EXPECT_EQ(changes, !hasResult ? kind.left : isWon ? kind.won : kind.lost);
    }

    for (const char* line : {"requestScene 1", "requestNode 1", "autoFight 1", "accelerate 20", "start"}) {
      game.Say(line);
    }
    Lines next = game.WaitFor("handleLeaveField", 100);
    EXPECT_EQ(Named(next, "handleRoundBegin 1").size(), 1u);
    EXPECT_EQ(Named(next, "handleFieldResults 3").size(), 1u);
  }

  OfflineGame game{"first"};
  Lines told;
  int answered = 0;  // the number in the last answer that was waited for
};

}  // namespace

TEST_P(EveryBattle, EndsAsItWasFought) {
  for (int way = 0; way < ways; ++way) {
    bool isOfFilms = way == Watched || way == ToTheResult || way == LeftAtOnce || way >= OverMidnight;
    if (GetParam().left != decided || way == Lost || isOfFilms) Play(static_cast<Way>(way));
  }
}
INSTANTIATE_TEST_SUITE_P(All, EveryBattle, testing::ValuesIn(kinds),
                         [](auto& kind) { return std::string(kind.param.name); });
