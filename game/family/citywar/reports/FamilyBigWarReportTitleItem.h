// Two families that fight for a town: their power, who won once that is known, and then what their members
// earned.
#pragma once

#include "abi/Types.h"
#include "game/ui/UIBase.h"

class FamilyBigWarReportUI;

class FamilyBigWarReportTitleItem : public UIBase {
 public:
  FamilyBigWarReportTitleItem(Ref<GameObject> go, Ref<FamilyBigWarReportUI> parentUI);
  void SetData(const Ref<PFamWarFamilyBattle>& famBattle);
  void ShowResult();

 private:
  void OnFamilyData(bool isAttacker);

  Back<FamilyBigWarReportUI> m_parentUI;
  Ref<PFamWarFamilyBattle> m_famBattle;
  bool m_allowShowMerit = false;
};
