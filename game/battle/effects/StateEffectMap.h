// What shows while a hero is in a state, by the state's name: things that hang on the model, its colours, its
// size, how it stands.
#pragma once

#include "engine/base/Math.h"
#include "game/battle/effects/EffectAttachPoint.h"
#include "game/config/LocalDataMapBase.h"

// The numbers are the digits that begin the table's cells and also the order of the readers in
// StateEffectMap.cpp. A new kind needs its place in both, and a wider check of the digit there.
// Count is no kind.
ENUM(VNStateEffectType, std::int32_t, Prefab = 0, ColorChange = 1, FloatChange = 2, Scale = 3,
     LayerWeight = 4, IdleState = 5, AnimatorEnable = 6, Count = 7)

struct StateEffectInfoBase : Shared {
  explicit StateEffectInfoBase(VNStateEffectType type) : m_stateEffectType(type) {}
  // Set once by the constructor of each derived struct, so it tells which of them a base reference
  // holds.
  const VNStateEffectType m_stateEffectType;
};
struct PrefabStateEffectInfo : StateEffectInfoBase {
  PrefabStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::Prefab) {}
  Text m_prefabName;
  EffectAttachPoint m_bone = EffectAttachPoint::FX_Position;
  Vec3 m_relativePos, m_rotation;
};
struct ColorStateEffectInfo : StateEffectInfoBase {
  ColorStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::ColorChange) {}
  Text m_propertyName;
  Color m_color;
};
struct FloatStateEffectInfo : StateEffectInfoBase {
  FloatStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::FloatChange) {}
  Text m_propertyName;
  // A plain number for the named property, in spite of its name.
  float m_color = 0;
};
struct ScaleStateEffectInfo : StateEffectInfoBase {
  ScaleStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::Scale) {}
  Vec3 m_scale;
};
struct LayerWeightStateEffectInfo : StateEffectInfoBase {
  LayerWeightStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::LayerWeight) {}
  // Between 0 and 1 when it comes from the table, since the reader clamps it.
  float m_layerWeight = 0;
  int m_layerIdx = 1;
};
struct IdleStateEffectInfo : StateEffectInfoBase {
  IdleStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::IdleState) {}
  int m_idleState = 0;
};
struct AnimatorEnableStateEffectInfo : StateEffectInfoBase {
  // It carries no values; being in the list is the whole message.
  AnimatorEnableStateEffectInfo() : StateEffectInfoBase(VNStateEffectType::AnimatorEnable) {}
};

class StateEffectMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  using Effects = List<Ref<StateEffectInfoBase>>;
  // Effects keep the order of their cells in the row.
  Map<Text, Effects> m_effects = Map<Text, Effects>::New();
};
