// Lets a simple player play the offline game, a quarter of an hour a day, by the game's own rules and
// commands:
//
//   days [DAYS] [untrained]
//   days chances
//   days bets
//
// It tells day by day how fast one rises, how strong one is beside par, how much one could raise that day,
// what coins and stones are left, how long battles last at the first speed, and which fights were lost.
// Whoever fills a table of the offline game sees here what comes of it.
//
// Each battle that is won is also fought with shields behind and healers in front: every third should be lost
// that way. Another player trains nobody, and should be stopped before the end of the third chapter.
//
// With "chances" nobody lives through any days: it tells how often somebody at par wins each stage on the day
// on which it opens, whichever heroes he has, and how often with 15 of 100 less strength. Where that is
// hardly ever, all are stopped. Named enemies should get to use a skill of their own before they fall, and
// what the field brings should come while the battle lasts.
//
// With "bets" the others fight thousands of tournaments: it writes the rows of the offline game's table
// "bets", by which whoever bets gets back a little less than he pays.
//
// The player fights with the six heroes of the first day, automatically and in a line-up that never changes.
// What it doesn't play itself (all modes beside the campaign) comes as the income that they bring; it is
// spent on all ways to grow, but for clothes, wings, outfits and unique skills, whose growth is taken from a
// table.
#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <map>

#include "abi/BattleEnums.h"
#include "abi/ClientEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

extern "C" void setGetTimeAgent(void* function);
extern "C" void setReadFileAgent(void* function);
extern "C" void setHandleException(void* function);

namespace {

constexpr int client = 1;
constexpr double secondsOfDay = 86400;
double now = 820'540'800;  // seconds since 2000: the evening of the 1st of January 2026

// --- What the library asks of its client.

double TellTime() {
  return now;
}
int ReadFile(const char* path, Address into, int size) {
  std::ifstream file(path, std::ios::binary);
  std::string text{std::istreambuf_iterator<char>(file), {}};
  if (!file || static_cast<int>(text.size()) > size) return -1;
  text.copy(reinterpret_cast<char*>(into), text.size());
  return static_cast<int>(text.size());
}
void Complain(const char* what) {
  std::fprintf(stderr, "%s\n", what);
}

void Do(const Text& command) {
  handleTextInput(client, command.CStr());
}
void Wait(double seconds) {
  now += seconds;
  gameWorkUpdate(client, static_cast<float>(seconds));
}
Game& Played() {
  return *Game::Find(client);
}

// --- What all modes beside the campaign bring in a day, from a level on.

struct Income {
  int level;
  Good (*daily)(int level);
};
Good Thing(int kind, double count) {
  return {kind, 0, count};
}
Good Item(int sid, double count) {
  return {ERewardType_Item, sid, count};
}
const Income incomes[] = {
    {1, [](int) { return Thing(ERewardType_Money, 700); }},
    {1, [](int) { return Thing(ERewardType_PlayPoint, 140); }},  // meals and friends
    {2, [](int level) { return Item(30013, (3000 + 250 * level) * 0.6 / 100); }},
    {9, [](int level) { return Item(30031, 6 + level / 6.0); }},
    {16, [](int level) { return Thing(ERewardType_Coin, 50'000 + 2500 * level); }},
    {20, [](int level) { return Thing(ERewardType_Soul, 60 + 4 * level); }},
    {30, [](int) { return Item(30032, 5); }},
    // Gifts for the generals, boxes of runes, fragments and food of pets, what the artifact and the souls
    // take.
    {23, [](int) { return Item(30401, 3); }},
    {23, [](int) { return Item(30402, 2); }},
    {26, [](int level) { return Item(level < 32   ? 30211
                                     : level < 44 ? 30212
                                                  : 30213,
                                     3); }},
    {30, [](int) { return Item(33001, 6); }},
    {30, [](int) { return Item(30056, 3); }},
    {34, [](int) { return Item(30601, 4); }},
    {34, [](int) { return Item(30602, 1); }},
    {37, [](int level) { return Item(30501, level < 40 ? 2 : 4); }},
    {37, [](int level) { return Item(30502, level < 40 ? 2 : 4); }},
    {37, [](int) { return Item(30505, 2); }},
    {37, [](int) { return Item(30503, 1); }},
    {48, [](int) { return Item(30504, 1); }},
};
constexpr int thingsForRanks = 8;  // a day, of the kind that is needed
const std::map<int, int> fragments = {{1, 0}, {14, 15}, {18, 25}, {28, 40}};  // a day

// By which share of the basis the ways that this player leaves out have made heroes stronger.
const std::map<int, double> growth = {{1, 0}, {20, 0.01}, {30, 0.04}, {40, 0.08}, {50, 0.17}, {60, 0.24}};
bool growsOtherwise = true;

Growth others([](Game& game, const Hero&, const Figures& basis, Figures& gained) {
  if (!growsOtherwise) return;
  int level = game.Player()->player_level_;
  auto above = growth.upper_bound(level), below = std::prev(above);
  double share = below->second;
  if (above != growth.end()) {
    share += (above->second - share) * (level - below->first) / (above->first - below->first);
  }
  for (Property property : {HpMax, Attack, Magic, Defence, MagicDefence})
    gained[property] += share * basis[property];
});

// --- The player.

constexpr int sweepingLevel = 10;
constexpr double minutesOfFighting = 8, minutesOnFirstDay = 30;
constexpr int refiningStone = 30031, awakeningStone = 30032;

class SimplePlayer {
 public:
  explicit SimplePlayer(bool trains) : m_trains(trains) {
    tloginPlayer(client, "", "", EClientMode_Online, 1);
    Do("requestUserData");
    Do("createPlayer 試しの君主 1");
  }

  void PlayDay(int day) {
    m_day = day;
    FillTeam();
    Collect(day);
    double seconds = 60 * (day == 1 ? minutesOnFirstDay : minutesOfFighting);
    m_fought = m_won = m_draws = 0;
    m_spent = 0;
    m_battles = m_bossBattles = {};
    m_lost.clear();
    int before = Steps();
    while (seconds > 0) {
      Collect(0);
      Grow();
      double used = FightNext();
      if (!used) break;
      seconds -= used;
    }
    Sweep();
    Collect(0);
    Grow();
    SpendCoins();
    Grow();
    m_raised = Steps() - before;
  }

  void Tell(int day) {
    Game& game = Played();
    int level = game.Player()->player_level_, star = 0, rank = 0, heroLevel = 0;
    double power = PowerOfTeam(game) / 6.0;
    for (int sid : m_team) {
      Ref<Hero> hero = FindHero(game, sid);
      star += hero->star;
      rank += hero->rank;
      heroLevel += hero->level;
    }
    m_idle += power < 1.0005 * m_powers[(day + 6) % 7];
    double& lastWeek = m_powers[day % 7];
    double gained = lastWeek ? 100 * (power / lastWeek - 1) : 0;
    lastWeek = power;
    std::printf(
        "day %3d  level %2d  power %6.0f (%+5.1f%% in a week, par x %.2f)  heroes %4.1f  stars %4.1f  rank "
        "%4.1f  stage %d"
        "  raised %3d  coins %8.0f (%7.0f in shops, %2d x 10 draws)  stones %3d, %3d  seconds %3.0f, boss "
        "%3.0f  "
        "won %d of %d",
        day, level, power, gained, power / ParAt(level)->power, heroLevel / 6.0, star / 6.0, rank / 6.0,
        m_last, m_raised, static_cast<double>(game.Player()->coin_), m_spent, m_draws,
        ItemCount(game, refiningStone), ItemCount(game, awakeningStone), m_battles.Average(),
        m_bossBattles.Average(), m_won, m_fought);
    for (int stage : m_lost) std::printf("  lost %d", stage);
    std::printf("\n");
  }
  void TellAll() {
    std::printf("of %d stages won, %d are lost in the wrong line-up, %d took longer than a day\n", m_wonEver,
                m_lostMisplaced, m_slow);
    constexpr int many = 60;
    std::printf("on %d days nothing was gained\nleft: %.0f souls, and in the bag", m_idle,
                static_cast<double>(Played().Player()->soul_));
    for (const Ref<SItemData>& item : items.GetAll()) {
      int count = ItemCount(Played(), item->item_sid_);
      if (count >= many) std::printf("  %d of %d", count, int{item->item_sid_});
    }
    std::printf("\n");
  }

 private:
  // The first six heroes that one gets fight.
  void FillTeam() {
    std::vector<int> taken;
    m_team.clear();
    for (const Ref<Post>& post : PostsOf(Played(), EArmyForm_Normal)) {
      m_team.push_back(post->hero);
      taken.push_back(post->slot);
    }
    for (const Ref<Hero>& hero : Played().Of<Army>()->heroes) {
      if (m_team.size() == 6) return;
      if (!hero->star || std::count(m_team.begin(), m_team.end(), hero->sid)) continue;
      taken.push_back(SlotFor(*heroes.Get(hero->sid), taken));
      m_team.push_back(hero->sid);
      Do(Str("equipCard ", int{EArmyForm_Normal}, " ", hero->sid, " ", taken.back()));
    }
  }

  // A new day's income, and whatever waits.
  void Collect(int day) {
    Game& game = Played();
    int level = game.Player()->player_level_;
    if (day > 1) {
      for (const Income& income : incomes) {
        if (level >= income.level) Give(game, income.daily(level));
      }
      int each = std::prev(fragments.upper_bound(level))->second / 6;
      for (int sid : m_team) {
        int fragment = heroes.Get(sid)->fragment_id_;
        if (fragment && each) Give(game, Item(fragment, each));
      }
      GiveThingsForRanks();
    }
    for (int tab : {1, 2, 3}) Do(Str("autoUpdateQuest ", tab));
    for (int box : {1001, 1002, 1003}) Do(Str("getActPointReward ", box));
    for (int type : {0, 1}) Do(Str("autoGetFieldReward ", type));
    if (day) {
      for (int i = 0; i < 5; ++i) Do("buyCoin 0");
      if (day > 1) Do("buyPlayerPoint");
    }
  }

  void GiveThingsForRanks() {
    Game& game = Played();
    for (int i = 0; i < thingsForRanks; ++i) {
      Ref<Hero> hero = FindHero(game, m_team[i % m_team.size()]);
      Ref<SOfficialRankData> need = ranks.Get(hero->rank);
      for (int slot = 0; need && slot < 6; ++slot) {
        int item = need->equip_items_[slot];
        if (hero->worn[slot] || ItemCount(game, item) >= need->equip_item_nums_[slot]) continue;
        Give(game, Item(item, 1));
        break;
      }
    }
  }

  // --- Growing: level, rank, stars and equipment evenly, then skills.

  void Grow() {
    Game& game = Played();
    FillTeam();
    if (!m_trains) return;
    for (int sid : m_team) {
      Ref<Hero> hero = FindHero(game, sid);
      for (int pill : {30016, 30015, 30014, 30013}) Feed(*hero, pill);
      for (int rank = 0; rank != hero->rank;) {
        rank = hero->rank;
        Do(Str("equipAllItems ", sid));
        Do(Str("cardOfficialRankUp ", sid));
      }
      Do(Str("cardStarUp ", sid));
    }
    for (int sid : m_team) {
      Do(Str("equipStrengthenBreakAll ", sid, " 6 0 0 1 0 2 0 3 0 4 0 5 0"));
      Do(Str("equipStrengthenAll ", sid, " 4 0 0 1 0 2 0 3 0"));
      for (int slot : {4, 5}) {
        int food = slot == 4 ? 30033 : 30034;
        if (int count = ItemCount(game, food))
          Do(Str("equipFeedExp ", sid, " ", slot, " 0 0 1 ", food, " ", count));
      }
    }
    for (int sid : m_team) {
      for (int slot = 0; slot < 4; ++slot) Do(Str("skillLevelUp ", sid, " ", slot));
    }
  }

  void Feed(Hero& hero, int pill) {
    Game& game = Played();
    while (ItemCount(game, pill) && ExperienceLeft(game, hero) > 0) {
      int level = hero.level;
      double exp = hero.exp;
      Do(Str("useItem ", pill, " 1 1 ", hero.sid));
      if (level == hero.level && exp == hero.exp) return;
    }
  }

  // --- What the other modes bring goes into runes, pets, generals, the artifact and the war souls.

  void GrowOtherwise() {
    for (int sid : m_team) Do(Str("useGeneralItem ", sid, " 0"));
    WearRunes();
    RaisePets();
    Do("handleWeaponMsg 0 10");
    Do("handleWeaponMsg 1 0");
    for (int soul = 1001; soul <= 1006; ++soul) {
      Do(Str("activeOneWarSoul ", soul));
      for (const char* step : {"strengthenBreakWarSoul ", "starUpBreakOfWarSoul ", "awakenOfWarSoul "})
        Do(Str(step, soul));
      Do(Str("strengthenWarSoul ", soul, " 10"));
      Do(Str("starUpOfWarSoul ", soul, " 1 0 0"));
    }
  }

  void WearRunes() {
    constexpr int boxes[] = {30214, 30213, 30212, 30211}, slots = 6, roundsOfDay = 5;
    constexpr double keptBack = 50'000;
    for (int box : boxes) {
      if (int count = ItemCount(Played(), box)) Do(Str("useItem ", box, " ", count));
    }
    for (int sid : m_team) {
      if (m_day % 7 == 0) Do(Str("unEquipAutoRune ", sid));  // for better ones
    }
    for (int sid : m_team) Do(Str("equipAutoRune ", sid));
    for (int i = 0; i < roundsOfDay * slots; ++i) {
      for (int sid : m_team) {
        if (Played().Player()->coin_ > keptBack) Do(Str("strengthenRune ", sid * 10 + i % slots, " 0 0"));
      }
    }
  }

  // One for each hero.
  void RaisePets() {
    constexpr int tiger = 2001, food = 30056;
    Do(Str("activePet ", tiger, " 1"));
    for (int pet = 1; pet <= std::ssize(m_team); ++pet) {
      Do(Str("petCombineCard ", m_team[pet - 1], " ", pet, " 0"));
      Do(Str("petStarUp ", pet));
      Do(Str("petAwakenRankUp ", pet));
      if (m_day % std::ssize(m_team) == pet - 1) {
        Do(Str("useItem ", food, " ", ItemCount(Played(), food), " 1 ", pet));
      }
    }
  }

  // All levels, ranks, stars, skills and pieces of the six, and the star chart.
  int Steps() {
    int steps = getCurStarImageNum(client);
    for (int sid : m_team) {
      Ref<Hero> hero = FindHero(Played(), sid);
      steps += hero->level + hero->rank + hero->star;
      for (int skill : hero->skills) steps += skill;
      for (const Ref<Piece>& piece : hero->pieces) steps += piece->level + piece->star;
    }
    return steps;
  }

  // What is left in the evening: the star chart, stars for equipment, what the common shop has for the six,
  // and draws.
  void SpendCoins() {
    constexpr double keptBack = 100'000, priceOfTen = 90'000;
    if (!m_trains) return;
    auto player = Played().Player();
    Do("playerImageActive 0");
    for (int sid : m_team) {
      for (int slot = 0; slot < 6; ++slot) Do(Str("equipAwaken ", sid, " ", slot));
    }
    BuyForCoins();
    Grow();
    GrowOtherwise();
    while (player->coin_ > keptBack + priceOfTen) {
      auto coins = player->coin_;
      Do("lotteryCoinCard 10");
      if (player->coin_ == coins) return;  // no more today
      ++m_draws;
    }
  }

  // Stones for breaks, things for ranks, fragments for stars.
  void BuyForCoins() {
    constexpr int lastOfShop = 99, anyFragment = 30020, enoughStones = 60;
    Game& game = Played();
    for (int guid = 1; guid <= lastOfShop; ++guid) {
      auto good = CopyNative<SShopItem>(getShopItemData(guid));
      if (!good) continue;
      int item = good->item_id_;
      bool isWanted = item == anyFragment || CountMissing(item) > 0 ||
                      (item == refiningStone && ItemCount(game, item) < enoughStones);
      auto coins = static_cast<double>(game.Player()->coin_);
      if (isWanted) Do(Str("buy_shop_item 0 ", guid));
      m_spent += coins - static_cast<double>(game.Player()->coin_);
    }
    Ref<Hero> poorest = nullptr;
    for (int sid : m_team) {
      Ref<Hero> hero = FindHero(game, sid);
      if (heroes.Get(sid)->fragment_id_ && (!poorest || hero->star < poorest->star)) poorest = hero;
    }
    int fragments = ItemCount(game, anyFragment);
    if (poorest && fragments) Do(Str("changeCardFragment ", poorest->sid, " ", fragments));
  }

  // --- Fighting: the next normal stage that is open, else the next elite one. The seconds that it took.

  bool IsOpen(const StageRow& stage) {
    return checkNodeField(client, stage.scene_data_id_, stage.scene_node_id_) == EFieldOpenState_CanAttack;
  }
  int StarsOf(const StageRow& stage) {
    std::uint8_t stars = 0, tries = 0;
    getUserFieldInfo(client, stage.field_id_, stars, tries);
    return stars;
  }

  double FightNext() {
    for (int type : {ESceneType_Normal, ESceneType_Hard}) {
      for (const Ref<StageRow>& stage : stages.GetAll()) {
        bool isNew = stage->field_type_ == type && !StarsOf(*stage) && IsOpen(*stage);
        if (isNew && m_lost.size() < 3 && std::count(m_lost.begin(), m_lost.end(), stage->field_id_) < 2)
          return Fight(*stage);
      }
    }
    return 0;
  }

  double Fight(const StageRow& stage) {
    int level = Played().Player()->player_level_;
    constexpr double firstSpeed = 1.2;
    double speed = level >= 12 ? 2 : level >= 3 ? 1.5 : firstSpeed;
    Do(Str("requestScene ", scenes.Get(stage.scene_data_id_)->sceneName_));
    Do(Str("requestNode ", stage.scene_node_id_));
    bool isLostMisplaced = !WinsMisplaced();
    Do("start");
    Do("autoFight 1");
    Do(Str("accelerate ", speed));
    double begin = now;
    while (IsFighting(Played())) {
      Do("unlockAddUnit");  // shown at once
      Do("dialogResponse");
      Wait(0.5);
    }
    (stage.boss_flag_ ? m_bossBattles : m_battles).Add((now - begin) * speed / firstSpeed);
    ++m_fought;
    if (StarsOf(stage)) {
      ++m_won;
      m_lostMisplaced += isLostMisplaced;
      ++m_wonEver;
      m_slow += m_day - m_tried.try_emplace(stage.field_id_, m_day).first->second > 1;
      if (stage.field_type_ == ESceneType_Normal) m_last = stage.field_id_;
    } else {
      m_lost.push_back(stage.field_id_);
      m_tried.try_emplace(stage.field_id_, m_day);
    }
    return now - begin + 5;
  }

  // Shields behind, healers in front: the battle that is about to begin.
  static bool WinsMisplaced() {
    FightPlan plan = PlanOf(Played());
    std::stable_sort(plan.own.begin(), plan.own.end(), [](const Fighter& a, const Fighter& b) {
      return heroes.Get(a.hero)->attack_type_ > heroes.Get(b.hero)->attack_type_;
    });
    for (std::size_t i = 0; i < plan.own.size(); ++i) plan.own[i].slot = lineUpSlots[i];
    plan.luck = 1;
    return ::Fight(plan).Play();
  }

  // What stamina is left goes into elite stages, then into the normal ones that drop what the ranks need.
  void Sweep() {
    if (Played().Player()->player_level_ < sweepingLevel) return;
    for (int type : {ESceneType_Hard, ESceneType_Normal}) {
      while (Ref<StageRow> stage = BestToSweep(type)) {
        Do(Str("requestScene ", scenes.Get(stage->scene_data_id_)->sceneName_));
        Do(Str("mopUpNode ", stage->scene_node_id_, " 1"));
      }
    }
  }

  Ref<StageRow> BestToSweep(int type) {
    Ref<StageRow> best = nullptr;
    int most = -1;
    for (const Ref<StageRow>& stage : stages.GetAll()) {
      if (stage->field_type_ != type || StarsOf(*stage) < 3 || !IsOpen(*stage)) continue;
      int needed = 0;
      for (int item : stage->reward_hint_) needed += CountMissing(item);
      if (needed < most) continue;
      most = needed;
      best = stage;
    }
    return best;
  }

  // How many of an item the six still need for their ranks.
  int CountMissing(int item) {
    int missing = 0;
    for (int sid : m_team) {
      Ref<Hero> hero = FindHero(Played(), sid);
      Ref<SOfficialRankData> need = ranks.Get(hero->rank);
      for (int slot = 0; need && slot < 6; ++slot) {
        if (need->equip_items_[slot] == item && !hero->worn[slot]) missing += need->equip_item_nums_[slot];
      }
    }
    return std::max(0, missing - ItemCount(Played(), item));
  }

  struct Times {
    double sum = 0;
    int count = 0;
    void Add(double seconds) { sum += seconds, ++count; }
    double Average() const { return count ? sum / count : 0; }
  };

  bool m_trains;
  Times m_battles, m_bossBattles;
  std::vector<int> m_team, m_lost;
  int m_fought = 0, m_won = 0, m_last = 0, m_raised = 0;
  std::array<double, 7> m_powers{};  // of the last week
  int m_idle = 0;                    // days that brought no strength
  int m_draws = 0;                   // ten at a time, for coins
  int m_wonEver = 0, m_lostMisplaced = 0, m_slow = 0;
  int m_day = 0;
  std::map<int, int> m_tried;  // on which day each stage was fought first
  double m_spent = 0;          // coins
};

// A stage as a hundred others see it, with heroes of their own, who have this share of the strength that the
// player should have.
struct Trial {
  int won = 0, rounds = 0;
  int ordeals = 0;              // how often the field brought what it has
  int heroes = 0, casting = 0;  // named enemies, and those of them who got to use a skill of their own
};

Trial Try(const StageRow& stage, double share = 1) {
  constexpr int teams = 100;
  Trial trial;
  for (int i = 0; i < teams; ++i) {
    Ref<Person> person = People()[companions + 2 * i];
    BattlePlan plan;
    SetEnemies(plan, stage);
    plan.ordeal = {stage.ordeal[0], stage.ordeal[1], stage.ordeal[2]};
    plan.luck = i + 1;
    plan.own = FightersOf(Played(), *person);
    for (int place = 0; place < std::ssize(plan.own); ++place)
      SetPower(plan.own[place], share * 6 * ParAt(stage.enemy_level)->power * PartOf(*person, place));
    auto isNamed = [](const Fighter& fighter) {
      return fighter.isBoss || heroes.Get(fighter.hero)->monster_type_;
    };
    trial.heroes += static_cast<int>(std::ranges::count_if(plan.enemies, isNamed));
    for (const auto& wave : plan.reinforcements)
      trial.heroes += static_cast<int>(std::ranges::count_if(wave, isNamed));
    Fight fight(plan);
    trial.won += fight.Play();
    trial.rounds += fight.Round();
    trial.ordeals += stage.ordeal[0] && fight.Round() >= stage.ordeal[1];
    for (const Unit* unit : fight.Units())
      trial.casting += unit->side == enemySide && isNamed(unit->fighter) && !unit->cooldowns.empty();
  }
  return trial;
}

void TellChances() {
  constexpr double weaker = 0.85;
  for (int level = 1; level <= HighestLevel(); ++level) {
    Do(Str("level ", level));
    for (const Ref<StageRow>& stage : stages.GetAll()) {
      if (stage->enemy_level != level || !stage->share) continue;
      Trial trial = Try(*stage);
      std::printf("level %2d  stage %6d  won by %3d of 100, by %3d when weaker, in %4.1f rounds", level,
                  int{stage->field_id_}, trial.won, Try(*stage, weaker).won, trial.rounds / 100.0);
      if (trial.heroes) std::printf(", heroes cast in %3d", 100 * trial.casting / trial.heroes);
      if (stage->ordeal[0]) std::printf(", the field's state comes in %3d", trial.ordeals);
      std::printf("  %s\n", stage->fieldName_.CStr());
    }
  }
}

constexpr int tournaments = 5000;
using Wins = std::map<std::int64_t, int>;

// Who wins the tournament while the player is at that level, and how often.
const Wins& WinsAt(int level) {
  constexpr double signUp = 826'459'200, untilTheEnd = 6.5 * secondsOfDay;
  static std::map<int, Wins> known;
  auto [at, isNew] = known.try_emplace(level);
  Wins& wins = at->second;
  if (!isNew) return wins;
  Do(Str("level ", level));
  for (int i = 0; i < tournaments; ++i) {
    now = signUp;
    Played().LetDayComeAgain();
    CopyFields(*New<Tournament>(), *Played().Of<Tournament>());
    TournamentNow(Played());
    now += untilTheEnd;
    ++wins[TournamentNow(Played())->entrants[0]->id];
  }
  return wins;
}

// Who bets may rise by two levels until it begins, so that he meets others.
void TellBets(int level) {
  constexpr double paidBack = 0.85;
  int last = std::min(level + 2, HighestLevel());
  Wins wins;
  for (int met = level; met <= last; ++met) {
    for (auto [id, count] : WinsAt(met)) wins[id] += count;
  }
  int held = tournaments * (last - level + 1);
  std::vector<std::pair<int, std::int64_t>> likeliest;
  for (auto [id, count] : wins) likeliest.emplace_back(-count, id);
  std::sort(likeliest.begin(), likeliest.end());
  std::string people, odds;
  for (int i = 0; i < best; ++i) {
    people += " " + std::to_string(likeliest[i].second);
    odds += " " + std::to_string(std::lround(10 * paidBack * held / -likeliest[i].first) * 10);
  }
  std::printf("%d |%s |%s\n", level, people.c_str(), odds.c_str());
}

}  // namespace

int main(int count, char** arguments) {
  int days = count > 1 ? std::atoi(arguments[1]) : 30;
  std::string_view habit = count > 1 ? arguments[count - 1] : "";
  setGetTimeAgent(reinterpret_cast<void*>(&TellTime));
  setReadFileAgent(reinterpret_cast<void*>(&ReadFile));
  setHandleException(reinterpret_cast<void*>(&Complain));
  std::string home = arguments[0];
  home = home.substr(0, home.rfind('/') + 1);
  initGameWork((home + "content/sharedata/").c_str(), "/tmp/", "");
  createGameClient(client);
  growsOtherwise = habit != "untrained";
  SimplePlayer player(growsOtherwise);
  if (habit == "chances") return TellChances(), 0;
  if (habit == "bets") {
    for (int level : {20, 30}) TellBets(level);
    for (int level = 38; level <= HighestLevel(); ++level) TellBets(level);  // one can bet
    return 0;
  }
  for (int day = 1; day <= days; ++day) {
    player.PlayDay(day);
    player.Tell(day);
    now += secondsOfDay - std::fmod(now, secondsOfDay) + 18 * 3600;
    Wait(1);
  }
  player.TellAll();
}
