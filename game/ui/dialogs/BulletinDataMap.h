// The table "BulletinDataMap": pictures of news, and for whom and when each is meant.
#pragma once

#include "engine/base/DateTime.h"
#include "game/config/LocalDataMapBase.h"

struct BulletinData : Shared {
  int id = 0;
  Text fileName;
  int sort = 0, level = 0, vipLevel = 0;
  double beginTimeSeconds = 0, endTimeSeconds = 0;  // since 1970
  int limit_create_day = 0, relative_server_day = 0, player_create_day = 0;
};

class BulletinDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text>) override { NotBuilt("BulletinDataMap::SetMapCsv"); }
  List<Ref<BulletinData>> GetBulletinData(int /*level*/, int /*vipLevel*/, DateTime /*curTime*/) {
    NotBuilt("BulletinDataMap::GetBulletinData");
    return List<Ref<BulletinData>>::New();
  }
};
