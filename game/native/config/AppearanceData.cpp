/*
 * Fetches fashion and appearance data from the native library and turns it into objects, lists and
 * maps of the client. Properties come as two parallel arrays, one of indexes and one of values;
 * FashionProps joins them, and the functions that need it pass in only the question to ask. The
 * functions here keep nothing between calls, so each call asks the library anew.
 */
#include "game/native/config/AppearanceData.h"

#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Appearance.h"

namespace GameClient {

#include "game/native/config/AppearanceData.inc"

namespace {

template <class Ask>
List<Ref<GeneralFashionProp>> FashionProps(const Ask& ask) {
  std::array<int, 20> indexes{};
  std::array<float, 20> values{};
  // The count is held to the size of the arrays: -1 gives no properties, and 25 gives the first
  // 20.
  int count = Clamp(ask(indexes, values), 0, 20);
  auto props = List<Ref<GeneralFashionProp>>::New();
  for (int i = 0; i < count; ++i) {
    auto prop = New<GeneralFashionProp>();
    prop->attr_idx = indexes[i];
    prop->attr_value = values[i];
    props.Add(prop);
  }
  return props;
}

}  // namespace

Ref<SAppearaceEffects> getAppearaceEffects(int guid, int& quality_num, std::array<int, 10>& quality,
                                           std::array<int, 2>& param_x, std::array<int, 2>& param_i) {
  // The results are reset first, so that a guid without effects does not leave the figures of an
  // earlier call standing.
  quality_num = 0;
  quality = {};
  param_x = param_i = {};
  return CopyNative<SAppearaceEffects>(
      ClientImport::getSAppearaceEffects(guid, quality_num, quality, param_x, param_i));
}

List<Ref<SAppearaceFuseStone>> getAppearaceFuseStoneAll() {
  std::array<Address, 5> slots{};
  return Copies<SAppearaceFuseStone>(slots, ClientImport::getSAppearaceFuseStoneAll(slots));
}

bool getAppearanceItems(int guid, AppearanceItemInfo& info) {
  // Clears what an earlier call left, as the caller may use the same info again. The import call
  // below then writes the properties straight into it.
  info = {};
  std::array<Address, 4> effects{};
  int count = 0;
  info.item = CopyNative<SAppearanceItems>(
      ClientImport::getSAppearanceItems(guid, count, effects, info.propNum, info.propTypes, info.propValues));
  info.effects = Copies<SAppearanceEffectData>(effects, count);
  // A count of 0 is still a success, as an item may have no effects. After false, info may be
  // partly filled and should not be used.
  return info.item && count >= 0;
}

List<Ref<GeneralFashionProp>> getGeneralFashionDataAwakeProp(int fashionId, int awakeIdx) {
  return FashionProps([=](auto& indexes, auto& values) {
    return ClientImport::getGeneralFashionDataAwakeProp(fashionId, awakeIdx, indexes, values);
  });
}
List<Ref<GeneralFashionProp>> getGeneralFashionExtralProp() {
  return FashionProps([](auto& indexes, auto& values) {
    // Asks for the player given by Me(), as getGeneralFashionAwakeProp does;
    // getGeneralFashionDataAwakeProp depends on its parameters alone.
    return ClientImport::getGeneralFashionExtralProp(Me(), indexes, values);
  });
}
List<Ref<GeneralFashionProp>> getGeneralFashionAwakeProp(int fashionId) {
  return FashionProps([=](auto& indexes, auto& values) {
    return ClientImport::getGeneralFashionAwakeProp(Me(), fashionId, indexes, values);
  });
}

Map<int, int> getGeneralFashionDataAwakeSkill(int fashionId, int awakeIdx) {
  std::array<int, 4> places{}, skills{};
  int count = ClientImport::getGeneralFashionDataAwakeSkill(fashionId, awakeIdx, places, skills);
  auto byPlace = Map<int, int>::New();
  // Entries of the same index belong together: a count of 2 with places 1, 3 and skills 70, 90
  // gives 70 under 1 and 90 under 3.
  for (int i = 0; i < Clamp(count, 0, 4); ++i) byPlace.Set(places[i], skills[i]);
  return byPlace;
}

Map<int, Map<int, Ref<SGeneralFashionAwakeData>>> getGeneralFashionAwakeCost() {
  std::array<Address, 2048> slots{};
  auto costs = Map<int, Map<int, Ref<SGeneralFashionAwakeData>>>::New();
  for (auto row : Copies<SGeneralFashionAwakeData>(slots, ClientImport::getGeneralFashionAwakeCost(slots))) {
    auto levels = costs.At(row->fashion_id_);
    // Of several rows with the same fashion and level the first one stays.
    if (!levels.Contains(row->awake_level_)) levels.Add(row->awake_level_, row);
  }
  return costs;
}

}  // namespace GameClient
