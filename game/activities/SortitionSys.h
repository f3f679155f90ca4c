// Drawing lots.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class SortitionSys : public Shared {
 public:
  static Ref<SortitionSys> GetIns() {
    static auto* instance = new Ref<SortitionSys>(New<SortitionSys>());
    return *instance;
  }
  void InitPartyLeftTime(bool isEnter) {
    (isEnter ? StillToCome : NotBuilt)("SortitionSys::InitPartyLeftTime");
  }
  bool IsOpenSortition() { return NotBuilt("SortitionSys::IsOpenSortition"); }
  void Exit() { NotBuilt("SortitionSys::Exit"); }
};
