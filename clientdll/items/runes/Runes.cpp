// Runes: six for each hero. They are found in boxes, joined in fours, strengthened, recast and taken apart.
#include "clientdll/items/runes/Runes.h"

#include <cmath>
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/GrowthRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemResults.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Runes.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/tools/GmCommands.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/runes/Runes.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/runes/Runes.inc"

using namespace GameClient;

namespace {

// Keeps a player's runes in one list, where a rune's number also says where it is: up to
// lastWornRune it sits in a hero's slot, above that in the bag. The commands read their words,
// check them, take the price if there is one, change the list and tell the client through Raise. A
// rune stores its values as rolled, and growth by level is worked out each time they are told or
// added to a hero. Move, Drop and MakeRune keep the list and the client alike, and a change to a
// worn rune also needs Show for its hero.
constexpr int together = runesForOne, gold = 4, dust = 30201, whiteBox = 30211;
// The player level that opens each slot, lowest first: at level 30 slots 0 to 2 are open. The
// first entry also decides when the welcome mail goes out.
constexpr int slotLevels[] = {25, 27, 30, 34, 38, 42};
constexpr int slots = std::size(slotLevels);

Table<RuneProperty> properties("rune-properties", {"property"});
Table<RuneColor> colors("rune-colors", {"color"});
// Levels count from 0 and must have no gaps: GrowthAt multiplies through every row up to a level,
// and the highest level is taken from the number of rows.
Table<SFuwenStrengthenData> runeLevels("rune-levels", {"level_"});
Table<SFuwenSuitData> suits("rune-suits", {"suit_id_"});

ItemSource source([](ItemSource::Systems& systemsOf) { systemsOf[dust].insert(ELimitSystemType_Rune); });

bool IsWorn(const OwnRune& rune) {
  return rune.id <= lastWornRune;
}
// Hero 12 and slot 3 give 123, and dividing by 10 gives both back, so a slot must stay a single
// digit.
int IdOf(int hero, int slot) {
  return hero * 10 + slot;
}

List<Ref<OwnRune>> InBag(Game& game) {
  return game.Of<OwnRunes>()->runes.FindAll([](auto& rune) { return !IsWorn(*rune); });
}
Ref<OwnRune> Find(Game& game, int id) {
  return game.Of<OwnRunes>()->runes.Find([=](auto& rune) { return rune->id == id; });
}
Ref<OwnRune> RuneFrom(Game& game, Words& words) {
  Ref<OwnRune> rune = Find(game, words.Int());
  if (!rune) Refuse();
  return rune;
}

// Starts above the numbers kept for worn runes and writes the result back to the player's record.
// The counter doesn't go back when a rune is dropped, so a new rune can't be mistaken for an old
// one.
int NextId(Game& game) {
  int& last = game.Of<OwnRunes>()->lastId;
  return last = std::max(last, lastWornRune) + 1;
}

// Those that are worn keep their place.
int RoomInBag(Game& game) {
  return static_cast<int>(getGlobalVar("GV_RuneBagMaxNum")) - game.Of<OwnRunes>()->runes.Count();
}

// --- What a rune gives.

double GrowthAt(int level) {
  // The factors of all levels from 0 up to this one are multiplied, that of level 0 too: with 1,
  // 1.1 and 1.1 a rune of level 2 grows by 1.21.
  double growth = 1;
  for (int step = 0; step <= level; ++step) growth *= runeLevels.Get(step)->improve_factor_;
  return growth;
}

// Sends the values as grown, while the rune keeps them as rolled. Storing the grown value would
// let growth count twice at the next telling.
void TellFigures(Game& game, const OwnRune& rune) {
  double growth = GrowthAt(rune.level);
  for (auto figure : rune.figures) {
    Raise::handleRunePropAdd(game.Client(), rune.id, figure->type, figure->property,
                             static_cast<float>(figure->value * growth));
  }
}
// The rune goes first, because the figures that follow refer to it by its number.
void Tell(Game& game, const OwnRune& rune) {
  Raise::handleAddRuneInst(game.Client(), rune.id, rune.color, rune.level, rune.prefix, 1, rune.suit,
                           rune.made);
  TellFigures(game, rune);
}

// Both ends can come up, and the result is a whole number. The colour is an index into the row, so
// it must lie between 0 and gold.
float ValueOf(int property, int color) {
  Ref<RuneProperty> row = properties.Get(property);
  return static_cast<float>(RandomIntIncl(row->least[color], row->most[color]));
}

// Rolls a rune that belongs to nobody yet: it has no number and isn't in the list, which is what
// ShowRune needs. Each property drawn leaves the pool, so a rune can't have the same one twice.
// The type of a figure follows from its place and stops at Further, and the second figure gives
// the prefix.
Ref<OwnRune> RollRune(int color, int suit) {
  auto rune = New<OwnRune>();
  rune->color = color;
  rune->suit = suit;
  auto left = properties.GetAll();
  for (int i = 0; i < colors.Get(color)->figures; ++i) {
    Ref<RuneProperty> row = AnyOf(left);
    left.Remove(row);
    auto figure = New<RuneFigure>();
    figure->type = std::min<int>(i, RuneFigureOf::Further);
    figure->property = row->property;
    figure->value = ValueOf(row->property, color);
    rune->figures.Add(figure);
    if (i == 1) rune->prefix = row->prefix;
  }
  return rune;
}

// The number and the time must be set before Tell, which sends both.
Ref<OwnRune> MakeRune(Game& game, int color, int suit) {
  auto rune = RollRune(color, suit);
  rune->id = NextId(game);
  rune->made = static_cast<int>(game.Now());
  game.Of<OwnRunes>()->runes.Add(rune);
  Tell(game, *rune);
  return rune;
}

// A quarter is a step better than promised.
int Luck(int color) {
  // RandomInt leaves out its upper end, so 0 is one case of four. Colour 2 becomes 2 or 3, and
  // gold stays gold.
  return std::min(color + (RandomInt(0, 4) == 0), gold);
}
int AnySuit() {
  auto all = suits.GetAll();
  return AnyOf(all)->suit_id_;
}

void Drop(Game& game, const Ref<OwnRune>& rune) {
  game.Of<OwnRunes>()->runes.Remove(rune);
  Raise::handleDelRuneInst(game.Client(), rune->id);
}

List<Ref<OwnRune>> Worn(Game& game, int hero) {
  return game.Of<OwnRunes>()->runes.FindAll(
      [=](auto& rune) { return IsWorn(*rune) && rune->id / 10 == hero; });
}

// Adds to gained what the runes give together. Suit bonuses are reckoned from basis, not from
// gained, so they don't build on the runes' own figures or on each other.
void Add(const List<Ref<OwnRune>>& runes, const Figures& basis, Figures& gained) {
  std::map<int, int> bySuit;
  for (auto rune : runes) {
    double growth = GrowthAt(rune->level);
    for (auto figure : rune->figures) gained[figure->property] += figure->value * growth;
    ++bySuit[rune->suit];
  }
  for (auto [suit, count] : bySuit) {
    Ref<SFuwenSuitData> row = suits.Get(suit);
    // Only full sets count, by whole division: five runes of a suit that needs two make 2 sets.
    // With a prop_value_ of 500 and a basis of 1000 they add 2 * 500 / 10000 * 1000 = 100. A suit
    // without a row adds nothing, and the max keeps a need of 0 from dividing by zero.
    int sets = row ? count / std::max(row->need_num_, 1) : 0;
    if (sets) gained[row->prop_index_] += sets * row->prop_value_ / 10000.0 * basis[row->prop_index_];
  }
}
// Both the registration below and PowerByRunes use this function, so a hero's growth and the
// rankings come from the same sum.
void Wear(Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
  Add(Worn(game, hero.sid), basis, gained);
}
Growth worn(&Wear);

// --- Setting them into a hero's slots. The client finds them there by their new number.

void Move(Game& game, const Ref<OwnRune>& rune, int id) {
  // The client must drop the rune under its old number before that is overwritten, and then gets
  // it anew with all its figures.
  Raise::handleDelRuneInst(game.Client(), rune->id);
  rune->id = id;
  Tell(game, *rune);
}

// Under the number by which the player knows it, which old accounts didn't keep.
void PutBack(Game& game, const Ref<OwnRune>& rune) {
  Move(game, rune, rune->idInBag ? rune->idInBag : NextId(game));
}

void TakeOff(Game& game, const Ref<OwnRune>& rune) {
  // Read before PutBack, which gives the rune another number and so loses hero and slot. Showing
  // the hero is left to the caller, who may take off several.
  int hero = rune->id / 10, slot = rune->id % 10;
  PutBack(game, rune);
  Raise::handleUnequipRuneInst(game.Client(), hero, slot);
}

// A rune already in the slot has to leave first, or two runes would share one number. The number
// in the bag is saved before Move replaces it, so that PutBack can restore it later.
void PutOn(Game& game, const Ref<OwnRune>& rune, int hero, int slot) {
  if (auto before = Find(game, IdOf(hero, slot))) PutBack(game, before);
  rune->idInBag = rune->id;
  Move(game, rune, IdOf(hero, slot));
  Show(game, *HeroOf(game, hero));
  Raise::handleEquipRuneInst(game.Client(), rune->id, hero, slot);
}

// The range is tested before the level, since the slot comes from the client and is used as an
// index.
bool IsOpen(Game& game, int slot) {
  return slot >= 0 && slot < slots && game.Player()->player_level_ >= slotLevels[slot];
}

Verb equipRune("equipRune", [](Game& game, Words& words) {
  Ref<OwnRune> rune = RuneFrom(game, words);
  int hero = HeroOf(game, words.Int())->sid, slot = words.Int();
  if (IsWorn(*rune) || !IsOpen(game, slot)) Refuse();
  PutOn(game, rune, hero, slot);
});

Verb unequipRune("unequipRune", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  Ref<OwnRune> rune = Find(game, IdOf(hero->sid, words.Int()));
  if (!rune) Refuse();
  TakeOff(game, rune);
  Show(game, *hero);
});

// What runes are worth to a hero: one who fights with arms gains nothing by magic.
double WorthTo(const Hero& hero, const List<Ref<OwnRune>>& runes) {
  // Judges by what the runes add, not by the hero's whole power. The hero's own figures serve as
  // the basis for the suit bonuses.
  int type = heroes.Get(hero.sid)->attack_type_;
  bool usesMagic = type == ECardAttackType_AP || type == ECardAttackType_FuZhu;
  Figures gained{};
  Add(runes, FiguresOf(*heroes.Get(hero.sid), hero.star, hero.level, 0), gained);
  // Cleared after Add, so that a suit bonus on the useless property goes as well as the runes' own
  // figures.
  gained[usesMagic ? Attack : Magic] = 0;
  return PowerOf(gained);
}

// The runes of the bag that serve a hero best beside those it wears. A suit counts by twos, so each pair of
// one is tried as well as each rune.
List<Ref<OwnRune>> BestFor(Game& game, const Hero& hero, int count) {
  // Begins with the worn runes, so that a new one that completes a set with them is credited for
  // it. Each round then takes the single rune or pair that gains most, until the free places are
  // filled or the bag is empty.
  auto chosen = Worn(game, hero.sid), left = InBag(game);
  int alreadyWorn = chosen.Count();
  while (chosen.Count() - alreadyWorn < count && left.Count()) {
    // Starting below 0 lets a rune that gains nothing still be taken, so free slots are filled all
    // the same.
    double now = WorthTo(hero, chosen), most = -1;
    auto best = List<Ref<OwnRune>>::New();
    auto consider = [&](const List<Ref<OwnRune>>& added) {
      auto all = chosen.Copy();
      all.AddRange(added);
      // Gain per rune, so that pairs and single ones compare fairly: from 1000, a rune that
      // reaches 1050 gains 50, while a pair that reaches 1130 gains 65 each and wins.
      double each = (WorthTo(hero, all) - now) / added.Count();
      if (each <= most) return;
      most = each;
      best = added;
    };
    auto bestOfSuit = std::map<int, Ref<OwnRune>>();
    for (auto rune : left) consider({rune});
    // A pair needs two free places; with one left, only single runes are tried.
    if (chosen.Count() - alreadyWorn + 2 <= count) {
      for (auto rune : left) {
        // Holds the best rune of each suit met so far, and each later one is paired with that.
        // Whichever of a suit's two best comes later thus meets the other, without trying every
        // pair.
        auto [mate, isFirst] = bestOfSuit.emplace(rune->suit, rune);
        if (!isFirst) consider({mate->second, rune});
        // Must follow the trial above, or the rune would be paired with itself.
        if (!isFirst && WorthTo(hero, {rune}) > WorthTo(hero, {mate->second})) mate->second = rune;
      }
    }
    for (auto rune : best) left.Remove(rune);
    chosen.AddRange(best);
  }
  // The worn ones were there for reckoning only and are left out, so no more than count remain.
  return chosen.FindAll([](auto& rune) { return !IsWorn(*rune); });
}

Verb equipAll("equipAutoRune", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  // Only open and empty slots are filled; nothing worn is replaced. BestFor returns at most as
  // many runes as there are free slots, which keeps free[i] within range below.
  std::vector<int> free;
  for (int slot = 0; slot < slots; ++slot) {
    if (IsOpen(game, slot) && !Find(game, IdOf(hero->sid, slot))) free.push_back(slot);
  }
  auto best = BestFor(game, *hero, static_cast<int>(free.size()));
  if (!best.Count()) Refuse();
  for (int i = 0; i < best.Count(); ++i) PutOn(game, best[i], hero->sid, free[i]);
  Raise::handleEquipAutoRuneInst(game.Client());
});

Verb unequipAll("unEquipAutoRune", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  // Collected before the loop, since TakeOff changes the numbers by which Worn finds them.
  auto worn = Worn(game, hero->sid);
  for (auto rune : worn) TakeOff(game, rune);
  Show(game, *hero);
});

// --- Strengthening. What fails from level 10 on falls by one, unless it is protected.

double Help(Game& game, int item, int effect) {
  // No item means no help. One that is named must have the expected effect and be in the bag, and
  // its parameter is in hundredths: 15 adds 0.15.
  if (!item) return 0;
  Ref<SItemData> row = items.Get(item);
  if (!row || row->item_effect_ != effect || !ItemCount(game, item)) Refuse();
  return row->item_effect_param1_ / 100.0;
}

Verb strengthen("strengthenRune", [](Game& game, Words& words) {
  constexpr int safeBelow = runesFallFrom;
  Ref<OwnRune> rune = RuneFrom(game, words);
  int protection = words.IntOr(0), luck = words.IntOr(0);
  // The present level sets chance and price, the next one the player level that is needed. Without
  // a next row the rune is at its highest.
  Ref<SFuwenStrengthenData> row = runeLevels.Get(rune->level), next = runeLevels.Get(rune->level + 1);
  if (!next || game.Player()->player_level_ < next->need_level_) Refuse();
  // Called for its checks alone; what protection does is decided below, after the roll.
  Help(game, protection, EItemEffect_RuneStuffProtect);
  double chance = row->rate_ + Help(game, luck, EItemEffect_RuneStuffPromote);
  // Paid before the roll, so success and failure cost the same, the protection included.
  Charge(game, {{ECostType_Coin, 0, static_cast<double>(row->cost_num_)},
                {ECostType_Item, protection, protection ? 1.0 : 0},
                {ECostType_Item, luck, luck ? 1.0 : 0}});
  // Rounding matters: 0.29 * 100 comes out slightly below 29 and would lose a hundredth if cut
  // off. The result 1, 0 or -1 is added to the level and also tells the client how it went.
  int change = RandomInt(0, 100) < std::lround(chance * 100) ? 1
               : rune->level < safeBelow || protection       ? 0
                                                             : -1;
  rune->level += change;
  TellFigures(game, *rune);
  if (IsWorn(*rune)) Show(game, *HeroOf(game, rune->id / 10));
  Raise::handleRuneStrengthen(game.Client(), rune->id, rune->level, rune->color, change);
});

// --- Joining four of a colour to one of the next, of a suit that was among them.

List<Ref<OwnRune>> RunesFrom(Game& game, Words& words) {
  // The first word is how many follow. A rune named twice is refused, or one could stand for
  // several when joining. An empty list is refused too, so callers may rely on a first rune.
  auto runes = List<Ref<OwnRune>>::New();
  for (int count = words.Int(); count > 0; --count) {
    Ref<OwnRune> rune = RuneFrom(game, words);
    if (IsWorn(*rune) || runes.Contains(rune)) Refuse();
    runes.Add(rune);
  }
  if (!runes.Count()) Refuse();
  return runes;
}

List<int> Merge(Game& game, const List<Ref<OwnRune>>& runes) {
  int color = runes[0]->color;
  bool areAlike = !runes.Find([=](auto& rune) { return rune->color != color; });
  // Everything is checked before the first rune is dropped, so a refusal costs nothing.
  if (!areAlike || color >= gold || runes.Count() % together) Refuse();
  auto made = List<int>::New();
  // Groups follow the order in which the client named them: of eight runes the first four make one
  // and the last four another. Each of the four is equally likely to pass on its suit.
  for (int i = 0; i < runes.Count(); i += together) {
    int suit = runes[i + RandomInt(0, together)]->suit;
    for (int j = 0; j < together; ++j) Drop(game, runes[i + j]);
    made.Add(MakeRune(game, Luck(color + 1), suit)->id);
  }
  return made;
}

Verb merge("newMergeRune", [](Game& game, Words& words) {
  Raise::handleRuneNewMerge(game.Client(), Merge(game, RunesFrom(game, words))[0]);
});
Verb mergeMany("newMergeRunes", [](Game& game, Words& words) {
  List<int> made = Merge(game, RunesFrom(game, words));
  Raise::handleRuneNewMerges(game.Client(), made.Count(), made);
});

// --- Taking apart, and recasting with the dust that remains.

Verb explode("explodeRune", [](Game& game, Words& words) {
  // Each rune yields its colour's dust and one more per level: 10 for the colour at level 5 makes
  // 15. The whole list is read before the loop starts, so a bad number takes nothing apart.
  int gained = 0;
  for (auto rune : RunesFrom(game, words)) {
    gained += colors.Get(rune->color)->dust + rune->level;
    Drop(game, rune);
  }
  Give(game, {ERewardType_Item, dust, static_cast<double>(gained)});
  Raise::handleRuneExplode(game.Client(), {dust}, {gained});
});

// The offer is kept as rolled, in the order of the figures, and is shown grown like the figures
// themselves. Asked again after strengthening, it therefore shows the values of the new level.
void TellRecast(Game& game, const OwnRune& rune) {
  auto shown = List<float>::New();
  auto changed = List<int>::New();
  for (int i = 0; i < rune.recast.Count(); ++i) {
    changed.Add(rune.figures[i]->property);
    shown.Add(static_cast<float>(rune.recast[i] * GrowthAt(rune.level)));
  }
  Raise::handleRuneRecast(game.Client(), rune.id, changed, shown);
}

// Rolls new values for the same properties and leaves the figures alone until the player chooses.
// Recasting again replaces an offer still open.
Verb recast("recastRune", [](Game& game, Words& words) {
  Ref<OwnRune> rune = RuneFrom(game, words);
  Charge(game, {{ECostType_Item, dust, static_cast<double>(colors.Get(rune->color)->recastDust)}});
  rune->recast.Clear();
  for (auto figure : rune->figures) rune->recast.Add(ValueOf(figure->property, rune->color));
  TellRecast(game, *rune);
});

// What was paid for is told again to who was called away before he chose.
Verb askRecast("askRecast", [](Game& game, Words& words) {
  Ref<OwnRune> rune = RuneFrom(game, words);
  if (rune->recast.Count()) TellRecast(game, *rune);
});

Verb keepRecast("recastRuneSelect", [](Game& game, Words& words) {
  Ref<OwnRune> rune = RuneFrom(game, words);
  // Taken out whatever the answer, so an offer can be answered just once. A word of 0 keeps the
  // old values; no word at all accepts.
  auto recast = std::exchange(rune->recast, List<float>::New());
  if (!recast.Count()) Refuse();
  if (!words.IntOr(1)) return;
  for (int i = 0; i < recast.Count(); ++i) rune->figures[i]->value = recast[i];
  TellFigures(game, *rune);
  if (IsWorn(*rune)) Show(game, *HeroOf(game, rune->id / 10));
  Raise::handleRuneRecastSelect(game.Client(), rune->id);
});

// --- Where they come from.

// Its parameter is the colour.
Use runeBox(EItemEffect_RuneBox, [](Game& game, const SItemData& box, int count, Words&) {
  if (count > mostBoxes) Refuse();
  // Asked before any rune is made, so that boxes are opened all together or not at all.
  if (count > RoomInBag(game)) Refuse("符文の袋がいっぱいです");
  auto made = List<int>::New();
  for (int i = 0; i < count; ++i) {
    // Drawn in a statement of its own: C++ doesn't fix the order in which arguments are evaluated,
    // and Luck draws by chance too.
    int suit = AnySuit();
    made.Add(MakeRune(game, Luck(box.item_effect_param1_), suit)->id);
  }
  Raise::handleUseRuneBox(game.Client(), made);
});

// As a reward, by their colour.
Kind rune(
    ERewardType_Rune, Kind::none,
    [](Game& game, int color) {
      return static_cast<double>(
          InBag(game).FindAll([=](auto& rune) { return rune->color == color; }).Count());
    },
    [](Game& game, int color, double by) {
      // Whole runes only: 2.5 gives two. The colour is exactly the one asked for, with no luck
      // added.
      for (; by >= 1; --by) MakeRune(game, std::clamp(color, 0, gold), AnySuit());
    });

// Whoever comes to runes has some to begin with.
During welcome(Moment::Tick, [](Game& game) {
  constexpr int boxes = 6;
  // Comes before the mark is set; otherwise a player below the first slot's level would be marked
  // as welcomed and get no mail later.
  if (game.Player()->player_level_ < slotLevels[0]) return;
  auto runes = game.Of<OwnRunes>();
  if (std::exchange(runes->isWelcomed, true)) return;
  SendMail(game, "符文師", "符文のはじめに",
           "武将に符文を刻めるようになりました。箱を開けて、出てきた符文を武将に装備してみてください。",
           {RewardOf({ERewardType_Item, whiteBox, boxes}), RewardOf({ERewardType_Item, dust, 20})});
});

During tell(Moment::Arrival, [](Game& game) {
  for (auto rune : game.Of<OwnRunes>()->runes) Tell(game, *rune);
});

GmCommand test("test_rune", [](Game& game, Words& words) {
  constexpr int many = 50;
  // Goes through the colours in turn, so 50 runes are ten of each if the bag has room.
  for (int i = words.IntOr(many); i > 0 && RoomInBag(game) > 0; --i)
    MakeRune(game, i % (gold + 1), AnySuit());
});
GmCommand clear("clearRuneBag", [](Game& game, Words&) {
  for (auto rune : InBag(game)) Drop(game, rune);
});

}  // namespace

// The client finds it by a key that begins with the name.
void ShowRune(Game& game, const Text& player) {
  // The rune is rolled just to be shown and doesn't enter the player's list. The counter keeps the
  // keys apart when the same player shows several.
  constexpr int purple = 3;
  static int shown = 0;
  int suit = AnySuit();
  Ref<OwnRune> rune = RollRune(Luck(purple), suit);
  Text key = Str(player, "_", ++shown);
  Raise::handleAddShowRuneInst(game.Client(), key, rune->color, rune->level, rune->prefix, 1, rune->suit);
  // The last argument marks the final figure.
  for (auto figure : rune->figures) {
    Raise::handleAddShowRuneProp(game.Client(), key, figure->type, figure->property,
                                 static_cast<float>(figure->value * GrowthAt(rune->level)),
                                 figure == rune->figures.Last());
  }
}

double PowerByRunes(Game& game) {
  return PowerGained(game, &Wear);
}

// Level 0 has a row of its own: 16 rows mean a highest level of 15.
int getRuneStrengthenMaxLevel() {
  return runeLevels.GetAll().Count() - 1;
}
Address getRuneStrengthenData(int level) {
  return runeLevels.At(level);
}
Address getRuneSuitData(int suit_id) {
  return suits.At(suit_id);
}
// A place outside the range gets the level of the nearest slot, so 9 answers 42.
int getFuwenCurSlotsLimit(int, int, int slot_pos) {
  return slotLevels[std::clamp(slot_pos, 0, slots - 1)];
}

// What the next two answer.
static constexpr int found = 0, unknown = -1;

int getRuneRecastCostItem(int color, int& item_id, int& item_num) {
  Ref<RuneColor> row = colors.Get(color);
  item_id = dust;
  item_num = row ? row->recastDust : 0;
  return row ? found : unknown;
}
// Gives the range before growth by level. When the answer is unknown, min and max stay untouched.
int getRunePropRange(int color, int prop_index, float& min, float& max) {
  Ref<RuneProperty> row = properties.Get(prop_index);
  if (!row || color < 0 || color > gold) return unknown;
  min = static_cast<float>(row->least[color]);
  max = static_cast<float>(row->most[color]);
  return found;
}
