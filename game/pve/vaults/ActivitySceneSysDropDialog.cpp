/*
 * Lists for each scene of a vault its name, its opening time and the items it may drop; the dialog
 * keeps a pool of rows and refills them at each showing.
 */
#include "game/pve/vaults/ActivitySceneSysDropDialog.h"

#include "engine/ui/Label.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

// The item places come from the row's prefab and are wrapped once, so Show can refill the row
// without attaching the tips again.
ActivitySceneSysDropInfo::ActivitySceneSysDropInfo(Ref<GameObject> row) : m_gameObj(row) {
  for (const auto& place : row->Find("DropGroups")->Children()) {
    auto item = New<ItemNormalUI>(place);
    ShowTipsWhileHeld(item, row);
    m_itemList.Add(item);
  }
}

void ActivitySceneSysDropInfo::Show(const ActivitySceneSysDropInfoData& data) {
  Widgets::SetText(m_gameObj, "Label_SceneName", data.m_sceneName);
  Widgets::SetText(m_gameObj, "Label_OpenTime", data.m_openTime);
  for (int i = 0; i < m_itemList.Count(); ++i) {
    // Places beyond the items are hidden: with three items, place 3 and later ones go. Items
    // beyond the last place are not shown.
    m_itemList[i]->BoxGO()->SetActive(i < data.m_dataList.Count());
    if (i >= data.m_dataList.Count()) continue;
    m_itemList[i]->Show(PubMethod::GetItemNormalData(data.m_dataList[i]), "");
    m_itemList[i]->nameAndCountShow(false);
  }
}

ActivitySceneSysDropDialog::ActivitySceneSysDropDialog(Ref<GameObject> dialog)
    : m_gameObj(dialog),
      m_dropInfoList(dialog->Find("Panel_Drops")->Find("Grid"),
                     PubMethod::Template("ActivitySceneSysPrefab/DropItem")) {
  for (const char* button : {"Button_Close", "Sprite_Close"})
    AddBtnMsg(dialog, button, {this, [this] { HideDialog(); }});
  // The dialog starts hidden, whatever state the prefab was saved in.
  HideDialog();
}

void ActivitySceneSysDropDialog::ShowDialog(const List<ActivitySceneSysDropInfoData>& drops) {
  m_gameObj->SetActive(true);
  m_dropInfoList.Show(drops);
}
