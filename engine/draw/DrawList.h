// DrawList: what a picture of the screen consists of, in order; later things lie on top. Units are those of
// the UI: 1280 x 720, the origin in the centre, y up.
//
//   list.SetPlacement(Placement::At({100, 50}, 30));   what follows lies there, turned by 30 degrees
//   list.Add(image, {-40, -40, 80, 80});
//   list.Add(text, {0, 20}, {.color = ink});
//   list.Add(panel);                                   a list built earlier, drawn whole, for next to nothing
//
// What changes together belongs into a list of its own, which is kept while nothing in it changes.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/FillKind.h"
#include "engine/draw/Image.h"

class TextLayout;
struct TextInk;

// Where something lies: its own point p is drawn at origin + x * p.x + y * p.y.
struct Placement {
  Vec2 origin, x = {1, 0}, y = {0, 1};
  static Placement At(Vec2 origin, float degrees = 0, Vec2 scale = {1, 1});  // turns counter-clockwise
  friend bool operator==(const Placement&, const Placement&) = default;
  friend Vec2 operator*(const Placement& a, Vec2 p) { return a.origin + a.x * p.x + a.y * p.y; }
  Vec2 Turn(Vec2 way) const { return x * way.x + y * way.y; }
  Rect BoxOf(const Rect& rect) const;  // the box round a rectangle that may be turned
  friend Placement operator*(const Placement& a, const Placement& b) {  // first b, then a
    return {a * b.origin, a.x * b.x.x + a.y * b.x.y, a.x * b.y.x + a.y * b.y.y};
  }
};

struct ImageStyle {
  Color color = {};
  float fill = 1;  // the shown part, 0 to 1
  FillKind fillKind = FillKind::Horizontal;
  bool flipped = false;  // left and right exchanged
  bool tiled = false;    // repeated in its own size instead of stretched
};

struct Vertex {
  Vec2 at;
  Vec2 pixel;  // of the picture, from its upper left corner
  Pixel color;
};

// Faces that belong together. Each is convex and has three or four corners, in the order in which one goes
// round it; a triangle's last one is there twice.
struct Body {
  using Face = std::array<std::uint16_t, 4>;

  std::uint16_t Add(const Vertex& corner) {
    corners.push_back(corner);
    return static_cast<std::uint16_t>(corners.size() - 1);
  }
  // With corners of its own.
  void Add(const Vertex& a, const Vertex& b, const Vertex& c) {
    std::uint16_t last = Add(c);
    faces.push_back({Add(a), Add(b), last, last});
  }
  void Add(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
    faces.push_back({Add(a), Add(b), Add(c), Add(d)});
  }
  void Clear() { corners.clear(), faces.clear(), rim = 0, extent.reset(); }

  // Where it is, and a number that another one doesn't have.
  struct Extent {
    Rect box;
    std::uint64_t digest = 0;
    // Of one that shows a whole picture on a sheet, where that one's corners lie: from the upper left one on,
    // clockwise. Else all of them are one.
    std::array<Vec2, 4> sheet = {};
  };
  static Extent ExtentOf(std::span<const Vertex> corners, std::span<const Face> faces);

  std::vector<Vertex> corners;
  std::vector<Face> faces;
  // So many of the last faces go all round it and fade: from their first two corners, clockwise, to the
  // others.
  int rim = 0;
  std::optional<Extent> extent;  // of one that is kept, so that nobody has to look for it in each frame
};

// A piece of a picture, or a plain colour, on a rectangle that may be turned.
struct Quad {
  Vec2 corner, right, down;  // the upper left corner, and the edges that begin there
  Rect pixels;               // of the picture, from its upper left corner; a negative width flips it
  Pixel top, bottom;
};

class DrawList : public Shared {
 public:
  void Clear();  // keeps its memory for what is built next
  bool IsEmpty() const { return m_batches.empty(); }

  // Both hold for everything added after them, clip rectangles and lists too.
  void SetPlacement(const Placement& placement) { m_placement = placement; }
  void SetAlpha(float alpha) { m_alpha = alpha; }

  // Nothing is drawn outside, until the clip is taken away again; they nest. A turned one clips to the box
  // round it.
  void PushClip(const Rect& area);
  void PopClip();

  void Add(const Image& image, const Rect& at, const ImageStyle& style = {});
  void Add(const Rect& at, Color color);
  void Add(const TextLayout& text, Vec2 upperLeft, const TextInk& ink);
  // Without a picture in the colours of its corners alone.
  void Add(const Body& body, const Ref<Picture>& picture = nullptr);
  // Drawn as it is by then: it may still change, and may be in several lists.
  void Add(const Ref<DrawList>& part);

  // Runs of what is drawn alike, for who draws the list.
  struct Batch {
    Ref<Picture> picture;
    Ref<DrawList> part;   // drawn here, in place of anything else
    Placement placement;  // of the part
    float alpha;
    int clip;                               // -1: none
    int first, count;                       // of the quads, or of a body's corners
    int firstFace = 0, faces = 0, rim = 0;  // of a body
    Body::Extent extent = {};
  };
  const std::vector<Batch>& GetBatches() const { return m_batches; }
  const std::vector<Quad>& GetQuads() const { return m_quads; }
  const std::vector<Vertex>& GetCorners() const { return m_corners; }
  const std::vector<Body::Face>& GetFaces() const { return m_faces; }
  const Rect& GetClip(int clip) const { return m_clips[clip]; }

 private:
  // Where a part of a picture lies: its pixels count from the picture's upper left corner.
  struct Piece {
    Rect at, pixels;
    Vec2 PixelAt(Vec2 point) const {
      return {pixels.x + (point.x - at.x) / at.width * pixels.width,
              pixels.y + (at.Top() - point.y) / at.height * pixels.height};
    }
  };

  int OpenClip() const { return m_openClips.empty() ? -1 : m_openClips.back(); }
  Batch& BatchOf(const Ref<Picture>& picture);  // where the next quads go
  void AddQuad(Batch& batch, const Rect& at, const Rect& pixels, const Pixel& top, const Pixel& bottom);
  void AddPiece(Batch& batch, const Piece& piece, const Rect* cut, const Pixel& color);
  void AddCut(Batch& batch, const Piece& piece, const Rect& cut, const Pixel& color);
  void AddSlices(Batch& batch, const Piece& whole, const Image& image, const Rect* cut, Pixel color);
  void AddWoven(Batch& batch, const Piece& piece, float sharpness, const Rect* cut, const Pixel& color);
  void AddTiles(Batch& batch, const Piece& whole, Vec2 size, const Rect& shown, Pixel color);
  void AddFan(const Piece& whole, float fill, const Ref<Picture>& picture, Color color);
  void AddLetters(const TextLayout& text, Vec2 upperLeft, const TextInk& ink, bool shape);

  std::vector<Quad> m_quads;
  std::vector<Vertex> m_corners;
  std::vector<Body::Face> m_faces;
  std::vector<Batch> m_batches;
  std::vector<Rect> m_clips;  // each one already cut to those around it
  std::vector<int> m_openClips;
  Placement m_placement;
  float m_alpha = 1;
};
