// ChatRuneDialogUI: the card with the details of a rune.
#pragma once

#include "game/items/runes/FuWenPropsListUI.h"
#include "game/items/runes/FuWenSysDataMgr.h"

class ChatRuneDialogUI : public Shared {
 public:
  explicit ChatRuneDialogUI(Ref<GameObject> go);
  void SetDialogInfo(const Ref<FuWenSysItemData>& rune);
  void DestroyGo() { ::Destroy(m_go); }

 private:
  Ref<GameObject> m_go;
  Ref<FuWenSysItemUI> m_itemUI;
  Ref<FuWenPropsListUI> m_list;
};
