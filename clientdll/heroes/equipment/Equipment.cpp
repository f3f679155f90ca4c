/*
 * Raises the level and star of the pieces that heroes wear, against prices from configuration
 * tables, and tells the client how it went. A command reads its hero and slot, runs one step that
 * returns an Outcome, and answers with a fresh copy of the piece, changed or not. Steps that raise
 * a level or star check the levels of player and hero first, then pay, and change the piece last.
 * Level and star then feed the hero's figures through a Growth, the client's view through
 * EquipPlace, and SpentOnLevels, which adds up past prices from the same tables.
 */
#include "clientdll/heroes/equipment/Equipment.h"

#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Equip.h"

using namespace GameClient;

namespace {

using Outcome = EquipmentResult::Code;

// Doubles, so that a level divided by them keeps its fraction: level 3 makes 1.6 times the first
// value, not once.
constexpr double levelsToAdd = 5, starsToAdd = 10;  // the whole first value again

// A row for each slot. All heroes wear the same kinds.
Table<SEquipConf> equips("equips", {"id_"}, {RecordsIn<SPropEntity>("base_attrs_")});
// The row of a level holds the price of leaving it. The last row of a kind is never sold, since
// Strengthen wants a row for the next level too.
Table<SEquipStrengthen> equipLevels("equip-levels", {"strengthen_id_", "level_"},
                                    {RecordsIn<SCostEntity>("costs_")});
// Found by the id of the piece itself, while levels and stars are found by the strengthen and
// awaken ids that its kind names.
Table<SEquipStrengthenBreak> equipBreaks("equip-breaks", {"id_", "level_"},
                                         {RecordsIn<SCostEntity>("costs_")});
Table<SEquipAwaken> equipStars("equip-stars", {"awaken_id_", "star_"}, {RecordsIn<SCostEntity>("costs_")});

// Slots count from 0 and ids from 1, so slot 0 is row 1. Callers use the row without a check, so
// the slot must be within range.
Ref<SEquipConf> KindOf(int slot) {
  return equips.Get(slot + 1);
}

// A star adds at least one, so that it shows; not to shares, which are below one.
double Grown(double value, int level, int star) {
  // Stars build on the value at the level. A value of 100 at level 5 is 200; two stars add 20
  // each, which makes 240.
  double atLevel = value * (1 + level / levelsToAdd);
  // The first value decides whether it is a share. A value of 5 at level 0 gains 1 for a star
  // instead of 0.5, but a share of 0.02 gains just 0.002.
  return atLevel + star * std::max(atLevel / starsToAdd, value < 1 ? 0. : 1.);
}

// Leaves the properties out; EquipPlace::Show adds them once they have places. A piece is full
// when no row follows, whatever the levels of hero and player allow.
Ref<SEquip> View(const Hero& hero, int slot) {
  Ref<Piece> piece = hero.pieces[slot];
  Ref<SEquipConf> kind = KindOf(slot);
  auto view = New<SEquip>();
  view->id_ = kind->id_;
  view->level_ = static_cast<std::uint8_t>(piece->level);
  view->star_ = static_cast<std::uint8_t>(piece->star);
  view->exp_ = piece->exp;
  view->level_full_ = !equipLevels.Get(kind->strengthen_id_, piece->level + 1);
  view->star_full_ = !equipStars.Get(kind->awaken_id_, piece->star + 1);
  return view;
}

std::vector<Good> CostsOf(const List<Ref<SCostEntity>>& costs) {
  std::vector<Good> goods;
  for (auto cost : costs) goods.push_back({cost->type_, cost->id_, static_cast<double>(cost->value_)});
  return goods;
}

// Looks at coins alone, so that their lack gets an answer of its own. A price without coins
// passes.
bool HasCoins(Game& game, const List<Ref<SCostEntity>>& costs) {
  for (auto cost : costs) {
    if (cost->type_ == ECostType_Coin && game.Player()->coin_ < cost->value_) return false;
  }
  return true;
}

// The whole price is checked before anything is taken, so a failure costs nothing. Done has to be
// the zero code, as callers read !outcome as success.
Outcome Pay(Game& game, const List<Ref<SCostEntity>>& costs) {
  if (!HasCoins(game, costs)) return EquipmentResult::TooFewCoins;
  if (!CanPay(game, CostsOf(costs))) return EquipmentResult::Missing;
  Charge(game, CostsOf(costs));
  return EquipmentResult::Done;
}

// A template because level, break and star rows are different types with the same two limits. A
// level equal to its limit is enough.
template <class Row>
Outcome CheckLevels(Game& game, const Hero& hero, const Row& row) {
  if (game.Player()->player_level_ < row.leader_level_limit_) return EquipmentResult::LordTooLow;
  return hero.level < row.card_level_limit_ ? EquipmentResult::HeroTooLow : EquipmentResult::Done;
}

// --- One step of each kind.

Outcome Strengthen(Game& game, Hero& hero, int slot) {
  Ref<Piece> piece = hero.pieces[slot];
  int kind = KindOf(slot)->strengthen_id_;
  auto row = equipLevels.Get(kind, piece->level);
  if (!row || !equipLevels.Get(kind, piece->level + 1)) return EquipmentResult::AtTheTop;
  // Such a level can only be left through Break, which has its own price and raises the level
  // itself.
  if (row->break_mark_) return EquipmentResult::NeedsBreak;
  Outcome outcome = CheckLevels(game, hero, *row);
  if (!outcome) outcome = Pay(game, row->getCosts());
  if (outcome) return outcome;
  ++piece->level;
  Note(game, Deed::Equipment);
  return EquipmentResult::Done;
}

// Pieces that grow by experience have no price.
Outcome BuyLevel(Game& game, Hero& hero, int slot) {
  // Keeps the buying commands from raising a piece that has to be fed. UseExperience calls
  // Strengthen directly, after it has looked at the experience.
  return KindOf(slot)->strengthen_flag_ ? EquipmentResult::Missing : Strengthen(game, hero, slot);
}

// Things that are missing are bought with diamonds.
Outcome BuyMissing(Game& game, const List<Ref<SCostEntity>>& costs) {
  std::vector<Good> bought;
  double price = 0;
  for (auto cost : costs) {
    // Whatever isn't an item counts as owned in full and is skipped here; Break asks for it later.
    double owned = cost->type_ == ECostType_Item ? ItemCount(game, cost->id_) : cost->value_;
    if (owned >= cost->value_) continue;
    // An item without a diamond price ends the purchase. Nothing is lost by then, because the
    // charge comes after the loop.
    int each = items.Get(cost->id_)->money_cost;
    if (!each) return EquipmentResult::Missing;
    // Only the gap is bought: with 10 needed, 7 owned and a price of 20, that is 3 items for 60
    // diamonds.
    price += each * (cost->value_ - owned);
    bought.push_back({ERewardType_Item, cost->id_, cost->value_ - owned});
  }
  if (bought.empty()) return EquipmentResult::Done;
  std::vector<Good> diamonds = {{ECostType_Money, 0, price}};
  if (!CanPay(game, diamonds)) return EquipmentResult::TooFewDiamonds;
  Charge(game, diamonds);
  for (const Good& good : bought) Give(game, good);
  return EquipmentResult::Done;
}

// Each level costs its own price, and takes its own experience of what was fed.
void UseExperience(Game& game, Hero& hero, int slot) {
  Ref<Piece> piece = hero.pieces[slot];
  while (true) {
    auto row = equipLevels.Get(KindOf(slot)->strengthen_id_, piece->level);
    // Strengthen stands last because it pays and raises the level, which must not happen before
    // the experience is known to suffice. Its refusal ends the loop too, and the experience stays
    // on the piece.
    if (!row || row->break_mark_ || piece->exp < row->exp_ || Strengthen(game, hero, slot)) return;
    // The row is still that of the level just left. With 250 fed and levels that take 100 and 120,
    // the piece rises twice and keeps 30.
    piece->exp -= row->exp_;
  }
}

// What was fed beyond the break counts from here on.
Outcome Break(Game& game, Hero& hero, int slot) {
  Ref<Piece> piece = hero.pieces[slot];
  // A level without a break row answers AtTheTop, which GrowAll passes over when it looks for a
  // reason.
  auto row = equipBreaks.Get(KindOf(slot)->id_, piece->level);
  if (!row) return EquipmentResult::AtTheTop;
  Outcome outcome = CheckLevels(game, hero, *row);
  if (!outcome) outcome = Pay(game, row->getCosts());
  if (outcome) return outcome;
  ++piece->level;
  if (KindOf(slot)->strengthen_flag_) UseExperience(game, hero, slot);
  return EquipmentResult::Done;
}

// The client has asked about the diamonds.
Outcome BuyAndBreak(Game& game, Hero& hero, int slot) {
  auto row = equipBreaks.Get(KindOf(slot)->id_, hero.pieces[slot]->level);
  // Break checks the levels again, but here it must happen before diamonds are spent on a break
  // that would be refused.
  Outcome outcome = row ? CheckLevels(game, hero, *row) : EquipmentResult::AtTheTop;
  if (!outcome && !HasCoins(game, row->getCosts()))
    return EquipmentResult::TooFewCoins;  // before any diamond is spent
  if (!outcome) outcome = BuyMissing(game, row->getCosts());
  return outcome ? outcome : Break(game, hero, slot);
}

// The words are a number of kinds, then an item and a count for each. One wrong item refuses the
// whole meal, before anything is taken.
Outcome Feed(Game& game, Hero& hero, int slot, Words& words) {
  Ref<Piece> piece = hero.pieces[slot];
  std::vector<Good> food;
  int gained = 0;
  for (int kinds = words.Int(); kinds > 0; --kinds) {
    int sid = words.Int(), count = words.Int();
    Ref<SItemData> item = items.Get(sid);
    if (count < 0 || !item || item->item_effect_ != KindOf(slot)->exp_item_effect_)
      return EquipmentResult::Missing;
    food.push_back({ECostType_Item, sid, static_cast<double>(count)});
    gained += item->item_effect_param1_ * count;
  }
  if (!CanPay(game, food)) return EquipmentResult::Missing;
  Charge(game, food);
  piece->exp += gained;
  int before = piece->level;
  UseExperience(game, hero, slot);
  // Experience left from earlier can raise a level without new food, for example once the hero's
  // level has caught up. That counts as success as well.
  return gained || piece->level > before ? EquipmentResult::Done : EquipmentResult::NothingChosen;
}

Outcome Awaken(Game& game, Hero& hero, int slot) {
  Ref<Piece> piece = hero.pieces[slot];
  int kind = KindOf(slot)->awaken_id_;
  auto row = equipStars.Get(kind, piece->star);
  // The row of star 2 is the price of star 3, and star 3 needs a row of its own to be reached.
  if (!row || !equipStars.Get(kind, piece->star + 1)) return EquipmentResult::AtTheTop;
  Outcome outcome = CheckLevels(game, hero, *row);
  if (!outcome) outcome = Pay(game, row->getCosts());
  if (!outcome) ++piece->star;
  return outcome;
}

// For the price that stands at the star that is shown; gives back what this star took.
Outcome DropStar(Game& game, Hero& hero, int slot) {
  Ref<Piece> piece = hero.pieces[slot];
  if (!piece->star) return EquipmentResult::NoStarLeft;
  int kind = KindOf(slot)->awaken_id_;
  // Going from star 3 to 2 costs the drop price in row 3, but gives back what row 2 asked, since
  // that was paid to reach star 3.
  auto row = equipStars.Get(kind, piece->star - 1);
  std::vector<Good> price = {
      {ECostType_Money, 0, static_cast<double>(equipStars.Get(kind, piece->star)->drop_money_cost_)}};
  if (!CanPay(game, price)) return EquipmentResult::Missing;
  Charge(game, price);
  --piece->star;
  for (auto cost : row->getCosts()) {
    // Only items come back; coins and other costs stay spent.
    if (cost->type_ == ECostType_Item) {
      Give(game, {ERewardType_Item, cost->id_, static_cast<double>(cost->value_)});
    }
  }
  return EquipmentResult::Done;
}

// --- Commands: "VERB HERO SLOT ...".

struct Target {
  Target(Game& game, Words& words) : hero(HeroOf(game, words.Int())), slot(words.Int()) {
    if (slot < 0 || slot >= equipSlots) Refuse();
  }
  // Must stay declared before the slot. Members are initialized in this order, and each takes the
  // next word of the command.
  Ref<Hero> hero;
  int slot;
};

// The client's copy, with its properties in places of their own.
Address ShowPiece(Game& game, const Target& target) {
  return CopyNative<SGameCard>(Show(game, *target.hero))->pequips_[target.slot];
}

using Tell = void (&)(int client, int ret, int card, std::uint8_t slot, Raise::Row<SEquip> equip);

// The caller has finished the step when this runs, so the piece that is shown has its new level
// and star. It is sent after a failure too.
void Answer(Game& game, const Target& target, Outcome outcome, Tell tell) {
  tell(game.Client(), outcome, target.hero->sid, static_cast<std::uint8_t>(target.slot),
       ShowPiece(game, target));
}

Verb equipStrengthen("equipStrengthen", [](Game& game, Words& words) {
  Target target(game, words);
  // Not used, but it has to be read to get at the next word.
  words.Int();  // the level that the client saw
  int times = words.Int(), gained = 0;
  // One level gained is enough for Done. If ten are asked and the coins last for four, the answer
  // is Done with 4; the reason for stopping is told only when none was gained.
  Outcome outcome = EquipmentResult::Done;
  while (gained < times && !(outcome = BuyLevel(game, *target.hero, target.slot))) ++gained;
  Raise::handleEquipStrengthen(game.Client(), gained ? EquipmentResult::Done : outcome, target.hero->sid,
                               static_cast<std::uint8_t>(target.slot), gained, ShowPiece(game, target));
});

Verb equipStrengthenBreak("equipStrengthenBreak", [](Game& game, Words& words) {
  Target target(game, words);
  Answer(game, target, BuyAndBreak(game, *target.hero, target.slot), Raise::handleEquipStrengthenBreak);
});

Verb equipFeedExp("equipFeedExp", [](Game& game, Words& words) {
  Target target(game, words);
  words.Int(), words.Int();  // the level and experience that the client saw
  Answer(game, target, Feed(game, *target.hero, target.slot, words), Raise::handleEquipFeedExp);
});

Verb equipAwaken("equipAwaken", [](Game& game, Words& words) {
  Target target(game, words);
  Answer(game, target, Awaken(game, *target.hero, target.slot), Raise::handleEquipAwaken);
});

Verb equipDropStar("equipDropStar", [](Game& game, Words& words) {
  Target target(game, words);
  Answer(game, target, DropStar(game, *target.hero, target.slot), Raise::handleEquipDropStar);
});

// "VERB HERO COUNT (SLOT LEVEL)*": as far as it goes for each of them. Where none goes on, the first that
// isn't at its top says why.
using Grow = Outcome (*)(Game& game, Hero& hero, int slot);
void GrowAll(Game& game, Words& words, Grow grow, decltype(Raise::handleEquipStrengthenAll) tell) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  std::vector<std::uint8_t> grown;
  // Also stands for no reason found yet: the first other outcome replaces it and then stays. A
  // Done that lands here does no harm, as the list of grown slots isn't empty then.
  Outcome outcome = EquipmentResult::AtTheTop;
  for (int count = words.Int(); count > 0; --count) {
    int slot = words.Int();
    words.Int();  // the level that the client saw
    if (slot < 0 || slot >= equipSlots) Refuse();
    Outcome last = grow(game, *hero, slot);
    if (!last) grown.push_back(static_cast<std::uint8_t>(slot));
    if (outcome == EquipmentResult::AtTheTop) outcome = last;
  }
  // Taken after all slots have grown, so that one copy serves for every piece in the answer.
  auto card = CopyNative<SGameCard>(Show(game, *hero));
  std::vector<Raise::Row<SEquip>> pieces;
  for (int slot : grown) pieces.emplace_back(card->pequips_[slot]);
  tell(game.Client(), grown.empty() ? outcome : EquipmentResult::Done, hero->sid,
       static_cast<int>(grown.size()), grown, pieces);
}

Verb equipStrengthenAll("equipStrengthenAll", [](Game& game, Words& words) {
  Grow grow = [](Game& game, Hero& hero, int slot) {
    // The first outcome decides whether the slot has grown. A later failure just ends the loop.
    Outcome first = BuyLevel(game, hero, slot);
    while (!first && !BuyLevel(game, hero, slot)) continue;
    return first;
  };
  GrowAll(game, words, grow, Raise::handleEquipStrengthenAll);
});
Verb equipStrengthenBreakAll("equipStrengthenBreakAll", [](Game& game, Words& words) {
  // Uses Break alone, so nothing that is missing is bought with diamonds here.
  GrowAll(game, words, &Break, Raise::handleEquipStrengthenBreakAll);
});

}  // namespace

List<Ref<SPropEntity>> PropertiesOf(const Hero& hero, int slot) {
  auto properties = KindOf(slot)->getBaseAttrs();
  for (auto property : properties) {
    // Writes into the list that getBaseAttrs gave. It has to be a copy, or each call would grow
    // the values of the table again.
    property->attri_value_ =
        static_cast<float>(Grown(property->attri_value_, hero.pieces[slot]->level, hero.pieces[slot]->star));
  }
  return properties;
}

SpentOnPiece SpentOnLevels(const Hero& hero, int slot) {
  Ref<SEquipConf> kind = KindOf(slot);
  SpentOnPiece spent;
  spent.exp = hero.pieces[slot]->exp;
  spent.effect = kind->exp_item_effect_;
  // A piece at level 3 has paid rows 0, 1 and 2; the row of its present level is still unpaid.
  for (int level = 0; level < hero.pieces[slot]->level; ++level) {
    auto row = equipLevels.Get(kind->strengthen_id_, level);
    // A level with a break mark was left through Break, so the price of the break counts in place
    // of the row's own.
    auto gate = row->break_mark_ ? equipBreaks.Get(kind->id_, level) : nullptr;
    spent.costs.AddRange(gate ? gate->getCosts() : row->getCosts());
    if (kind->strengthen_flag_) spent.exp += row->exp_;
  }
  return spent;
}

// Reads the pieces anew each time, so a step that changes one has no figures to update.
static Growth equipment([](Game&, const Hero& hero, const Figures& basis, Figures& gained) {
  for (int slot = 0; slot < equipSlots; ++slot) Add(gained, PropertiesOf(hero, slot), basis);
});

Address EquipPlace::Show(const Hero& hero, int slot) {
  Ref<SEquip> view = View(hero, slot);
  auto properties = PropertiesOf(hero, slot);
  // The properties need their places first, because the piece points to them. There are four, so
  // no kind may have more.
  for (int i = 0; i < properties.Count(); ++i) view->attrs_[i] = m_properties[i].Show(properties[i]);
  return m_piece.Show(view);
}

// --- What the client asks.

int hasEquipStrengthFilter(int id) {  // one that can't be bought where it is missing
  Ref<SItemData> item = items.Get(id);
  return item && !item->money_cost;
}
Address getSEquipConf(int equip_id) {
  return equips.At(equip_id);
}
Address getSEquipStrengthenByID(int equip_id, int level) {
  // The client knows only the id of the piece, so its strengthen id is looked up first. An unknown
  // piece gives 0.
  Ref<SEquipConf> kind = equips.Get(equip_id);
  return kind ? equipLevels.At(kind->strengthen_id_, level) : 0;
}
Address getSEquipStrengthenBreakByID(int equip_id, int level) {
  return equipBreaks.At(equip_id, level);
}
Address getSEquipAwakenByID(int equip_id, int star) {
  Ref<SEquipConf> kind = equips.Get(equip_id);
  return kind ? equipStars.At(kind->awaken_id_, star) : 0;
}
// Works for any level and star, worn or not, by the same formula as PropertiesOf, so a preview
// agrees with what the hero will get. A property that the piece lacks gives 0.
float calcSEquipAttr(int equip_id, int level, int star, int attr_index) {
  Ref<SEquipConf> kind = equips.Get(equip_id);
  if (!kind) return 0;
  for (auto property : kind->getBaseAttrs()) {
    if (property->attri_index_ == attr_index) {
      return static_cast<float>(Grown(property->attri_value_, level, star));
    }
  }
  return 0;
}
