/*
 * Works out a point on the target's rectangle, adds the offset in the target's own units, and
 * moves its object there through world space.
 */
#include "engine/ui/Anchor.h"

FIELDS_OF(Anchor)
    .Field("target", &Anchor::m_target)
    .Field("side", &Anchor::m_side)
    .Field("offset", &Anchor::m_offset);

void Anchor::Update() {
  if (!m_target) return;
  Rect rect = m_target->GetLocalRect();
  Vec2 side = PivotOffset(m_side);
  Vec3 place = m_target->Owner()->ToWorld(
      {rect.x + rect.width * side.x + m_offset.x, rect.y + rect.height * side.y + m_offset.y, 0});
  // An object already in place isn't moved again.
  if (!(Owner()->Position() == place)) Owner()->SetPosition(place);
}
