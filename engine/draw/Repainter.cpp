#include "engine/draw/Repainter.h"

#include <algorithm>
#include <array>
#include <bit>

#include "engine/draw/Brush.h"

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
  Digester(const TileGrid& grid, std::vector<Tile>& tiles) : m_grid(grid), m_tiles(tiles) {}

  void Take(Picture* picture, const Area& clip) {
    m_clip = clip;
    m_picture = picture;
    m_batch = Mixed(Mixed(picture ? picture->GetState() : 0, clip.left, clip.top), clip.right, clip.bottom);
  }
  void Add(const Quad& quad) {
    ++m_piece;
    if (IsUpright(quad)) Cover(quad);
    Vec2 a = quad.corner, b = a + quad.right, c = b + quad.down, d = a + quad.down;
    const Rect& pixels = quad.pixels;
    Enter(std::minmax({a.x, b.x, c.x, d.x}), std::minmax({a.y, b.y, c.y, d.y}), quad.corner, quad.right,
          quad.down, Vec2{pixels.x, pixels.y}, Vec2{pixels.width, pixels.height},
          std::array{quad.top, quad.bottom});
  }
  void Add(const Corner& a, const Corner& b, const Corner& c) {
    ++m_piece;
    Enter(std::minmax({a.at.x, b.at.x, c.at.x}), std::minmax({a.at.y, b.at.y, c.at.y}), a.at, b.at, c.at,
          a.pixel, b.pixel, c.pixel, std::array{a.color, b.color}, std::array{c.color, Pixel()});
  }

 private:
  static constexpr std::uint64_t kKey = 0x9e3779b97f4a7c15;
  static std::uint64_t Mixed(std::uint64_t digest, std::uint64_t with) {
    digest = (digest ^ with) * kKey;
    return digest ^ digest >> 32;
  }
  static std::uint64_t Mixed(std::uint64_t digest, int a, int b) {
    return Mixed(digest, static_cast<std::uint64_t>(static_cast<std::uint32_t>(a)) << 32 |
                             static_cast<std::uint32_t>(b));
  }

  // What lies below an opaque piece isn't painted, whatever it does.
  void Cover(const Quad& quad) {
    if (quad.top.a != 255 || quad.bottom.a != 255) return;
    if (std::abs(quad.right.x) < TileGrid::kTileWidth || std::abs(quad.down.y) < TileGrid::kTileHeight)
      return;
    Vec2 to = quad.corner + quad.right + quad.down;
    Edge across(quad.corner.x, to.x, 0, 0), down(quad.corner.y, to.y, 0, 0);
    if (!across.IsSane() || !down.IsSane() || (m_picture && !IsOpaque(*m_picture, quad.pixels))) return;
    m_grid.ForWhole(m_clip.Part(across, down), [this](int tile) { m_tiles[tile].layers.clear(); });
  }

  // Everything that a piece's pixels depend on, into all tiles that it may touch.
  template <class... Parts>
  void Enter(std::pair<float, float> across, std::pair<float, float> down, const Parts&... parts) {
    int left = m_clip.Column(across.first - 1), right = m_clip.Column(across.second + 1);
    int top = m_clip.Row(down.first - 1), bottom = m_clip.Row(down.second + 1);
    if (left >= right || top >= bottom) return;
    // None of them waits for the one before.
    std::uint64_t digest = m_batch, key = 0;
    ((digest += Mixed(std::bit_cast<std::uint64_t>(parts), key += kKey)), ...);
    digest = Mixed(digest, 0);
    for (int row = top / TileGrid::kTileHeight; row * TileGrid::kTileHeight < bottom; ++row) {
      for (int column = left / TileGrid::kTileWidth; column * TileGrid::kTileWidth < right; ++column) {
        Tile& tile = m_tiles[row * m_grid.columns + column];
        tile.layers.push_back({Mixed(DigestOf(tile.layers), digest), m_piece});
      }
    }
  }

  const TileGrid& m_grid;
  std::vector<Tile>& m_tiles;
  int m_piece = 0;  // how many there were
  Area m_clip;
  Picture* m_picture = nullptr;
  std::uint64_t m_batch = 0;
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
  Digester digester(grid, m_tiles);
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
  Brush::Paint(list, into, tiles);
  m_painted = tiles.GetOpen();
  m_state = into.GetState();
  return m_painted;
}
