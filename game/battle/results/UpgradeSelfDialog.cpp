/*
 * Shows the box of ways to grow in a dialog of its own. Show keeps the caller's callback, builds
 * the dialog if there is none, and sets which buttons are seen; a click comes back through
 * OnUpgradeBtnEvent.
 */
#include "game/battle/results/UpgradeSelfDialog.h"

#include "abi/ActivityEnums.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

void UpgradeSelfDialog::Show(Callback<UpgradeSelfBtnType> btnCall) {
  m_btnCall = btnCall;
  Init();
  if (!m_dialogGO) return;
  // Asked at every Show, not in Init, as a dialog that is still there may be shown again.
  m_boxUI->SetRuneShow(PubMethod::CheckSysOpen(ELimitSystemType_Rune));
  m_boxUI->SetPlayerShow(PubMethod::CheckSysOpen(ELimitSystemType_PlayerSystem));
  m_dialogGO->SetActive(true);
}

void UpgradeSelfDialog::Init() {
  if (m_dialogGO) return;
  m_dialogGO = PubMethod::OnScreen("FieldSys/LoseUpgradeSelfDialog");
  if (!m_dialogGO) return;
  m_boxUI = New<UpgradeSelfBoxUI>(m_dialogGO->Find("UpgradeBox"),
                                  Callback<UpgradeSelfBtnType>(this, &UpgradeSelfDialog::OnUpgradeBtnEvent));
  VNCommonFunc::AddBtnMsg(m_dialogGO, "Btn_CloseBg", {this, [this] { Destroy(); }});
}

void UpgradeSelfDialog::OnUpgradeBtnEvent(UpgradeSelfBtnType btnType) {
  Destroy();
  // The callback lives in this object and not in the dialog, so it is still there after Destroy.
  m_btnCall(btnType);
}

void UpgradeSelfDialog::Destroy() {
  ::Destroy(m_dialogGO);
  m_boxUI = nullptr;
}
