// The effects of each skill, by the name of its presentation.
#pragma once

#include "game/battle/EffectInfoBase.h"
#include "game/config/LocalDataMapBase.h"

struct VNSkillEventInfo : Shared {
  List<Ref<EffectInfoBase>> m_effectList = List<Ref<EffectInfoBase>>::New();
};

class VNSkillInfoContainer : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text>) override { NotBuilt("VNSkillInfoContainer::SetMapCsv"); }

  Map<Text, Ref<VNSkillEventInfo>> m_skillInfoMap = Map<Text, Ref<VNSkillEventInfo>>::New();
};
