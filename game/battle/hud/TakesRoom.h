// TakesRoom: what is told over a unit of a battle, a number, a short text or the name of a skill, and the
// bars at the top. Each stands beside the others, whole on the screen and below the bars, so that all can be
// read.
#pragma once

#include "engine/scene/Component.h"

class TakesRoom : public Component {
 public:
  void StandClear();  // goes from its place to a free one near it, rather up than aside, and down last
  void MakeRoom();    // for what comes before it, until it stands clear again

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

 private:
  FIELDS(TakesRoom);

  bool IsSeen() const;
  bool IsBar() const { return !m_contents && !m_letsPass; }
  Rect GetArea() const;
  Vec2 Inward(const Rect& area) const;
  void StandAgain();
  void KeepInward();
  void GiveWay();

  Ref<GameObject> m_contents;  // what a clip moves, if one does: that doesn't change where it stands
  bool m_letsPass = false;     // what floats may also lie above it; else it is a bar at the top
  bool m_makesRoom = false;
  bool m_yields = false;       // to what was there before it, when the camera brings them together
  Rect m_own;                  // round its place, since it has stood clear
  Vec3 m_wanted, m_unit;       // where it would stand alone, and where that over which it does was last seen
  Vec2 m_inward;               // so far from the edges of the screen it is held
};
