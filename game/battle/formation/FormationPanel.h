// The six slots of the line-up screen, and how strong their heroes are together.
#pragma once

#include "game/battle/formation/MineHeroPanel.h"

class UISpriteLabel;

class FormationPanel : public Shared {
 public:
  FormationPanel(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack);
  void SetFormationPanelInfo(List<Ref<FormationHeroInfoData>> dataList, int fightNum);  // slots, in any order
  void Destory();

 private:
  Ref<MineHeroPanel> m_slots;
  Ref<UISpriteLabel> m_fightNum;
};
