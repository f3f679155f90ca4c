// The families that declared war on a town.
#pragma once

#include "abi/Types.h"
#include "game/ui/UIBase.h"

class FamilyBigWarApplyFamily : public UIWarBase {
 public:
  explicit FamilyBigWarApplyFamily(Ref<GameObject> go) : UIWarBase(go) {}
  virtual void Init(const Ref<PFamWarDetailedInfo>& /*detailFamilyInfo*/) {
    NotBuilt("FamilyBigWarApplyFamily::Init");
  }
};
