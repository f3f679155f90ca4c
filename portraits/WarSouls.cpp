/*
 * Paints six creatures from shapes alone and returns, for each, the whole picture and a small
 * square cut from its face. PaintWarSouls walks the table souls, gives each painter a fresh canvas
 * of 400 by 400 units, with y upwards, and scales and cuts the result. The painters lay fills over
 * one another from back to front, so the order of their calls decides what hides what. Flesh,
 * Strands and Limb make the solid parts, hair and lines, while Along sets out details such as
 * scales along a curve. A Shape is a function that gives a point's distance to the edge.
 */
#include "portraits/WarSouls.h"

#include "engine/draw/Limbs.h"
#include "portraits/Studio.h"

using namespace Shapes;

namespace {

// Asking the shape about p - by moves it by that much: with by = {-3, 4} the copy lies 3 to the
// left and 4 up. The lambda owns its shape, so the result outlives the argument.
Shape Moved(Shape shape, Vec2 by) {
  return [=, shape = std::move(shape)](Vec2 p) { return shape(p - by); };
}

// Round, with light from the upper left, and a line of its own dark tone around it.
void Flesh(Canvas& canvas, const Shape& shape, int color, float thickness = 12, float line = 2) {
  Color tone = Rgb(color);
  canvas.Fill(Grown(shape, line), Toned(tone, 0.3f));
  canvas.Fill(shape, Lighter(tone, 0.12f), Toned(tone, 0.8f));
  // What a copy moved to the upper left leaves uncovered is a crescent at the lower right, in
  // shadow. For a thickness of 30 the copy moves by {-6.6, 9}.
  canvas.Fill(Without(shape, Moved(shape, {-0.22f * thickness, 0.3f * thickness})), Rgb(0x10081c, 0.2f));
  // The gleam lies where a shape shrunk by 0.62 of the thickness and moved to the upper left meets
  // one shrunk by half: at 30 that is 18.6 inwards, moved by {-3.6, 4.8}, and no nearer than 15 to
  // the edge before it is softened.
  canvas.Shade(Both(Moved(Grown(shape, -0.62f * thickness), {-0.12f * thickness, 0.16f * thickness}),
                    Grown(shape, -0.5f * thickness)),
               Lighter(Rgb(color, 0.55f), 0.6f), 0.5f * thickness);
}
void Line(Canvas& canvas, const Points& points, int color, Taper width = {2, 2}) {
  canvas.Fill(Limb(width, points), Rgb(color));
}

// Hair and flames: from the root to the tip, one beside the other.
void Strands(Canvas& canvas, const std::vector<Points>& strands, int color, float width, float line = 2) {
  std::vector<Shape> parts;
  for (const Points& strand : strands) parts.push_back(Limb({width, 1}, strand));
  // Joined before the rim is painted, so that one dark line runs around the whole bunch and none
  // between strands; the thin light cores painted last tell the strands apart.
  Shape all = Joined(std::move(parts));
  canvas.Fill(Grown(all, line), Toned(Rgb(color), 0.32f));
  canvas.Fill(all, Lighter(Rgb(color), 0.3f), Toned(Rgb(color), 0.85f));
  for (const Points& strand : strands)
    canvas.Fill(Limb({width * 0.28f, 0.5f}, strand), Lighter(Rgb(color, 0.7f), 0.6f));
}

// How far along a smooth line, and which way is up there.
struct Place {
  // way has length 1, and up is way turned a quarter to the left: a line that runs right has up
  // above it, one that runs left has it below.
  Vec2 at, way, up;
  // The index of the point over the last index, not a measured length: it starts at 0 and stays
  // below 1. Painters hand it to a Taper to learn how wide the body is here.
  float share;
};
// Sets a place about every distance units, the first after begin units. It walks the smoothed
// points and adds up their steps; a place sits on the point where the step that fills the distance
// starts, so the spacing is only as fine as the points.
std::vector<Place> Along(const Points& points, float distance, float begin = 0) {
  std::vector<Place> places;
  Points line = Smooth(points);
  // Starting at distance - begin makes the first gap short: for 15 and 6 the sum starts at 9 and
  // needs 6 more. With begin 0 it is full already, so the first place is the first point.
  float length = distance - begin;
  auto last = static_cast<float>(line.size() - 1);
  for (std::size_t i = 0; i + 1 < line.size(); ++i) {
    Vec2 way = line[i + 1] - line[i];
    float step = way.Length();
    length += step;
    if (length < distance) continue;
    // The surplus is carried over, so that rounding to points doesn't add up along the line.
    length -= distance;
    // Neighbouring points have to differ, as way is divided by its length.
    way = way * (1 / step);
    places.push_back({line[i], way, {-way.y, way.x}, static_cast<float>(i) / last});
  }
  return places;
}

// Three claws, fanned by 0.7 radians, about 40 degrees, to either side of way. The length of way
// is the length of the claws, so {-24, 4} gives ones of about 24 units; each tip drops 4 units to
// hook it.
void Foot(Canvas& canvas, Vec2 at, Vec2 way, int claw) {
  for (float turn : {-0.7f, 0.f, 0.7f}) {
    Vec2 toe = {way.x * std::cos(turn) - way.y * std::sin(turn),
                way.x * std::sin(turn) + way.y * std::cos(turn)};
    Shape nail = Limb({9, 1.5f}, {at, at + toe * 0.7f, at + toe + Vec2{0, -4}});
    canvas.Fill(Grown(nail, 1.6f), Toned(Rgb(claw), 0.3f));
    canvas.Fill(nail, Rgb(claw));
  }
}
// The claws go first, so that the leg covers their roots. Points run from the body outwards, as
// the foot sits at the last one.
void Leg(Canvas& canvas, const Points& points, Taper width, int color, Vec2 toes, int claw = 0xf8e8b8) {
  Foot(canvas, points.back(), toes, claw);
  Flesh(canvas, Limb(width, points), color, width.from * 0.5f);
}

void Glow(Canvas& canvas, Vec2 at, float radius, int color, float alpha = 0.8f) {
  canvas.Shade(Circle(at, radius * 0.3f), Rgb(color, alpha), radius * 0.7f);
}

// --- The dragon holds a pearl.

void PaintGreatDragon(Canvas& canvas) {
  constexpr int jade = 0x2e9c84, gold = 0xf0bc4c, fire = 0xe8593c, cream = 0xf6e2a8;
  // Runs from the neck to the tail, and the order matters: the width tapers from 66 to 12 along
  // it, and comb and scales lie on the up side, the belly on the other. Reversed, back and belly
  // would change places.
  const Points spine = {{168, 262}, {196, 204}, {256, 186}, {318, 208}, {356, 170}, {330, 112}, {258, 96},
                        {180, 112}, {108, 116}, {58, 84},   {74, 40},   {134, 28},  {196, 44}};
  constexpr Taper width = {66, 12};
  Strands(canvas,
          {{{190, 42}, {224, 34}, {262, 46}},
           {{190, 42}, {222, 52}, {246, 76}},
           {{190, 42}, {218, 24}, {250, 14}}},
          fire, 15);
  // The far leg has a darker tone than jade and comes before the body, which covers its upper end.
  Leg(canvas, {{330, 120}, {366, 84}, {352, 44}}, {36, 16}, 0x258272, {-22, -8});
  // The comb goes first, so that the body covers its roots.
  for (const Place& place : Along(spine, 15, 6)) {
    float half = width.At(place.share) / 2;
    // Each spike stands 4 units inside the edge. Where the body is 66 wide, half is 33: the root
    // is 29 from the spine and the tip rises 24.5 from it, leaning 10 towards the tail.
    Vec2 root = place.at + place.up * (half - 4);
    Shape spike = Polygon(
        {root - place.way * 9, root + place.up * (8 + half * 0.5f) + place.way * 10, root + place.way * 8});
    canvas.Fill(Grown(spike, 1.6f), Toned(Rgb(fire), 0.32f));
    canvas.Fill(spike, Rgb(0xf8a050), Rgb(fire));
  }
  Shape body = Limb(width, spine);
  Flesh(canvas, body, jade, 30);
  // Belly with its plates, and scales.
  std::vector<Shape> plates, scales;
  Points belly;
  for (const Place& place : Along(spine, 10))
    belly.push_back(place.at - place.up * (width.At(place.share) * 0.36f));
  // The band lies 0.36 of the width off the spine and is 0.42 wide, more than the body has room
  // for: at 66 it would reach from 9.9 to 37.6, and the shrunk body cuts it off at 32, inside the
  // rim.
  Shape pale = Both(Limb({width.from * 0.42f, width.to * 0.4f}, belly), Grown(body, -1));
  canvas.Fill(pale, Rgb(cream), Rgb(0xdcb868));
  for (const Place& place : Along(spine, 11)) {
    float half = width.At(place.share) / 2;
    plates.push_back(Limb(
        {1.8f, 1.8f}, {place.at - place.up * (half * 0.34f), place.at - place.up * half + place.way * 4}));
  }
  canvas.Fill(Both(Joined(plates), pale), Rgb(0xa87830));
  int row = 0;
  for (const Place& place : Along(spine, 12, 4)) {
    float half = width.At(place.share) / 2;
    // The width falls all the way from 66 to 12, so the first place less than 22 wide ends the
    // scales; the tail stays smooth.
    if (half < 11) break;
    // Even rows sit at 0.37 and 0.8 of the half width, odd ones at 0.12 and 0.62, so that scales
    // lie in the gaps of the row before.
    for (float up : row++ % 2 ? std::vector<float>{0.12f, 0.62f} : std::vector<float>{0.37f, 0.8f}) {
      Vec2 at = place.at + place.up * (half * up);
      float size = half * 0.22f;
      scales.push_back(
          Limb({1.8f, 1.8f}, {at + place.up * size, at + place.way * size, at - place.up * size}));
    }
  }
  // One fill for all scales: with an alpha of 0.75, scales painted one by one would grow darker
  // where they overlap.
  canvas.Fill(Both(Joined(scales), Grown(body, -2)), Rgb(0x145c50, 0.75f));
  // The claw with the pearl.
  Glow(canvas, {72, 176}, 46, 0xfff0b0, 0.9f);
  Flesh(canvas, Circle({72, 176}, 19), 0xfff2cc, 16);
  // After the pearl, so that the claws close over it: from {104, 166} the middle one reaches {80,
  // 166}, while the pearl spans 19 units around {72, 176}.
  Leg(canvas, {{210, 196}, {156, 156}, {104, 166}}, {38, 17}, jade, {-24, 4});
  Leg(canvas, {{250, 104}, {262, 66}, {306, 58}}, {34, 15}, jade, {22, -4});

  // Mane, horns, jaws.
  Strands(canvas,
          {{{160, 300}, {214, 316}, {262, 300}, {300, 318}},
           {{164, 286}, {216, 288}, {256, 262}, {288, 268}},
           {{160, 314}, {210, 342}, {262, 340}, {292, 362}},
           {{160, 268}, {206, 258}, {232, 232}, {258, 230}},
           {{150, 322}, {190, 362}, {232, 370}, {250, 392}}},
          fire, 34);
  // A horn and its branch, which starts at the horn's middle point, are joined first, so that no
  // rim crosses the fork.
  for (const Points& horn :
       {Points{{136, 328}, {160, 368}, {206, 390}}, Points{{112, 330}, {124, 368}, {158, 396}}})
    Flesh(
        canvas,
        Joined({Limb({15, 3}, horn), Limb({8, 2}, {horn[1], horn[1] + Vec2{-4, 16}, horn[1] + Vec2{4, 26}})}),
        gold, 8);
  Strands(canvas,
          {{{96, 238}, {84, 214}, {94, 196}},
           {{116, 240}, {112, 212}, {124, 190}},
           {{134, 244}, {138, 222}, {152, 206}}},
          gold, 16);
  // The first point stands again at the end, so that the smoothed line closes; a Polygon without
  // Smooth, as for the teeth, has no such repeat.
  Shape lower = Polygon(
      Smooth({{156, 262}, {120, 240}, {70, 238}, {44, 248}, {40, 260}, {70, 262}, {110, 268}, {156, 262}}));
  Flesh(canvas, lower, jade, 12);
  canvas.Fill(
      Polygon(Smooth({{140, 280}, {100, 262}, {60, 260}, {48, 262}, {60, 278}, {100, 286}, {140, 280}})),
      Rgb(0x8c1c28));
  canvas.Fill(Limb({9, 3}, {{126, 270}, {92, 264}, {66, 268}}), Rgb(0xf08070));
  Shape skull = Polygon(Smooth({{180, 290},
                                {176, 318},
                                {146, 338},
                                {116, 332},
                                {92, 314},
                                {58, 318},
                                {34, 314},
                                {22, 298},
                                {28, 284},
                                {58, 280},
                                {92, 282},
                                {122, 270},
                                {152, 256},
                                {180, 290}}));
  // The upper teeth start at y 286, above the lower edge of the skull, so the skull painted after
  // them hides their roots and only the points down to 268 show.
  for (float x : {38.f, 54.f, 72.f, 88.f})
    canvas.Fill(Polygon({{x, 286}, {x + 6, 268}, {x + 11, 286}}), Rgb(0xfffaf0));
  for (float x : {56.f, 76.f}) canvas.Fill(Polygon({{x, 258}, {x + 5, 273}, {x + 10, 258}}), Rgb(0xfffaf0));
  Flesh(canvas, skull, jade, 30);
  Flesh(canvas, Ellipse({38, 306}, {17, 13}), 0x3cb098, 10, 1.4f);
  canvas.Fill(Ellipse({30, 305}, {4, 3}), Rgb(0x0c3830));
  Line(canvas, {{168, 282}, {140, 272}, {104, 286}, {60, 284}}, 0xf0d890, {3, 3});
  // Eye and brow.
  canvas.Fill(Ellipse({112, 310}, {14, 9.5f}), Rgb(0x0c3028));
  canvas.Fill(Ellipse({111, 309}, {11.5f, 7.5f}), Rgb(0xfff2a0), Rgb(0xf8b030));
  canvas.Fill(Ellipse({107, 309}, {3, 6.5f}), Rgb(0x180808));
  Strands(canvas, {{{86, 316}, {112, 328}, {146, 330}, {166, 344}}}, gold, 12, 1.6f);
  for (const Points& whisker : {Points{{34, 312}, {6, 330}, {10, 366}, {36, 380}},
                                Points{{34, 290}, {8, 270}, {12, 232}, {34, 214}}}) {
    canvas.Fill(Limb({8, 4}, whisker), Rgb(0x6a3c10));
    canvas.Fill(Limb({5, 1.5f}, whisker), Rgb(0xffe08c));
  }
}

// --- The phoenix spreads its wings.

void PaintGreatPhoenix(Canvas& canvas) {
  constexpr int red = 0xd83c34, orange = 0xf07c30, gold = 0xf8c850;
  constexpr float middle = 200;
  auto feather = [&](const Points& points, float width, int color, bool hasEye) {
    Shape vane = Limb({width * 0.5f, width}, points);
    Vec2 tip = points.back();
    // The direction of the feather's end, taken from its last two points, which therefore must
    // differ. For a width of 17 it is stretched to 34, the length of the point beyond the eye.
    Vec2 out = tip - points[points.size() - 2];
    out = out * (width * 2 / out.Length());
    if (hasEye)
      vane = Joined({vane, Ellipse(tip, {width * 0.95f, width * 0.95f}),
                     Limb({width * 1.5f, 1}, {tip, tip + out * 0.6f, tip + out})});
    canvas.Fill(Grown(vane, 1.8f), Toned(Rgb(color), 0.34f));
    canvas.Fill(vane, Lighter(Rgb(color), 0.22f), Toned(Rgb(color), 0.86f));
    canvas.Fill(Limb({2, 1}, points), Lighter(Rgb(color, 0.8f), 0.65f));
    if (!hasEye) return;
    canvas.Fill(Ellipse(tip, {width * 0.55f, width * 0.65f}), Rgb(0x2c7c9c));
    canvas.Fill(Ellipse(tip, {width * 0.3f, width * 0.36f}), Rgb(0xfff0a0));
  };
  Glow(canvas, {200, 220}, 190, 0xffb040, 0.5f);
  // The tail falls in long waves.
  feather({{196, 132}, {150, 112}, {112, 72}, {66, 74}}, 17, red, true);
  feather({{204, 132}, {250, 112}, {288, 72}, {334, 74}}, 17, red, true);
  feather({{198, 130}, {166, 98}, {156, 58}, {118, 40}}, 17, orange, true);
  feather({{202, 130}, {234, 98}, {244, 58}, {282, 40}}, 17, orange, true);
  feather({{200, 132}, {209, 100}, {192, 70}, {200, 38}}, 19, gold, true);
  // Wings: long feathers from the hand to the shoulder, shorter ones over them, and down along the arm.
  const Vec2 shoulder = {218, 212}, hand = {314, 286};
  const Points tips = {{300, 150}, {334, 164}, {362, 188}, {382, 220},
                       {393, 256}, {396, 294}, {388, 332}, {366, 374}};
  // Expects root, widest point and tip, in this order: the vane grows from 0.6 of the width to all
  // of it, then runs out to 2. Each call paints the feather and its mirror image, so it serves
  // both wings.
  auto quill = [&](const Points& points, float width, int color) {
    for (const Points& own : {points, Mirrored(points, middle)}) {
      Vec2 widest = own[1];
      Shape vane = Either(Limb({width * 0.6f, width}, {own[0], widest}), Limb({width, 2}, {widest, own[2]}));
      canvas.Fill(Grown(vane, 1.8f), Toned(Rgb(color), 0.34f));
      canvas.Fill(vane, Lighter(Rgb(color), 0.2f), Toned(Rgb(color), 0.84f));
      canvas.Fill(Limb({2, 1}, own), Lighter(Rgb(color, 0.8f), 0.6f));
    }
  };
  struct Row {
    // length is a share of the way from root to tip, not units.
    float length, width;
    int color, other;
  };
  // Longest first: each shorter row covers the roots of the longer one.
  for (const Row& row :
       {Row{1, 30, red, 0xe8542c}, Row{0.64f, 27, orange, 0xf49440}, Row{0.36f, 24, gold, 0xfbdc88}}) {
    for (std::size_t i = 0; i < tips.size(); ++i) {
      float share = static_cast<float>(i) / static_cast<float>(tips.size() - 1);
      // For the first long feather way is {82, -62} and up, not brought to length 1, is {62, 82};
      // 0.07 of it bends the middle by {4.3, 5.7}. The bend thus grows with the feather.
      Vec2 root = shoulder + (hand - shoulder) * share, way = (tips[i] - root) * row.length,
           up = {-way.y, way.x};
      quill({root, root + way * 0.6f + up * 0.07f, root + way}, row.width, i % 2 ? row.color : row.other);
    }
  }
  for (int i = 0; i < 11; ++i) {
    float share = static_cast<float>(i) / 10;
    // The sine lifts the middle of the row by 12 units, as the arm bends upwards there: halfway
    // the root is {266, 261}, next to the arm's {262, 264}.
    Vec2 root = shoulder + (hand - shoulder) * share + Vec2{0, 12 * std::sin(share * 3.1f)};
    Vec2 way = Vec2{20 + 14 * share, -18 + 32 * share * share};
    quill({root, root + way * 0.55f, root + way}, 19 - 4 * share, i % 2 ? red : 0xe8542c);
  }
  for (const Points& arm :
       {Points{shoulder, {262, 264}, hand}, Mirrored({shoulder, {262, 264}, hand}, middle)})
    Flesh(canvas, Limb({15, 10}, arm), red, 6);
  // Body and neck.
  Shape body = Joined(
      {Ellipse({200, 184}, {34, 58}), Limb({52, 25}, {{200, 214}, {208, 266}, {192, 310}, {178, 330}})});
  Flesh(canvas, body, red, 26);
  std::vector<Shape> down;
  for (int row = 0; row < 6; ++row) {
    for (int i = 0; i <= 3 - row % 2; ++i) {
      Vec2 at = {176 + row % 2 * 8.f + i * 16.f, 214 - row * 14.f};
      down.push_back(Limb({2.4f, 2.4f}, {at + Vec2{-6, 4}, at + Vec2{0, -4}, at + Vec2{6, 4}}));
    }
  }
  canvas.Fill(Both(Joined(down), Grown(body, -4)), Rgb(gold, 0.9f));
  // A collar of gold.
  Strands(canvas,
          {{{186, 246}, {178, 232}, {176, 214}},
           {{200, 248}, {198, 228}, {200, 208}},
           {{216, 246}, {222, 230}, {224, 212}}},
          gold, 20);
  // Head.
  Strands(canvas,
          {{{184, 344}, {208, 364}, {236, 364}},
           {{180, 348}, {194, 378}, {224, 388}},
           {{172, 350}, {174, 382}, {196, 397}}},
          gold, 13);
  Flesh(canvas, Ellipse({172, 332}, {23, 21}), red, 18);
  Shape beak =
      Polygon(Smooth({{158, 344}, {134, 340}, {118, 320}, {112, 308}, {134, 318}, {158, 322}, {158, 344}}));
  Flesh(canvas, beak, gold, 10);
  Line(canvas, {{156, 330}, {138, 326}, {122, 316}}, 0x9c5c18, {2, 1.5f});
  canvas.Fill(Ellipse({168, 336}, {8.5f, 6}), Rgb(0x3c0c10));
  canvas.Fill(Ellipse({167, 336}, {6.5f, 4.6f}), Rgb(0xfff4b0));
  canvas.Fill(Circle({165, 336}, 3), Rgb(0x180808));
  Line(canvas, {{154, 344}, {168, 346}, {188, 340}}, gold, {5, 2});
}

// --- The qilin: a deer's body, a dragon's head, flames at its shoulders.

void PaintGreatQilin(Canvas& canvas) {
  constexpr int blue = 0x3f80b8, gold = 0xf4c450, fire = 0xf0683c;
  auto hoofAt = [&](Vec2 end) {
    Flesh(canvas, Polygon({end + Vec2{-13, -16}, end + Vec2{-8, 4}, end + Vec2{10, 4}, end + Vec2{13, -16}}),
          gold, 6, 1.8f);
    Strands(canvas,
            {{end + Vec2{6, 8}, end + Vec2{22, 14}, end + Vec2{30, 30}},
             {end + Vec2{4, 14}, end + Vec2{16, 26}, end + Vec2{18, 44}}},
            fire, 12, 1.6f);
  };
  auto farLeg = [&](const Points& points, Taper width) {
    Flesh(canvas, Limb(width, points), 0x33699c, width.from * 0.5f);
    hoofAt(points.back());
  };
  Strands(canvas,
          {{{312, 206}, {356, 232}, {346, 290}, {384, 322}},
           {{312, 206}, {366, 220}, {374, 262}, {396, 276}},
           {{312, 206}, {344, 250}, {322, 300}, {342, 340}}},
          fire, 26);
  farLeg({{160, 168}, {120, 140}, {92, 152}, {76, 112}}, {44, 17});
  farLeg({{282, 170}, {318, 130}, {300, 92}, {318, 40}}, {52, 17});
  const Points front = {{172, 164}, {182, 112}, {160, 84}, {168, 40}},
               back = {{270, 172}, {286, 126}, {252, 92}, {262, 40}};
  // Trunk, neck and near legs are one shape, so that no rim or shadow shows where they join; the
  // far legs are shapes of their own and lie behind.
  Shape body = Joined({Limb({92, 84}, {{172, 190}, {226, 178}, {286, 196}}),
                       Limb({76, 50}, {{160, 204}, {136, 250}, {124, 296}}), Limb({48, 18}, front),
                       Limb({58, 18}, back)});
  Flesh(canvas, body, blue, 30);
  for (const Points& leg : {front, back}) hoofAt(leg.back());
  std::vector<Shape> scales;
  // A plain grid, not one along a spine: odd rows are moved by 8, half the spacing, and the body
  // shrunk by 5 cuts it. The lowest row is at y 178, so the legs below stay bare.
  for (int row = 0; row < 8; ++row) {
    for (int i = 0; i < 14; ++i) {
      Vec2 at = {126 + i * 16.f + row % 2 * 8, 276 - row * 14.f};
      scales.push_back(Limb({2, 2}, {at + Vec2{-7, 4}, at + Vec2{0, -5}, at + Vec2{7, 4}}));
    }
  }
  canvas.Fill(Both(Joined(scales), Grown(body, -5)), Rgb(0xa8dcf0, 0.6f));
  canvas.Fill(Both(Limb({34, 4}, {{108, 284}, {126, 214}, {176, 150}, {300, 148}}), Grown(body, -1)),
              Rgb(0xf8ecc8), Rgb(0xd8b878));
  Strands(canvas,
          {{{168, 186}, {204, 200}, {226, 236}},
           {{164, 176}, {212, 176}, {244, 200}},
           {{170, 196}, {188, 222}, {192, 254}}},
          fire, 20);
  // Mane along the neck.
  Strands(canvas,
          {{{134, 336}, {172, 356}, {204, 348}, {232, 370}},
           {{146, 318}, {186, 326}, {214, 308}, {244, 324}},
           {{154, 296}, {192, 296}, {216, 272}, {246, 280}},
           {{162, 272}, {196, 266}, {218, 240}, {244, 242}}},
          fire, 30);
  for (const Points& horn :
       {Points{{126, 340}, {158, 362}, {190, 380}}, Points{{104, 342}, {116, 368}, {138, 388}}})
    Flesh(canvas,
          Joined(
              {Limb({15, 3}, horn), Limb({8, 2}, {horn[1], horn[1] + Vec2{-6, 11}, horn[1] + Vec2{-2, 20}})}),
          gold, 8);
  Shape ear = Polygon(Smooth({{138, 330}, {176, 350}, {190, 338}, {148, 312}, {138, 330}}));
  Flesh(canvas, ear, blue, 8);
  Strands(canvas, {{{78, 276}, {70, 252}, {82, 230}}, {{94, 276}, {92, 248}, {106, 226}}}, gold, 15);
  Shape head = Polygon(Smooth({{156, 306},
                               {146, 336},
                               {116, 346},
                               {88, 330},
                               {62, 324},
                               {36, 314},
                               {28, 296},
                               {40, 280},
                               {70, 276},
                               {104, 276},
                               {138, 276},
                               {156, 306}}));
  Flesh(canvas, head, blue, 30);
  Flesh(canvas, Ellipse({42, 304}, {16, 12}), 0x5498cc, 9, 1.4f);
  canvas.Fill(Ellipse({34, 304}, {3.6f, 2.8f}), Rgb(0x10283c));
  Line(canvas, {{32, 290}, {58, 284}, {86, 290}, {102, 300}}, 0x10304c, {3, 2});
  // This mouth is just a line on the head, so its teeth are painted after the head, not before it
  // as the dragon's upper ones are.
  for (float x : {50.f, 68.f}) canvas.Fill(Polygon({{x, 288}, {x + 4, 276}, {x + 8, 288}}), Rgb(0xfffaf0));
  canvas.Fill(Ellipse({100, 316}, {13, 9.5f}), Rgb(0x10283c));
  canvas.Fill(Ellipse({99, 315}, {10.5f, 7.5f}), Rgb(0xfff2a0), Rgb(0xf8b030));
  canvas.Fill(Ellipse({95, 315}, {3, 6.5f}), Rgb(0x180808));
  Strands(canvas, {{{76, 322}, {100, 334}, {130, 332}, {148, 342}}}, gold, 11, 1.6f);
  for (const Points& whisker : {Points{{38, 312}, {12, 330}, {16, 360}, {38, 370}}}) {
    canvas.Fill(Limb({8, 4}, whisker), Rgb(0x6a3c10));
    canvas.Fill(Limb({5, 1.5f}, whisker), Rgb(0xffe08c));
  }
}

// --- A cat's or a lion's face, seen from the front, with what makes each its own.

struct Face {
  Vec2 at;
  int fur, muzzle, eyes, nose;
};
// Shared by tiger and lion, which paint the head and its marks before it. side is -1 and then 1,
// which mirrors the paired parts at the middle.
void PaintFierceFace(Canvas& canvas, const Face& face) {
  auto at = [&](float x, float y) { return face.at + Vec2{x, y}; };
  for (float side : {-1.f, 1.f}) {
    canvas.Fill(Polygon(Smooth({at(side * 9, 4), at(side * 22, 19), at(side * 46, 23), at(side * 40, 8),
                                at(side * 24, -1), at(side * 9, 4)})),
                Rgb(0x180c10));
    canvas.Fill(Ellipse(at(side * 27, 9), {11, 7.5f}), Rgb(face.eyes), Toned(Rgb(face.eyes), 0.8f));
    canvas.Fill(Circle(at(side * 24.5f, 9), 4.6f), Rgb(0x100808));
    // Only the side is mirrored, not the -2: the glint lies to the left in both eyes, as the light
    // comes from one side.
    canvas.Fill(Circle(at(side * 24.5f - 2, 11.5f), 1.8f), {1, 1, 1, 1});
    Line(canvas, {at(side * 7, 9), at(side * 24, 21), at(side * 47, 27)}, 0x180c10, {7, 3});
  }
  Shape mouth = Polygon(
      Smooth({at(-19, -31), at(0, -27), at(19, -31), at(13, -50), at(0, -55), at(-13, -50), at(-19, -31)}));
  canvas.Fill(Grown(mouth, 2), Rgb(0x180c10));
  canvas.Fill(mouth, Rgb(0x8c1c28));
  canvas.Fill(Both(mouth, Ellipse(at(0, -52), {10, 9})), Rgb(0xf08070));
  for (float side : {-1.f, 1.f}) {
    canvas.Fill(Polygon({at(side * 16, -30), at(side * 12, -46), at(side * 8, -29)}), Rgb(0xfffaf0));
    canvas.Fill(Polygon({at(side * 12, -52), at(side * 9, -42), at(side * 6, -53)}), Rgb(0xfffaf0));
  }
  // The lips come after the fangs and hide the roots of the upper ones: at x 12 the lip reaches
  // down to about y -34, while those fangs start near -30.
  Shape lips = Either(Ellipse(at(-13, -21), {17, 13}), Ellipse(at(13, -21), {17, 13}));
  Flesh(canvas, lips, face.muzzle, 10, 1.4f);
  Shape nose =
      Polygon(Smooth({at(-12, -7), at(0, -5), at(12, -7), at(6, -16), at(0, -19), at(-6, -16), at(-12, -7)}));
  canvas.Fill(Grown(nose, 1.4f), Rgb(0x280c10));
  canvas.Fill(nose, Lighter(Rgb(face.nose), 0.3f), Rgb(face.nose));
  for (float side : {-1.f, 1.f})
    for (float y : {-17.f, -23.f})
      canvas.Fill(Circle(at(side * (14 + (y < -20 ? 6 : 0)), y), 1.4f), Rgb(0x50383c));
}

void PaintGreatTiger(Canvas& canvas) {
  constexpr int fur = 0xf2f0f4, stripe = 0x2c2838;
  // Stripes may start outside the body: they are cut at its edge, less half a unit, which keeps
  // them off the rim. Each runs from width to 2, so the first point is its broad end.
  auto stripes = [&](const Shape& body, const std::vector<Points>& lines, float width) {
    std::vector<Shape> parts;
    for (const Points& line : lines) parts.push_back(Limb({width, 2}, line));
    canvas.Fill(Both(Joined(std::move(parts)), Grown(body, -0.5f)), Rgb(stripe));
  };
  // The tail whips over its back.
  Shape tail = Limb({25, 19}, {{312, 190}, {366, 196}, {378, 254}, {336, 296}, {352, 344}});
  Flesh(canvas, tail, fur, 12);
  stripes(tail,
          {{{362, 180}, {350, 206}},
           {{392, 220}, {358, 226}},
           {{390, 262}, {352, 252}},
           {{364, 296}, {328, 276}},
           {{324, 314}, {360, 312}},
           {{336, 340}, {366, 332}}},
          11);
  auto legOf = [](const Points& points, Taper width, float toes) {
    return Joined({Limb(width, points), Ellipse(points.back() + Vec2{toes, -4}, {25, 15})});
  };
  // Adds toes and stripes to a leg that is painted already. It needs the points, width and toes
  // with which the leg was made, or the marks would miss it.
  auto mark = [&](const Shape& shape, const Points& points, Taper width, float toes) {
    Vec2 end = points.back() + Vec2{toes, 0};
    for (float x : {-15.f, -5.f, 6.f})
      Line(canvas, {end + Vec2{x, -4}, end + Vec2{x - 2, -16}}, stripe, {2.4f, 2.4f});
    std::vector<Points> lines;
    for (const Place& place : Along(points, 24, 0)) {
      // Three units past the edge, so that the cut and not the stripe's own end meets the outline.
      // Along a leg that runs down, up points right, so the stripes lie on the back of the leg.
      float half = width.At(place.share) / 2 + 3;
      lines.push_back({place.at + place.up * half, place.at + place.up * (half * 0.2f) - place.way * 3});
    }
    stripes(shape, lines, 9);
  };
  auto farLeg = [&](const Points& points, Taper width, float toes) {
    Shape shape = legOf(points, width, toes);
    Flesh(canvas, shape, 0xd0ccd8, width.from * 0.42f);
    mark(shape, points, width, toes);
  };
  farLeg({{290, 170}, {338, 120}, {318, 82}, {344, 40}}, {72, 30}, -6);
  farLeg({{182, 170}, {212, 110}, {206, 40}}, {56, 32}, -8);
  const Points front = {{130, 170}, {120, 110}, {104, 36}},
               back = {{276, 168}, {292, 116}, {262, 84}, {276, 36}};
  Shape body = Joined({Limb({112, 100}, {{160, 200}, {226, 188}, {290, 188}}), Ellipse({150, 186}, {62, 70}),
                       legOf(front, {66, 36}, -8), legOf(back, {78, 32}, -8)});
  Flesh(canvas, body, fur, 34);
  mark(body, front, {66, 36}, -8);
  mark(body, back, {78, 32}, -8);
  std::vector<Points> ribs;
  for (int i = 0; i < 6; ++i) {
    float x = 208 + i * 22.f;
    ribs.push_back({{x, 250}, {x - 8, 220}, {x + 2, 190}});
    if (i % 2) ribs.push_back({{x + 8, 130}, {x + 2, 150}, {x + 8, 172}});
  }
  stripes(body, ribs, 13);
  // Head.
  Vec2 head = {138, 268};
  auto at = [&](float x, float y) { return head + Vec2{x, y}; };
  for (float side : {-1.f, 1.f}) {
    Flesh(canvas, Circle(at(side * 54, 50), 22), fur, 12);
    canvas.Fill(Circle(at(side * 53, 48), 12), Rgb(0xe8a0a8), Rgb(0xc87884));
  }
  Shape skull =
      Joined({Ellipse(at(0, 0), {74, 62}),
              Spike({at(-66, 14), at(-92, -10), at(-70, -16), at(-82, -38), at(-54, -38), at(-40, 10)}),
              Spike({at(66, 14), at(92, -10), at(70, -16), at(82, -38), at(54, -38), at(40, 10)})});
  Flesh(canvas, skull, fur, 40);
  std::vector<Points> marks;
  for (float side : {-1.f, 1.f}) {
    marks.push_back({at(side * 74, 16), at(side * 54, 8)});
    marks.push_back({at(side * 84, -8), at(side * 56, -8)});
    marks.push_back({at(side * 76, -32), at(side * 50, -22)});
    marks.push_back({at(side * 40, 58), at(side * 28, 38)});
  }
  stripes(skull, marks, 12);
  // The sign of kings on its forehead.
  for (float y : {50.f, 38.f, 27.f}) Line(canvas, {at(-15, y), at(15, y)}, stripe, {5.5f, 5.5f});
  Line(canvas, {at(0, 52), at(0, 26)}, stripe, {5.5f, 5.5f});
  PaintFierceFace(canvas, {head, fur, 0xfffcf8, 0x58c8f0, 0xe07888});
}

void PaintGreatLion(Canvas& canvas) {
  // Bai Ze knows all spirits: it has a third eye, and more on its sides.
  constexpr int fur = 0xf4f2ec, mane = 0x6c8ce0, gold = 0xf4c450;
  Strands(canvas,
          {{{312, 170}, {368, 186}, {356, 250}, {392, 300}},
           {{312, 170}, {380, 172}, {386, 224}, {398, 244}},
           {{312, 170}, {346, 214}, {326, 274}, {346, 322}}},
          mane, 34);
  auto legOf = [](const Points& points, Taper width) {
    return Joined({Limb(width, points), Ellipse(points.back() + Vec2{-7, -4}, {24, 14})});
  };
  auto toes = [&](Vec2 end) {
    for (float x : {-20.f, -11.f, -1.f})
      Line(canvas, {end + Vec2{x, -4}, end + Vec2{x - 2, -15}}, 0x6a6478, {2.4f, 2.4f});
  };
  for (const Points& leg :
       {Points{{284, 160}, {336, 118}, {316, 80}, {338, 38}}, Points{{190, 160}, {216, 104}, {208, 38}}}) {
    Flesh(canvas, legOf(leg, {62, 29}), 0xd0ccd8, 26);
    toes(leg.back());
  }
  const Points front = {{134, 160}, {124, 104}, {110, 34}},
               back = {{276, 158}, {290, 110}, {260, 80}, {272, 34}};
  Flesh(canvas,
        Joined({Limb({110, 100}, {{170, 190}, {230, 178}, {290, 176}}), Ellipse({156, 178}, {58, 66}),
                legOf(front, {62, 34}), legOf(back, {76, 30})}),
        fur, 34);
  toes(front.back());
  toes(back.back());
  auto eye = [&](Vec2 at, float size) {
    canvas.Fill(Ellipse(at, {size * 1.5f, size}), Rgb(0x2c2440));
    canvas.Fill(Ellipse(at, {size * 1.22f, size * 0.74f}), Rgb(0xfff2a0), Rgb(0xf8b030));
    canvas.Fill(Ellipse(at, {size * 0.35f, size * 0.66f}), Rgb(0x180808));
  };
  for (auto [x, y] : {std::pair{240.f, 200.f}, std::pair{278.f, 190.f}, std::pair{256.f, 164.f}})
    eye({x, y}, 10);

  Vec2 head = {138, 260};
  auto at = [&](float x, float y) { return head + Vec2{x, y}; };
  std::vector<Points> hair;
  for (int i = 0; i < 17; ++i) {
    // Starts at -2.2 and grows by 0.3675 radians, so 17 strands go about once around the head,
    // 6.25 of 6.28. Angle 0 points up.
    float turn = -2.6f + i * 0.49f * 0.75f + 0.4f;
    // side is way turned a quarter clockwise; 8 and then 26 units of it sweep all strands the same
    // way round. Roots lie 44 from the middle, where the face covers them later.
    Vec2 way = {std::sin(turn), std::cos(turn)}, side = {way.y, -way.x};
    hair.push_back({at(0, 0) + way * 44, at(0, 0) + way * 76 + side * 8, at(0, 0) + way * 96 + side * 26});
  }
  Strands(canvas, hair, mane, 38);
  for (float side : {-1.f, 1.f}) {
    Flesh(canvas, Limb({22, 4}, {at(side * 26, 44), at(side * 50, 84), at(side * 86, 92), at(side * 98, 70)}),
          gold, 11);
    Flesh(canvas,
          Polygon(Smooth({at(side * 50, 34), at(side * 86, 40), at(side * 96, 22), at(side * 56, 14),
                          at(side * 50, 34)})),
          fur, 10);
  }
  Strands(canvas,
          {{at(-12, -48), at(-18, -80), at(-6, -104)},
           {at(12, -48), at(16, -80), at(6, -108)},
           {at(0, -48), at(-2, -86), at(0, -120)}},
          mane, 26);
  Flesh(canvas, Joined({Ellipse(at(0, 4), {60, 54}), Ellipse(at(0, -24), {40, 34})}), fur, 36);
  PaintFierceFace(canvas, {head, fur, 0xfffcf4, 0xf8c040, 0x6878b8});
  eye(at(0, 38), 10);
}

void PaintGreatTurtle(Canvas& canvas) {
  constexpr int skin = 0x5c8c70, shell = 0x2c5860, gold = 0xe8b84c, snake = 0x9c3c44;
  auto leg = [&](const Points& points, int color) {
    Vec2 end = points.back();
    Foot(canvas, end + Vec2{-6, -6}, {-19, -7}, 0xf8e8b8);
    Flesh(canvas, Limb({56, 38}, points), color, 22);
  };
  leg({{272, 120}, {300, 76}, {312, 42}}, 0x486f5a);
  leg({{176, 116}, {196, 74}, {196, 42}}, 0x486f5a);
  Strands(canvas, {{{330, 110}, {368, 92}, {392, 102}}}, skin, 26);
  // Behind the shell.
  const Points back = {{312, 96}, {368, 126}, {372, 190}, {326, 232}};
  // The part of the snake behind the shell comes before the dome. It ends at {326, 232}, close to
  // where the coil in front begins at {340, 226}, so that the two look like one body.
  Flesh(canvas, Limb({24, 28}, back), snake, 12);
  // Neck and a dragon's head.
  Flesh(canvas, Limb({62, 46}, {{164, 150}, {112, 164}, {84, 214}}), skin, 26);
  canvas.Fill(Limb({20, 14}, {{146, 128}, {92, 150}, {64, 200}}), Rgb(0xe8dca8, 0.8f));
  // The box cuts off what is below y 112, the middle of the circle, and leaves its upper half.
  Shape dome = Both(Ellipse({226, 112}, {142, 142}), Box({60, 112, 340, 200}));
  Flesh(canvas, dome, shell, 44);
  std::vector<Shape> lines;
  const Vec2 hexagon[] = {{188, 190}, {262, 190}, {290, 154}, {262, 124}, {188, 124}, {160, 154}};
  for (int i = 0; i < 6; ++i) {
    lines.push_back(Limb({4, 4}, {hexagon[i], hexagon[(i + 1) % 6]}));
    Vec2 way = hexagon[i] - Vec2{225, 156};
    // A spoke goes on from the corner, away from {225, 156}, by 1.3 times its distance: {290, 154}
    // leads to {374.5, 151.4}, beyond the dome, which cuts it.
    lines.push_back(Limb({4, 4}, {hexagon[i], hexagon[i] + way * 1.3f}));
  }
  canvas.Fill(Both(Joined(lines), Grown(dome, -1)), Rgb(gold));
  canvas.Fill(Polygon({{196, 182}, {254, 182}, {276, 154}, {256, 132}, {194, 132}, {174, 154}}),
              Rgb(0x58a098, 0.7f), Rgb(0x3c7c7c, 0.7f));
  // The shell's edge covers the straight cut of the dome; the near legs come after it and lie in
  // front.
  Flesh(canvas, Limb({26, 26}, {{90, 114}, {150, 102}, {226, 98}, {302, 102}, {362, 114}}), gold, 12);
  leg({{286, 104}, {268, 66}, {258, 36}}, skin);
  leg({{140, 110}, {116, 72}, {104, 36}}, skin);
  Strands(canvas,
          {{{98, 232}, {126, 250}, {152, 246}},
           {{94, 246}, {118, 272}, {146, 278}},
           {{100, 218}, {130, 224}, {152, 214}}},
          gold, 15);
  Flesh(canvas, Limb({12, 3}, {{84, 254}, {102, 284}, {130, 300}}), gold, 6);
  Shape head = Polygon(Smooth({{114, 232},
                               {108, 256},
                               {84, 264},
                               {56, 254},
                               {30, 246},
                               {16, 230},
                               {24, 216},
                               {54, 212},
                               {88, 208},
                               {114, 232}}));
  Flesh(canvas, head, skin, 24);
  Line(canvas, {{20, 226}, {46, 220}, {74, 226}}, 0x1c3828, {3, 2});
  canvas.Fill(Polygon({{38, 223}, {42, 212}, {46, 223}}), Rgb(0xfffaf0));
  canvas.Fill(Ellipse({26, 238}, {3, 2.4f}), Rgb(0x1c3828));
  canvas.Fill(Ellipse({68, 240}, {11, 8}), Rgb(0x142418));
  canvas.Fill(Ellipse({67, 239.5f}, {9, 6.2f}), Rgb(0xfff2a0), Rgb(0xf8b030));
  canvas.Fill(Ellipse({64, 239.5f}, {2.6f, 5.6f}), Rgb(0x180808));
  Line(canvas, {{52, 250}, {70, 252}, {88, 246}}, 0x1c3828, {6, 3});
  // The snake winds over the shell and looks back at it.
  const Points coil = {{340, 226}, {290, 250}, {222, 232}, {166, 240}, {156, 286},
                       {204, 312}, {262, 304}, {300, 330}, {286, 366}};
  Shape serpent = Limb({30, 22}, coil);
  Flesh(canvas, serpent, snake, 14);
  std::vector<Shape> bands;
  for (const Place& place : Along(coil, 17, 8)) {
    // The snake is 30 to 22 wide, so 14 reaches close to its edge or past it, and the cut makes
    // the bands end there.
    float half = 14;
    bands.push_back(Limb({6, 3}, {place.at + place.up * half, place.at + place.up * 2}));
  }
  canvas.Fill(Both(Joined(bands), Grown(serpent, -0.5f)), Rgb(0xf8c870));
  Shape jaw = Polygon(Smooth(
      {{306, 352}, {306, 380}, {280, 390}, {252, 380}, {232, 366}, {238, 354}, {268, 350}, {306, 352}}));
  canvas.Fill(Limb({3, 2}, {{238, 360}, {218, 356}, {204, 364}}), Rgb(0xe83c3c));
  canvas.Fill(Limb({3, 2}, {{218, 356}, {206, 346}}), Rgb(0xe83c3c));
  Flesh(canvas, jaw, snake, 14);
  Line(canvas, {{238, 360}, {262, 362}, {282, 358}}, 0x401018, {2.4f, 2});
  canvas.Fill(Ellipse({270, 376}, {8, 6}), Rgb(0x280810));
  canvas.Fill(Ellipse({270, 376}, {6.4f, 4.6f}), Rgb(0xfff2a0), Rgb(0xf8c030));
  canvas.Fill(Ellipse({268, 376}, {1.9f, 4.2f}), Rgb(0x180808));
}

// Who it is, and where its face is: from the lower left corner, so large.
struct WarSoul {
  void (*paint)(Canvas& canvas);
  // In units of the canvas; the square has to stay within 400 by 400. The dragon's, from {8, 172}
  // with 228, ends just at the upper edge.
  Vec2 face;
  float size;
};
// The order gives the files their numbers, from 1 for the dragon to 6 for the lion, so a new one
// put before others would rename them.
constexpr WarSoul souls[] = {{PaintGreatDragon, {8, 172}, 228}, {PaintGreatPhoenix, {58, 130}, 270},
                             {PaintGreatQilin, {8, 178}, 222},  {PaintGreatTiger, {34, 168}, 208},
                             {PaintGreatTurtle, {6, 100}, 296}, {PaintGreatLion, {30, 146}, 216}};

}  // namespace

std::vector<std::pair<Text, Ref<Picture>>> PaintWarSouls() {
  constexpr int icon = 128;
  std::vector<std::pair<Text, Ref<Picture>>> pictures;
  for (const WarSoul& soul : souls) {
    Canvas canvas({400, 400}, 2);
    soul.paint(canvas);
    Ref<Picture> whole = canvas.GetPicture();
    // The 2 is the one given to the canvas, two pixels to a unit, and has to change with it.
    auto pixel = [](float units) { return static_cast<int>(units * 2); };
    // Two pictures are added for each soul, so sizes 0, 2 and 4 give 1, 2 and 3.
    std::size_t number = pictures.size() / 2 + 1;
    pictures.emplace_back(Str("SoulSys/avatar_boss_", number), whole->Scaled(400, 400));
    // For the dragon, 456 by 456 pixels from {16, 344}, scaled to 128 by 128. It is cut from the
    // picture with 800 pixels a side, not from the one scaled to 400, so the icon keeps more
    // detail.
    auto face = whole->Cut(pixel(soul.face.x), pixel(soul.face.y), pixel(soul.size), pixel(soul.size));
    Ref<Picture> small = face->Scaled(icon, icon);
    RoundCorners(*small);
    pictures.emplace_back(Str("SoulSys/avatar_", number), small);
  }
  return pictures;
}
