// Beasts, plants, and what comes from the sky.
#include "engine/draw/Ink.h"
#include "engine/draw/Limbs.h"
#include "engine/draw/Things.h"

using namespace Shapes;

namespace {

enum class Ears { Round, Pointed, Long, Low };

// The ear is described once, by its distance from the middle line at x 32; side is -1 or 1 and
// mirrors it. A round ear's centre lies at x 14 or 50. y grows upwards.
Shape EarOf(Ears ears, float side) {
  auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
  switch (ears) {
    case Ears::Round:
      return Circle(at(18, 48), 9);
    case Ears::Pointed:
      return Polygon({at(6, 44), at(20, 62), at(26, 34)});
    case Ears::Long:
      return Ellipse(at(10, 48), {6, 13});
    case Ears::Low:
      return Ellipse(at(22, 38), {7, 5});
  }
  // Reached only with a value that is none of the four.
  return {};
}

// One face for all of them. What marks the fur lies below the eyes.
struct Fur {
  // The painters below fill these in by position, so the order of the fields matters. Without
  // marks, the colour in mark is not read.
  Ears ears;
  int color, ear, muzzle;
  Shape marks = nullptr;
  int mark = kInk;
};

// Painted from back to front: the head covers the roots of the ears, and muzzle, eyes, nose and
// mouth lie over the marks.
void PaintFace(Canvas& canvas, const Fur& fur) {
  for (float side : {-1.f, 1.f}) {
    Shape ear = EarOf(fur.ears, side);
    Solid(canvas, ear, fur.color);
    // The same outline drawn in by 3.5, so a round ear of radius 9 gets an inside of 5.5.
    canvas.Fill(Grown(ear, -3.5f), Rgb(fur.ear));
  }
  Shape head = Ellipse({32, 26}, {26, 21});
  Solid(canvas, head, fur.color);
  // Cut to the head, so callers may give marks that reach beyond it.
  if (fur.marks) canvas.Fill(Both(fur.marks, head), Rgb(fur.mark));
  canvas.Fill(Ellipse({32, 17}, {14, 9.5f}), Rgb(fur.muzzle));
  for (float x : {20.f, 44.f}) {
    canvas.Fill(Circle({x, 30}, 4), Rgb(kInk));
    canvas.Fill(Circle({x + 1.2f, 31.5f}, 1.3f), {1, 1, 1, 1});
  }
  canvas.Fill(Ellipse({32, 22}, {4.5f, 3}), Rgb(kInk));
  // The mouth is the lower halves of two rings: the box ends at the height of their centres, 16.5.
  // The centres are 7.2 apart, twice the radius, so the arcs meet under the nose at x 32.
  for (float x : {28.4f, 35.6f})
    canvas.Fill(Both(Edge(Circle({x, 16.5f}, 3.6f), 1.8f), Box({x - 5, 10, 10, 6.5f})), Rgb(kInk));
}

// The crests of waves: arcs side by side.
void PaintWave(Canvas& canvas, float y, int color) {
  // Circles of radius 10 stand 20 apart, so the crests touch and span x 2 to 62, as wide as the
  // box beneath.
  Shape wave = Box({2, 0, 60, y});
  for (float x : {12.f, 32.f, 52.f}) wave = Either(wave, Circle({x, y}, 10));
  // The second box trims the foot to y 3, since the wave's own box starts at 0 and low circles
  // reach as deep. Its corners are rounded by 4.
  Solid(canvas, Both(wave, Box({2, 3, 60, 60}, 4)), color);
  // The upper half of a smaller ring, as a line of foam within each crest.
  for (float x : {12.f, 32.f, 52.f})
    canvas.Fill(Both(Edge(Circle({x, y}, 6), 2), Box({x - 8, y, 16, 9})), Rgb(0xe8f8fc));
}

}  // namespace

// The name "white" changes the fur alone; ears, muzzle and stripes keep their colours.
void PaintTiger(Canvas& canvas, const LookName& name) {
  Shape stripes = nullptr;
  for (float side : {-1.f, 1.f}) {
    for (float y : {20.f, 28.f}) {
      // Each stripe starts 28 from the middle, outside the head's 26, and slants down inwards.
      // PaintFace trims the outer end, so that it runs right to the edge of the head.
      Shape stripe = Stroke({{32 + side * 28, y + 2}, {32 + side * 19, y - 2}}, 3);
      // There is no shape to join with yet at the first stripe, so that one starts the union.
      stripes = stripes ? Either(stripes, stripe) : stripe;
    }
  }
  PaintFace(canvas,
            {Ears::Round, name.Has("white") ? 0xf4f0ea : 0xf0a040, 0xf8d8c8, 0xfffaf0, stripes, 0x4a2810});
  canvas.Write(U'王', {32, 40}, 13, Rgb(0x4a2810), Rgb(0x4a2810), 0.8f);  // as all of them bear it
}

void PaintFox(Canvas& canvas, const LookName&) {
  // Two circles that reach y 28 at the sides, with a box up to y 14 between them. They have the
  // muzzle's colour and so flow into it.
  Shape cheeks = Either(Either(Circle({10, 14}, 14), Circle({54, 14}, 14)), Box({10, 0, 44, 14}));
  PaintFace(canvas, {Ears::Pointed, 0xe87c3c, 0x5a2c1c, 0xfff4e8, cheeks, 0xfff4e8});
}

void PaintWolf(Canvas& canvas, const LookName&) {
  // A wedge pointing down between the eyes. Its upper edge at 48 is above the head's top at 47 and
  // is trimmed; its tip at 28 ends just above the nose.
  Shape brow = Polygon({{24, 48}, {40, 48}, {32, 28}});
  PaintFace(canvas, {Ears::Pointed, 0x8494ac, 0x4c5870, 0xf0f2f4, brow, 0x5c6c84});
}

void PaintRabbit(Canvas& canvas, const LookName&) {
  PaintFace(canvas, {Ears::Long, 0xf6eeea, 0xf0a0ac, 0xffffff});
}

void PaintPanda(Canvas& canvas, const LookName&) {
  Shape patches = Either(Ellipse({19, 28}, {8, 9}), Ellipse({45, 28}, {8, 9}));
  PaintFace(canvas, {Ears::Round, 0xf8f4ec, 0x2c2628, 0xffffff, patches, 0x3c3436});
  // The black eyes would be lost in the dark patches, so white is laid into them once the face is
  // done.
  for (float x : {20.f, 44.f}) canvas.Fill(Circle({x, 30}, 2.4f), {1, 1, 1, 1});
}

void PaintLion(Canvas& canvas, const LookName& name) {
  Shape mane = Circle({32, 31}, 21);
  for (int lock = 0; lock < 10; ++lock) {
    // 0.628 is about a tenth of a full turn, so ten locks close the ring. Their centres lie on the
    // mane's rim and they reach 21 + 7.5 = 28.5 from its middle, which keeps them within x 3.5 to
    // 60.5.
    Vec2 way = {std::cos(lock * 0.628f), std::sin(lock * 0.628f)};
    mane = Either(mane, Circle(Vec2{32, 31} + way * 21, 7.5f));
  }
  Solid(canvas, mane, 0xa8542c);
  // Wrapped as a painter with the usual two arguments, which is what PaintThing calls for. Painted
  // directly, the face would be 52 wide and hide much of the mane.
  auto face = [](Canvas& own, const LookName&) {
    PaintFace(own, {Ears::Round, 0xecb458, 0xa86c38, 0xfff0d0});
  };
  PaintThing(canvas, face, {32, 31}, 44, name);
}

// It steals at night, behind a mask of its own.
void PaintRaccoon(Canvas& canvas, const LookName&) {
  // Wider and flatter than a panda's patches: they reach from x 5 to 29 and from 35 to 59, which
  // leaves fur on the bridge of the nose.
  Shape mask = Either(Ellipse({17, 28}, {12, 7}), Ellipse({47, 28}, {12, 7}));
  PaintFace(canvas, {Ears::Round, 0xa89c90, 0x5c5048, 0xf4ece0, mask, 0x3c3230});
  for (float x : {20.f, 44.f}) canvas.Fill(Circle({x, 30}, 2.4f), {1, 1, 1, 1});
}

void PaintOx(Canvas& canvas, const LookName&) {
  // Horns before the face: their roots at y 42 lie just inside the head, which covers them.
  for (float side : {-1.f, 1.f})
    Solid(canvas, Stroke({{32 + side * 14, 42}, {32 + side * 26, 46}, {32 + side * 27, 58}}, 6), 0xf0e4c8);
  PaintFace(canvas, {Ears::Low, 0x8c5a40, 0xd8a080, 0xecc8a8});
}

// It carries the army's rice over the mountains, on a wheel.
void PaintWoodenOx(Canvas& canvas, const LookName&) {
  // Built from back to front: tail, legs, sacks, neck, body, horn, head and at last the wheel.
  // Moving a step changes what hides what.
  constexpr int plank = 0xd09c5c, beam = 0x9c6838, horn = 0xf4ead0;
  Solid(canvas, Stroke({{9, 34}, {3, 26}, {4, 17}}, 3), beam, 1.6f);
  for (float x : {12.f, 41.f}) Solid(canvas, Box({x - 3, 3, 7, 22}, 1), beam);
  // The sacks reach down to y 37 and the body, painted later, up to 42, so they seem to sit in it.
  for (float x : {17.f, 31.f}) Solid(canvas, Ellipse({x, 45}, {9, 8}), 0xf0e0b8, 1.6f);
  Solid(canvas, Polygon({{36, 24}, {47, 24}, {56, 38}, {46, 46}, {36, 43}}), plank);
  Solid(canvas, Box({6, 21, 38, 21}, 2), plank);
  for (float y : {27.5f, 34.5f}) canvas.Fill(Box({7, y, 36, 1.4f}), Rgb(kInk, 0.6f));
  Solid(canvas, Limb({6, 2}, {{47, 48}, {49, 57}, {58, 61}}), horn, 1.6f);
  Solid(canvas, Polygon({{42, 36}, {42, 51}, {52, 51}, {63, 40}, {62, 32}, {53, 31}}), plank);
  canvas.Fill(Circle({50, 44}, 2.6f), Rgb(kInk));
  canvas.Fill(Circle({59, 36.5f}, 1.4f), Rgb(kInk));
  // Its lowest point is 14 - 11 = 3, where the legs end too, so that wheel and legs stand on the
  // same ground.
  Solid(canvas, Circle({26, 14}, 11), beam);
  canvas.Fill(Circle({26, 14}, 7.5f), Rgb(0x5a3820));
  // Each stroke runs through the hub to both sides, so three of them make six spokes, about 60
  // degrees apart. They are some 8 long and so overlap the rim, which begins at 7.5.
  for (Vec2 spoke : {Vec2{8, 0}, Vec2{4, 7}, Vec2{-4, 7}})
    canvas.Fill(Stroke({Vec2{26, 14} - spoke, Vec2{26, 14} + spoke}, 2.4f), Rgb(plank));
  canvas.Fill(Circle({26, 14}, 3), Rgb(horn));
}

// It comes when a good king rules.
void PaintQilin(Canvas& canvas, const LookName&) {
  // The mane lies behind the face, but the horn comes after it, as its foot at y 40 stands on the
  // brow.
  Solid(canvas, Either(Either(Circle({14, 40}, 12), Circle({50, 40}, 12)), Circle({32, 44}, 14)), 0xd85838);
  PaintFace(canvas, {Ears::Low, 0x58b0a0, 0xf0d080, 0xf8ecc0});
  Solid(canvas, Polygon({{27, 40}, {32, 62}, {37, 40}}), 0xf4cc60);
}

// From the side: only there one sees its long jaws.
void PaintDragon(Canvas& canvas, const LookName&) {
  // Mane, horns and beard come first, then the lower jaw, the open mouth and its teeth, and over
  // them the upper head. Eye, brow and whisker lie on top.
  constexpr int jade = 0x3ca084, gold = 0xf0bc4c, fire = 0xe0583c;
  for (const Points& strand : {Points{{40, 40}, {52, 46}, {61, 42}}, Points{{42, 34}, {54, 33}, {62, 26}},
                               Points{{42, 28}, {52, 22}, {58, 12}}, Points{{38, 24}, {44, 14}, {44, 4}}})
    Solid(canvas, Limb({13, 2}, strand), fire, 1.6f);
  for (const Points& horn : {Points{{34, 44}, {42, 54}, {56, 58}}, Points{{27, 44}, {30, 55}, {40, 62}}})
    Solid(canvas, Limb({6, 2}, horn), gold, 1.6f);
  Solid(canvas, Limb({6, 2}, {{26, 18}, {20, 10}, {24, 3}}), gold, 1.6f);
  // The first point is given again as the last, so that the smoothed outline returns to where it
  // began. The upper head does the same.
  Solid(canvas, Polygon(Smooth({{42, 22}, {28, 13}, {12, 14}, {6, 20}, {22, 24}, {42, 22}})), jade);
  canvas.Fill(Polygon({{12, 20}, {38, 22}, {40, 30}, {10, 26}}), Rgb(0x8c1c28));
  // The teeth hang from y 27 down to 19. The head is painted after them and its lower edge runs
  // close to their roots.
  for (float x : {11.f, 18.f, 25.f})
    canvas.Fill(Polygon({{x, 27}, {x + 2.5f, 19}, {x + 5, 27}}), Rgb(0xfffaf0));
  Solid(canvas,
        Polygon(Smooth({{46, 26},
                        {46, 38},
                        {36, 46},
                        {25, 42},
                        {18, 36},
                        {7, 37},
                        {3, 31},
                        {8, 26},
                        {26, 27},
                        {36, 22},
                        {46, 26}})),
        jade);
  canvas.Fill(Circle({8, 33}, 1.4f), Rgb(kInk));
  canvas.Fill(Ellipse({28, 36}, {4.6f, 3.4f}), Rgb(0xffe88c));
  canvas.Fill(Ellipse({27, 36}, {1.4f, 3}), Rgb(kInk));
  canvas.Fill(Limb({3.4f, 2}, {{19, 38}, {28, 42}, {38, 41}}), Rgb(0x1c5c44));
  canvas.Fill(Limb({2.6f, 1}, {{8, 36}, {2, 44}, {6, 54}}), Rgb(0xf8dc90));
}

void PaintHorse(Canvas& canvas, const LookName&) {
  // The mane is a dark shape behind the neck. At the foot it starts at x 4 and the neck at 12, so
  // a strip of 8 stays visible.
  Solid(canvas, Polygon({{4, 3}, {5, 26}, {14, 46}, {28, 60}, {34, 50}, {22, 3}}), 0x4a2c24);
  Solid(canvas,
        Polygon({{12, 3},
                 {15, 26},
                 {24, 44},
                 {32, 61},
                 {37, 50},
                 {46, 42},
                 {60, 24},
                 {56, 15},
                 {48, 14},
                 {34, 25},
                 {38, 3}}),
        0xb8703c);
  canvas.Fill(Circle({38, 41}, 3), Rgb(kInk));
  canvas.Fill(Circle({54, 22}, 1.8f), Rgb(kInk));
  // The rein starts at {40, 30}, which is just on the noseband: a third of the way up from {38,
  // 25} to {44, 40}. Whoever moves one has to move the other.
  canvas.Fill(Either(Stroke({{44, 40}, {38, 25}}, 3), Stroke({{40, 30}, {20, 34}}, 3)), Rgb(0xd84030));
}

void PaintTurtle(Canvas& canvas, const LookName&) {
  // Legs, tail and head come before the shell, which hides where they join.
  for (float x : {18.f, 42.f}) Solid(canvas, Box({x - 5, 5, 11, 13}, 4), 0x8cb06c);
  Solid(canvas, Polygon({{8, 18}, {3, 11}, {14, 12}}), 0x8cb06c);
  Solid(canvas, Either(Ellipse({53, 28}, {8, 8}), Box({42, 16, 12, 12}, 4)), 0x8cb06c);
  canvas.Fill(Circle({55, 30}, 2), Rgb(kInk));
  // An ellipse centred near the ground, of which the box keeps what is above y 15: a dome up to y
  // 50.
  Shape shell = Both(Ellipse({28, 16}, {25, 34}), Box({0, 15, 64, 40}));
  Solid(canvas, shell, 0x3c7c64);
  canvas.Fill(Both(shell, Edge(Polygon({{20, 20}, {36, 20}, {41, 30}, {35, 40}, {21, 40}, {15, 30}}), 2.2f)),
              Rgb(0xe8d490));
  // The rim covers the straight cut of the shell and is as wide as it, from x 3 to 53.
  Solid(canvas, Box({3, 13, 50, 6}, 3), 0xe0c880, 1.4f);
}

void PaintCrane(Canvas& canvas, const LookName&) {
  // The legs go up to y 20, into the body, whose lowest point is 17. It is painted later and hides
  // their ends.
  for (float x : {26.f, 33.f}) canvas.Fill(Stroke({{x, 20}, {x + 1, 3}}, 2.6f), Rgb(kInk));
  Solid(canvas, Stroke({{38, 30}, {47, 40}, {43, 53}}, 6), 0xf8f6f0);
  // The beak's root at x 46 lies inside the head, so it has to be painted before it.
  Solid(canvas, Polygon({{46, 56}, {62, 50}, {46, 50}}), 0xd8a848, 1.4f);
  Solid(canvas, Circle({44, 53}, 6), 0xf8f6f0);
  // The head's own circle cut off below y 55, so the red crown follows its curve.
  canvas.Fill(Both(Circle({44, 53}, 6), Box({36, 55, 16, 6})), Rgb(0xd83c2c));
  canvas.Fill(Circle({46, 53}, 1.5f), Rgb(kInk));
  Solid(canvas, Polygon({{20, 34}, {2, 24}, {6, 16}, {24, 18}}), 0x34303c);
  Solid(canvas, Ellipse({28, 27}, {17, 10}), 0xf8f6f0);
  canvas.Fill(Stroke({{16, 26}, {32, 24}}, 1.6f), Rgb(0xa8b0bc));
}

// It rises with open wings.
void PaintPhoenix(Canvas& canvas, const LookName&) {
  constexpr int red = 0xd83c34, orange = 0xf08838, gold = 0xf8c850;
  for (const Points& feather : {Points{{32, 22}, {24, 13}, {12, 10}}, Points{{32, 22}, {40, 13}, {52, 10}},
                                Points{{32, 22}, {33, 14}, {32, 7}}}) {
    Solid(canvas, Limb({4, 5}, feather), orange, 1.4f);
    // The ornament sits on the feather's last point, so it moves along when the feather is
    // changed.
    Solid(canvas, Circle(feather.back(), 3.6f), gold, 1.4f);
    canvas.Fill(Circle(feather.back(), 1.6f), Rgb(0x2c7c9c));
  }
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    // From the lowest feather to the highest, one tip for each of the six turns of the loop below.
    // The roots climb by 2 outwards and 3 upwards, from (6, 28) to (16, 43). Orange and red take
    // turns, beginning with orange.
    const Vec2 tips[] = {at(17, 17), at(24, 23), at(29, 31), at(29, 41), at(28, 52), at(21, 60)};
    for (int i = 0; i < 6; ++i)
      Solid(canvas, Limb({8, 3}, {at(6 + i * 2.f, 28 + i * 3.f), tips[i]}), i % 2 ? red : orange, 1.4f);
    // Laid over the roots of the feathers, and itself covered at its inner end by the body.
    Solid(canvas, Limb({7, 4}, {at(4, 27), at(12, 34), at(18, 45)}), gold, 1.4f);
  }
  Solid(canvas, Either(Ellipse({32, 25}, {7, 10}), Limb({10, 7}, {{32, 30}, {34, 40}, {30, 49}})), red, 1.6f);
  for (const Points& crest : {Points{{31, 53}, {37, 59}, {42, 58}}, Points{{29, 54}, {31, 59}, {36, 61}}})
    Solid(canvas, Limb({3, 1.5f}, crest), gold, 1.2f);
  // Beak and crests have their roots inside the head's circle, which follows and hides them.
  Solid(canvas, Polygon({{26, 53}, {17, 46}, {27, 47}}), gold, 1.4f);
  Solid(canvas, Circle({29, 50}, 5), red, 1.6f);
  canvas.Fill(Circle({28, 51}, 1.4f), Rgb(0xfff4b0));
}

void PaintEagle(Canvas& canvas, const LookName&) {
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    Solid(canvas, Polygon({at(2, 40), at(14, 54), at(31, 58), at(28, 44), at(23, 34), at(16, 26), at(4, 22)}),
          0x7c5438);
    // Two lines on each wing. The upper one ends 9 / 4 further out, as the wing is wider there.
    for (float y : {0.f, 9.f})
      canvas.Fill(Stroke({at(12, 34 + y), at(25 + y / 4, 42 + y)}, 1.8f), Rgb(0x4a2c1c));
  }
  // The middle point at y 8, between corners at 4, notches the tail. The body covers its upper
  // end.
  Solid(canvas, Polygon({{25, 22}, {39, 22}, {43, 4}, {32, 8}, {21, 4}}), 0xf0e8dc);
  Solid(canvas, Ellipse({32, 29}, {10, 14}), 0x8c6040);
  Solid(canvas, Circle({32, 46}, 8.5f), 0xf8f4ec);
  for (float x : {28.5f, 35.5f}) canvas.Fill(Circle({x, 47}, 1.7f), Rgb(kInk));
  // Last of all, as it lies on the face; its tip at y 36 hangs a little below the head, which ends
  // at 37.5.
  Solid(canvas, Polygon({{28, 44}, {36, 44}, {32, 36}}), 0xf0b030, 1.2f);
}

void PaintButterfly(Canvas& canvas, const LookName&) {
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    // The lower wing comes first, so that the upper one overlaps it.
    Solid(canvas, Ellipse(at(13, 19), {11, 13}), 0xe878a8);
    Solid(canvas, Either(Ellipse(at(16, 42), {14, 14}), Polygon({at(2, 30), at(14, 56), at(27, 34)})),
          0xa868d8);
    canvas.Fill(Circle(at(17, 43), 5.5f), Rgb(0xf8d870));
    canvas.Fill(Circle(at(13, 17), 4), Rgb(0xfce8f0));
    canvas.Fill(Stroke({at(1, 44), at(7, 60)}, 2), Rgb(kInk));
  }
  // The wings begin 2 from the middle and the body is 3 wide to each side, so it closes the gap
  // between them. It also hides the feet of the feelers.
  Solid(canvas, Box({29, 10, 6, 38}, 3), 0x4a3050, 1.4f);
}

void PaintShrimp(Canvas& canvas, const LookName&) {
  canvas.Fill(Either(Stroke({{14, 44}, {4, 60}}, 1.8f), Stroke({{18, 46}, {24, 62}}, 1.8f)), Rgb(0xc84830));
  for (float x : {18.f, 26.f, 34.f}) canvas.Fill(Stroke({{x, 30}, {x - 4, 18}}, 2), Rgb(0xc84830));
  Solid(canvas, Polygon({{46, 10}, {26, 3}, {24, 13}, {32, 17}}), 0xe86848);
  // The bent body is one stroke 15 thick; the polygon adds the pointed head.
  Shape body = Either(Stroke({{17, 39}, {30, 44}, {44, 40}, {51, 28}, {45, 14}}, 15),
                      Polygon({{4, 34}, {18, 47}, {20, 32}}));
  Solid(canvas, body, 0xf08058);
  // The bands are drawn too long and cut to the body, so they end at its curved edge without exact
  // points.
  for (auto [from, to] : {std::pair{Vec2{30, 36}, Vec2{28, 54}}, std::pair{Vec2{39, 34}, Vec2{46, 52}},
                          std::pair{Vec2{43, 28}, Vec2{60, 32}}, std::pair{Vec2{42, 21}, Vec2{58, 14}}})
    canvas.Fill(Both(body, Stroke({from, to}, 2)), Rgb(0xfce0c8));
  canvas.Fill(Circle({16, 42}, 2.4f), Rgb(kInk));
}

void PaintPuffer(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{52, 32}, {63, 43}, {60, 31}, {63, 20}}), 0xd89838);
  Shape body = Circle({30, 31}, 23);
  // The circle of 29 blunts the spines, which would reach 30. They stand out 6 from the body of
  // 23.
  Shape spines = Star({30, 31}, 30, 14);
  Solid(canvas, Either(body, Both(spines, Circle({30, 31}, 29))), 0xe8b450);
  // Cut to the round body and not to the spines, which keep their colour.
  canvas.Fill(Both(body, Ellipse({30, 12}, {24, 18})), Rgb(0xfff8e8));
  // The eyes lie around x 27, as the mouth does, and not around the body's middle at 30: it looks
  // away from its tail.
  for (float x : {18.f, 36.f}) {
    canvas.Fill(Circle({x, 38}, 5), {1, 1, 1, 1});
    canvas.Fill(Circle({x, 38}, 3), Rgb(kInk));
  }
  Solid(canvas, Ellipse({27, 26}, {5, 3}), 0xe07860, 1.2f);
}

void PaintOctopus(Canvas& canvas, const LookName&) {
  // The arms start above y 20, where the head's box ends, so the head painted over them hides
  // their roots. The inner arms come last and lie over the outer ones.
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    Solid(canvas, Stroke({at(14, 26), at(22, 16), at(26, 20)}, 7), 0xd85c48);
    Solid(canvas, Stroke({at(9, 24), at(14, 9), at(21, 7)}, 7), 0xd85c48);
    Solid(canvas, Stroke({at(3, 24), at(4, 7)}, 7), 0xd85c48);
  }
  Solid(canvas, Either(Circle({32, 42}, 19), Box({17, 20, 30, 22}, 8)), 0xe06c54);
  for (float x : {25.f, 39.f}) {
    canvas.Fill(Circle({x, 36}, 4.6f), {1, 1, 1, 1});
    canvas.Fill(Circle({x, 36}, 2.8f), Rgb(kInk));
  }
  Solid(canvas, Circle({32, 27}, 3.6f), 0xf0a080, 1.2f);
  canvas.Fill(Stroke({{16, 49}, {48, 49}}, 4), Rgb(0xf4ead0));
}

void PaintEgg(Canvas& canvas, const LookName&) {
  // A wide low ellipse and a narrow tall one together: broad below, with a slimmer top that
  // reaches y 60.
  Solid(canvas, Either(Ellipse({32, 26}, {21, 20}), Ellipse({32, 31}, {18, 29})), 0xf8ecd0);
  for (auto [x, y, size] : {std::tuple{23.f, 38.f, 3.5f}, std::tuple{40.f, 44.f, 2.6f},
                            std::tuple{39.f, 24.f, 4.f}, std::tuple{24.f, 18.f, 2.6f}})
    canvas.Fill(Circle({x, y}, size), Rgb(0xc89868));
}

// --- Plants.

void PaintBlossom(Canvas& canvas, const LookName&) {
  // All petals first, and their insides in a second loop: neighbours are about 19 apart but 23
  // across, so a later petal would cover part of an earlier one's markings.
  for (int petal = 0; petal < 5; ++petal) {
    float turn = petal * 1.2566f;
    // A fifth of a full turn for each. With the sine as x and the cosine as y, the first petal
    // points straight up.
    Vec2 way = {std::sin(turn), std::cos(turn)};
    Solid(canvas, Circle(Vec2{32, 31} + way * 16, 11.5f), 0xf4a0b8);
  }
  for (int petal = 0; petal < 5; ++petal) {
    float turn = petal * 1.2566f;
    Vec2 way = {std::sin(turn), std::cos(turn)};
    canvas.Fill(Circle(Vec2{32, 31} + way * 11, 8), Rgb(0xf8b8c8));
    canvas.Fill(Stroke({{32, 31}, Vec2{32, 31} + way * 12}, 1.8f), Rgb(0xc84870));
    canvas.Fill(Circle(Vec2{32, 31} + way * 13, 2), Rgb(0xf8e070));
  }
  Solid(canvas, Circle({32, 31}, 4.5f), 0xf8d850, 1.2f);
}

void PaintWheat(Canvas& canvas, const LookName&) {
  for (auto [x, top] : {std::pair{14.f, 46.f}, std::pair{50.f, 46.f}, std::pair{32.f, 56.f}}) {
    canvas.Fill(Stroke({{32, 4}, {x, top}}, 3), Rgb(0xa87828));
    // down is the unit vector from the tip to the common foot, side is square to it. For the
    // middle ear they are (0, -1) and (1, 0). A tip must not lie on the foot itself, or the length
    // divided by would be zero.
    Vec2 end = {x, top}, stalk = Vec2{32, 4} - end, down = stalk * (1 / std::hypot(stalk.x, stalk.y)),
         side = {-down.y, down.x};
    for (int grain = 0; grain < 4; ++grain) {
      for (float way : {-1.f, 1.f}) {
        Vec2 at = end + down * (grain * 7.f);
        // The grains sit in pairs, 7 apart along the stalk. Each goes from 2 to 5 sideways, and
        // taking away down * 3 lifts its outer end towards the tip.
        Solid(canvas, Stroke({at + side * (way * 2), at + side * (way * 5) - down * 3}, 5), 0xf0c048, 1.4f);
      }
    }
  }
  // The band comes last, as it ties the three stalks together.
  Solid(canvas, Box({22, 14, 20, 6}, 3), kRed, 1.4f);
}

// Ripe, and bursting out of its dry husk.
void PaintCotton(Canvas& canvas, const LookName&) {
  canvas.Fill(Stroke({{32, 24}, {31, 12}, {35, 2}}, 4), Rgb(kInk));
  // Where two circles overlap there is a pointed lens, which serves as the leaf.
  Solid(canvas, Both(Circle({50, -3}, 20), Circle({44, 24}, 20)), 0x6cb04c, 1.6f);
  for (float side : {-1.f, 1.f})
    Solid(canvas, Polygon({{32, 13}, {32 + side * 25, 28}, {32 + side * 12, 32}}), 0x9c7040, 1.6f);
  constexpr Vec2 tufts[] = {{20, 34}, {44, 34}, {22, 47}, {42, 47}, {32, 51}, {32, 36}};
  // The union needs a shape to start from. The loop adds the first tuft once more, which changes
  // nothing.
  Shape boll = Circle(tufts[0], 11);
  for (Vec2 at : tufts) boll = Either(boll, Circle(at, 11));
  Solid(canvas, boll, 0xfaf6ee);
  // The box ends 2 below the ring's centre, so a shallow arc remains as the shadow under a tuft.
  for (auto [x, y] : {std::pair{23.f, 38.f}, std::pair{41.f, 38.f}})
    canvas.Fill(Both(Edge(Circle({x, y}, 9), 1.8f), Box({x - 9, y - 10, 18, 8})), Rgb(0xb8a898));
}

// A flower that cures, between its long leaves.
void PaintHerb(Canvas& canvas, const LookName&) {
  canvas.Fill(Stroke({{32, 4}, {32, 40}}, 4), Rgb(kInk));
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    Solid(canvas, Polygon({at(0, 4), at(12, 8), at(27, 30), at(10, 22)}), 0x3f9c7c, 1.6f);
  }
  for (int petal = 0; petal < 5; ++petal) {
    float turn = petal * 1.2566f;
    // These petals have no markings, so a single loop will do.
    Solid(canvas, Circle(Vec2{32, 43} + Vec2{std::sin(turn), std::cos(turn)} * 9, 7), 0xc878e0, 1.6f);
  }
  Solid(canvas, Circle({32, 43}, 4.5f), 0xf8e070, 1.2f);
}

// Bamboo with the wishes of the seventh evening of the seventh month.
void PaintWishes(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{14, 5}, {20, 34}, {40, 60}}, 5), 0x6ca848, 1.6f);
  // way is the leaf's length and its sign the direction: the first leaf runs from x 18 to 4, the
  // last from 36 to 54.
  for (auto [x, y, way] : {std::tuple{18.f, 26.f, -14.f}, std::tuple{25.f, 42.f, -16.f},
                           std::tuple{34.f, 54.f, -14.f}, std::tuple{36.f, 56.f, 18.f}})
    Solid(canvas, Polygon({{x, y}, {x + way * 0.5f, y + 6}, {x + way, y + 1}, {x + way * 0.5f, y - 1}}),
          0x8cc45c, 1.4f);
  for (auto [x, y, color] : {std::tuple{26.f, 6.f, 0xe86058}, std::tuple{38.f, 14.f, 0xf4cc50},
                             std::tuple{50.f, 22.f, 0x60a8d8}}) {
    // The string begins 2 below the strip's upper edge and is painted before it, so the strip
    // covers its end.
    canvas.Fill(Stroke({{x + 4, y + 20}, {x - 1, y + 32}}, 1.6f), Rgb(kInk));
    Solid(canvas, Box({x, y, 9, 22}, 1), color, 1.6f);
    canvas.Fill(Box({x + 3.5f, y + 4, 2, 13}), Rgb(0xfff6e0));
  }
}

void PaintMushroom(Canvas& canvas, const LookName&) {
  // The stem goes up to y 34 and the cap starts at 27, so no gap shows between them.
  Solid(canvas, Box({23, 4, 18, 30}, 7), 0xf8ecd4);
  Shape cap = Both(Ellipse({32, 28}, {28, 30}), Box({0, 27, 64, 37}));
  Solid(canvas, cap, 0xd84c38);
  for (auto [x, y, size] :
       {std::tuple{20.f, 38.f, 5.f}, std::tuple{35.f, 48.f, 5.5f}, std::tuple{46.f, 35.f, 4.f}})
    canvas.Fill(Circle({x, y}, size), Rgb(0xfff4e4));
}

void PaintLog(Canvas& canvas, const LookName&) {
  // Two logs below and one on them, which is painted last and lies in front.
  for (auto [x, y] : {std::pair{4.f, 5.f}, std::pair{22.f, 5.f}, std::pair{13.f, 25.f}}) {
    Solid(canvas, Stroke({{x + 10, y + 10}, {x + 28, y + 20}}, 19), 0x8c5a38);
    // The cut face has a radius of 9 and the trunk half its width, 9.5, so a thin rim of bark is
    // left around it.
    Solid(canvas, Circle({x + 10, y + 10}, 9), 0xecc890, 1.6f);
    canvas.Fill(Edge(Circle({x + 10, y + 10}, 4.5f), 1.6f), Rgb(0xa87040));
  }
}

// --- The sky and the earth.

void PaintMountain(Canvas& canvas, const LookName& name) {
  // The name "volcano" swaps everything: the shape of the peak, its colours, and what is behind
  // it, which is fire instead of a second mountain.
  bool burns = name.Has("volcano");
  if (burns) {
    // Painted before the peak, whose top at y 48 hides the foot of the lowest ball, which reaches
    // down to 45.
    for (auto [x, y, size] :
         {std::tuple{26.f, 55.f, 5.f}, std::tuple{38.f, 57.f, 4.f}, std::tuple{32.f, 51.f, 6.f}})
      Solid(canvas, Circle({x, y}, size), 0xf08030, 1.4f);
  } else {
    Solid(canvas, Polygon({{26, 6}, {45, 44}, {61, 6}}), 0x5c8c88);
  }
  Shape peak = burns ? Polygon({{3, 5}, {24, 48}, {40, 48}, {61, 5}}) : Polygon({{3, 6}, {26, 59}, {49, 6}});
  Solid(canvas, peak, burns ? 0x6c4c48 : 0x4a7c74);
  // Snow or lava is drawn wider than the summit and cut to the peak, so just its jagged lower edge
  // has to be shaped by hand.
  canvas.Fill(
      Both(peak, burns ? Polygon({{20, 50}, {44, 50}, {42, 30}, {36, 36}, {32, 18}, {27, 34}, {21, 28}})
                       : Polygon({{10, 60}, {42, 60}, {37, 34}, {31, 41}, {26, 33}, {20, 41}, {14, 34}})),
      burns ? Rgb(0xf8b040) : Rgb(0xf4f8f8), burns ? Rgb(0xe04c28) : Rgb(0xd8e8ec));
}

void PaintWaves(Canvas& canvas, const LookName&) {
  // From far to near: each wave stands 16 lower and is paler, and covers the foot of the one
  // before.
  PaintWave(canvas, 42, 0x3c78b0);
  PaintWave(canvas, 26, 0x4a94cc);
  PaintWave(canvas, 10, 0x68b4e0);
}

void PaintRain(Canvas& canvas, const LookName&) {
  for (float x : {16.f, 30.f, 44.f}) {
    // The middle drop hangs lower. Comparing floats for equality works here, as x is the very 30
    // from the list.
    float low = x == 30 ? 4.f : 10.f;
    Solid(canvas, Stroke({{x, low}, {x + 4, low + 10}}, 4), 0x60b0e8, 1.4f);
  }
  // The box and both outer circles end at y 25, which gives the cloud a flat underside, above the
  // drops.
  Solid(canvas,
        Either(Either(Circle({18, 38}, 13), Circle({46, 37}, 12)),
               Either(Circle({32, 46}, 14), Box({16, 25, 32, 14}))),
        0xc8d4e0);
}

void PaintSnow(Canvas& canvas, const LookName&) {
  Shape flake = Circle({32, 32}, 4);
  for (int arm = 0; arm < 6; ++arm) {
    // A sixth of a full turn for each arm; side is square to it.
    Vec2 way = {std::sin(arm * 1.0472f), std::cos(arm * 1.0472f)}, side = {-way.y, way.x};
    Vec2 fork = Vec2{32, 32} + way * 17;
    flake = Either(flake, Stroke({{32, 32}, Vec2{32, 32} + way * 27}, 4.6f));
    // The twigs leave the arm at 17 and end 7 further out and 7 aside. For the first arm, which
    // points up, that is from (32, 49) to (25, 56) and (39, 56).
    flake = Either(flake, Stroke({fork + way * 7 + side * 7, fork, fork + way * 7 - side * 7}, 4));
  }
  // Painted once as a single shape, so the places where arms and twigs cross don't show.
  Solid(canvas, flake, 0xb8e8fc);
}

void PaintMeteor(Canvas& canvas, const LookName&) {
  // The flames stream to the upper right, and the rock, painted over their lower end, falls to the
  // lower left.
  Solid(canvas, Polygon({{8, 22}, {36, 62}, {36, 48}, {56, 60}, {46, 44}, {62, 40}, {26, 6}}), 0xe0583c);
  canvas.Fill(Polygon({{12, 24}, {34, 50}, {36, 40}, {48, 48}, {42, 36}, {50, 34}, {26, 10}}), Rgb(0xf8c048));
  Solid(canvas, Circle({19, 18}, 14), 0x8c6454);
  for (auto [x, y, size] : {std::tuple{14.f, 21.f, 3.5f}, std::tuple{24.f, 14.f, 3.f}})
    canvas.Fill(Circle({x, y}, size), Rgb(0x4c342c));
}

void PaintBigStar(Canvas& canvas, const LookName&) {
  Solid(canvas, Star({32, 30}, 30), 0xf8c838);
  // A smaller star around the same centre makes the middle glow.
  canvas.Fill(Star({32, 30}, 17), Rgb(0xfff0a0));
}
