// Who holds the great towns, and for how long.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class FamilyBigWarSettleTopUI : public UIWarBase {
 public:
  FamilyBigWarSettleTopUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : UIWarBase(go), m_callback(callback) {}
  void InitUI() { NotBuilt("FamilyBigWarSettleTopUI::InitUI"); }
  void SetData(const Ref<FamwarCityTopAll>& /*cityTopAll*/) { NotBuilt("FamilyBigWarSettleTopUI::SetData"); }
  void Update(double /*time*/) {}

 private:
  Ref<IFamilyBigWarSys> m_callback;
};
