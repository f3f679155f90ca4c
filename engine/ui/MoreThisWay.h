// MoreThisWay: a widget with it, an arrow mostly, is seen only while a list has more to show on that side.
// For rows in which whole cells fit, so that no half one hints at the next.
#pragma once

#include "engine/ui/ScrollView.h"

class MoreThisWay : public Component {
 public:
  void OnLateFrame() override;

 private:
  FIELDS(MoreThisWay);

  Ref<ScrollView> m_list;
  Pivot m_side = Pivot::Right;
};
