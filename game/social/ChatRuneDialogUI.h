// The card with the details of a rune.
#pragma once

#include "game/items/runes/FuWenSysDataMgr.h"

class ChatRuneDialogUI : public Shared {
 public:
  explicit ChatRuneDialogUI(Ref<GameObject> go) : m_go(go) {}
  void SetDialogInfo(Ref<FuWenSysItemData> /*itemData*/, Text /*fuWenName*/, Text /*quality*/,
                     Text /*equipState*/, List<Ref<FuWenPropData>> /*runeProps*/,
                     List<Ref<FuWenPropData>> /*suitProps*/) {
    NotBuilt("ChatRuneDialogUI::SetDialogInfo");
  }

 private:
  Ref<GameObject> m_go;
};
