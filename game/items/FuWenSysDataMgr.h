// What screens show of runes: their names and properties.
#pragma once

#include "game/items/FuWenSysItemUI.h"

struct RuneProp;

// A line of a list of properties.
struct FuWenPropData : Shared {
  Text m_propIcon, m_propName, m_propValue;
  Text m_upDownValue, m_upDown;  // compared with another rune: the difference and its arrow
  bool m_showPropValue = false, m_showUpDown = false;
  Ref<RuneProp> m_propData;
  bool m_normalMode = false;  // else with a bar up to the highest value
  float m_value = 0;
  Text m_progressValue;
};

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
