#include "game/appearance/wardrobe/FashionItemData.h"

#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/WingsBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNPropIconDataMap.h"

using namespace GameClient;

namespace {

constexpr int worn = 2, dyed = 1;

template <class RowRef>
void Fill(FashionItemData& item, const RowRef& row) {
  item.ItemId = row->guid_;
  item.Name = row->name_;
  item.SellMoney = row->sell_of_ticket_;
  item.Level = row->wear_limit_level_;
  item.Quality = row->quality_;
  item.LockedType = row->locked_type_;
  item.Destript = row->descript_;
  item.IsShow = row->is_show_ == 1;
  item.BuffProperty = Str(Lang(2125), row->buffer_scale_ * 100, "%");
}

int RoundedUp(double value) {
  return static_cast<int>(std::ceil(value));
}

// Hundredths of a percent, or plain.
Text Amount(int valueType, double value) {
  if (valueType) return Str("+", ToText(value / 100, "F2"), "%");
  return Str("+", value < 1 ? ToText(value, "F2") : Text(Str(RoundedUp(value))));
}

Ref<FashionEffectData> EffectLine(int id, int property, int valueType, double value, int order) {
  int ranges = 0;
  std::array<int, 10> qualities{};
  std::array<int, 2> whole{}, parts{};
  auto row = getAppearaceEffects(id, ranges, qualities, whole, parts);
  if (!row) return nullptr;
  auto line = New<FashionEffectData>();
  line->EffectId = id;
  line->Order = order;
  line->Quality = row->effect_quality;
  line->Effect =
      Str(row->desc_.Replace("{s}", LanguageMap::Named(getPropName(property))), Amount(valueType, value));
  return line;
}

}  // namespace

FashionItemData::FashionItemData(int itemId, PlayerFashionType type) : Type(type) {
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
FashionItemData::FashionItemData(const Ref<PlayerWings>& owned)
    : FashionItemData(owned->guid_, PlayerFashionType::Wing) {
  Id = owned->inst_id_;
  Take(*owned);
}

FashionItemData::FashionItemData(const Ref<SAppearanceShop>& offer, PlayerFashionType type)
    : FashionItemData(offer->Item_id_, type) {
  Id = offer->guid_;
  CostDatas.Set(offer->cost_money_type_, offer->cost_money_num_);
  CostDatas.Set(offer->cost_ticket_type_, offer->cost_ticket_num_);
}

void FashionItemData::Take(const AppearanceItem& owned) {
  Equip = owned.state_ == worn;
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  int kind = Type == PlayerFashionType::Wing ? EAppearaceType_Wing : EAppearaceType_Fashion;
  for (auto [index, value] : owned.props_) {
    Text key = getPropName(index);
    auto line = New<FashionPropertyData>();
    line->Name = LanguageMap::Named(key);
    line->Property = RoundedUp(value->Prop_value_);
    auto range = getAppearanceAttriValue(kind, Quality, index);
    line->Max = range ? RoundedUp(range->max_) : 0;
    auto icon = icons ? icons->GetPropIconData(key) : nullptr;
    line->Icon = icon ? icon->m_icon : Text("");
    PropertyDatas.Add(line);
    PropertyIds.Add(index);
  }
  auto add = [this](const Ref<FashionEffectData>& line) {
    if (line) EffectDatas.Add(line);
  };
  for (auto [id, effect] : owned.add_attris_)
    add(EffectLine(id, effect->attri_id_, effect->value_type_, effect->add_value_, effect->order_));
  for (auto [id, effect] : owned.leader_effect_attri_)
    add(EffectLine(id, effect->attri_id_, effect->value_type_, effect->add_value_, effect->order_));
  EffectDatas.Sort([](auto& a, auto& b) { return a->Order - b->Order; });
}

Ref<PlayerReward> FashionItemData::GetReward(int count) const {
  auto reward = New<PlayerReward>();
  reward->reward_type_ = Type == PlayerFashionType::Wing ? ERewardType_Wing : ERewardType_Fashion;
  reward->reward_id_ = ItemId;
  reward->reward_count_ = static_cast<float>(count);
  return reward;
}
