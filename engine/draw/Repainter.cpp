#include "engine/draw/Repainter.h"

#include <algorithm>
#include <array>
#include <bit>
#include <utility>

#include "engine/draw/Brush.h"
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

}  // namespace

// Tells for each tile what lies in it, and in which order.
class Repainter::Digester {
 public:
  Digester(const TileGrid& grid, Repainter& painter)
      : m_grid(grid),
        m_tiles(painter.m_tiles),
        m_areOpaque(painter.m_areOpaque),
        m_wereOpaque(std::exchange(painter.m_areOpaque, {})) {}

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
    std::uint64_t digest = Mixed(DigestOf(StateOf(body.picture), body.clip), placement.origin, placement.x,
                                 placement.y, std::array{body.alpha, 0.f});
    std::size_t i = 0;
    for (const Vertex* corner = body.corners.data(); i + 2 <= body.corners.size(); i += 2, corner += 2) {
      digest = Mixed(digest, corner[0].at, corner[1].at, corner[0].pixel, corner[1].pixel,
                     std::array{corner[0].color, corner[1].color});
    }
    if (i < body.corners.size()) {
      const Vertex& last = body.corners.back();
      digest = Mixed(digest, last.at, last.pixel, std::array{last.color, Pixel()});
    }
    i = 0;
    for (const Body::Face* face = body.faces.data(); i + 4 <= body.faces.size(); i += 4, face += 4)
      digest = Mixed(digest, face[0], face[1], face[2], face[3]);
    for (; i < body.faces.size(); ++i) digest = Mixed(digest, body.faces[i]);
    Enter(body.GetPart(), digest);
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
  // Parts of 8 bytes each, of which none waits for the one before.
  template <class... Parts>
  static std::uint64_t Mixed(std::uint64_t digest, const Parts&... parts) {
    constexpr std::uint64_t keys[] = {0x44dcda6a797d76df, 0x87751d4ca8501e2d, 0x598b88dbaa99e079,
                                      0x61b339ff248174e5, 0xff22a27b02c7bff3, 0x7b87a9e25fefe911,
                                      0xa4b66f8c462804db, 0x75d0dd66cf72f859, 0xdd45af1cb0caae1d};
    const std::uint64_t* key = keys;
    digest *= *key;
    ((digest += std::bit_cast<std::uint64_t>(parts) * *++key), ...);
    return digest ^ digest >> 32;
  }

  // What lies below an opaque piece isn't painted, whatever it does.
  void Cover(const Quad& quad) {
    if (quad.top.a != 255 || quad.bottom.a != 255) return;
    if (std::abs(quad.right.x) < TileGrid::kTileWidth || std::abs(quad.down.y) < TileGrid::kTileHeight)
      return;
    Vec2 to = quad.corner + quad.right + quad.down;
    Edge across(quad.corner.x, to.x, 0, 0), down(quad.corner.y, to.y, 0, 0);
    if (!across.IsSane() || !down.IsSane() || (m_picture && !ShowsOpaque(quad.pixels))) return;
    m_grid.ForWhole(m_clip.Part(across, down), [this](int tile) { m_tiles[tile].layers.clear(); });
  }

  // Looks through a large background once, not in each frame.
  bool ShowsOpaque(const Rect& pixels) {
    std::uint64_t part = Mixed(m_state, Vec2{pixels.x, pixels.y}, Vec2{pixels.width, pixels.height});
    auto before = m_wereOpaque.find(part);
    bool isOpaque = before != m_wereOpaque.end() && before->second;
    bool isKnown =
        before != m_wereOpaque.end() || Reader::Try([&] { isOpaque = IsOpaque(*m_picture, pixels); });
    if (isKnown) m_areOpaque.emplace(part, isOpaque);
    return isOpaque;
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
  std::unordered_map<std::uint64_t, bool>& m_areOpaque;
  const std::unordered_map<std::uint64_t, bool> m_wereOpaque;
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
  bool isKept =
      tile.kept > 0 && tile.kept <= tile.layers.size() && first[tile.kept - 1].digest == tile.keptDigest;
  tiles.Open(index, isKept ? pieceAbove(tile.kept) : 0, isKept);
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
