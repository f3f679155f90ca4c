// A row of the gifts for what was spent.
#pragma once

#include "engine/scene/GameObject.h"

class ConsumeGiftSysUI : public Shared {
 public:
  static void InitItems(List<int> /*activityIdList*/, Ref<GameObject> /*fatherObj*/,
                        List<Ref<ConsumeGiftSysUI>>& /*rows*/) {
    NotBuilt("ConsumeGiftSysUI::InitItems");
  }  // anew
  void DestroyThis() { NotBuilt("ConsumeGiftSysUI::DestroyThis"); }

  static inline int activityId = -1;  // the activity shown
};
