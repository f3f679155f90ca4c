/*
 * Draws a picture as a faint ground with the owned pieces on top. Cut divides the unit square into
 * triangles once, and all Pieces widgets share the result. Draw sorts a copy by the distance from
 * m_focus and keeps as many as m_fill asks for. Both setters mark the widget as changed.
 */
#include "game/ui/widgets/Pieces.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/draw/DrawList.h"
#include "engine/draw/Picture.h"

FIELDS_OF(Pieces).Base<TextureWidget>().Field("focus", &Pieces::m_focus);

namespace {

// 11 by 9 cells of two triangles each make 198 pieces.
constexpr int columns = 11, rows = 9;

using Piece = std::array<Vec2, 3>;  // its corners, as parts of the picture

// Each corner has its own place, which depends on nothing but its number.
Vec2 CornerAt(int column, int row) {
  constexpr float golden = 0.618034f, other = 0.754878f, aside = 0.7f;
  float number = static_cast<float>(row * (columns + 1) + column);
  auto shift = [&](float step, int at, int last) {
    // The fraction of number * step looks random but is the same each time, so neighbouring cells
    // agree on their corners. It moves a corner by at most 0.35 of a cell, too little to pass its
    // neighbour, and corners on the rim stay on it. Column 1, row 1 has number 13: 13 * 0.618034
    // leaves 0.034, a shift of -0.326, so x is 0.674 / 11, about 0.061.
    return at == 0 || at == last ? 0 : (number * step - std::floor(number * step) - 0.5f) * aside;
  };
  return {(static_cast<float>(column) + shift(golden, column, columns)) / columns,
          (static_cast<float>(row) + shift(other, row, rows)) / rows};
}

std::vector<Piece> Cut() {
  std::vector<Piece> pieces;
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      Vec2 a = CornerAt(column, row), b = CornerAt(column + 1, row), c = CornerAt(column + 1, row + 1),
           d = CornerAt(column, row + 1);
      // Neighbouring cells are halved along different diagonals, so the cuts don't all run one
      // way.
      bool isOtherWay = (row + column) % 2;
      pieces.push_back(isOtherWay ? Piece{a, b, d} : Piece{a, b, c});
      pieces.push_back(isOtherWay ? Piece{b, c, d} : Piece{a, c, d});
    }
  }
  return pieces;
}

Vec2 MiddleOf(const Piece& piece) {
  return (piece[0] + piece[1] + piece[2]) * (1 / 3.f);
}

}  // namespace

void Pieces::SetFill(float fill) {
  m_fill = fill;
  MarkChanged();
}
void Pieces::SetFocus(Vec2 part) {
  m_focus = part;
  MarkChanged();
}

// Between pieces one sees what is faint.
void Pieces::Draw(DrawList& list, Color color) const {
  constexpr Color faint = {0.36f, 0.4f, 0.56f, 1};
  constexpr float apart = 0.95f;
  static const std::vector<Piece> cut = Cut();
  Ref<Picture> picture = GetMainTexture();
  if (!picture) return;
  Rect at = GetLocalRect();
  Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  auto corner = [&](Vec2 part, Color shown) {
    return Vertex{{at.x + part.x * at.width, at.y + part.y * at.height},
                  {part.x * pixels.x, (1 - part.y) * pixels.y},
                  shown};
  };
  // A full picture gets a ground in full colour, which closes the gaps between the pieces.
  Color ground = m_fill < 1 ? Color(color.r * faint.r, color.g * faint.g, color.b * faint.b, color.a) : color;
  Body body;
  body.Add(corner({0, 0}, ground), corner({1, 0}, ground), corner({1, 1}, ground), corner({0, 1}, ground));
  auto nearest = cut;
  std::ranges::sort(nearest, {}, [&](const Piece& piece) {
    Vec2 way = MiddleOf(piece) - m_focus;
    // Measured in the widget's own units, so that the pieces spread as a circle even when the
    // picture isn't square.
    return std::hypot(way.x * at.width, way.y * at.height);
  });
  // Half filled keeps 99 of 198. The fill must not be negative, as the count becomes a size.
  if (m_fill < 1) nearest.resize(std::lround(m_fill * static_cast<float>(cut.size())));
  for (const Piece& piece : nearest) {
    Vec2 middle = MiddleOf(piece);
    // Shrinks the piece towards its middle. Place and texture point come from the same part, so
    // the image is trimmed at the rim and not squeezed.
    auto place = [&](Vec2 part) { return corner(middle + (part - middle) * apart, color); };
    body.Add(place(piece[0]), place(piece[1]), place(piece[2]));
  }
  list.Add(body, picture);
}
