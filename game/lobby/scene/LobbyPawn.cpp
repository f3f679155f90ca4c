/*
 * Turns the collider's touches into events on the bus. OnTouched collects the names of NPCs while
 * the avatar walks, OnFrame tells them once it stands, and OnLeft tells an empty name at once when
 * the latest one is left.
 */
#include "game/lobby/scene/LobbyPawn.h"

#include <algorithm>

#include "engine/stage/Collider.h"
#include "engine/stage/NavAgent.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

COMPONENT(LobbyPawn);

void LobbyPawn::OnCreated() {
  // Serves to ask the bus for a listener; what Tell sends is a new event with the name.
  m_testHitEvent = New<GameEvent>(EventMainType::HitLocalPlayerEvent, nullptr);
  auto body = Owner()->Get<Collider>();
  if (!body) return;
  body->touched.Add({this, &LobbyPawn::OnTouched});
  body->left.Add({this, &LobbyPawn::OnLeft});
}

bool LobbyPawn::Touches(Text name) const {
  auto body = Owner()->Get<Collider>();
  if (!body) return false;
  return std::ranges::any_of(
      body->Touching(), [&](const Ref<Collider>& other) { return other && other->Owner()->Name() == name; });
}

void LobbyPawn::OnTouched(Ref<Collider> other) {
  if (!other || other->Owner()->Layer() != LayerByName("NPC")) return;
  m_colliderName = other->Owner()->Name();
  m_met.push_back(m_colliderName);
}

void LobbyPawn::OnFrame() {
  if (m_met.empty() || IsWalking()) return;
  // Emptied before the telling, so a name met meanwhile waits for the next frame. Passing A and
  // stopping at B tells A, B and B again.
  for (const Text& name : std::exchange(m_met, {})) Tell(name);
  Tell(m_colliderName);  // he may have passed the others
}

bool LobbyPawn::IsWalking() const {
  auto agent = Owner()->Get<NavAgent>();
  return agent && agent->IsEnabled() && !(Owner()->Position() == agent->GetDestination());
}

void LobbyPawn::OnLeft(Ref<Collider> other) {
  // Leaving A after touching B changes nothing.
  if (!other || !(other->Owner()->Name() == m_colliderName)) return;
  m_colliderName = "";
  Tell("");
}

void LobbyPawn::Tell(Text name) const {
  auto bus = VornCore::GetInstance()->GetEventMgr();
  if (bus->IsHasHandler(m_testHitEvent)) {
    bus->SendEvent(New<GameEvent>(EventMainType::HitLocalPlayerEvent, name));
  }
}
