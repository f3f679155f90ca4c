/*
 * Builds garments from table rows and random rolls, keeps them in the player's wardrobe and
 * reports them to the client. Make takes the number and range of figures and effects from the
 * quality in the garment's row, and numbers garments from a counter in the Wardrobe state.
 * Reporting goes in two steps: Describe hands over the values, then a closing call, such as the
 * one in Tell, says what becomes of them. Wear is registered once for clothes and once for wings
 * and turns worn garments into gains for a hero. A garment's slot is the state they share: 0 means
 * owned but not worn.
 */
#include "clientdll/appearance/wardrobe/Garments.h"

#include <map>

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/appearance/wardrobe/Wardrobe.h"
#include "clientdll/raise/Appearance.h"
#include "clientdll/raise/Fashion.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordTables.h"

#include "clientdll/appearance/wardrobe/Wardrobe.inc"

namespace wardrobe {

namespace {

// Make draws from these without putting any back, so a quality can give at most five figures.
constexpr int figureKinds[] = {HpMax, Attack, Magic, Defence, MagicDefence};

// What belongs to a profession is joined by "|".
Text ForAll(const Text& part) {
  // Four copies match the four figures in the loader of the clothes: "x" becomes "x|x|x|x".
  return Str(part, "|", part, "|", part, "|", part);
}

// A template because the rows of clothes and wings are different types with the same field names.
// It reads the row unchecked, so the row must exist.
template <class T>
Row Common(const Ref<T>& row) {
  return {row->quality_, row->wear_limit_level_, row->sell_of_ticket_, row->can_fuse_ == 1,
          row->time_,    row->buffer_scale_};
}

Ref<Trait> MakeTrait(int id, double value) {
  auto trait = New<Trait>();
  trait->id = id;
  trait->value = value;
  return trait;
}

}  // namespace

// The suit takes the place of the figure's body; the default clothes are the figure's own. The hair is its
// own with all of them, but can be dyed.
Table<SFashionData> clothes("fashions", {"guid_"}, {}, [](SFashionData& row) {
  // An empty resource means the figure's own body, so the first entry becomes "Player_Boy01_Body
  // Player_Boy01 Player_Boy01"; a suit replaces the last two names in it. The row's field is
  // overwritten only after the loop.
  Text suits = "", hair = "", suit = row.body_Fashion_res_;
  for (const char* figure : {"Player_Boy01", "Player_Girl01", "Player_Boy02", "Player_Girl02"}) {
    Text mesh = suit.IsEmpty() ? Text(figure) : suit;
    // Taken before suits grows, and good for both strings, since they gain an entry in the same
    // round.
    const char* bar = suits.IsEmpty() ? "" : "|";
    suits = Str(suits, bar, figure, "_Body ", mesh, " ", mesh);
    hair = Str(hair, bar, figure, "_Hair Hair/", figure, " ", figure, "_Hair");
  }
  row.body_Fashion_res_ = suits;
  row.hair_Fashion_res_ = hair;
  row.icon_ = ForAll(row.icon_);
  row.atlas_ = ForAll(row.atlas_);
  // Plan 1 is also what Make gives new clothes and what DyeParts takes for undyed.
  row.body_default_id_.fill(1);
  row.hair_default_id_.fill(1);
});
Table<SWingsData> wingKinds("wings", {"guid_"}, {}, [](SWingsData& row) { row.atlas_ = ForAll(row.atlas_); });
Table<Costume> costumes("costumes", {"clothes"});
Table<SAppearanceShop> clothesShop("fashion-shop", {"guid_"});
Table<SAppearanceShop> wingsShop("wings-shop", {"guid_"});
Table<GarmentQuality> garmentQualities("garment-qualities", {"quality"});
Table<EffectRow> effects("garment-effects", {"effect_id_"});
Table<SAppearaceBaptizeRefine> upgrades("garment-upgrades", {"quality_", "type_"});
// Keyed by how many traits are locked. Zero needs a row too, since Reroll looks it up even when
// nothing is locked.
Table<SAppearanceLockEffect> locks("garment-locks", {"num_"});
Table<SAppearaceFuseStone> fuseStones("fuse-stones", {"id_"});
Table<SColorStyleData> dyes("dyes", {"Fashion_id_", "style_type_", "plan_id_"});

bool IsThere(bool isWings, int guid) {
  return isWings ? static_cast<bool>(wingKinds.Get(guid)) : static_cast<bool>(clothes.Get(guid));
}
// Needs a guid that IsThere accepts. Make checks that before it creates a garment, so a garment's
// own guid can be passed here.
Row RowOf(bool isWings, int guid) {
  return isWings ? Common(wingKinds.Get(guid)) : Common(clothes.Get(guid));
}

List<Ref<Garment>> All(Game& game) {
  return game.Of<Wardrobe>()->garments;
}
// Takes one word from the request, so its place among the caller's reads matters. The kind must
// match as well as the id: wings can't be handed to a verb for clothes. Callers use the result
// without a null check.
Ref<Garment> GarmentFrom(Game& game, Words& words, bool isWings) {
  int id = words.Int();
  Ref<Garment> garment =
      All(game).Find([=](auto& garment) { return garment->id == id && garment->isWings == isWings; });
  if (!garment) Refuse();
  return garment;
}
// Gives null for an empty place. Slot 0 would match a garment that is not worn, so callers have to
// rule it out.
Ref<Garment> WornAt(Game& game, bool isWings, int slot) {
  return All(game).Find([=](auto& garment) { return garment->isWings == isWings && garment->slot == slot; });
}

// Can change the wardrobe: if no clothes have the default guid, they are made here, without
// telling the client.
Ref<Garment> DefaultClothes(Game& game) {
  int guid = static_cast<int>(getGlobalVar("GV_DefaultFashionGuid"));
  Ref<Garment> own =
      All(game).Find([=](auto& garment) { return !garment->isWings && garment->guid == guid; });
  return own ? own : Make(game, false, guid);
}

// --- What they give.

double MostOf(int quality, int property) {
  constexpr double health = 7700;  // of a hero at level 40
  // With a share of 50, health gives 3850, attack 7700 / 8 * 0.5 = 481.25, rounded up to 482, and
  // defence 227. A quality without a row gives 0.
  double basis = property == HpMax                         ? health
                 : property == Attack || property == Magic ? health / 8
                                                           : health / 17;
  Ref<GarmentQuality> row = garmentQualities.Get(quality);
  return row ? std::ceil(basis * row->share / 100) : 0;
}
// A third of the most, rounded up: 482 gives 161.
double LeastOf(int quality, int property) {
  return std::ceil(MostOf(quality, property) / 3);
}
// Both ends are whole numbers, so rounding can't leave the range. Between 161 and 482, a random
// 0.5 gives 321.5, which becomes 322.
double Rolled(int quality, int property) {
  double least = LeastOf(quality, property);
  return std::round(least + RandomFloat(0, 1) * (MostOf(quality, property) - least));
}

// Effects in kept stay with their values, the others go, and new ones fill up to the number of the
// quality. An empty kept rolls them all.
void RollEffects(Garment& garment, const std::vector<int>& kept) {
  int count = garmentQualities.Get(RowOf(garment.isWings, garment.guid).quality)->effects;
  garment.effects.RemoveAll(
      [&](auto& effect) { return std::find(kept.begin(), kept.end(), effect->id) == kept.end(); });
  // Gathered after the removal, so an effect just dropped can come back, while one that was kept
  // can't appear twice.
  auto left = effects.GetAll().FindAll([&](auto& row) {
    return !garment.effects.Find([&](auto& effect) { return effect->id == row->effect_id_; });
  });
  // Stops early when no other effects are left, so a garment can end up with fewer than its
  // quality allows.
  while (garment.effects.Count() < count && left.Count()) {
    Ref<EffectRow> row = AnyOf(left);
    left.Remove(row);
    garment.effects.Add(
        MakeTrait(row->effect_id_, std::round(row->least + RandomFloat(0, 1) * (row->most - row->least))));
  }
}

template <bool isWings>
static void Wear(Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
  bool isLord = hero.sid > leaderBegin;
  for (auto garment : All(game)) {
    if (!garment->slot || garment->isWings != isWings) continue;
    // The lord gains the whole figure, other heroes a part: 100 with a share of 0.2 gives them 20.
    // The share doesn't touch the effects below.
    double part = isLord ? 1 : RowOf(garment->isWings, garment->guid).share;
    for (auto figure : garment->figures) gained[figure->id] += figure->value * part;
    for (auto effect : garment->effects) {
      Ref<EffectRow> row = effects.Get(effect->id);
      bool isForLord = row->specific_type_ == GarmentEffect::PropertyOfLord;
      int property = PropertyOf(row->property.View());
      // Effects count in ten-thousandths of the basis: 500 on a basis of 2000 adds 100. Taking
      // basis and not gained keeps garments from multiplying each other's gains.
      if (isLord || !isForLord) gained[property] += basis[property] * effect->value / 10000;
    }
  }
}
static Growth clothesWorn(&Wear<false>), wingsWorn(&Wear<true>);

// The guid picks where to start in figureKinds: 7 with three figures gives 7 % 5 = 2, hence magic,
// defence and magic defence. Each value lies halfway between least and most.
List<Ref<Trait>> FiguresInShop(bool isWings, int guid) {
  auto figures = List<Ref<Trait>>::New();
  int quality = RowOf(isWings, guid).quality;
  while (figures.Count() < garmentQualities.Get(quality)->figures) {
    int kind = figureKinds[(guid + figures.Count()) % std::size(figureKinds)];
    figures.Add(MakeTrait(kind, std::round((LeastOf(quality, kind) + MostOf(quality, kind)) / 2)));
  }
  return figures;
}

// Uses no random number: guid and i choose the row, and the value is the middle of its range. The
// count is capped by the number of effects there are.
List<Ref<Trait>> EffectsInShop(bool isWings, int guid) {
  auto chosen = List<Ref<Trait>>::New();
  auto all = effects.GetAll();
  int count = garmentQualities.Get(RowOf(isWings, guid).quality)->effects;
  for (int i = 0; i < std::min(count, all.Count()); ++i) {
    Ref<EffectRow> row = OneOf(all, guid * 3 + i);
    chosen.Add(MakeTrait(row->effect_id_, std::round((row->least + row->most) / 2)));
  }
  return chosen;
}

// --- Telling the client.

static std::int64_t EndOf(const Garment& garment) {
  // A garment kept for good has 0 as its end, which the client gets as -1.
  return garment.ends ? static_cast<std::int64_t>(garment.ends) : -1;
}

// Sends the base record, then the figures, then the effects one by one. On its own this is
// incomplete: the caller has to follow it with the call that says what happened to the garment.
void Describe(Game& game, const Garment& garment) {
  int client = game.Client();
  std::uint8_t tag = garment.isWings ? GarmentTag::Wings : GarmentTag::Clothes,
               state = garment.slot ? EWingsState_On : EWingsState_Own;
  if (garment.isWings) {
    auto info = New<SWingBaseInfo>();
    info->inst_id_ = garment.id;
    info->guid_ = garment.guid;
    info->state_ = state;
    info->equip_index_ = static_cast<std::uint8_t>(garment.slot);
    info->expire_time_ = EndOf(garment);
    Raise::handleBeginAcceptPlayerWings(client, info);
  } else {
    auto info = New<SFashionBaseInfo>();
    info->id_ = garment.id;
    info->guid_ = garment.guid;
    info->state_ = state;
    info->equip_index_ = static_cast<std::uint8_t>(garment.slot);
    info->expire_time_ = EndOf(garment);
    info->body_plant_id_ = static_cast<std::uint8_t>(garment.bodyPlan);
    info->custom_body_color_ = garment.bodyColor;
    info->hair_plant_id_ = static_cast<std::uint8_t>(garment.hairPlan);
    info->custom_hair_color_ = garment.hairColor;
    Raise::handleBeginAcceptPlayerFashion(client, info);
  }
  auto figures = List<Ref<SProInfo>>::New();
  for (auto figure : garment.figures) {
    auto info = New<SProInfo>();
    info->pro_index_ = static_cast<std::uint8_t>(figure->id);
    info->pro_value_ = static_cast<float>(figure->value);
    figures.Add(info);
  }
  Raise::handleFashionProps(client, tag, figures, figures.Count());
  // Runs on through both branches, so effects of the lord and others share one numbering: three
  // effects get 0, 1 and 2 whichever kind they are.
  std::uint8_t order = 0;
  for (auto effect : garment.effects) {
    Ref<EffectRow> row = effects.Get(effect->id);
    int property = PropertyOf(row->property.View());
    float value = static_cast<float>(effect->value);
    if (row->specific_type_ == GarmentEffect::PropertyOfLord) {
      Raise::handleFashionPropsLeaderEffectAttri(client, tag, effect->id, property, 1, value, order++);
    } else {
      Raise::handleFashionPropsAddEffectAttris(client, tag, effect->id, property, 1, value, 0,
                                               List<int>::New(), order++);
    }
  }
}

// The closing call carries only the list and no id, so nothing else may be described between the
// two.
void Tell(Game& game, const Garment& garment, std::uint8_t list) {
  Describe(game, garment);
  garment.isWings ? Raise::handleAddWings(game.Client(), list) : Raise::handleAddFashion(game.Client(), list);
}

void TellColors(Game& game, const Garment& garment) {
  Raise::handleSetFashionColor(
      game.Client(), garment.id, garment.guid, garment.slot ? EWingsState_On : EWingsState_Own,
      static_cast<std::uint8_t>(garment.hairPlan), garment.hairColor,
      static_cast<std::uint8_t>(garment.bodyPlan), garment.bodyColor, garment.isDyed);
}

// Throws for an unknown guid before anything changes. The new garment is in the wardrobe when this
// returns, but the client doesn't know of it until the caller tells it.
Ref<Garment> Make(Game& game, bool isWings, int guid) {
  if (!IsThere(isWings, guid)) Throw(Str("there is no garment ", guid).String());
  auto wardrobe = game.Of<Wardrobe>();
  auto garment = New<Garment>();
  // Clothes and wings share the counter, so an id belongs to one garment of either kind.
  garment->id = ++wardrobe->lastId;
  garment->guid = guid;
  garment->isWings = isWings;
  garment->bodyPlan = garment->hairPlan = isWings ? 0 : 1;
  int quality = RowOf(isWings, guid).quality;
  // Each kind drawn is taken out, so no figure comes twice.
  auto left = List<int>::New();
  for (int kind : figureKinds) left.Add(kind);
  for (int i = garmentQualities.Get(quality)->figures; i > 0; --i) {
    int kind = AnyOf(left);
    left.Remove(kind);
    garment->figures.Add(MakeTrait(kind, Rolled(quality, kind)));
  }
  RollEffects(*garment, {});
  // Zero days leave the end at 0, which means for good. Three days end 259200 seconds from now.
  if (int days = RowOf(isWings, guid).days) garment->ends = game.Now() + days * secondsOfDay;
  wardrobe->garments.Add(garment);
  return garment;
}

// Doesn't look at the slot or refresh what the player shows, so it suits garments that are not
// worn; fusing checks that first.
void Drop(Game& game, const Ref<Garment>& garment) {
  game.Of<Wardrobe>()->garments.Remove(garment);
  garment->isWings ? Raise::handleDelWings(game.Client(), garment->id)
                   : Raise::handleDeleteFashion(game.Client(), garment->id, 0);
}

namespace {

template <bool isWings>
double CountOf(Game& game, int guid) {
  return All(game)
      .FindAll([=](auto& garment) { return garment->isWings == isWings && garment->guid == guid; })
      .Count();
}
// Makes whole garments only: 2.5 gives two, and anything below 1, negative numbers included, gives
// none.
template <bool isWings>
void Get(Game& game, int guid, double by) {
  for (; by >= 1; --by) Tell(game, *Make(game, isWings, guid));
}
Kind asClothes(ERewardType_Fashion, Kind::none, &CountOf<false>, &Get<false>);
Kind asWings(ERewardType_Wing, Kind::none, &CountOf<true>, &Get<true>);

}  // namespace

}  // namespace wardrobe

// Passes the same function that clothesWorn registers, so power and gains follow the same rules.
double PowerByClothes(Game& game) {
  return PowerGained(game, &wardrobe::Wear<false>);
}
double PowerByWings(Game& game) {
  return PowerGained(game, &wardrobe::Wear<true>);
}
