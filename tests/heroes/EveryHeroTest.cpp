// Whoever can be had is worth having: what each hero has beside his figures and his skills.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "abi/ActivityEnums.h"
#include "abi/ItemRecords.h"
#include "engine/base/Numbers.h"
#include "game/native/config/ClientData.h"
#include "game/native/import/Hero.h"
#include "game/native/import/Item.h"
#include "tests/OfflineGame.h"

namespace {

struct Known {
  std::string name;
  int sid, stars, kind, fragment;
};

std::vector<Known> WhoCanBeHad() {
  std::vector<Known> known;
  for (const auto& row : RowsOf("heroes")) {
    auto number = [&](int column) { return ParseInt32(row[column].c_str()).value_or(0); };
    if (number(10)) known.push_back({row[1], number(0), number(4), number(5), number(9)});
  }
  return known;
}

// How often each number stands in one column.
std::map<int, int> CountIn(const char* table, std::size_t column, std::size_t kind = 0, const char* of = "") {
  std::map<int, int> count;
  for (const auto& row : RowsOf(table)) {
    if (row.size() <= column || (*of && row[kind] != of)) continue;
    for (const Text& cell : Text(row[column]).Split(" ")) ++count[ParseInt32(cell.Split(":")[0]).value_or(0)];
  }
  return count;
}

TEST(EveryHero, IsTiedFamousAndFoundInSeveralPlaces) {
  OfflineGame game("liu");
  game.Say("level 60");
  auto ties = CountIn("destinies", 0), famous = CountIn("general-teams", 3), sold = CountIn("goods", 2),
       dropped = CountIn("stages", 18, 4, "1");
  std::set<int> placed;  // in the campaign, by themselves
  auto figure = [](const Text& name) { return static_cast<int>(GameClient::getGlobalVar(name)); };
  for (int i = 0; i < figure("GV_CardAutoFormationNum"); ++i)
    placed.insert(figure(Str("GV_CardAutoFormation", i)));
  std::string missing;
  for (const Known& hero : WhoCanBeHad()) {
    auto need = [&](const char* what, bool isThere) {
      if (!isThere) missing += hero.name + ": " + what + "\n";
    };
    need("two ties", ties[hero.sid] >= 2);
    need("a place among the famous generals", famous[hero.sid]);
    need("a place in the campaign", placed.contains(hero.sid));
    need("a shop that sells fragments", sold[hero.fragment]);
    need("an elite stage that has fragments", dropped[hero.fragment]);
    auto item = CopyNative<GameClient::SItemData>(ClientImport::getSItemData(hero.fragment));
    bool isInChests = std::ranges::count(item->drop_sys_, GameClient::ELimitSystemType_LotteryBox);
    need("the chests as a source of fragments", isInChests == (hero.stars >= 3));
  }
  EXPECT_EQ(missing, "");
}

TEST(EveryHero, OfMoreStarsEndsStronger) {
  OfflineGame game("liu");
  auto heroes = WhoCanBeHad();
  game.Say("level 60");
  game.Say("own 30403 99999");
  for (const Known& hero : heroes) game.Say(Str("hero ", hero.sid, " level 60 star 25 rank 22"));
  std::map<std::pair<int, int>, std::map<int, std::string>> powers;  // by kind and stars
  for (const Known& hero : heroes) {
    game.Say(Str("useGeneralItem ", hero.sid, " 0"));
    int power = ClientImport::getUnitZhanLi(OfflineGame::client, hero.sid);
    powers[{hero.kind, hero.stars}][power] = hero.name;
  }
  for (const auto& [which, fewer] : powers) {
    auto more = powers.upper_bound(which);
    if (more == powers.end() || more->first.first != which.first) continue;
    EXPECT_GT(more->second.begin()->first, fewer.rbegin()->first)
        << more->second.begin()->second << " is weaker than " << fewer.rbegin()->second;
  }
}

}  // namespace
