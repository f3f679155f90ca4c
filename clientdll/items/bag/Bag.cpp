/*
 * Keeps the player's items as stacks and runs the commands that use, sell, buy and make them.
 * ChangeCount is the place where stacks grow, shrink and vanish; it is registered as the handler
 * for items, next to CountOf, so that goods of that kind can be counted and changed through it.
 * What using an item does is looked up by its effect in a table that Use objects fill at start.
 * Making goes through Recipe, which first gathers all costs, after which they are charged together
 * and the product is given. Until the arrival handler has sent the whole bag, new stacks are added
 * without an event.
 */
#include "clientdll/items/bag/Bag.h"

#include <cmath>
#include <functional>
#include <map>

#include "abi/ItemEnums.h"
#include "abi/ItemResults.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Levels.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/raise/Items.h"
#include "engine/base/Enlist.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/bag/Bag.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/bag/Bag.inc"

using namespace GameClient;

namespace {

// Built on the first call, because Use objects register while static objects are still being set
// up, and their order across source files isn't fixed. It is never deleted, so it also outlasts
// them.
auto& Uses() {
  static auto* uses = new std::map<int, std::function<int(Game&, const SItemData&, int, Words&)>>;
  return *uses;
}

Ref<ItemStack> StackOf(Game& game, int sid) {
  return game.Of<Bag>()->stacks.Find([=](const Ref<ItemStack>& stack) { return stack->sid == sid; });
}

double CountOf(Game& game, int sid) {
  return ItemCount(game, sid);
}

// The client adds up what it hears of a stack: one that comes before the whole bag is told only with it.
struct Told : Shared {
  bool isWhole = false;
};

// An id without a row throws instead of refusing. The amount may be negative and is cut to a whole
// number.
void ChangeCount(Game& game, int sid, double by) {
  if (!items.Get(sid)) Throw(Str("there is no item ", sid).String());
  auto bag = game.Of<Bag>();
  Ref<ItemStack> stack = StackOf(game, sid);
  if (!stack) {
    stack = New<ItemStack>();
    // Ids count upwards and aren't reused: an item that was used up and comes back gets a new
    // stack id.
    stack->id = ++bag->last_id;
    stack->sid = sid;
    stack->count = static_cast<int>(by);
    bag->stacks.Add(stack);
    if (game.Of<Told>()->isWhole) Raise::handleAddItem(game.Client(), stack->id, sid, stack->count);
    return;
  }
  stack->count += static_cast<int>(by);
  // A stack that reaches zero is removed, so none stays behind empty.
  if (stack->count > 0) {
    Raise::handleChangeItem(game.Client(), stack->id, stack->count);
  } else {
    bag->stacks.Remove(stack);
    Raise::handleDelItem(game.Client(), stack->id);
  }
}

Kind item(ERewardType_Item, ECostType_Item, &CountOf, &ChangeCount);

// For ids that come from a command: an unknown one is refused, so callers can use the row without
// a check.
Ref<SItemData> RowOf(int sid) {
  Ref<SItemData> row = items.Get(sid);
  if (!row) Refuse();
  return row;
}

int CountFrom(Words& words) {
  int count = words.Int();
  if (count < 1) Refuse();
  return count;
}

// --- Making items: of their materials, or of the fragments that are made into them. Nothing is taken before
// all is there.

struct Recipe {
  Game& game;
  bool makesMaterials;  // those that are missing
  // What is already claimed of each item, over all branches. With 5 in the bag and two branches
  // that need 3 each, the first takes 3, the second finds 2 and has to make 1.
  std::map<int, int> taken = {};
  std::vector<Good> costs = {};
  bool isPossible = true;

  void Make(const SItemData& product, int count, int depth = 0) {
    constexpr int deepest = 9;
    auto materials = CopyUntilNull<SItemMaterialData>(product.materials_);
    // The depth limit ends recipes that lead back to themselves. A dead end only sets the flag and
    // the other branches still run, so the costs mean nothing once isPossible is false.
    if (depth > deepest || (!materials.Count() && !product.fragment_id_)) {
      isPossible = false;
      return;
    }
    for (auto material : materials) Take(material->item_sid_, material->count_ * count, depth);
    // A product without materials is made of fragments, and then the fragment's row sets the coins
    // as well as the number needed.
    const SItemData& priced = materials.Count() ? product : *RowOf(product.fragment_id_);
    if (!materials.Count()) {
      // Fragments go straight into the costs and aren't made in turn. At 20 for each product, 2
      // products take 40; a parameter of 0 counts as 1.
      costs.push_back({ECostType_Item, product.fragment_id_,
                       static_cast<double>(std::max(priced.item_effect_param2_, 1) * count)});
    }
    costs.push_back({ECostType_Coin, 0, static_cast<double>(priced.cost_coin_) * count});
  }

  void Take(int sid, int count, int depth) {
    // The reference stays valid through the recursion below, since inserting into a std::map
    // doesn't move its entries.
    int& taken = this->taken[sid];
    // When missing materials may not be made, the full count is claimed without a look at the bag,
    // and it is left to Charge to deal with a shortage.
    int there = makesMaterials ? std::min(count, ItemCount(game, sid) - taken) : count;
    taken += there;
    if (there) costs.push_back({ECostType_Item, sid, static_cast<double>(there)});
    // Just the missing part is made. The claim above was noted before this, so deeper recipes
    // can't count the same items again.
    if (count > there) Make(*RowOf(sid), count - there, depth + 1);
  }
};

void Make(Game& game, const SItemData& product, int count, bool makesMaterials) {
  Recipe recipe{game, makesMaterials};
  recipe.Make(product, count);
  if (!recipe.isPossible) Refuse();
  Charge(game, recipe.costs);
  Give(game, {ERewardType_Item, product.item_sid_, static_cast<double>(count)});
}

}  // namespace

// Lists what it takes to have the items, using those in the bag first, and takes nothing. The list
// is empty when a missing part can't be made.
std::vector<Good> CostsWithMaking(Game& game, int sid, int count) {
  Recipe recipe{game, true};
  recipe.Take(sid, count, 0);
  return recipe.isPossible ? recipe.costs : std::vector<Good>();
}

namespace {

// --- Commands.

Verb useItem("useItem", [](Game& game, Words& words) {
  Ref<SItemData> row = RowOf(words.Int());
  int count = CountFrom(words);
  auto use = Uses().find(row->item_effect_);
  if (use == Uses().end() || game.Player()->player_level_ < row->need_level_) Refuse();
  // Checked before the effect runs, because the items themselves are charged only afterwards.
  if (ItemCount(game, row->item_sid_) < count) Refuse();
  // The use may settle for fewer than were asked, and only that number is charged and reported. If
  // it refuses, none of the items has been taken yet.
  count = use->second(game, *row, count, words);
  Charge(game, {{ECostType_Item, row->item_sid_, static_cast<double>(count)}});
  Raise::handleUseItem(game.Client(), row->item_sid_, count);
});

Verb sellItem("sellItem", [](Game& game, Words& words) {
  Ref<SItemData> row = RowOf(words.Int());
  int count = CountFrom(words);
  if (!row->sell_coin_) Refuse("この品は売れません");
  Charge(game, {{ECostType_Item, row->item_sid_, static_cast<double>(count)}});
  Give(game, {ERewardType_Coin, 0, static_cast<double>(row->sell_coin_) * count});
  Raise::handleSellItem(game.Client(), row->item_sid_);
  Note(game, Deed::Sell);
});

// All things that exist only to be sold.
Verb sellArtwareItem("sellArtwareItem", [](Game& game, Words&) {
  double coins = 0;
  // Goes over a copy, since ChangeCount removes each sold stack from the list itself.
  for (Ref<ItemStack> stack : game.Of<Bag>()->stacks.Copy()) {
    Ref<SItemData> row = RowOf(stack->sid);
    if (row->sell_type_ != ESellType_Artware) continue;
    coins += static_cast<double>(row->sell_coin_) * stack->count;
    ChangeCount(game, stack->sid, -stack->count);
  }
  Give(game, {ERewardType_Coin, 0, coins});
  Raise::handleSellArtwareItem(game.Client());
});

// "buyItem 30017, 1", with or without the comma.
Verb buyItem("buyItem", [](Game& game, Words& words) {
  // A word that isn't a number becomes 0 and is looked up like any other id.
  Ref<SItemData> row = RowOf(ParseInt32(words.Word().Replace(",", "")).value_or(0));
  int count = CountFrom(words);
  // An item without a cost type isn't for sale.
  if (!row->cost_type_) Refuse();
  Charge(game, {{row->cost_type_, 0, static_cast<double>(row->cost_value_) * count}});
  Give(game, {ERewardType_Item, row->item_sid_, static_cast<double>(count)});
  Raise::handleBuyItem(game.Client(), row->item_sid_, ItemPurchase::Bought);
});

// What fragments become that is no item.
constexpr std::pair<int, int> garments[] = {{EItemEffect_CompoundFashion, ERewardType_Fashion},
                                            {EItemEffect_CompoundWing, ERewardType_Wing},
                                            {EItemEffect_CompoundGeneralFashion, ERewardType_GeneralFashion}};

// Outfits of heroes are made but once.
void Sew(Game& game, int effect, int reward, int product, int count) {
  // The fragment is found from its product: its effect has to match and its first parameter has to
  // name the product. The second parameter tells how many go into one.
  Ref<SItemData> fragment = items.GetAll().Find([=](const Ref<SItemData>& row) {
    return row->item_effect_ == effect && row->item_effect_param1_ == product;
  });
  if (!fragment) Refuse();
  if (reward == ERewardType_GeneralFashion) {
    if (Owned(game, reward, product)) Refuse("この衣装はもう持っています");
    // Whatever count was asked for, one outfit is paid for and given.
    count = 1;
  }
  Charge(game, {{ECostType_Item, fragment->item_sid_, 1.0 * fragment->item_effect_param2_ * count},
                {ECostType_Coin, 0, 1.0 * fragment->cost_coin_ * count}});
  Give(game, {reward, product, static_cast<double>(count)});
}

// "synthItem EFFECT PRODUCT COUNT", and maybe the fragment that it is made of.
Verb synthItem("synthItem", [](Game& game, Words& words) {
  int effect = words.Int(), product = words.Int(), count = CountFrom(words);
  auto* garment = std::find_if(std::begin(garments), std::end(garments),
                               [=](auto& pair) { return pair.first == effect; });
  if (garment != std::end(garments)) {
    Sew(game, effect, garment->second, product, count);
  } else {
    // The materials have to be in the bag already, whereas multilevelSynthEquip also makes those
    // that are missing.
    Make(game, *RowOf(product), count, false);
  }
  Raise::handleSynthEquip(game.Client(), count, product, effect);
});

Verb multilevelSynthEquip("multilevelSynthEquip", [](Game& game, Words& words) {
  Ref<SItemData> product = RowOf(words.Int());
  Make(game, *product, 1, true);
  Raise::handleMultilevelSynthEquip(game.Client(), product->item_sid_);
});

// --- Uses that belong to no other feature.

Use stamina(EItemEffect_PlayerPoint, [](Game& game, const SItemData& row, int count, Words&) {
  Give(game, {ERewardType_PlayPoint, 0, static_cast<double>(row.item_effect_param1_) * count});
});
Use experience(EItemEffect_AddExp, [](Game& game, const SItemData& row, int count, Words&) {
  // Rounded up, so the last item may overshoot. With 250 left and 100 for each item, 3 are needed,
  // and a request for 5 uses 3. The lowered count is returned so that useItem takes no more than
  // that.
  int needed = static_cast<int>(std::ceil(ExperienceLeft(game) / row.item_effect_param1_));
  if (!needed) Refuse("経験値はもういっぱいです");
  count = std::min(count, needed);
  Give(game, {ERewardType_PlayerExp, 0, static_cast<double>(row.item_effect_param1_) * count});
  return count;
});

// Its first parameter names what is in it, the second the key that it takes. Where the player chooses, the
// command tells how many things, and which.
Use giftBox(EItemEffect_GiftBox, [](Game& game, const SItemData& row, int count, Words& words) {
  Rewards chosen = Rewards::New(), content = Rewards::New();
  // The number of choices has to match the box exactly; a box without a choice also accepts a
  // command that names none.
  if (words.IntOr(0) != row.gift_sel_num_) Refuse();
  for (int i = 0; i < row.gift_sel_num_; ++i) {
    Rewards offered = DropsOf(row.item_effect_param1_);
    int index = words.Int();
    if (index < 0 || index >= offered.Count()) Refuse();
    chosen.Add(offered[index]);
  }
  for (int i = 0; i < count; ++i) {
    // Chosen things are given once for each box, while a box without a choice is drawn anew each
    // time.
    content.AddRange(row.gift_sel_num_ ? chosen : Draw(row.item_effect_param1_));
  }
  // Takes one key for each box. The boxes themselves are charged by useItem after this returns.
  if (row.item_effect_param2_) {
    Charge(game, {{ECostType_Item, row.item_effect_param2_, static_cast<double>(count)}});
  }
  content = Gathered(content);
  Give(game, content);
  Raise::handleUseGiftBox(game.Client(), content.Count(), content);
});

During tell(Moment::Arrival, [](Game& game) {
  // From here on ChangeCount reports new stacks itself; those gathered earlier go out in the loop
  // below.
  game.Of<Told>()->isWhole = true;
  for (Ref<ItemStack> stack : game.Of<Bag>()->stacks) {
    Raise::handleAddItem(game.Client(), stack->id, stack->sid, stack->count);
  }
});

}  // namespace

int ItemCount(Game& game, int sid) {
  Ref<ItemStack> stack = StackOf(game, sid);
  return stack ? stack->count : 0;
}

Use::Use(int effect, int (*use)(Game& game, const SItemData& item, int count, Words& words)) {
  Enlist(Uses(), "use of items with the effect", effect, use);
}
// For uses that can't take fewer than asked: the wrapper returns the full count, so both forms
// share one table.
Use::Use(int effect, void (*use)(Game& game, const SItemData& item, int count, Words& words)) {
  auto all = [use](Game& game, const SItemData& item, int count, Words& words) {
    use(game, item, count, words);
    return count;
  };
  Enlist(Uses(), "use of items with the effect", effect, all);
}
