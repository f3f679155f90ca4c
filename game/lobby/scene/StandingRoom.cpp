#include "game/lobby/scene/StandingRoom.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/stage/Camera.h"
#include "engine/stage/NavObstacle.h"
#include "engine/stage/Navigation.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/scene/CoversSigns.h"

namespace {

float SizeOf(const Rect& area) {
  return area.width * area.height;
}

}  // namespace

StandingRoom::StandingRoom(const Ref<Camera>& scene) : m_scene(scene) {
  for (const Ref<NavObstacle>& thing : NavObstacle::AllRunning()) {
    m_taken.push_back(BodyAt(thing->Owner()->Position()));
  }
  for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
    auto sign = person->GetUiGo();
    if (!sign || !sign->IsActiveInHierarchy()) continue;
    Bounds box = Widget::BoundsOf(sign);
    m_taken.push_back({box.min.x, box.min.y, box.Size().x, box.Size().y});
  }
}

void StandingRoom::Add(const LobbyPlayerBase& player) {
  for (Vec3 feet : player.GetRoomAt(player.GetPlace())) m_taken.push_back(BodyAt(feet));
}

Vec3 StandingRoom::For(const LobbyPlayerBase& player, Vec3 wanted) const {
  constexpr float worthAStep = 300;  // so much of somebody hidden; a body has twenty times as much
  constexpr float apart = 0.5f, mostAway = 10, onTheSpot = 0.01f;
  auto isGround = [](Vec3 feet) { return Navigation::FindGround(feet, onTheSpot).has_value(); };
  Vec3 best = wanted;
  float least = std::numeric_limits<float>::max();
  for (float away = 0; away <= mostAway && away * worthAStep < least; away += apart) {
    int directions = away > 0 ? 16 : 1;
    for (int i = 0; i < directions; ++i) {
      Vec3 place = wanted + Quat::About({0, 1, 0}, 360.f * i / directions) * Vec3{away, 0, 0};
      std::vector<Vec3> room = player.GetRoomAt(place);
      float price = away * worthAStep;
      for (Vec3 feet : room) price += Hidden(BodyAt(feet));
      if (price >= least || !std::ranges::all_of(room, isGround)) continue;
      least = price;
      best = place;
    }
  }
  return best;
}

Rect StandingRoom::BodyAt(Vec3 ground) const {
  constexpr Vec3 head = {0, 2.1f, 0}, shoulder = {0.5f, 0, 0};
  auto screen = UICamera::Main();
  if (!m_scene || !screen) return {};
  auto seen = [&](Vec3 point) { return screen->ToWorld(m_scene->WorldToScreen(point).XY()); };
  Vec3 feet = seen(ground);
  float half = std::abs(seen(ground + shoulder).x - feet.x);
  return {feet.x - half, feet.y, 2 * half, seen(ground + head).y - feet.y};
}

float StandingRoom::Hidden(const Rect& body) const {
  float hidden = CoversSigns::WayOut(body) > 0 ? SizeOf(body) : 0;
  for (const Rect& taken : m_taken) hidden += SizeOf(body.Common(taken));
  return hidden;
}
