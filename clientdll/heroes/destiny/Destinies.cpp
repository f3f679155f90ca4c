/*
 * Works out which level of each destiny a hero has reached, adds its gain to his figures and tells
 * the client of changes. Reached levels are not stored: Reached derives them anew from the owned
 * heroes, their ranks and the pets. KnownDestinies holds only what the client was last told, and
 * CheckDestinies compares the two, so it has to run after heroes or ranks have changed.
 */
#include "clientdll/heroes/destiny/Destinies.h"

#include "abi/HeroEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/pets/keeping/Pets.h"
#include "clientdll/raise/Cards.h"

using namespace GameClient;

namespace {

constexpr int mostDestinies = 6, awakeningsOfLevel = 2;  // of a pet

// The rank that all have to have for each level.
struct Step {
  int rank;
  const char* name;
};
// Level n takes steps[n - 1], so a destiny among heroes can have no more levels than there are
// steps.
constexpr Step steps[] = {{1, "白"}, {5, "青+1"}, {9, "紫+2"}, {13, "金+1"}, {17, "赤"}};

Table<SFateData> destinies("destinies", {"card_id_", "index_", "level_"}, {}, [](SFateData& row) {
  row.pro_op_type_ = EPropOpType_BasePer;
  if (row.fate_type_ == EFateType_Pet) {
    // Level 1 asks for 0 awakenings, level 3 for 2 * (3 - 1) = 4.
    row.update_level = awakeningsOfLevel * (row.level_ - 1);
    row.fate_des_ = row.level_ == 1 ? Text("{0}を{1}が守ると、")
                                    : Str("{0}を守る{1}の覚醒が", row.update_level, "に達すると、");
    return;
  }
  const Step& step = steps[row.level_ - 1];
  row.need_official_ = step.rank;
  row.fate_des_ =
      row.level_ == 1 ? Text("{0}がそろうと、") : Str("{0}の官位がみな「", step.name, "」に達すると、");
});

bool Has(Game& game, int sid, int rank) {
  Ref<Hero> hero = FindHero(game, sid);
  return hero && hero->rank >= rank;
}

bool IsReached(Game& game, const SFateData& row) {
  // The hero himself needs the rank too, not just those he is tied to.
  if (!Has(game, row.card_id_, row.need_official_)) return false;
  if (row.fate_type_ == EFateType_Pet) {
    // One fitting pet is enough, whereas of the heroes below all are needed; a 0 is an empty place
    // in either list.
    return std::any_of(row.select_pets_.begin(), row.select_pets_.end(), [&](int kind) {
      return kind && AwakeningsOfProtector(game, row.card_id_, kind) >= row.update_level;
    });
  }
  return std::all_of(row.need_cards.begin(), row.need_cards.end(),
                     [&](int sid) { return !sid || Has(game, sid, row.need_official_); });
}

// The row of the level that is reached, or none.
Ref<SFateData> Reached(Game& game, int sid, int index) {
  Ref<SFateData> reached;
  // Climbs from level 1 and stops at the first that fails, so a higher level never counts without
  // those below it.
  for (int level = 1; level <= std::ssize(steps); ++level) {
    Ref<SFateData> row = destinies.Get(sid, index, level);
    if (!row || !IsReached(game, *row)) break;
    reached = row;
  }
  return reached;
}

// The levels that the client knows of.
struct KnownDestinies : Shared {
  // From hero and index of the destiny to the level last told.
  std::map<std::pair<int, int>, int> levels;
};

Growth growth([](Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
  for (int index = 0; index < mostDestinies; ++index) {
    Ref<SFateData> row = Reached(game, hero.sid, index);
    if (!row) continue;
    int property = PropertyOf(row->pro_name_.View());
    // The value is in percent: 15 on a basis of 2000 adds 300. A name that is not known gives
    // property 0, whose basis is 0, and adds nothing.
    gained[property] += basis[property] * row->pro_value_ / 100;
  }
});

}  // namespace

bool AreTied(Game& game, int hero, int other) {
  for (int index = 0; index < mostDestinies; ++index) {
    Ref<SFateData> row = Reached(game, hero, index);
    if (row && std::ranges::find(row->need_cards, other) != row->need_cards.end()) return true;
  }
  return false;
}

std::vector<int> WhoAreTiedTo(int hero) {
  std::vector<int> tied;
  for (int index = 0; index < mostDestinies; ++index) {
    // The row of level 1 names the heroes, whether or not it is reached.
    Ref<SFateData> row = destinies.Get(hero, index, 1);
    if (!row) continue;
    for (int other : row->need_cards) {
      if (other && !std::ranges::count(tied, other)) tied.push_back(other);
    }
  }
  return tied;
}

void TellDestinies(Game& game) {
  game.Of<KnownDestinies>()->levels.clear();
  CheckDestinies(game);
}

void CheckDestinies(Game& game, int joined) {
  auto& known = game.Of<KnownDestinies>()->levels;
  // Without his entries, each destiny of the one who joined is told again, even at level 0.
  std::erase_if(known, [=](auto& destiny) { return destiny.first.first == joined; });
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) {
    // Ends at the first index without a row, so a hero's destinies have to be numbered from 0
    // without gaps.
    for (int index = 0; destinies.Get(hero->sid, index, 1); ++index) {
      Ref<SFateData> row = Reached(game, hero->sid, index);
      int level = row ? row->level_ : 0;
      auto [at, isNew] = known.try_emplace({hero->sid, index}, -1);
      // A new entry starts at -1, which is no level, so it is told in any case; an old one only if
      // its level differs, up or down.
      if (std::exchange(at->second, level) != level) {
        Raise::handleFateActive(game.Client(), hero->sid, index, level);
      }
    }
  }
}

Address getFateData(int card_id, int index, int level) {
  return destinies.At(card_id, index, level);
}
int getPetFateDatas(int, int pet_sid, Slots<Address, 100> fate_datas) {
  int count = 0;
  for (auto row : destinies.GetAll()) {
    // Each level is a row of its own, so one destiny can fill several slots.
    if (std::ranges::find(row->select_pets_, pet_sid) != row->select_pets_.end())
      fate_datas[count++] = destinies.At(row->card_id_, row->index_, row->level_);
  }
  return count;
}
