// The effects of each skill, by the name of its presentation (SSkillData::skillRes_). Those of the kind Hit
// are, in their order, the moments at which the stages of the attack land.
#pragma once

#include "game/battle/effects/EffectInfoBase.h"
#include "game/config/LocalDataMapBase.h"

struct VNSkillEventInfo : Shared {
  List<Ref<EffectInfoBase>> m_effectList = List<Ref<EffectInfoBase>>::New();
};

class VNSkillInfoContainer : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, Ref<VNSkillEventInfo>> m_skillInfoMap = Map<Text, Ref<VNSkillEventInfo>>::New();
};
