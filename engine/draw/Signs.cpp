/*
 * Paints small pictorial signs, one function for each, from fixed coordinates in a square of about
 * 64 units whose y grows upwards. Shapes are first joined, cut or shrunk with Either, Both,
 * Without and Grown, then laid on the canvas. The functions share no state, but the order inside
 * each one matters, since later shapes cover earlier ones. Only water, lock and charm look at the
 * name, to choose between two variants.
 */
#include "engine/draw/Ink.h"
#include "engine/draw/Things.h"

using namespace Shapes;

// --- What one has.

void PaintGem(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{14, 56}, {50, 56}, {62, 39}, {32, 4}, {2, 39}}), 0x48a8dc);
  // The facets share their corners with each other and with the body, such as {22, 39} and {32,
  // 4}, so a corner that moves has to move in each of them. What they leave open keeps the body's
  // colour.
  canvas.Fill(Polygon({{14, 56}, {32, 56}, {22, 39}}), Rgb(0xe0f8ff));
  canvas.Fill(Polygon({{22, 39}, {42, 39}, {32, 4}}), Rgb(0xb0e8fc), Rgb(0x70c8f0));
  canvas.Fill(Polygon({{50, 56}, {62, 39}, {42, 39}}), Rgb(0x2478b0));
}

void PaintFlash(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{38, 62}, {9, 27}, {28, 27}, {21, 2}, {55, 39}, {35, 39}}), 0xf8c030);
}

void PaintScroll(Canvas& canvas, const LookName&) {
  Solid(canvas, Box({12, 8, 40, 48}), 0xf4e4bc);
  for (float y : {40.f, 32.f, 24.f}) canvas.Fill(Box({19, y, 26, 2.4f}), Rgb(0xa08058));
  canvas.Fill(Box({38, 15, 8, 8}, 1), Rgb(kRed));
  // The rods come last to cover the ends of the sheet: it goes from 8 to 56, they take 5 to 14 and
  // 50 to 59.
  for (float y : {50.f, 5.f}) Solid(canvas, Box({5, y, 54, 9}, 4), 0xd8a860);
}

void PaintBowl(Canvas& canvas, const LookName&) {
  Solid(canvas, Ellipse({32, 36}, {24, 16}), 0xfcf8ee);
  for (Vec2 from : {Vec2{30, 44}, Vec2{37, 44}})
    Solid(canvas, Stroke({from, from + Vec2{18, 17}}, 3), kWood, 1.2f);
  // The lower half of a circle, from 9 to 36. It hides the ellipse's lower part, so that only a
  // heap above the rim is seen.
  Shape bowl = Both(Circle({32, 36}, 27), Box({0, 0, 64, 36}));
  Solid(canvas, bowl, kRed);
  // Cut with the bowl, so that the stripe ends at its curved sides.
  canvas.Fill(Both(bowl, Box({0, 27, 64, 3})), Rgb(0xf4cc80));
}

void PaintWine(Canvas& canvas, const LookName&) {
  constexpr int clay = 0x8c5a44;
  Solid(canvas, Either(Ellipse({32, 24}, {22, 20}), Box({22, 38, 20, 14}, 3)), clay);
  Solid(canvas, Ellipse({32, 54}, {14, 6}), kRed);
  Solid(canvas, Polygon({{32, 38}, {46, 24}, {32, 10}, {18, 24}}), kRed, 1.4f);
  canvas.Write(U'酒', {32, 24}, 15, Rgb(0xfff0c8), Rgb(0xf4dc9c));
}

void PaintSeedling(Canvas& canvas, const LookName&) {
  Solid(canvas, Both(Ellipse({32, 8}, {27, 14}), Box({0, 8, 64, 30})), kWood);
  Solid(canvas, Stroke({{32, 18}, {32, 38}}, 5), 0x58a048, 1.6f);
  // Mirrored about x = 32. Each leaf is where two circles overlap: on the right their centres are
  // {34, 58} and {54, 32}, 32.8 apart, which leaves a leaf about 15 thick.
  for (float side : {-1.f, 1.f}) {
    Shape leaf = Both(Circle({32 + side * 2, 58}, 24), Circle({32 + side * 22, 32}, 24));
    Solid(canvas, leaf, 0x6cb04c);
    canvas.Fill(Stroke({{32 + side * 4, 39}, {32 + side * 20, 51}}, 1.6f), Rgb(0xc8e8a0));
  }
}

void PaintBell(Canvas& canvas, const LookName&) {
  // Painted first, so that the rim, which begins at 10, hides its top.
  Solid(canvas, Circle({32, 8}, 6), kRed);
  Solid(canvas, Either(Circle({32, 38}, 18), Polygon({{14, 38}, {50, 38}, {57, 13}, {7, 13}})), kBrass);
  canvas.Fill(Box({15, 24, 34, 2}), Rgb(0x8a6020));
  Solid(canvas, Box({4, 10, 56, 6}, 3), 0xf0cc74);
}

void PaintDie(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{32, 61}, {58, 47}, {58, 18}, {32, 4}, {6, 18}, {6, 47}}), 0xf4ead0);
  canvas.Fill(Polygon({{32, 32}, {56, 45}, {56, 19}, {32, 6}}), Rgb(0xd8c8a4));
  canvas.Fill(Ellipse({32, 46}, {8, 5}), Rgb(0xd84830), Rgb(0xa83020));
  // The first dot names its type because the loop couldn't deduce one from bare braces alone. Two
  // dots lie on the left face, three on the right.
  for (Vec2 dot : {Vec2{13, 36}, {25, 17}, {38, 16}, {44, 26}, {51, 36}}) {
    canvas.Fill(Ellipse(dot, {3, 4}), Rgb(kInk));
  }
}

// Three reels in a case of lacquer.
void PaintReels(Canvas& canvas, const LookName&) {
  Solid(canvas, Box({3, 9, 58, 46}, 8), kRed);
  for (float x : {8.f, 25.f, 42.f}) {
    canvas.Fill(Box({x, 15, 14, 34}, 3), Rgb(0xf4ead0), Rgb(0xc8b48c));
    // The middle of the reel: half of its width of 14, and 15 + 34 / 2 = 32 in height.
    Solid(canvas, Star({x + 7, 32}, 7), 0xf0b840, 1.2f);
  }
}

// --- The elements.

void PaintMoon(Canvas& canvas, const LookName&) {
  // The second circle bites the crescent out of the first; the star then stands in the bite.
  Solid(canvas, Without(Circle({30, 32}, 26), Circle({43, 40}, 21)), 0xf4d878);
  Solid(canvas, Star({47, 43}, 9), 0xfff0b8, 1.2f);
}

void PaintSun(Canvas& canvas, const LookName&) {
  for (int ray = 0; ray < 8; ++ray) {
    // An eighth of a turn for each ray, in radians. Ray 2 points straight up, from {32, 48} to
    // {32, 58}.
    Vec2 way = {std::cos(ray * 0.7854f), std::sin(ray * 0.7854f)};
    Solid(canvas, Stroke({Vec2{32, 32} + way * 16, Vec2{32, 32} + way * 26}, 6), 0xe87830);
  }
  Solid(canvas, Circle({32, 32}, 15), 0xf8c850);
}

void PaintFire(Canvas& canvas, const LookName&) {
  Solid(canvas,
        Either(Circle({32, 23}, 18),
               Polygon({{14, 26}, {17, 46}, {25, 40}, {33, 61}, {41, 43}, {47, 49}, {50, 26}})),
        0xe0502c);
  canvas.Fill(Either(Circle({32, 18}, 10), Polygon({{22, 20}, {32, 42}, {42, 20}})), Rgb(0xfce890),
              Rgb(0xf8b840));
}

void PaintWater(Canvas& canvas, const LookName& name) {
  // The triangle's lower corners are 18.4 from the circle's centre, just at its rim of 18, so both
  // join into one drop.
  Solid(canvas, Either(Circle({32, 24}, 18), Polygon({{15, 31}, {32, 61}, {49, 31}})),
        name.Has("blood bleed") ? 0xd03c38 : 0x4a90c8);
  canvas.Shade(Circle({25, 19}, 2.5f), {1, 1, 1, 0.8f}, 6);
}

void PaintLeaf(Canvas& canvas, const LookName&) {
  // The circles overlap from the lower left to the upper right, which is the way the middle vein
  // runs.
  Solid(canvas, Both(Circle({10, 50}, 46), Circle({52, 12}, 46)), 0x6cb04c);
  Shape veins = Stroke({{9, 9}, {50, 50}}, 2.2f);
  for (float at : {22.f, 32.f, 41.f})
    veins = Either(veins, Stroke({{at - 2, at + 10}, {at, at}, {at + 10, at - 2}}, 1.8f));
  canvas.Fill(veins, Rgb(0xd4f0a8));
}

// --- What a hero can do.

void PaintHeart(Canvas& canvas, const LookName&) {
  // The circles meet at about {32, 48}, where the polygon has its upper corner, so no hole stays
  // between them.
  Solid(canvas,
        Either(Either(Circle({20, 41}, 14), Circle({44, 41}, 14)),
               Polygon({{8, 34}, {32, 6}, {56, 34}, {32, 48}})),
        0xd04040);
  canvas.Shade(Circle({18, 45}, 2.5f), {1, 1, 1, 0.8f}, 6);
}

void PaintShield(Canvas& canvas, const LookName&) {
  Shape shield = Polygon({{9, 57}, {55, 57}, {55, 30}, {45, 14}, {32, 5}, {19, 14}, {9, 30}});
  Solid(canvas, shield, kBrass);
  Shape inside = Grown(shield, -5);
  canvas.Fill(inside, Rgb(0x8cb4e0), Rgb(0x4c78a8));
  // Cut with the inside, so that the cross leaves the brass border free.
  canvas.Fill(Both(inside, Either(Box({29.5f, 0, 5, 64}), Box({0, 34, 64, 5}))), Rgb(0xf8dc90));
}

void PaintFlag(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{16, 58}, {58, 52}, {46, 43}, {56, 32}, {16, 34}}), kRed);
  Solid(canvas, Box({11, 3, 5, 58}, 2), kWood);
  Solid(canvas, Circle({13.5f, 60}, 3), kBrass, 1.2f);
}

void PaintTarget(Canvas& canvas, const LookName&) {
  // From the largest to the smallest, as each disc would hide a smaller one painted before it.
  Solid(canvas, Circle({32, 32}, 27), 0xc84830);
  for (auto [radius, color] :
       {std::pair{19.5f, 0xf8f0dc}, std::pair{12.f, 0xc84830}, std::pair{5.f, 0xf8f0dc}})
    canvas.Fill(Circle({32, 32}, radius), Rgb(color));
}

void PaintFist(Canvas& canvas, const LookName&) {
  constexpr int skin = 0xe8b080;
  Solid(canvas, Box({17, 3, 32, 14}, 2), kRed);
  Solid(canvas, Box({10, 14, 44, 40}, 11), skin);
  for (float x : {21.f, 32.f, 43.f}) canvas.Fill(Box({x - 1, 32, 2, 20}), Rgb(kInk));
  Solid(canvas, Box({9, 20, 32, 12}, 6), skin);
}

void PaintLock(Canvas& canvas, const LookName& name) {
  // Unlocked, the shackle moves 14 to the right and reaches 58, past the body's side at 53, so one
  // leg hangs free. The body is painted afterwards and covers what goes into it.
  Solid(canvas, Edge(Box({name.Has("unlock") ? 34.f : 20.f, 28, 24, 30}, 12), 5), kSteel);
  Solid(canvas, Box({11, 6, 42, 30}, 4), kBrass);
  canvas.Fill(Either(Circle({32, 23}, 4.5f), Box({30, 12, 4, 11}, 1)), Rgb(kInk));
}

void PaintCharm(Canvas& canvas, const LookName& name) {
  Solid(canvas, Box({17, 4, 30, 56}), 0xf2dca0);
  canvas.Write(name.Has("skill") ? U'術' : U'護', {32, 37}, 26, Rgb(kRed), Rgb(kRed));
  for (float y : {10.f, 16.f}) canvas.Fill(Box({23, y, 18, 2.4f}), Rgb(kRed));
}

void PaintEye(Canvas& canvas, const LookName&) {
  // The overlap is 28 high, from 18 to 46, and has its corners at the left and right.
  Solid(canvas, Both(Circle({32, 8}, 38), Circle({32, 56}, 38)), 0xf8f0dc);
  canvas.Fill(Circle({32, 32}, 12), Rgb(0x7a4a2c), Rgb(0x4c2a18));
  canvas.Fill(Circle({32, 32}, 6), Rgb(kInk));
  canvas.Fill(Circle({36, 36}, 3), {1, 1, 1, 1});
}
