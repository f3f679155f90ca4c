/*
 * Ties three buttons of a box to one callback, which is told the kind of growth that was chosen,
 * and shows or hides single buttons.
 */
#include "game/battle/results/UpgradeSelfBoxUI.h"

#include "engine/ui/Grid.h"
#include "game/ui/VNCommonFunc.h"

UpgradeSelfBoxUI::UpgradeSelfBoxUI(Ref<GameObject> box, Callback<UpgradeSelfBtnType> btnCall)
    : m_gameObject(box) {
  constexpr std::pair<const char*, UpgradeSelfBtnType> ways[] = {{"Btn_Player", UpgradeSelfBtnType::Player},
                                                                 {"Btn_Card", UpgradeSelfBtnType::Card},
                                                                 {"Btn_Rune", UpgradeSelfBtnType::Rune}};
  // Each button's closure holds its own copy of type, as the loop is over long before a click.
  for (auto [button, type] : ways)
    VNCommonFunc::AddBtnMsg(box, button, {this, [btnCall, type = type] { btnCall(type); }});
}

void UpgradeSelfBoxUI::ShowButton(const char* name, bool show) {
  m_gameObject->Find(name)->SetActive(show);
  // The grid comes after SetActive, so that it counts the buttons as they are now. A box may lack
  // one.
  if (auto grid = m_gameObject->FindComponent<Grid>("Grid")) grid->Reposition();
}
