// The effects that belong to the animations of a model, by the model's name and the animation's id.
// "AllHeros" stands for all models but bosses, "AllBosses" for those, "OwnHeroes" for one's own, "Undrawn" for
// whoever no picture shows while he casts a great skill.
#pragma once

#include "game/battle/effects/EffectInfoBase.h"
#include "game/config/LocalDataMapBase.h"

struct VNSkillTypeEventInfo : Shared {
  List<Ref<EffectInfoBase>> m_effectList = List<Ref<EffectInfoBase>>::New();
};

class VNSkillTypeEventInfoContainer : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  using ByAnimation = Map<int, Ref<VNSkillTypeEventInfo>>;
  Map<Text, ByAnimation> m_skillInfoMap = Map<Text, ByAnimation>::New();
};
