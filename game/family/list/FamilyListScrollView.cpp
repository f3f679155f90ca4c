/*
 * Fills a scrolling list with families, a name and a count in each box, with a background behind
 * every second one.
 */
#include "game/family/list/FamilyListScrollView.h"

#include "game/ui/Widgets.h"

void FamilyNameBox::Show(const Ref<FamilyNameData>& family, bool showBg) {
  Widgets::Show(m_gameObject, "Sprite_Bg", showBg);
  Widgets::SetName(m_gameObject, "Label_FamilyName", family->FamilyName);
  Widgets::SetText(m_gameObject, "Label_Count", family->Count);
}

FamilyListScrollView::FamilyListScrollView(Ref<GameObject> list, Ref<GameObject> boxPrefab)
    : m_gameObject(list), m_familyList(list, boxPrefab) {}

void FamilyListScrollView::Show(List<Ref<FamilyNameData>> families) {
  m_gameObject->SetActive(true);
  // Counts the boxes as they are filled, so rows 0, 2 and 4 get the background.
  int row = 0;
  m_familyList.Show(families, [&](FamilyNameBox& box, const Ref<FamilyNameData>& family) {
    box.Show(family, row++ % 2 == 0);
  });
}
