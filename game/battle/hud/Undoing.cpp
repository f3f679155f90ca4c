/*
 * Takes a picture of a scene apart before the eyes of the player, in a way chosen by name from a
 * table. Show keeps the scene and paints its picture once into a texture as large as the screen;
 * OnFrame lets time pass and calls End when it is up; Draw hands the texture, the place struck and
 * the inks to the chosen function together with the share of time passed. These functions keep
 * nothing between frames: they build their pieces anew from that share, and Chance gives a piece
 * the same irregular shape again. Mirroring happens outside of them, so that they need to know one
 * direction of the blow.
 */
#include "game/battle/hud/Undoing.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/base/Ease.h"
#include "engine/draw/Painter.h"
#include "engine/ui/UIRoot.h"

FIELDS_OF(Undoing).Base<TextureWidget>().Field("seconds", &Undoing::m_seconds);

namespace {

// The origin is the middle of the screen and y points up, here and in the functions below.
constexpr Rect screen = {-UIRoot::Width / 2, -UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
constexpr float pi = std::numbers::pi_v<float>;
constexpr Color white = {1, 1, 1, 1}, dark = {0.05f, 0.04f, 0.09f, 1};

// The same for each number, from 0 to 1.
float Chance(int number, int seed = 0) {
  // What follows the point of a large sine looks random but depends on nothing else. The splinters
  // of one frame therefore match those of the next; a stored random state would make them jitter.
  float wild =
      std::sin(static_cast<float>(number) * 12.9898f + static_cast<float>(seed) * 78.233f) * 43758.5f;
  return wild - std::floor(wild);
}

Vec2 Way(float angle) {
  return {std::cos(angle), std::sin(angle)};
}

Vec2 Unit(Vec2 way) {
  // The lower bound turns a way of no length into zero instead of a division by zero.
  return way * (1 / std::max(way.Length(), 1e-3f));
}

using Shape = std::vector<Vec2>;  // convex, as one goes round it

// What of it lies on the side of a line to which "inwards" points.
Shape Cut(const Shape& shape, Vec2 at, Vec2 inwards) {
  Shape kept;
  // Above 0 inside, below 0 outside, 0 on the line itself.
  auto depth = [&](Vec2 point) { return (point.x - at.x) * inwards.x + (point.y - at.y) * inwards.y; };
  for (std::size_t i = 0; i < shape.size(); ++i) {
    Vec2 from = shape[i], to = shape[(i + 1) % shape.size()];
    float a = depth(from), b = depth(to);
    if (a >= 0) kept.push_back(from);
    // The side from one corner to the next crosses the line, so the crossing becomes a corner.
    // With depths 30 and -10 it lies at 30 / 40, three quarters of the way. a - b can't be 0 here,
    // as one is negative and the other isn't.
    if ((a >= 0) != (b >= 0)) kept.push_back(from + (to - from) * (a / (a - b)));
  }
  return kept;
}

Shape OnScreen(Shape shape) {
  // Each side points inwards from the edge opposite to it: {1, 0} keeps what is right of the left
  // edge. A shape wholly outside comes back empty.
  for (Vec2 side : {Vec2{1, 0}, Vec2{-1, 0}, Vec2{0, 1}, Vec2{0, -1}})
    shape = Cut(shape, {-side.x * screen.width / 2, -side.y * screen.height / 2}, side);
  return shape;
}

const Shape& WholeScreen() {
  static const Shape whole = {{screen.x, screen.y},
                              {screen.Right(), screen.y},
                              {screen.Right(), screen.Top()},
                              {screen.x, screen.Top()}};
  return whole;
}

// A piece lies elsewhere: larger about its own middle, and moved. Nothing large is turned, which would cost
// more.
struct Shift {
  Vec2 by = {}, middle = {};
  Vec2 size = {1, 1};
  float turn = 0;
  Vec2 operator()(Vec2 point) const {
    // Sized first, then turned, both about the middle, and moved last. With middle (100, 0), size
    // 0.5 and by (0, 20) the point (140, 0) goes to (120, 20).
    Vec2 from = {(point.x - middle.x) * size.x, (point.y - middle.y) * size.y};
    if (turn != 0)
      from = {from.x * std::cos(turn) - from.y * std::sin(turn),
              from.x * std::sin(turn) + from.y * std::cos(turn)};
    return middle + from + by;
  }
};

void Add(Body& body, const Shape& shape, const Shift& moved = {}, Color color = {}) {
  // Cut may have left nothing or a mere line, so callers can pass on its result without looking.
  if (shape.size() < 3) return;
  std::uint16_t first = 0;
  for (std::size_t i = 0; i < shape.size(); ++i) {
    Vec2 point = shape[i];
    // The place in the picture is taken from the point before it moves, counted in screen units
    // from the top left corner. That fits because Show paints the picture at exactly this size.
    std::uint16_t last = body.Add({moved(point), {point.x - screen.x, screen.Top() - point.y}, color});
    if (!i) first = last;
    // A fan of triangles from the first point, each written as a face of four with its last corner
    // doubled. This fills convex shapes; a hollow one could be filled beyond its outline.
    if (i > 1) body.faces.push_back({first, static_cast<std::uint16_t>(last - 1), last, last});
  }
}

}  // namespace

// One of them, by how much of it has passed, from 0 to 1. All is drawn as if the blow came from the left.
struct WayToEnd {
  struct Sheet {
    DrawList& list;
    const Ref<Picture>& picture;
    Vec2 struck;
    const PubMethod::Inks& inks;
    bool isMirrored;  // as a whole, but what is written can be read

    // Show fills a body with the picture, Paint with its plain colours, where the place in the
    // picture doesn't matter.
    void Show(const Body& body) const { list.Add(body, picture); }
    void Paint(const Body& body) const { list.Add(body); }
    void Line(Vec2 from, Vec2 to, float thick, Color color) const {
      Vec2 way = to - from, aside = Vec2{-way.y, way.x} * (thick / 2 / std::max(way.Length(), 1.f));
      Body line;
      line.Add({from - aside, {}, color}, {to - aside, {}, color}, {to + aside, {}, color},
               {from + aside, {}, color});
      Paint(line);
    }
  };
  const char* name;
  void (*draw)(const Sheet& sheet, float part);
};

namespace {

using Sheet = WayToEnd::Sheet;

// Two halves part along a slanted cut.
void Halve(const Sheet& sheet, float part) {
  constexpr float opens = 0.16f, apart = 820;
  const Vec2 way = Unit({1, 0.42f}), aside = {-way.y, way.x},
             at = {sheet.struck.x * 0.5f, sheet.struck.y * 0.5f + 40};
  constexpr float far = 1700;
  // Until 0.16 the halves gape by some 5 units each, then they jump to 16 and speed up: at 0.58
  // they are about 269 away.
  float moved = part < opens ? 0.006f : std::pow((part - opens) / (1 - opens), 1.7f) + 0.02f;
  for (float side : {1.f, -1.f}) {
    Vec2 by = {0, side * apart * moved};  // their ends stay outside of the screen
    Body half;
    Add(half, Cut(WholeScreen(), at, aside * side), {by});
    sheet.Show(half);
    Vec2 edge = at + by;
    sheet.Line(edge - way * far, edge + way * far, 12, sheet.inks.light);
    // Lies 7 beyond the edge, in the gap, as a shadow below the light rim.
    sheet.Line(edge - way * far - aside * (side * 7), edge + way * far - aside * (side * 7), 5, dark);
  }
  if (part < opens * 1.6f)
    sheet.Line(at - way * far, at + way * far, 20 * (1 - part / opens / 1.6f) + 4, white);
}

// Splinters fly out of the place where it was struck.
void Shatter(const Sheet& sheet, float part) {
  constexpr int rays = 11;
  constexpr float rings[] = {0, 150, 390, 1500}, cracks = 0.2f, flies = 900, falls = 500;
  float passed = Clamp01((part - cracks) / (1 - cracks));
  // The splinters are a little smaller than their places by now, so this shows through as bright
  // cracks.
  if (part < cracks) {  // light falls through
    Body light;
    Add(light, WholeScreen(), {}, white);
    sheet.Paint(light);
  }
  auto corner = [&](int ring, int ray) {
    // The ray after the last is the first again, which closes the ring.
    ray %= rays;
    float angle = 2 * pi * (static_cast<float>(ray) + 0.55f * Chance(ray, ring)) / rays;
    // Radii vary between 0.8 and 1.2 times the ring's: 120 to 180, then 312 to 468. The ranges
    // don't meet, so the rings can't cross.
    return sheet.struck + Way(angle) * (rings[ring] * (0.8f + 0.4f * Chance(ray, ring + 5)));
  };
  Body splinters, edges;
  // From the outside inwards, so that the inner splinters, which are faster on average, fly above
  // the outer ones.
  for (int ring = 2; ring >= 0; --ring) {
    for (int ray = 0; ray < rays; ++ray) {
      Shape shape = {corner(ring, ray), corner(ring + 1, ray), corner(ring + 1, ray + 1),
                     corner(ring, ray + 1)};
      // Ring 0 has radius 0, so its two corners are one point and a triangle remains.
      if (!ring) shape.pop_back();
      shape = OnScreen(shape);
      if (shape.size() < 3) continue;
      Vec2 middle;
      for (Vec2 point : shape) middle = middle + point * (1 / static_cast<float>(shape.size()));
      float own = Chance(ray, ring + 9),
            speed = (1.25f - 0.25f * static_cast<float>(ring)) * (0.7f + 0.6f * own);
      float size = (part < cracks ? 0.985f : 0.97f) - 0.5f * passed * own;
      Vec2 by = Unit(middle - sheet.struck) * (flies * speed * passed) - Vec2{0, falls * passed * passed};
      Shift moved = {by, middle, {size, size}, (own - 0.5f) * 1.6f * passed};
      // The same shape 0.03 larger, in a body painted before the splinters: just a rim of it stays
      // visible.
      Add(edges, shape, {by, middle, {size + 0.03f, size + 0.03f}, moved.turn}, sheet.inks.light);
      Add(splinters, shape, moved);
    }
  }
  if (part >= cracks) sheet.Paint(edges);
  sheet.Show(splinters);
}

// A front runs across the screen; what it has passed is gone. Behind it come bands of colours.
struct Front {
  struct Band {
    float from, to;  // behind it
    Color color;
  };
  Vec2 way;                                // from where it comes
  float reach;                             // of its shape, before and behind it
  float (*shape)(float across, int seed);  // from 0 to 1; another one for each edge
};

template <std::size_t Count>
void Sweep(const Sheet& sheet, float part, const Front& front, const Front::Band (&bands)[Count]) {
  constexpr int count = 150;  // of its parts, across
  constexpr float far = 1700;
  const Vec2 way = front.way, aside = {-way.y, way.x};
  // Half the screen as measured along the way, and below it the full screen across: for a front
  // running straight down, half its height and its whole width.
  float half = std::abs(way.x) * screen.width / 2 + std::abs(way.y) * screen.height / 2;
  float width = std::abs(aside.x) * screen.width + std::abs(aside.y) * screen.height;
  // Starts with the deepest bulge still outside and ends when the last band has left on the other
  // side. This needs the band that reaches farthest behind to be the first in the table, and
  // shapes between -1 and 1. For Ink it goes from 120 before the screen to 420 past it.
  float at = Lerp(-half - front.reach, half + bands[0].to + front.reach, part);
  auto edge = [&](int i, float behind, int seed) {
    return at - behind + front.reach * front.shape(static_cast<float>(i) / count, seed);
  };
  auto place = [&](int i, float along) {
    return way * along + aside * (width * (static_cast<float>(i) / count - 0.5f));
  };
  Body left;
  for (int i = 0; i < count; ++i) {
    Add(left, OnScreen({place(i, edge(i, 0, 0)), place(i, far), place(i + 1, far),
                        place(i + 1, edge(i + 1, 0, 0))}));
  }
  sheet.Show(left);
  // An edge nearer to the front than this shares its outline, and so fits the rim of the picture;
  // those farther back share the second outline. In Wash this is 210: the band from 190 to 204
  // follows the front, that from 270 to 310 the rear.
  float back = bands[0].to / 2;
  for (const auto& [from, to, color] : bands) {
    Body body;
    int first = from > back, last = to > back;  // both edges have a shape of their own
    for (int i = 0; i < count; ++i) {
      Add(body,
          {place(i, edge(i, from, first)), place(i, edge(i, to, last)), place(i + 1, edge(i + 1, to, last)),
           place(i + 1, edge(i + 1, from, first))},
          {}, color);
    }
    sheet.Paint(body);
  }
}

// Its foam rolls ahead in rounds.
float Foam(float across, int seed) {
  auto own = static_cast<float>(seed);
  return 0.55f * std::sin(across * 7 + own) + 0.35f * std::abs(std::sin(across * 24 + own * 2));
}

void Wash(const Sheet& sheet, float part) {
  constexpr Color deep = {0.12f, 0.36f, 0.78f, 1}, bright = {0.4f, 0.7f, 0.96f, 1},
                  foam = {0.93f, 0.98f, 1, 1};
  // Starts 9 ahead of the front, over the picture, and so outlines it. The later bands are painted
  // over this one, which leaves it as a rim at both ends.
  constexpr Front::Band water[] = {{-9, 420, dark},    {0, 411, foam},     {46, 385, deep},
                                   {110, 136, bright}, {190, 204, bright}, {270, 310, bright}};
  Sweep(sheet, part, {Unit({1, -0.18f}), 90, Foam}, water);
}

// It runs down in drops, some of them long.
float Drops(float across, int seed) {
  constexpr float drops = 11;
  float number = across * drops, within = number - std::floor(number);
  float length = Chance(static_cast<int>(number), seed);
  // Between two drops the sine is 0 and the result -0.6 whatever their lengths, so neighbours meet
  // without a step. The longest come close to 1.
  return (0.25f + 0.75f * length) * std::pow(std::sin(within * pi), 0.55f) * 1.6f - 0.6f;
}

void Ink(const Sheet& sheet, float part) {
  const Front::Band ink[] = {
      {-8, 300, sheet.inks.colour}, {0, 292, dark}, {34, 44, sheet.inks.colour}, {70, 190, sheet.inks.ink}};
  Sweep(sheet, part, {{0, -1}, 120, Drops}, ink);
}

// What is left of it lies between two edges, and a rim runs along them.
template <class Low, class High>
void Keep(const Sheet& sheet, int count, const Low& low, const High& high,
          std::initializer_list<std::pair<float, Color>> rims) {
  auto x = [&](int i) { return screen.x + screen.width * static_cast<float>(i) / static_cast<float>(count); };
  auto strip = [&](int i, float more) -> Shape {
    return {{x(i), low(i) - more},
            {x(i + 1), low(i + 1) - more},
            {x(i + 1), high(i + 1) + more},
            {x(i), high(i) + more}};
  };
  // Each rim covers the middle of the one before, so they have to be listed from the widest to the
  // narrowest. The picture comes last and hides what lies inside.
  for (auto [more, color] : rims) {
    Body rim;
    for (int i = 0; i < count; ++i) Add(rim, strip(i, more), {}, color);
    sheet.Paint(rim);
  }
  Body left;
  for (int i = 0; i < count; ++i) Add(left, OnScreen(strip(i, 0)));
  sheet.Show(left);
}

// It closes like an eye.
void Close(const Sheet& sheet, float part) {
  constexpr int count = 28;
  // The lids have met by about 0.89, before the time is up. From 0.72 on wide also draws the
  // corners of the eye towards the middle.
  float open = 1 - ::Ease(part * 1.12f), wide = part < 0.72f ? 1 : 1 - (part - 0.72f) / 0.28f;
  auto high = [&](int i) {
    // Runs from -1 to 1 across the screen. The bound keeps the division sound when wide reaches 0
    // at the end.
    float x = (static_cast<float>(i) / count * 2 - 1) / std::max(wide, 0.02f);
    return std::max(0.f, 1 - x * x * (0.45f + 0.55f * part * 1.2f)) * 470 * open;
  };
  float line = 9 * wide;
  Keep(sheet, count, [&](int i) { return -high(i) * 0.8f; }, high,
       {{line + 7, dark}, {line, sheet.inks.light}});
}

// Fire eats it from the edges inwards.
void Burn(const Sheet& sheet, float part) {
  constexpr int count = 44;
  constexpr std::pair<float, Color> flames[] = {
      {66, {0.78f, 0.16f, 0.05f, 1}}, {44, {1, 0.5f, 0.08f, 1}}, {24, {1, 0.88f, 0.4f, 1}}, {9, dark}};
  Vec2 middle = sheet.struck * 0.5f;
  auto edge = [&](int i, float more) {
    i %= count;
    Vec2 way = Way(2 * pi * static_cast<float>(i) / count);
    // Goes from 1 to just below 0, so that nothing of the picture is left at the end; at 0.5 it is
    // 0.57.
    float left = 1 - part * part * 0.35f - part * 0.68f;
    // The seed changes nine times in the whole run, so the edge leaps as fire does instead of
    // shrinking evenly.
    float ragged = 0.86f + 0.28f * Chance(i, static_cast<int>(part * 9));
    float size = std::max(0.f, left * ragged) * 1.12f;
    // Long and short tongues alternate, which needs an even count to work out where the ring
    // closes. They grow during the first quarter and die down once less than a fifth is left.
    float flame = more * (i % 2 ? 1.7f : 0.6f) * std::min(1.f, part * 4) * std::min(1.f, left * 5);
    return middle + Vec2{way.x * (size * 860 + flame), way.y * (size * 560 + flame)};
  };
  auto fill = [&](float more, Color color, bool isPicture) {
    Body body;
    for (int i = 0; i < count; ++i) {
      Shape piece = {middle, edge(i, more), edge(i + 1, more)};
      Add(body, isPicture ? OnScreen(piece) : piece, {}, color);
    }
    isPicture ? sheet.Show(body) : sheet.Paint(body);
  };
  // Widest first again, and the picture over them, so the flames show as layers round its edge.
  for (auto [more, color] : flames) fill(more, color, false);
  fill(0, {}, true);
}

// A hole is torn where it was struck, and widens.
void Pierce(const Sheet& sheet, float part) {
  constexpr int count = 30;
  constexpr float far = 1700;
  float open = 40 + 1250 * std::pow(part, 1.5f);
  auto edge = [&](int i, float more) {
    i %= count;
    Vec2 way = Way(2 * pi * (static_cast<float>(i) + 0.3f * Chance(i)) / count);
    // Odd corners lie nearer and even ones farther out, which makes the hole ragged. The count has
    // to stay even, or two of the same kind would meet where it closes.
    float ragged = i % 2 ? 0.72f + 0.2f * Chance(i, 2) : 1.05f + 0.3f * Chance(i, 3);
    return sheet.struck + way * std::max(0.f, open * ragged - more);
  };
  auto fill = [&](float from, float to, Color color, bool isPicture) {
    Body body;
    for (int i = 0; i < count; ++i) {
      // The picture reaches from the hole to far outside the screen, while a rim ends at a second,
      // parallel edge.
      auto out = [&](int j) {
        return isPicture ? sheet.struck + Way(2 * pi * static_cast<float>(j % count) / count) * far
                         : edge(j, to);
      };
      Shape piece = {edge(i, from), edge(i + 1, from), out(i + 1), out(i)};
      Add(body, isPicture ? OnScreen(piece) : piece, {}, color);
    }
    isPicture ? sheet.Show(body) : sheet.Paint(body);
  };
  fill(0, 0, {}, true);
  // From 46 inside the hole to 4 over the picture. The light rim after it covers 38 to 4 inside,
  // which leaves 8 dark on either side.
  fill(46, -4, dark, false);
  fill(38, 4, {1, 0.97f, 0.9f, 1}, false);  // the paper's torn rim
}

// The wind carries it off in flakes.
void Scatter(const Sheet& sheet, float part) {
  constexpr int columns = 16, rows = 9;
  constexpr float wide = UIRoot::Width / static_cast<float>(columns),
                  high = UIRoot::Height / static_cast<float>(rows);
  Body flakes, still;
  for (int i = 0; i < columns * rows; ++i) {
    int column = i % columns, row = i / columns;
    Vec2 corner = {screen.x + wide * static_cast<float>(column), screen.y + high * static_cast<float>(row)};
    // The left column goes first, as the blow comes from there, and chance blurs the front: column
    // 8 begins between 0.25 and 0.41.
    float begins = 0.5f * static_cast<float>(column) / columns + 0.16f * Chance(i);
    float passed = (part - begins) / 0.4f;
    if (passed >= 1) continue;
    Vec2 middle = corner + Vec2{wide, high} * 0.5f;
    // Not reached by the wind yet: the whole field of the grid, so that together these show the
    // picture without gaps.
    if (passed <= 0) {
      Add(still, {corner, corner + Vec2{wide, 0}, corner + Vec2{wide, high}, corner + Vec2{0, high}});
      continue;
    }
    // The cosine narrows the flake to as little as 0.35 of its width and widens it again, which
    // looks like tumbling without turning anything.
    float size = 1.25f * (1 - passed * passed), turned = std::cos(passed * (5 + 5 * Chance(i, 1)));
    Vec2 by = Vec2{380 + 420 * Chance(i, 2), 60 + 330 * Chance(i, 3)} * (passed * (0.4f + 0.6f * passed));
    Add(flakes,
        {{middle.x - wide / 2, middle.y},
         {middle.x, middle.y - high / 2},
         {middle.x + wide / 2, middle.y},
         {middle.x, middle.y + high / 2}},
        {by, middle, {size * (0.35f + 0.65f * std::abs(turned)), size}});
  }
  sheet.Show(still);
  sheet.Show(flakes);
}

// A seal is stamped on it, and the sheet is taken away.
void Stamp(const Sheet& sheet, float part) {
  constexpr float lands = 0.2f, lifts = 0.5f, high = 900;
  float gone = Clamp01((part - lifts) / (1 - lifts));
  // Waits until half the time has passed, then speeds up: at 0.75 the sheet is 225 higher, at the
  // end 900.
  Shift moved = {{0, high * gone * gone}};
  Body whole;
  Add(whole, WholeScreen(), moved);
  sheet.Show(whole);
  Vec2 edge = moved({0, screen.y});
  sheet.Line(edge + Vec2{screen.x, 0}, edge + Vec2{screen.Right(), 0}, 12, {1, 0.97f, 0.9f, 1});
  auto seal = Assets::Load<Picture>("Blows/Seal");
  float size = 1 + 1.4f * (1 - Clamp01(part / lands));
  float width = size * static_cast<float>(seal->GetWidth()),
        height = size * static_cast<float>(seal->GetHeight());
  // Takes the sheet's own shift, so the seal leaves with it. The whole drawing may be mirrored,
  // and flipping the seal once more keeps it readable.
  sheet.list.Add(seal, Rect{moved.by.x - width / 2, moved.by.y - height / 2, width, height},
                 {.flipped = sheet.isMirrored});
}

// A jagged crack runs through it from above, and both sides fall away.
void Split(const Sheet& sheet, float part) {
  constexpr int count = 9;
  constexpr float runs = 0.22f, apart = 900, falls = 240;
  float passed = Clamp01((part - runs) / (1 - runs)), moved = std::pow(passed, 1.6f);
  auto y = [](int i) { return screen.Top() - screen.height * static_cast<float>(i) / count; };
  // Zigzags from 26 to 80 to either side of a line near the place struck. Both halves use the same
  // corners, so they fit until they part.
  auto x = [&](int i) { return sheet.struck.x * 0.6f + (i % 2 ? 1.f : -1.f) * (26 + 54 * Chance(i, 1)); };
  for (float side : {-1.f, 1.f}) {
    // While the crack runs the halves open by 5 at most, reached at 0.125. After 0.22 they speed
    // apart and sink: halfway through that, about 297 aside and 79 down.
    Vec2 by = {side * (apart * moved + 5 * std::min(1.f, part * 8)), -falls * moved};
    Body half, rim, line;
    for (int i = 0; i < count; ++i) {
      float far = side * screen.width;
      Add(half, OnScreen({{x(i), y(i)}, {x(i + 1), y(i + 1)}, {far, y(i + 1)}, {far, y(i)}}), {by});
      // Both rims lie beyond the half's edge, in the crack. The light one is narrower and comes
      // second, so a dark border stays.
      Add(rim,
          {{x(i), y(i)}, {x(i + 1), y(i + 1)}, {x(i + 1) - side * 26, y(i + 1)}, {x(i) - side * 16, y(i)}},
          {by}, dark);
      Add(line,
          {{x(i), y(i)}, {x(i + 1), y(i + 1)}, {x(i + 1) - side * 18, y(i + 1)}, {x(i) - side * 9, y(i)}},
          {by}, sheet.inks.light);
    }
    sheet.Show(half);
    sheet.Paint(rim);
    sheet.Paint(line);
  }
}

// Torn to strips, which whatever has run through takes along, one after the other.
void Tear(const Sheet& sheet, float part) {
  constexpr int strips = 6;
  constexpr float late = 0.07f, flies = 1500;
  auto edge = [](int i, float side) {
    // The outermost edges are those of the screen and stay straight.
    if (!i || i == strips) return (i ? 1.f : -1.f) * screen.height / 2;
    // Tilted by up to 0.35 of a strip at each end. Neighbouring strips ask for the same edge and
    // get the same line, so no gap shows before they move.
    return screen.y + screen.height * (static_cast<float>(i) + side * 0.7f * (Chance(i) - 0.5f)) / strips;
  };
  for (int i = 0; i < strips; ++i) {
    // Gives 2, 1, 0, 5, 4, 3. Each turn comes once because 5 and 6 have no common divisor; with
    // another number of strips this has to be checked again.
    int order = (i * 5 + 2) % strips;
    // Each strip takes 0.58 of the time. The last one starts at 0.35 and is through at 0.93.
    float passed = Clamp01((part - late * static_cast<float>(order)) / (1 - late * strips));
    Vec2 by = {flies * passed * passed, 0};
    Shape shape = {{screen.x, edge(i, -1)},
                   {screen.Right(), edge(i, 1)},
                   {screen.Right(), edge(i + 1, 1)},
                   {screen.x, edge(i + 1, -1)}};
    Body strip;
    Add(strip, shape, {by});
    sheet.Show(strip);
    // A strip at rest has no rim, or the tears would show before their turn.
    if (!passed) continue;
    for (int line : {0, 3}) sheet.Line(shape[line] + by, shape[line ? 2 : 1] + by, 9, sheet.inks.light);
    sheet.Line(shape[0] + by, shape[3] + by, 14, sheet.inks.light);
  }
}

// Show and IsThere look the names up here, so a new way needs its function and an entry. An
// unknown name leaves nothing to be shown.
constexpr WayToEnd ways[] = {{"Halve", Halve}, {"Shatter", Shatter}, {"Burn", Burn},     {"Wash", Wash},
                             {"Ink", Ink},     {"Close", Close},     {"Pierce", Pierce}, {"Scatter", Scatter},
                             {"Stamp", Stamp}, {"Split", Split},     {"Tear", Tear}};

const WayToEnd* Find(const Text& how) {
  auto way = std::ranges::find_if(ways, [&](const WayToEnd& one) { return how == one.name; });
  return way == std::end(ways) ? nullptr : way;
}

}  // namespace

bool Undoing::IsThere(const Text& how) {
  return Find(how) != nullptr;
}

// It is drawn as if the blow came from the left.
void Undoing::Show(const Scene& scene, const Text& how) {
  End();
  m_way = Find(how);
  if (!m_way) return;
  // Has to be set before Mirrored is called below, which reads it.
  m_scene = scene;
  m_passed = 0;
  m_isWhole = true;
  auto seen = New<DrawList>();
  // A blow from the right is mirrored here and again in Draw, so the picture ends up the right way
  // round while the pieces between work from the left. The place struck isn't turned: x = 200 in a
  // mirrored scene shows at -200.
  seen->SetPlacement(Mirrored());
  seen->Add(scene.picture);
  auto picture = New<Picture>(UIRoot::Width, UIRoot::Height);
  Painter::Show(seen, picture);
  SetMainTexture(picture);
}

void Undoing::End() {
  m_scene = {};
  m_way = nullptr;
  SetMainTexture(nullptr);
}

Placement Undoing::Mirrored() const {
  return Placement::At({}, 0, {m_scene.isMirrored ? -1.f : 1.f, 1});
}

void Undoing::OnFrame() {
  if (!m_way) return;
  // Looked at before the base class has its turn, so the picture stays whole for the frame that
  // begins at 0.
  m_isWhole = m_passed == 0;
  MovingPicture::OnFrame();
  // Ends as soon as the time is reached, which keeps the share handed on in Draw below 1.
  if (m_passed >= m_seconds) End();
}

// At first it is whole: painting it costs as much as painting the field, which is still hidden then.
void Undoing::Draw(DrawList& list, Color) const {
  if (!m_way) return;
  // A list of its own, so that the mirroring applies to this drawing and not to what else is in
  // the caller's list.
  auto sheet = New<DrawList>();
  sheet->SetPlacement(Mirrored());
  if (m_isWhole) {
    sheet->Add(GetMainTexture(), screen, {});
  } else {
    m_way->draw({*sheet, GetMainTexture(), m_scene.struck, m_scene.inks, m_scene.isMirrored},
                m_passed / m_seconds);
  }
  list.Add(sheet);
}
