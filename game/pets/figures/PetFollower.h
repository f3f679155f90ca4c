// Stands on a pet and keeps it behind somebody who runs, and beside him where he stands, on the side from
// which they come, or on the other one where somebody else is. It says when to walk, when to halt, and now
// and then, after some quiet seconds, that the pet may show off.
#pragma once

#include "engine/scene/Component.h"

class PetFollower : public Component {
 public:
  Ref<GameObject> m_target;       // none: nothing happens
  float m_followDistance = 1.1f;  // to the side
  Listeners<Vec3> MoveToNotify;
  Listeners<> StopMoveNotify;
  Listeners<Callback<>> ActingNotify;  // gets what to call at the end

  Vec3 PlaceBeside(Vec3 target) const;
  void ActingEnd();

  void OnCreated() override;
  void OnFrame() override;

 protected:
  void DropReferences() override;

 private:
  Vec3 NextPlace();

  Vec3 m_place, m_lastPos, m_lastTarget;  // where it should stand; where it was, and whom it follows
  bool m_needMove = false;
  double m_actingTime = 0;  // when it shows off next; never while it walks or does so
  void RestFromNow();
};
