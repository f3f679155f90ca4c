/*
 * Keeps the list of rows nearest to the player's level and puts one of them at a time on the lobby
 * button. The constructor and each level-up read the list anew and start from its first row. After
 * that, text messages steer it: "ShowForeshowDialog" opens the larger window for the current row,
 * and "ShowNextForeshow" moves on by one. Both screens are made when first needed.
 */
#include "game/guide/ForeshowMgr.h"

#include "abi/PlayerRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SystemMessage.h"
#include "game/core/VornCore.h"
#include "game/guide/ForeshowUI.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/PlayerEvents.h"

using namespace GameClient;

ForeshowMgr::ForeshowMgr() {
  On(ServerEvents::HandlePlayerLevelUpCmd, &ForeshowMgr::OnLevelUp);
  Listen(EventMainType::SystemMessageEvent);
  ReadNext();
}

void ForeshowMgr::ReadNext() {
  if (auto table = VNLocalDataManager::GetLocalDataMap<LeadLevelUpConfigMap>()) {
    m_datas = table->GetNearestLevelDataList(GetCurPlayerLevel());
  }
  m_curIndex = 0;
}

int ForeshowMgr::GetCurPlayerLevel() {
  auto player = game_client_->player_;
  return player ? player->player_level_ : 0;
}

void ForeshowMgr::Show() {
  if (getGlobalVar("GV_ForeshowLevel") > GetCurPlayerLevel()) return;
  if (m_datas.Count() > 0) {
    // Past the last row it starts over: with 2 rows the index runs 0, 1, 0.
    if (m_curIndex >= m_datas.Count()) m_curIndex = 0;
    m_data = m_datas[m_curIndex];
    if (!m_foreshowBtnUI) m_foreshowBtnUI = New<ForeshowBtnUI>();
    m_foreshowBtnUI->Show(m_data);
  } else if (m_foreshowBtnUI) {
    m_foreshowBtnUI->Hide();
  }
  SendSystemMessage("LobbySysUIRePosTop2Parent");
}

void ForeshowMgr::ShowDialog() {
  // Until Show has picked a row there is nothing to present, so the message is dropped.
  if (!m_data) return;
  if (!m_foreshowDialogUI) m_foreshowDialogUI = New<ForeshowDialogUI>();
  m_foreshowDialogUI->Show(m_data);
}

void ForeshowMgr::ShowNext() {
  if (!m_data) return;
  ++m_curIndex;
  Show();
}

void ForeshowMgr::DestoryRes() {
  EndTheOne<ForeshowMgr>();
}

void ForeshowMgr::Destroy() {
  ServerListener::Destroy();
  if (m_foreshowBtnUI) m_foreshowBtnUI->Destroy();
  if (m_foreshowDialogUI) m_foreshowDialogUI->Destroy();
}

// Doesn't create the button: one that was never made counts as not shown.
bool ForeshowMgr::ForeshowBtnIsShow() const {
  return m_foreshowBtnUI && m_foreshowBtnUI->IsShown();
}

void ForeshowMgr::OnLevelUp() {
  ReadNext();
  Show();
}

bool ForeshowMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::FromServer) return ServerListener::HandleMessage(evt);
  // System messages whose payload isn't a Text are reported as not handled.
  if (evt->EvtType != EventMainType::SystemMessageEvent || !evt->Para.Is<Text>()) return false;
  Text wanted = evt->Para.As<Text>();
  if (wanted == "ShowForeshowDialog") ShowDialog();
  if (wanted == "ShowNextForeshow") ShowNext();
  return true;
}

bool ForeshowMgr::IsHasHandler(Ref<GameEvent> evt) {
  return evt->EvtType == EventMainType::SystemMessageEvent || ServerListener::IsHasHandler(evt);
}
