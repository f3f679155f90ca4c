/*
 * Compares a list's content bounds with its panel's clip region each late frame, and enables the
 * widget on its own object only while content sticks out more than 1 unit past the chosen side.
 */
#include "engine/ui/MoreThisWay.h"

FIELDS_OF(MoreThisWay).Field("list", &MoreThisWay::m_list).Field("side", &MoreThisWay::m_side);

void MoreThisWay::OnLateFrame() {
  Ref<Widget> widget = Owner()->Get<Widget>();
  if (!widget || !m_list) return;
  Bounds content = m_list->GetContentBounds();
  Rect view = m_list->GetPanel()->GetClipRegion();
  Vec2 side = PivotOffset(m_side);
  widget->SetEnabled(
      (side.x == 0 && content.min.x < view.x - 1) || (side.x == 1 && content.max.x > view.Right() + 1) ||
      (side.y == 0 && content.min.y < view.y - 1) || (side.y == 1 && content.max.y > view.Top() + 1));
}
