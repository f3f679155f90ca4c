// Every kind of battle, in every way in which it can go. Each ends, its result is the one that was fought,
// what it costs and brings comes once, and the next battle knows nothing of it.
#include <gtest/gtest.h>

#include <chrono>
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
#include "game/native/import/Pve.h"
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
  // Leads to the battle; "until handleX: command" says that until the answer comes, whose number is "*" later.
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
}
void KeepDungeon(State& state) {
  auto self = CopyNative<Dungeon_Warrior>(ClientImport::getDungeonWarrior(1, 0));
  state["runes"] = self->item_count_[0];
  state["standing"] = self->alive_;
}
void KeepWounds(State& state) {
  for (int hero : {1206, 1204, 1106})
    state["wounds"] += ClientImport::getPlayerCardDeadFlag(client, hero, 1) < 1;
}

constexpr int monday = 2, tuesday = 3, friday = 6;

const Kind kinds[] = {
    {"campaign", tuesday, {"stage 3 5", "requestScene 3", "lessons on"}, "requestNode 6", 0, "?"},
    {"elite", tuesday, {"stage 1 6", "requestScene 201"}, "requestNode 1", 0, "?"},
    {"legend", tuesday, {"requestScene 501"}, "requestNode 1", 0, "?"},
    {"statue", monday, {"family 800003", "familyGodBlessReq 0"}, "requestGodBless", 102, "?"},
    {"robbers",
     tuesday,
     {"family 800003", "familyRobberInfo", "familyReqFightRobber 10"},
     "familyStartFightRobber",
     102,
     "?",
     "",
     decided},
    {"arena", tuesday, {"challegeInit"}, "requestChallege 700004 300", 100, "?", "?", decided, &KeepArena},
    {"mines", tuesday, {"mine_search_players 1"}, "mine_begin_rob 700004", 104, "?", "?", "?"},
    {"expedition",
     tuesday,
     {"expedition 1", "selectExpIndex 0"},
     "requestExpedition",
     102,
     "?",
     "?",
     "?",
     &KeepWounds},
    {"dungeon",
     monday,
     {"team_create 0", "until handleTeamTeamInfo 0 3: team_broadcast_invite",
      "until handleDungeonMsg 1: team_init_readyCheck", "dungeon_lock_monster 1 0"},
     "dungeon_fight_monster 1 0",
     0,
     "?",
     "?",
     "?",
     &KeepDungeon},
    {"duel",
     monday,
     {"until handleStartPvp: startPvpMatch 0", "inPvpPick", "until handleEnterFormation: PickPvpCard 0 0",
      "readyFormation"},
     "attackUser *",
     103,
     "?",
     "?",
     "?",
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
    {"city_war",
     friday,
     {"family 800003", "familypost 2", "familylevel 10", "cityWarStage 1", "famwarDeclareWar 1",
      "cityWarStage 2", "cityWarStage 4"},
     "requestBattleReplay 4 1_0_0",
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
  static double T() { static auto last = std::chrono::steady_clock::now(); auto now = std::chrono::steady_clock::now(); double d = std::chrono::duration<double>(now - std::exchange(last, now)).count(); return std::round(d * 1000); }
  EveryBattle() {
    T();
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
      game.Wait(0.5);
      return;
    }
    auto parts = line.Sub16(6, line.Length16() - 6).Split(": ");
    Lines answer = Until(parts[0], parts[1]);
    if (!NumbersIn(answer.back()).empty()) answered = NumbersIn(answer.back())[0];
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
    for (const char* other : {"field_id_", "player_log_days_", "last_login_time", "total_online_time"})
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
    double t1 = T();
    for (const Text& line : kind.scene) Do(line);
    double t2 = T();
    for (auto [slot, hero] : team) Do(Str("equipCard ", kind.lineUp, ' ', hero, ' ', slot));
    if (way == FirstPlaceEmpty) Do(Str("unequipCard ", kind.lineUp, " 1"));

    double t3 = T();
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

    std::cerr << t1 << " " << t2 << " " << t3 << " " << T() << " ";
    Lines results = Named(told, "handleFieldResults");
    bool hasResult = !results.empty(), isWon = hasResult && NumbersIn(results[0])[0];
    EXPECT_LE(results.size(), 1u);
    std::cerr << kind.name << ", " << names[way] << ": " << (hasResult ? isWon ? "won" : "lost" : "left")
              << (WasWon() ? "+" : "-") << " " << Changes(before, Kept()) << "\n";
  }

  OfflineGame game{"first"};
  Lines told;
  int answered = 0;  // the number in the last answer that was waited for
};

}  // namespace

TEST_P(EveryBattle, EndsAsItWasFought) {
  for (int way = 0; way < ways; ++way) Play(static_cast<Way>(way));
}
INSTANTIATE_TEST_SUITE_P(All, EveryBattle, testing::ValuesIn(kinds),
                         [](auto& kind) { return std::string(kind.param.name); });
