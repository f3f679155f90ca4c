#include "engine/draw/Repainter.h"

#include <algorithm>
#include <array>
#include <bit>
#include <utility>

#include "engine/draw/Brush.h"
#include "engine/draw/Mixed.h"
#include "engine/draw/Reader.h"

using namespace Pieces;

namespace {

// Whether nothing shines through a part of it, in pixels from the upper left corner.
bool IsOpaque(Picture& picture, const Rect& part) {
  auto within = [](float place, int size) {
    return static_cast<int>(std::min(std::max(0.f, place), size * 1.f));
  };
  int width = picture.GetWidth(), height = picture.GetHeight();
  int left = within(std::min(part.x, part.Right()), width),
      top = within(std::min(part.y, part.Top()), height);
  int right = within(std::ceil(std::max(part.x, part.Right())), width);
  int bottom = within(std::ceil(std::max(part.y, part.Top())), height);
  auto* rows = reinterpret_cast<const Word*>(picture.Rows().data());
  for (int y = top; y < bottom; ++y) {
    Word common = ~0u;
    for (int x = left; x < right; ++x) common &= rows[y * width + x];
    if (common >> 24 != 255) return false;
  }
  return left < right && top < bottom;
}

// The largest part of a picture through which nothing shines, found in steps.
Rect FindOpaque(Picture& picture) {
  constexpr int step = 16;
  int columns = picture.GetWidth() / step, rows = picture.GetHeight() / step;
  std::vector<int> high(columns);  // how many steps up from here each column is opaque
  Rect largest;
  for (int row = 0; row < rows; ++row) {
    for (int i = 0; i < columns; ++i)
      high[i] = IsOpaque(picture, {i * step * 1.f, row * step * 1.f, step, step}) ? high[i] + 1 : 0;
    for (int first = 0; first < columns; ++first) {
      for (int last = first, least = rows; last < columns && high[last]; ++last) {
        least = std::min(least, high[last]);
        Rect part = {first * step * 1.f, (row + 1 - least) * step * 1.f, (last + 1 - first) * step * 1.f,
                     least * step * 1.f};
        if (part.width * part.height > largest.width * largest.height) largest = part;
      }
    }
  }
  return largest;
}

// From places in a square of size 1 to what lies there on a sheet that somebody sees from anywhere.
class OnSheet {
 public:
  // Its corners, in the order in which one goes round it.
  explicit OnSheet(const std::array<Vec2, 4>& corners) : m_first(corners[0]) {
    auto [a, b, c, d] = corners;
    Vec2 one = b - c, other = d - c, both = a - b + c - d;
    float size = one.x * other.y - other.x * one.y;
    m_far = {(both.x * other.y - other.x * both.y) / size, (one.x * both.y - both.x * one.y) / size};
    m_across = b - a + b * m_far.x, m_down = d - a + d * m_far.y;
  }
  Vec2 At(float x, float y) const {
    return (m_first + m_across * x + m_down * y) * (1 / (1 + m_far.x * x + m_far.y * y));
  }

 private:
  Vec2 m_first, m_across, m_down, m_far;
};

}  // namespace

// Tells for each tile what lies in it, and in which order.
class Repainter::Digester {
 public:
  Digester(const TileGrid& grid, Repainter& painter)
      : m_grid(grid),
        m_tiles(painter.m_tiles),
        m_opaque(painter.m_opaque),
        m_wereOpaque(std::exchange(painter.m_opaque, {})) {}

  void Take(Picture* picture, const Area& clip) {
    m_clip = clip;
    m_picture = picture;
    m_state = StateOf(picture);
    m_source = DigestOf(m_state, clip);
  }
  void Add(const Quad& quad) {
    if (IsUpright(quad)) Cover(quad);
    Vec2 a = quad.corner, b = a + quad.right, c = b + quad.down, d = a + quad.down;
    auto [left, right] = std::minmax({a.x, b.x, c.x, d.x});
    auto [top, bottom] = std::minmax({a.y, b.y, c.y, d.y});
    const Rect& pixels = quad.pixels;
    Enter(PartRound({left, top, right - left, bottom - top}, m_clip),
          Mixed(m_source, quad.corner, quad.right, quad.down, Vec2{pixels.x, pixels.y},
                Vec2{pixels.width, pixels.height}, std::array{quad.top, quad.bottom}));
  }
  // A body changes as a whole.
  bool Begin(const PlacedBody& body) {
    const Placement& placement = body.placement;
    std::uint64_t state = StateOf(body.picture);
    if (body.alpha == 1 && body.extent.sheet[0] != body.extent.sheet[2]) Cover(body, state);
    Enter(body.GetPart(), Mixed(DigestOf(state, body.clip), placement.origin, placement.x, placement.y,
                                std::array{body.alpha, 0.f}, body.extent.digest));
    return false;
  }
  void Add(std::span<const Vertex>, std::span<const Body::Face>) {}

 private:
  // None while something in it isn't read: whoever paints hears of that.
  static std::uint64_t StateOf(Picture* picture) {
    std::uint64_t state = 0;
    if (picture) Reader::Try([&] { state = picture->GetState(); });
    return state;
  }
  static std::uint64_t DigestOf(std::uint64_t state, const Area& clip) {
    return Mixed(state, std::array{clip.left, clip.top}, std::array{clip.right, clip.bottom});
  }
  // What lies below an opaque piece isn't painted, whatever it does.
  void Cover(const Quad& quad) {
    if (quad.top.a != 255 || quad.bottom.a != 255) return;
    if (std::abs(quad.right.x) < TileGrid::kTileWidth || std::abs(quad.down.y) < TileGrid::kTileHeight)
      return;
    Vec2 to = quad.corner + quad.right + quad.down;
    Edge across(quad.corner.x, to.x, 0, 0), down(quad.corner.y, to.y, 0, 0);
    if (!across.IsSane() || !down.IsSane() || (m_picture && !ShowsOpaque(quad.pixels))) return;
    m_grid.ForWhole(m_clip.Part(across, down), [this](int tile) {
      m_tiles[tile].layers.clear();
      m_tiles[tile].isOnColor = !m_picture;
    });
  }

  bool ShowsOpaque(const Rect& pixels) {
    std::uint64_t part = Mixed(m_state, Vec2{pixels.x, pixels.y}, Vec2{pixels.width, pixels.height});
    return Look(part, [&] { return IsOpaque(*m_picture, pixels) ? pixels : Rect(); }) != Rect();
  }

  // Ground and walls.
  void Cover(const PlacedBody& body, std::uint64_t state) {
    constexpr float beside = 3;  // pixels, in which others may be mixed in
    Rect box = body.GetBox(), opaque;
    if (box.width < 2 * TileGrid::kTileWidth || box.height < 2 * TileGrid::kTileHeight) return;
    opaque = Look(state, [&] { return FindOpaque(*body.picture); });
    if (opaque.width <= 0) return;
    std::array<Vec2, 4> corners;
    std::ranges::transform(body.extent.sheet, corners.begin(), [&](Vec2 at) { return body.placement * at; });
    OnSheet sheet(corners);
    float width = 1.f / body.picture->GetWidth(), height = 1.f / body.picture->GetHeight();
    float left = opaque.x * width, right = opaque.Right() * width, top = opaque.y * height,
          low = opaque.Top() * height;
    corners = {sheet.At(left, top), sheet.At(right, top), sheet.At(right, low), sheet.At(left, low)};
    m_grid.ForWithin(corners, beside, body.clip, [this](int tile) {
      m_tiles[tile].layers.clear();
      m_tiles[tile].isOnColor = false;
    });
  }

  // Looks through a picture once, not in each frame.
  template <class Find>
  Rect Look(std::uint64_t part, Find find) {
    Rect opaque;
    auto before = m_wereOpaque.find(part);
    bool isKnown = before != m_wereOpaque.end();
    if (isKnown) opaque = before->second;
    if (isKnown || Reader::Try([&] { opaque = find(); })) m_opaque.emplace(part, opaque);
    return opaque;
  }

  void Enter(const Area& part, std::uint64_t digest) {
    ++m_piece;
    if (part.left >= part.right) return;
    for (int row = part.top / TileGrid::kTileHeight; row * TileGrid::kTileHeight < part.bottom; ++row) {
      for (int column = part.left / TileGrid::kTileWidth; column * TileGrid::kTileWidth < part.right;
           ++column) {
        std::vector<Layer>& layers = m_tiles[row * m_grid.columns + column].layers;
        layers.push_back({Mixed(Repainter::DigestOf(layers), digest), m_piece});
      }
    }
  }

  const TileGrid& m_grid;
  std::vector<Tile>& m_tiles;
  std::unordered_map<std::uint64_t, Rect>& m_opaque;
  const std::unordered_map<std::uint64_t, Rect> m_wereOpaque;
  int m_piece = 0;  // how many there were
  Area m_clip;
  Picture* m_picture = nullptr;
  std::uint64_t m_state = 0, m_source = 0;
};

// Painted from what is kept on, as long as that is as it was; else from the bottom, and what has stayed since
// the last time is kept. More is only kept when it has stayed for a while, or what moves now and then would
// cost more than before.
void Repainter::Plan(int index, Tiles& tiles) {
  constexpr int patience = 8;
  Tile& tile = m_tiles[index];
  auto pieceAbove = [&tile](std::size_t layers) {
    return layers < tile.layers.size() ? tile.layers[layers].piece : Tiles::kEnd;
  };
  auto first = tile.layers.begin();
  std::size_t same =
      std::ranges::mismatch(tile.layers, tile.last, {}, &Layer::digest, &Layer::digest).in1 - first;
  bool isKept = tile.kept > tile.isOnColor && tile.kept <= tile.layers.size() &&
                first[tile.kept - 1].digest == tile.keptDigest;
  tiles.Open(index, pieceAbove(isKept ? tile.kept : 0), isKept);
  if (isKept) {
    tile.changes = same > tile.kept ? tile.changes + 1 : 0;
    tile.stayed = tile.changes > 1 ? std::min(tile.stayed, same) : same;
    if (tile.changes < patience) return;
  } else {
    tile.stayed = same;
  }
  tile.changes = 0;
  tile.kept = tile.stayed;
  if (!tile.kept) return;
  tile.keptDigest = first[tile.kept - 1].digest;
  tiles.Keep(index, pieceAbove(tile.kept));
}

const std::vector<Rect>& Repainter::Paint(const DrawList& list, Picture& into) {
  TileGrid grid(into);
  if (!m_kept || m_kept->GetWidth() != grid.width || m_kept->GetHeight() != grid.height) {
    m_kept = New<Picture>(grid.width, grid.height);
    m_tiles.assign(grid.Count(), {});
  }
  for (Tile& tile : m_tiles) {
    std::swap(tile.layers, tile.last);
    tile.layers.clear();
    tile.isOnColor = false;
  }
  Digester digester(grid, *this);
  Walk(list, grid.width, grid.height, digester);
  bool isAsLeft = m_state == into.GetState();
  std::vector<int> changed;
  for (int tile = 0; tile < grid.Count(); ++tile) {
    if (!isAsLeft || DigestOf(m_tiles[tile].layers) != DigestOf(m_tiles[tile].last)) changed.push_back(tile);
  }
  m_painted.clear();
  if (changed.empty()) return m_painted;
  Tiles tiles(into, m_kept.Get());
  for (int tile : changed) Plan(tile, tiles);
  bool isWhole = Reader::Try([&] { Brush::Paint(list, into, tiles); });
  m_state = into.GetState();
  if (!isWhole) {
    for (int tile : changed) m_tiles[tile] = {};
    throw Reader::Pending();
  }
  m_painted = tiles.GetOpen();
  return m_painted;
}
