// What the client asks of clothes and wings.
#include <map>

#include "abi/HeroEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/appearance/wardrobe/Garments.h"

using namespace wardrobe;

// Answers the client's questions about clothes and wings from the tables of the wardrobe. Rows are
// found by key or, together with a count, by their place in the table. Where the client expects a
// record that no table holds, it is put together at the first question and kept in a static map,
// so later calls give the same address. An answer of 0 means there is no such row.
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
  // Table gives addresses only by search, so the row is looked for again by identity; comparing
  // contents could confuse two equal rows.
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
  // Cleared before the check below, so that an unknown garment leaves both counts at 0.
  num = prop_num = 0;
  // Wings are tried first; an id found among them is not looked up as clothes.
  bool isWings = IsThere(true, guid);
  if (!isWings && !IsThere(false, guid)) return 0;
  for (auto figure : FiguresInShop(isWings, guid)) {
    prop_types[prop_num] = figure->id;
    prop_values[prop_num++] = figure->value;
  }
  for (auto effect : EffectsInShop(isWings, guid)) {
    // The client has room for four effects, so the rest are not told.
    if (num == mostShown) break;
    Address& told = madeEffects[{guid, effect->id}];
    if (!told) {
      auto data = New<SAppearanceEffectData>();
      data->effect_id_ = effect->id;
      data->attri_param_s_ = effects.Get(effect->id)->property;
      // The value loses its fraction here, and as the record is kept it stays as it was when first
      // asked for.
      data->add_param_x_ = static_cast<int>(effect->value);
      data->add_value_type_ = EPropOpType_Per;
      told = Keep(data);
    }
    effect_data[num++] = told;
  }
  // Only the item itself is kept as a whole; figures and effects above are filled in on each call,
  // as the arrays belong to the caller.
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
int getSAppearaceFuseStoneAll(Slots<Address, 5> item) {
  return fuseStones.Fill(item);
}
Address getSAppearanceLockEffect(int num) {
  return locks.At(num);
}
Address getSColorStyleData(int Fashion_id, int style_type, int plan_id) {
  // A row for this very garment goes before the general one.
  Address row = dyes.At(Fashion_id, style_type, plan_id);
  return row ? row : dyes.At(0, style_type, plan_id);  // 0: any
}
Address getSAppearanceAttriValue(int, int quality, int attri_type) {
  static std::map<std::pair<int, int>, Address> made;
  Address& row = made[{quality, attri_type}];
  // An unknown quality leaves the entry at 0 and returns that; the limits below are worked out
  // only for a quality that exists.
  if (row || !garmentQualities.Get(quality)) return row;
  auto range = New<SAppearanceAttriValue>();
  range->quality_ = quality;
  range->attri_type_ = attri_type;
  range->min_ = static_cast<float>(LeastOf(quality, attri_type));
  range->max_ = static_cast<float>(MostOf(quality, attri_type));
  return row = Keep(range);
}
int getColorStyleDataNumOnProf(int, int style_type, int) {
  // Counts the rows of the style for all garments and plans together.
  return dyes.GetAll().FindAll([=](auto& row) { return row->style_type_ == style_type; }).Count();
}
