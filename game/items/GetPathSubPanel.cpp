/*
 * Shows an item and the ways to get it in a panel that the parent object already holds. SetData
 * fills rows from the front, makes new ones only when the data outgrows them, and hides the rest.
 * A click is matched to its row, whose path goes to the callback given at construction.
 */
#include "game/items/GetPathSubPanel.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/ItemNormalUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/ItemGetPathDialog.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

GetPathSubPanel::GetPathSubPanel(Ref<GameObject> parentGO, Callback<Ref<PathBoxData>> clickPathCall)
    : m_dialogGO(parentGO->Find("Panel_GetPath")),
      m_pathListGO(m_dialogGO->Find("Panel_GetPathList")),
      m_clickPathCall(clickPathCall) {
  SetTexts(m_dialogGO, {{"Label_Desc", 2419}});
}

void GetPathSubPanel::SetData(Ref<GetPathDialogData> data) {
  m_dialogGO->SetActive(true);
  New<ItemNormalUI>(m_dialogGO)->Show(data->ItemNormalData);
  GetComponentByName<Label>(m_dialogGO, "Label_NoGetWay")->SetText(data->NoPathShow);
  for (int i = 0; i < data->boxData.Count(); ++i) {
    // Rows are missing only at the end, so one is added per step: with 3 rows and 5 paths, steps 3
    // and 4 make one each.
    if (i == m_pathList.Count()) {
      auto row = PubMethod::GetInstanceGObyPath("CardInfoSys/EquipSynthesisItemPathBox", m_pathListGO);
      row->SetName(Str(i));
      AddBtnMsg(row, {this, &GetPathSubPanel::OnPathBoxClick});
      m_pathList.Add(New<GetPathBoxUI>(row));
    }
    m_pathList[i]->SetData(data->boxData[i]);
  }
  for (int i = data->boxData.Count(); i < m_pathList.Count(); ++i) m_pathList[i]->HideUI();
  // The rows are laid out before the scroll position is reset, so that the reset works on their
  // new arrangement.
  m_pathListGO->Get<Grid>()->Reposition();
  m_pathListGO->Get<ScrollView>()->ResetPosition();
}

void GetPathSubPanel::OnPathBoxClick(Ref<GameObject> boxGO) {
  auto row = m_pathList.Find([&](const Ref<GetPathBoxUI>& row) { return row->BoxGO() == boxGO; });
  if (row && m_clickPathCall) m_clickPathCall(row->PathData());
}
