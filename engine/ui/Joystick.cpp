/*
 * Moves the stick's object to the pointer while held, and derives the deflection from that
 * object's position alone. A press and its release each tell the listeners once.
 */
#include "engine/ui/Joystick.h"

#include "engine/ui/UICamera.h"

FIELDS_OF(Joystick)
    .Field("area", &Joystick::m_area)
    .Field("stick", &Joystick::m_stick)
    .Field("restricted", &Joystick::m_restricted);

Vec2 Joystick::GetDeflection() const {
  // Half the area's width counts as 1: in an area 200 wide, a stick at 50 gives 0.5. An
  // unrestricted stick can lie further out, hence the clamp.
  Vec2 way = m_stick->Owner()->LocalPosition().XY() * (2.f / m_area->GetWidth());
  return {Clamp(way.x, -1.f, 1.f), Clamp(way.y, -1.f, 1.f)};
}

void Joystick::SetOffset(Vec2 offset) {
  // Moves by the difference only, so the place from the tree is kept: from 10 to 30 it moves 20.
  Vec2 way = offset - std::exchange(m_offset, offset);
  Owner()->SetLocalPosition(Owner()->LocalPosition() + Vec3{way.x, way.y, 0});
}

void Joystick::OnPress(bool down) {
  if (!down) return LetGo();
  m_held = true;
  // Before the listeners run, so that they already read the new deflection.
  FollowPointer();
  touchStarts();
}

void Joystick::FollowPointer() {
  if (!m_held) return;
  Vec2 way = m_area->Owner()->ToLocal(UICamera::LastTouchWorldPoint()).XY();
  float most = m_area->GetWidth() / 2.f;
  if (m_restricted && way.Length() > most) way = way * (most / way.Length());
  m_stick->Owner()->SetLocalPosition({way.x, way.y, 0});
}

void Joystick::LetGo() {
  // Release and disabling both end here; the second finds nothing held and tells nobody.
  if (!std::exchange(m_held, false)) return;
  m_stick->Owner()->SetLocalPosition({});
  touchEnds();
}

void Joystick::DropReferences() {
  touchStarts.Clear();
  touchEnds.Clear();
}
