// NavAgent: walks its object to a destination, over walkable ground and around obstacles, and looks where it
// goes. Disabled it halts in place.
#pragma once

#include "engine/scene/Component.h"

class NavAgent : public Component {
 public:
  float speed = 3.5f;         // units a second
  float acceleration = 1000;  // the same, each second
  float angularSpeed = 720;   // degrees a second

  // A point beside the ground leads to its edge, one far off throws, and one that can't be reached is walked
  // towards.
  void SetDestination(Vec3 point);
  Vec3 GetDestination() const;  // where it stands when it has none

  void OnFrame() override;

 private:
  std::vector<Vec3> m_way;  // the last one is the destination
  float m_pace = 0;
};
