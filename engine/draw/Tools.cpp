// What one works and fights with, what one wears and drinks, and the signs of what befalls somebody.
#include "engine/draw/Ink.h"
#include "engine/draw/Things.h"

using namespace Shapes;

// Here y grows upwards, and what is painted later covers what came before: first the handle, then
// the blade, then the band over their joint.
void PaintAxe(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{12, 6}, {39, 59}}, 6), kWood);
  Shape blade = Polygon({{36, 53}, {68, 50}, {49, 13}, {29, 39}});
  // The two far corners lie some 38 from the circle's centre, beyond its radius of 25, so the
  // circle cuts them off and its arc becomes the curved edge.
  Solid(canvas, Both(blade, Circle({30, 47}, 25)), kSteel);
  Solid(canvas, Stroke({{29, 39}, {36, 53}}, 9), kBrass, 1.6f);
}

void PaintHammer(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{10, 8}, {40, 42}}, 7), kWood);
  Solid(canvas, Polygon({{22, 46}, {38, 61}, {60, 39}, {45, 24}}), kSteel);
  Solid(canvas, Polygon({{28, 42}, {41, 55}, {45, 51}, {32, 38}}), kBrass, 1.4f);
}

void PaintPick(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{10, 6}, {44, 50}}, 6), kWood);
  Solid(canvas,
        Polygon({{8, 45}, {26, 58}, {46, 60}, {58, 48}, {62, 28}, {54, 12}, {52, 32}, {44, 46}, {30, 48}}),
        kSteel);
  Solid(canvas, Circle({42, 48}, 5), kBrass, 1.4f);
}

void PaintKnife(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{9, 9}, {20, 20}}, 8), kRed);
  Shape blade = Polygon({{20, 28}, {28, 20}, {52, 42}, {61, 61}, {40, 53}});
  Solid(canvas, blade, kSteel);
  // The light half shares the blade's outline on one side; {24, 24} is the middle of its base,
  // which runs from {20, 28} to {28, 20}.
  canvas.Fill(Polygon({{20, 28}, {24, 24}, {61, 61}, {40, 53}}), {1, 1, 1, 0.5f});
  Solid(canvas, Stroke({{15, 31}, {31, 15}}, 6), kBrass, 1.8f);
  Solid(canvas, Circle({8, 8}, 4), kBrass, 1.6f);
}

// The head of one that is stuck isn't seen.
void PaintDart(Canvas& canvas, const LookName& name) {
  Solid(canvas, Stroke({{10, 10}, {50, 50}}, 3.4f), 0xd8b070, 1.4f);
  if (!name.Has("stuck")) Solid(canvas, Polygon({{2, 2}, {18, 8}, {8, 18}}), kSteel, 1.6f);
  for (float at : {46.f, 54.f}) Solid(canvas, Stroke({{at - 8, at}, {at, at}, {at, at - 8}}, 3), kRed, 1.2f);
}

void PaintBow(Canvas& canvas, const LookName& name) {
  canvas.Fill(Stroke({{20, 60}, {60, 20}}, 1.8f), Rgb(0xf0e8d8));
  Solid(canvas, Stroke({{20, 60}, {12, 46}, {14, 30}, {20, 20}, {30, 14}, {46, 12}, {60, 20}}, 6), 0xa85c38);
  Solid(canvas, Stroke({{14, 27}, {27, 14}}, 7), kRed, 1.4f);
  // The arrow gets the bow's own name, so that "stuck" takes its head away here too.
  PaintDart(canvas, name);
}

void PaintStaff(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{8, 6}, {42, 46}}, 6), kWood);
  Solid(canvas, Edge(Circle({46, 48}, 11), 5), kBrass);
  Solid(canvas, Circle({46, 48}, 6), 0x58c8b0, 1.4f);
}

// Of polished bronze.
void PaintMirror(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{28, 18}, {36, 18}, {40, 3}, {32, 7}, {24, 3}}), kRed);
  Solid(canvas, Circle({32, 37}, 24), kBrass);
  canvas.Fill(Edge(Circle({32, 37}, 20), 1.4f), Rgb(0x8a6020));
  canvas.Fill(Circle({32, 37}, 17), Rgb(0xe8f8f8), Rgb(0x90c0cc));
  // The gleam's upper end lies about 16.4 from the centre, so the circle of 15 trims it and keeps
  // it within the glass.
  canvas.Fill(Both(Circle({32, 37}, 15), Stroke({{22, 28}, {42, 50}}, 5)), {1, 1, 1, 0.8f});
}

void PaintChain(Canvas& canvas, const LookName&) {
  for (float at : {14.f, 50.f}) Solid(canvas, Edge(Circle({at, at}, 9), 5), kSteel);
  Solid(canvas, Stroke({{22, 22}, {42, 42}}, 12), kSteel);
  canvas.Fill(Stroke({{25, 25}, {39, 39}}, 3), Rgb(kInk));
}

void PaintBucket(Canvas& canvas, const LookName&) {
  // Only the upper half of the ring is left as a handle: the pail painted next hides what lies
  // below 40.
  Solid(canvas, Edge(Ellipse({32, 40}, {21, 20}), 3), kSteel, 1.4f);
  Solid(canvas, Polygon({{8, 40}, {56, 40}, {49, 5}, {15, 5}}), 0xb8804c);
  // The staves spread upwards with the sides: the one at 21 ends at 32 - 11 * 1.3 = 17.7. The
  // opening, painted last, hides their upper ends.
  for (float x : {21.f, 32.f, 43.f})
    canvas.Fill(Stroke({{x, 8}, {32 + (x - 32) * 1.3f, 37}}, 1.6f), Rgb(0x6c4428));
  for (float y : {12.f, 27.f}) canvas.Fill(Box({11, y, 42, 4}), Rgb(kSteel), Rgb(0x6c7884));
  Solid(canvas, Ellipse({32, 41}, {24, 7}), 0x6c4a30);
}

void PaintLantern(Canvas& canvas, const LookName&) {
  canvas.Shade(Circle({32, 34}, 16), Rgb(0xffb040, 0.5f), 16);
  canvas.Fill(Box({31, 54, 2, 9}), Rgb(kInk));
  for (float x : {27.f, 32.f, 37.f}) canvas.Fill(Box({x - 1, 1, 2, 11}), Rgb(0xf0c050));
  Solid(canvas, Ellipse({32, 34}, {25, 19}), 0xe04830);
  // Narrower ellipses of the body's own height give ribs that meet at 53 and at 15, where the caps
  // painted last hide the joints.
  for (float width : {8.f, 17.f})
    canvas.Fill(Both(Edge(Ellipse({32, 34}, {width, 19}), 1.6f), Ellipse({32, 34}, {25, 19})), Rgb(0xf8c060));
  for (float y : {50.f, 11.f}) Solid(canvas, Box({20, y, 24, 6}, 2), kBrass, 1.6f);
}

void PaintTea(Canvas& canvas, const LookName&) {
  for (float x : {24.f, 36.f})
    canvas.Fill(Stroke({{x, 46}, {x + 4, 51}, {x, 56}, {x + 4, 61}}, 2.6f), Rgb(0xf4f0e4));
  Solid(canvas, Box({22, 4, 20, 9}, 2), 0x3c7c84);
  Solid(canvas, Both(Ellipse({32, 38}, {26, 30}), Box({0, 0, 64, 38})), 0x5ca4a8);
  // So flat a rim, outlined as usual, would reach beyond the picture.
  canvas.Fill(Ellipse({32, 38}, {28, 9}), Rgb(kInk));
  // No outline of its own: the ink below reaches 2 further on every side and shows as one.
  Solid(canvas, Ellipse({32, 38}, {26, 7}), 0xf0ece0, 0);
  canvas.Fill(Ellipse({32, 37}, {21, 4.6f}), Rgb(0x8cb048));
}

// Upside down, so that it hides what lies below.
void PaintCup(Canvas& canvas, const LookName&) {
  // Keeps the part of the ellipse above a height; the ellipse's top, at 48, lies well within the
  // box.
  auto dome = [](float from) { return Both(Ellipse({32, 17}, {26, 31}), Box({0, from, 64, 47})); };
  Solid(canvas, Box({21, 42, 22, 14}, 3), 0x3c7c84);
  // One ink shape, 2 larger all round, is the outline of rim and body together, so that these get
  // none of their own.
  canvas.Fill(Either(Grown(dome(17), 2), Ellipse({32, 17}, {28, 12})), Rgb(kInk));
  canvas.Fill(Ellipse({32, 17}, {26, 10}), Rgb(0xf0ece0));
  // Lies 4 higher than the pale ellipse, so that a lip of that height shows below.
  Solid(canvas, Either(dome(21), Ellipse({32, 21}, {26, 10})), 0x5ca4a8, 0);
  canvas.Fill(Stroke({{14, 27}, {17, 34}, {22, 40}}, 3), {1, 1, 1, 0.4f});
}

void PaintRobe(Canvas& canvas, const LookName& name) {
  constexpr struct {
    const char* words;
    int cloth, trim;
  } robes[] = {{"bamboo", 0x5aa05a, 0xe8f0c8},  {"plum", 0xe07888, 0xfff0f0},
               {"crane", 0xf4f2ec, 0xd83828},   {"cloud", 0x8c5cc0, 0xf0d8f8},
               {"emperor", 0xf0c040, 0xb82820}, {"festival", 0x2858a8, 0xe85030},
               {"", 0x5c9ccc, 0xf4d890}};
  // The first word found in the name wins. The empty word of the last entry ends the search and
  // gives the cloth for all other names, so a new robe must go before it.
  auto* robe = robes;
  while (*robe->words && !name.Has(robe->words)) ++robe;
  auto [words, cloth, trim] = *robe;
  for (float side : {-1.f, 1.f}) {
    // Counts x from the middle at 32, so that one list of points gives both sleeves: at(30, 52) is
    // 2 on one side and 62 on the other.
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    Solid(canvas, Polygon({at(4, 58), at(30, 52), at(30, 24), at(19, 22), at(12, 40)}), cloth);
    canvas.Fill(Polygon({at(30, 29), at(30, 24), at(19, 22), at(18, 27)}), Rgb(trim));
  }
  // Painted after the sleeves to cover their inner ends, as the sash further down covers the lower
  // end of the collar.
  Solid(canvas, Polygon({{20, 59}, {44, 59}, {47, 4}, {17, 4}}), cloth);
  Solid(canvas, Polygon({{25, 60}, {39, 60}, {31, 36}}), 0xf8f0e0, 1.2f);
  canvas.Fill(Either(Stroke({{24, 60}, {37, 34}}, 3.4f), Stroke({{40, 60}, {30, 41}}, 3.4f)), Rgb(trim));
  Solid(canvas, Box({17, 25, 30, 9}, 1), kRed, 1.6f);
  canvas.Fill(Box({18, 5, 28, 4}), Rgb(trim));
}

// For any of them.
void PaintFoldedRobes(Canvas& canvas, const LookName&) {
  float y = 6;
  // From the bottom up: each robe is 13 high and the next begins 13 further up, at 6, 19, 32 and
  // 45. The pile ends at 58, and the ribbon from 5 to 59 spans it.
  for (int cloth : {0x8c5cc0, 0xe07888, 0xf4f2ec, 0x5aa05a}) {
    Solid(canvas, Box({6, y, 52, 13}, 5), cloth);
    canvas.Fill(Box({12, y + 3, 42, 2}, 1), {0, 0, 0, 0.2f});
    y += 13;
  }
  Solid(canvas, Box({27, 5, 10, 54}, 1), kRed, 1.6f);
}

void PaintHourglass(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{15, 54}, {49, 54}, {35, 32}, {49, 10}, {15, 10}, {29, 32}}), 0xd0e8ec);
  canvas.Fill(Either(Polygon({{21, 46}, {43, 46}, {32, 30}}), Polygon({{17, 11}, {47, 11}, {32, 26}})),
              Rgb(0xf0c058), Rgb(0xc88c30));
  canvas.Fill(Box({31, 16, 2, 20}), Rgb(0xf0c058));
  for (float y : {52.f, 4.f}) Solid(canvas, Box({9, y, 46, 8}, 3), kWood);
}

void PaintCrystal(Canvas& canvas, const LookName&) {
  // The shoulders lie at 0.7 of the height and take 0.7 of the lean, so that they shift in step
  // with the tip. The middle crystal, with 5 and 56, has its tip at 61 and its shoulders at 44.2,
  // 11 to either side. It is painted last and stands before the others.
  auto crystal = [&](float x, float low, float width, float height, float lean) {
    Vec2 tip = {x + lean, low + height};
    Solid(canvas,
          Polygon({{x - width * 0.7f, low},
                   {x + width * 0.7f, low},
                   {x + lean * 0.7f + width, low + height * 0.7f},
                   tip,
                   {x + lean * 0.7f - width, low + height * 0.7f}}),
          0x5ca8ec);
    canvas.Fill(Polygon({{x - width * 0.7f, low},
                         {x, low},
                         {x + lean * 0.7f, low + height * 0.64f},
                         tip,
                         {x + lean * 0.7f - width, low + height * 0.7f}}),
                {1, 1, 1, 0.45f});
  };
  crystal(20, 8, 8, 38, -9);
  crystal(44, 8, 8, 34, 10);
  crystal(32, 5, 11, 56, 0);
}

void PaintSkull(Canvas& canvas, const LookName&) {
  // Made one shape before it is painted, so that a single outline runs round skull and jaw with no
  // line between them.
  Solid(canvas, Either(Ellipse({32, 38}, {25, 22}), Box({19, 4, 26, 26}, 5)), 0xf4ecd8);
  for (float x : {21.f, 43.f}) canvas.Fill(Ellipse({x, 35}, {7, 8}), Rgb(kInk));
  canvas.Fill(Polygon({{28, 21}, {36, 21}, {32, 29}}), Rgb(kInk));
  for (float x : {26.f, 32.f, 38.f}) canvas.Fill(Box({x - 1, 5, 2, 10}), Rgb(kInk));
}

// As players wear it who drive out evil.
void PaintDemonMask(Canvas& canvas, const LookName&) {
  // The horns come first, so that the face covers their roots.
  for (float side : {-1.f, 1.f})
    Solid(canvas, Polygon({{32 + side * 8, 48}, {32 + side * 22, 63}, {32 + side * 23, 42}}), 0xf0d890);
  Solid(canvas, Either(Ellipse({32, 32}, {25, 22}), Box({14, 6, 36, 24}, 10)), 0xc83c34);
  for (float side : {-1.f, 1.f}) {
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    canvas.Fill(Stroke({at(4, 38), at(19, 46)}, 4.4f), Rgb(kInk));
    canvas.Fill(Ellipse(at(12, 34), {6, 4.6f}), Rgb(0xf8dc70));
    canvas.Fill(Circle(at(11, 34), 2.2f), Rgb(kInk));
  }
  Solid(canvas, Ellipse({32, 26}, {6, 4}), 0xe05c48, 1.2f);
  canvas.Fill(Box({18, 10, 28, 10}, 4), Rgb(kInk));
  // The fangs rise from the mouth's lower edge at 10 up to 22, which is 2 beyond its upper edge.
  for (float x : {22.f, 42.f}) canvas.Fill(Polygon({{x - 3, 10}, {x + 3, 10}, {x, 22}}), Rgb(0xf8f0dc));
  canvas.Fill(Box({26, 15, 12, 4}), Rgb(0xf8f0dc));
}

// It points.
void PaintHand(Canvas& canvas, const LookName&) {
  constexpr int skin = 0xf0c098;
  Solid(canvas, Box({21, 2, 28, 14}, 2), kRed);
  // Palm and pointing finger are one shape under one outline; the bent fingers, then the thumb,
  // are laid over it with thinner outlines of their own.
  Solid(canvas, Either(Box({19, 11, 32, 24}, 8), Stroke({{23, 28}, {20, 55}}, 7.6f)), skin);
  for (float x : {31.5f, 40.f, 47.5f}) Solid(canvas, Stroke({{x, 25}, {x, 33}}, 7.6f), skin, 1.6f);
  Solid(canvas, Stroke({{21, 19}, {36, 24}}, 9), skin, 1.6f);
}

void PaintBurst(Canvas& canvas, const LookName&) {
  Solid(canvas, Star({32, 32}, 30, 9), 0xe8502c);
  canvas.Fill(Star({32, 32}, 21, 9), Rgb(0xf8b838));
  canvas.Fill(Star({32, 32}, 11, 9), Rgb(0xfffae0));
}

// What befalls somebody in battle, written on a slip: red ones harm.
void PaintState(Canvas& canvas, const LookName& name) {
  constexpr struct {
    const char* words;
    char32_t letter;
    bool harms;
  } states[] = {{"stun", U'絶', true},   {"slow", U'鈍', true},     {"timid", U'弱', true},
                {"crack", U'破', true},  {"confuse", U'乱', true},  {"nocure", U'禁', true},
                {"sealed", U'封', true}, {"inspire", U'鼓', false}, {"regrow", U'生', false},
                {"", U'免', false}};
  // The first word found wins, as with the robes; a name with none of them gets the last letter,
  // on the slip for what does no harm.
  auto* state = states;
  while (*state->words && !name.Has(state->words)) ++state;
  Solid(canvas, Box({9, 4, 46, 56}, 4), state->harms ? 0x8c3450 : 0x3c8058);
  canvas.Fill(Edge(Box({13, 8, 38, 48}, 2), 1.6f), Rgb(0xf4dc9c));
  canvas.Write(state->letter, {32, 32}, 34, Rgb(0xfff8e4), Rgb(0xf8dc9c), 1);
}
