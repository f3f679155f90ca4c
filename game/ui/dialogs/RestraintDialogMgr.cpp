/*
 * Shows a chart and closes it on a touch. The manager makes the UI on the first request and
 * enables it on each one. The close timer both delays the hiding until the closing clip has played
 * and marks the window as closing, so a second touch does nothing.
 */
#include "game/ui/dialogs/RestraintDialogMgr.h"

#include "engine/motion/ClipPlayer.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

RestraintDialogUI::RestraintDialogUI(Callback<> HideCall)
    : m_gameObject(PubMethod::OnScreen("PublicDialog/RestraintDialog")), m_hideCall(HideCall) {
  VNCommonFunc::AddBtnMsg(m_gameObject, "Sprite_Bg", {this, &RestraintDialogUI::OnClick});
}

void RestraintDialogUI::OnClick(Ref<GameObject>) {
  if (m_timerId4Close) return;  // it closes already
  // Called from a copy, which stays valid even if the callback makes the manager drop this object.
  // It runs while the clip is still playing.
  auto hideCall = m_hideCall;
  PlayHideAnim();
  hideCall();
}

void RestraintDialogUI::PlayHideAnim() {
  constexpr const char* closing = "FXU_RestrainDialogClose";
  auto clips = m_gameObject ? m_gameObject->Get<ClipPlayer>() : nullptr;
  // Without the clip there is nothing to wait for, so the window goes at once.
  if (!clips || !clips->Has(closing)) return Enable(false);
  clips->Play(closing);
  m_timerId4Close = TimerHelper::SetTimer({this, &RestraintDialogUI::Hide}, clips->GetLength(closing));
}

void RestraintDialogUI::Enable(bool show) {
  // Without this, a chart shown again during its closing clip would be hidden by the old timer.
  m_timerId4Close.Stop();  // of an earlier close
  if (m_gameObject) m_gameObject->SetActive(show);
}

void RestraintDialogUI::Destroy() {
  ::Destroy(m_gameObject);
}

void RestraintDialogMgr::ShowRestraintDialog(Callback<> HideCall) {
  if (!m_restraintDialogUI) m_restraintDialogUI = New<RestraintDialogUI>(HideCall);
  m_restraintDialogUI->Enable(true);
}

void RestraintDialogMgr::Destroy() {
  if (m_restraintDialogUI) m_restraintDialogUI->Destroy();
  m_restraintDialogUI = nullptr;
}
