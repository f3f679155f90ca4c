#include "game/battle/results/UpgradeSelfBoxUI.h"

#include "engine/ui/Grid.h"
#include "game/ui/VNCommonFunc.h"

UpgradeSelfBoxUI::UpgradeSelfBoxUI(Ref<GameObject> box, Callback<UpgradeSelfBtnType> btnCall)
    : m_gameObject(box) {
  struct Way {
    const char* button;
    UpgradeSelfBtnType type;
    int text;
  };
  constexpr Way ways[] = {{"Btn_Player", UpgradeSelfBtnType::Player, 1201},
                          {"Btn_Card", UpgradeSelfBtnType::Card, 1202},
                          {"Btn_Rune", UpgradeSelfBtnType::Rune, 1203}};
  for (auto way : ways) {
    auto button = box->Find(way.button);
    VNCommonFunc::SetTexts(button, {{"Label_Content", way.text}});
    VNCommonFunc::AddBtnMsg(button, {this, [btnCall, type = way.type] { btnCall(type); }});
  }
}

void UpgradeSelfBoxUI::ShowButton(const char* name, bool show) {
  m_gameObject->Find(name)->SetActive(show);
  if (auto grid = m_gameObject->FindComponent<Grid>("Grid")) grid->Reposition();
}
