// "millionaire": how the pursuer of the travel game behaves. The row 0 holds the game's settings, the others
// what he says and throws as long as he is less than so many points behind.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct MillionaireData : Shared {
  int id = 0;
  List<Text> desList;        // what he says
  List<int> intervalPoints;  // row 0: where the chase begins, and when he comes back; others: his least throw
                             // and the one after his best
  Text dialogID;             // row 0: the story on arrival
};

class MillionaireDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<MillionaireData> getData(int id) const;
  Ref<MillionaireData> geTintervalPoints(int distance) const;  // the first row above it, or none

 private:
  List<Ref<MillionaireData>> m_dataList = List<Ref<MillionaireData>>::New();  // by id
};
