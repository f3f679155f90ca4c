// When passive skills show: for each key their kinds, the earliest first.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct PassiveSkillInfo : Shared {
  int m_skillType = 0;
  double m_skillTime = 0;  // in seconds
};

class VNPassiveSkillMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<int, List<Ref<PassiveSkillInfo>>> m_passiveInfo = Map<int, List<Ref<PassiveSkillInfo>>>::New();
};
