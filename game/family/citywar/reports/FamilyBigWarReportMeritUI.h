// What the members of a family earned in a battle for a town.
#pragma once

#include "abi/Types.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBigWarReportMeritUI : public UIBase {
 public:
  explicit FamilyBigWarReportMeritUI(Ref<GameObject> go);
  void SetData(const List<Ref<PFamWarMeritPoint>>& team, bool isAttcker);

 private:
  CellPool<UIBase> m_meritMemberList;
};
