// What came of meeting the heroes of a town.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class FamilyBigWarMeetResultUI : public UIWarBase {
 public:
  FamilyBigWarMeetResultUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}
  void SetData(const Ref<PFamwarMeetDataList>& /*meetData*/, const List<int>& /*heroIDs*/) {
    NotBuilt("FamilyBigWarMeetResultUI::SetData");
  }

 private:
  Ref<IFamilyBigWarSys> m_callback;
};
