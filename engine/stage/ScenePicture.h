// ScenePicture: what one camera sees, put together from lit solids, pictures and texts. Ground comes first,
// then everything from the back to the front.
//
// Bodies end softly (see SoftEdges), but for lights that fade by themselves and sheets that show both sides.
// While "OutLine" is switched on, a dark line goes round each body, and round those side by side as one.
// The switches "Role_Low" and "Role_Middle" (see Material) make it cheaper: each face in one colour and with
// hard edges, or without the gloss of metal.
#pragma once

#include "engine/draw/DrawList.h"
#include "engine/stage/SoftEdges.h"
#include "engine/stage/View.h"

class Renderer;

// How a body lies in the world, and how it takes the light.
struct Pose {
  Vec3 position;
  Quat rotation;
  Vec3 size = {1, 1, 1};
  float behind = 0;       // drawn as if it were so much farther away
  float gloss = 0;        // from 0 to 1
  bool isLight = false;   // itself: nothing shades it. What is made half clear is so too, or a shadow
  bool isGlow = false;    // a light that is clearer towards its edge
  bool isInlaid = false;  // in the first body of its renderer: it ends at its edge
  float pattern = 0;      // so large a woven picture is, on any body; 0: as large as the body
  bool isLayer = false;   // of a drawing: `behind` alone tells its place in it, however large it is
};

// What hasn't moved since the last picture, as far as anybody sees, is taken from there.
class ScenePicture {
 public:
  void Begin(const View& view);
  void Begin(const Renderer& whose);  // the bodies that come next

  void Add(Solid solid, const Pose& pose, Color color, const Ref<Picture>& picture = nullptr);
  // A spot that always faces the camera, soft at its edge.
  void AddSpot(Vec3 centre, float size, Color color);
  // What is drawn there like a sign that faces the camera, so many world units for each of its own.
  void Add(const Ref<DrawList>& sign, Vec3 centre, float scale, float behind = 0);
  // A band between two pairs of points.
  void AddBand(const Vec3 (&corners)[4], const Color (&colors)[4], float behind);

  void DrawInto(DrawList& list);  // in pixels
  const View& GetView() const { return m_view; }

 private:
  using Corner = SoftEdges::Corner;
  // How a body lies before the camera, and what it is made of.
  struct Look {
    Vec3 centre;
    std::array<Vec3, 3> axes = {};
    Color color;
    float behind = 0, gloss = 0, pattern = 0;
    Ref<Picture> picture;
    Solid solid = {};
    bool isLight = false, isGlow = false, isInlaid = false;

    bool IsLike(const Look& other, float most) const;  // so far away at most
  };
  // Whatever is drawn as one.
  struct Item {
    Look look;  // of a body
    bool isGround = false;
    float depth = 0;  // of ground: its height
    Body body, outline;
    Ref<DrawList> sign;
    Placement placement;
  };
  // One that may have to be built.
  struct AddedBody {
    std::size_t item, last;  // there, and in the last picture
    Pose pose;
  };
  struct Owner {
    const Renderer* renderer;
    std::size_t firstItem;
  };
  struct Built {
    std::vector<Owner> owners;
    std::vector<Item> items;  // more than there are, for their memory
    std::size_t count = 0;
  };

  Item& AddItem(float depth);
  void BuildMoved();
  void Build(Item& item, const Pose& pose);
  void AddOutline(const SolidShape& shape, Item& item, float size);
  void AddFaces(const SolidShape& shape, bool isNear);
  void FindEdges(const SolidShape& shape, const Look& look);
  void AddNearRim(const SolidShape& shape);
  bool IsSeen(const std::array<int, 4>& face) const;  // of the corners below
  void AddFace(const std::array<int, 4>& face, bool isNear, bool isOpen);
  std::array<std::pair<Vec3, float>, 5> GetLimits() const;
  void AddClipped(const std::array<const Corner*, 4>& corners);
  bool Clip(Corner& from, Corner& to) const;

  View m_view;
  Vec3 m_light, m_mirrored;  // where light comes from, and the normal that throws it at the viewer
  bool m_isPlain = false, m_isGlossy = true, m_isOutlined = true;
  bool m_hasEvenFaces = false;    // each face of the body that is being added has one colour
  std::vector<Corner> m_corners;  // of the body that is being added
  SoftEdges m_edges;
  Body* m_body = nullptr;  // of the item that is being added
  Built m_now, m_last;
  std::vector<AddedBody> m_bodies;              // of the last renderer
  std::size_t m_lastOwner = 0, m_lastItem = 0;  // the ones that come next there, as a rule
};
