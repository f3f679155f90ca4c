// The six slots of the line-up screen, and how strong their heroes are together.
#pragma once

#include "game/battle/formation/FormationHeroInSlotUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class UISpriteLabel;

class FormationPanel : public Shared {
 public:
  FormationPanel(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack);
  void SetFormationPanelInfo(List<Ref<FormationHeroInfoData>> dataList, int fightNum);  // slots, in any order
  void Destory();

 private:
  List<Ref<FormationHeroInSlotUI>> m_battleCardList = List<Ref<FormationHeroInSlotUI>>::New();
  Ref<UISpriteLabel> m_fightNum;
};
