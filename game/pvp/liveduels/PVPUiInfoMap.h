// The table "PVPUiInfo": what is called differently in each kind of live duels.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct PVPUiInfoData : Shared {
  int type = 0;  // an EPVPSysType
  Text giftNames[2], giftDescs[2];
  Text rankCol3, rankCol4;  // captions of the ranking
  Text welcome;             // said once when they begin
};

class PVPUiInfoMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<PVPUiInfoData> GetPVPUiInfoData(int type) const;  // an empty row for one that isn't there

 private:
  Map<int, Ref<PVPUiInfoData>> m_uiInfoDict = m_uiInfoDict.New();
};
