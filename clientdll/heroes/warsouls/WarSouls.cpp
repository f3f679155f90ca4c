// The war souls: they belong to the player, and all heroes gain by their levels, stars and awakenings.
#include "clientdll/raise/WarSouls.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Appearance.h"
#include "clientdll/raise/Items.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/heroes/warsouls/WarSouls.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/heroes/warsouls/WarSouls.inc"

using namespace GameClient;

namespace {

constexpr int allSouls = 6;

Table<SWarSoulActive> conditions("souls", {"id_"});
// In the three growth tables the row of step n holds both the price of going from n to n + 1 and
// the attributes that this step brings.
Table<SWarSoulStrengthen> soulLevels("soul-levels", {"id_", "strengthen_level_"},
                                     {RecordsIn<SAttriPair>("strengthen_attri_")});
Table<SWarSoulStar> soulStars("soul-stars", {"id_", "star_level_"}, {RecordsIn<SAttriPair>("star_attri_")});
Table<SWarSoulAwaken> awakenings("soul-awakenings", {"id_", "rank_level_"},
                                 {RecordsIn<SAttriPair>("strengthen_attri_"),
                                  RecordsIn<SAttriPair>("star_attri_")});
Table<SWarSoulStrengthenResonance> resonances("soul-resonances", {"id_"},
                                              {RecordsIn<SAttriPair>("strengthen_attri_")});
Table<SWarSoulStarResonance> starResonances("soul-star-resonances", {"id_"},
                                            {RecordsIn<SAttriPair>("star_attri_")});

using Attributes = std::map<int, int>;  // by the property's number

// An attribute that isn't in the sum yet starts at 0, so sums can be built up from any number of
// lists.
void Add(Attributes& sum, const List<Ref<SAttriPair>>& attributes) {
  for (auto pair : attributes) sum[pair->attri_index_] += pair->attri_value_;
}

// Returns null for a soul that hasn't been woken; SoulOf refuses the command instead.
Ref<WarSoul> FindSoul(Game& game, int id) {
  return game.Of<WarSouls>()->souls.Find([=](const Ref<WarSoul>& soul) { return soul->id == id; });
}
Ref<WarSoul> SoulOf(Game& game, int id) {
  Ref<WarSoul> soul = FindSoul(game, id);
  if (!soul) Refuse();
  return soul;
}

// --- What it gives: each step that was taken adds its own.

Attributes OfLevels(const WarSoul& soul) {
  Attributes sum;
  // Rows below the present level are the steps already taken. At level 3 that is rows 0, 1 and 2,
  // while row 3 is still to be paid for.
  for (int i = 0; i < soul.strengthened; ++i) Add(sum, soulLevels.Get(soul.id, i)->getStrengthenAttri());
  return sum;
}
Attributes OfStars(const WarSoul& soul) {
  Attributes sum;
  for (int i = 0; i < soul.stars; ++i) Add(sum, soulStars.Get(soul.id, i)->getStarAttri());
  return sum;
}
Attributes OfAwakenings(const WarSoul& soul) {
  Attributes sum;
  for (int i = 0; i < soul.awakened; ++i) Add(sum, awakenings.Get(soul.id, i)->getStrengthenAttri());
  return sum;
}
// What one soul gives by itself, without the resonances, which depend on all souls and are added
// in OfAll.
Attributes Of(const WarSoul& soul) {
  Attributes sum = OfLevels(soul);
  for (const Attributes& more : {OfStars(soul), OfAwakenings(soul)}) {
    for (auto [index, value] : more) sum[index] += value;
  }
  return sum;
}

// The highest that the weakest soul of all six allows.
int Resonance(Game& game) {
  auto souls = game.Of<WarSouls>()->souls;
  int reached = 0;
  if (souls.Count() < allSouls) return reached;
  // A row is met when no soul lies below its level. The last met row in table order wins, so the
  // rows have to be sorted by rising demand. With demands of 10 and 20 and a weakest soul at 12,
  // the first row's id is the result. 0 means no resonance.
  for (auto row : resonances.GetAll()) {
    bool isMet = souls.FindIndex([&](auto& soul) { return soul->strengthened < row->strengthen_level_; }) < 0;
    if (isMet) reached = row->id_;
  }
  return reached;
}
// The same search as Resonance, by stars instead of levels.
int StarResonance(Game& game) {
  auto souls = game.Of<WarSouls>()->souls;
  int reached = 0;
  if (souls.Count() < allSouls) return reached;
  for (auto row : starResonances.GetAll()) {
    if (souls.FindIndex([&](auto& soul) { return soul->stars < row->star_level_; }) < 0) reached = row->id_;
  }
  return reached;
}

Attributes OfAll(Game& game) {
  Attributes sum;
  for (const Ref<WarSoul>& soul : game.Of<WarSouls>()->souls) {
    for (auto [index, value] : Of(*soul)) sum[index] += value;
  }
  // Resonances add up: having reached 3 brings rows 3, 2 and 1. This needs ids that run from 1
  // without a gap.
  for (int i = Resonance(game); i > 0; --i) Add(sum, resonances.Get(i)->getStrengthenAttri());
  for (int i = StarResonance(game); i > 0; --i) Add(sum, starResonances.Get(i)->getStarAttri());
  return sum;
}

// The hero and the figures so far play no part, so each hero gets the same addition.
Growth growth([](Game& game, const Hero&, const Figures&, Figures& gained) {
  for (auto [index, value] : OfAll(game)) gained[index] += value;
});

// --- What the client hears.

void Show(Game& game, const WarSoul& soul) {
  // A track is full when the table has no row for the step after the present one. The client gets
  // 1 for full and 0 otherwise.
  auto isFull = [](Address next) { return static_cast<std::uint8_t>(next ? 0 : 1); };
  Raise::handleBeginAcceptPlayerWarSoul(
      game.Client(), soul.id, static_cast<std::uint8_t>(soul.stars),
      static_cast<std::uint8_t>(soul.strengthened), static_cast<std::uint8_t>(soul.awakened),
      isFull(soulStars.At(soul.id, soul.stars + 1)), isFull(soulLevels.At(soul.id, soul.strengthened + 1)),
      isFull(awakenings.At(soul.id, soul.awakened + 1)));
  const std::pair<std::uint8_t, Attributes> tracks[] = {{SoulTrack::Stars, OfStars(soul)},
                                                        {SoulTrack::Levels, OfLevels(soul)},
                                                        {SoulTrack::AwakenedLevels, OfAwakenings(soul)}};
  // The attributes follow the soul's totals, one event for each attribute, and stay apart by track
  // instead of being summed as in Of.
  for (auto& [track, attributes] : tracks) {
    for (auto [index, value] : attributes) {
      Raise::handleSetPlayerWarSoulAttri(game.Client(), index, value, 0, track);
    }
  }
}

// Both star types report the star resonance, and any other type reports the one of levels.
// Awakening belongs to neither, so Tell keeps it away from here.
void TellResonance(Game& game, int type) {
  bool isStar = type == EWarSoulAttriType_StarUp || type == EWarSoulAttriType_StarUpBreak;
  Raise::handleResonanceWarSoul(
      game.Client(), isStar ? EWarSoulAttriType_StarUpResonance : EWarSoulAttriType_StrengthenResonance,
      isStar ? StarResonance(game) : Resonance(game));
}

// The soul's new figures and the resonance go out before the result of the step. Awakening changes
// neither levels nor stars, so it can't move a resonance.
void Tell(Game& game, const WarSoul& soul, int type, int successes, int failures) {
  Show(game, soul);
  if (type != EWarSoulAttriType_Awaken) TellResonance(game, type);
  Raise::handleSetOneWarSoul(game.Client(), soul.id, static_cast<std::uint8_t>(type), successes, failures);
}

// Heroes without a star don't count, whatever the test says. A test that is true for all therefore
// counts the heroes with at least one star.
template <class Test>
int CountHeroes(Game& game, Test test) {
  int count = 0;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) count += hero->star > 0 && test(*hero);
  return count;
}

// Which of the conditions that wake a soul are met.
struct Ready {
  // The demands are checked once, when the object is made, so a Ready doesn't follow later
  // changes. Ranks and stars ask for a number of heroes at or above a mark: a quality of 5 with a
  // number of 3 needs three heroes of rank 5 or higher.
  Ready(Game& game, const SWarSoulActive& row)
      : level(game.Player()->player_level_ >= row.leader_level_),
        ranks(CountHeroes(game, [&](auto& hero) { return hero.rank >= row.card_quality_; }) >=
              row.card_quality_num_),
        stars(CountHeroes(game, [&](auto& hero) { return hero.star >= row.card_star_; }) >=
              row.card_star_num_),
        campaign(getFieldHistoryScore(game.Client()) >= row.scene_star_all_num_),
        heroes(CountHeroes(game, [](auto&) { return true; }) >= row.card_num_) {}
  bool ForAll() const { return level && ranks && stars && campaign && heroes; }

  bool level, ranks, stars, campaign, heroes;
};

// What those wait for that still sleep.
void TellSleeping(Game& game) {
  constexpr std::uint8_t notAsked = 1;  // a chapter, and a level of the artifact
  for (const Ref<SWarSoulActive>& row : conditions.GetAll()) {
    // Souls that are awake have no conditions left to tell.
    if (FindSoul(game, row->id_)) continue;
    Ready ready(game, *row);
    Raise::handleSetWarSoulState(game.Client(), row->id_, ready.level, ready.ranks, ready.stars,
                                 ready.campaign, ready.heroes, notAsked, notAsked);
  }
  // Sent once after the loop, even when no soul is asleep.
  Raise::handleAllWarSoulStateClose(game.Client());
}

// Awake souls come first, then the sleeping ones, and the two resonances close the list.
void TellAll(Game& game) {
  for (const Ref<WarSoul>& soul : game.Of<WarSouls>()->souls) {
    Show(game, *soul);
    Raise::handleSetOneWarSoulState(game.Client(), soul->id);
  }
  TellSleeping(game);
  Raise::handleAllWarSoulState(game.Client(), Resonance(game), StarResonance(game));
}

During level(Moment::NewProgram, &TellSleeping);
During tell(Moment::Arrival, &TellAll);
Verb getAllWarSoulState("getAllWarSoulState", [](Game& game, Words&) { TellAll(game); });

// --- Growing.

struct Price {
  int coins, stone, stones;
  int diamonds = 0;
};

// Returns false instead of refusing, so a run of several tries can stop when the means run out and
// keep what it has done. All costs are checked together before any is taken.
bool Pay(Game& game, const Price& price) {
  std::vector<Good> costs = {{ECostType_Coin, 0, static_cast<double>(price.coins)},
                             {ECostType_Money, 0, static_cast<double>(price.diamonds)}};
  if (price.stones) costs.push_back({ECostType_Item, price.stone, static_cast<double>(price.stones)});
  if (!CanPay(game, costs)) return false;
  Charge(game, costs);
  return true;
}

// Refuses the whole command, so it fits only before the first payment; within a run the loops use
// break instead.
void CheckLord(Game& game, int level) {
  if (game.Player()->player_level_ < level) Refuse();
}

// As often as asked for, until it can't be paid, or a break stands in the way. A failure costs its price, and
// from the tenth level on a level, but nothing behind a break.
Verb strengthenWarSoul("strengthenWarSoul", [](Game& game, Words& words) {
  constexpr int mayFall = 10;
  Ref<WarSoul> soul = SoulOf(game, words.Int());
  int times = words.Int(), successes = 0, failures = 0;
  for (int i = 0; i < times; ++i) {
    Ref<SWarSoulStrengthen> row = soulLevels.Get(soul->id, soul->strengthened);
    // A run ends without a row, at a break, which has its own command, or at the last level, which
    // has no row after it.
    if (!row || row->break_mark_ || !soulLevels.Get(soul->id, soul->strengthened + 1)) break;
    // On the first round a player's level that is too low refuses the command. On later rounds the
    // line below just ends the run, since earlier tries are already paid for.
    if (!i) CheckLord(game, row->leader_level_limit_);
    if (game.Player()->player_level_ < row->leader_level_limit_) break;
    if (!Pay(game, {row->cost_value_, row->cost_item_id_, row->cost_item_count_})) break;
    // The price is gone by now. The roll decides only whether the level rises, and a roll below
    // the row's odds is a success.
    if (RandomInt(0, soulsAlwaysGrow) < row->strengthen_ods_) {
      ++soul->strengthened;
      ++successes;
      continue;
    }
    ++failures;
    // If the row below is a break, falling would mean paying for that break again, so the soul
    // stays where it is.
    bool isBehindBreak = soulLevels.Get(soul->id, soul->strengthened - 1)->break_mark_;
    // A failure at 11 leads back to 10, and at 10 the level holds.
    if (soul->strengthened > mayFall && !isBehindBreak) --soul->strengthened;
  }
  // Refused only when no try took place. A run of nothing but failures was paid for and has to be
  // told.
  if (!successes && !failures) Refuse();
  Tell(game, *soul, EWarSoulAttriType_Strengthen, successes, failures);
});

Verb strengthenBreakWarSoul("strengthenBreakWarSoul", [](Game& game, Words& words) {
  Ref<WarSoul> soul = SoulOf(game, words.Int());
  Ref<SWarSoulStrengthen> row = soulLevels.Get(soul->id, soul->strengthened);
  // The counterpart of the test in strengthenWarSoul: this command works just where that one
  // stops. There is no roll, so a paid break succeeds.
  if (!row->break_mark_) Refuse();
  CheckLord(game, row->leader_level_limit_);
  if (!Pay(game, {row->cost_value_, row->break_stone_id_, row->break_stone_num_})) Refuse();
  ++soul->strengthened;
  Tell(game, *soul, EWarSoulAttriType_StrengthenBreak, 1, 0);
});

// "starUpOfWarSoul SOUL TIMES LEVEL CERTAIN".
Verb starUpOfWarSoul("starUpOfWarSoul", [](Game& game, Words& words) {
  Ref<WarSoul> soul = SoulOf(game, words.Int());
  int times = words.Int(), successes = 0, failures = 0;
  // Reads past LEVEL, which isn't used, so that the next word is CERTAIN. That one may be missing
  // and then counts as 0.
  words.Int();
  bool isCertain = words.IntOr(0) != 0;
  for (int i = 0; i < times; ++i) {
    Ref<SWarSoulStar> row = soulStars.Get(soul->id, soul->stars);
    if (!row || row->break_mark_ || !soulStars.Get(soul->id, soul->stars + 1)) break;
    // A level that is too low on the first round ends the loop with nothing tried, and the check
    // after it then refuses.
    if (game.Player()->player_level_ < row->leader_level_limit_) break;
    // Certainty costs diamonds on top of the usual price, and on every round.
    int diamonds = isCertain ? row->no_drop_level_money_num_ : 0;
    if (!Pay(game, {row->cost_value_, row->star_stone_id_, row->star_stone_num_, diamonds})) break;
    // With certainty no roll is made. A failure without it costs the price but leaves the stars as
    // they are.
    bool isUp = isCertain || RandomInt(0, soulsAlwaysGrow) < row->star_up_ods_;
    soul->stars += isUp;
    ++(isUp ? successes : failures);
  }
  if (!successes && !failures) Refuse();
  Tell(game, *soul, EWarSoulAttriType_StarUp, successes, failures);
});

Verb starUpBreakOfWarSoul("starUpBreakOfWarSoul", [](Game& game, Words& words) {
  Ref<WarSoul> soul = SoulOf(game, words.Int());
  Ref<SWarSoulStar> row = soulStars.Get(soul->id, soul->stars);
  // Stars have breaks of their own, passed here for a different stone and without a roll.
  if (!row->break_mark_) Refuse();
  CheckLord(game, row->leader_level_limit_);
  if (!Pay(game, {row->cost_value_, row->star_break_stone_id_, row->star_break_stone_num_})) Refuse();
  ++soul->stars;
  Tell(game, *soul, EWarSoulAttriType_StarUpBreak, 1, 0);
});

Verb awakenOfWarSoul("awakenOfWarSoul", [](Game& game, Words& words) {
  Ref<WarSoul> soul = SoulOf(game, words.Int());
  Ref<SWarSoulAwaken> row = awakenings.Get(soul->id, soul->awakened);
  // The present row gives the price, but the next one has to exist as well, or the soul is fully
  // awakened.
  if (!awakenings.Get(soul->id, soul->awakened + 1)) Refuse();
  CheckLord(game, row->leader_level_limit_);
  if (!Pay(game, {row->cost_num_, row->awaken_stone_id_, row->awaken_stone_num_})) Refuse();
  ++soul->awakened;
  Tell(game, *soul, EWarSoulAttriType_Awaken, 1, 0);
});

Verb activeOneWarSoul("activeOneWarSoul", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<SWarSoulActive> row = conditions.Get(id);
  // The conditions are checked afresh here, whatever the client was told before. A soul that is
  // already awake is refused, so no id gets in twice, and waking takes no payment.
  if (!row || FindSoul(game, id) || !Ready(game, *row).ForAll()) Refuse();
  auto soul = New<WarSoul>();
  soul->id = id;
  game.Of<WarSouls>()->souls.Add(soul);
  Show(game, *soul);
  Raise::handleActiveWarSoulSuc(game.Client(), id);
});

Verb buyStones("buy_war_soul_item", [](Game& game, Words& words) {
  constexpr int first = 30501, last = 30505;
  int count = words.Int(), item = words.Int();
  // Both ends of the range can be bought. The count has to be at least 1, as a negative one would
  // turn the price around.
  if (count < 1 || item < first || item > last) Refuse();
  Charge(game, {{ECostType_Money, 0, getGlobalVar("GV_BuyWarSoulItemOfMoney") * count}});
  Give(game, {ERewardType_Item, item, static_cast<double>(count)});
  Raise::handleBuyWarSoulSuccess(game.Client());
});

}  // namespace

// --- What the client asks.

int getSWarSoulActiveAll(Slots<Address, 10> items) {
  return conditions.Fill(items);
}
Address getSWarSoulActive(int id) {
  return conditions.At(id);
}
Address getSWarSoulStrengthen(int id, int level) {
  return soulLevels.At(id, level);
}
Address getSWarSoulStar(int id, int star_level) {
  return soulStars.At(id, star_level);
}
Address getSWarSoulAwaken(int id, int rank) {
  return awakenings.At(id, rank);
}
Address getSWarSoulStrengthenResonance(int id) {
  return resonances.At(id);
}
Address getSWarSoulStarResonanceOnIndex(int index) {
  return starResonances.At(index);
}
// Counts what the soul gives by itself, without resonances. For a soul that isn't awake the
// figures stay at zero.
int getSWarSoulAbility(int local_client_id, int id) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<WarSoul> soul = FindSoul(game, id);
    Figures figures{};
    if (soul) {
      for (auto [index, value] : Of(*soul)) figures[index] += value;
    }
    return PowerOf(figures);
  });
}
int getSAllWarSoulAttri(int local_client_id, Slots<int, 20> index, Slots<int, 20> value) {
  return Ask(local_client_id, [&](Game& game) {
    int count = 0;
    // The map hands out the properties in rising order, so index and value match slot by slot.
    // Each array has 20 slots, so no more than 20 different properties may come together.
    for (auto [property, amount] : OfAll(game)) {
      index[count] = property;
      value[count++] = amount;
    }
    return count;
  });
}
