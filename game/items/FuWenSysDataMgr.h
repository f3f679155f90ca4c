// What screens show of runes: their names and properties.
#pragma once

#include "game/items/FuWenSysItemUI.h"

struct FuWenPropData : Shared {};  // a line of a list of properties

class FuWenSysDataMgr : public Shared {
 public:
  static Text GetRuneName(const Ref<FuWenSysItemData>& /*data*/, Text& /*qualityStr*/, Text& /*equipState*/) {
    return NotBuilt("FuWenSysDataMgr::GetRuneName");
  }
  // The rune's own; those of its suit are added to the list.
  static List<Ref<FuWenPropData>> GetFuWenProps(const Ref<FuWenSysItemData>& /*data*/, bool /*normalMode*/,
                                                List<Ref<FuWenPropData>>& /*suitPropList*/) {
    return NotBuilt("FuWenSysDataMgr::GetFuWenProps");
  }
};
