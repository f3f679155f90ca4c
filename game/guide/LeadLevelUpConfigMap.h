// The table "LeadLevelUpConfig": what the player's new levels bring, in words.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct LeadLevelUpConfigData : Shared {
  int Level = 0;
  Text Icon, Title, Content, Content1;  // the first: a material's path
  int LevelLimit = 0;                   // at which it is foretold; 0: never
  Text TitleIcon1, TitleIcon2, Content2;
  int SameTag = 0;  // rows of one tag are one news; 0: of its own
};

class LeadLevelUpConfigMap : public LocalDataMapBase {
 public:
  using Rows = List<Ref<LeadLevelUpConfigData>>;

  void SetMapCsv(List<Text> rows) override;
  Rows GetLevelData(int minLevel, int maxLevel, bool noSame) const;
  Ref<LeadLevelUpConfigData> GetNearestLevelData(int curLevel) const;  // what is foretold next, or none
  Rows GetNearestLevelDataList(int curLevel) const;

  Rows m_leadLevelUpDataList = Rows::New();
};
