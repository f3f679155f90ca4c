// What shows while a hero is in a state, by the state's name.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct StateEffectInfoBase : Shared {
  int m_stateEffectType = 0;  // 0: a PrefabStateEffectInfo
};
struct PrefabStateEffectInfo : StateEffectInfoBase {
  Text m_prefabName;
};

class StateEffectMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text>) override { NotBuilt("StateEffectMap::SetMapCsv"); }

  using Effects = List<Ref<StateEffectInfoBase>>;
  Map<Text, Effects> m_effects = Map<Text, Effects>::New();
};
