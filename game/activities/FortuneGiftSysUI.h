// A row of the gifts for luck.
#pragma once

#include "engine/scene/GameObject.h"

class FortuneGiftSysUI : public Shared {
 public:
  static void InitItems(List<int> /*activityIdList*/, Ref<GameObject> /*fatherObj*/,
                        List<Ref<FortuneGiftSysUI>>& /*rows*/) {
    NotBuilt("FortuneGiftSysUI::InitItems");
  }  // anew
  void DestroyThis() { NotBuilt("FortuneGiftSysUI::DestroyThis"); }

  static inline int activityId = -1;  // the activity shown
};
