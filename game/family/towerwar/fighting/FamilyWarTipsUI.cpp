/*
 * Fills two lists of tips, one of war stages and one of buffs. Both screens pass their records to
 * a pool of rows under "Items", and the row's Show writes one record into its labels. A stage row
 * also shows by its sprite's alpha and its text colour how far the war has come.
 */
#include "game/family/towerwar/fighting/FamilyWarTipsUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Widgets.h"

// Turns channels of 0 to 255 into the 0 to 1 that Color takes here: 146 becomes about 0.57.
static constexpr float byteMost = 255;
static const Color marked{50 / byteMost, 1, 209 / byteMost, 1};
static const Color plain{146 / byteMost, 146 / byteMost, 146 / byteMost, 1};

void FamilyWarStageInfoTipsItemUI::Show(const Ref<FamilyWarFightingStageData>& stage) {
  SetTips(stage->desc());
  SetCheck(stage->check);
  // Must come after SetCheck, which sets the text colour too. A stage with check true and cur
  // false is first marked and then made plain here.
  SetCur(stage->cur);
}
void FamilyWarStageInfoTipsItemUI::SetTips(const Text& tips) {
  Widgets::SetText(m_root, "Label_Tips", tips);
}
void FamilyWarStageInfoTipsItemUI::SetCheck(bool check) {
  constexpr float faint = 0.2f;
  m_root->FindComponent<Sprite>("Sprite")->SetAlpha(check ? 1 : faint);
  SetCur(check);
}
void FamilyWarStageInfoTipsItemUI::SetCur(bool cur) {
  m_root->FindComponent<Label>("Label_Tips")->SetColor(cur ? marked : plain);
}

FamilyWarStageInfoTipsUI::FamilyWarStageInfoTipsUI(Ref<GameObject> root)
    : UIBase(root),
      m_rows(CellsOf<FamilyWarStageInfoTipsItemUI>(root->Find("Items"),
                                                   "FamilyWar/FamilyWarStageInfoTipsItem")) {}
void FamilyWarStageInfoTipsUI::SetStageInfo(const List<Ref<FamilyWarFightingStageData>>& stages) {
  // A null list keeps the rows that are there; an empty one is still passed on.
  if (stages) m_rows.Show(stages);
}

void FamilyWarBuffInfoTipsItemUI::Show(const Ref<FamilyWarFightingBuffInfo>& info) {
  Widgets::SetText(m_root, "Label_BuffName", info->name);
  Widgets::SetText(m_root, "Label_BuffDesc", info->desc);
}

FamilyWarBuffInfoTipsUI::FamilyWarBuffInfoTipsUI(Ref<GameObject> root)
    : UIBase(root),
      m_rows(
          CellsOf<FamilyWarBuffInfoTipsItemUI>(root->Find("Items"), "FamilyWar/FamilyWarBuffInfoTipsItem")) {}
void FamilyWarBuffInfoTipsUI::SetBuffInfo(const List<Ref<FamilyWarFightingBuffInfo>>& infos) {
  if (infos) m_rows.Show(infos);
}
