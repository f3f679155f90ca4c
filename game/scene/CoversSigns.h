// CoversSigns: a button or panel over a scene. FadesWhenCovered: a sign of the scene, on the screen or
// standing in it, which fades as it comes to lie below one or across the screen's edge, so that none shows by
// halves, or finds no room.
#pragma once

#include "engine/scene/Component.h"
#include "game/scene/Settling.h"

class CoversSigns : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

  // How far down a sign, a rectangle in the plane of the UI, is free of them; 0 when none covers it.
  static float WayOut(const Rect& sign);

 private:
  bool ReachesOver(const Rect& sign) const;

  Rect m_area;
};

class FadesWhenCovered : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

 private:
  FIELDS(FadesWhenCovered);

  bool HasRoom() const;
  Rect GetArea() const;
  void StepUp();

  float m_stepsUp = 0;  // at the screen's lower edge, at most: for what stands in the scene
  Vec3 m_foot;          // where it stands otherwise
  bool m_isCovered = false;
  Settling m_settling;
  float m_alpha = 1;
};
