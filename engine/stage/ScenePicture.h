// ScenePicture: what one camera sees, put together from lit solids, pictures and texts. Ground comes first,
// then everything from the back to the front.
//
// The switches "Role_Low" and "Role_Middle" (see Material) make it cheaper: each face in one colour, or
// without the gloss of metal.
#pragma once

#include "engine/draw/DrawList.h"
#include "engine/stage/Solid.h"
#include "engine/stage/View.h"

// How a body lies in the world, and how it takes the light.
struct Pose {
  Vec3 position;
  Quat rotation;
  Vec3 size = {1, 1, 1};
  float behind = 0;      // drawn as if it were so much farther away
  float gloss = 0;       // from 0 to 1
  bool isLight = false;  // itself: nothing shades it
};

class ScenePicture {
 public:
  void Begin(const View& view);                                 // keeps the memory of the last picture
  void SetOutlined(bool outlined) { m_isOutlined = outlined; }  // the bodies that come next

  void Add(Solid solid, const Pose& pose, Color color, const Ref<Picture>& picture = nullptr);
  // A spot that always faces the camera, soft at its edge.
  void AddSpot(Vec3 centre, float size, Color color);
  // What is drawn there like a sign that faces the camera, so many world units for each of its own.
  void Add(const Ref<DrawList>& sign, Vec3 centre, float scale);
  // A band between two pairs of points.
  void AddBand(const Vec3 (&corners)[4], const Color (&colors)[4]);

  void DrawInto(DrawList& list, const Placement& placement);
  const View& GetView() const { return m_view; }

 private:
  struct Corner {
    Vec3 seen;  // in the camera's space
    Vertex vertex;
  };
  struct Item {
    bool isGround;
    float depth;  // of ground: its height
    int first, count;
    Ref<Picture> picture;
    Ref<DrawList> sign;
    Placement placement;
  };

  void AddOutline(const SolidShape& shape, Vec3 centre, const std::array<Vec3, 3>& axes, float depth);
  int AddFaces(const SolidShape& shape, bool isNear);                      // answers how many vertices
  void AddFace(const std::array<int, 4>& face, bool isNear, bool isOpen);  // of the corners below
  void AddClipped(const std::array<const Corner*, 4>& corners);

  View m_view;
  Vec3 m_light, m_mirrored;  // where light comes from, and the normal that throws it at the viewer
  bool m_isPlain = false, m_isGlossy = true, m_isOutlined = false;
  bool m_hasEvenFaces = false;    // each face of the body that is being added has one colour
  std::vector<Corner> m_corners;  // of the body that is being added
  std::vector<Vertex> m_vertices;
  std::vector<Item> m_items;
};
