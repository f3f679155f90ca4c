// SoftEdges: a body that fades out over one pixel where it ends, half of it inside but for a large one, and
// whose faces mix within a pixel where their colours differ. What is thinner than a pixel gets fainter
// instead.
#pragma once

#include "engine/draw/DrawList.h"
#include "engine/stage/Solid.h"

class SoftEdges {
 public:
  struct Corner {
    Vec3 seen;  // in the camera's space
    Vertex vertex;
  };
  // One corner for each point of the shape; those where the body ends are moved. Its middle and its axes are
  // given in pixels.
  void Find(const SolidShape& shape, std::vector<Corner>& corners, Vec2 middle,
            const std::array<Vec2, 3>& axes);
  // What they were found of.
  void Add(const SolidShape& shape, const std::vector<Corner>& corners, Body& into);
  // A line round it, so many pixels wide, over which it is to lie.
  void AddLine(const SolidShape& shape, Pixel color, float width, Body& into);

 private:
  // Where the outline goes round a corner.
  struct Bend {
    Vec2 last, next;  // the ways into the body from the edges that end and begin there
    Vec2 at, shift;   // where the corner was, and how it is moved
    Vec2 outwards;    // to the corner of an outline that lies one pixel further out
    Vec2 Beyond(float pixels) const { return at + outwards * pixels; }
  };

  // Where the body ends: two points of a face that is seen, the same places as the face behind them has them,
  // and how much of that face's colour is in the rim.
  struct Line {
    std::array<int, 2> points, beyond;
    float share;
  };

  void FindFaces(const SolidShape& shape, const std::vector<Corner>& corners);
  void LeaveOutThinFaces(const SolidShape& shape, const std::vector<Corner>& corners);
  void FindOutline(const SolidShape& shape, const std::vector<Corner>& corners);
  void MoveInwards(const SolidShape& shape, std::vector<Corner>& corners, Vec2 middle);
  void AddRidge(const SolidShape::Edge& edge, const std::vector<Corner>& corners, Body& into) const;

  float m_inside = 0;           // how many pixels of the rim lie in the body
  std::vector<float> m_sizes;   // of each face, in pixels; not above 0: it isn't seen
  std::vector<float> m_shares;  // of each face that is left out
  std::vector<Line> m_outline;
  std::vector<Bend> m_bends;  // for each place
  // Which corners of the new body show a point, and where it has faded.
  std::vector<std::array<std::uint16_t, 2>> m_shown;
};
