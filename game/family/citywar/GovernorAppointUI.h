// Makes members of the family governors of its towns.
#pragma once

#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class GovernorAppointUI : public UIWarBase {
 public:
  GovernorAppointUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}
  void SetData(const Ref<FamBigWarAppointData>& /*appointData*/) { NotBuilt("GovernorAppointUI::SetData"); }

 private:
  Ref<IFamilyBigWarSys> m_callback;
};
