/*
 * Paints a bust in a square of 64 units, the same one whenever number and isWoman are the same.
 * Paint() lays the parts from back to front, each through Fill(), so a later part hides what it
 * overlaps. What varies comes from Pick(), which moves m_number on with each call: a Pick() added,
 * dropped or moved changes the choices after it. Heights count upwards, from the robe at the
 * bottom to the hats near 60.
 */
#include "engine/draw/Portrait.h"

#include "engine/draw/Canvas.h"

using namespace Shapes;

namespace {

constexpr int kHair = 0x2c2326, kGold = 0xe8bc5c;

// All in a square of 64 units, the face round its centre.
class Bust {
 public:
  // Spreads neighbouring numbers far apart. The multiplier is odd, so no two numbers fall
  // together, and being unsigned, the product just wraps.
  Bust(Canvas& canvas, unsigned number) : m_canvas(canvas), m_number(number * 2654435761u) {}

  void Paint(bool isWoman) {
    const int grounds[] = {0x8a4a3c, 0x94713c, 0x5c7a4c, 0x3f7478, 0x4a6494, 0x6e5488, 0x8a5068};
    const int robes[] = {0xb03a30, 0x2f6c50, 0x34589c, 0x7a4490, 0xc08a30, 0x4a4a58, 0xd8d0c0};
    const int skins[] = {0xf6d4ae, 0xf0c498, 0xe6b284, 0xf6d4ae, 0xf0c498, 0xd89074};
    Fill(Box({2, 2, 60, 60}, 8), Choose(grounds), 1.25f, 0.6f);
    // No Pick() is spent on a woman's skin, so her later choices come from earlier steps of the
    // sequence than a man's. Two tones stand twice in the list and come up twice as often.
    int skin = isWoman ? 0xfadcc0 : Choose(skins);
    if (isWoman) Fill(Either(Ellipse({32, 34}, {19, 21}), Box({14, 8, 36, 26}, 8)), kHair, 1.4f, 0.9f);
    PaintRobe(Choose(robes));
    Fill(Box({26, 12, 12, 14}, 5), skin, 0.85f, 0.75f);
    Fill(Either(Circle({18.5f, 32}, 3.4f), Circle({45.5f, 32}, 3.4f)), skin, 0.92f, 0.85f);
    Fill(Ellipse({32, 33}, {13.5f, 16}), skin, 1.04f, 0.94f);
    if (!isWoman) PaintBeard(Pick(6));
    PaintFace(isWoman);
    // Hair only above 40 and outside the smaller ellipse, whose top is the hairline: in the middle
    // it goes from 44 to 52.
    Fill(Both(Ellipse({32, 35}, {15, 17}), Without(Box({14, 40, 36, 20}), Ellipse({32, 33}, {12, 11}))),
         kHair, 1.5f, 1);
    isWoman ? PaintHairpins() : PaintHat(Pick(5));
  }

 private:
  int Pick(int count) {
    m_number = m_number * 1664525 + 1013904223;
    // The lowest bit of this sequence merely alternates, so the upper half is used. The count must
    // be above 0.
    return static_cast<int>((m_number >> 16) % count);
  }
  template <std::size_t N>
  int Choose(const int (&colors)[N]) {
    return colors[Pick(N)];
  }
  // Cut to the rounded ground, since parts reach beyond it: the robe's ellipse goes down to -19.
  void Fill(const Shape& shape, int color, float top = 1, float bottom = 1) {
    m_canvas.Fill(Both(shape, Box({2, 2, 60, 60}, 8)), Toned(Rgb(color), top), Toned(Rgb(color), bottom));
  }

  void PaintRobe(int color) {
    Fill(Ellipse({32, 0}, {28, 19}), color, 1.15f, 0.7f);
    Fill(Stroke({{24, 19}, {36, 2}}, 4), 0xf4ead2);
    Fill(Stroke({{40, 19}, {28, 2}}, 4), 0xf4ead2, 1, 0.9f);
    if (Pick(2)) {
      for (float x : {12.f, 52.f}) Fill(Ellipse({x, 9}, {10, 8}), 0x98a0a8, 1.2f, 0.6f);
      for (float x : {12.f, 52.f}) Fill(Edge(Ellipse({x, 9}, {10, 8}), 1.6f), kGold);
    }
  }

  void PaintFace(bool isWoman) {
    // For a man from -1 to 2. At 2 a brow rises from 36.2 at the nose to 39.2 outside, a frown; at
    // -1 it sinks from 38.3 to 37.4.
    float fierce = isWoman ? -0.6f : Pick(4) - 1.f;
    for (float side : {-1.f, 1.f}) {
      float x = 32 + side * 5.8f;
      Fill(Stroke({{x - side * 2.6f, 37.6f - fierce * 0.7f}, {x + side * 3, 38 + fierce * 0.6f}},
                  isWoman ? 1.1f : 1.9f),
           kHair);
      Fill(Ellipse({x, 33.5f}, {2.5f, isWoman ? 2.4f : 1.9f}), 0xffffff);
      Fill(Ellipse({x, 33.4f}, {1.6f, isWoman ? 2.2f : 1.8f}), 0x2a1c18);
      if (isWoman) Fill(Ellipse({x + side * 2.5f, 28.5f}, {2.6f, 1.5f}), 0xf6b4a0);
    }
    Fill(Stroke({{32, 31}, {31, 28.6f}}, 0.9f), 0xb87c5c);
    Fill(Stroke({{29.4f, 24.6f}, {32, 24}, {34.6f, 24.6f}}, isWoman ? 2 : 1.4f),
         isWoman ? 0xd04848 : 0x9c4c40);
  }

  void PaintBeard(int kind) {
    // Picked even for kind 0, which paints nothing, so the choices that follow don't depend on the
    // kind. One in five is grey.
    int color = Pick(5) ? kHair : 0xc8c4bc;
    if (kind == 1 || kind > 2) Fill(Stroke({{25.5f, 24}, {32, 27}, {38.5f, 24}}, 2), color);
    if (kind == 2 || kind == 3) Fill(Ellipse({32, 17}, {3.6f, 5}), color);
    if (kind == 4) Fill(Polygon({{23, 22}, {41, 22}, {36, 5}, {32, 1}, {28, 5}}), color, 1.4f, 0.9f);
    // The larger ellipse keeps the face free, the small one the mouth, which PaintFace() adds
    // afterwards.
    if (kind == 5)
      Fill(Without(Ellipse({32, 25}, {14.5f, 12}),
                   Either(Ellipse({32, 34}, {11, 10}), Ellipse({32, 24.4f}, {4, 1.8f}))),
           color, 1.3f, 0.9f);
  }

  void PaintHat(int kind) {
    const int cloths[] = {0x8c2c28, 0x2c4c7c, 0x2c5c48, 0x3a3440};
    int cloth = Choose(cloths);
    if (kind == 0) {  // a topknot with its ribbon
      Fill(Circle({32, 54}, 5.5f), kHair, 1.5f, 1);
      Fill(Box({27, 48.5f, 10, 3}, 1), cloth, 1.4f, 1.2f);
    } else if (kind == 1) {  // a helmet with a plume
      Fill(Stroke({{32, 54}, {33, 60}, {38, 61}}, 4), 0xd03a2c);
      // The dome is cut off at 42, and the golden rim painted next, from 41 to 44.6, covers the
      // cut. The plume came first, so its foot is hidden.
      Fill(Both(Ellipse({32, 40}, {16.5f, 16}), Box({10, 42, 44, 20})), 0x9aa4ae, 1.3f, 0.7f);
      Fill(Box({15, 41, 34, 3.6f}, 1.5f), kGold, 1.1f, 0.8f);
      Fill(Circle({32, 46}, 2.6f), 0xd03a2c, 1.3f, 0.9f);
    } else if (kind == 2) {  // an official's hat
      Fill(Box({8, 45, 48, 3.4f}, 1.6f), 0x2a242c, 1.6f, 1.2f);
      Fill(Either(Box({19, 43, 26, 10}, 3), Box({24, 48, 16, 11}, 3)), 0x2a242c, 1.8f, 1.1f);
      Fill(Box({19, 43, 26, 2.6f}, 1), kGold);
    } else if (kind == 3) {  // a band round the forehead
      // Its ellipse is 0.4 larger than that of the hair, so the band covers the hair at the sides.
      Fill(Both(Ellipse({32, 35}, {15.4f, 17.4f}), Box({10, 42, 44, 4.6f})), cloth, 1.5f, 1.2f);
      Fill(Circle({32, 44.3f}, 2), kGold, 1.2f, 0.9f);
      Fill(Circle({32, 54}, 5), kHair, 1.5f, 1);
    } else {  // a small crown
      Fill(Polygon({{23, 46}, {21, 57}, {27, 52}, {32, 60}, {37, 52}, {43, 57}, {41, 46}}), kGold, 1.2f,
           0.75f);
      Fill(Circle({32, 50}, 2), 0xd03a2c, 1.3f, 1);
    }
  }

  void PaintHairpins() {
    const int flowers[] = {0xe86a80, 0xf0b048, 0x68b0d8, 0xd8504a, 0xb888e0, 0xf4f0f0};
    int flower = Choose(flowers), style = Pick(3);
    float side = Pick(2) ? 13 : -13;
    if (style == 0) {  // two buns
      for (float x : {24.f, 40.f}) Fill(Circle({x, 53}, 6), kHair, 1.5f, 1);
    } else if (style == 1) {  // a high one with a pin through it
      Fill(Stroke({{20, 56}, {44, 53}}, 1.6f), kGold);
      Fill(Ellipse({32, 55}, {7.5f, 6}), kHair, 1.6f, 1);
    } else {  // a golden band with beads
      Fill(Both(Ellipse({32, 35}, {16, 18}), Box({10, 45, 44, 3}, 1)), kGold, 1.1f, 0.9f);
      for (float x : {25.f, 32.f, 39.f}) Fill(Circle({x, 43.6f}, 1.4f), flower, 1.1f, 1);
    }
    for (int i = 0; i < 5; ++i) {
      // A fifth of a full turn in radians, for five petals round the centre.
      float turn = i * 1.257f;
      Fill(Circle(Vec2{32 + side, 46} + Vec2{std::cos(turn), std::sin(turn)} * 3, 2.4f), flower, 1.15f, 1);
    }
    Fill(Circle({32 + side, 46}, 1.6f), 0xfff0b0);
  }

  Canvas& m_canvas;
  unsigned m_number;
};

}  // namespace

void PaintPortrait(Canvas& canvas, unsigned number, bool isWoman) {
  Bust(canvas, number).Paint(isWoman);
}
