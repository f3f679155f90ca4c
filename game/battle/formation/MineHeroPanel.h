// The player's own six places of a line-up, one under each child of an object.
#pragma once

#include "game/battle/formation/FormationHeroInSlotUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class MineHeroPanel : public Shared {
 public:
  MineHeroPanel(Ref<GameObject> root, Ref<IFormationBaseInterface> callBack);
  void SetMineHeroInfo(List<Ref<FormationHeroInfoData>> dataList);  // each a FormationHeroInSlotData
  void Destory();

 private:
  List<Ref<FormationHeroInSlotUI>> m_selectHeroInfoList = List<Ref<FormationHeroInSlotUI>>::New();
};
