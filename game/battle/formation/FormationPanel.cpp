/*
 * Looks up its two parts once, in the constructor, and afterwards just hands data on: the heroes
 * to a MineHeroPanel, which was also given the callback, and their joint strength to a label.
 */
#include "game/battle/formation/FormationPanel.h"

#include "game/battle/formation/FormationSysPredefine.h"
#include "game/ui/widgets/UISpriteLabel.h"

FormationPanel::FormationPanel(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack) {
  auto panel = screen->Find(FormationSysPredefine::m_formationPanel);
  m_fightNum = panel->FindComponent<UISpriteLabel>(FormationSysPredefine::m_fightNum);
  m_slots = New<MineHeroPanel>(panel->Find(FormationSysPredefine::m_heroHead), callBack);
}

void FormationPanel::SetFormationPanelInfo(List<Ref<FormationHeroInfoData>> dataList, int fightNum) {
  m_slots->SetMineHeroInfo(dataList);
  m_fightNum->SetText(Str(fightNum));
}

void FormationPanel::Destory() {
  m_slots->Destory();
}
