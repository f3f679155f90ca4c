/*
 * Shows waiting runes one by one in a window that is built when first needed. Show takes the front
 * rune off the list and fills the window; either close button then leads to the next rune or, with
 * none left, destroys the window.
 */
#include "game/ui/dialogs/RewardRuneDialog.h"

#include "engine/motion/ClipPlayer.h"
#include "game/social/chat/ChatRuneDialogUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

void RewardRuneDialog::Build() {
  m_dialogGO = PubMethod::GetInstanceGObyPath("DialogUISystemPrefab/RewardRuneDialog", m_parent);
  if (!m_dialogGO) return;
  m_dialogUI = New<ChatRuneDialogUI>(m_dialogGO->Find("ChatRuneDialog"));
  VNCommonFunc::AddBtnMsg(m_dialogGO, "Container", {this, &RewardRuneDialog::Close});
  VNCommonFunc::AddBtnMsg(m_dialogGO, "Button_Close", {this, &RewardRuneDialog::Close});
  VNCommonFunc::AddBtnMsg(m_dialogGO, "CloseBg", {this, &RewardRuneDialog::SkipOpening});
}

void RewardRuneDialog::Show() {
  if (!m_rewardInstList.Count()) return;
  auto rune = m_rewardInstList[0];
  if (!rune) return;
  // Built before the rune is taken off the list, so a rune isn't lost when the window can't be
  // made.
  if (!m_dialogGO) Build();
  if (!m_dialogGO) return;
  m_rewardInstList.RemoveAt(0);
  m_dialogGO->SetActive(true);
  auto data = New<FuWenSysItemData>(rune, false);
  m_dialogUI->SetDialogInfo(data);
}

void RewardRuneDialog::Close(Ref<GameObject>) {
  if (m_rewardInstList.Count()) return Show();
  m_dialogGO->DestroyNow();
  // With both references dropped, IsShow gives false and the next Show builds a new window.
  m_dialogGO = nullptr;
  m_dialogUI = nullptr;
}

void RewardRuneDialog::Destroy() {
  m_rewardInstList.Clear();
  ::Destroy(m_dialogGO);
}

// A touch on the background doesn't close anything; it puts the opening clip at its end.
void RewardRuneDialog::SkipOpening(Ref<GameObject>) {
  auto clips = m_dialogGO->Get<ClipPlayer>();
  if (auto opening = clips ? clips->Find("RewardRuneDialog_Open") : nullptr)
    opening->time = opening->GetLength();
}
