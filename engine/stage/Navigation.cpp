/*
 * Finds where one may stand and which way leads there. Both functions build a Ground from what
 * runs at that moment. FindWay tries the straight line first, then lets WaySearch cross a coarse
 * grid and, if that doesn't arrive, a finer one. Of the cells found it keeps the farthest in
 * sight, again and again, and sets these on the ground's height.
 */
#include "engine/stage/Navigation.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <queue>

#include "engine/stage/NavObstacle.h"
#include "engine/stage/Walkable.h"

COMPONENT(Walkable).Field("size", &Walkable::size);
COMPONENT(NavObstacle).Field("radius", &NavObstacle::radius);

Vec3 Walkable::Closest(Vec3 point) const {
  Vec3 own = Owner()->ToLocal(point);
  // The size lies round the object's middle, its y along the object's z: with 10 by 4, an own
  // point of (7, 1, 1) becomes (5, 0, 1).
  return Owner()->ToWorld({Clamp(own.x, -size.x / 2, size.x / 2), 0, Clamp(own.z, -size.y / 2, size.y / 2)});
}

namespace {

float LevelDistance(Vec3 a, Vec3 b) {
  return std::hypot(a.x - b.x, a.z - b.z);
}

// Where one may stand, as it is now.
class Ground {
 public:
  Ground() : m_grounds(Walkable::AllRunning()) {
    // Places are copied, so a Ground holds for one query: an obstacle may have moved by the next.
    for (const Ref<NavObstacle>& obstacle : NavObstacle::AllRunning()) {
      m_obstacles.push_back({obstacle->Owner()->Position(), obstacle->radius});
    }
  }

  // On the ground, whatever stands there.
  Vec3 Under(Vec3 point) const {
    // Without any Walkable the point comes back unchanged, and all places count as ground.
    Vec3 nearest = point;
    float least = std::numeric_limits<float>::infinity();
    for (const Ref<Walkable>& ground : m_grounds) {
      Vec3 there = ground->Closest(point);
      // Of two storeys the nearer one.
      float away = LevelDistance(there, point) + std::abs(there.y - point.y) * 0.01f;
      // A storey 3 higher adds just 0.03, so height matters little unless the level distances are
      // nearly equal.
      if (away < least) least = away, nearest = there;
    }
    return nearest;
  }
  Vec3 Nearest(Vec3 point) const {
    point = Under(point);
    for (const Obstacle& obstacle : m_obstacles) {
      Vec3 away = point - obstacle.place;
      away.y = 0;
      if (away.Length() >= obstacle.radius) continue;
      // From the very middle no way leads out, and a length of 0 can't be normalised.
      if (away.Length() < 0.001f) away = {0, 0, 1};
      point = Beside(obstacle, away.Normalised());
    }
    return point;
  }
  bool IsFree(Vec3 point) const {
    return std::none_of(m_obstacles.begin(), m_obstacles.end(),
                        [&](const Obstacle& obstacle) {
                          return LevelDistance(point, obstacle.place) < obstacle.radius;
                        }) &&
           LevelDistance(Under(point), point) < 0.01f;
  }
  bool IsFree(Vec3 from, Vec3 to) const {
    // Looks at points less than about 0.2 apart: 0.9 gives 4 + 1 = 5 steps of 0.18. The ends
    // themselves aren't tested.
    int steps = static_cast<int>(LevelDistance(from, to) / 0.2f) + 1;
    for (int i = 1; i < steps; ++i) {
      if (!IsFree(Lerp(from, to, static_cast<float>(i) / steps))) return false;
    }
    return true;
  }

 private:
  struct Obstacle {
    Vec3 place;
    float radius;
  };
  // On that side of it, else on another one: it may stand at the rim of the ground.
  Vec3 Beside(const Obstacle& obstacle, Vec3 side) const {
    // The extra 0.01 keeps the point outside the radius when IsFree measures it. Under may pull it
    // back to the rim of the ground, and so inside again; then the next side is tried.
    Vec3 nearest = Under(obstacle.place + side * (obstacle.radius + 0.01f));
    for (Vec3 other : {side, Vec3{side.z, 0, -side.x}, Vec3{-side.z, 0, side.x}, side * -1}) {
      Vec3 there = Under(obstacle.place + other * (obstacle.radius + 0.01f));
      if (LevelDistance(there, obstacle.place) >= obstacle.radius) return there;
    }
    return nearest;
  }
  std::vector<Ref<Walkable>> m_grounds;
  std::vector<Obstacle> m_obstacles;
};

// Looks for a way over a grid round both ends, nearest cells first.
class WaySearch {
 public:
  WaySearch(const Ground& ground, Vec3 from, Vec3 to, float cell) : m_ground(ground) {
    Bounds area = {from, from};
    area.Include(to);
    float around = std::max(LevelDistance(from, to), 10.f);
    m_corner = area.min - Vec3{around, 0, around};
    Vec3 size = area.Size() + Vec3{around * 2, 0, around * 2};
    // The table has 160 cells a side, so a large area gets larger cells. Ends 5 apart along x make
    // 25 by 20 with the margins of 10: a cell of 0.1 becomes 25 / 160, about 0.16.
    m_cell = std::max(cell, std::max(size.x, size.z) / kMost);
    m_height = from.y;
    m_start = CellOf(from);
    m_end = CellOf(to);
  }

  // Its cells from the end to the beginning. Where there is no way, it ends as near as one can get.
  std::vector<Vec3> Run() {
    std::vector<int> before(kMost * kMost, -1);
    int nearest = m_start;
    std::vector<float> spent(kMost * kMost, std::numeric_limits<float>::infinity());
    // The largest comes out first, so costs go in below zero and the cheapest cell is on top.
    std::priority_queue<std::pair<float, int>> open;
    spent[m_start] = 0;
    open.push({0, m_start});
    while (!open.empty() && open.top().second != m_end) {
      int cell = open.top().second;
      open.pop();
      if (ToEnd(cell) < ToEnd(nearest)) nearest = cell;
      for (auto [x, z] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}) {
        int nextX = cell % kMost + x, nextZ = cell / kMost + z, next = nextZ * kMost + nextX;
        if (nextX < 0 || nextZ < 0 || nextX >= kMost || nextZ >= kMost) continue;
        float cost = spent[cell] + (x && z ? 1.414f : 1);
        // The end's cell is let in even when its middle isn't free, since the destination itself
        // may be.
        if (cost >= spent[next] || (next != m_end && !m_ground.IsFree(PlaceOf(next)))) continue;
        spent[next] = cost;
        before[next] = cell;
        // Steps so far plus the straight rest, both counted in cells. A cell that is reached more
        // cheaply is pushed again; its older entry stays and finds nothing to improve later.
        open.push({-cost - ToEnd(next) / m_cell, next});
      }
    }
    m_arrives = !open.empty();
    std::vector<Vec3> way;
    // The end's own cell is left out, because FindWay puts the exact destination in its place.
    for (int cell = m_arrives ? before[m_end] : nearest; cell >= 0 && cell != m_start; cell = before[cell])
      way.push_back(PlaceOf(cell));
    return way;
  }
  bool Arrives() const { return m_arrives; }

 private:
  static constexpr int kMost = 160;  // cells along each side

  // Doesn't check its range: the point must lie in the area of the constructor. Column 3 of row 2
  // is 2 * 160 + 3 = 323.
  int CellOf(Vec3 point) const {
    return static_cast<int>((point.z - m_corner.z) / m_cell) * kMost +
           static_cast<int>((point.x - m_corner.x) / m_cell);
  }
  float ToEnd(int cell) const { return LevelDistance(PlaceOf(cell), PlaceOf(m_end)); }
  Vec3 PlaceOf(int cell) const {
    Vec3 middle = m_corner + Vec3{(cell % kMost + 0.5f) * m_cell, 0, (cell / kMost + 0.5f) * m_cell};
    middle.y = m_height;
    return middle;
  }

  const Ground& m_ground;
  Vec3 m_corner;
  float m_cell, m_height;
  int m_start, m_end;
  bool m_arrives = false;
};

}  // namespace

std::optional<Vec3> Navigation::FindGround(Vec3 point, float mostAway) {
  Vec3 nearest = Ground().Nearest(point);
  if (LevelDistance(nearest, point) > mostAway) return std::nullopt;
  return nearest;
}

std::vector<Vec3> Navigation::FindWay(Vec3 from, Vec3 to) {
  Ground ground;
  from = ground.Nearest(from);  // somebody may have come to stand where he is
  if (ground.IsFree(from, to)) return {to};
  std::vector<Vec3> cells;
  for (float size : {0.4f, 0.1f}) {  // people stand closely: a gap between two may need the finer look
    WaySearch search(ground, from, to, size);
    cells = search.Run();
    // If the finer grid fails too, its cells remain, and they lead as near as it got.
    if (!search.Arrives()) continue;
    cells.insert(cells.begin(), to);
    break;
  }
  // Straight on, as far as one can see.
  std::vector<Vec3> way;
  while (!cells.empty()) {
    auto seen =
        std::find_if(cells.begin(), cells.end(), [&](Vec3 cell) { return ground.IsFree(from, cell); });
    // The last cell is the next one on the way. Taking it unseen removes at least one cell in each
    // round, so the loop ends.
    if (seen == cells.end()) seen = cells.end() - 1;
    from = ground.Under(*seen);
    way.push_back(from);
    cells.erase(seen, cells.end());
  }
  return way;
}
