// LobbyPawn: tells the bus whom a player's avatar touches: the NPC's name, and "" when the avatar leaves it
// again. Whoever walks has come to somebody when he stands.
#pragma once

#include "engine/scene/Component.h"

class Collider;
struct GameEvent;

class LobbyPawn : public Component {
 public:
  void ColliderName(Text name) { m_colliderName = name; }
  bool Touches(Text name) const;  // who stands between several touches them all
  void OnCreated() override;
  void OnFrame() override;

 private:
  void OnTouched(Ref<Collider> other);
  void OnLeft(Ref<Collider> other);
  bool IsWalking() const;
  void Tell(Text name) const;

  Text m_colliderName = "";
  std::vector<Text> m_met;  // on the way
  Ref<GameEvent> m_testHitEvent;
};
