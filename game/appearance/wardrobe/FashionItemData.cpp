/*
 * Builds the wardrobe's records from rows of the configuration, from owned garments and from
 * offers of the shop. The three constructors for owned ones and offers first run the one for a
 * mere row, which sets Type, Quality and the general texts, and then lay their own data over it.
 * That order matters, since AddProperty looks up a line's maximum by Type and Quality. Effects
 * become text through the descriptions in their rows, whose letters are replaced by heroes,
 * properties, skills and amounts. If a row isn't found, the fields it would fill keep their
 * defaults and the later steps still run.
 */
#include "game/appearance/wardrobe/FashionItemData.h"

#include <span>

#include "abi/AppearanceRecords.h"
#include "abi/AppearanceResults.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/config/LanguageMap.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/WingsBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;

namespace {

constexpr int dyed = 1;

// Clothes and wings have rows of different types with equal field names, so one template serves
// both. Icon and Atlas depend on the profession and are left to the constructor.
template <class RowRef>
void Fill(FashionItemData& item, const RowRef& row) {
  item.ItemId = row->guid_;
  item.Name = row->name_;
  item.SellMoney = row->sell_of_ticket_;
  item.Level = row->wear_limit_level_;
  item.Quality = row->quality_;
  item.LockedType = row->locked_type_;
  item.Days = row->time_;
  item.Destript = row->descript_;
  item.IsShow = row->is_show_ == 1;
  // The scale is a fraction: 0.25 is shown as 25%.
  item.BuffProperty =
      Str(Lang(2125), PubMethod::Amount(row->buffer_scale_ * 100), "%");  // "Also for heroes:"
}

// Used for a property and for its maximum alike, so a value that has reached its maximum isn't
// shown below it.
int RoundedUp(double value) {
  return static_cast<int>(std::ceil(value));
}

// "0.5", not "0.50": what is below 1 has two decimals at most.
Text Plain(double value) {
  // From 1 on a fraction counts as a whole: 1.2 becomes 2, while 0.35 stays as it is.
  return PubMethod::Amount(value < 1 ? value : RoundedUp(value));
}
// Hundredths of a percent, or plain.
Text Amount(int valueType, double value) {
  // With a valueType other than 0, 250 becomes "+2.5%"; with 0, 12.3 becomes "+13".
  return valueType ? Str("+", PubMethod::Amount(value / 100), "%") : Str("+", Plain(value));
}

// The heroes for whom an effect is: of a kingdom, an element or a profession, or some by name.
Text MemberName(const SAppearaceEffects& row, const List<int>& heroes) {
  // Ids of texts, found by specific_category_1_; 0 marks a member without a name. They don't
  // simply count upwards: element 2 is text 2120 and element 3 is 2119.
  constexpr int kingdoms[] = {0, 2114, 2113, 2115, 2116, 2117}, elements[] = {0, 2118, 2120, 2119},
                professions[] = {0, 2121, 0, 2122, 2123, 2124};
  auto named = [&](std::span<const int> texts) {
    // As an unsigned number a negative member becomes huge, so the one comparison below keeps out
    // both ends.
    std::size_t member = row.specific_category_1_;
    return member < texts.size() && texts[member] ? Lang(texts[member]) : Text("");
  };
  if (row.specific_category_ == 2) return named(kingdoms);
  if (row.specific_category_ == 3) return named(elements);
  if (row.specific_category_ == 4) return named(professions);
  Text names = "";
  // For a category other than 2 to 5 the list is empty and so is the name, and WithWord then
  // leaves the description alone. Ids without a hero's row are skipped.
  for (int id : row.specific_category_ == 5 ? heroes : List<int>::New()) {
    if (auto hero = getCardData(id)) names = Str(names, names.IsEmpty() ? "" : ",", hero->cardName_);
  }
  return names;
}

// In descriptions "i" stands for whom it is, "s" for what, and "N" for how much.
Text WithWord(Text description, const char* letter, const Text& text) {
  return text.IsEmpty() ? description : description.Replace(letter, text);
}
Text ForMembers(const SAppearaceEffects& row, const List<int>& heroes) {
  return WithWord(row.desc_, "i", MemberName(row, heroes));
}
Text PropertyName(int property) {
  return LanguageMap::Named(getPropName(property));
}
// The raw id of a skill holds its hero before the last two digits: 1203 is a skill of hero 12. If
// the hero or the skill has no row, its letter stays in the line.
Text SkillLine(const SAppearaceEffects& row, double value) {
  constexpr int ofHero = 100, shownLevel = 2;
  auto hero = getCardData(row.specific_value_ / ofHero);
  auto skill = getSkillDataByRawId(row.specific_value_, shownLevel);
  Text line = WithWord(row.desc_, "i", hero ? hero->cardName_ : Text(""));
  return WithWord(WithWord(line, "s", skill ? skill->skillName_ : Text("")), "N", Plain(value));
}

// The lookup also fills ranges and lists that aren't needed here, so they are dropped. The row may
// be null, and callers check it.
Ref<SAppearaceEffects> EffectRow(int effect) {
  int ranges = 0;
  std::array<int, 10> qualities{};
  std::array<int, 2> whole{}, parts{};
  return getAppearaceEffects(effect, ranges, qualities, whole, parts);
}

// What a garment in the shop will do; "" for an effect of an unheard kind.
Text LineInShop(const SAppearaceEffects& row, const SAppearanceEffectData& effect) {
  // The ids come as one text: "12|15" gives 12 and 15. A part that is no number is left out.
  auto heroes = List<int>::New();
  for (const Text& id : effect.card_ids_.Split("|")) {
    if (auto hero = ParseInt32(id)) heroes.Add(*hero);
  }
  // An offer names its property by a key, while an owned garment has a number, which goes through
  // PropertyName.
  Text property = LanguageMap::Named(effect.attri_param_s_);
  switch (row.specific_type_) {
    case GarmentEffect::Property:
      return Str(WithWord(ForMembers(row, heroes), "s", property),
                 Amount(effect.add_value_type_, effect.add_param_x_));
    case GarmentEffect::Skills:
      return Str(ForMembers(row, heroes), "+", Plain(effect.add_param_x_));
    // This kind and the lord's property take the description straight from the row, so no heroes
    // are put into it.
    case GarmentEffect::WarSouls:
      return Str(row.desc_, "+", Plain(effect.add_param_x_));
    case GarmentEffect::PropertyOfLord:
      return Str(WithWord(row.desc_, "s", property), Amount(effect.add_value_type_, effect.add_param_x_));
    case GarmentEffect::OneSkill:
      return SkillLine(row, effect.add_param_x_);
    default:
      return "";
  }
}

}  // namespace

// All other constructors come through here. For an unknown id just Type is set, and ItemId stays
// 0.
FashionItemData::FashionItemData(int itemId, PlayerFashionType type) : Type(type) {
  // Icons differ by profession; before there is a player, profession 1 stands in.
  int profession = game_client_->player_ ? game_client_->player_->player_pro_id_ : 1;
  if (type == PlayerFashionType::Wing) {
    auto row = getWingsData(itemId);
    if (!row) return;
    Fill(*this, row);
    Icon = row->getWingsIcon(profession);
    Atlas = row->getWingsAtlas(profession);
  } else {
    auto row = getFashionData(itemId);
    if (!row) return;
    Fill(*this, row);
    Icon = row->getFashionIcon(profession);
    Atlas = row->getFashionAtlas(profession);
  }
}

FashionItemData::FashionItemData(const Ref<PlayerFashion>& owned)
    : FashionItemData(owned->guid_, PlayerFashionType::Clothes) {
  Id = owned->id_;
  Color = owned->dyeing_ == dyed;
  Take(*owned);
}
// Wings keep their own id in inst_id_ and take no dye here, so Color stays false.
FashionItemData::FashionItemData(const Ref<PlayerWings>& owned)
    : FashionItemData(owned->guid_, PlayerFashionType::Wing) {
  Id = owned->inst_id_;
  Take(*owned);
}

// Id becomes that of the offer, which the command for buying needs, while ItemId stays that of the
// garment's row.
FashionItemData::FashionItemData(const Ref<SAppearanceShop>& offer, PlayerFashionType type)
    : FashionItemData(offer->Item_id_, type) {
  Id = offer->guid_;
  CostDatas.Set(offer->cost_money_type_, offer->cost_money_num_);
  CostDatas.Set(offer->cost_ticket_type_, offer->cost_ticket_num_);
  AppearanceItemInfo sold;
  // Without this data the offer still has its prices, but no properties or effects.
  if (!getAppearanceItems(offer->Item_id_, sold)) return;
  for (int i = 0; i < sold.propNum; ++i) AddProperty(sold.propTypes[i], sold.propValues[i]);
  for (int i = 0; i < sold.effects.Count(); ++i) {
    auto row = EffectRow(sold.effects[i]->effect_id_);
    Text text = row ? LineInShop(*row, *sold.effects[i]) : Text("");
    // A text that isn't empty proves that the row was found, so it can be used here. The place in
    // the list serves as order, so these lines need no sorting.
    if (!text.IsEmpty()) AddEffect(*row, sold.effects[i]->effect_id_, i, text);
  }
}

// Quality is that of the effect, not of the garment. EffectId is what the upgrade panel remembers
// when a line is locked.
void FashionItemData::AddEffect(const SAppearaceEffects& row, int effect, int order, const Text& text) {
  auto line = New<FashionEffectData>();
  line->EffectId = effect;
  line->Order = order;
  line->Quality = row.effect_quality;
  line->Effect = text;
  EffectDatas.Add(line);
}

// Adds what an owned garment has gained. Its effects lie in five members of different types, so
// each gives its own way of describing and the shared lambda does the rest, passing over effects
// without a row.
void FashionItemData::Take(const AppearanceItem& owned) {
  Equip = owned.state_ == GameClient::EWingsState_On;
  Source = owned.source_;
  Time = owned.expire_time_;
  for (auto [index, value] : owned.props_) AddProperty(index, value->Prop_value_);
  auto add = [this](const auto& effect, auto describe) {
    if (auto row = EffectRow(effect.effect_id_))
      AddEffect(*row, effect.effect_id_, effect.order_, describe(*row, effect));
  };
  add(*owned.add_war_soul_,
      [](auto& row, auto& effect) { return Str(row.desc_, "+", Plain(effect.add_war_soul_)); });
  for (auto [id, skills] : owned.add_all_skill_)
    add(*skills, [](auto& row, auto& effect) {
      return Str(ForMembers(row, effect.ods_card_ids_), "+", Plain(effect.add_value_));
    });
  for (auto [id, skill] : owned.add_one_skill_)
    add(*skill, [](auto& row, auto& effect) { return SkillLine(row, effect.add_value_); });
  for (auto [id, property] : owned.add_attris_)
    add(*property, [](auto& row, auto& effect) {
      return Str(WithWord(ForMembers(row, effect.ods_card_ids_), "s", PropertyName(effect.attri_id_)),
                 Amount(effect.value_type_, effect.add_value_));
    });
  for (auto [id, property] : owned.leader_effect_attri_)
    add(*property, [](auto& row, auto& effect) {
      return Str(WithWord(row.desc_, "s", PropertyName(effect.attri_id_)),
                 Amount(effect.value_type_, effect.add_value_));
    });
  // The lines were added kind by kind; this puts them in the garment's own order, the smallest
  // first.
  EffectDatas.Sort([](auto& a, auto& b) { return a->Order - b->Order; });
}

// PropertyDatas and PropertyIds must grow together: the upgrade panel takes a line's place in one
// as its place in the other.
void FashionItemData::AddProperty(int index, double value) {
  int kind = Type == PlayerFashionType::Wing ? EAppearaceType_Wing : EAppearaceType_Fashion;
  Text key = getPropName(index);
  auto line = New<FashionPropertyData>();
  line->Name = LanguageMap::Named(key);
  line->Icon = VNPropIconDataMap::IconOf(key);
  line->Property = RoundedUp(value);
  auto range = getAppearanceAttriValue(kind, Quality, index);
  // Without a range the maximum is 0, and the upgrade panel then finds nothing left to strengthen
  // in that line.
  line->Max = range ? RoundedUp(range->max_) : 0;
  PropertyDatas.Add(line);
  PropertyIds.Add(index);
}

Ref<PlayerReward> FashionItemData::GetReward(int count) const {
  return PlayerReward::Of(Type == PlayerFashionType::Wing ? ERewardType_Wing : ERewardType_Fashion, ItemId,
                          count);
}
