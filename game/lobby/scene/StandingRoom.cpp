#include "game/lobby/scene/StandingRoom.h"

#include <algorithm>
#include <limits>

#include "engine/stage/Camera.h"
#include "engine/stage/NavObstacle.h"
#include "engine/stage/Navigation.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/scene/BodyOnScreen.h"
#include "game/scene/CoversSigns.h"

namespace {

constexpr float mostHidden = 0.1f;  // of a body

float SizeOf(const Rect& area) {
  return area.width * area.height;
}

// With his name and title below his feet.
Rect PlayerOnScreen(const Ref<Camera>& scene, Vec3 feet) {
  constexpr float names = 48;
  Rect body = BodyOnScreen(scene, feet);
  return {body.x, body.y - names, body.width, body.height + names};
}

}  // namespace

StandingRoom::StandingRoom(const Ref<Camera>& scene) : m_scene(scene) {
  for (const Ref<NavObstacle>& thing : NavObstacle::AllRunning()) {
    m_taken.push_back(BodyOnScreen(m_scene, thing->Owner()->Position()));
  }
  for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
    auto sign = person->GetUiGo();
    auto panel = sign ? sign->Get<Panel>() : nullptr;
    if (!panel || !sign->IsActiveInHierarchy() || panel->GetAlpha() <= 0) continue;
    Bounds box = Widget::BoundsOf(sign);
    m_taken.push_back({box.min.x, box.min.y, box.Size().x, box.Size().y});
  }
}

void StandingRoom::Add(const LobbyPlayerBase& player, Vec3 place) {
  for (Vec3 feet : player.GetRoomAt(place)) m_taken.push_back(PlayerOnScreen(m_scene, feet));
}

bool StandingRoom::IsFor(const LobbyPlayerBase& player, Vec3 place) const {
  return HiddenAt(player.GetRoomAt(place)) <= mostHidden;
}

std::optional<Vec3> StandingRoom::For(const LobbyPlayerBase& player, Vec3 wanted) const {
  constexpr float worthAStep = 0.05f;  // of a body
  constexpr float apart = 0.5f, mostAway = 10, onTheSpot = 0.01f;
  auto isGround = [](Vec3 feet) { return Navigation::FindGround(feet, onTheSpot).has_value(); };
  std::optional<Vec3> best;
  float least = std::numeric_limits<float>::max();
  for (float away = 0; away <= mostAway && away * worthAStep < least; away += apart) {
    int directions = away > 0 ? 16 : 1;
    for (int i = 0; i < directions; ++i) {
      Vec3 place = wanted + Quat::About({0, 1, 0}, 360.f * i / directions) * Vec3{away, 0, 0};
      std::vector<Vec3> room = player.GetRoomAt(place);
      float hidden = HiddenAt(room), price = away * worthAStep + hidden;
      if (price >= least || hidden > mostHidden || !std::ranges::all_of(room, isGround)) continue;
      least = price;
      best = place;
    }
  }
  return best;
}

float StandingRoom::HiddenAt(const std::vector<Vec3>& room) const {
  constexpr float nearest = 8;  // to the camera: others would look like giants
  float hidden = 0;
  for (Vec3 feet : room) {
    if (m_scene && m_scene->ToCamera(feet).z < nearest) return 1;
    Rect body = PlayerOnScreen(m_scene, feet);
    if (!CoversSigns::LeaveWhole(body)) return 1;
    for (const Rect& taken : m_taken) {
      float common = SizeOf(body.Common(taken));
      if (common > 0) hidden += common / std::min(SizeOf(body), SizeOf(taken));
    }
  }
  return hidden;
}
