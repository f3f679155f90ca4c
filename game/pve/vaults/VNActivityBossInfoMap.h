// The table "VNActivitySysBossMap": who waits in each scene of the vaults.
#pragma once

#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"

struct VNVNActivityBossInfo : Shared {
  int m_sceneID = 0;
  Text m_prefabName;
  Text m_idleAnimName, m_enterAnimName;  // paths of its clips
  Vec3 m_pos, m_scale{1, 1, 1};
};

class VNActivityBossInfoMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<int, Ref<VNVNActivityBossInfo>> m_bossInfoDic = m_bossInfoDic.New();  // by scene
};
