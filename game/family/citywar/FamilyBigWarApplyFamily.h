// The families that declared war on a town, the liveliest first: those who will attack it stand out.
#pragma once

#include "abi/Types.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBigWarApplyFamilyRecordItem : public UIBase {
 public:
  using UIBase::UIBase;
  void Show(const Ref<PFamWarTeamInfo>& record, Color changeColor);
};

class FamilyBigWarApplyFamily : public UIWarBase {
 public:
  explicit FamilyBigWarApplyFamily(Ref<GameObject> go);
  void Init(const Ref<PFamWarDetailedInfo>& detailFamilyInfo);
  void Enable(bool enable) override;

 private:
  void ShowOwnDeclaration(const Ref<PFamWarDetailedInfo>& detailFamilyInfo);

  CellPool<FamilyBigWarApplyFamilyRecordItem> m_records;
  bool m_bInit = true;  // the list goes to its start when it is filled
  int m_curTownID = -1;
};
