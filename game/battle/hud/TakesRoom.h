// TakesRoom: what is told over a unit of a battle, a number, a short text or the name of a skill, and the
// bars at the top. What rises there stands beside the others and whole on the screen, so that each can be
// read.
#pragma once

#include "engine/scene/Component.h"

class TakesRoom : public Component {
 public:
  void StandClear();  // goes from its place to a free one near it; only what rises far may begin lower

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

 private:
  FIELDS(TakesRoom);

  bool IsSeen() const;
  Rect GetArea() const;
  Rect GetAreaNow() const;
  void KeepInward();
  void GiveWay();

  Ref<GameObject> m_contents;  // what a clip moves, if one does: that doesn't change where it stands
  bool m_letsPass = false;     // what floats may also lie above it; else it is a bar at the top
  float m_rises = 0;           // so far, while it can be read
  Rect m_own;                  // round its place, since it has stood clear
  float m_inward = 0;          // so far from the edge of the screen it is held
};
