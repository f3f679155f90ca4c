// A list of families with a number beside each.
#pragma once

#include "engine/scene/GameObject.h"

struct FamilyNameData : Shared {
  int Id = 0;
  Text FamilyName, Count;
};

class FamilyListScrollView : public Shared {
 public:
  FamilyListScrollView(Ref<GameObject> /*list*/, Ref<GameObject> /*boxPrefab*/) {
    NotBuilt("FamilyListScrollView");
  }
  void Show(List<Ref<FamilyNameData>> /*families*/) { NotBuilt("FamilyListScrollView::Show"); }
  void Hide() { NotBuilt("FamilyListScrollView::Hide"); }
};
