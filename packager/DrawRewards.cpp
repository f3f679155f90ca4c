/*
 * Lists what can be drawn as CSV, one row for each reward in each list. RewardList does all its
 * work in the constructor: it reads the tables, filters and sorts the heroes, then adds rows block
 * by block. The order of these blocks decides the ids, since Add numbers the rows as they come. A
 * table whose file doesn't exist counts as empty.
 */
#include "packager/DrawRewards.h"

#include <map>
#include <set>
#include <vector>

#include "engine/base/List.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"

namespace {

// A line of a table by the names of its columns.
class Row {
 public:
  Row(const std::vector<Text>& names, const List<Text>& cells) {
    // Cells belong to names by position. Cells beyond the last name are dropped, and columns
    // without a cell read as empty text or 0.
    for (int i = 0; i < std::min(static_cast<int>(names.size()), cells.Count()); ++i)
      m_cells[names[i].String()] = cells[i].Trim();
  }
  Text operator[](const char* column) const {
    auto at = m_cells.find(column);
    return at == m_cells.end() ? Text("") : at->second;
  }
  int Int(const char* column) const { return ParseInt32((*this)[column]).value_or(0); }

 private:
  std::map<std::string, Text> m_cells;
};

std::vector<Row> ReadTable(const Text& folder, const char* table) {
  std::vector<Row> rows;
  std::vector<Text> names;
  Text file = Str(folder, "/", table, ".txt");
  if (!Files::Exists(file)) return rows;
  for (const Text& line : Files::ReadLines(file)) {
    if (line.Trim().IsEmpty() || line.StartsWith("#")) continue;
    List<Text> cells = line.Split("|");
    // The first line that is neither blank nor a comment names the columns; the later ones are
    // rows.
    if (!names.empty()) {
      rows.emplace_back(names, cells);
      continue;
    }
    for (const Text& name : cells) names.push_back(name.Trim());
  }
  return rows;
}

// The lists of the client, and the draws of the game behind them.
enum Shown { Coins = 1, Money, SilverChest, GoldChest, SoulBox, GreatHeroes, HeroOfDay };
// GreatHeroes and HeroOfDay are missing here: the constructor fills the first with the things of
// "Money", and the second with heroes alone.
constexpr std::pair<const char*, Shown> draws[] = {{"Coins", Coins},
                                                   {"Money", Money},
                                                   {"SilverChest", SilverChest},
                                                   {"GoldChest", GoldChest},
                                                   {"SoulBox", SoulBox}};
constexpr int godLottery = 63101, mostStarsForCoins = 2;

class RewardList {
 public:
  explicit RewardList(const Text& folder)
      : m_heroes(ReadTable(folder, "heroes")),
        m_things(ReadTable(folder, "draws")),
        m_kingdoms(ReadTable(folder, "soul-box")) {
    // This holds for all lists: HeroOf doesn't find a hero that is taken out here.
    std::erase_if(m_heroes,
                  [](const Row& hero) { return !hero.Int("show_flag_") || !hero.Int("fragment_id_"); });
    // Most stars first. The sort is stable, so heroes with equally many keep the order of their
    // table, and the ids stay the same for the same tables.
    std::stable_sort(m_heroes.begin(), m_heroes.end(), [](const Row& one, const Row& other) {
      return one.Int("init_star_") > other.Int("init_star_");
    });
    for (const Row& hero : m_heroes) {
      AddHero(hero, Money);
      // A hero of 2 stars is in both lists, one of 3 only in Money.
      if (hero.Int("init_star_") <= mostStarsForCoins) AddHero(hero, Coins);
    }
    for (auto [name, list] : draws) {
      // The things of the soul box need an activity, so they are added further below.
      if (list != SoulBox) AddThings(name, list);
    }
    for (const Row& hero : m_heroes) {
      AddFragments(hero, Money);
      if (hero.Int("init_star_") <= mostStarsForCoins) AddFragments(hero, Coins);
    }
    // Several kingdoms may share an activity; the set has its things listed once, in ascending
    // order of activities.
    std::set<int> boxes;
    for (const Row& kingdom : m_kingdoms) {
      int activity = kingdom.Int("activity");
      for (const Row& hero : m_heroes) {
        if (hero.Int("force_type_") == kingdom.Int("force")) AddHero(hero, SoulBox, activity);
      }
      boxes.insert(activity);
    }
    for (int activity : boxes) AddThings("SoulBox", SoulBox, activity);
    for (const Row& kingdom : m_kingdoms) {
      for (const Row& hero : m_heroes) {
        // The level stands before the activity among the parameters, so the 1 has to be written
        // out.
        if (hero.Int("force_type_") == kingdom.Int("force"))
          AddFragments(hero, SoulBox, 1, kingdom.Int("activity"));
      }
    }
    for (const Row& great : ReadTable(folder, "god-card-heroes")) {
      AddHero(HeroOf(great.Int("card_id_")), GreatHeroes, great.Int("guid_"));
      AddFragments(HeroOf(great.Int("card_id_")), GreatHeroes, 1, great.Int("guid_"));
      // The last row's number stays and becomes the activity of the things below; without rows it
      // is 0.
      m_great = great.Int("guid_");
    }
    AddThings("Money", GreatHeroes, m_great);
    for (const Row& day : ReadTable(folder, "day-heroes"))
      AddHero(HeroOf(day.Int("hero")), HeroOfDay, godLottery);
  }

  const std::string& Csv() const { return m_csv; }

 private:
  const Row& HeroOf(int sid) const {
    for (const Row& hero : m_heroes) {
      if (hero.Int("card_sid_") == sid) return hero;
    }
    // Leaving the hero out would make an incomplete list, so the whole listing stops instead.
    Throw(Str("no hero ", sid, " to be drawn").String());
  }

  void Add(const char* type, int id, Shown list, const Text& rare, int level, int activity,
           int lastLevel = 0) {
    // The order is that of the header in m_csv. Nothing is quoted, as the texts passed in are
    // fixed and without commas. If a hero with sid 12 and 4 stars comes first in Money, the row is
    // "1,ERewardType_Card,12,2,1,1,0,0".
    m_csv += Str(++m_rows, ",", type, ",", id, ",", static_cast<int>(list), ",", rare, ",", level, ",",
                 activity, ",", lastLevel, "\n")
                 .View();
  }
  static Text Rarity(const Row& hero) {
    int stars = hero.Int("init_star_");
    // Any other number of stars, 5 included, leaves the column empty.
    return stars == 4 ? "1" : stars == 3 ? "2" : "";
  }
  void AddHero(const Row& hero, Shown list, int activity = 0) {
    Add("ERewardType_Card", hero.Int("card_sid_"), list, Rarity(hero), 1, activity);
  }
  void AddFragments(const Row& hero, Shown list, int level = 1, int activity = 0) {
    Add("ERewardType_Item", hero.Int("fragment_id_"), list, Rarity(hero), level, activity);
  }

  // A row with stars stands for the fragments of every hero who has exactly that many; a row
  // without them stands for the item it names.
  void AddThings(const char* draw, Shown list, int activity = 0) {
    for (const Row& thing : m_things) {
      if (!(thing["draw"] == draw)) continue;
      // A missing or zero level becomes 1.
      int level = std::max(thing.Int("from_level"), 1), stars = thing.Int("stars");
      for (const Row& hero : m_heroes) {
        if (stars && hero.Int("init_star_") == stars) AddFragments(hero, list, level, activity);
      }
      if (stars) continue;
      Text rare = thing.Int("great") ? "1" : "";
      // Variants have consecutive ids: item 200 with 3 variants gives 200, 201 and 202. Without a
      // number there is one.
      for (int i = 0; i < std::max(thing.Int("variants"), 1); ++i)
        Add("ERewardType_Item", thing.Int("item") + i, list, rare, level, activity, thing.Int("to_level"));
    }
  }

  std::vector<Row> m_heroes, m_things, m_kingdoms;
  // Initialised before the constructor's body runs, so Add finds the header in place and the first
  // id is 1.
  std::string m_csv = "id,type,reward,draw,rare,level,activity,last_level\n";
  int m_rows = 0, m_great = 0;
};

}  // namespace

std::string ListDrawRewards(const Text& sharedata) {
  return RewardList(sharedata).Csv();
}
