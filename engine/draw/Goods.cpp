/*
 * Paints small pictures of goods by hand from simple shapes, with coordinates that lie roughly
 * within a square of 64 units and y growing upwards. Words in the name choose a variant, and for
 * equipment also the pair of colours, which MakeOf looks up. Every painter works from back to
 * front: what is painted later covers what came before, so the order of the calls is part of the
 * picture. Solid gives a part its dark line and shading, while a bare Fill adds flat details on
 * top. Nothing is kept between calls.
 */
#include "engine/draw/Ink.h"
#include "engine/draw/Things.h"

using namespace Shapes;

namespace {

// What equipment is made of, from the poorest on; without such a word it is of steel.
struct Make {
  // Compared from the first row on, so the order of the table decides which word wins.
  const char* words;
  int color, trim;
};
// The reference points into a static table, so it stays valid after the call.
const Make& MakeOf(const LookName& name) {
  static constexpr Make makes[] = {{"hemp shoe", 0xc8a878, 0x8c7050},
                                   {"bronze", 0xb87c3c, 0x6c8c6c},
                                   {"darkiron", 0x54507c, 0xd0584c},
                                   {"iron", 0x6c7680, 0xa08868},
                                   {"spiritsteel", 0x68c8d4, 0xf0f4e0},
                                   {"scarlet", 0xc84838, 0xf0c050},
                                   {"dragon jade", 0x3c9c74, 0xf0c860},
                                   {"demon", 0x5c3c74, 0xe05c40},
                                   {"", kSteel, kBrass}};
  // The first row that fits wins: a name with both darkiron and iron gets 0x54507c, as that row
  // stands earlier. The search has no count to stop it, so it relies on a last row whose word is
  // empty, which ends it for every name. New rows belong before that one.
  const Make* make = makes;
  while (*make->words && !name.Has(make->words)) ++make;
  return *make;
}

}  // namespace

// Two straight blades, crossed.
void PaintSwords(Canvas& canvas, const LookName& name) {
  auto [words, color, trim] = MakeOf(name);
  // One sword is painted twice, mirrored about x = 32. The blade's corner at(24, 51) lands on x =
  // 8 for side -1 and on x = 56 for side 1, and the second sword lies over the first.
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    Solid(canvas, Stroke({at(-25, 7), at(-15, 17)}, 5), kRed, 1.8f);
    Solid(canvas, Polygon({at(-14, 21.5f), at(-9.5f, 17), at(24, 51), at(27, 61), at(17.5f, 56)}), color,
          1.8f);
    // Shares three corners with the blade, so the shine covers one side of it and ends at the same
    // point. It is a plain Fill, as a dark line here would split the blade.
    canvas.Fill(Polygon({at(-14, 21.5f), at(-12, 19.2f), at(27, 61), at(17.5f, 56)}), {1, 1, 1, 0.45f});
    // The guard comes after grip and blade and hides the place where they meet.
    Solid(canvas, Stroke({at(-19, 23), at(-9, 13)}, 5), trim, 1.8f);
    Solid(canvas, Circle(at(-26, 6), 3.4f), trim, 1.6f);
  }
}

// A cloth tied round the head, with both ends of its knot.
static void PaintHeadcloth(Canvas& canvas) {
  constexpr int cloth = 0xc8a878, knot = 0x9c7c50;
  Solid(canvas, Polygon({{44, 24}, {52, 22}, {61, 6}, {51, 3}}), knot);
  Solid(canvas, Polygon({{42, 24}, {49, 22}, {47, 2}, {37, 5}}), knot);
  // The box keeps what lies above y = 24, which makes a cap of the ellipse. The knot's two ends
  // are already painted, so the cap covers their roots.
  Solid(canvas, Both(Ellipse({31, 25}, {24, 30}), Box({0, 24, 64, 40})), cloth);
  // The folds draw together towards the top: one that starts at x = 20 ends at 31 - 11 * 0.4 =
  // 26.6, the middle one stays at 31.
  for (float x : {20.f, 31.f, 42.f})
    canvas.Fill(Stroke({{x, 34}, {31 + (x - 31) * 0.4f, 48}}, 1.8f), Rgb(knot));
  Solid(canvas, Box({5, 20, 52, 10}, 4), knot);
  Solid(canvas, Circle({47, 25}, 5.5f), cloth);
}

void PaintHelmet(Canvas& canvas, const LookName& name) {
  // Asked before MakeOf, because a headcloth has a shape and colours of its own.
  if (name.Has("hemp")) return PaintHeadcloth(canvas);
  auto [words, color, trim] = MakeOf(name);
  // The plume begins at y = 48 and the dome, painted later, reaches up to 51, so the plume seems
  // to grow out of it.
  Solid(canvas, Box({29, 48, 6, 13}, 3), kRed);
  for (float side : {-1.f, 1.f}) {
    float x = 32 + side * 10;
    // The neck guards flare outwards on both sides, to x = 3 and x = 61.
    Solid(canvas, Polygon({{x, 28}, {x + side * 12, 28}, {x + side * 19, 10}, {x + side * 8, 6}}), color);
  }
  Solid(canvas, Both(Ellipse({32, 26}, {23, 25}), Box({0, 30, 64, 34})), color);
  // Lies from y = 24 to 32 and so hides both the flat cut of the dome at 30 and the upper edges of
  // the neck guards at 28.
  Solid(canvas, Box({6, 24, 52, 8}, 4), trim);
  canvas.Fill(Circle({32, 40}, 4.5f), Rgb(kRed));
}

void PaintArmour(Canvas& canvas, const LookName& name) {
  auto [words, color, trim] = MakeOf(name);
  // The shoulders come first, so that the breastplate covers their inner halves.
  for (float x : {13.f, 51.f}) Solid(canvas, Ellipse({x, 46}, {9, 10}), trim);
  Solid(canvas, Polygon({{14, 6}, {50, 6}, {46, 24}, {18, 24}}), color);
  Solid(canvas, Polygon({{17, 28}, {47, 28}, {45, 58}, {38, 58}, {32, 51}, {26, 58}, {19, 58}}), color);
  // Two seams for the breastplate and two for the skirt. They run from x = 19 to 45, which is
  // inside both parts at these heights.
  for (float y : {36.f, 44.f, 12.f, 18.f}) canvas.Fill(Box({19, y, 26, 1.8f}), {0.1f, 0.08f, 0.1f, 0.4f});
  // The skirt ends at y = 24 and the breastplate begins at 28. The belt, from 23 to 30, closes
  // that gap and must come after both.
  Solid(canvas, Box({15, 23, 34, 7}, 2), kRed);
}

void PaintBoot(Canvas& canvas, const LookName& name) {
  auto [words, color, trim] = MakeOf(name);
  // Leg and foot are joined into one shape before they are painted, so the dark line runs round
  // the whole boot and not between the two. The box cuts the foot flat at y = 12, and the sole,
  // which reaches up to 13, covers the cut.
  Solid(canvas, Either(Box({20, 14, 20, 44}, 3), Both(Ellipse({36, 14}, {24, 15}), Box({20, 12, 44, 20}))),
        color);
  Solid(canvas, Box({18, 6, 44, 7}, 3), 0xf0e8d4);
  Solid(canvas, Box({18, 50, 24, 8}, 2), trim);
  canvas.Fill(Edge(Circle({30, 34}, 5), 1.8f), Rgb(trim));
}

void PaintBelt(Canvas& canvas, const LookName& name) {
  auto [words, color, trim] = MakeOf(name);
  // The ends of the sash start at y = 28, behind the belt, which begins at 25 and is painted over
  // them.
  for (float x : {22.f, 36.f}) Solid(canvas, Polygon({{x, 28}, {x + 7, 28}, {x + 9, 5}, {x - 1, 8}}), kRed);
  Solid(canvas, Box({3, 25, 58, 17}, 4), color);
  // The studs leave out the middle, where the buckle will lie from x = 22 to 42.
  for (float x : {10.f, 17.f, 47.f, 54.f}) canvas.Fill(Circle({x, 33.5f}, 2.4f), Rgb(trim));
  // Stands out four units above and below the belt.
  Solid(canvas, Box({22, 21, 20, 25}, 5), trim);
  canvas.Fill(Edge(Box({26, 25, 12, 17}, 3), 1.8f), Rgb(kInk, 0.6f));
}

// What is left of a disc that broke: still on its cord, with rough edges.
static void PaintBrokenDisc(Canvas& canvas, int color, int trim) {
  // The outline named rest is everything above a jagged line that rises from left to right. It
  // reaches far beyond the disc on the other sides, so the lower right is broken off and the
  // remaining rim stays round.
  constexpr Vec2 centre = {36, 25};
  Shape rest = Polygon({{-20, 4},
                        {6, 13},
                        {13, 9},
                        {19, 17},
                        {27, 15},
                        {31, 25},
                        {42, 24},
                        {46, 32},
                        {53, 33},
                        {52, 41},
                        {70, 48},
                        {70, 90},
                        {-20, 90}});
  // The hole is cut out before the break, so the dark line of the piece follows the rim, the hole
  // and the jagged edge alike.
  Shape disc = Without(Circle(centre, 25), Circle(centre, 7)), piece = Both(disc, rest);
  Solid(canvas, Edge(Ellipse({29, 54}, {9, 7}), 3), kRed, 1.4f);
  Solid(canvas, piece, color);
  // Only the break gets this light strip. The outline of the break is moved inwards by 3 and the
  // disc is not, so what lies between the two is about 3 wide along the jagged edge and nothing
  // along the rim.
  canvas.Fill(Both(piece, Without(disc, Grown(rest, -3))), Lighter(Rgb(color), 0.7f));
  // Kept two units inside the piece, so that the ring stops short of the break.
  canvas.Fill(Both(Grown(piece, -2), Edge(Circle(centre, 16), 2)), Rgb(trim));
}

// A disc with a hole on a cord.
void PaintPendant(Canvas& canvas, const LookName& name) {
  auto [words, color, trim] = MakeOf(name);
  // A fragment keeps the colours of its material, so this comes after MakeOf.
  if (name.Has("piece")) return PaintBrokenDisc(canvas, color, trim);
  Solid(canvas, Edge(Ellipse({32, 55}, {10, 5.5f}), 2.4f), kRed, 1);
  for (float x : {25.f, 32.f, 39.f}) Solid(canvas, Stroke({{32, 16}, {x, 4}}, 3.4f), kRed, 1.4f);
  Solid(canvas, Circle({32, 18}, 4), trim, 1.6f);
  // The hole is shrunk from radius 5 to 3 for the ink, and the rim widened from 16 to 18. That
  // leaves a line two units wide both outside the disc and within the hole. Solid would draw the
  // same line, but shades with 0.3 and 0.78 where the stone has 0.4 and 0.85.
  Shape hole = Circle({32, 37}, 5);
  canvas.Fill(Without(Circle({32, 37}, 18), Grown(hole, -2)), Rgb(kInk));
  canvas.Fill(Without(Circle({32, 37}, 16), hole), Lighter(Rgb(color), 0.4f), Toned(Rgb(color), 0.85f));
  canvas.Fill(Edge(Circle({32, 37}, 11), 1.6f), Rgb(trim));
}

void PaintThread(Canvas& canvas, const LookName& name) {
  // A fragment is a scrap of cloth with two flowers, at (24, 26.4) and (38, 34.8), and has nothing
  // of the spool.
  if (name.Has("piece")) {
    Solid(canvas, Polygon({{8, 14}, {40, 6}, {58, 26}, {50, 54}, {22, 58}, {16, 40}}), 0xe8c8d8);
    for (float x : {24.f, 38.f}) canvas.Fill(Star({x, x * 0.6f + 12}, 6, 5), Rgb(0xc86888));
    return;
  }
  Solid(canvas, Box({16, 14, 32, 36}, 4), name.Has("silk") ? 0xf0dca8 : 0x4c84c8);
  constexpr int colors[] = {0xd84c40, 0xf0a040, 0xf0e060, 0x60b868, 0x4c90d8, 0x6060c0, 0xa858b8};
  // Seven turns, one for each entry of colors; the two numbers must change together. They begin at
  // y = 15 and the last ends at 15 + 30 + 3 = 48, inside the spool's 14 to 50.
  for (int i = 0; i < 7; ++i) {
    Rect turn = {16, 15 + i * 5.f, 32, 3};
    // Without the word seven the turns are only a faint shine on the thread's own colour.
    canvas.Fill(Box(turn), name.Has("seven") ? Rgb(colors[i]) : Color{1, 1, 1, 0.25f});
  }
  // Both ends of the spool are painted last, over the edges of the thread.
  for (float y : {5.f, 49.f}) Solid(canvas, Box({11, y, 42, 9}, 3), kWood);
}

void PaintNeedle(Canvas& canvas, const LookName& name) {
  bool isBroken = name.Has("piece");
  // The thread comes first, so that it seems to run behind the needle.
  canvas.Fill(Stroke({{48, 50}, {40, 58}, {24, 54}, {12, 58}, {6, 48}}, 3), Rgb(kRed));
  if (isBroken) {
    // Two parts with a gap between them; the second has no eye.
    Solid(canvas, Polygon({{8, 6}, {34, 24}, {29, 29}}), kSteel);
    return Solid(canvas, Stroke({{36, 38}, {52, 54}}, 5), kSteel);
  }
  Solid(canvas, Polygon({{6, 6}, {53, 49}, {49, 53}}), kSteel);
  // The eye has a radius of 2 and the dark line is 2 wide, so the line fills it and it shows as a
  // dark dot.
  Solid(canvas, Without(Ellipse({51, 52}, {6, 6}), Circle({51, 52}, 2)), kSteel);
}

// A heap on a folded paper; dyes come in three.
void PaintPowder(Canvas& canvas, const LookName& name) {
  Solid(canvas, Polygon({{3, 22}, {32, 6}, {61, 22}, {32, 38}}), 0xf4ead0);
  // A heap is as high above y as it is wide to each side, with a blunt top 6 wide. One of size 22
  // at (32, 20) spans x = 10 to 54 and peaks at y = 42.
  auto heap = [&](float x, float y, float size, int color) {
    Solid(canvas, Polygon({{x - size, y}, {x - 3, y + size}, {x + 3, y + size}, {x + size, y}, {x, y - 4}}),
          color);
  };
  if (!name.Has("dye")) {
    heap(32, 20, 22, 0xa078d8);
    for (Vec2 at : {Vec2{18, 50}, Vec2{46, 54}, Vec2{50, 40}}) canvas.Fill(Star(at, 5, 4), Rgb(0xfff0b0));
    return;
  }
  // The heap at the back first, then the two in front, which stand lower and overlap it.
  heap(32, 28, 13, 0x4c90d8);
  heap(18, 20, 13, 0xe05848);
  heap(46, 20, 13, 0xf0b840);
}

void PaintSealPaste(Canvas& canvas, const LookName& name) {
  int paste = name.Has("luck") ? 0xe0a030 : 0xd04030;
  // Cut off at y = 28, the lower half of the ellipse is the bowl. Its opening is painted over the
  // cut.
  Solid(canvas, Both(Ellipse({32, 28}, {28, 24}), Box({0, 0, 64, 28})), 0x5c8cb0);
  Solid(canvas, Ellipse({32, 29}, {28, 13}), 0xf0ece0);
  canvas.Fill(Ellipse({32, 29}, {22, 9}), Lighter(Rgb(paste), 0.25f), Rgb(paste));
  // The sign is written twice in one place, dark and then light. The other way round the dark one
  // would hide the light one.
  canvas.Write(name.Has("luck") ? U'運' : U'守', {32, 50}, 18, Rgb(kInk), Rgb(kInk), 2);
  canvas.Write(name.Has("luck") ? U'運' : U'守', {32, 50}, 18, Rgb(0xfff0c8), Rgb(0xf4dc9c));
}

// It holds a dragon's power.
void PaintPearl(Canvas& canvas, const LookName&) {
  canvas.Shade(Circle({32, 32}, 20), Rgb(0x70f0c0, 0.7f), 24);
  Solid(canvas, Circle({32, 32}, 22), 0x38a888);
  canvas.Write(U'龍', {32, 31}, 27, Rgb(0xfff6d0), Rgb(0xf4d880), 0.4f);
  canvas.Shade(Ellipse({25, 45}, {5, 2.5f}), {1, 1, 1, 0.9f}, 5);
}

// One half of a bronze tiger, with which a general proves his command.
void PaintTally(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{50, 34}, {59, 42}, {56, 52}}, 5), 0xb8863c);
  // The legs reach up to y = 26 and the body down to 18, so the body has to come later to cover
  // their tops.
  for (float x : {14.f, 42.f}) Solid(canvas, Box({x, 8, 10, 18}, 3), 0xb8863c);
  Solid(canvas, Box({8, 18, 46, 24}, 9), 0xd0a050);
  Solid(canvas, Circle({15, 42}, 12), 0xd0a050);
  for (float x : {8.f, 22.f}) Solid(canvas, Circle({x, 53}, 3.4f), 0xd0a050, 1.4f);
  for (float x : {11.f, 19.f}) canvas.Fill(Circle({x, 43}, 1.8f), Rgb(kInk));
  canvas.Write(U'令', {38, 30}, 17, Rgb(0x6a2c10), Rgb(0x6a2c10), 0.6f);
}

// As it grows, or dried, with wine in it.
void PaintGourd(Canvas& canvas, const LookName& name) {
  if (name.Has("crops")) {
    // Stalk and leaf come before the fruit, which hides where they begin.
    canvas.Fill(Stroke({{32, 50}, {33, 58}, {27, 62}}, 4), Rgb(kInk));
    Solid(canvas, Both(Circle({38, 44}, 20), Circle({54, 68}, 20)), 0x6cb04c, 1.6f);
    return Solid(canvas, Either(Circle({32, 20}, 17), Circle({32, 42}, 11)), 0xe89c3c);
  }
  Solid(canvas, Box({28, 50, 8, 10}, 2), kWood);
  Solid(canvas, Either(Circle({32, 20}, 17), Circle({32, 42}, 11)), 0xc88c44);
  // The two circles of the gourd meet at about y = 34.8, so this cord, from 32 to 37, lies round
  // the waist.
  Solid(canvas, Box({20, 32, 24, 5}, 2), kRed, 1.4f);
  canvas.Write(U'酒', {32, 19}, 16, Rgb(0x5a2410), Rgb(0x5a2410), 0.5f);
}

void PaintFish(Canvas& canvas, const LookName& name) {
  bool isCarp = name.Has("carp"), isDragon = name.Has("koi");
  int color = isCarp ? 0xf4ece0 : isDragon ? 0xe8b030 : 0x6c98b0;
  // Tail and fins come before the body, which covers their roots.
  Solid(canvas, Polygon({{42, 32}, {62, 50}, {56, 32}, {62, 14}}), isCarp ? 0xe05838 : color);
  if (isDragon)  // with the crest of one
    Solid(canvas, Polygon({{8, 38}, {13, 54}, {20, 48}, {25, 60}, {32, 48}, {39, 56}, {44, 38}}), 0xe88030);
  else
    Solid(canvas, Polygon({{18, 42}, {32, 58}, {44, 40}}), isCarp ? 0xe05838 : color);
  Solid(canvas, Ellipse({26, 32}, {24, 15}), color);
  // The patches are cut to the same ellipse as the body. A change to the one has to be made in the
  // other.
  if (isCarp)
    canvas.Fill(Both(Ellipse({26, 32}, {24, 15}), Either(Circle({30, 46}, 10), Circle({40, 26}, 7))),
                Rgb(0xe05838));
  // Each scale is the right-hand bow of a ring. For x = 24 the ring has its middle at 16 and its
  // edge at 25, and the box, which begins at 21, cuts off the rest.
  for (float x : {24.f, 31.f, 38.f})
    canvas.Fill(Both(Edge(Circle({x - 8, 32}, 9), 1.4f), Box({x - 3, 24, 12, 16})), Rgb(kInk, 0.35f));
  canvas.Fill(Circle({12, 35}, 4), {1, 1, 1, 1});
  canvas.Fill(Circle({11.5f, 35}, 2.4f), Rgb(kInk));
}

void PaintRod(Canvas& canvas, const LookName& name) {
  bool isFine = name.Has("fine");
  canvas.Fill(Stroke({{58, 58}, {58, 22}}, 1.4f), Rgb(0xf0ece0));
  canvas.Fill(Stroke({{58, 23}, {58, 14}, {52, 11}, {48, 16}}, 2.4f), Rgb(kSteel));
  Solid(canvas, Stroke({{6, 6}, {58, 58}}, 4.4f), isFine ? 0x7c3a2c : 0xa8b058, 1.6f);
  // The rod runs along the diagonal, so one number gives both coordinates of a joint.
  for (float at : {18.f, 30.f, 42.f}) Solid(canvas, Circle({at, at}, 3), isFine ? 0xf0c850 : 0x7c8840, 1.2f);
  Solid(canvas, Stroke({{6, 6}, {13, 13}}, 7), isFine ? 0xf0c850 : kWood, 1.6f);
}

// Money for luck, sealed with gold.
void PaintRedPacket(Canvas& canvas, const LookName&) {
  Shape packet = Box({11, 3, 42, 58}, 4);
  Solid(canvas, packet, 0xb83428);
  // The flap is an ellipse around the upper edge that reaches down to 64 - 26 = 38. Both keeps it
  // within the packet, and the seal at y = 25 to 47 lies over its lowest point.
  canvas.Fill(Both(packet, Ellipse({32, 64}, {34, 26})), Rgb(0xd85840), Rgb(0xa82c20));
  canvas.Fill(Both(packet, Edge(Ellipse({32, 64}, {34, 26}), 1.8f)), Rgb(0xf0c868));
  canvas.Fill(Edge(Grown(packet, -3), 1.2f), Rgb(0xe8b050, 0.7f));
  Solid(canvas, Circle({32, 36}, 11), 0xf0c050, 1.6f);
  canvas.Write(U'福', {32, 36}, 14, Rgb(0x8c2418), Rgb(0x8c2418), 0.5f);
  for (float x : {22.f, 32.f, 42.f}) canvas.Fill(Edge(Circle({x, 12}, 4), 1.2f), Rgb(0xe8b050, 0.8f));
}

void PaintWings(Canvas& canvas, const LookName& name) {
  // The first word that fits decides, from dragon down to heaven; other wings are nearly white.
  int color = name.Has("dragon")      ? 0x4c4860
              : name.Has("butterfly") ? 0xf0a0c8
              : name.Has("phoenix")   ? 0xe8683c
              : name.Has("jade")      ? 0x60c098
              : name.Has("heaven")    ? 0xf4d070
                                      : 0xe8ecf4;
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    // From the lowest feather to the highest, so each overlaps the one below it. The bone along
    // the upper edge comes last and covers their roots.
    for (auto [x, y] :
         {std::pair{13.f, 7.f}, std::pair{20.f, 14.f}, std::pair{25.f, 25.f}, std::pair{26.f, 40.f}})
      Solid(canvas, Stroke({at(6, 32), at(x, y)}, 8), color, 1.8f);
    Solid(canvas, Stroke({at(3, 28), at(12, 48), at(25, 56)}, 8), color, 1.8f);
  }
}

// The same coin many times: a small heap, or a large one.
void PaintCoins(Canvas& canvas, const LookName& name) {
  int rows = name.Has("heap") ? 3 : 2;
  // The coins shrink as the rows grow, so that the lowest row fills the width: three of 31 with a
  // step of (64 - 31) / 2 = 16.5, or two of 39 with a step of 25. There must be at least two rows,
  // or this divides by zero.
  float height = rows == 3 ? 31 : 39, step = (64 - height) / static_cast<float>(rows - 1);
  // From the top row down, so that lower coins lie in front. Row r has rows - r coins, which makes
  // 3 in all or 6 for a heap.
  for (int row = rows - 1; row >= 0; --row) {
    for (int i = 0; i < rows - row; ++i) {
      // Half a step aside for each row puts a coin above the gap of two others. The top one of a
      // heap lands on x = 1 * 16.5 + 15.5 = 32.
      Vec2 at = {static_cast<float>(i) + static_cast<float>(row) / 2, static_cast<float>(row) * 0.85f};
      PaintThing(canvas, PaintCoin, at * step + Vec2{height / 2, height / 2 + 3}, height, name);
    }
  }
}

// What a family has: on a cord, as one counts by the thousand.
void PaintCoinString(Canvas& canvas, const LookName&) {
  canvas.Fill(Stroke({{8, 56}, {20, 44}}, 3), Rgb(kRed));
  // The last coin lies at (18 + 26, 46 - 22) = (44, 24) over the others. Ring and hole are painted
  // just there, so they must move with it.
  for (int i = 0; i < 5; ++i) Solid(canvas, Circle({18 + i * 6.5f, 46 - i * 5.5f}, 13), 0xe0aa48, 1.6f);
  canvas.Fill(Stroke({{48, 20}, {60, 16}, {56, 4}}, 3), Rgb(kRed));
  canvas.Fill(Edge(Circle({44, 24}, 10), 1.4f), Rgb(0x9a6a20));
  canvas.Fill(Box({40, 20, 8, 8}), Rgb(kInk));
}

// A stone with a sign that holds power.
void PaintRune(Canvas& canvas, const LookName&) {
  canvas.Shade(Circle({32, 32}, 18), Rgb(0xb078ff, 0.6f), 22);
  Solid(canvas, Polygon({{32, 4}, {54, 16}, {54, 48}, {32, 60}, {10, 48}, {10, 16}}), 0x7048b0);
  canvas.Fill(Polygon({{32, 60}, {54, 48}, {46, 43}, {32, 51}, {18, 43}, {10, 48}}), {1, 1, 1, 0.35f});
  // Dark first and light over it, as a rim for the sign.
  canvas.Write(U'符', {32, 31}, 26, Rgb(0x2a1048), Rgb(0x2a1048), 1.6f);
  canvas.Write(U'符', {32, 31}, 26, Rgb(0xfff0ff), Rgb(0xd8b0ff));
}

void PaintBrush(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{56, 57}, {25, 26}}, 7), 0xb87c48);
  Solid(canvas, Polygon({{27, 17}, {34, 24}, {24, 31}, {17, 24}}), 0xf0ece0, 1.6f);
  Solid(canvas, Polygon({{5, 5}, {27, 16}, {16, 27}}), 0x2a2630, 1.6f);
  canvas.Fill(Edge(Circle({54, 55}, 4), 1.4f), Rgb(kRed));
}

// What was learned, written on bamboo.
void PaintSlips(Canvas& canvas, const LookName&) {
  for (int i = 0; i < 6; ++i) Solid(canvas, Box({6 + i * 9.f, 8, 7.5f, 48}, 1), 0xd8b870, 1.4f);
  for (float y : {17.f, 44.f}) canvas.Fill(Box({3, y, 58, 3}), Rgb(kRed));
  // The writing sits in the middle of each slip, 12 or 16 high in turn, and ends at y = 40 at
  // most, below the upper cord at 44.
  for (int i = 0; i < 6; ++i) canvas.Fill(Box({8.8f + i * 9, 24, 2, i % 2 ? 16.f : 12.f}), Rgb(kInk));
}

// Of white feathers, as wise men carry it.
void PaintFeatherFan(Canvas& canvas, const LookName&) {
  // From the outermost feathers to the middle one, which ends up on top.
  for (int i : {0, 6, 1, 5, 2, 4, 3}) {
    float turn = 0.3f * (i - 3);
    // An angle of 0 points straight up, since sine is x and cosine is y. The outermost feathers
    // lean by 0.9 radians, about 52 degrees.
    Vec2 way = {std::sin(turn), std::cos(turn)};
    Solid(canvas, Stroke({Vec2{32, 20} + way * 8, Vec2{32, 20} + way * 31}, 11), 0xf2f0ea, 1.6f);
    canvas.Fill(Stroke({Vec2{32, 20} + way * 8, Vec2{32, 20} + way * 30}, 1.2f), Rgb(0x9aa4b0));
  }
  Solid(canvas, Stroke({{32, 24}, {32, 5}}, 6), kWood, 1.6f);
  // Covers the quill ends, which begin 8 units from (32, 20).
  Solid(canvas, Circle({32, 23}, 7), 0x58b088, 1.6f);
}

// From the side: the seat between its two high ends, the cloth below it, and a stirrup.
void PaintSaddle(Canvas& canvas, const LookName&) {
  Shape cloth = Box({11, 14, 42, 32}, 9);
  Solid(canvas, cloth, kRed);
  canvas.Fill(Edge(Grown(cloth, -4), 2), Rgb(0xf0c050));
  // One ellipse taken out of another leaves a bow with two raised ends. The box cuts them flat at
  // y = 58, and the knobs at that height cover the cuts.
  Solid(canvas, Both(Without(Ellipse({32, 62}, {29, 31}), Ellipse({32, 65}, {20, 20})), Box({0, 0, 64, 58})),
        kWood);
  canvas.Fill(Stroke({{20, 42}, {26, 38.5f}, {33, 37.5f}, {40, 39}}, 2.6f), {1, 1, 1, 0.3f});
  for (float x : {7.5f, 56.5f}) Solid(canvas, Circle({x, 58}, 4), kBrass, 1.6f);
  Solid(canvas, Stroke({{32, 30}, {32, 17}}, 3.5f), 0x5c3820, 1.4f);
  // The box flattens the circle at y = 4, which gives the stirrup a tread.
  Solid(canvas, Edge(Both(Circle({32, 9}, 9), Box({20, 4, 24, 20})), 3.2f), kSteel, 1.6f);
}

// A bamboo flute with a tassel.
void PaintFlute(Canvas& canvas, const LookName&) {
  canvas.Fill(Either(Stroke({{51, 50}, {58, 36}}, 2.4f), Stroke({{58, 38}, {58, 24}}, 5)), Rgb(kRed));
  Solid(canvas, Stroke({{8, 10}, {54, 54}}, 8), 0xb8b858);
  for (float at : {0.2f, 0.5f, 0.86f}) {
    // Joints and holes are given as parts of the way along the flute, from (8, 10) to (54, 54):
    // 0.5 is (31, 32). A new place for the flute needs the same numbers here and for the holes.
    Vec2 knot = {8 + 46 * at, 10 + 44 * at};
    canvas.Fill(Stroke({knot + Vec2{-3, 3}, knot + Vec2{3, -3}}, 2.4f), Rgb(0x6c7030));
  }
  for (float at : {0.3f, 0.38f, 0.58f, 0.66f, 0.74f})
    canvas.Fill(Circle({8 + 46 * at, 10 + 44 * at}, 2), Rgb(kInk));
}
