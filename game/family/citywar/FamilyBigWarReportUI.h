// The battles of the towns, as they are fought.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

// Keeps the war system in a protected member, so that a derived screen can reach it too.
// FamilyBigWarSys makes the screen hidden when it is first asked for, and calls the refresh
// methods on it only while it is enabled.
class FamilyBigWarReportUI : public UIWarBase {
 public:
  FamilyBigWarReportUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}
  void RefreshBtnInfos(const List<Ref<FamWarBattleReportInfo>>& /*battleSimpleInfoList*/,
                       int /*curSelectTown*/) {
    NotBuilt("FamilyBigWarReportUI::RefreshBtnInfos");
  }
  void RefreshDetailBattle(int /*townID*/, const List<Ref<PFamWarFamilyBattle>>& /*familyBattles*/) {
    NotBuilt("FamilyBigWarReportUI::RefreshDetailBattle");
  }

 protected:
  Ref<IFamilyBigWarSys> m_callback;
};
