// What all painted things share: their colours, and a dark line round each part.
#pragma once

#include "engine/draw/Canvas.h"

constexpr int kInk = 0x0e1020, kSteel = 0xa4b0ba, kBrass = 0xd8a440, kWood = 0x8c5a44, kRed = 0xb8402c;

inline void Solid(Canvas& canvas, const Shape& shape, int color, float line = 2) {
  canvas.Fill(Shapes::Grown(shape, line), Rgb(kInk));
  canvas.Fill(shape, Lighter(Rgb(color), 0.3f), Toned(Rgb(color), 0.78f));
}

// Flat colours within a hem, as wide as that, and the line round both.
inline void Hemmed(Canvas& canvas, const Shape& shape, Color top, Color bottom, Color hem = Rgb(0xe2b45c),
                   float width = 1.5f) {
  constexpr float line = 1.5f;
  canvas.Fill(shape, Rgb(kInk));
  canvas.Fill(Shapes::Grown(shape, -line), Lighter(hem), Toned(hem, 0.75f));
  canvas.Fill(Shapes::Grown(shape, -line - width), top, bottom);
}
