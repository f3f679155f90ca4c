// Collider: the base of bodies in the scene that rays hit (Raycast.h). A trigger also tells when it begins
// and ceases to touch others:
//
//   body->isTrigger = true;
//   body->touched.Add({this, &LobbyPawn::OnTouched});      with the other collider
#pragma once

#include "engine/scene/Listed.h"

class Collider : public Listed<Collider> {
 public:
  bool isTrigger = false;
  Vec3 centre;  // from its object
  Listeners<Ref<Collider>> touched, left;
  const std::vector<Ref<Collider>>& Touching() const { return m_touching; }  // some may be gone

  // Where the ray enters it, measured along the ray; below 0 when it misses.
  virtual float Hit(const Ray& ray) const = 0;
  virtual Vec3 Closest(Vec3 point) const = 0;  // the point itself when it lies inside
  Vec3 GetCentre() const { return Owner()->ToWorld(centre); }

  void OnDisabled() override;
  void OnLateFrame() override;

 protected:
  void DropReferences() override;

 private:
  bool Touches(const Collider& other) const;

  std::vector<Ref<Collider>> m_touching;
};
