// A place for a rune in the workshop: the rune, a question mark while it is empty, or a sign for many.
#pragma once

#include "game/items/runes/FuWenSysItemUI.h"

class FuWenSynthItemUI : public Shared {
 public:
  explicit FuWenSynthItemUI(Ref<GameObject> slot);
  void Show(const Ref<FuWenSysItemData>& rune);  // none empties it
  void ShowMany();

 private:
  void Mark(bool isEmpty, bool isMany);

  Ref<GameObject> m_slot;
  Ref<FuWenSysItemUI> m_ui;
};
