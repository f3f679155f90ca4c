// The lord's clothes and wings: bought, fused of others, improved, and worn in six places each. The player's
// own hero gains by all that is worn, the others by a part of it.
#include "clientdll/appearance/wardrobe/Wardrobe.h"

#include <map>

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/appearance/wardrobe/Wardrobe.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/appearance/wardrobe/Wardrobe.inc"

using namespace GameClient;

namespace {

constexpr int places = 6, bestQuality = 12;
constexpr double secondsOfDay = 86400;
constexpr int qualities[] = {2, 4, 7, 12};
constexpr int figureKinds[] = {HpMax, Attack, Magic, Defence, MagicDefence};

// What belongs to a profession is joined by "|".
Text ForAll(const Text& part) {
  return Str(part, "|", part, "|", part, "|", part);
}

// The suit takes the place of the figure's body; the default clothes are the figure's own. The hair is its
// own with all of them, but can be dyed.
Table<SFashionData> clothes("fashions", {"guid_"}, {}, [](SFashionData& row) {
  Text suits = "", hair = "", suit = row.body_Fashion_res_;
  for (const char* figure : {"Player_Boy01", "Player_Girl01", "Player_Boy02", "Player_Girl02"}) {
    Text mesh = suit.IsEmpty() ? Text(figure) : suit;
    const char* bar = suits.IsEmpty() ? "" : "|";
    suits = Str(suits, bar, figure, "_Body ", mesh, " ", mesh);
    hair = Str(hair, bar, figure, "_Hair Hair/", figure, " ", figure, "_Hair");
  }
  row.body_Fashion_res_ = suits;
  row.hair_Fashion_res_ = hair;
  row.icon_ = ForAll(row.icon_);
  row.atlas_ = ForAll(row.atlas_);
  row.body_default_id_.fill(1);
  row.hair_default_id_.fill(1);
});
Table<SWingsData> wingKinds("wings", {"guid_"}, {}, [](SWingsData& row) { row.atlas_ = ForAll(row.atlas_); });
Table<SAppearanceShop> clothesShop("fashion-shop", {"guid_"});
Table<SAppearanceShop> wingsShop("wings-shop", {"guid_"});
Table<GarmentQuality> garmentQualities("garment-qualities", {"quality"});
Table<EffectRow> effects("garment-effects", {"effect_id_"});
Table<SAppearaceBaptizeRefine> upgrades("garment-upgrades", {"quality_", "type_"});
Table<SAppearanceLockEffect> locks("garment-locks", {"num_"});
Table<SAppearaceFuseStone> fuseStones("fuse-stones", {"id_"});
Table<SColorStyleData> dyes("dyes", {"Fashion_id_", "style_type_", "plan_id_"});

// What both kinds have in common.
struct Row {
  int quality = 0, level = 0, sellFor = 0;
  bool canFuse = false;
  int days = 0;  // for which it is lent
  double share = 0;
};
template <class T>
Row Common(const Ref<T>& row) {
  return {row->quality_, row->wear_limit_level_, row->sell_of_ticket_, row->can_fuse_ == 1,
          row->time_,    row->buffer_scale_};
}
bool IsThere(bool isWings, int guid) {
  return isWings ? static_cast<bool>(wingKinds.Get(guid)) : static_cast<bool>(clothes.Get(guid));
}
Row RowOf(bool isWings, int guid) {
  return isWings ? Common(wingKinds.Get(guid)) : Common(clothes.Get(guid));
}

List<Ref<Garment>> All(Game& game) {
  return game.Of<Wardrobe>()->garments;
}
Ref<Garment> Find(Game& game, int id, bool isWings) {
  return All(game).Find([=](auto& garment) { return garment->id == id && garment->isWings == isWings; });
}
Ref<Garment> GarmentFrom(Game& game, Words& words, bool isWings) {
  Ref<Garment> garment = Find(game, words.Int(), isWings);
  if (!garment) Refuse();
  return garment;
}
Ref<Garment> WornAt(Game& game, bool isWings, int slot) {
  return All(game).Find([=](auto& garment) { return garment->isWings == isWings && garment->slot == slot; });
}

// --- What they give.

double MostOf(int quality, int property) {
  constexpr double health = 7700;  // of a hero at level 40
  double basis = property == HpMax                         ? health
                 : property == Attack || property == Magic ? health / 8
                                                           : health / 17;
  Ref<GarmentQuality> row = garmentQualities.Get(quality);
  return row ? std::ceil(basis * row->share / 100) : 0;
}
double LeastOf(int quality, int property) {
  return std::ceil(MostOf(quality, property) / 3);
}
double Rolled(int quality, int property) {
  double least = LeastOf(quality, property);
  return std::round(least + RandomFloat(0, 1) * (MostOf(quality, property) - least));
}

Ref<Trait> MakeTrait(int id, double value) {
  auto trait = New<Trait>();
  trait->id = id;
  trait->value = value;
  return trait;
}

void RollEffects(Garment& garment, const std::vector<int>& kept) {
  int count = garmentQualities.Get(RowOf(garment.isWings, garment.guid).quality)->effects;
  garment.effects.RemoveAll(
      [&](auto& effect) { return std::find(kept.begin(), kept.end(), effect->id) == kept.end(); });
  auto left = effects.GetAll().FindAll([&](auto& row) {
    return !garment.effects.Find([&](auto& effect) { return effect->id == row->effect_id_; });
  });
  while (garment.effects.Count() < count && left.Count()) {
    Ref<EffectRow> row = left[RandomInt(0, left.Count())];
    left.Remove(row);
    garment.effects.Add(
        MakeTrait(row->effect_id_, std::round(row->least + RandomFloat(0, 1) * (row->most - row->least))));
  }
}

template <bool isWings>
void Wear(Game& game, const Hero& hero, const Figures& basis, Figures& gained) {
  bool isLord = hero.sid > leaderBegin;
  for (auto garment : All(game)) {
    if (!garment->slot || garment->isWings != isWings) continue;
    double part = isLord ? 1 : RowOf(garment->isWings, garment->guid).share;
    for (auto figure : garment->figures) gained[figure->id] += figure->value * part;
    for (auto effect : garment->effects) {
      Ref<EffectRow> row = effects.Get(effect->id);
      bool isForLord = row->specific_type_ == 4;
      int property = PropertyOf(row->property.View());
      if (isLord || !isForLord) gained[property] += basis[property] * effect->value / 10000;
    }
  }
}
Growth clothesWorn(&Wear<false>), wingsWorn(&Wear<true>);

// What the shop sells is always the same, since it is shown there: middling figures.
List<Ref<Trait>> FiguresInShop(bool isWings, int guid) {
  auto figures = List<Ref<Trait>>::New();
  int quality = RowOf(isWings, guid).quality;
  while (figures.Count() < garmentQualities.Get(quality)->figures) {
    int kind = figureKinds[(guid + figures.Count()) % std::size(figureKinds)];
    figures.Add(MakeTrait(kind, std::round((LeastOf(quality, kind) + MostOf(quality, kind)) / 2)));
  }
  return figures;
}

List<Ref<Trait>> EffectsInShop(bool isWings, int guid) {
  auto chosen = List<Ref<Trait>>::New();
  auto all = effects.GetAll();
  int count = garmentQualities.Get(RowOf(isWings, guid).quality)->effects;
  for (int i = 0; i < std::min(count, all.Count()); ++i) {
    Ref<EffectRow> row = all[(guid * 3 + i) % all.Count()];
    chosen.Add(MakeTrait(row->effect_id_, std::round((row->least + row->most) / 2)));
  }
  return chosen;
}

void ShowHeroes(Game& game) {
  for (auto hero : game.Of<Army>()->heroes) {
    if (hero->star) Show(game, *hero);
  }
}

// --- Telling the client: piece by piece, then what is to become of it.

std::int64_t EndOf(const Garment& garment) {
  return garment.ends ? static_cast<std::int64_t>(garment.ends) : -1;
}

void Describe(Game& game, const Garment& garment) {
  int client = game.Client();
  std::uint8_t tag = garment.isWings ? 2 : 1, state = garment.slot ? 2 : 1;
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
  std::uint8_t order = 0;
  for (auto effect : garment.effects) {
    Ref<EffectRow> row = effects.Get(effect->id);
    int property = PropertyOf(row->property.View());
    float value = static_cast<float>(effect->value);
    if (row->specific_type_ == 4) {
      Raise::handleFashionPropsLeaderEffectAttri(client, tag, effect->id, property, 1, value, order++);
    } else {
      Raise::handleFashionPropsAddEffectAttris(client, tag, effect->id, property, 1, value, 0,
                                               List<int>::New(), order++);
    }
  }
}

void Tell(Game& game, const Garment& garment, std::uint8_t list = 0) {
  Describe(game, garment);
  garment.isWings ? Raise::handleAddWings(game.Client(), list) : Raise::handleAddFashion(game.Client(), list);
}

void TellColors(Game& game, const Garment& garment) {
  Raise::handleSetFashionColor(game.Client(), garment.id, garment.guid, garment.slot ? 2 : 1,
                               static_cast<std::uint8_t>(garment.hairPlan), garment.hairColor,
                               static_cast<std::uint8_t>(garment.bodyPlan), garment.bodyColor,
                               garment.isDyed);
}

Ref<Garment> Make(Game& game, bool isWings, int guid) {
  if (!IsThere(isWings, guid)) Throw(Str("there is no garment ", guid).String());
  auto wardrobe = game.Of<Wardrobe>();
  auto garment = New<Garment>();
  garment->id = ++wardrobe->lastId;
  garment->guid = guid;
  garment->isWings = isWings;
  garment->bodyPlan = garment->hairPlan = isWings ? 0 : 1;
  int quality = RowOf(isWings, guid).quality;
  auto left = List<int>::New();
  for (int kind : figureKinds) left.Add(kind);
  for (int i = garmentQualities.Get(quality)->figures; i > 0; --i) {
    int kind = left[RandomInt(0, left.Count())];
    left.Remove(kind);
    garment->figures.Add(MakeTrait(kind, Rolled(quality, kind)));
  }
  RollEffects(*garment, {});
  if (int days = RowOf(isWings, guid).days) garment->ends = game.Now() + days * secondsOfDay;
  wardrobe->garments.Add(garment);
  return garment;
}

void Drop(Game& game, const Ref<Garment>& garment) {
  game.Of<Wardrobe>()->garments.Remove(garment);
  garment->isWings ? Raise::handleDelWings(game.Client(), garment->id)
                   : Raise::handleDeleteFashion(game.Client(), garment->id, 0);
}

template <bool isWings>
double CountOf(Game& game, int guid) {
  return All(game)
      .FindAll([=](auto& garment) { return garment->isWings == isWings && garment->guid == guid; })
      .Count();
}
template <bool isWings>
void Get(Game& game, int guid, double by) {
  for (; by >= 1; --by) Tell(game, *Make(game, isWings, guid));
}
Kind asClothes(ERewardType_Fashion, Kind::none, &CountOf<false>, &Get<false>);
Kind asWings(ERewardType_Wing, Kind::none, &CountOf<true>, &Get<true>);

// What the figure shows is what is worn at the first place. The default clothes lie there when there are no
// others: they are the first garment of all, and nobody counts them.
Ref<Garment> DefaultClothes(Game& game) {
  int guid = static_cast<int>(getGlobalVar("GV_DefaultFashionGuid"));
  Ref<Garment> own =
      All(game).Find([=](auto& garment) { return !garment->isWings && garment->guid == guid; });
  return own ? own : Make(game, false, guid);
}

void ShowWorn(Game& game) {
  auto player = game.Player();
  Ref<Garment> own = DefaultClothes(game), dress = WornAt(game, false, 1), wings = WornAt(game, true, 1);
  if (!dress) {
    own->slot = 1;
    dress = own;
  }
  player->player_defualt_fashion_id_ = own->id;
  player->player_fashion_id_ = dress->id;
  player->player_wings_id_ = wings ? wings->id : 0;
  player->show_appearace_ = game.Of<Wardrobe>()->isHidden ? 0 : 1;
  game.Show();
}

During tell(Moment::Arrival, [](Game& game) {
  ShowWorn(game);
  for (auto garment : All(game)) {
    Tell(game, *garment);
    if (garment->isDyed) TellColors(game, *garment);
  }
});

During welcome(Moment::Tick, [](Game& game) {
  constexpr int opensAt = 13;
  if (game.Player()->player_level_ < opensAt) return;
  if (std::exchange(game.Of<Wardrobe>()->isWelcomed, true)) return;
  SendMail(
      game, "仕立屋", "新しい衣装",
      "君主の衣装を着替えられるようになりました。まずは一着、お贈りします。君主の画面からお試しください。",
      {RewardOf({ERewardType_Fashion, 2, 1}), RewardOf({ERewardType_AppearanceCoin, 0, 60})});
});

// --- Wearing.

bool IsOpen(Game& game, bool isWings, int slot) {
  Text value = Str(isWings ? "GV_WingOpenLevel" : "GV_FashionOpenLevel", slot);
  return slot >= 1 && slot <= places && game.Player()->player_level_ >= getGlobalVar(value.String().c_str());
}

template <bool isWings>
void PutOn(Game& game, Words& words) {
  int slot = words.Int();
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  if (!IsOpen(game, isWings, slot) || garment->slot) Refuse();
  int level = RowOf(isWings, garment->guid).level;
  if (game.Player()->player_level_ < level) Refuse(Str("レベル", level, "から身につけられます"));
  Ref<Garment> before = WornAt(game, isWings, slot);
  if (before) before->slot = 0;
  garment->slot = slot;
  ShowWorn(game);
  ShowHeroes(game);
  int old = before ? before->id : 0;
  auto place = static_cast<std::uint8_t>(slot);
  isWings ? Raise::handleEquipWings(game.Client(), place, old, garment->id)
          : Raise::handleEquipFashion(game.Client(), place, old, garment->id, 0, garment->guid);
}
Verb equipFashion("equipFashion", &PutOn<false>);
Verb equipWings("equipWings", &PutOn<true>);

template <bool isWings>
void TakeOff(Game& game, Words& words) {
  int slot = words.Int();
  Ref<Garment> garment = slot ? WornAt(game, isWings, slot) : nullptr;
  if (!garment || garment == DefaultClothes(game)) Refuse();
  garment->slot = 0;
  ShowWorn(game);
  ShowHeroes(game);
  if (isWings) return Raise::handleRemoveEquipWings(game.Client(), garment->id, 0, garment->guid);
  Raise::handleUnequipFashion(game.Client(), static_cast<std::uint8_t>(slot));
  Ref<Garment> own = DefaultClothes(game);
  if (slot == 1) Raise::handleEquipFashion(game.Client(), 1, 0, own->id, 0, own->guid);
}
Verb unEquipFashion("unEquipFashion", &TakeOff<false>);
Verb removeEquipWings("removeEquipWings", &TakeOff<true>);

constexpr double longestLoan = 7 * secondsOfDay;
KeptMoment loans(&Wardrobe::garments, &Garment::ends, longestLoan);

// What was lent goes back, even while it is worn.
void TakeBack(Game& game, const Ref<Garment>& garment) {
  constexpr int isOver = 1;
  auto slot = static_cast<std::uint8_t>(garment->slot);
  game.Of<Wardrobe>()->garments.Remove(garment);
  ShowWorn(game);
  ShowHeroes(game);
  if (garment->isWings) {
    Raise::handleRemoveEquipWings(game.Client(), garment->id, isOver, garment->guid);
    return;
  }
  if (slot) Raise::handleUnequipFashion(game.Client(), slot);
  Raise::handleDeleteFashion(game.Client(), garment->id, isOver);
  Ref<Garment> own = DefaultClothes(game);
  if (slot == 1) Raise::handleEquipFashion(game.Client(), 1, 0, own->id, 0, own->guid);
}
During lent(Moment::Tick, [](Game& game) {
  Ref<Garment> over =
      All(game).Find([&](auto& garment) { return garment->ends && garment->ends <= game.Now(); });
  if (over) TakeBack(game, over);
});

template <bool isWings>
void Drag(Game& game, Words& words) {
  int from = words.Int(), to = words.Int();
  Ref<Garment> moved = from ? WornAt(game, isWings, from) : nullptr, there = WornAt(game, isWings, to);
  if (!moved || from == to || !IsOpen(game, isWings, to) || moved == DefaultClothes(game)) Refuse();
  moved->slot = to;
  if (there) there->slot = from;
  Raise::handleDragEquipApperance(game.Client(), isWings, 1, static_cast<std::uint8_t>(from),
                                  static_cast<std::uint8_t>(to));
  ShowWorn(game);
}
Verb dragFashion("dragFashion", &Drag<false>);
Verb dragWing("dragWing", &Drag<true>);

Verb showAppearance("setShowAppearce", [](Game& game, Words& words) {
  game.Of<Wardrobe>()->isHidden = !words.Int();
  ShowWorn(game);
  Raise::handleSetShowAppearace(game.Client(), game.Player()->show_appearace_);
});

// --- Buying and selling.

Good PriceOf(const SAppearanceShop& row, int currency, int count) {
  if (currency == row.cost_money_type_) return {ECostType_Money, 0, 1.0 * row.cost_money_num_ * count};
  if (currency != row.cost_ticket_type_) Refuse();
  return {Kind::none, 0, 1.0 * row.cost_ticket_num_ * count};
}
// Fashion coins are no kind of cost of their own.
void Pay(Game& game, const Good& price) {
  if (price.kind != Kind::none) return Charge(game, {price});
  if (Owned(game, ERewardType_AppearanceCoin) < price.count) Refuse("衣装貨が足りません");
  Give(game, {ERewardType_AppearanceCoin, 0, -price.count});
}

template <bool isWings>
void Buy(Game& game, Words& words) {
  constexpr int most = 99;
  constexpr std::uint8_t bought = 1;
  int currency = words.Int();
  Ref<SAppearanceShop> row = (isWings ? wingsShop : clothesShop).Get(words.Int());
  int count = words.Int();
  if (!row || count < 1 || count > most) Refuse();
  Pay(game, PriceOf(*row, currency, count));
  isWings ? Raise::handleBeginAcceptPlayerWingsArray(game.Client())
          : Raise::handleBeginAcceptPlayerFashionArray(game.Client());
  for (; count > 0; --count) {
    Ref<Garment> garment = Make(game, isWings, row->Item_id_);
    garment->figures = FiguresInShop(isWings, row->Item_id_);
    garment->effects = EffectsInShop(isWings, row->Item_id_);
    Tell(game, *garment, bought);
  }
  isWings ? Raise::handleBuyWingsArray(game.Client()) : Raise::handleBuyFashion(game.Client());
}
Verb buyFashion("buyFashion", &Buy<false>);
Verb buyWings("buyWings", &Buy<true>);

template <bool isWings>
void Sell(Game& game, Words& words) {
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  if (garment->slot || garment == DefaultClothes(game)) Refuse();
  game.Of<Wardrobe>()->garments.Remove(garment);
  Give(game, {ERewardType_AppearanceCoin, 0, 1.0 * RowOf(isWings, garment->guid).sellFor});
  isWings ? Raise::handleSellWings(game.Client(), garment->id)
          : Raise::handleSellFashion(game.Client(), garment->id);
}
Verb sellFashion("sellFashion", &Sell<false>);
Verb sellWings("sellWings", &Sell<true>);

// --- Fusing: two become one of the next quality, after two failures for sure; else one of their own.

int AnyOf(bool isWings, int quality) {
  auto fitting = List<int>::New();
  auto add = [&](const auto& rows) {
    for (auto row : rows) {
      if (row->quality_ == quality && row->can_fuse_ == 1) fitting.Add(row->guid_);
    }
  };
  isWings ? add(wingKinds.GetAll()) : add(clothes.GetAll());
  return fitting[RandomInt(0, fitting.Count())];
}

bool Fuse(Game& game, const Ref<Garment>& a, const Ref<Garment>& b, Ref<Garment>& made) {
  constexpr int chance = 60, failuresAtMost = 2;
  Row row = RowOf(a->isWings, a->guid);
  auto wardrobe = game.Of<Wardrobe>();
  bool succeeds = wardrobe->failures >= failuresAtMost || RandomInt(0, 100) < chance;
  wardrobe->failures = succeeds ? 0 : wardrobe->failures + 1;
  auto* at = std::find(std::begin(qualities), std::end(qualities), row.quality);
  made = Make(game, a->isWings, AnyOf(a->isWings, succeeds ? at[1] : row.quality));
  Drop(game, a);
  Drop(game, b);
  return succeeds;
}

void CheckFusing(const Ref<Garment>& garment, int quality) {
  Row row = RowOf(garment->isWings, garment->guid);
  if (garment->slot || !row.canFuse || row.quality != quality || quality >= bestQuality) Refuse();
}

template <bool isWings>
void FuseTwo(Game& game, Words& words) {
  words.Int();  // what would help: there is nothing of the kind
  Ref<Garment> a = GarmentFrom(game, words, isWings), b = GarmentFrom(game, words, isWings), made;
  int quality = RowOf(isWings, a->guid).quality;
  if (a == b) Refuse();
  CheckFusing(a, quality);
  CheckFusing(b, quality);
  Fuse(game, a, b, made);
  Describe(game, *made);
  auto shown = static_cast<std::uint8_t>(quality);
  isWings ? Raise::handleFuseWings(game.Client(), shown) : Raise::handleFuseFashion(game.Client(), shown);
}
Verb fuseFashion("FuseFashion", &FuseTwo<false>);
Verb fuseWings("FuseWings", &FuseTwo<true>);

template <bool isWings>
void FuseMany(Game& game, Words& words) {
  constexpr std::uint8_t succeeded = 2, failed = 3;
  int quality = words.Int(), count = words.Int();
  auto chosen = List<Ref<Garment>>::New();
  for (; count > 0; --count) {
    Ref<Garment> garment = GarmentFrom(game, words, isWings);
    CheckFusing(garment, quality);
    if (chosen.Contains(garment)) Refuse();
    chosen.Add(garment);
  }
  if (chosen.Count() < 2) Refuse();
  int client = game.Client();
  Raise::handleBeginAcceptPlayerFashionSucArray(client);
  Raise::handleBeginAcceptPlayerFashionFaileArray(client);
  for (int i = 0; i + 1 < chosen.Count(); i += 2) {
    Ref<Garment> made;
    bool succeeds = Fuse(game, chosen[i], chosen[i + 1], made);
    Tell(game, *made, succeeds ? succeeded : failed);
  }
  isWings ? Raise::handleFuseWingsArray(client) : Raise::handleFuseFashionArray(client);
}
Verb fuseFashions("FuseFashionArray", &FuseMany<false>);
Verb fuseManyWings("FuseWingsArray", &FuseMany<true>);

// --- Improving: a step for coins or diamonds, new values, or new effects.

constexpr int wash = 0, refine = 1, trainClothes = 2, trainWings = 3;

void TellUpgrade(Game& game, const Garment& garment, std::uint8_t kind) {
  Describe(game, garment);
  if (garment.slot) ShowHeroes(game);
  garment.isWings ? Raise::handleBaptizeRefineWings(game.Client(), kind, garment.id, 1)
                  : Raise::handleBaptizeRefineFashion(game.Client(), kind, garment.id, 1);
}

Verb train("appearanceTrain", [](Game& game, Words& words) {
  constexpr int steps = 20, told = 2;
  bool isWings = words.Int() == 1;
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  int currency = words.Int(), quality = RowOf(isWings, garment->guid).quality;
  bool isFull =
      !garment->figures.Find([&](auto& figure) { return figure->value < MostOf(quality, figure->id); });
  if (isFull) Refuse("これ以上は強くなりません");
  double price = upgrades.Get(quality, isWings ? trainWings : trainClothes)->money_;
  if (currency != EBuyType_Money && currency != EBuyType_Ticket) Refuse();
  Pay(game, {currency == EBuyType_Money ? int{ECostType_Money} : Kind::none, 0, price});
  for (auto figure : garment->figures) {
    double most = MostOf(quality, figure->id);
    figure->value = std::min(most, figure->value + std::max(1.0, std::round(most / steps)));
  }
  TellUpgrade(game, *garment, told);
});

// What is locked stays as it is. Missing stones can be paid with diamonds where new values are rolled.
template <bool isWings, int kind>
void Reroll(Game& game, Words& words) {
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  bool paysStones = words.Int() == 1;
  std::vector<int> kept;
  for (int count = words.Int(); count > 0; --count) kept.push_back(words.Int());
  int quality = RowOf(isWings, garment->guid).quality;
  auto& traits = kind == wash ? garment->figures : garment->effects;
  if (static_cast<int>(kept.size()) >= traits.Count() || (paysStones && kind != wash)) Refuse();
  Ref<SAppearaceBaptizeRefine> row = upgrades.Get(quality, kind);
  Ref<SAppearanceLockEffect> lock = locks.Get(static_cast<int>(kept.size()));
  if (!row || !lock) Refuse();
  double diamonds = kind == wash ? lock->wash_cost_ : lock->count_;
  if (paysStones) diamonds += 1.0 * row->consume_num_ * row->money_;
  Charge(game, {{ECostType_Money, 0, diamonds},
                {ECostType_Item, row->consume_id_, paysStones ? 0.0 : row->consume_num_}});
  if (kind == wash) {
    for (auto figure : garment->figures) {
      if (std::find(kept.begin(), kept.end(), figure->id) == kept.end())
        figure->value = Rolled(quality, figure->id);
    }
  } else {
    RollEffects(*garment, kept);
  }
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
  Ref<SAppearaceFuseStone> row =
      fuseStones.GetAll().Find([=](const auto& row) { return row->fused_id_ == stone; });
  if (!row || count < 1) Refuse();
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
struct DyePrice {
  int item = 0, count = 0, money = 0;
};

DyePrice PriceOf(int part, const Dye& dye, int wornPlan) {
  constexpr int brightest = 0xffffff;
  if (!dye.plan) {
    if (dye.color < 0 || dye.color > brightest) Refuse();
    return {static_cast<int>(getGlobalVar("GV_CustomColorCostItem")),
            static_cast<int>(getGlobalVar("GV_CustomColorCostcount")),
            static_cast<int>(getGlobalVar("GV_BuyCustomColorItemOfMoney"))};
  }
  Ref<SColorStyleData> row = dyes.Get(0, part, dye.plan);
  if (!row || dye.plan == wornPlan) Refuse();
  return {row->cost_item_id_, row->cost_item_cout_, row->money_};
}

template <bool dyesHair, bool dyesBody>
void DyeParts(Game& game, Words& words) {
  Ref<Garment> garment = GarmentFrom(game, words, false);
  Dye hair{garment->hairPlan, garment->hairColor}, body{garment->bodyPlan, garment->bodyColor};
  std::map<int, DyePrice> needed;  // by item
  auto read = [&](int part, Dye& dye) {
    int worn = std::exchange(dye.plan, words.Int());
    dye.color = words.Int();
    DyePrice price = PriceOf(part, dye, worn);
    auto [at, isNew] = needed.try_emplace(price.item, price);
    if (!isNew) at->second.count += price.count;
  };
  if (dyesHair) read(EColorStyleType_Hair, hair);
  if (dyesBody) read(EColorStyleType_Body, body);
  bool paysDye = words.Int() == 1;

  std::vector<Good> price;
  for (auto& [item, need] : needed) {
    int missing = std::max(need.count - ItemCount(game, item), 0);
    if (missing && !paysDye) Refuse("染め粉が足りません");
    price.push_back({ECostType_Item, item, 1.0 * need.count - missing});
    price.push_back(
        {ECostType_Money, 0, std::floor(getGlobalVar("GV_CustomColorOfPer") * missing * need.money)});
  }
  Charge(game, price);
  garment->hairPlan = hair.plan;
  garment->hairColor = hair.color;
  garment->bodyPlan = body.plan;
  garment->bodyColor = body.color;
  garment->isDyed = hair.plan != 1 || body.plan != 1;
  TellColors(game, *garment);
}
Verb dyeHair("setFashionHairColor", &DyeParts<true, false>);
Verb dyeBody("setFashionBodyColor", &DyeParts<false, true>);
Verb dyeAll("setFashionAllColor", &DyeParts<true, true>);

// Something that one may wear at that level, each person another.
template <class T>
int LikedBy(const Person& person, int level, Table<T>& kinds) {
  auto all = kinds.GetAll().FindAll([=](auto& row) { return row->wear_limit_level_ <= level; });
  return all[static_cast<int>(person.id * 7919 % all.Count())]->guid_;
}

}  // namespace

Attire AttireOf(Game& game) {
  Ref<Garment> dress = WornAt(game, false, 1), wings = WornAt(game, true, 1);
  if (game.Of<Wardrobe>()->isHidden || !dress) dress = DefaultClothes(game);
  return {dress->guid,      game.Of<Wardrobe>()->isHidden || !wings ? 0 : wings->guid,
          dress->hairPlan,  dress->hairColor,
          dress->bodyPlan,  dress->bodyColor};
}
Attire AttireOf(const Person& person, int level) {
  constexpr int clothesFrom = 13, wingsFrom = 29, plans = 7;
  Attire outfit{static_cast<int>(getGlobalVar("GV_DefaultFashionGuid"))};
  if (level >= clothesFrom) {
    outfit.clothes = LikedBy(person, level, clothes);
    outfit.bodyPlan = 1 + static_cast<int>(person.id % plans);
    outfit.hairPlan = 1 + static_cast<int>(person.id / plans % plans);
  }
  if (level >= wingsFrom) outfit.wings = LikedBy(person, level, wingKinds);
  return outfit;
}

double PowerByClothes(Game& game) {
  return PowerGained(game, &Wear<false>);
}
double PowerByWings(Game& game) {
  return PowerGained(game, &Wear<true>);
}

// --- What the client asks.

Address getSFashionData(int guid) {
  return clothes.At(guid);
}
Address getSWingsData(int guid) {
  return wingKinds.At(guid);
}

// Rows by their place in the table.
template <class T>
static Address RowAt(Table<T>& table, int index) {
  auto rows = table.GetAll();
  if (index < 0 || index >= rows.Count()) return 0;
  const T* wanted = rows[index].Get();
  return table.First([=](const T& row) { return &row == wanted; });
}
int getSCountOfFashionData() {
  return clothes.GetAll().Count();
}
Address getSOneOfFashionData(int index) {
  return RowAt(clothes, index);
}
int getSCountOfWingsData() {
  return wingKinds.GetAll().Count();
}
Address getSOneOfWingsData(int index) {
  return RowAt(wingKinds, index);
}
int getSCountOfFashionShop() {
  return clothesShop.GetAll().Count();
}
Address getSOneOfFashionShop(int id) {
  return RowAt(clothesShop, id);
}
int getSCountOfWingsShop() {
  return wingsShop.GetAll().Count();
}
Address getSOneOfWingsShop(int id) {
  return RowAt(wingsShop, id);
}
Address getSAppearanceItems(int guid, int& num, Slots<Address, 4> effect_data, int& prop_num,
                            Slots<int, 20> prop_types, Slots<double, 20> prop_values) {
  constexpr int mostShown = 4;
  static std::map<int, Address> made;
  static std::map<std::pair<int, int>, Address> madeEffects;
  num = prop_num = 0;
  bool isWings = IsThere(true, guid);
  if (!isWings && !IsThere(false, guid)) return 0;
  for (auto figure : FiguresInShop(isWings, guid)) {
    prop_types[prop_num] = figure->id;
    prop_values[prop_num++] = figure->value;
  }
  for (auto effect : EffectsInShop(isWings, guid)) {
    if (num == mostShown) break;
    Address& told = madeEffects[{guid, effect->id}];
    if (!told) {
      auto data = New<SAppearanceEffectData>();
      data->effect_id_ = effect->id;
      data->attri_param_s_ = effects.Get(effect->id)->property;
      data->add_param_x_ = static_cast<int>(effect->value);
      data->add_value_type_ = 1;
      told = Keep(data);
    }
    effect_data[num++] = told;
  }
  Address& row = made[guid];
  if (row) return row;
  auto item = New<SAppearanceItems>();
  item->item_id_ = guid;
  return row = Keep(item);
}
int getDisplayEffectsNum(int, int quality) {
  Ref<GarmentQuality> row = garmentQualities.Get(quality);
  return row ? row->effects : 0;
}
Address getSAppearaceEffects(int guid, int& quality_num, Slots<int, 10>, Slots<int, 2>, Slots<int, 2>) {
  quality_num = 0;
  return effects.At(guid);
}
Address getSAppearaceBaptizeRefine(int quality, int type) {
  return upgrades.At(quality, type);
}
Address getSAppearaceFuseStone(int guid) {
  return fuseStones.At(guid);
}
int getSAppearaceFuseStoneAll(Slots<Address, 5> item) {
  return fuseStones.Fill(item);
}
Address getSAppearanceLockEffect(int num) {
  return locks.At(num);
}
Address getSColorStyleData(int Fashion_id, int style_type, int plan_id) {
  Address row = dyes.At(Fashion_id, style_type, plan_id);
  return row ? row : dyes.At(0, style_type, plan_id);  // 0: any
}
Address getSAppearanceAttriValue(int, int quality, int attri_type) {
  static std::map<std::pair<int, int>, Address> made;
  Address& row = made[{quality, attri_type}];
  if (row || !garmentQualities.Get(quality)) return row;
  auto range = New<SAppearanceAttriValue>();
  range->quality_ = quality;
  range->attri_type_ = attri_type;
  range->min_ = static_cast<float>(LeastOf(quality, attri_type));
  range->max_ = static_cast<float>(MostOf(quality, attri_type));
  return row = Keep(range);
}
int getColorStyleDataNumOnProf(int, int style_type, int) {
  return dyes.GetAll().FindAll([=](auto& row) { return row->style_type_ == style_type; }).Count();
}
