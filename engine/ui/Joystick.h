// Joystick: a stick that a finger leans in any direction. It is taken at its object's collider, and springs
// back when it is let go.
#pragma once

#include "engine/ui/Widget.h"

class Joystick : public Component {
 public:
  Vec2 GetDeflection() const;  // -1 to 1 on both axes; 1 is the area's edge
  Listeners<> touchStarts, touchEnds;

  Ref<Widget> GetArea() const { return m_area; }
  // The stick stays within the area, however far the finger goes.
  bool IsRestricted() const { return m_restricted; }
  void SetRestricted(bool restricted) { m_restricted = restricted; }
  // From where its tree puts it.
  Vec2 GetOffset() const { return m_offset; }
  void SetOffset(Vec2 offset);

  void OnPress(bool down) override;
  void OnDrag(Vec2 /*pixels*/) override { FollowPointer(); }
  bool TakesDrags() const override { return true; }
  void OnDisabled() override { LetGo(); }

 protected:
  void DropReferences() override;

 private:
  FIELDS(Joystick);

  void FollowPointer();
  void LetGo();

  Ref<Widget> m_area, m_stick;  // the stick's object lies in the area's
  bool m_restricted = true;
  Vec2 m_offset;
  bool m_held = false;
};
