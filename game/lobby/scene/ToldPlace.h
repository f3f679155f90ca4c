// ToldPlace: where the native library has the player stand. It wants to know of walks that begin, and where
// they have ended; and only in the scenes in which others see him.
#pragma once

#include "engine/base/Math.h"
#include "game/core/VNEnum.h"

inline Vec2 Ground(Vec3 position) {
  return {position.x, position.z};
}

class ToldPlace {
 public:
  using PlayerSceneEnum = VNEnum::PlayerSceneEnum;

  static bool IsWantedIn(PlayerSceneEnum scene);
  static void Tell(PlayerSceneEnum scene, Vec2 ground);

  void OnWalk(PlayerSceneEnum scene, Vec3 from, Vec3 to);
  void OnConfirmed(Vec3 place) { m_confirmed = place; }
  bool IsTimeToLook();  // asked in each frame
  void Look(PlayerSceneEnum scene, Vec3 place);

 private:
  Vec3 m_lastWalk;       // where the last one that was told of began
  Vec3 m_confirmed;      // as the native library has it
  Vec2 m_lastSeen;       // told by the last regular look
  float m_sinceLook = 0;  // seconds
};
