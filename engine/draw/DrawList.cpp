/*
 * Turns calls to add images, rectangles, text and bodies into flat arrays of quads, corners and
 * faces, with batches that say in which order to draw which run of them. Placement and alpha are
 * worked into quads and corners as they are added, while a nested list only has them noted in its
 * batch, because its contents may still change. The overloads for images lead through slices,
 * tiles or cuts to AddQuad, which appends to the newest batch; a radial fill becomes a body
 * instead. Clip rectangles are kept for the life of the list and batches refer to them by index.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>

#include "engine/draw/Mixed.h"
#include "engine/draw/TextLayout.h"

// The axes are turned first and then stretched along themselves. With 90 degrees and a scale of
// {2, 1}, x becomes {0, 2} and y {-1, 0}, so the point {1, 0} lies 2 above the origin.
Placement Placement::At(Vec2 origin, float degrees, Vec2 scale) {
  float turn = degrees * 3.14159265f / 180, c = std::cos(turn), s = std::sin(turn);
  return {origin, Vec2{c, s} * scale.x, Vec2{-s, c} * scale.y};
}

Rect Placement::BoxOf(const Rect& rect) const {
  const Placement& here = *this;
  Vec2 a = here * Vec2{rect.x, rect.y}, b = here * Vec2{rect.Right(), rect.Top()};
  Vec2 c = here * Vec2{rect.x, rect.Top()}, d = here * Vec2{rect.Right(), rect.y};
  // Given a braced list, minmax returns copies, so nothing here refers to a list that is gone.
  auto [left, right] = std::minmax({a.x, b.x, c.x, d.x});
  auto [bottom, top] = std::minmax({a.y, b.y, c.y, d.y});
  return {left, bottom, right - left, top - bottom};
}

namespace {

// Nobody can read letters of a pure red on brown, and other deep colours need some white.
Pixel Legible(Pixel color) {
  constexpr float bright = 0.62f;
  if (std::max({color.r, color.g, color.b}) <= 200) return color;  // dark letters are for paper
  if (color.r > 200 && color.g < 52 && color.b < 52) return Pixel(0xff, 0x7a, 0x5c, color.a);
  Color own(color);
  float light = 0.21f * own.r + 0.72f * own.g + 0.07f * own.b;
  // Mixing in a share t of white lifts the brightness to light + t * (1 - light), which this t
  // makes exactly 0.62. Pure blue has 0.07, so t is 0.55 / 0.93, about 0.59. Only colours below
  // 0.62 get here, so the divisor can't be zero.
  return light < bright ? Pixel(Lerp(own, {1, 1, 1, own.a}, (bright - light) / (1 - light))) : color;
}

// The same letter, as large as those of another size.
const Font::Letter& InSize(const Font::Letter& letter, int from, int to) {
  if (from == to) return letter;
  return Font::Find(letter.GetCode(), to, letter.GetPen());
}

Pixel Faded(Color color, float alpha) {
  color.a *= alpha;
  return color;
}

}  // namespace

// The digest depends on the values and the order of corners and faces. Both are fed in by groups,
// and what is left over goes in separately, so that no corner or face is skipped.
Body::Extent Body::ExtentOf(std::span<const Vertex> corners, std::span<const Face> faces) {
  constexpr float far = 1e6f;
  float left = far, right = -far, low = far, high = -far;
  std::uint64_t digest = 0;
  std::size_t i = 0;
  for (const Vertex* corner = corners.data(); i + 2 <= corners.size(); i += 2, corner += 2) {
    digest = Mixed(digest, corner[0].at, corner[1].at, corner[0].pixel, corner[1].pixel,
                   std::array{corner[0].color, corner[1].color});
  }
  // Of five corners the loop takes four; the fifth goes in with an empty colour where its
  // partner's would be.
  if (i < corners.size()) {
    const Vertex& last = corners.back();
    digest = Mixed(digest, last.at, last.pixel, std::array{last.color, Pixel()});
  }
  i = 0;
  for (const Face* face = faces.data(); i + 4 <= faces.size(); i += 4, face += 4)
    digest = Mixed(digest, face[0], face[1], face[2], face[3]);
  for (; i < faces.size(); ++i) digest = Mixed(digest, faces[i]);
  for (const Vertex& corner : corners) {
    left = std::min(left, corner.at.x), right = std::max(right, corner.at.x);
    low = std::min(low, corner.at.y), high = std::max(high, corner.at.y);
  }
  // Keeps the box within a million units each way, however far out a corner lies. Without corners
  // the starting values remain, and width and height come out negative.
  left = std::max(left, -far), right = std::min(right, far), low = std::max(low, -far),
  high = std::min(high, far);
  return {{left, low, right - left, high - low}, digest};
}

// Placement, alpha and open clips go back to their defaults too, so whoever refills the list must
// set them again. Batches hold indices into the other arrays, so all have to be emptied together.
void DrawList::Clear() {
  m_quads.clear();
  m_corners.clear();
  m_faces.clear();
  m_batches.clear();
  m_clips.clear();
  m_openClips.clear();
  m_placement = {};
  m_alpha = 1;
}

// The placement counts at this moment: a later SetPlacement doesn't move a clip that is already
// open.
void DrawList::PushClip(const Rect& area) {
  Rect clip = m_placement.BoxOf(area);
  if (!m_openClips.empty()) clip = clip.Common(m_clips[m_openClips.back()]);
  // The size before the push is the index that the new clip is about to get.
  m_openClips.push_back(static_cast<int>(m_clips.size()));
  m_clips.push_back(clip);
}

void DrawList::PopClip() {
  if (m_openClips.empty()) Throw("no clip rectangle is open");
  // The rectangle itself stays in m_clips, since batches already added refer to it by index.
  m_openClips.pop_back();
}

void DrawList::Add(const Image& image, const Rect& at, const ImageStyle& style) {
  // Written as a negation, the test of the fill also turns away a NaN.
  if (!image || at.width <= 0 || at.height <= 0 || !(style.fill > 0)) return;
  Pixel color = Faded(style.color, m_alpha);
  Piece whole = {at, image.GetPixels()};
  // Pixels that began at 10 and were 20 wide now begin at 30 and are -20 wide, so they are read
  // from right to left.
  if (style.flipped) {
    whole.pixels.x += whole.pixels.width;
    whole.pixels.width = -whole.pixels.width;
  }

  if (style.fill < 1 && style.fillKind == FillKind::Radial) {
    // Hands on the colour before fading: the fan is added as a body, which applies m_alpha itself,
    // and it would otherwise fade twice.
    return AddFan(whole, style.fill, image.picture, style.color);
  }
  Rect shown = at;
  (style.fillKind == FillKind::Horizontal ? shown.width : shown.height) *= std::min(style.fill, 1.f);
  // At full fill there is no cut, which spares each piece the calculation in AddCut. Tiles get the
  // rectangle regardless, because their last row and column may stick out.
  const Rect* cut = style.fill < 1 ? &shown : nullptr;
  Batch& batch = BatchOf(image.picture);
  if (style.tiled) {
    AddTiles(batch, whole, image.GetSize(), shown, color);
  } else if (image.border.x > 0 || image.border.y > 0) {
    AddSlices(batch, whole, image, cut, color);
  } else {
    AddPiece(batch, whole, cut, color);
  }
}

void DrawList::Add(const Rect& at, Color color) {
  if (at.width > 0 && at.height > 0) {
    Pixel pixel = Faded(color, m_alpha);
    AddQuad(BatchOf(nullptr), at, {}, pixel, pixel);
  }
}

void DrawList::Add(const TextLayout& text, Vec2 upperLeft, const TextInk& ink) {
  // Shadow and outline go first, as later things lie on top. With y up, {1, -2} is to the right
  // and down.
  if (ink.shadow.a > 0) AddLetters(text, upperLeft + Vec2{1, -2}, {.color = ink.shadow}, true);
  if (ink.outline.a > 0) AddLetters(text, upperLeft, {.color = ink.outline}, true);
  AddLetters(text, upperLeft, ink, false);
}

void DrawList::Add(const Body& body, const Ref<Picture>& picture) {
  if (body.faces.empty()) return;
  // Faces name their corners in 16 bits, which reaches 65536 of them, 0 to 65535.
  if (body.corners.size() > 1 << 16) Throw("a body has too many corners");
  std::size_t first = m_corners.size();
  m_batches.push_back({picture,
                       nullptr,
                       {},
                       1,
                       OpenClip(),
                       static_cast<int>(first),
                       static_cast<int>(body.corners.size()),
                       static_cast<int>(m_faces.size()),
                       static_cast<int>(body.faces.size()),
                       body.rim});
  // The indices are copied unchanged: they count from the body's own first corner, which the batch
  // keeps in first.
  m_faces.insert(m_faces.end(), body.faces.begin(), body.faces.end());
  m_corners.insert(m_corners.end(), body.corners.begin(), body.corners.end());
  std::span added(&m_corners[first], body.corners.size());
  const Placement placement = m_placement;
  bool isPlaced = !(placement == Placement());
  if (isPlaced) {
    for (Vertex& corner : added) corner.at = placement * corner.at;
  }
  if (m_alpha != 1) {
    for (Vertex& corner : added) corner.color.a = static_cast<std::uint8_t>(corner.color.a * m_alpha);
  }
  // A kept extent describes the body in its own coordinates and colours, so it holds only if
  // neither placement nor alpha has changed the corners.
  bool isAsItWas = body.extent && !isPlaced && m_alpha == 1;
  m_batches.back().extent = isAsItWas ? *body.extent : Body::ExtentOf(added, body.faces);
}

void DrawList::Add(const Ref<DrawList>& part) {
  if (part.Raw() == this) Throw("a list can't be a part of itself");
  if (part) m_batches.push_back({nullptr, part, m_placement, m_alpha, OpenClip(), 0, 0});
}

// What is like the last batch joins it.
DrawList::Batch& DrawList::BatchOf(const Ref<Picture>& picture) {
  // Only the last batch may be joined, or the order of drawing would change: pictures A, B, A make
  // three batches. Placement and alpha needn't match, as each quad already contains its own. The
  // reference holds until another batch is added.
  int clip = OpenClip();
  if (!m_batches.empty()) {
    Batch& last = m_batches.back();
    if (!last.part && !last.faces && last.picture.Raw() == picture.Raw() && last.clip == clip) return last;
  }
  return m_batches.emplace_back(Batch{picture, nullptr, {}, 1, clip, static_cast<int>(m_quads.size()), 0});
}

inline void DrawList::AddQuad(Batch& batch, const Rect& at, const Rect& pixels, const Pixel& top,
                              const Pixel& bottom) {
  // The quad goes to the end of m_quads, so the batch must be the newest one with quads; only then
  // do first and count describe an unbroken run.
  ++batch.count;
  // All is read before anything is written, which lets the compiler keep it in registers.
  Vec2 corner = m_placement * Vec2{at.x, at.Top()};
  Vec2 right = m_placement.x * at.width, down = m_placement.y * -at.height;
  Quad& quad = m_quads.emplace_back();
  quad.corner = corner;
  quad.right = right;
  quad.down = down;
  quad.pixels = pixels;
  quad.top = top;
  quad.bottom = bottom;
}

// Without a cut all of it is shown.
inline void DrawList::AddPiece(Batch& batch, const Piece& piece, const Rect* cut, const Pixel& color) {
  if (piece.at.width <= 0 || piece.at.height <= 0) return;
  if (cut) return AddCut(batch, piece, *cut, color);
  AddQuad(batch, piece.at, piece.pixels, color, color);
}

void DrawList::AddCut(Batch& batch, const Piece& piece, const Rect& cut, const Pixel& color) {
  Rect shown = piece.at.Common(cut);
  if (shown.width <= 0 || shown.height <= 0) return;
  // The pixels are cut in the same proportion as the rectangle. If 25 of 100 units remain on the
  // left and the picture is 200 pixels wide, 50 pixels remain. A flipped piece works alike, with a
  // negative width.
  Vec2 from = piece.PixelAt({shown.x, shown.Top()}), to = piece.PixelAt({shown.Right(), shown.y});
  AddQuad(batch, shown, {from.x, from.y, to.x - from.x, to.y - from.y}, color, color);
}

// The corners keep their size, the edges stretch one way, the middle both.
void DrawList::AddSlices(Batch& batch, const Piece& whole, const Image& image, const Rect* cut, Pixel color) {
  const Rect& at = whole.at;
  const Rect& pixels = whole.pixels;
  // Both borders shrink alike where they wouldn't fit.
  float fit = std::min({1.f, at.width / (2 * image.border.x), at.height / (2 * image.border.y)});
  // A border of 20 on a width of 30 gives a fit of 0.75, so both corners take 15 and the empty
  // middle is dropped by AddPiece. The border in the picture isn't shrunk, so the whole corner is
  // still shown. A border of zero divides to infinity and doesn't limit the fit.
  Vec2 edge = image.border * fit, border = image.border * image.sharpness;
  if (pixels.width < 0) border.x = -border.x;
  // Rows run from the top down in both systems: y falls on the screen, while v grows in the
  // picture.
  const float x[] = {at.x, at.x + edge.x, at.Right() - edge.x, at.Right()};
  const float y[] = {at.Top(), at.Top() - edge.y, at.y + edge.y, at.y};
  const float u[] = {pixels.x, pixels.x + border.x, pixels.Right() - border.x, pixels.Right()};
  const float v[] = {pixels.y, pixels.y + border.y, pixels.Top() - border.y, pixels.Top()};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      Rect part = {x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]};
      Rect from = {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
      if (image.isWoven && row == 1 && column == 1) {
        AddWoven(batch, {part, from}, image.sharpness, cut, color);
      } else {
        AddPiece(batch, {part, from}, cut, color);
      }
    }
  }
}

// A pattern on plain cloth, which its first pixel shows, as often as it fits and like one colour of a
// chessboard.
void DrawList::AddWoven(Batch& batch, const Piece& piece, float sharpness, const Rect* cut,
                        const Pixel& color) {
  const Rect &at = piece.at, &pixels = piece.pixels;
  // The width of one pixel takes the sign of the piece's, so that a flipped one is still read
  // inside the piece.
  AddPiece(batch, {at, {pixels.x, pixels.y, std::copysign(1.f, pixels.width), 1}}, cut, color);
  Vec2 size = {std::abs(pixels.width) / sharpness, pixels.height / sharpness};
  // Only whole repeats count: 100 units hold three of 32, and the 4 left over put 2 before the
  // first.
  int columns = static_cast<int>(at.width / size.x), rows = static_cast<int>(at.height / size.y);
  // On whole units, so that it stays sharp.
  float left = at.x + std::floor((at.width - columns * size.x) / 2),
        low = at.y + std::floor((at.height - rows * size.y) / 2);
  for (int row = 0; row < rows; ++row) {
    // Even rows begin at column 0 and odd ones at 1, which leaves every other field plain.
    for (int column = row % 2; column < columns; column += 2)
      AddPiece(batch, {{left + column * size.x, low + row * size.y, size.x, size.y}, pixels}, cut, color);
  }
}

void DrawList::AddTiles(Batch& batch, const Piece& whole, Vec2 size, const Rect& shown, Pixel color) {
  // A step of at least one unit keeps the loops moving, even for an image with no size.
  size = {std::max(size.x, 1.f), std::max(size.y, 1.f)};
  // Tiles start at the upper left. An area of 100 x 50 with tiles of 40 takes three columns and
  // two rows, the last ones cut to 20 and 10.
  for (float y = whole.at.Top() - size.y; y + size.y > shown.y; y -= size.y) {
    for (float x = whole.at.x; x < shown.Right(); x += size.x)
      AddPiece(batch, {{x, y, size.x, size.y}, whole.pixels}, &shown, color);
  }
}

// Clockwise from the top, as a fan of triangles round the centre.
void DrawList::AddFan(const Piece& whole, float fill, const Ref<Picture>& picture, Color color) {
  Vec2 centre = whole.at.Centre();
  // Finds the point on the rectangle's edge for a part of a full turn. It is reckoned on a square
  // and then stretched, so the corners lie at 0.125, 0.375 and so on, whatever the proportions.
  auto edge = [&](float turn) {
    Vec2 way = {std::sin(turn * 6.2831853f), std::cos(turn * 6.2831853f)};
    float reach = 0.5f / std::max(std::abs(way.x), std::abs(way.y));
    return centre + Vec2{way.x * whole.at.width * reach, way.y * whole.at.height * reach};
  };
  auto corner = [&](Vec2 at) { return Vertex{at, whole.PixelAt(at), color}; };
  Body fan;
  for (float from = 0, to; from < fill; from = to) {
    // A fill of 0.5 gives the stretches 0 to 0.125, to 0.375 and to 0.5. A triangle that went past
    // a corner would cut it off.
    to = std::min(fill, from == 0 ? 0.125f : from + 0.25f);  // each corner ends a triangle
    fan.Add(corner(centre), corner(edge(from)), corner(edge(to)));
  }
  Add(fan, picture);
}

// The shape is every letter a little fatter in one colour, to lie under the text. Letters have the size that
// they take here, so that they are sharp where the text is drawn larger or smaller than it was laid out.
void DrawList::AddLetters(const TextLayout& text, Vec2 upperLeft, const TextInk& ink, bool shape) {
  struct Shades {
    Pixel top, bottom;
  };
  bool hasGradient = !(ink.top == Color() && ink.bottom == Color());
  auto shadesOf = [shape, hasGradient, &ink](Pixel color) {
    if (!shape) color = Legible(color);
    return hasGradient ? Shades{Color(color) * ink.top, Color(color) * ink.bottom} : Shades{color, color};
  };
  float scale = std::hypot(m_placement.x.x, m_placement.x.y);
  constexpr float least = 0.5f, most = 1.5f;  // beyond these few texts rest: they are just flying in
  // Drawn at twice the size, letters are fetched at 1.5 times and stretched for the rest; below
  // half, they are fetched as laid out.
  scale = scale < least ? 1 : std::min(scale, most);
  int laidOut = text.GetFontSize(), size = static_cast<int>(std::round(laidOut * scale));
  Pixel color = Faded(ink.color, m_alpha);
  const Shades plain = shadesOf(color);
  Batch* batch = nullptr;
  text.VisitPlaces([&](const TextLayout::Place& place) {
    const Font::Glyph& glyph = InSize(*place.letter, laidOut, size).GetGlyph(shape);
    // Blanks have no picture, and need no quad.
    if (!glyph.picture.Raw()) return;
    // Letters may lie on different sheets, so the batch is looked up again when the picture
    // changes. Until then the pointer stays good, because AddQuad adds no batches.
    if (!batch || batch->picture.Raw() != glyph.picture.Raw()) batch = &BatchOf(glyph.picture);
    Shades own;
    const Shades* shades = &plain;
    if (!shape && (place.hasColor || place.letter->IsColored())) {
      // Letters with colours of their own are drawn in white, so that the ink doesn't tint them.
      // Only the alpha is taken from the ink.
      Pixel its = place.letter->IsColored() ? Pixel(255, 255, 255) : place.color;
      own = shadesOf({its.r, its.g, its.b, color.a});
      shades = &own;
    }
    Vec2 corner = upperLeft + place.at;
    const Rect& at = glyph.at;
    // The glyph was measured at the fetched size; dividing by scale brings it back to the units of
    // the layout, which the placement then enlarges again.
    AddQuad(*batch, {corner.x + at.x / scale, corner.y + at.y / scale, at.width / scale, at.height / scale},
            glyph.pixels, shades->top, shades->bottom);
  });
}
