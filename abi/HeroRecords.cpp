/*
 * Turns the raw fields of hero records into lists, maps by attribute index and plain values, and
 * fills in skill descriptions. Fields that hold native pointers are copied with their nulls left
 * out before a filter or ByIndex reads the entries. A description goes from fillSkillDesc through
 * CutOff to FormatList, all inside one guarded block, so that a failure in any of them ends in the
 * same error text. The two includes of hero.inc follow different engine headers and depend on that
 * order.
 */
#include "abi/HeroRecords.h"

#include "abi/CommonRecords.h"
#include "engine/base/Format.h"

#include "engine/base/RecordTables.h"

#include "abi/records/hero.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/hero.inc"

namespace GameClient {

namespace {

// A place such as "{1:0}" shows a whole number: cut off, where the format itself would round.
void CutOff(std::string_view pattern, std::array<double, 8>& parameters) {
  // The single character before ":0}" is taken as the parameter's index, which is enough for the
  // eight parameters 0 to 7. In "{1:0}" the match is at 2, the character at 1 is "1", and a
  // parameters[1] of 12.9 becomes 12. The array itself is changed, so the cut holds for every
  // place that shows this parameter.
  const std::string_view whole = ":0}";
  for (auto at = pattern.find(whole); at != std::string_view::npos; at = pattern.find(whole, at + 1)) {
    // A match at the very start has no character before it. Then the colon itself is parsed, which
    // is no number and leads to the throw below, where at - 1 would have wrapped around.
    auto index = ParseUInt16(pattern.substr(at ? at - 1 : 0, 1));
    if (!index) Throw("no number before \":0}\"");
    // An index of 8 or 9 has no parameter to cut and is passed over here. The cut goes towards
    // zero: 2.7 becomes 2 and -2.7 becomes -2.
    if (*index < parameters.size()) parameters[*index] = std::trunc(parameters[*index]);
  }
}

// A repeated index throws: the row is faulty.
template <class T>
Map<int, Ref<T>> ByIndex(const List<Ref<T>>& properties) {
  // Every property is read for its key, so callers hand over lists without nulls. The key is the
  // row's own attri_index_, not the position in the list.
  auto map = Map<int, Ref<T>>::New();
  for (auto property : properties) map.Add(property->attri_index_, property);
  return map;
}

}  // namespace

// Each call copies the entries and builds a new map, so keep the result rather than calling this
// in a loop.
Map<int, Ref<SPropEntity>> SOfficialRankProp::getAttrs() const {
  return ByIndex(CopySkippingNull<SPropEntity>(attrs_));
}

// The same path as getAttrs above, but over SStarPropEntity, which is why ByIndex is a template.
Map<int, Ref<SStarPropEntity>> SEquipAwaken::getStarAttrs() const {
  return ByIndex(CopySkippingNull<SStarPropEntity>(star_attrs_));
}

// Fails as a whole when two entries share an index; no partial map is returned.
Map<int, Ref<SPropEntity>> SEquipStrengthen::getStrengthenAttrs() const {
  return ByIndex(CopySkippingNull<SPropEntity>(strengthen_attrs_));
}

// Costs with a count of zero or less are left out, so counts of 5, 0 and 2 give two costs. The
// result can be empty, which means that no item is needed.
List<Ref<SCostItem>> SUniqueSkillCsvData::getCostItems() const {
  return CopySkippingNull<SCostItem>(Items).FindAll([](auto cost) { return cost->cost_item_num_ > 0; });
}

// Unlike the maps above, this keeps the order of the list and allows an index to occur twice. The
// list is filtered directly, without CopySkippingNull, so its entries must not be null. An index
// of zero or less marks an entry that is left out.
List<Ref<SPropEntity>> Equip::getAttrs() const {
  return attrs_.FindAll([](auto property) { return property->attri_index_ > 0; });
}

// A faulty description says so where it is shown, and the log says why.
Text SSkillData::fillSkillDesc(std::array<double, 8> parameters, int count) const {
  // Without parameters the description is returned as it stands: it is neither cut nor formatted,
  // and any places in it remain visible.
  if (count < 1) return skill_Desc_;
  // The error text is set first and replaced only by the last step of the guarded block, so a
  // throw at any step before that leaves it as the result.
  Text filled = "Desc Error!!!";
  Guarded("the description of a skill", [&] {
    // Has to come before begin() + count below, which would run past the array for a count of 9. A
    // count of 8 uses every parameter.
    if (count > static_cast<int>(parameters.size())) ThrowOutside(count, static_cast<int>(parameters.size()));
    // The parameters were passed by value, so the cut changes this method's own array and not the
    // caller's numbers. It has to precede FormatList, which gets copies of the values.
    CutOff(skill_Desc_, parameters);
    // Only the first count values are handed on, though CutOff may have cut others behind them.
    filled =
        FormatList(skill_Desc_, std::vector<FormatArgument>(parameters.begin(), parameters.begin() + count));
  });
  return filled;
}

// The ratios lie in one flat array, three for each awakening id, and ids count from 1. Id 3 starts
// at 3 * (3 - 1) = 6 and returns entries 6, 7 and 8; id 4 ends at entry 11, so ratio_ needs at
// least twelve.
std::array<float, 3> SCardAwakenRatioData::getRatioByAwakenId(int id) const {
  // The error is told in positions from zero: id 0 is reported as -1 and id 5 as 4, both outside
  // of 4.
  if (id < 1 || id > 4) ThrowOutside(id - 1, 4);
  const float* first = &ratio_[3 * (id - 1)];
  return {first[0], first[1], first[2]};
}

// Returns false for an index out of range or a slot without a name, and then leaves name and value
// untouched, so callers must look at the result before they use them.
bool SStarImageData::getImageDataProps(int index, Text& name, double& value) const {
  // The order of the tests matters: the slot is read only once the index is known to be inside the
  // array.
  if (index < 0 || index >= static_cast<int>(prop_names_.size()) || !prop_names_[index]) return false;
  name = CopyNative<Text>(prop_names_[index]);
  // Names and values are parallel arrays. Only the length of prop_names_ is checked, so
  // prop_values_ must be at least as long.
  value = prop_values_[index];
  return true;
}

}  // namespace GameClient
