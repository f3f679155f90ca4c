#include "engine/draw/Zodiac.h"

#include <algorithm>

using namespace Shapes;

namespace {

using Points = std::vector<Vec2>;

// The body, of which only the edge is drawn, and single lines.
struct Beast {
  Shape body;
  std::vector<Points> lines;
};

// Through all points, without corners.
Points Smooth(const Points& points) {
  constexpr int steps = 6;
  Points smooth;
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    Vec2 a = points[i], b = points[i + 1], before = i > 0 ? points[i - 1] : a;
    Vec2 after = i + 2 < points.size() ? points[i + 2] : b, out = (b - before) * 0.5f,
         in = (after - a) * 0.5f;
    for (int step = 0; step < steps; ++step) {
      float t = static_cast<float>(step) / steps, t2 = t * t, t3 = t2 * t;
      smooth.push_back(a * (2 * t3 - 3 * t2 + 1) + out * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) +
                       in * (t3 - t2));
    }
  }
  smooth.push_back(points.back());
  return smooth;
}

Shape Limb(float width, const Points& points) {
  Points line = Smooth(points);
  auto [left, right] = std::ranges::minmax(line, {}, &Vec2::x);
  auto [low, high] = std::ranges::minmax(line, {}, &Vec2::y);
  Shape limb = Stroke(line, width);
  Shape room = Grown(Box({left.x, low.y, right.x - left.x, high.y - low.y}), width / 2);
  // Far away it doesn't matter how far.
  return [=](Vec2 p) {
    float away = room(p);
    return away > 16 ? away : limb(p);
  };
}

Shape Joined(std::vector<Shape> shapes) {
  return [shapes = std::move(shapes)](Vec2 p) {
    float nearest = 1e9f;
    for (const Shape& shape : shapes) nearest = std::min(nearest, shape(p));
    return nearest;
  };
}

Points Mirrored(Points points, float axis) {
  for (Vec2& point : points) point.x = 2 * axis - point.x;
  return points;
}

Beast MakeDragon() {
  return {
      Joined({Limb(40, {{118, 292}, {160, 222}, {178, 160}, {212, 130}}),
              Limb(36, {{212, 130}, {262, 132}, {312, 190}, {370, 230}}),
              Limb(28, {{370, 230}, {424, 236}, {466, 170}, {510, 90}}),
              Limb(16, {{510, 90}, {560, 76}, {590, 130}, {588, 210}, {570, 300}}),
              Ellipse({92, 312}, {38, 28}), Ellipse({52, 298}, {24, 14}),
              Limb(14, {{196, 118}, {172, 70}, {140, 66}}), Limb(14, {{386, 222}, {400, 160}, {374, 142}}),
              Polygon({{562, 292}, {548, 344}, {572, 330}, {596, 348}, {580, 290}})}),
      {{{104, 336}, {132, 366}, {170, 372}},
       {{92, 340}, {106, 382}, {136, 398}},
       {{36, 306}, {14, 330}, {22, 362}},
       {{40, 290}, {10, 272}, {8, 240}}}};
}

Beast MakeTiger() {
  Beast tiger = {
      Joined({Circle({176, 300}, 46), Circle({140, 340}, 15), Circle({208, 344}, 15),
              Ellipse({140, 284}, {24, 18}), Limb(92, {{220, 272}, {300, 262}, {380, 272}, {430, 276}}),
              Limb(32, {{230, 246}, {150, 190}, {74, 152}}),
              Limb(32, {{284, 236}, {306, 176}, {280, 112}, {256, 108}}),
              Limb(32, {{436, 262}, {492, 206}, {520, 142}, {560, 128}}),
              Limb(32, {{392, 244}, {412, 176}, {394, 112}, {366, 108}}),
              Limb(14, {{464, 300}, {536, 330}, {590, 300}, {612, 340}})}),
      {{{162, 344}, {164, 328}}, {{174, 346}, {175, 328}}, {{186, 345}, {186, 328}}}};
  for (int stripe = 0; stripe < 5; ++stripe) {
    float x = 270 + stripe * 42.f;
    tiger.lines.push_back({{x, 316}, {x - 8, 296}, {x - 2, 270}});
  }
  return tiger;
}

// A snake winds round it.
Beast MakeTurtle() {
  return {
      Joined({Ellipse({330, 206}, {142, 96}), Ellipse({84, 256}, {30, 22}),
              Limb(36, {{210, 200}, {150, 212}, {96, 250}}), Limb(36, {{250, 140}, {200, 112}, {176, 98}}),
              Limb(36, {{410, 140}, {440, 104}, {470, 96}}),
              Limb(15, {{498, 182},
                        {560, 196},
                        {574, 250},
                        {540, 300},
                        {470, 316},
                        {400, 326},
                        {340, 352},
                        {290, 342}})}),
      {{{250, 206}, {290, 262}},
       {{290, 262}, {370, 262}},
       {{370, 262}, {410, 206}},
       {{410, 206}, {370, 150}},
       {{370, 150}, {290, 150}},
       {{290, 150}, {250, 206}},
       {{250, 206}, {188, 206}},
       {{290, 262}, {266, 290}},
       {{370, 262}, {394, 290}},
       {{410, 206}, {472, 206}},
       {{370, 150}, {394, 122}},
       {{290, 150}, {266, 122}},
       {{290, 342}, {272, 352}},
       {{290, 342}, {272, 334}}}};
}

Beast MakePhoenix() {
  constexpr float middle = 332;
  const Points wing = {{318, 236}, {250, 246}, {160, 206}, {78, 108},  {140, 128},
                       {158, 92},  {202, 126}, {226, 92},  {262, 130}, {312, 150}};
  std::vector<Shape> parts = {Ellipse({332, 196}, {32, 66}),
                              Limb(22, {{330, 250}, {312, 296}, {284, 326}}),
                              Circle({278, 332}, 18),
                              Polygon({{264, 342}, {234, 330}, {266, 322}}),
                              Polygon(wing),
                              Polygon(Mirrored(wing, middle))};
  for (const Points& feather :
       {Points{{326, 140}, {286, 80}, {236, 40}}, Points{{332, 136}, {332, 70}, {326, 16}},
        Points{{338, 140}, {380, 80}, {428, 40}}}) {
    parts.push_back(Limb(12, feather));
    parts.push_back(Circle(feather.back(), 14));
  }
  return {Joined(std::move(parts)),
          {{{284, 350}, {290, 376}, {312, 390}}, {{276, 350}, {272, 382}, {286, 404}}}};
}

}  // namespace

void PaintZodiac(Canvas& canvas, const LookName& name) {
  Beast beast = name.Has("tiger")     ? MakeTiger()
                : name.Has("turtle")  ? MakeTurtle()
                : name.Has("phoenix") ? MakePhoenix()
                                      : MakeDragon();
  constexpr float width = 2.2f;
  const Color light = Rgb(0xa8bcf0, 0.75f);
  canvas.Fill(beast.body, Rgb(0x8090c0, 0.1f));
  canvas.Fill(Edge(beast.body, width), light);
  for (const Points& line : beast.lines) canvas.Fill(Limb(width, line), light);
}
