// Every kind of battle, in every way in which it can go. Each ends, its result is the one that was fought,
// what it costs and brings comes once, and the next battle knows nothing of it.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <iostream>
#include <map>
#include <set>
#include <sstream>

#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Error.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Competition.h"
#include "game/native/import/Social.h"
#include "game/native/model/DamageShowInfos.h"
#include "tests/OfflineGame.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

constexpr int client = OfflineGame::client;
// Slot and hero, as "equipCard" wants them in reverse: {1, 1204} becomes "equipCard 0 1204 1" in
// line-up 0. Slot 1 has to be filled, for FirstPlaceEmpty takes its hero out again.
constexpr std::pair<int, int> team[] = {{1, 1204}, {2, 1206}, {3, 1103}, {11, 1106}, {12, 1101}, {13, 1102}};

using State = std::map<std::string, double>;

// One row drives both suites: `scene` is run line by line, `begin` starts the battle, and the rest
// says what to expect. `won`, `lost` and `left` are compared letter by letter with what Changes()
// writes, so their names must stand in alphabetical order, parted by ", ", with numbers rounded as
// there. An empty text means that nothing may change.
struct Kind {
  const char* name;
  int day;       // in March 2026, five minutes before its end
  // A row with byJourney here is left out of the suite on the screen.
  ESubSys from;  // the screen on which the player asks for it, and to which it leads back
  // Leads to the battle; "until handleX: command" says that until the answer comes, whose number is "*"
  // later.
  std::vector<Text> scene;
  Text begin;
  // First argument of "equipCard" and "unequipCard": which line-up the team is put into before
  // this battle.
  int lineUp = 0;
  // What changes by it.
  const char *won = "", *lost = "", *left = "";
  // Called by Kept() after its own erasures, for the state before and the state after alike. It
  // must add and erase the same names both times, since Changes() looks up each later name in the
  // earlier state.
  void (*alsoKept)(State& state) = [](State&) {};  // beside the player's record
};

// Nobody leaves it: where heroes fight by themselves it is decided as it begins.
const char* const decided = nullptr;

// --- What the player has.

void KeepArena(State& state) {
  // Tries and points aren't in the player's record, so they are fetched from the arena's own and
  // take part in the comparison under these short names.
  auto arena = CopyNative<SChallegePlayer>(ClientImport::getChallegeInfo());
  state["tries"] = arena->left_times;
  state["points"] = arena->daily_grade_;
}
// Who is to be paid back stands where luck has led him.
void KeepRevenge(State& state) {
  KeepArena(state);
  state.erase("challege_sort_"), state.erase("money_");
}
// Only the counts and the fact of a ban are compared. Coins are taken out, so a row that uses this
// can't promise any.
void KeepDuels(State& state) {
  auto duels = CopyNative<SPlayerArena>(ClientImport::getHuLaoPvpInfo(client));
  state["wins"] = duels->win_count_;
  state["losses"] = duels->fail_count_;
  // Kept as 0 or 1 instead of the time itself, so that a new ban reads "ban 1" whenever it was
  // given.
  state["ban"] = duels->black_time_ > 0;
  state.erase("coin_");
}
// Follows the player's own warrior in the dungeon: "standing -1" in a row means that `alive_` fell
// by one, "runes 1" that the first item count rose by one.
void KeepDungeon(State& state) {
  auto self = CopyNative<Dungeon_Warrior>(ClientImport::getDungeonWarrior(1, 0));
  state["runes"] = self->item_count_[0];
  state["standing"] = self->alive_;
}
// A raid brings coins or pills, by luck more or less.
void KeepRaids(State& state) {
  state.erase("coin_");
}

// Days of the month, as Kind::day needs them: 2 March 2026 is a Monday.
constexpr int monday = 2, tuesday = 3;
// Its own journey leads there and back: the others in it go their own ways, too.
constexpr ESubSys byJourney = ESubSys::NONESYS;

// Rows whose `left` is `decided` are played in fewer ways and can't be influenced by stunning.
// Among them, those with an empty `won` count as films on the screen; robbers, arena and revenge
// bring something and so don't.
const Kind kinds[] = {
    {"campaign",
     tuesday,
     ESubSys::FightFieldMapSys,
     {"stage 3 5", "requestScene 3", "lessons on"},
     "requestNode 6",
     0,
     "coin_ 630, play_point_ -6, player_exp_ 30"},
    {"elite",
     tuesday,
     ESubSys::FightFieldMapSys,
     {"stage 1 6", "requestScene 201"},
     "requestNode 1",
     0,
     "coin_ 1300, play_point_ -12, player_exp_ 60"},
    {"legend",
     tuesday,
     ESubSys::HeroFieldSys,
     {"requestScene 501"},
     "requestNode 1",
     0,
     "play_point_ -10, player_exp_ 50"},
    {"statue",
     monday,
     ESubSys::LOBBY,
     {"family 800003", "familyGodBlessReq 0"},
     "requestGodBless",
     102,
     "coin_ 15000"},
    {"robbers",
     tuesday,
     ESubSys::LOBBY,
     {"family 800003", "familyRobberInfo", "familyReqFightRobber 10"},
     "familyStartFightRobber",
     102,
     "coin_ 18000",
     "",
     decided},
    {"arena",
     tuesday,
     ESubSys::Arena,
     {"challegeInit", "arenaPlace 300 700004"},
     "requestChallege 700004 300",
     100,
     "challege_sort_ -1, money_ 1, points 10, tries -1",
     "points 5, tries -1",
     decided,
     &KeepArena},
    {"revenge",
     tuesday,
     ESubSys::Arena,
     {"challegeInit", "arenaPlace 200", "unequipCard 101 0", "hero 1402 level 1", "equipCard 101 1402 1",
      "date 2026-03-04 23:55"},
     "revengeChallege 1",
     100,
     "points 10, tries -1",
     "points 5, tries -1",
     decided,
     &KeepRevenge},
    {"mines",
     tuesday,
     ESubSys::MineSys,
     {"mine_search_players 1"},
     "mine_begin_rob 700004",
     104,
     "mine_food_ -2",
     "mine_food_ -2",
     "mine_food_ -2",
     &KeepRaids},
    {"expedition",
     tuesday,
     ESubSys::Expedition,
     {"expedition 1", "selectExpIndex 0"},
     "requestExpedition",
     102,
     "coin_ 2300, expedition_node_id_ 1, last_expedion_node_ 1, risk_coin_ 8"},
    {"dungeon",
     monday,
     byJourney,
     {"team_create 0", "until handleTeamTeamInfo 0 3: team_broadcast_invite",
      "until handleDungeonMsg 1: team_init_readyCheck", "dungeon_lock_monster 1 0"},
     "dungeon_fight_monster 1 0",
     0,
     "coin_ 500, runes 1",
     "standing -1",
     "standing -1",
     &KeepDungeon},
    {"fort",
     monday,
     byJourney,
     {"team_create 0", "until handleTeamTeamInfo 0 3: team_broadcast_invite",
      "until handleDungeonMsg 1: team_init_readyCheck", "dungeon_lock_monster 1 0",
      "dungeon_fight_monster 1 0", "autoFight 1", "accelerate 99", "until handleLeaveField: start"},
     "dungeon_fight_boss 1",
     0,
     "coin_ 500, runes -1",
     "runes -1, standing -1",
     "runes -1, standing -1",
     &KeepDungeon},
    {"treasure_vault",
     tuesday,
     ESubSys::ActivityScene,
     {"requestScene 301"},
     "requestNode 1",
     0,
     "play_point_ -6, player_exp_ 30"},
    {"rune_vault",
     tuesday,
     ESubSys::ActivityScene,
     {"requestScene 304"},
     "requestNode 1",
     0,
     "play_point_ -6, player_exp_ 30"},
    {"valley",
     tuesday,
     ESubSys::MysteryValley,
     {"requestScene 401"},
     "requestNode 1",
     0,
     "play_point_ -6, player_exp_ 30, soul_ 23"},
    {"opening", tuesday, byJourney, {}, "startShowField", 0, "", "", decided},  // whose lord has a name
    {"duel",
     monday,
     byJourney,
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
     byJourney,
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
     ESubSys::Arena,
     {"challegeInit", "arenaPlace 300 700004", "requestChallege 700004 300", "closeField"},
     "replayChallege 1",
     100,
     "",
     "",
     decided,
     &KeepArena},
    {"tower_war",
     tuesday,
     ESubSys::FamilyWar,
     {"family 800003", "towerWar 3",
      "familyWarAttackTower 7 0 6 1 1204 2 1206 3 1103 11 1106 12 1101 13 1102"},
     "requestBattleReplay 3 1",
     0,
     "",
     "",
     decided},
    {"city_war",
     tuesday,
     ESubSys::FamilyBigWarSys,
     {"family 800003", "familypost 2", "familylevel 10", "cityWarStage 1", "famwarDeclareWar 1",
      "famwarDeclareWar 2", "cityWarStage 4", "famwarBattle 2"},
     "requestBattleReplay 4 2_0_0",
     0,
     "",
     "",
     decided},
    {"great_war",
     tuesday,
     ESubSys::FamCrossWarSys,
     {"family 800003", "familypost 2", "familylevel 10", "cityWarStage 1", "famCrossWarDeclareWar 1",
      "famCrossWarDeclareWar 2", "cityWarStage 4", "famCrossWarBattle 2"},
     "requestBattleReplay 6 2_0_0",
     0,
     "",
     "",
     decided},
    {"tournament",
     10,
     ESubSys::LOBBY,  // by a line of the chat

     {"conquerSyncInfo 0 EConquerStage_Idle", "conquerJoin", "date 2026-03-12 23:55",
      "conquerSyncInfo 0 EConquerStage_Idle"},
     "requestBattleReplay 1 8",
     0,
     "",
     "",
     decided},
    {"breakout",
     tuesday,
     ESubSys::Barbarianbreakout,
     {"family 800003", "stage 1 6", "equipCard 108 1206 1", "southAttackFight 1"},
     "requestBattleReplay 2 310001",
     0,
     "",
     "",
     decided},
};

// --- The ways.

enum Way {
  // The order carries meaning: Watched comes first because the others need its count of words, the
  // three LeftAt...Word ways must follow each other because their distance gives the word, and all
  // from OverMidnight on are also played by decided battles. `ways` is the count and must stay
  // last.
  Watched,
  ByHand,
  ToTheResult,
  LeftAtOnce,
  LeftAtFirstWord,
  LeftAtSecondWord,
  LeftAtThirdWord,
  Lost,
  OutOfRounds,
  LeftAtLastBlow,
  ProgramEndsAtLastBlow,
  FirstPlaceEmpty,
  OverMidnight,
  ProgramEnds,
  ways
};
// In the order of Way; a new way needs its name at the same place, for failures are reported by
// it.
constexpr const char* names[ways] = {"watched",
                                     "by hand",
                                     "to the result",
                                     "left at once",
                                     "left at the first word",
                                     "left at the second word",
                                     "left at the third word",
                                     "lost",
                                     "out of rounds",
                                     "left at the last blow",
                                     "with the end of the program at the last blow",
                                     "with the first place empty",
                                     "over midnight",
                                     "with the end of the program"};

// Skips the first word, which is the callback's name, and reads numbers until something else
// comes: "handleAddUnit 101 1" gives {101, 1}. Fractions are cut off. A line without numbers gives
// an empty list, so whoever indexes it must know the callback.
std::vector<int> NumbersIn(const std::string& line) {
  std::istringstream words(line.substr(line.find(' ') + 1));
  std::vector<int> numbers;
  for (double number; words >> number;) numbers.push_back(static_cast<int>(number));
  return numbers;
}

// An exit status carries only eight bits, so the highest value is kept for failure and smaller
// ones are the number of words told.
constexpr int failed = 255;  // of who plays a way

// Plays a battle without a screen, by commands to OfflineGame and the callback lines it answers
// with. Arrive() leads up to the battle once and keeps the save; PlayApart() then plays one way
// after another from there, each in a process of its own; Play() gathers all lines in `told` and
// judges the battle by them.
class EveryBattle : public testing::TestWithParam<Kind> {
 protected:
  // --- The way to a battle.

  void Do(const Text& line) {
    // A plain command may not be refused. Only lines with "until " are repeated.
    if (!line.StartsWith("until ")) {
      for (const std::string& told : game.Say(line)) EXPECT_NE(told, "refused") << line.String();
      game.Wait(0.05);  // what begins then has begun
      return;
    }
    // Six is the length of "until ". "until handleStartPvp: startPvpMatch 0" gives the answer to
    // wait for, "handleStartPvp", and the command to repeat, "startPvpMatch 0".
    auto parts = line.Sub16(6, line.Length16() - 6).Split(": ");
    Lines answer = Until(parts[0], parts[1]);
    std::vector<int> numbers = NumbersIn(Named(answer, parts[0].String()).back());
    // A later "until" overwrites the number, an answer without numbers leaves it. For the duels,
    // "attackUser *" therefore gets the first number of handleEnterFormation, not that of
    // handleStartPvp.
    if (!numbers.empty()) answered = numbers[0];
  }

  // Says it again and again until that comes.
  Lines Until(const Text& answer, const Text& command) {
    // The answer may come with the command itself or only later, so both are looked through before
    // the command is said again. Only the lines of the successful try are returned. After 20 tries
    // it throws, as nothing that follows would make sense.
    for (int tries = 0; tries < 20; ++tries) {
      Lines lines = game.Say(command);
      if (Named(lines, answer.String()).empty()) lines = game.WaitFor(answer.String(), 8);
      if (!Named(lines, answer.String()).empty()) return lines;
    }
    Throw(Str(command, " brings no ", answer).String());
  }

  // --- What the player has.

  State Kept() {
    // Flattens the player's record into names and numbers without a real parser: quoted text
    // followed by ':' is a name, and atof reads what comes after it. Values that are texts count
    // as 0, so a change in them isn't noticed; of equal names the last one stands.
    State state;
    std::string record = ToJson(game.Player()).String();
    for (std::size_t name = record.find('"'); name != record.npos; name = record.find('"', name + 1)) {
      std::size_t end = record.find('"', name + 1);
      if (record[end + 1] == ':')
        state[record.substr(name + 1, end - name - 1)] = std::atof(&record[end + 2]);
      // Goes on from the closing quote, or it would be taken for the opening one of the next name.
      name = end;
    }
    // These aren't compared. Whatever stays in the state must be named in the rows of `kinds` if
    // it changes.
    for (const char* other : {"field_id_", "player_log_days_", "last_login_time", "total_online_time",
                              "challege_sort_max_", "noraml_farm_seed_", "player_field_score_",
                              "pray_lots_point_", "trank_scene_id_", "trunk_node_id_", "hard_node_id_"})
      state.erase(other);
    GetParam().alsoKept(state);
    return state;
  }

  // Great numbers are told roughly: some rise with the time.
  static std::string Changes(const State& before, const State& now) {
    // Writes each changed value as "name difference", in the order of the map, which is
    // alphabetical. A name missing from `before` throws.
    std::ostringstream changes;
    for (auto& [name, value] : now) {
      double by = value - before.at(name);
      // Below 100 a difference is told exactly, above it with two leading digits. For 1260, log10
      // is 3.1, so the step is 10^2 and 12.6 steps become 13: "1300".
      double step = std::abs(by) < 100 ? 1 : std::pow(10, std::floor(std::log10(std::abs(by))) - 1);
      if (by) changes << (changes.tellp() ? ", " : "") << name << ' ' << std::round(by / step) * step;
    }
    return changes.str();
  }

  // --- The battle.

  void Hear(const Lines& lines) { told.insert(told.end(), lines.begin(), lines.end()); }
  // Counts over the whole battle so far, since `told` is only added to after the battle is
  // created.
  int Times(const char* callback) { return static_cast<int>(Named(told, callback).size()); }

  // Whatever is told is read; at a certain word the player leaves.
  void Watch(int lastWord, bool toLastBlow = false) {
    // Ends with the field, or after 6000 waits of 0.05. Running into that limit shows in Play(),
    // which then misses handleLeaveField.
    for (int frames = 0; frames < 6000 && !Times("handleLeaveField"); ++frames) {
      // Checked before the next wait, so that the caller can step in between the deciding blow and
      // the result.
      if (toLastBlow && IsLastBlowStruck()) return;
      Lines now = game.Wait(0.05);
      Hear(now);
      for (const std::string& line : now) {
        // Each such line is a word of the story that holds up the battle until it is answered.
        // With `lastWord` 2, the first gets "dialogResponse" and the second "closeField". 0 fits
        // no word, as the count is raised before it is compared.
        if (line.starts_with("handleDialog 0 0 0"))
          Hear(game.Say(++words == lastWord ? "closeField" : "dialogResponse"));
        bool isTurn = line.starts_with("handleUnitSkillBegin "),
             isChoice = line.starts_with("handlePrepareSkillOK ");
        if (!isTurn && !isChoice) continue;
        // The unit is the first number when its turn begins, but the second in
        // handlePrepareSkillOK; the bool serves as the index, 0 or 1.
        int unit = NumbersIn(line)[isChoice];
        Address attack = ClientImport::getDefaultSkill(client, unit);
        // Plays the unit's default skill, which keeps the battle going when "autoFight 0" leaves
        // the choice to the player.
        Hear(game.Choose(unit, CopyNative<SSkillData>(attack)->skill_id_, 0));
      }
    }
  }

  // Retells the battle from `told`: units come, die and are revived, and those left are counted by
  // side, own at 0 and enemies at 1. If 1, 2 and 101 have come, 101 on side 1, and 101 has died,
  // the answer is {2, 0}. The lines must be in the order in which they were told.
  std::array<int, 2> Standing() {
    std::map<int, int> sideOf;
    std::set<int> standing;
    for (const std::string& line : told) {
      bool comes = line.starts_with("handleAddUnit ");
      if (comes) sideOf[NumbersIn(line)[0]] = NumbersIn(line)[1];
      if (comes || line.starts_with("handleUnitRevive ")) standing.insert(NumbersIn(line)[0]);
      if (line.starts_with("handleUnitDead ")) standing.erase(NumbersIn(line)[0]);
    }
    std::array<int, 2> left{};
    for (int unit : standing) ++left[sideOf[unit]];
    return left;
  }
  // Who stands there in the end.
  bool WasWon() { return Standing()[0] && !Standing()[1]; }

  // An empty enemy side isn't enough, because it is also empty between two waves. So the enemies
  // that have come are counted against all that the field knows of; only when the numbers are
  // equal is this the last wave. The player's own units must have been told of before, or their
  // side looks beaten.
  bool IsLastBlowStruck() {
    // Starts with zeros, so that places without a unit aren't counted as enemies.
    std::array<int, 32> own{}, enemies{};  // those of later waves, too
    ClientImport::getFieldUnits(client, game.Player()->field_id_, own, enemies);
    auto isEnemy = [](const std::string& line) { return NumbersIn(line)[1] == 1; };
    auto hasCome = std::ranges::count_if(Named(told, "handleAddUnit"), isEnemy);
    bool isLastWave = hasCome == std::ranges::count_if(enemies, [](int enemy) { return enemy != 0; });
    return !Standing()[0] || (isLastWave && !Standing()[1]);
  }

  // Both ends are included: 1 to 6 are the player's six heroes, 101 to 106 their opponents.
  void Stun(int first, int last) {
    for (int unit = first; unit <= last; ++unit) game.Say(Str("state ", unit, " 1 99"));
  }

  // Up to the battle.
  void Arrive(const char* who, const char* heroes) {
    // Builds the account up to the moment before the battle. The order matters: the player and his
    // heroes exist before the scene needs them, and the row's date is set before the scene runs,
    // as it may depend on the day.
    const Kind& kind = GetParam();
    account = who;
    game.Say("date 2026-03-02 12:00");
    game.LogIn(account);
    for (const char* line : {"createPlayer 玄徳 1", "lessons off", "level 50", "stamina 200"}) Do(line);
    for (auto [slot, hero] : team) Do(Str("hero ", hero, ' ', heroes));
    Do(Str("date 2026-03-", kind.day < 10 ? "0" : "", kind.day, " 23:55"));
    for (const Text& line : kind.scene) Do(line);
    // Only after the scene, which may itself change line-ups, as that of "revenge" does.
    for (auto [slot, hero] : team) Do(Str("equipCard ", kind.lineUp, ' ', hero, ' ', slot));
    // Read last, so that every way can be given the save as the road has left it.
    saved = Files::Read(File());
  }
  // Depends on `account`, so it may be asked for only after Arrive() has set that.
  Text File() const { return Str(Paths::Persistent(), "/offline/", account, "%64%1.txt"); }  // on server 1

  // Each way begins where the same road has led, which is gone only once. Answers how many words were told.
  int PlayApart(Way way) {
    // Otherwise text still in the buffer would be copied by the fork and printed by both
    // processes.
    std::cout.flush();
    // The child gets a copy of the whole game in memory. What it plays leaves the parent's game as
    // Arrive() left it, so the next way finds the same beginning.
    pid_t child = fork();
    if (!child) {
      auto& failures = *testing::UnitTest::GetInstance()->current_test_info()->result();
      int before = failures.total_part_count();
      // Memory is copied by the fork, but the file on disk is shared, and an earlier way may have
      // written to it.
      Files::Write(File(), saved);
      Play(way);
      std::cout.flush();
      // Leaves at once, without destructors or the rest of the test run, which belong to the
      // parent. Checks that failed here are unknown to the parent, so only the status tells of
      // them.
      _exit(failures.total_part_count() > before ? failed : words);
    }
    int status = 0;
    // One way at a time, since all of them use the same save file. A child that crashes hasn't
    // exited normally and fails the check below.
    waitpid(child, &status, 0);
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) < failed) << names[way];
    return WEXITSTATUS(status);
  }

  // Plays the battle in one way, then compares three things: whether a result came, whether it
  // agrees with who was left standing, and what the player's record gained or lost. Here `isFilm`
  // means every decided battle, also those that are really fought.
  void Play(Way way) {
    const Kind& kind = GetParam();
    bool isFilm = kind.left == decided;
    SCOPED_TRACE(names[way]);
    if (way == FirstPlaceEmpty) Do(Str("unequipCard ", kind.lineUp, " 1"));

    // After the place is emptied and before the battle is asked for, so that what the asking costs
    // is counted.
    State before = Kept();
    told = Until("handleCreateField", kind.begin.Replace("*", Str(answered)));
    if (way == LeftAtOnce) Hear(game.Say("closeField"));
    // From 23:55 these 300 seconds reach midnight, so the battle is created on one day and fought
    // on the next.
    if (way == OverMidnight) game.Pass(300);
    game.Say(way == ByHand ? "autoFight 0" : "autoFight 1");
    bool isAtLastBlow = way == LeftAtLastBlow || way == ProgramEndsAtLastBlow;
    // The last blow needs a slower pace: at 99, a single wait could run past it and into the
    // result.
    if (way != ProgramEnds) game.Say(isAtLastBlow ? "accelerate 9" : "accelerate 99");
    Hear(game.Say("start"));
    // Stunned heroes can't strike, so the enemies win. With both sides stunned nobody falls, and
    // the rounds run out.
    if (!isFilm && (way == Lost || way == OutOfRounds)) Stun(1, 6);
    if (!isFilm && way == OutOfRounds) Stun(101, 106);
    if (way == ToTheResult) Hear(game.Say("closeField"));
    bool hasEnded = way == ProgramEnds || way == ProgramEndsAtLastBlow;
    if (way == ProgramEnds) game.Wait(0.5);
    if (isAtLastBlow) Watch(0, true);
    if (way == LeftAtLastBlow) Hear(game.Say("closeField"));
    if (hasEnded) {
      // Logging in again without closing the field stands for a program that ended and was started
      // anew.
      game.LogIn(account);
    } else {
      // Turns the way into the number of the word: LeftAtSecondWord gives 2. All others give 0 and
      // watch to the end.
      Watch(way >= LeftAtFirstWord && way <= LeftAtThirdWord ? way - LeftAtFirstWord + 1 : 0);
      EXPECT_EQ(Times("handleLeaveField"), 1);
    }

    Lines results = Named(told, "handleFieldResults");
    bool hasResult = !results.empty(), isWon = hasResult && NumbersIn(results[0])[0];
    EXPECT_LE(results.size(), 1u);
    // In these two ways too little of the fight has been told to say from it who won.
    bool isSeen = way != LeftAtOnce && way != ProgramEnds;
    if (hasResult && isSeen) {
      EXPECT_EQ(isWon, WasWon());
    }
    bool isLeft = way == ToTheResult || way == LeftAtOnce || hasEnded;
    bool isLeftAtWord = way >= LeftAtFirstWord && way <= LeftAtThirdWord;  // which may be after the victory
    if (!isLeftAtWord) {
      // A decided battle tells its result even to one who leaves, unless the program ends. Any
      // other tells none when it is left early. Leaving at the last blow isn't early: the result
      // is still expected.
      EXPECT_EQ(hasResult, isFilm ? way != ProgramEnds : !isLeft);
    }
    std::string changes = Changes(before, Kept());
    // For duels over midnight the changes aren't compared.
    bool hasNewRecord = way == OverMidnight && kind.alsoKept == &KeepDuels;
    if (isFilm && way == ProgramEnds) {
      // Nothing told which way it went, but it was decided at the beginning, so either outcome
      // must already be in the record.
      EXPECT_TRUE(changes == kind.won || changes == kind.lost) << changes;
    } else if (!hasNewRecord) {
      // At the last blow, who stands decides even if no result was told: with all enemies fallen,
      // an ended program must still bring `won`. Without result or last blow, only what leaving
      // costs may have changed.
      EXPECT_EQ(changes, hasResult || isAtLastBlow ? (hasResult ? isWon : WasWon()) ? kind.won : kind.lost
                                                   : kind.left);
    }

    // The next battle is an ordinary one. Stunned units, a left field or old results would show in
    // it as a missing or doubled first round or result.
    for (const char* line : {"requestScene 1", "requestNode 1", "autoFight 1", "accelerate 99", "start"}) {
      game.Say(line);
    }
    Lines next = game.WaitFor("handleLeaveField", 100);
    EXPECT_EQ(Named(next, "handleRoundBegin 1").size(), 1u);
    EXPECT_EQ(Named(next, "handleFieldResults 3").size(), 1u);
  }

  OfflineGame game{"first"};
  const char* account = "";
  Text saved;  // of it, before the battle
  Lines told;
  int answered = 0;  // the number in the last answer that was waited for
  int words = 0;     // told so far
};

}  // namespace

// Watched goes first and tells how many words the battle has, which decides how many of the ways
// that leave at a word make sense.
TEST_P(EveryBattle, EndsAsItWasFought) {
  bool isDecided = GetParam().left == decided;
  Arrive("strong", "level 60 star 25 rank 17");
  int words = PlayApart(Watched);
  for (int way = Watched + 1; way < ways; ++way) {
    // A decided battle has no turns to influence, so only leaving, midnight and the end of the
    // program are tried on it.
    bool isOfFilms = way == ToTheResult || way == LeftAtOnce || way >= OverMidnight;
    // With two words told, the distances 0 and 1 are below 2 and are played, and leaving at the
    // third word is skipped.
    bool isWordTold = way < LeftAtFirstWord || way > LeftAtThirdWord || way - LeftAtFirstWord < words;
    if ((!isDecided || isOfFilms) && isWordTold) PlayApart(static_cast<Way>(way));
  }
  if (!isDecided) return;
  // Stunning can't make a decided battle lost, so a second account with weaker heroes fights it.
  // As the last step it needs no process of its own.
  Arrive("weak", "level 40 rank 5");
  Play(Lost);
}
// The row's name becomes part of the test's name, so it must be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, EveryBattle, testing::ValuesIn(kinds),
                         [](auto& kind) { return std::string(kind.param.name); });

// --- On the screen: each shows what was fought and leads back to where it was asked for, also when the
// player doesn't want to see it, and the next battle finds nothing of it.

namespace {

// Goes through the same rows on the real screens, tapping buttons. Begin() starts the battle,
// Leave() or FightOn() says how it goes on, End() reads and closes the results, and IsBack()
// checks where the player has come out.
class EveryShownBattle : public Play, public testing::WithParamInterface<Kind> {
 protected:
  // What is told before it is read.
  void BeginsWith(const std::function<void()>& ask) {
    // Cleared first, or the count of the battle before would pass for the first round of this one.
    core->round_count_ = 0;
    // Asks again after each wait until the field is open, at most 60 times.
    for (double wait = 0; core->CurSubSys() != ESubSys::FIELD && wait < 60; ++wait) {
      ask();
      Wait(1);
    }
    When([&] {
      if (Shown("PlotDialog/Collider")) Tap("PlotDialog/Collider");
      return core->round_count_ > 0;
    });
    Expect("Label_CurRound", "1/*");
  }

  // Narrower than `decided`: a battle that brings something when won is really fought, and only
  // its course is fixed.
  static bool IsFilm() { return GetParam().left == decided && !*GetParam().won; }

  void Begin() {
    // Text alone would be the inherited function that reads a label.
    const ::Text& begin = GetParam().begin;
    BeginsWith([&] { IsFilm() ? WatchBattle(begin) : VornCore::HandleGMCmd(begin); });
  }

  // The battle and the clock of the screen are sped up by the same factor.
  void FightOn() {
    VornCore::HandleGMCmd("autoFight 1");
    VornCore::HandleGMCmd("accelerate 30");
    Clock::SetTimeScale(30);
  }
  void Leave() {
    Tap("Button_Pause");
    Tap("QuitBtn");
  }

  // Nobody stands behind the results, which lie below all or at the right, nor behind another.
  void SeesAllWinners() {
    // The smallest distance between two heads. At (100, 300) and (130, 340) they are 50 apart,
    // which is enough.
    constexpr float head = 40;
    bool isBelow = Shown("NormalBattleWinPanel");
    // Height is counted from the bottom. With the panel below, the whole width of 1280 is free
    // above 210; otherwise the results take the right, and heads must stay left of 520 at any
    // height.
    float right = isBelow ? 1280 : 520, low = isBelow ? 210 : 0;
    auto camera = World::FindActive("BattleCamera")->Get<Camera>();
    std::vector<Vec3> heads;
    for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
      bool isMine = VNFormationTools::GetTeamIdx(hero->GetHeroEntity()->m_teamIdx) == TEAM_IDX::MY_TEAM;
      if (!isMine || hero->GetIsDead()) continue;
      Vec3 place = camera->WorldToScreen(hero->GetHeroEntity()->GetEffectAttachPos(EffectAttachPoint::HEAD));
      EXPECT_TRUE(place.x > 0 && place.x < right && place.y > low) << place.x << " " << place.y;
      for (const Vec3& other : heads) EXPECT_GT(std::hypot(place.x - other.x, place.y - other.y), head);
      heads.push_back(place);
    }
    // Without this, a battle in which no living hero was found would pass unchecked.
    EXPECT_FALSE(heads.empty());
  }

  // What all have dealt is told with the result, however much of it was seen.
  int End() {
    // Words of the story may still come before the results and would hold them up, so they are
    // tapped away while waiting.
    When(
        [&] {
          if (Shown("PlotDialog/Collider")) Tap("PlotDialog/Collider");
          return Shown("Btn_Continue");
        },
        900);
    Wait(4);
    Picture(Str(GetParam().name));
    if (Shown("Sprite_Rays")) SeesAllWinners();
    EXPECT_FALSE(Situation().Contains("+0")) << "nobody is told that he gained nothing";
    bool namesWinner = !Text("Label_Hint").IsNone() && IsFilm();
    if (namesWinner) {
      EXPECT_TRUE(Text("Label_Hint").Contains("の勝ち"));
    }
    // News that may lie over the results has to be closed before the button below can be tapped.
    for (const char* news : {"Button_Confirm", "RankNoUpDialog/Btn_CloseBg"}) {
      if (Shown(news)) Tap(news);
      Wait(0.5);
    }
    int damage = 0;
    // Summed while the results are still open, before the tap that leaves them.
    for (auto unit : core->damage_show_infos_->client_units_damages_.Values()) damage += unit->damage_;
    Tap("Btn_Continue");
    if (Shown("ShopOpenDialog/Btn_Close")) Tap("ShopOpenDialog/Btn_Close");
    return damage;
  }

  // First waits until the field is left, and only then compares the screen.
  void IsBack() {
    When([&] { return core->CurSubSys() != ESubSys::FIELD; });
    EXPECT_EQ(core->CurSubSys(), GetParam().from);
    Gone("LoadingSystem");
  }
};

}  // namespace

// Leaves the battle first, then asks for it a second time and sees it through, except where a
// decided battle was really fought and its one attempt is used up. Last comes an ordinary battle,
// which must look untouched.
TEST_P(EveryShownBattle, LeadsBack) {
  const Kind& kind = GetParam();
  bool isDecided = kind.left == decided;
  for (const char* line : {"level 50", "stamina 200"}) Do(line);
  for (auto [slot, hero] : team) Do(Str("hero ", hero, " level 60 star 25 rank 17"));
  Do(Str("date 2026-03-", kind.day < 10 ? "0" : "", kind.day, " 12:00"));
  for (const ::Text& line : kind.scene) Do(line);
  for (auto [slot, hero] : team) Do(Str("equipCard ", kind.lineUp, ' ', hero, ' ', slot));
  // The scene of a film may fight the battle itself, and the screen follows it there; its results
  // must be closed before another screen can be opened.
  if (core->CurSubSys() == ESubSys::FIELD) End();  // what a film shows was fought before
  Open(kind.from);

  Begin();
  Leave();
  // Leaving a battle that is still open has to be confirmed; a decided one goes straight to its
  // results.
  if (!isDecided) Tap("TextDialogOfPublic/Btn_Right");
  int damage = isDecided ? End() : 0;
  IsBack();
  if (!isDecided || IsFilm()) {
    Begin();
    FightOn();
    int dealt = End();
    EXPECT_GT(dealt, 0);
    if (isDecided) {
      // Both showings are of the same fight, so leaving early and watching to the end must give
      // the same sum.
      EXPECT_EQ(dealt, damage);
    }
    IsBack();
  }

  Do("requestScene 1");
  BeginsWith([] { VornCore::HandleGMCmd("requestNode 1"); });
  // No automatic fight was asked for here, so the buttons for the skills must appear, unlocked and
  // without old results.
  Until("Panel_SkillBtns");
  EXPECT_FALSE(Shown("Sprite_Lock"));
  EXPECT_FALSE(Shown("Btn_Continue"));
}

// Rows that lead there by a journey of their own have no screen to return to and are left out.
INSTANTIATE_TEST_SUITE_P(All, EveryShownBattle, testing::ValuesIn([] {
                           std::vector<Kind> shown;
                           std::ranges::copy_if(kinds, std::back_inserter(shown),
                                                [](auto& kind) { return kind.from != byJourney; });
                           return shown;
                         }()),
                         [](auto& kind) { return std::string(kind.param.name); });
