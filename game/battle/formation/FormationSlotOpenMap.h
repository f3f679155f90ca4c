// The table "FormationSlotOpen": which stage opens each slot of the line-up. A slot without a row is always
// open.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct FormationSlotOpenData : Shared {
  int id = 0;
  int slotId = 0;
  int fieldSid = 0;  // opens it once it is passed
  Text description;  // shown until then
};

class FormationSlotOpenMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<FormationSlotOpenData>> GetDataList() const { return m_list; }
  Ref<FormationSlotOpenData> GetDataBySlotId(int slotId) const;  // the first one, or none

 private:
  List<Ref<FormationSlotOpenData>> m_list = List<Ref<FormationSlotOpenData>>::New();
};
