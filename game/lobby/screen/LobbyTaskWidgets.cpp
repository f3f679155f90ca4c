/*
 * Fills quest boxes and slides the quest panel open and shut. A click on the panel's button only
 * calls the owner's callback; the panel itself moves in SetState alone. Reposition lets the grid
 * lay out the boxes before it scrolls to one.
 */
#include "game/lobby/screen/LobbyTaskWidgets.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TweenPosition.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/ui/VNCommonFunc.h"

LobbyTaskDetailBox::LobbyTaskDetailBox(Ref<GameObject> boxGO)
    : m_boxGO(boxGO),
      m_selected(boxGO->Find("Sprite_Select")),
      m_reward(boxGO->Find("Sprite_Reward")),
      m_title(boxGO->FindComponent<Label>("Label_Title")),
      m_content(boxGO->FindComponent<Label>("Label_Content")) {}

void LobbyTaskDetailBox::SetData(Ref<LobbyTaskDetailData> data) {
  m_boxGO->SetActive(true);
  m_data = data;
  m_title->SetText(data->Title);
  m_content->SetText(data->Content);
  m_selected->SetActive(data->Reward);
  m_reward->SetActive(data->Reward);
}

LobbyTaskPanel::LobbyTaskPanel(Ref<GameObject> panelGO, Callback<> changeStateClick)
    : m_openStateGO(panelGO->Find("Sprite_Open")),
      m_closeStateGO(panelGO->Find("Sprite_Close")),
      m_taskPanelGO(panelGO->Find("Panel_Task")),
      m_tweenPos(panelGO->Get<TweenPosition>()),
      m_scrollView(m_taskPanelGO->Get<ScrollView>()),
      m_grid(m_taskPanelGO->Get<Grid>()),
      m_changeStateClick(changeStateClick) {
  // The tween rests until SetState enables it, so creating the panel doesn't set it moving.
  m_tweenPos->SetEnabled(false);
  VNCommonFunc::AddBtnMsg(panelGO, "Btn_Opr", {this, &LobbyTaskPanel::OnStateBtnClick});
}

void LobbyTaskPanel::SetState(bool isOpen, bool fast) {
  m_openStateGO->SetActive(isOpen);
  m_closeStateGO->SetActive(!isOpen);
  // A fast change takes the same way as a slow one, in 0.01 instead of 0.5 seconds.
  m_tweenPos->SetDuration(fast ? 0.01f : 0.5f);
  m_tweenPos->SetEnabled(true);
  m_tweenPos->Play(isOpen);
  if (!isOpen) UILobbyTeamPanel::GetInstance()->ItemPoppDestroy();
}

void LobbyTaskPanel::Reposition(bool reset, int index, Callback<int> FinishCall) {
  if (index < 0) {
    FinishCall(index);
  } else {
    // Scrolling waits until the grid has placed the boxes, as the position of the wanted one isn't
    // settled before. The handler is set ahead of the request below.
    m_grid->onReposition = {this, [=, this] {
                              m_scrollView->ShowSpecialOne(index);
                              FinishCall(index);
                            }};
  }
  m_grid->RepositionSoon();
  if (reset) m_scrollView->ResetPosition();
}
