#include "game/lobby/scene/ToldPlace.h"

#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"

namespace {

constexpr float stepTold = 2;  // walks that begin nearer to the last one aren't told of
constexpr float secondsBetweenLooks = 2;

}  // namespace

bool ToldPlace::IsWantedIn(PlayerSceneEnum scene) {
  return scene == PlayerSceneEnum::LobbyPlayer || scene == PlayerSceneEnum::FamilyPlayer ||
         scene == PlayerSceneEnum::TeamPve;
}

void ToldPlace::Tell(PlayerSceneEnum scene, Vec2 ground) {
  VornCore::HandleGMCmd(Str("locatePlayerGoto ", static_cast<int>(scene), " ", ground.x, " ", ground.y));
}

void ToldPlace::OnWalk(PlayerSceneEnum scene, Vec3 from, Vec3 to) {
  if (Distance(from, m_lastWalk) <= stepTold) return;
  m_lastWalk = from;
  if (IsWantedIn(scene)) Tell(scene, Ground(to));
}

bool ToldPlace::IsTimeToLook() {
  m_sinceLook += Clock::Delta();
  if (m_sinceLook <= secondsBetweenLooks) return false;
  m_sinceLook = 0;
  return true;
}

// Where a walk has ended, or a stick has led.
void ToldPlace::Look(PlayerSceneEnum scene, Vec3 place) {
  if (!IsWantedIn(scene) || Distance(place, m_confirmed) <= 1 || Ground(place) == m_lastSeen) return;
  m_lastSeen = Ground(place);
  Tell(scene, m_lastSeen);
}
