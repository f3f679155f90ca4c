/*
 * Switches a place between its three looks, each of which sets the rune, the question mark and the
 * sign for many together.
 */
#include "game/items/runes/workshop/FuWenSynthItemUI.h"

FuWenSynthItemUI::FuWenSynthItemUI(Ref<GameObject> slot)
    : m_slot(slot), m_ui(New<FuWenSysItemUI>(slot->Find("FuWenItem"))) {
  Show(nullptr);
}

void FuWenSynthItemUI::Show(const Ref<FuWenSysItemData>& rune) {
  m_ui->SetData(rune, true, false, false);
  Mark(!rune, false);
}
void FuWenSynthItemUI::ShowMany() {
  m_ui->SetData(nullptr, true, false, false);
  Mark(false, true);
}

void FuWenSynthItemUI::Mark(bool isEmpty, bool isMany) {
  m_slot->Find("Sprite_Question")->SetActive(isEmpty);
  // The sign for many is optional in a slot; the question mark has to be there.
  if (auto many = m_slot->Find("Sprite_Mulity")) many->SetActive(isMany);
}
