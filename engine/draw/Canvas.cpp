/*
 * Shapes are functions that give a point's distance from an edge, and the combining ones wrap
 * others and join their answers. Canvas turns such distances into coverage and mixes a vertical
 * gradient into its picture: Fill and Shade both end in Paint and differ in how wide the edge
 * fades. Write has Font make a letter and passes it to Lay, which blends a whole picture in. Paint
 * keeps its working memory between calls and for all canvases, so two must not paint at once.
 */
#include "engine/draw/Canvas.h"

#include <algorithm>

#include "engine/draw/Font.h"

Color Rgb(int rgb, float alpha) {
  Color color = Color::FromBytes(rgb >> 16, rgb >> 8 & 255, rgb & 255);
  color.a = alpha;
  return color;
}

Color Toned(Color color, float by) {
  return {color.r * by, color.g * by, color.b * by, color.a};
}

Color Lighter(Color color, float by) {
  return Lerp(color, {1, 1, 1, color.a}, by);
}

namespace Shapes {

Shape Circle(Vec2 centre, float radius) {
  return [=](Vec2 p) { return (p - centre).Length() - radius; };
}

// Measures as on a unit circle and scales back by the smaller radius. The edge itself is exact,
// but distances past the long ends come out short: with radii 20 and 10, a point 10 beyond the
// long end gets (30 / 20 - 1) * 10 = 5.
Shape Ellipse(Vec2 centre, Vec2 radii) {
  return [=](Vec2 p) {
    Vec2 way = p - centre;
    return (Vec2{way.x / radii.x, way.y / radii.y}.Length() - 1) * std::min(radii.x, radii.y);
  };
}

Shape Box(const Rect& rect, float radius) {
  return [=](Vec2 p) {
    // Folds the four corners into one and counts from the centre of its rounding. For a 10 by 10
    // box with radius 2, a point 7 right of the centre has way {4, -3}, which gives 4 + 0 - 2 = 2
    // outside.
    Vec2 way = {std::abs(p.x - rect.Centre().x) - rect.width / 2 + radius,
                std::abs(p.y - rect.Centre().y) - rect.height / 2 + radius};
    Vec2 outside = {std::max(way.x, 0.f), std::max(way.y, 0.f)};
    return outside.Length() + std::min(std::max(way.x, way.y), 0.f) - radius;
  };
}

namespace {

// Between two points; what doesn't change from pixel to pixel is reckoned once.
struct Line {
  // part is way divided by its squared length, so a product with it tells how much of the line is
  // passed: way {4, 0} makes part {0.25, 0}, and 3 along gives 0.75. The lower bound lets a line
  // of no length act as a point.
  Line(Vec2 from, Vec2 to)
      : from(from),
        to(to),
        way(to - from),
        part(way * (1 / std::max(way.x * way.x + way.y * way.y, 1e-9f))) {}
  float SquaredDistance(Vec2 p) const {
    Vec2 here = p - from;
    Vec2 aside = here - way * Clamp01(here.x * part.x + here.y * part.y);
    return aside.x * aside.x + aside.y * aside.y;
  }
  Vec2 from, to, way, part;
};

// Compares squares and takes one root at the end. Without lines the answer is 1e9, far outside, so
// a Stroke of a single point paints nothing.
float Distance(const std::vector<Line>& lines, Vec2 p) {
  float nearest = 1e18f;
  for (const Line& line : lines) nearest = std::min(nearest, line.SquaredDistance(p));
  return std::sqrt(nearest);
}

}  // namespace

Shape Polygon(std::vector<Vec2> corners) {
  std::vector<Line> lines;
  for (std::size_t i = 0, last = corners.size() - 1; i < corners.size(); last = i++)
    lines.emplace_back(corners[last], corners[i]);
  return [lines = std::move(lines)](Vec2 p) {
    bool inside = false;
    for (const Line& line : lines) {
      Vec2 a = line.from, b = line.to;
      // Each crossing to the right of the point flips the answer. Only one end of a line counts as
      // above, so a shared corner isn't counted twice, and level lines never reach the division by
      // way.y.
      if ((a.y > p.y) != (b.y > p.y) && p.x < line.way.x * (p.y - a.y) / line.way.y + a.x) inside = !inside;
    }
    float nearest = Distance(lines, p);
    return inside ? -nearest : nearest;
  };
}

Shape Stroke(std::vector<Vec2> points, float width) {
  std::vector<Line> lines;
  for (std::size_t i = 1; i < points.size(); ++i) lines.emplace_back(points[i - 1], points[i]);
  return [=, lines = std::move(lines)](Vec2 p) { return Distance(lines, p) - width / 2; };
}

Shape Star(Vec2 centre, float radius, int points) {
  std::vector<Vec2> corners;
  for (int i = 0; i < 2 * points; ++i) {
    float turn = 3.14159265f * i / points, reach = i % 2 ? radius * 0.48f : radius;
    corners.push_back(centre + Vec2{std::sin(turn), std::cos(turn)} * reach);
  }
  return Polygon(std::move(corners));
}

Shape Edge(Shape shape, float width) {
  return [=](Vec2 p) { return std::abs(shape(p)) - width / 2; };
}

Shape Grown(Shape shape, float by) {
  return [=](Vec2 p) { return shape(p) - by; };
}

Shape Both(Shape a, Shape b) {
  return [=](Vec2 p) { return std::max(a(p), b(p)); };
}

Shape Either(Shape a, Shape b) {
  return [=](Vec2 p) { return std::min(a(p), b(p)); };
}

Shape Without(Shape a, Shape b) {
  return [=](Vec2 p) { return std::max(a(p), -b(p)); };
}

}  // namespace Shapes

Canvas::Canvas(Vec2 size, float sharpness)
    : m_size(size),
      m_sharpness(sharpness),
      m_picture(New<Picture>(static_cast<int>(size.x * sharpness), static_cast<int>(size.y * sharpness))) {}

void Canvas::Fill(const Shape& shape, Color top, Color bottom) {
  Paint(shape, top, bottom, 1 / m_sharpness);
}

void Canvas::Shade(const Shape& shape, Color color, float softness) {
  Paint(shape, color, color, softness);
}

void Canvas::Paint(const Shape& shape, Color top, Color bottom, float softness) {
  int width = m_picture->GetWidth(), height = m_picture->GetHeight();
  // Most blocks lie so far from the edge that one look tells of all their pixels. At the edge, so do most
  // parts of them.
  constexpr int block = 8, part = 4;
  enum Place : char { Outside, Inside, AtEdge };
  // Kept, since fresh memory costs more than a shape.
  static std::vector<float> covers;  // of pixels at the edge
  static std::vector<Place> places;  // of the blocks
  int columns = (width + block - 1) / block;
  // Never shrinks and isn't cleared: old values stay in it, but only those of blocks at the edge
  // are read, and these have just been written.
  covers.resize(std::max<std::size_t>(covers.size(), width * height));
  places.clear();
  // The gradient runs over the shape alone, so its height has to be known first.
  int lowest = height, highest = 0;
  // Calls use(place, left, low, right, high) for each square of an area.
  auto forSquares = [&](int size, int left, int low, int right, int high, auto use) {
    // Relies on distances that change by no more than 1 per unit. A square's corner lies about
    // 0.71 sizes from its middle, so with a margin of 1.5 sizes and the softness no part of the
    // fade falls into a square called Inside or Outside.
    float near = 1.5f * size / m_sharpness + softness;
    for (int y = low; y < high; y += size) {
      for (int x = left; x < right; x += size) {
        int endX = std::min(x + size, right), endY = std::min(y + size, high);
        float distance = shape(Vec2{x + endX + 0.f, y + endY + 0.f} * (0.5f / m_sharpness));
        use(std::abs(distance) < near ? AtEdge : distance < 0 ? Inside : Outside, x, y, endX, endY);
      }
    }
  };
  auto cover = [&](Place place, int left, int low, int right, int high) {
    for (int y = low; y < high; ++y) {
      for (int x = left; x < right; ++x) {
        float covered = place == Inside;
        // Half covered on the edge itself, whole from half the softness inwards: with softness 2,
        // a distance of -0.5 gives 0.5 + 0.25 = 0.75.
        if (place == AtEdge)
          covered = Clamp01(0.5f - shape(Vec2{x + 0.5f, y + 0.5f} * (1 / m_sharpness)) / softness);
        covers[y * width + x] = covered;
        if (covered > 0) lowest = std::min(lowest, y), highest = std::max(highest, y);
      }
    }
  };
  forSquares(block, 0, 0, width, height, [&](Place place, int left, int low, int right, int high) {
    // Blocks come row by row from below, the order that the index into places counts on later.
    places.push_back(place);
    if (place == Inside) lowest = std::min(lowest, low), highest = std::max(highest, high - 1);
    if (place == AtEdge) forSquares(part, left, low, right, high, cover);
  });
  for (int y = lowest; y <= highest; ++y) {
    Color color = Lerp(bottom, top, (y - lowest + 0.5f) / (highest - lowest + 1));
    Pixel* row = RowAt(y);
    Pixel whole = color, under, mixed;
    float last = -1;  // how much was covered where those two come from: neighbours are often alike
    for (int left = 0; left < width; left += block) {
      Place place = places[y / block * columns + left / block];
      if (place == Outside) continue;
      for (int x = left; x < std::min(left + block, width); ++x) {
        float covered = place == Inside ? 1 : covers[y * width + x];
        if (covered >= 1 && whole.a == 255) {
          row[x] = whole;
        } else if (covered > 0) {
          if (covered != last || row[x] != under) {
            last = covered, under = mixed = row[x];
            Mix(mixed, color, covered);
          }
          row[x] = mixed;
        }
      }
    }
  }
}

void Canvas::Write(char32_t code, Vec2 centre, float height, Color top, Color bottom, float fatter,
                   bool brush) {
  Ref<Picture> letter = Font::Paint(code, static_cast<int>(height * m_sharpness),
                                    static_cast<int>(std::round(fatter * m_sharpness)),
                                    brush ? Font::Pen::Brush : Font::Pen::Bold);
  Lay(*letter, centre, top, bottom);
}

void Canvas::Lay(Picture& picture, Vec2 centre, Color top, Color bottom) {
  int left = static_cast<int>(centre.x * m_sharpness - picture.GetWidth() / 2.f);
  int low = static_cast<int>(centre.y * m_sharpness - picture.GetHeight() / 2.f);
  int from = std::max(0, -left), end = std::min(picture.GetWidth(), m_picture->GetWidth() - left);
  for (int y = std::max(0, -low); y < std::min(picture.GetHeight(), m_picture->GetHeight() - low); ++y) {
    Color shade = Lerp(bottom, top, (y + 0.5f) / picture.GetHeight());
    Pixel* row = RowAt(low + y);
    for (int x = from; x < end; ++x) Mix(row[left + x], picture.GetPixel(x, y) * shade, 1);
  }
}

// The picture holds its top row first while y counts from below: in one 64 high, y 0 is row 63.
Pixel* Canvas::RowAt(int y) {
  int width = m_picture->GetWidth(), height = m_picture->GetHeight();
  return m_picture->Change().data() + static_cast<std::ptrdiff_t>(height - 1 - y) * width;
}

void Canvas::Mix(Pixel& pixel, Color color, float cover) {
  float alpha = color.a * cover;
  if (alpha <= 0) return;
  if (alpha >= 1) {
    pixel = color;
    return;
  }
  // Half opaque over half opaque gives 0.5 + 0.5 * 0.5 = 0.75, and the new colour weighs 0.5 /
  // 0.75, two thirds. Over clear ground it weighs 1, so the colour hidden there doesn't show.
  // Since alpha is above 0 here, so is all.
  Color under = pixel;
  float all = alpha + under.a * (1 - alpha);
  Color mixed = Lerp(under, color, alpha / all);
  mixed.a = all;
  pixel = mixed;
}
