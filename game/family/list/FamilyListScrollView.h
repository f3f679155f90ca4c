// FamilyListScrollView: a list of families with a number beside each, on alternating backgrounds.
#pragma once

#include "game/ui/CellPool.h"

// Both values are ready text, so whoever fills the record also formats the number.
struct FamilyNameData : Shared {
  int Id = 0;
  Text FamilyName, Count;
};

class FamilyNameBox : public Shared {
 public:
  explicit FamilyNameBox(Ref<GameObject> row) : m_gameObject(row) {}
  void Show(const Ref<FamilyNameData>& family, bool showBg);

 private:
  Ref<GameObject> m_gameObject;
};

class FamilyListScrollView : public Shared {
 public:
  FamilyListScrollView(Ref<GameObject> list, Ref<GameObject> boxPrefab);
  void Show(List<Ref<FamilyNameData>> families);
  // Only switches the object off: the rows in m_familyList stay where they are, and the next Show
  // can use them again.
  void Hide() { m_gameObject->SetActive(false); }

 private:
  Ref<GameObject> m_gameObject;
  CellPool<FamilyNameBox> m_familyList;
};
