// What takes the place of resources for a time, by key: the screen effect of a holiday, a festive song. A row
// whose times are equal is its key's default.
#pragma once

#include "engine/base/DateTime.h"
#include "game/config/LocalDataMapBase.h"

struct FestivalResData : Shared {
  double beginTimeSeconds = 0, endTimeSeconds = 0;  // since 1970, by the server's clock
  Text key, value;
};

class FestivalResDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // The first that holds at that time; none when none does.
  Ref<FestivalResData> GetFestivalResDataByKeyAndCurTime(Text key, DateTime curTime) const;
  Ref<FestivalResData> GetDefaultFestivalResDataByKey(Text key) const;

 private:
  List<Ref<FestivalResData>> m_dataList = List<Ref<FestivalResData>>::New();
};
