#include "engine/draw/Things.h"

using namespace Shapes;

namespace {

constexpr int kInk = 0x2e1608, kSteel = 0xa4b0ba, kBrass = 0xd8a440, kWood = 0x8c5a44, kRed = 0xb8402c;

// All are painted in a square of 64 units, each part with a dark line round it.
void Solid(Canvas& canvas, const Shape& shape, int color, float line = 2) {
  canvas.Fill(Grown(shape, line), Rgb(kInk));
  canvas.Fill(shape, Lighter(Rgb(color), 0.3f), Toned(Rgb(color), 0.78f));
}

void PaintCoin(Canvas& canvas) {
  Shape hole = Box({25, 25, 14, 14}), coin = Without(Circle({32, 32}, 27), hole);
  canvas.Fill(Without(Circle({32, 32}, 29), Grown(hole, -2)), Rgb(kInk));
  canvas.Fill(coin, Rgb(0xf6d47c), Rgb(0xc08e34));
  canvas.Fill(Either(Edge(Circle({32, 32}, 24), 1.5f), Edge(Grown(hole, 2), 2.5f)), Rgb(0xb07c28));
  for (auto [letter, y] : {std::pair{U'五', 48.f}, std::pair{U'銖', 16.f}})
    canvas.Write(letter, {32, y}, 13, Rgb(0x9a6a20), Rgb(0x9a6a20));
}

void PaintChest(Canvas& canvas) {
  Solid(canvas, Both(Ellipse({32, 34}, {28, 20}), Box({0, 34, 64, 30})), kWood);
  Solid(canvas, Box({4, 8, 56, 27}, 3), kWood);
  for (float x : {12.f, 44.f}) canvas.Fill(Box({x, 9, 8, 41}), Rgb(0xe8b85c), Rgb(0xa87c2c));
  canvas.Fill(Box({4, 32, 56, 4}), Rgb(0xe8b85c), Rgb(0xb88a38));
  Solid(canvas, Box({25, 23, 14, 17}, 2), kBrass);
  canvas.Fill(Circle({32, 32}, 3), Rgb(kInk));
}

void PaintPills(Canvas& canvas) {
  for (Vec2 at : {Vec2{20, 32}, Vec2{44, 32}, Vec2{32, 43}}) {
    Solid(canvas, Circle(at, 13), 0xb85c3c);
    canvas.Shade(Circle(at + Vec2{-4, 5}, 1.5f), {1, 0.95f, 0.85f, 0.8f}, 4);
  }
  Solid(canvas, Both(Ellipse({32, 28}, {28, 20}), Box({0, 0, 64, 28})), 0x9cc8b8);
  canvas.Fill(Box({4, 26, 56, 4}, 2), Rgb(0xf4f0e0));
}

void PaintHelmet(Canvas& canvas) {
  Solid(canvas, Box({29, 48, 6, 13}, 3), kRed);
  for (float side : {-1.f, 1.f}) {
    float x = 32 + side * 10;
    Solid(canvas, Polygon({{x, 28}, {x + side * 12, 28}, {x + side * 19, 10}, {x + side * 8, 6}}), 0x747e86);
  }
  Solid(canvas, Both(Ellipse({32, 26}, {23, 25}), Box({0, 30, 64, 34})), kSteel);
  Solid(canvas, Box({6, 24, 52, 8}, 4), kBrass);
  canvas.Fill(Circle({32, 40}, 4.5f), Rgb(kRed));
}

void PaintArmour(Canvas& canvas) {
  for (float x : {13.f, 51.f}) Solid(canvas, Ellipse({x, 46}, {9, 10}), kBrass);
  Solid(canvas, Polygon({{14, 6}, {50, 6}, {46, 24}, {18, 24}}), 0x8a959d);
  Solid(canvas, Polygon({{17, 28}, {47, 28}, {45, 58}, {38, 58}, {32, 51}, {26, 58}, {19, 58}}), kSteel);
  for (float y : {36.f, 44.f, 12.f, 18.f}) canvas.Fill(Box({19, y, 26, 1.8f}), Rgb(0x5c6a78));
  Solid(canvas, Box({15, 23, 34, 7}, 2), kRed);
}

void PaintPouch(Canvas& canvas) {
  Solid(canvas, Polygon({{18, 58}, {32, 52}, {46, 58}, {40, 42}, {24, 42}}), 0xb87848);
  Solid(canvas, Either(Ellipse({32, 22}, {24, 18}), Polygon({{22, 44}, {42, 44}, {52, 26}, {12, 26}})),
        0xa8663c);
  Solid(canvas, Box({20, 40, 24, 5}, 2), kBrass);
  canvas.Write(U'寶', {32, 22}, 20, Rgb(0xf6d890), Rgb(0xe0b860));
}

// A board that hangs from a beam and says what there is.
void PaintBoard(Canvas& canvas, int color, char32_t letter) {
  for (float x : {20.f, 44.f}) canvas.Fill(Box({x - 1, 44, 2, 12}), Rgb(kInk));
  Solid(canvas, Box({6, 54, 52, 6}, 2), 0x9c6848);
  Solid(canvas, Box({12, 4, 40, 42}, 4), color);
  canvas.Fill(Edge(Box({15, 7, 34, 36}, 2), 1.5f), Rgb(0xf4dc9c));
  canvas.Write(letter, {32, 25}, 26, Rgb(0xfff0c8), Rgb(0xf4dc9c), 0.6f);
}
void PaintShop(Canvas& canvas) {
  PaintBoard(canvas, kRed, U'商');
}
void PaintCalendar(Canvas& canvas) {
  PaintBoard(canvas, 0x4a6c8c, U'日');
}

void PaintRock(Canvas& canvas) {
  Solid(canvas, Polygon({{6, 12}, {14, 36}, {28, 54}, {44, 50}, {58, 26}, {54, 9}, {24, 6}}), 0x8c8c90);
  canvas.Fill(Polygon({{14, 36}, {28, 54}, {44, 50}, {36, 36}}), Rgb(0xc8c8cc), Rgb(0xa8a8ac));
  canvas.Fill(Polygon({{36, 36}, {44, 50}, {58, 26}, {46, 18}}), Rgb(0x88888e), Rgb(0x6c6c74));
}

void PaintTicket(Canvas& canvas) {
  Shape slip = Polygon({{10, 10}, {46, 4}, {54, 54}, {18, 60}});
  Solid(canvas, slip, 0xecd8a4);
  canvas.Fill(Edge(Grown(slip, -4), 1.2f), Rgb(0xb08848));
  canvas.Write(U'券', {33, 38}, 24, Rgb(0x4a2410), Rgb(0x4a2410), 0.6f);
  canvas.Fill(Box({24, 11, 14, 13}, 2), Rgb(kRed));
}

void PaintBoot(Canvas& canvas) {
  Solid(canvas, Either(Box({20, 14, 20, 44}, 3), Both(Ellipse({36, 14}, {24, 15}), Box({20, 12, 44, 20}))),
        0x54465c);
  Solid(canvas, Box({18, 6, 44, 7}, 3), 0xf0e8d4);
  Solid(canvas, Box({18, 50, 24, 8}, 2), kBrass);
  canvas.Fill(Edge(Circle({30, 34}, 5), 1.8f), Rgb(0xe8c070));
}

constexpr struct {
  char32_t sign;
  void (*paint)(Canvas&);
} kThings[] = {
    {U'🪙', PaintCoin},   {U'🧰', PaintChest}, {U'💊', PaintPills},   {U'🪖', PaintHelmet},
    {U'🥋', PaintArmour}, {U'🎒', PaintPouch},    {U'🛒', PaintShop}, {U'📅', PaintCalendar},
    {U'🪨', PaintRock},   {U'🎫', PaintTicket},   {U'👢', PaintBoot},
};

}  // namespace

void PaintThing(Canvas& canvas, char32_t sign, Vec2 centre, float height) {
  for (auto& thing : kThings) {
    if (thing.sign != sign) continue;
    Canvas own({64, 64}, canvas.GetSharpness() * height / 64);
    thing.paint(own);
    return canvas.Lay(*own.GetPicture(), centre);
  }
  canvas.Write(sign, centre, height);
}
