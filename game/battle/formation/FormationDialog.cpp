/*
 * Shows the line-up screen for a feature that brings its own heroes and posts, and passes the
 * player's clicks on to it. ShowDialog must run first: it stores the callback, which the handlers
 * call without a check, and makes a new FormationLogic for the visit. RefreshDialog can then put
 * another line-up on the open screen.
 */
#include "game/battle/formation/FormationDialog.h"

#include "game/battle/formation/FormationSysUI.h"

void FormationDialog::ShowDialog(EFormationUiType uiType, FieldEnterType enterType, Cards gameCardDict,
                                 Posts cardSlotDict, Ref<IFormationBaseInterface> callback) {
  CloseScreen();
  m_callback = callback;
  m_uiType = uiType;
  m_enterType = enterType;
  OpenScreen();
  m_formationLogic = New<FormationLogic>(gameCardDict, cardSlotDict, enterType);
  ShowAll();
}

void FormationDialog::RefreshDialog(Posts cardSlotDict, List<int> onBattleCards) {
  if (!m_formationLogic || !m_formationSysUI) return;
  // Asked before SetFormation and NoteStored, so that the answer kept at the end describes the
  // state before the refresh.
  bool hasChanges = HasChanges();
  // Comes before SetFormation, which flags the heroes it places; afterwards it would wipe those
  // flags.
  if (onBattleCards) m_formationLogic->ResetCardsOnBattle(onBattleCards);
  m_formationLogic->SetFormation(cardSlotDict);
  SelectBtn("Button_ALL", true);
  NoteStored();
  m_hasOtherChanges = hasChanges;
}

// --- Each click does its work, then the feature hears of it.

void FormationDialog::BackToLastSys() {
  WarnOfChanges();
  m_callback->BackToLastSys();
}
void FormationDialog::SelectCardType(Text name) {
  Filter(name);
  m_callback->SelectCardType(name);
}
void FormationDialog::ClickHero(int cardId) {
  Click({EFormationOprType::Hero, cardId});
  m_callback->ClickHero(cardId);
}
void FormationDialog::ClickSlot(std::uint8_t slotId) {
  Click({EFormationOprType::Slot, slotId});
  m_callback->ClickSlot(slotId);
}
void FormationDialog::ClickOut(std::uint8_t slotId) {
  // Out carries no slot: FormationLogic clears the slot picked before.
  Click({EFormationOprType::Out, nullptr});
  m_callback->ClickOut(slotId);
}
void FormationDialog::ClickCancel() {
  Cancel();
  m_callback->ClickCancel();
}
void FormationDialog::OnSkipOpClick() {
  ChangeSkipOp();
  m_callback->OnSkipOpClick();
}
void FormationDialog::OnUpDownClick(bool up) {
  PlaceAll(up);
  m_callback->OnUpDownClick(up);
}
