#include "game/lobby/scene/LobbyPawn.h"

#include <algorithm>

#include "engine/stage/Collider.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

COMPONENT(LobbyPawn);

void LobbyPawn::OnCreated() {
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
  Send();
}

void LobbyPawn::OnLeft(Ref<Collider> other) {
  if (!other || !(other->Owner()->Name() == m_colliderName)) return;
  m_colliderName = "";
  Send();
}

void LobbyPawn::Send() {
  auto bus = VornCore::GetIntance()->GetEventMgr();
  if (bus->IsHasHandler(m_testHitEvent)) {
    bus->SendEvent(New<GameEvent>(EventMainType::HitLocalPlayerEvent, m_colliderName));
  }
}
