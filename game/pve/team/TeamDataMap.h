// The places that a team can set out for. Of scenes that belong together the table has the first.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct TeamData : Shared {
  int id = 0;  // from 1 on, without gaps
  int scenesID = 0;
  Text scenesName;
};

class TeamDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // The first that fits, or none.
  Ref<TeamData> GetDataByID(int id) const;
  Ref<TeamData> GetDataByScenesID(int id) const;
  int GetCount() const { return m_rows.Count(); }

 private:
  List<Ref<TeamData>> m_rows = List<Ref<TeamData>>::New();
};
