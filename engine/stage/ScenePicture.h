// ScenePicture: what one camera sees, put together from lit solids, pictures and texts. Ground comes first,
// then everything from the back to the front.
#pragma once

#include "engine/draw/DrawList.h"
#include "engine/stage/Solid.h"
#include "engine/stage/View.h"

// How a body lies in the world.
struct Pose {
  Vec3 position;
  Quat rotation;
  Vec3 size = {1, 1, 1};
};

class ScenePicture {
 public:
  explicit ScenePicture(const View& view);

  void Add(Solid solid, const Pose& pose, Color color, const Ref<Picture>& picture = nullptr);
  // A spot that always faces the camera, soft at its edge.
  void AddSpot(Vec3 centre, float size, Color color);
  // What is drawn there like a sign that faces the camera, so many world units for each of its own.
  void Add(const Ref<DrawList>& sign, Vec3 centre, float scale);
  // A band between two pairs of points.
  void AddBand(const Vec3 (&corners)[4], const Color (&colors)[4]);

  void DrawInto(DrawList& list, const Placement& placement) const;
  const View& GetView() const { return m_view; }

 private:
  struct Corner {
    Vec3 at;  // in the camera's space
    Vec2 pixel;
    Color color;
  };
  struct Item {
    bool isGround;
    float depth;  // of ground: its height
    int first, count;
    Ref<Picture> picture;
    Ref<DrawList> sign;
    Placement placement;
  };

  void AddFace(const std::vector<Corner>& corners);
  Color Light(Color color, Vec3 normal, float distance) const;

  View m_view;
  Vec3 m_light;
  std::vector<Vertex> m_vertices;
  std::vector<Item> m_items;
};
