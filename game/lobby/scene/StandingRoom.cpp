/*
 * Decides by rectangles on the screen whether somebody fits at a place. The constructor gathers
 * the things and the visible signs, Add enters a player who has got his place, and IsFor holds a
 * newcomer's own rectangles against all of these. For tries places in growing rings and puts those
 * with ground to IsFor. Players count only once they are added, so Add has to follow each accepted
 * place before the next one is sought.
 */
#include "game/lobby/scene/StandingRoom.h"

#include <algorithm>

#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/NavObstacle.h"
#include "engine/stage/Navigation.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/scene/plates/BodyOnScreen.h"
#include "game/scene/plates/CoversSigns.h"

namespace {

float SizeOf(const Rect& area) {
  return area.width * area.height;
}

// What he takes there, with his pet and, at the end, with his name and title below his feet.
std::vector<Rect> AreasOf(const Ref<Camera>& scene, const LobbyPlayerBase& player, Vec3 place) {
  std::vector<Rect> areas;
  for (Vec3 feet : player.GetRoomAt(place)) areas.push_back(BodyOnScreen(scene, feet));
  Vec2 names = player.GetSizeOfNames();
  Vec3 below[] = {player.PlaceOfNames(place)};
  Rect top = BoxOnScreen(scene, below);
  // Names 100 wide and 30 high, hung from (400, 200), take x 350 to 450 and y 170 to 200. They
  // must go in last, because Add and IsForNames fetch them with back().
  areas.push_back({top.x - names.x / 2, top.y - names.y, names.x, names.y});
  return areas;
}

}  // namespace

StandingRoom::StandingRoom(const Ref<Camera>& scene) : m_scene(scene) {
  for (const Ref<NavObstacle>& thing : NavObstacle::AllRunning()) {
    m_things.push_back(EndsOfBody(thing->Owner()->Position()));
    for (const Ref<MeshRenderer>& part : thing->Owner()->All<MeshRenderer>(true)) {
      if (part->color.a < 1) continue;  // a shadow
      auto corners = part->GetCorners();
      m_things.emplace_back(corners.begin(), corners.end());
    }
  }
  for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
    auto sign = person->GetUiGo();
    auto panel = sign ? sign->Get<Panel>() : nullptr;
    if (!panel || !sign->IsActiveInHierarchy() || panel->GetAlpha() <= 0) continue;
    m_signs.push_back(Widget::BoundsOf(sign).Area());
  }
  Look();
}

void StandingRoom::Look() {
  m_seen.clear();
  for (const auto& ends : m_things) m_seen.push_back(BoxOnScreen(m_scene, ends));
}

void StandingRoom::Add(const LobbyPlayerBase& player, Vec3 place) {
  constexpr float aside = 16, overHats = 8;
  std::vector<Rect> areas = AreasOf(m_scene, player, place);
  std::ranges::copy(areas, std::back_inserter(m_players));
  const Rect& names = areas.back();
  // The room grows to both sides, but only toward smaller y: names at y 170, 100 wide and 30 high,
  // become 132 wide and reach from 162 to 200.
  m_names.push_back({names.x - aside, names.y - overHats, names.width + 2 * aside, names.height + overHats});
}

bool StandingRoom::IsFor(const LobbyPlayerBase& player, Vec3 place, bool staysSeen, float gap) const {
  constexpr float nearest = 8;                         // to the camera: others would look like giants
  const float mostHidden = staysSeen ? 0.33f : 0.01f;  // of the smaller one
  if (m_scene && m_scene->ToCamera(place).z < nearest) return false;
  return std::ranges::all_of(AreasOf(m_scene, player, place), [&](const Rect& area) {
    float aside = gap * area.width;
    Rect wide = {area.x - aside, area.y, area.width + 2 * aside, area.height};
    auto isClear = [&](const Rect& taken) {
      // The overlap is measured with the gap, the allowance without it. A body of 20000 and a
      // thing of 5000 may share 50, or 1650 if staysSeen is set.
      return SizeOf(wide.Common(taken)) <= mostHidden * std::min(SizeOf(area), SizeOf(taken));
    };
    auto touches = [&](const Rect& names) { return names.Overlaps(area); };
    return CoversSigns::LeaveWhole(area) && std::ranges::none_of(m_names, touches) &&
           std::ranges::all_of(m_seen, isClear) && std::ranges::all_of(m_signs, isClear) &&
           std::ranges::all_of(m_players, isClear);
  });
}

bool StandingRoom::IsForNames(const LobbyPlayerBase& player, Vec3 place) const {
  constexpr float mostCovering = 0.04f;
  Rect names = AreasOf(m_scene, player, place).back();
  return std::ranges::none_of(
      m_seen, [&](const Rect& thing) { return SizeOf(names.Common(thing)) > mostCovering * SizeOf(names); });
}

std::optional<Vec3> StandingRoom::For(const LobbyPlayerBase& player, Vec3 wanted,
                                      const std::function<void(Vec3 place)>& lookFrom) {
  constexpr float apart = 0.2f, onTheSpot = 0.01f;
  const float mostAway = lookFrom ? 8 : 4;  // the player himself is never left hidden
  const float gap = lookFrom ? 0 : 0.1f;    // others have room for wide sleeves, too
  // The first round is the wanted spot itself, tried once; each later ring is 0.2 wider, with
  // eight places 45 degrees apart. The first fit wins, so a farther ring is tried only when the
  // nearer ones had none.
  for (float away = 0; away <= mostAway; away += apart) {
    int directions = away > 0 ? 8 : 1;
    for (int i = 0; i < directions; ++i) {
      Vec3 place = wanted + Quat::About({0, 1, 0}, 360.f * i / directions) * Vec3{away, 0, 0};
      if (!Navigation::FindGround(place, onTheSpot)) continue;
      // The camera has to move before Look, since m_seen holds for one view only.
      if (lookFrom) lookFrom(place), Look();
      bool staysSeen = away == 0 && lookFrom;  // others vanish where they touch somebody
      if (IsFor(player, place, staysSeen, gap)) return place;
    }
  }
  return std::nullopt;
}
