/*
 * Paints one of four beasts as a pale line drawing. Each beast is written down as limbs, ellipses
 * and polygons in one fixed space, with y upwards, and as single lines for eyes, stripes and the
 * like. Joined makes one body of the overlapping parts, so that no edge runs inside it.
 * PaintZodiac picks the beast by the name, tints the body faintly, and draws its edge and its
 * lines in one colour.
 */
#include "engine/draw/Zodiac.h"

#include "engine/draw/Limbs.h"

using namespace Shapes;

namespace {

// The body, of which only the edge is drawn, and single lines.
struct Beast {
  Shape body;
  std::vector<Points> lines;
};

Points Eye(Vec2 at, float radius) {
  Points ring;
  // Steps of 0.785 are about an eighth of a circle; the ninth point falls back on the first and
  // closes the ring.
  for (int i = 0; i <= 8; ++i) ring.push_back(at + Vec2{std::cos(i * 0.785f), std::sin(i * 0.785f)} * radius);
  return ring;
}

struct Leg {
  Taper width;
  Points points;
  Vec2 talon;  // how long the middle one is, and where it points
};
// The first point of a leg should lie inside the body, so that Joined leaves no gap. The last is
// the foot, where three talons start, the outer two turned by 0.75 radians, some 43 degrees, to
// either side.
void AddLegs(std::vector<Shape>& parts, const std::vector<Leg>& legs) {
  for (const auto& [width, points, talon] : legs) {
    parts.push_back(Limb(width, points));
    Vec2 foot = points.back();
    for (float turn : {-0.75f, 0.f, 0.75f}) {
      Vec2 way = {talon.x * std::cos(turn) - talon.y * std::sin(turn),
                  talon.x * std::sin(turn) + talon.y * std::cos(turn)};
      // The tip bends down by 5. With the foot at {104, 212} and a talon of {-24, 6}, the middle
      // one goes over {89.6, 215.6} to {82.4, 212.4}.
      parts.push_back(Limb({8, 1}, {foot, foot + way * 0.6f, foot + way * 0.9f + Vec2{0, -5}}));
    }
  }
}

// Its back bears a comb, its belly plates.
void AddCoils(std::vector<Shape>& parts, std::vector<Points>& lines) {
  constexpr Taper width = {50, 12};
  constexpr float plateLength = 22;
  const Points spine = {{128, 306}, {172, 262}, {186, 196}, {214, 142}, {266, 126}, {316, 166}, {366, 226},
                        {424, 232}, {464, 180}, {500, 112}, {546, 88},  {588, 122}, {594, 200}, {570, 290}};
  parts.push_back(Limb(width, spine));
  Points line = Smooth(spine), belly;
  float length = 0;
  // Walks along the smoothed spine from head to tail and sets a plate and a spike about every 22
  // units. It starts some points in, so that the stretch at the head bears none.
  for (std::size_t i = kSmoothSteps; i + 1 < line.size(); ++i) {
    Vec2 way = line[i + 1] - line[i];
    length += way.Length();
    way = way * (1 / way.Length());
    // The way turned a quarter to the left: as the spine runs mostly from left to right, this
    // points to the back, and its opposite to the belly.
    Vec2 up = {-way.y, way.x};
    float half = width.At(static_cast<float>(i) / static_cast<float>(line.size() - 1)) / 2;
    if (length < plateLength) continue;
    // The rest is carried over, so that the spacing doesn't drift with the distance between the
    // points.
    length -= plateLength;
    // The belly line lies 0.35 of the half width below the spine. From it each plate's line runs
    // to the lower edge, 3 further towards the tail.
    belly.push_back(line[i] - up * (half * 0.35f));
    lines.push_back({belly.back(), line[i] - up * half + way * 3});
    // Rooted 5 inside the edge, so that spike and body join. Where half is 20, the tip lies 18
    // above the root, thus 13 above the back, and 9 towards the tail.
    Vec2 root = line[i] + up * (half - 5);
    parts.push_back(Spike({root - way * 8, root + up * (10 + half * 0.4f) + way * 9, root + way * 7}));
  }
  lines.push_back(belly);
}

Beast MakeDragon() {
  std::vector<Shape> parts = {
      // Skull and upper jaw, lower jaw, fangs, mane, beard, horn.
      Polygon(Smooth({{150, 330},
                      {142, 350},
                      {118, 356},
                      {96, 342},
                      {70, 346},
                      {46, 346},
                      {34, 332},
                      {42, 320},
                      {70, 318},
                      {98, 308},
                      {130, 290},
                      {150, 330}})),
      Limb({30, 12}, {{122, 300}, {92, 292}, {56, 294}}),
      Polygon({{46, 322}, {51, 306}, {58, 321}}),
      Polygon({{56, 298}, {62, 311}, {68, 298}}),
      Polygon({{134, 352}, {200, 356}, {166, 336}, {214, 322}, {172, 312}, {204, 288}, {150, 290}}),
      Polygon({{74, 288}, {66, 262}, {88, 276}, {92, 252}, {112, 284}}),
      Limb({12, 3}, {{126, 350}, {150, 384}, {196, 404}}),
      Limb({6, 3}, {{148, 380}, {154, 396}, {146, 412}})};
  std::vector<Points> lines = {Eye({106, 333}, 5),
                               {{90, 338}, {104, 346}, {122, 344}},
                               {{46, 336}, {52, 338}},
                               {{40, 338}, {14, 346}, {8, 376}, {22, 396}},
                               {{44, 322}, {18, 308}, {14, 276}, {28, 256}}};
  AddCoils(parts, lines);
  AddLegs(parts, {{{26, 11}, {{184, 200}, {140, 196}, {104, 212}}, {-24, 6}},
                  {{26, 11}, {{220, 136}, {196, 84}, {150, 66}}, {-24, -4}},
                  {{26, 11}, {{412, 226}, {410, 164}, {368, 138}}, {-24, -4}},
                  {{26, 11}, {{506, 104}, {482, 56}, {436, 40}}, {-24, -2}}});
  for (const Points& flame :
       {Points{{572, 280}, {548, 320}, {552, 364}}, Points{{570, 286}, {574, 336}, {592, 384}},
        Points{{572, 280}, {602, 316}, {626, 330}}})
    parts.push_back(Limb({16, 2}, flame));
  return {Joined(std::move(parts)), std::move(lines)};
}

Beast MakeTiger() {
  std::vector<Shape> parts = {Circle({170, 300}, 46),
                              Circle({142, 342}, 15),
                              Circle({204, 342}, 15),
                              Ellipse({130, 284}, {28, 20}),
                              Polygon({{190, 268}, {186, 236}, {206, 254}, {214, 230}, {236, 262}}),
                              Limb({96, 88}, {{220, 272}, {300, 262}, {380, 272}, {430, 276}}),
                              Limb({16, 12}, {{464, 300}, {536, 330}, {590, 300}, {612, 340}})};
  AddLegs(parts, {{{54, 26}, {{236, 256}, {150, 190}, {74, 152}}, {-24, -4}},
                  {{50, 26}, {{284, 236}, {306, 176}, {280, 112}, {256, 108}}, {-24, -2}},
                  {{58, 26}, {{436, 262}, {492, 206}, {520, 142}, {560, 128}}, {24, -4}},
                  {{54, 26}, {{392, 244}, {412, 176}, {394, 112}, {366, 108}}, {-24, -2}}});
  std::vector<Points> lines = {Eye({148, 310}, 5),
                               {{134, 318}, {146, 324}, {160, 320}},
                               {{104, 292}, {112, 284}, {122, 292}},
                               {{112, 284}, {118, 272}, {134, 268}, {150, 274}},
                               {{126, 282}, {100, 270}, {82, 274}},
                               {{126, 278}, {104, 258}, {90, 258}},
                               {{162, 344}, {164, 330}},
                               {{174, 346}, {175, 330}},
                               {{186, 345}, {186, 330}}};
  // Six pairs, 36 apart, the last at 438: the first stroke comes down from the back, the second
  // goes up from the belly, about 16 further on.
  for (int stripe = 0; stripe < 6; ++stripe) {
    float x = 258 + stripe * 36.f;
    lines.push_back({{x, 314}, {x - 8, 296}, {x - 2, 268}});
    lines.push_back({{x + 16, 226}, {x + 10, 238}, {x + 14, 252}});
  }
  for (float x : {490.f, 516.f, 542.f, 568.f}) lines.push_back({{x, 326}, {x + 5, 302}});
  return {Joined(std::move(parts)), std::move(lines)};
}

// A snake winds round it.
Beast MakeTurtle() {
  // The snake is the limb that grows from 8 to 18. It starts thin at {452, 262}, swings out to the
  // right, comes back over the shell's top and ends at the small ellipse, its head.
  std::vector<Shape> parts = {
      Ellipse({330, 206}, {142, 96}),
      Ellipse({78, 258}, {36, 24}),
      Limb({46, 34}, {{220, 200}, {150, 212}, {90, 252}}),
      Limb({20, 2}, {{460, 176}, {500, 150}, {524, 158}}),
      Limb({8, 18},
           {{452, 262}, {540, 214}, {590, 250}, {560, 312}, {480, 322}, {400, 322}, {350, 360}, {290, 366}}),
      Ellipse({276, 366}, {24, 15})};
  AddLegs(parts, {{{44, 28}, {{250, 140}, {206, 108}, {176, 94}}, {-24, -6}},
                  {{44, 28}, {{410, 140}, {440, 104}, {466, 90}}, {24, -6}}});
  // Six lines round {330, 206}, the shell's middle, close a six-sided plate, and one more runs
  // outwards from each of its corners. The second eye and the last two lines, a forked tongue, are
  // the snake's.
  return {Joined(std::move(parts)),
          {Eye({68, 264}, 4.5f),
           {{46, 250}, {62, 244}, {80, 248}},
           {{150, 230}, {142, 214}, {144, 196}},
           {{172, 222}, {164, 206}, {168, 188}},
           {{250, 206}, {290, 262}},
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
           Eye({270, 370}, 3.5f),
           {{252, 364}, {238, 362}, {226, 370}},
           {{238, 362}, {226, 354}}}};
}

Beast MakePhoenix() {
  constexpr float middle = 332;
  std::vector<Shape> parts = {Ellipse({332, 196}, {34, 66}),
                              Limb({40, 20}, {{332, 240}, {314, 292}, {284, 326}}), Circle({278, 332}, 20),
                              Polygon({{264, 344}, {230, 328}, {266, 320}})};
  std::vector<Points> lines = {Eye({274, 336}, 4.5f),
                               {{238, 330}, {262, 330}},
                               {{284, 350}, {290, 376}, {312, 390}},
                               {{278, 351}, {274, 382}, {288, 404}},
                               {{290, 347}, {306, 362}, {328, 364}}};
  // Written for the left wing only and mirrored at the body's axis. Each feather needs four
  // points: the line along it takes the last three and leaves out the root, where the feathers
  // overlap.
  for (const Points& feather : {Points{{322, 226}, {230, 240}, {140, 196}, {70, 104}},
                                Points{{322, 220}, {226, 218}, {160, 162}, {116, 76}},
                                Points{{322, 212}, {240, 196}, {192, 146}, {170, 72}},
                                Points{{322, 204}, {256, 180}, {228, 136}, {222, 84}},
                                Points{{322, 196}, {276, 168}, {266, 132}, {270, 102}}}) {
    for (const Points& own : {feather, Mirrored(feather, middle)}) {
      parts.push_back(Limb({34, 16}, own));
      lines.push_back({own[1], own[2], own[3]});
    }
  }
  for (const Points& feather :
       {Points{{326, 140}, {286, 80}, {236, 34}}, Points{{332, 136}, {332, 70}, {332, 20}},
        Points{{338, 140}, {378, 80}, {428, 34}}}) {
    parts.push_back(Limb({16, 10}, feather));
    parts.push_back(Circle(feather.back(), 15));
    lines.push_back(Eye(feather.back(), 6));
  }
  return {Joined(std::move(parts)), std::move(lines)};
}

}  // namespace

void PaintZodiac(Canvas& canvas, const LookName& name) {
  // The first word found decides, and a name with none of them gives the dragon.
  Beast beast = name.Has("tiger")     ? MakeTiger()
                : name.Has("turtle")  ? MakeTurtle()
                : name.Has("phoenix") ? MakePhoenix()
                                      : MakeDragon();
  constexpr float width = 2.2f;
  const Color light = Rgb(0xa8bcf0, 0.75f);
  canvas.Fill(beast.body, Rgb(0x8090c0, 0.1f));
  canvas.Fill(Edge(beast.body, width), light);
  // Made one shape before it is filled: the colour is translucent, and lines filled one by one
  // would show brighter spots where they cross.
  std::vector<Shape> lines;
  for (const Points& line : beast.lines) lines.push_back(Limb(width, line));
  canvas.Fill(Joined(std::move(lines)), light);
}
