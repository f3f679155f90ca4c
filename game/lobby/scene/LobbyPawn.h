// LobbyPawn: tells the bus whom a player's avatar touches: the NPC's name, and "" when the avatar leaves it
// again.
#pragma once

#include "engine/scene/Component.h"

class Collider;
struct GameEvent;

class LobbyPawn : public Component {
 public:
  void ColliderName(Text name) { m_colliderName = name; }
  bool Touches(Text name) const;  // who stands between several touches them all
  void OnCreated() override;

 private:
  void OnTouched(Ref<Collider> other);
  void OnLeft(Ref<Collider> other);
  void Send();

  Text m_colliderName = "";
  Ref<GameEvent> m_testHitEvent;
};
