// What is done to clothes and wings: they are sold, fused, improved and dyed.
#include <map>

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/appearance/wardrobe/Garments.h"
#include "clientdll/raise/Appearance.h"
#include "clientdll/raise/Arrays.h"
#include "clientdll/raise/Fashion.h"
#include "clientdll/raise/Items.h"
#include "engine/base/OneOf.h"

using namespace wardrobe;

namespace {

// Must ascend and end with bestQuality, since Fuse takes the entry after the current one as the
// next quality.
constexpr int qualities[] = {2, 4, 7, 12};

// --- Buying and selling.

Good PriceOf(const SAppearanceShop& row, int currency, int count) {
  // The currency has to be one of the two in the row. Kind::none marks a price in fashion coins,
  // which Pay understands. Multiplying by 1.0 first makes the whole product a double, so a large
  // count can't overflow an int.
  if (currency == row.cost_money_type_) return {ECostType_Money, 0, 1.0 * row.cost_money_num_ * count};
  if (currency != row.cost_ticket_type_) Refuse();
  return {Kind::none, 0, 1.0 * row.cost_ticket_num_ * count};
}
// Fashion coins are no kind of cost of their own.
void Pay(Game& game, const Good& price) {
  if (price.kind != Kind::none) return Charge(game, {price});
  // Checked here because the coins are then taken by giving a negative number.
  if (Owned(game, ERewardType_AppearanceCoin) < price.count) Refuse("衣装貨が足りません");
  Give(game, {ERewardType_AppearanceCoin, 0, -price.count});
}

template <bool isWings>
void Buy(Game& game, Words& words) {
  // The request holds the currency, the shop row and the count, in this order.
  int currency = words.Int();
  Ref<SAppearanceShop> row = (isWings ? wingsShop : clothesShop).Get(words.Int());
  int count = words.Int();
  // A count below 1 would make the price zero or negative, so it is refused before PriceOf sees
  // it.
  if (!row || count < 1 || count > mostGarments) Refuse();
  // Paid before anything is made, so a refused payment leaves the wardrobe as it was.
  Pay(game, PriceOf(*row, currency, count));
  // Opens the list that the Tell calls below fill; the call after the loop closes the purchase.
  isWings ? Raise::handleBeginAcceptPlayerWingsArray(game.Client())
          : Raise::handleBeginAcceptPlayerFashionArray(game.Client());
  for (; count > 0; --count) {
    Ref<Garment> garment = Make(game, isWings, row->Item_id_);
    // Make has rolled random values. They are replaced before Tell, so that the player gets what
    // the shop showed.
    garment->figures = FiguresInShop(isWings, row->Item_id_);
    garment->effects = EffectsInShop(isWings, row->Item_id_);
    Tell(game, *garment, GarmentList::Shop);
  }
  isWings ? Raise::handleBuyWingsArray(game.Client()) : Raise::handleBuyFashion(game.Client());
}
Verb buyFashion("buyFashion", &Buy<false>);
Verb buyWings("buyWings", &Buy<true>);

template <bool isWings>
void Sell(Game& game, Words& words) {
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  // What is worn must be taken off first. The default clothes can't be sold even when they lie
  // unworn, since DefaultClothes would only make them anew.
  if (garment->slot || garment == DefaultClothes(game)) Refuse();
  // Removed directly and not with Drop, since the sale has a message of its own in place of the
  // one for deleting.
  game.Of<Wardrobe>()->garments.Remove(garment);
  Give(game, {ERewardType_AppearanceCoin, 0, 1.0 * RowOf(isWings, garment->guid).sellFor});
  isWings ? Raise::handleSellWings(game.Client(), garment->id)
          : Raise::handleSellFashion(game.Client(), garment->id);
}
Verb sellFashion("sellFashion", &Sell<false>);
Verb sellWings("sellWings", &Sell<true>);

// --- Fusing: two become one of the next quality, after two failures for sure; else one of their own.

int AnyGarment(bool isWings, int quality) {
  // Only rows that can be fused count, also for the result of a failure. At least one such row is
  // expected for each quality asked for.
  auto fitting = List<int>::New();
  auto add = [&](const auto& rows) {
    for (auto row : rows) {
      if (row->quality_ == quality && row->can_fuse_ == 1) fitting.Add(row->guid_);
    }
  };
  isWings ? add(wingKinds.GetAll()) : add(clothes.GetAll());
  return AnyOf(fitting);
}

bool Fuse(Game& game, const Ref<Garment>& a, const Ref<Garment>& b, Ref<Garment>& made) {
  constexpr int chance = 60, failuresAtMost = 2;
  // The caller must have checked both garments: their quality has to be in qualities and not be
  // the last one there.
  Row row = RowOf(a->isWings, a->guid);
  auto wardrobe = game.Of<Wardrobe>();
  // After two failures in a row the roll is skipped and the third try succeeds. Clothes and wings
  // share this count, and it carries over from one request to the next.
  bool succeeds = wardrobe->failures >= failuresAtMost || RandomInt(0, 100) < chance;
  wardrobe->failures = succeeds ? 0 : wardrobe->failures + 1;
  // Finds the place of the present quality, so at[1] is the next: from 4 it is 7. On a failure the
  // new garment has the old quality.
  auto* at = std::find(std::begin(qualities), std::end(qualities), row.quality);
  made = Make(game, a->isWings, AnyGarment(a->isWings, succeeds ? at[1] : row.quality));
  // Drop tells the client that the two are gone. The new garment is left to the caller, who knows
  // which list it belongs to.
  Drop(game, a);
  Drop(game, b);
  return succeeds;
}

void CheckFusing(const Ref<Garment>& garment, int quality) {
  // Refuses garments that are worn, can't be fused, differ from the wanted quality or are already
  // of the best one, for which there is no next.
  Row row = RowOf(garment->isWings, garment->guid);
  if (garment->slot || !row.canFuse || row.quality != quality || quality >= bestQuality) Refuse();
}

template <bool isWings>
void FuseTwo(Game& game, Words& words) {
  // Read all the same, so that the two ids after it come from the right words.
  words.Int();  // what would help: there is nothing of the kind
  Ref<Garment> a = GarmentFrom(game, words, isWings), b = GarmentFrom(game, words, isWings), made;
  int quality = RowOf(isWings, a->guid).quality;
  // One garment named twice would otherwise count as two.
  if (a == b) Refuse();
  CheckFusing(a, quality);
  // The quality comes from the first garment, so this check also makes sure that both are of the
  // same one.
  CheckFusing(b, quality);
  Fuse(game, a, b, made);
  Describe(game, *made);
  // The quality of the two that went in, not of what came out.
  auto shown = static_cast<std::uint8_t>(quality);
  isWings ? Raise::handleFuseWings(game.Client(), shown) : Raise::handleFuseFashion(game.Client(), shown);
}
Verb fuseFashion("FuseFashion", &FuseTwo<false>);
Verb fuseWings("FuseWings", &FuseTwo<true>);

template <bool isWings>
void FuseMany(Game& game, Words& words) {
  int quality = words.Int(), count = words.Int();
  auto chosen = List<Ref<Garment>>::New();
  for (; count > 0; --count) {
    Ref<Garment> garment = GarmentFrom(game, words, isWings);
    // The quality is the client's word, so each garment is held against it.
    CheckFusing(garment, quality);
    if (chosen.Contains(garment)) Refuse();
    chosen.Add(garment);
  }
  // Checking ends here, before the first fusing, so a refused request has used up nothing.
  if (chosen.Count() < 2) Refuse();
  int client = game.Client();
  // Both lists are opened, even if one of them stays empty, because the outcome of each pair is
  // only known in the loop.
  Raise::handleBeginAcceptPlayerFashionSucArray(client);
  Raise::handleBeginAcceptPlayerFashionFaileArray(client);
  // Pairs follow the order of the request. An odd one at the end is kept: five garments make two
  // fusings and the fifth stays.
  for (int i = 0; i + 1 < chosen.Count(); i += 2) {
    Ref<Garment> made;
    bool succeeds = Fuse(game, chosen[i], chosen[i + 1], made);
    Tell(game, *made, succeeds ? GarmentList::Fusing : GarmentList::FailedFusing);
  }
  isWings ? Raise::handleFuseWingsArray(client) : Raise::handleFuseFashionArray(client);
}
Verb fuseFashions("FuseFashionArray", &FuseMany<false>);
Verb fuseManyWings("FuseWingsArray", &FuseMany<true>);

// --- Improving: a step for coins or diamonds, new values, or new effects.

constexpr int wash = GarmentUpgrade::NewFigures, refine = GarmentUpgrade::NewEffects, trainClothes = 2,
              trainWings = 3;

void TellUpgrade(Game& game, const Garment& garment, std::uint8_t kind) {
  Describe(game, garment);
  // Garments without a slot give nothing, so heroes change only when this one is worn.
  if (garment.slot) ShowHeroes(game);
  garment.isWings ? Raise::handleBaptizeRefineWings(game.Client(), kind, garment.id, GarmentResult::Done)
                  : Raise::handleBaptizeRefineFashion(game.Client(), kind, garment.id, GarmentResult::Done);
}

void TellLocked(Game& game, const Garment& garment, const std::vector<int>& kept) {
  constexpr std::uint8_t isAllowed = 0;
  auto effects = List<int>::New();
  for (int effect : kept) effects.Add(effect);
  Raise::handleLockList(game.Client(), isAllowed, garment.isWings, garment.id, effects.Count(), effects);
}

Verb train("appearanceTrain", [](Game& game, Words& words) {
  // One training adds a twentieth of the most. With a most of 482 that is 24, so a figure that
  // starts at 161 is full after 14 trainings.
  constexpr int steps = 20;
  bool isWings = words.Int() == 1;
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  int currency = words.Int(), quality = RowOf(isWings, garment->guid).quality;
  // Full only when no figure is below its most. One unfinished figure is enough to go on, and
  // those already full stay where they are.
  bool isFull =
      !garment->figures.Find([&](auto& figure) { return figure->value < MostOf(quality, figure->id); });
  if (isFull) Refuse("これ以上は強くなりません");
  double price = upgrades.Get(quality, isWings ? trainWings : trainClothes)->money_;
  if (currency != EBuyType_Money && currency != EBuyType_Ticket) Refuse();
  // The price is the same number in either currency; what is not diamonds goes to Pay as fashion
  // coins.
  Pay(game, {currency == EBuyType_Money ? int{ECostType_Money} : Kind::none, 0, price});
  for (auto figure : garment->figures) {
    double most = MostOf(quality, figure->id);
    // At least 1 is added, so that small figures grow too, and the last step is cut off at the
    // most.
    figure->value = std::min(most, figure->value + std::max(1.0, std::round(most / steps)));
  }
  TellUpgrade(game, *garment, GarmentUpgrade::Trained);
});

// What is locked stays as it is. Missing stones can be paid with diamonds where new values are rolled.
template <bool isWings, int kind>
void Reroll(Game& game, Words& words) {
  // The request holds the garment, whether stones are paid with diamonds, the number of locks and
  // then the locked ids.
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  bool paysStones = words.Int() == 1;
  std::vector<int> kept;
  for (int count = words.Int(); count > 0; --count) kept.push_back(words.Int());
  int quality = RowOf(isWings, garment->guid).quality;
  auto& traits = kind == wash ? garment->figures : garment->effects;
  // At least one trait must stay unlocked, or there would be nothing to roll. New effects can't
  // have their stones paid with diamonds.
  if (static_cast<int>(kept.size()) >= traits.Count() || (paysStones && kind != wash)) Refuse();
  // The kind serves three ends: it picks the traits, is the type in this table, and is what
  // TellUpgrade sends.
  Ref<SAppearaceBaptizeRefine> row = upgrades.Get(quality, kind);
  Ref<SAppearanceLockEffect> lock = locks.Get(static_cast<int>(kept.size()));
  if (!row || !lock) Refuse();
  double diamonds = kind == wash ? lock->wash_cost_ : lock->count_;
  // Covers the whole number of stones, on top of the price for the locks: 3 stones at 20 and locks
  // for 10 make 70 diamonds, and no stone is taken.
  if (paysStones) diamonds += 1.0 * row->consume_num_ * row->money_;
  // Diamonds and stones go into one charge, and nothing is rolled before it.
  Charge(game, {{ECostType_Money, 0, diamonds},
                {ECostType_Item, row->consume_id_, paysStones ? 0.0 : row->consume_num_}});
  // New figures keep their kinds and only get other values, which can be lower than before. New
  // effects can be of other kinds.
  if (kind == wash) {
    for (auto figure : garment->figures) {
      if (std::find(kept.begin(), kept.end(), figure->id) == kept.end())
        figure->value = Rolled(quality, figure->id);
    }
  } else {
    RollEffects(*garment, kept);
  }
  if (!kept.empty()) TellLocked(game, *garment, kept);
  TellUpgrade(game, *garment, kind);
}
Verb baptizeFashion("baptizeFashion", &Reroll<false, wash>);
Verb baptizeWings("baptizeWings", &Reroll<true, wash>);
Verb refineFashion("refineFashion", &Reroll<false, refine>);
Verb refineWings("refineWings", &Reroll<true, refine>);

// --- Stones: each is made of lower ones.

Verb fuseStone("fuseStoneOfAppearace", [](Game& game, Words& words) {
  constexpr int succeeded = 1;
  int stone = words.Int(), count = words.Int();
  // Searched by the stone that comes out, while the table's key is the stone that goes in.
  Ref<SAppearaceFuseStone> row =
      fuseStones.GetAll().Find([=](const auto& row) { return row->fused_id_ == stone; });
  if (!row || count < 1) Refuse();
  // With 3 lower stones for each, 4 new ones use 12. There is no roll: the outcome sent is a
  // constant.
  int used = row->num_ * count;
  Charge(game, {{ECostType_Item, row->id_, static_cast<double>(used)}});
  Give(game, {ERewardType_Item, stone, static_cast<double>(count)});
  Raise::handleFuseAppearaceStone(game.Client(), stone, count, row->id_, used, succeeded);
});

// --- Dyeing: missing dye can be paid with diamonds.

// One of the colours that there are, or with plan 0 one that the player has mixed.
struct Dye {
  int plan = 0, color = 0;
};
// The item needed, how many, and the diamonds for one that is missing, before GV_CustomColorOfPer
// is applied.
struct DyePrice {
  int item = 0, count = 0, money = 0;
};

DyePrice PriceOf(int part, const Dye& dye, int wornPlan) {
  constexpr int brightest = 0xffffff;
  if (!dye.plan) {
    // A mixed colour is a number from 0 to 0xffffff and costs the same whichever it is.
    if (dye.color < 0 || dye.color > brightest) Refuse();
    return {static_cast<int>(getGlobalVar("GV_CustomColorCostItem")),
            static_cast<int>(getGlobalVar("GV_CustomColorCostcount")),
            static_cast<int>(getGlobalVar("GV_BuyCustomColorItemOfMoney"))};
  }
  // The clothes are looked up as 0, so a plan has one price for all clothes. Choosing the plan
  // already worn is refused, while one mixed colour may follow another.
  Ref<SColorStyleData> row = dyes.Get(0, part, dye.plan);
  if (!row || dye.plan == wornPlan) Refuse();
  return {row->cost_item_id_, row->cost_item_cout_, row->money_};
}

template <bool dyesHair, bool dyesBody>
void DyeParts(Game& game, Words& words) {
  Ref<Garment> garment = GarmentFrom(game, words, false);
  // Both start from the present colours, so a part that isn't dyed is written back unchanged.
  Dye hair{garment->hairPlan, garment->hairColor}, body{garment->bodyPlan, garment->bodyColor};
  std::map<int, DyePrice> needed;  // by item
  auto read = [&](int part, Dye& dye) {
    // Sets the new plan and hands back the old one, which PriceOf needs to see whether anything
    // changes.
    int worn = std::exchange(dye.plan, words.Int());
    dye.color = words.Int();
    DyePrice price = PriceOf(part, dye, worn);
    // Hair and body may need the same item, so their counts are added up: 2 and 3 make 5. Kept
    // apart, a stock of 3 would seem enough for each of them.
    auto [at, isNew] = needed.try_emplace(price.item, price);
    if (!isNew) at->second.count += price.count;
  };
  // Hair is read before body, as the words come, and the choice about missing dye follows both.
  if (dyesHair) read(EColorStyleType_Hair, hair);
  if (dyesBody) read(EColorStyleType_Body, body);
  bool paysDye = words.Int() == 1;

  std::vector<Good> price;
  bool isDyeBought = false;
  for (auto& [item, need] : needed) {
    // With 5 needed and 3 in the bag, 2 are missing: the 3 are taken and diamonds pay for the 2.
    // Without leave to pay, the request is refused.
    int missing = std::max(need.count - ItemCount(game, item), 0);
    isDyeBought |= missing > 0;
    if (missing && !paysDye) Refuse("染め粉が足りません");
    price.push_back({ECostType_Item, item, 1.0 * need.count - missing});
    price.push_back(
        {ECostType_Money, 0, std::floor(getGlobalVar("GV_CustomColorOfPer") * missing * need.money)});
  }
  // One charge for everything, before the garment changes, so a refusal leaves its colours alone.
  Charge(game, price);
  if (isDyeBought) Raise::handleBuyCustomColorSuccess(game.Client());
  garment->hairPlan = hair.plan;
  garment->hairColor = hair.color;
  garment->bodyPlan = body.plan;
  garment->bodyColor = body.color;
  // Turns false again once both parts are back on plan 1, and then no colours are sent on arrival.
  garment->isDyed = hair.plan != 1 || body.plan != 1;
  TellColors(game, *garment);
}
Verb dyeHair("setFashionHairColor", &DyeParts<true, false>);
Verb dyeBody("setFashionBodyColor", &DyeParts<false, true>);
Verb dyeAll("setFashionAllColor", &DyeParts<true, true>);

}  // namespace
