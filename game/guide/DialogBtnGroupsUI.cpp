/*
 * Puts the answers of a talk on the buttons that the prefab brings along and reports which one was
 * touched. The buttons are collected once, as the children of the grid, and their place in that
 * list is the number that the callback gets and ShowTips takes. An empty list of names hides the
 * whole group.
 */
#include "game/guide/DialogBtnGroupsUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

// Members are initialised in the order the header declares them, and the later ones need the
// earlier: the grid must be found before its children are listed. m_bgHeight keeps the height
// before any resizing.
DialogBtnGroupsUI::DialogBtnGroupsUI(Ref<GameObject> parent)
    : m_dialogBtnGroupsGo(PubMethod::GetInstanceGObyPath("LobbySys/DialogUiBtnGroups", parent)),
      m_doubleRevenueTips(m_dialogBtnGroupsGo->Find("DoubleRevenueTips")),
      m_bg(m_dialogBtnGroupsGo->FindComponent<Sprite>("Sprite_Bg")),
      m_grid(m_dialogBtnGroupsGo->FindComponent<Grid>("ButtonPanel")),
      m_btnGosList(m_grid->Owner()->Children()),
      m_bgHeight(m_bg->GetHeight()) {}

void DialogBtnGroupsUI::SetBtnGroupsEvents(OnDialogEvent dialogEvent, List<Text> btnNameList) {
  m_event = dialogEvent;
  int shown = btnNameList.Count();
  for (int i = 0; i < m_btnGosList.Count(); ++i) {
    auto button = m_btnGosList[i];
    button->SetActive(i < shown);
    if (i >= shown) continue;
    Widgets::SetText(button, "Label", btnNameList[i]);
    VNCommonFunc::ChangeBtnMsg(button, {this, &DialogBtnGroupsUI::OnHandlerMsg});
  }
  // Reckoned from the first height, so repeated calls don't add up: with a height of 40 and cells
  // of 30, three answers give 130 each time.
  m_bg->SetHeight(m_bgHeight + static_cast<int>(shown * m_grid->GetCellHeight()));
  m_grid->Reposition();
  m_dialogBtnGroupsGo->SetActive(shown > 0);
}

void DialogBtnGroupsUI::OnHandlerMsg(Ref<GameObject> button) {
  int index = m_btnGosList.IndexOf(button);
  if (index >= 0) m_event(index);
}

void DialogBtnGroupsUI::ShowTips(int button) {
  m_doubleRevenueTips->SetActive(button >= 0);
  // The button's position is read now, so the tip belongs after SetBtnGroupsEvents, which lays out
  // the grid.
  if (button >= 0) m_doubleRevenueTips->SetPosition(m_btnGosList[button]->Position());
}

void DialogBtnGroupsUI::HideBtnGroups() {
  m_dialogBtnGroupsGo->SetActive(false);
  m_doubleRevenueTips->SetActive(false);
}

void DialogBtnGroupsUI::Destroy() {
  ::Destroy(m_dialogBtnGroupsGo);
  m_event = nullptr;
}
