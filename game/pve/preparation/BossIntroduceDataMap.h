// The table "BossIntroduceDataMap": how the boss of a scene is presented.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"

struct BossIntroduceData : Shared {
  int sceneId = 0;
  Text resName, idleName;  // the model, and the clip that it plays
  Text bossName;           // the picture of its name
  Text desc;
  GameClient::EQualityLevel quality = GameClient::EQualityLevel_White;  // of the recommended heroes' frames
  List<int> cards;                                                      // these heroes
  Vec3 bossScale{1, 1, 1}, bossPos;
};

class BossIntroduceDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<BossIntroduceData> GetDataBySceneId(int sceneId) const { return m_rows.Find(sceneId); }

 private:
  Map<int, Ref<BossIntroduceData>> m_rows = m_rows.New();  // the last row of a scene counts
};
