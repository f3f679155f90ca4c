// The pictures that players can choose as their head, by number.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct HeadIconData : Shared {
  int id = 0;
  Text icon;            // path of its picture and material
  bool usable = false;  // offered to the player
};

class HeadIconDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<HeadIconData> GetDataById(int id) const;
  List<Ref<HeadIconData>> GetUsableDatas() const;

 private:
  List<Ref<HeadIconData>> m_dataList = List<Ref<HeadIconData>>::New();
};
