// The table "BulletinDataMap": pictures of news, and for whom and when each is meant.
#pragma once

#include "engine/base/DateTime.h"
#include "game/config/LocalDataMapBase.h"

struct BulletinData : Shared {
  void initWithStr(Text line);
  // Moves the window of a row that counts by the days of the server, or of the player, to where it lies now.
  void Convert2RealTime();

  int id = 0;
  Text fileName;
  int sort = 0, level = 0, vipLevel = 0;
  DateTime begin, end;          // both count
  int limit_create_day = 0;     // held back until the player is so many days old
  int relative_server_day = 0;  // the window begins on this day of the server, whose first is 1
  int player_create_day = 0;    // or of the player
};

class BulletinDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // Those to show, in their order.
  List<Ref<BulletinData>> GetBulletinData(int level, int vipLevel, DateTime curTime) const;
  static int GetPlayerCreateDay();  // days since the player was made, 0 on the first one

  List<Ref<BulletinData>> dataList = List<Ref<BulletinData>>::New();
};
