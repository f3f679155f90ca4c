// Framing: how the picture of the field lies on the screen, while its camera stays where it is: it is lifted
// while somebody speaks, sinks where a boss would stand behind his bar, shakes when a blow lands, and comes
// nearer for a moment when that is a heavy one.
#pragma once

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

class Camera;

class Framing : public Shared {
 public:
  explicit Framing(const Ref<Camera>& camera) : m_camera(camera) {}
  void SetLifted(bool lifted) { m_isLifted = lifted; }  // so that no head looks out over the panel with words
  void Shake(float strength);                           // up to 1
  // Likewise, for so many seconds; both stay in the picture.
  void PushIn(Vec3 place, Vec3 striker, float strength, float stays);
  void MagnifyBy(float part) { m_larger = part; }  // all of it, until 0 is said
  Vec3 KeepIn(Vec3 place,
              Vec3 way) const;      // who would be thrown out of the picture falls towards who watches
  void FadeIn() { m_dusk = 0.8f; }  // out of the dark
  void Update(bool isNear);         // whether a skill has brought the camera there

 private:
  float HowFarDown() const;
  float Left() const;
  Vec2 Shaken() const;
  float Pushed() const;
  float RoomFor(Vec2 seen) const;

  Ref<Camera> m_camera;
  bool m_isLifted = false;
  float m_lift = 0, m_down = 0;  // in pictures
  float m_strength = 0, m_dusk = 0;
  double m_struckAt = 0;  // in real time: a held picture shakes, too
  float m_push = 0, m_larger = 0;
  Vec2 m_pushAt;  // from the middle, in pictures
  double m_pushedAt = 0;
  float m_pushStays = 0;
};
