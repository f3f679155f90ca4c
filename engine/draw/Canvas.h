// Canvas: paints a picture out of simple shapes with smooth edges. Units are those of the UI, the origin is
// the lower left corner, y goes up.
//
//   Canvas canvas({64, 64}, 2);
//   canvas.Fill(Shapes::Circle({32, 32}, 30), gold, amber);    from top to bottom
//   canvas.Fill(Shapes::Edge(Shapes::Circle({32, 32}, 30), 3), ink);
#pragma once

#include <functional>

#include "engine/draw/Picture.h"

Color Rgb(int rgb, float alpha = 1);
Color Toned(Color color, float by = 0.6f);     // darker, or lighter above 1
Color Lighter(Color color, float by = 0.35f);  // with some white

// How far a point is from the shape's edge; below 0 inside.
using Shape = std::function<float(Vec2)>;

namespace Shapes {

Shape Circle(Vec2 centre, float radius);
Shape Ellipse(Vec2 centre, Vec2 radii);
Shape Box(const Rect& rect, float radius = 0);  // with round corners
Shape Polygon(std::vector<Vec2> corners);
Shape Stroke(std::vector<Vec2> points, float width);  // a line through them with round ends
Shape Star(Vec2 centre, float radius, int points = 5);
Shape Edge(Shape shape, float width);  // a line along its edge
Shape Grown(Shape shape, float by);
Shape Both(Shape a, Shape b);  // what lies in each
Shape Either(Shape a, Shape b);
Shape Without(Shape a, Shape b);

}  // namespace Shapes

class Canvas {
 public:
  Canvas(Vec2 size, float sharpness);

  Vec2 GetSize() const { return m_size; }
  float GetSharpness() const { return m_sharpness; }
  Rect GetArea(float margin) const { return {margin, margin, m_size.x - 2 * margin, m_size.y - 2 * margin}; }
  const Ref<Picture>& GetPicture() const { return m_picture; }

  void Fill(const Shape& shape, Color top, Color bottom);
  void Fill(const Shape& shape, Color color) { Fill(shape, color, color); }
  void Shade(const Shape& shape, Color color, float softness);  // fades out over so much
  // A letter or an emoji, so high; letters are bold or written with a brush, and may be fatter by so much.
  void Write(char32_t code, Vec2 centre, float height, Color top = {}, Color bottom = {}, float fatter = 0,
             bool brush = false);
  // Another picture, as large as it is, in its colours times these.
  void Lay(Picture& picture, Vec2 centre, Color top = {}, Color bottom = {});

 private:
  void Paint(const Shape& shape, Color top, Color bottom, float softness);
  Pixel* RowAt(int y);
  static void Mix(Pixel& pixel, Color color, float cover);

  Vec2 m_size;
  float m_sharpness;
  Ref<Picture> m_picture;
};
