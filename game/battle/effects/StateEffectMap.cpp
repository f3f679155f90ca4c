/*
 * Turns table rows into lists of effects by the name of the state. SetMapCsv splits a row at its
 * commas and hands each effect cell to the reader that its leading digit selects. The readers see
 * the cell as Fields, where index 0 is that digit, so their values begin at 1. Loading again drops
 * what was there before.
 */
#include "game/battle/effects/StateEffectMap.h"

CLIENT_TABLE(StateEffectMap);

namespace {

// One cell: the kind's number and what it needs, with "|" between them.
class Fields {
 public:
  // With commas for bars, Cells can split one cell as it would a whole row: "3|1|1|2" has the kind
  // at 0 and a vector from 1 on.
  explicit Fields(const Text& cell) : m_fields(cell.Replace("|", ",")) {}

  int Count() const { return m_fields.Count(); }
  Text GetText(int i) const { return m_fields.GetText(i); }
  int GetInt(int i) const { return m_fields.GetInt(i); }
  float GetFloat(int i) const { return m_fields.GetFloat(i); }
  Vec3 GetVector(int i) const { return {GetFloat(i), GetFloat(i + 1), GetFloat(i + 2)}; }
  EffectAttachPoint GetPoint(int i) const { return m_fields.GetEnum<EffectAttachPoint>(i); }

 private:
  Cells m_fields;
};

// Fields 3 to 5 are the position and 6 to 8 the rotation, since a vector takes three fields.
Ref<StateEffectInfoBase> ReadPrefab(const Fields& fields) {
  auto info = New<PrefabStateEffectInfo>();
  info->m_prefabName = fields.GetText(1);
  info->m_bone = fields.GetPoint(2);
  info->m_relativePos = fields.GetVector(3);
  info->m_rotation = fields.GetVector(6);
  return info;
}
Ref<StateEffectInfoBase> ReadColor(const Fields& fields) {
  auto info = New<ColorStateEffectInfo>();
  info->m_propertyName = fields.GetText(1);
  // The cell holds three parts of the colour; the fourth is fixed at 1.
  info->m_color = {fields.GetFloat(2), fields.GetFloat(3), fields.GetFloat(4), 1};
  return info;
}
Ref<StateEffectInfoBase> ReadFloat(const Fields& fields) {
  auto info = New<FloatStateEffectInfo>();
  info->m_propertyName = fields.GetText(1);
  info->m_color = fields.GetFloat(2);
  return info;
}
Ref<StateEffectInfoBase> ReadScale(const Fields& fields) {
  auto info = New<ScaleStateEffectInfo>();
  info->m_scale = fields.GetVector(1);
  return info;
}
Ref<StateEffectInfoBase> ReadLayerWeight(const Fields& fields) {
  auto info = New<LayerWeightStateEffectInfo>();
  info->m_layerWeight = Clamp01(fields.GetFloat(1));
  // The layer may be left out and is then 1. A written 0 is raised to 1 as well, so this reader
  // never names layer 0.
  if (fields.Count() > 2) info->m_layerIdx = std::max(fields.GetInt(2), 1);
  return info;
}
Ref<StateEffectInfoBase> ReadIdleState(const Fields& fields) {
  auto info = New<IdleStateEffectInfo>();
  info->m_idleState = fields.GetInt(1);
  return info;
}
Ref<StateEffectInfoBase> ReadAnimatorEnable(const Fields&) {
  return New<AnimatorEnableStateEffectInfo>();
}

// By VNStateEffectType, as the cells begin.
constexpr Ref<StateEffectInfoBase> (*readers[])(const Fields&) = {
    ReadPrefab, ReadColor, ReadFloat, ReadScale, ReadLayerWeight, ReadIdleState, ReadAnimatorEnable};

}  // namespace

// A state, what it is, and its effects.
void StateEffectMap::SetMapCsv(List<Text> rows) {
  constexpr int firstEffect = 2;
  m_effects.Clear();
  // Row 0 is the heading.
  for (int i = 1; i < rows.Count(); ++i) {
    auto cells = rows[i].Trim().Split(",");
    // Blank rows are passed over silently; a row with cells but no name is logged.
    if (cells[0].IsEmpty()) {
      if (cells.Count() > 1) EngineLog(LogLevel::Error, Str("Debug  :Error arr[0]:", rows[i]));
      continue;
    }
    auto effects = Effects::New();
    for (int cell = firstEffect; cell < cells.Count(); ++cell) {
      Text kind = cells[cell].Split("|")[0];
      // This check guards the index into the readers: an empty kind, "7" or "12" is skipped. A "3"
      // becomes index 3, ReadScale.
      if (kind.Size() != 1 || kind < "0" || "6" < kind) continue;
      effects.Add(readers[*kind.CStr() - '0'](Fields(cells[cell])));
    }
    // A state without a usable effect still gets its entry, with an empty list.
    m_effects.Add(cells[0], effects);
  }
}
