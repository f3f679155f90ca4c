// StandingRoom: who stands where in a shared scene, as the player sees it. Each has a place of his own there:
// nobody hides anybody, nor a sign, or stands under a button or right before the camera. Made anew whenever
// somebody looks for a place.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class Camera;
class LobbyPlayerBase;

class StandingRoom {
 public:
  explicit StandingRoom(const Ref<Camera>& scene);  // with all who belong there, and what they hold
  void Add(const LobbyPlayerBase& player, Vec3 place);

  // Who is seen there in any case may touch somebody, but no name: it would seem to be his. The gap to either
  // side is a part of his width.
  bool IsFor(const LobbyPlayerBase& player, Vec3 place, bool staysSeen = false, float gap = 0) const;
  bool IsForNames(const LobbyPlayerBase& player, Vec3 place) const;  // they lie over nobody
  // The nearest place with room for him, if there is one. `lookFrom` moves the camera as it will follow him
  // there.
  std::optional<Vec3> For(const LobbyPlayerBase& player, Vec3 wanted,
                          const std::function<void(Vec3 place)>& lookFrom = nullptr);

 private:
  void Look();

  Ref<Camera> m_scene;
  std::vector<std::vector<Vec3>> m_things;  // the ends of each
  std::vector<Rect> m_signs, m_players;     // on the screen
  std::vector<Rect> m_names;                // of the players, with some room around
  std::vector<Rect> m_seen;                 // the things, as they are seen from here
};
