/*
 * Shows one rune at a time on a card whose object is handed in. The card starts hidden,
 * SetDialogInfo opens it and fills it anew, and closing only hides it, so it can be opened again.
 */
#include "game/social/chat/ChatRuneDialogUI.h"

#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

ChatRuneDialogUI::ChatRuneDialogUI(Ref<GameObject> go)
    : m_go(go),
      m_itemUI(New<FuWenSysItemUI>(go->Find("FuWenItem"))),
      m_list(New<FuWenPropsListUI>(go, false)) {
  // Either of the two may be lacking in the object.
  for (const char* close : {"Container", "Button_Close"}) {
    if (m_go->Find(close)) AddBtnMsg(m_go, close, {this, [this] { m_go->SetActive(false); }});
  }
  m_go->SetActive(false);
}

void ChatRuneDialogUI::SetDialogInfo(const Ref<FuWenSysItemData>& rune) {
  m_go->SetActive(true);
  m_itemUI->SetData(rune, false, false, false);
  m_list->SetData(rune);
}
