// Runs to all who can be touched in the scene where the player stands, from either side of them, and tells
// whom he doesn't come to touch. Whoever answers for the scene doesn't hear of it, so that nothing opens.
#pragma once

#include <algorithm>
#include <limits>

#include "engine/scene/World.h"
#include "engine/stage/Collider.h"
#include "engine/stage/NavAgent.h"
#include "engine/stage/Navigation.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPawn.h"
#include "game/lobby/scene/LocalLobbyPlayer.h"
#include "tests/Play.h"

inline std::string Misses(Player& player, const Ref<IEventHandler>& host) {
  constexpr auto touched = EventMainType::ClickFuncModelEvent, met = EventMainType::HitLocalPlayerEvent;
  auto bus = VornCore::GetInstance()->GetEventMgr();
  auto people = CommonBuildingsMgr::GetInstance();
  auto me = Cast<LocalLobbyPlayer>(people->getMyPlayer());
  std::vector<Text> all;  // by name, since robbers are made anew whenever one of them is fought
  for (const Ref<Collider>& body : Collider::AllRunning()) {
    if (body->Owner()->Layer() == LayerByName("NPC")) all.push_back(body->Owner()->Name());
  }
  std::ranges::reverse(all);  // whoever came last may be the first to go
  bus->UnregisterHandler(host, {touched, met});
  std::string missed;
  for (const Text& name : all) {
    for (float aside : {-4.f, 4.f}) {
      auto one = World::FindAny(name);
      if (!one || !one->IsActiveInHierarchy()) continue;
      Vec3 from = one->Position() + Vec3{aside, 0, 1};
      people->SetLocalPlayerPosNoMove(*Navigation::FindGround(from, std::numeric_limits<float>::infinity()));
      player.Wait(0.5);
      player.Tap(name.View());
      do {
        player.Wait(0.1);
      } while (!(me->GetPlayerPos() == me->GetPlace()));
      if (!me->GetLobbyPawn()->Touches(name))
        missed += Str(name, aside < 0 ? " from the left; " : " from the right; ").String();
    }
  }
  bus->RegisterHandler(host, {touched, met});
  return missed;
}
