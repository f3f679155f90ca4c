/*
 * Lines up the running child widgets from its left edge in each late frame, and tells the size
 * they need together.
 */
#include "engine/ui/SideBySide.h"

FIELDS_OF(SideBySide).Base<Widget>().Field("gap", &SideBySide::m_gap);

void SideBySide::OnLateFrame() {
  float left = GetLocalRect().x;
  for (const Ref<Widget>& part : Parts()) {
    Rect rect = part->GetLocalRect();
    Vec3 place = part->Owner()->LocalPosition();
    // Less rect.x, so that the part's left edge lands there, whatever its pivot.
    part->Owner()->SetLocalPosition({left - rect.x, place.y, place.z});
    left += rect.width + m_gap;
  }
}

Vec2 SideBySide::GetNaturalSize() const {
  // Takes back the one gap too many: widths 30 and 50 with a gap of 10 give -10 + 40 + 60 = 90.
  Vec2 size = {-m_gap, 0};
  for (const Ref<Widget>& part : Parts()) {
    Rect rect = part->GetLocalRect();
    size = {size.x + rect.width + m_gap, std::max(size.y, rect.height)};
  }
  return {std::max(size.x, 0.f), size.y};
}

std::vector<Ref<Widget>> SideBySide::Parts() const {
  std::vector<Ref<Widget>> parts;
  for (int i = 0; i < Owner()->ChildCount(); ++i) {
    Ref<Widget> part = Owner()->Child(i)->Get<Widget>();
    if (part && part->IsRunning() && part->GetWidth() > 0) parts.push_back(part);
  }
  return parts;
}
