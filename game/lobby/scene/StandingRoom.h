// StandingRoom: where others can stand in a shared scene so that, as the player sees it, nobody stands in
// anybody, on a sign, under a button or right before the camera. Made anew whenever somebody looks for a
// place.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class Camera;
class LobbyPlayerBase;

class StandingRoom {
 public:
  explicit StandingRoom(const Ref<Camera>& scene);  // with whoever has his place there
  void Add(const LobbyPlayerBase& player, Vec3 place);

  // He hides there nobody, or hardly, and is seen as well.
  bool IsFor(const LobbyPlayerBase& player, Vec3 place) const;
  // The place, or one near it where he hides less; none where he would still hide much.
  std::optional<Vec3> For(const LobbyPlayerBase& player, Vec3 wanted) const;

 private:
  // Of those who stand there and of others, in bodies.
  float HiddenAt(const std::vector<Vec3>& room) const;

  Ref<Camera> m_scene;
  std::vector<Rect> m_taken;  // on the screen
};
