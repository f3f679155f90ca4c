// Who attacks a town, and who defends it.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class FamilyBigWarPlayerList : public UIWarBase {
 public:
  FamilyBigWarPlayerList(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}
  void Init(const Ref<PFamWarDetailedInfo>& /*troopInfo*/) { NotBuilt("FamilyBigWarPlayerList::Init"); }

 private:
  Ref<IFamilyBigWarSys> m_callback;
};
