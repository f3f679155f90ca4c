#include "abi/HeroRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/hero.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/hero.inc"

namespace GameClient {

namespace {

// A repeated index throws: the row is faulty.
template <class T>
Map<int, Ref<T>> ByIndex(const List<Ref<T>>& properties) {
  auto map = Map<int, Ref<T>>::New();
  for (auto property : properties) map.Add(property->attri_index_, property);
  return map;
}

}  // namespace

Map<int, Ref<SPropEntity>> SOfficialRankProp::getAttrs() const {
  return ByIndex(CopySkippingNull<SPropEntity>(attrs_));
}

Map<int, Ref<SStarPropEntity>> SEquipAwaken::getStarAttrs() const {
  return ByIndex(CopySkippingNull<SStarPropEntity>(star_attrs_));
}

Map<int, Ref<SPropEntity>> SEquipStrengthen::getStrengthenAttrs() const {
  return ByIndex(CopySkippingNull<SPropEntity>(strengthen_attrs_));
}

List<Ref<SCostItem>> SUniqueSkillCsvData::getCostItems() const {
  return CopySkippingNull<SCostItem>(Items).FindAll([](auto cost) { return cost->cost_item_num_ > 0; });
}

List<Ref<SPropEntity>> Equip::getAttrs() const {
  return attrs_.FindAll([](auto property) { return property->attri_index_ > 0; });
}

std::array<float, 3> SCardAwakenRatioData::getRatioByAwakenId(int id) const {
  if (id < 1 || id > 4) ThrowOutside(id - 1, 4);
  const float* first = &ratio_[3 * (id - 1)];
  return {first[0], first[1], first[2]};
}

bool SStarImageData::getImageDataProps(int index, Text& name, double& value) const {
  if (index < 0 || index >= static_cast<int>(prop_names_.size()) || !prop_names_[index]) return false;
  name = CopyNative<Text>(prop_names_[index]);
  value = prop_values_[index];
  return true;
}

}  // namespace GameClient
