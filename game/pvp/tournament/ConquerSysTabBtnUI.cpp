/*
 * A tab button driven from outside: a click only reports the id and whether the tab is chosen
 * already, while Select changes that state, the sprite and which label shows.
 */
#include "game/pvp/tournament/ConquerSysTabBtnUI.h"

#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

// The looks are kept by reference, so they must outlive the tab.
ConquerSysTabBtnUI::ConquerSysTabBtnUI(Ref<GameObject> root, int id, const Looks& looks,
                                       Callback<int, bool> clicked)
    : m_root(root), m_looks(looks) {
  AddBtnMsg(root, "Sprite", {this, [this, id, clicked] { clicked(id, m_isSelect); }});
}

void ConquerSysTabBtnUI::Select(bool isSelected) {
  m_isSelect = isSelected;
  m_root->FindComponent<Sprite>("Sprite")->SetSpriteName(isSelected ? m_looks.chosen : m_looks.other);
  m_root->Find("Label_0")->SetActive(isSelected);
  m_root->Find("Label_1")->SetActive(!isSelected);
}
