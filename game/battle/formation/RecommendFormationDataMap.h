// The table "RecommendFormationDataMap": six heroes that suit a scene.
#pragma once

#include "abi/HeroEnums.h"
#include "game/config/LocalDataMapBase.h"

struct RecommendFormationData : Shared {
  Text sceneName;
  GameClient::EQualityLevel quality = GameClient::EQualityLevel_White;  // of their frames
  List<int> cards = List<int>::New();                                   // 0 for an empty place
};

class RecommendFormationDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<RecommendFormationData> GetDataBySceneName(Text sceneName) const { return m_list.Find(sceneName); }

 private:
  Map<Text, Ref<RecommendFormationData>> m_list = m_list.New();  // the last row of a scene counts
};
