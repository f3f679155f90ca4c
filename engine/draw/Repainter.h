// Repainter: paints the same picture again and again, with the same pixels as Painter, but only those of its
// tiles that something else lies in than the last time. What lies in a tile below all that moves there, such
// as the ground and the houses on it, is kept as pixels and isn't painted again either.
#pragma once

#include <unordered_map>

#include "engine/draw/DrawList.h"

class Repainter {
 public:
  // What it painted, in pixels from the upper left corner.
  const std::vector<Rect>& Paint(const DrawList& list, Picture& into);

 private:
  // A piece that lies in a tile, and a digest of this one and all below it.
  struct Layer {
    std::uint64_t digest;
    int piece;
  };
  struct Tile {
    std::vector<Layer> layers, last;
    bool isOnColor = false;  // its lowest layer is nothing else, which costs no more than what is kept
    std::size_t kept = 0;    // so many layers, as pixels
    std::uint64_t keptDigest = 0;
    std::size_t stayed = 0;  // so many more, through the last changes
    int changes = 0;
  };
  static std::uint64_t DigestOf(const std::vector<Layer>& layers) {
    return layers.empty() ? 0 : layers.back().digest;
  }
  class Digester;
  void Plan(int tile, class Tiles& tiles);

  std::vector<Tile> m_tiles;
  // Through which parts of the pictures that the last list showed nothing shines.
  std::unordered_map<std::uint64_t, Rect> m_opaque;
  Ref<Picture> m_kept;
  std::uint64_t m_state = 0;  // of the picture, as it was left
  std::vector<Rect> m_painted;
};
