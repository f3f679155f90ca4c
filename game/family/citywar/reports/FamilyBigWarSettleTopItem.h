// A town in the ranking of the holders: who holds it, since when, and their leader as a figure.
#pragma once

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class Picture;
struct FamBigWarTownSimpleCsvData;

class FamilyBigWarSettleTopItem : public UIWarBase {
 public:
  FamilyBigWarSettleTopItem(Ref<GameObject> go, Callback<Ref<FamwarCityTop>> showRanking);
  void SetData(const Ref<FamBigWarTownSimpleCsvData>& csvData, const Ref<FamwarCityTop>& cityTopData);
  void SetRoleRenderTex(const Ref<Picture>& tex);
  void UpdateSec() override;

 private:
  void ShowTime();

  Ref<FamwarCityTop> m_cityTopData;       // none: nobody has held it yet
  std::int64_t m_realOccupyDuration = 0;  // seconds
  bool m_needUpdate = false;              // it grows
};
