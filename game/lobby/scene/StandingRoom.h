// StandingRoom: where others can stand in a shared scene so that, as the player sees it, nobody stands in
// anybody, on a sign or under a button. Made anew whenever somebody looks for a place.
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class Camera;
class LobbyPlayerBase;

class StandingRoom {
 public:
  explicit StandingRoom(const Ref<Camera>& scene);  // with whoever has his place there
  void Add(const LobbyPlayerBase& player);          // where he stands, or walks to

  // The place, or one near it where he hides less.
  Vec3 For(const LobbyPlayerBase& player, Vec3 wanted) const;

 private:
  Rect BodyAt(Vec3 ground) const;        // as the screen shows it
  float Hidden(const Rect& body) const;  // by it, in square units

  Ref<Camera> m_scene;
  std::vector<Rect> m_taken;  // on the screen
};
