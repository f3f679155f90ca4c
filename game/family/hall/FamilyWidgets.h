// FamilyWidgets: what rows and headings of the family's lists have in common.
#pragma once

#include "game/family/hall/FamilyTypes.h"
#include "game/ui/UIBase.h"
#include "game/ui/VNCommonFunc.h"

namespace FamilyWidgets {

void ShowVip(const Ref<GameObject>& row, int vip);  // "VipValue", whose "Sprite" has the second digit
void ShowBackground(const Ref<GameObject>& row, int index, bool isChosen = false);

// Buttons over a list's columns, each with its arrow "Sprite", of which one is shown. Sorting is the owner's.
template <class Column>
class SortButtons {
 public:
  void Add(const Ref<GameObject>& button, Column column, Callback<Column> sort) {
    VNCommonFunc::AddBtnMsg(button, {button.Get(), [=] { sort(column); }});
    m_arrows.Add(column, button->Find("Sprite"));
  }
  void Show(Column column, bool increasing) {
    for (auto [known, arrow] : m_arrows) {
      arrow->SetActive(known == column);
      arrow->SetLocalEuler({0, 0, increasing ? 180.f : 0});
    }
  }

 private:
  Map<Column, Ref<GameObject>> m_arrows = Map<Column, Ref<GameObject>>::New();
};

}  // namespace FamilyWidgets
