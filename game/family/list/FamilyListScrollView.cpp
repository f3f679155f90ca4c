#include "game/family/list/FamilyListScrollView.h"

#include "game/heroes/details/HeroWidgets.h"

void FamilyNameBox::Show(const Ref<FamilyNameData>& family, bool showBg) {
  HeroWidgets::Show(m_gameObject, "Sprite_Bg", showBg);
  HeroWidgets::SetText(m_gameObject, "Label_FamilyName", family->FamilyName);
  HeroWidgets::SetText(m_gameObject, "Label_Count", family->Count);
}

FamilyListScrollView::FamilyListScrollView(Ref<GameObject> list, Ref<GameObject> boxPrefab)
    : m_gameObject(list), m_familyList(list, boxPrefab) {}

void FamilyListScrollView::Show(List<Ref<FamilyNameData>> families) {
  m_gameObject->SetActive(true);
  int row = 0;
  m_familyList.Show(families, [&](FamilyNameBox& box, const Ref<FamilyNameData>& family) {
    box.Show(family, row++ % 2 == 0);
  });
}
