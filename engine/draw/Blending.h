// How pixels are mixed and laid over others, eight at once, with the same result on every machine.
#pragma once

#include <bit>

#include "engine/draw/Picture.h"

// Red, green, blue and alpha, each 0 to 255.
using Light = float __attribute__((vector_size(16)));

inline Light LightOf(Pixel pixel) {
  return Light{pixel.r * 1.f, pixel.g * 1.f, pixel.b * 1.f, pixel.a * 1.f};
}

// A pixel as one number, alpha highest.
using Word = std::uint32_t __attribute__((may_alias));
using TwoWords = std::uint64_t __attribute__((aligned(4), may_alias));
static_assert(std::endian::native == std::endian::little);

inline Word WordOf(Pixel pixel) {
  return std::bit_cast<std::uint32_t>(pixel);
}

// Side by side, and a number for each of them.
constexpr int kAtOnce = 8;
using Pixels = std::uint32_t __attribute__((vector_size(32), aligned(4), may_alias));
using Places = std::int32_t __attribute__((vector_size(32)));
constexpr Places kOrder = {0, 1, 2, 3, 4, 5, 6, 7};

// Their channels, with room for a product: red and blue of each, green and alpha.
using Numbers = std::uint16_t __attribute__((vector_size(32), may_alias));
struct Spread {
  explicit Spread(Pixels pixels)
      : even(reinterpret_cast<Numbers>(pixels) & 255), odd(reinterpret_cast<Numbers>(pixels) >> 8) {}
  Spread(Numbers even, Numbers odd) : even(even), odd(odd) {}
  Pixels Packed() const { return reinterpret_cast<Pixels>(even | odd << 8); }

  Numbers even, odd;
};

// One for each pixel, for both channels.
inline Numbers ForEach(Pixels parts) {
  return reinterpret_cast<Numbers>(parts | parts << 16);
}

// The part of b: 0 to 256.
inline Spread Between(const Spread& a, const Spread& b, Numbers part) {
  Numbers rest = 256 - part;
  return {(a.even * rest + b.even * part + 128) >> 8, (a.odd * rest + b.odd * part + 128) >> 8};
}

inline Spread operator*(const Spread& a, const Spread& b) {
  return {(a.even * b.even + 255) >> 8, (a.odd * b.odd + 255) >> 8};
}

// All of the same colour.
inline Pixels Even(Word color) {
  return Pixels{} + color;
}

// The same for one.
inline Word Between(Word a, Word b, int part) {
  return Between(Spread(Even(a)), Spread(Even(b)), Numbers{} + static_cast<std::uint16_t>(part)).Packed()[0];
}
inline Word Times(Word a, Word b) {
  return (Spread(Even(a)) * Spread(Even(b))).Packed()[0];
}

inline bool IsAny(Pixels pixels) {
  using Halves = std::uint64_t __attribute__((vector_size(32)));
  auto halves = reinterpret_cast<Halves>(pixels);
  return halves[0] | halves[1] | halves[2] | halves[3];
}

// What is seen of pixels over others. What is laid over nothing stays as it is, or clear things would be
// darker in a picture with a clear ground.
inline Pixels Mixed(const Spread& over, Pixels under) {
  Pixels pixels = over.Packed(), alpha = pixels >> 24;
  Pixels laid = Between(Spread(under), Spread(pixels | 0xff000000), ForEach(alpha + (alpha >> 7))).Packed();
  auto stays = reinterpret_cast<Pixels>((under == Pixels{}) & (alpha != Pixels{}));
  return (pixels & stays) | (laid & ~stays);
}

// The same for pictures, of which most pixels are opaque or clear.
inline Pixels Laid(const Spread& over, Pixels under) {
  constexpr std::uint32_t opaque = 0xff000000;
  Pixels pixels = over.Packed(), alphas = pixels & opaque;
  if (!IsAny(alphas ^ opaque)) return pixels;
  return IsAny(alphas) ? Mixed(over, under) : under;
}

// One colour, ready to be laid over many pixels.
struct Ink {
  explicit Ink(Word color)
      : color(Even(color)),
        cover((color >> 24) + (color >> 31)),
        keep(256 - cover),
        even((Spread(Even(color)).even * cover) + 128),
        odd(Spread(Even(color | 0xff000000)).odd * cover + 128) {}
  Pixels Over(Pixels under) const {
    if (cover == 256) return color;
    Spread below(under);
    auto isEmpty = reinterpret_cast<Pixels>(under == Pixels{});
    Pixels mixed = Spread((below.even * keep + even) >> 8, (below.odd * keep + odd) >> 8).Packed();
    return (isEmpty & color) | (~isEmpty & mixed);
  }

  Pixels color;
  std::uint16_t cover, keep;  // in 256ths
  Numbers even, odd;
};

// Light that changes evenly from pixel to pixel, in 256ths. Each number only counts modulo 65536, since a
// step may be below 0.
struct Lights {
  // The same for each pixel.
  explicit Lights(Light light) {
    using Parts = std::uint16_t __attribute__((vector_size(16)));
    using Four = std::uint32_t __attribute__((vector_size(16)));
    constexpr float coarse = 3 << 22;  // numbers of this size know no parts, and end with the whole
    auto parts = reinterpret_cast<Parts>(light * 256 + coarse);
    auto both = reinterpret_cast<Four>(__builtin_shuffle(parts, Parts{0, 4, 2, 6, 0, 4, 2, 6}));
    even = reinterpret_cast<Numbers>(Even(both[0])), odd = reinterpret_cast<Numbers>(Even(both[1]));
  }
  Lights(Numbers even, Numbers odd) : even(even), odd(odd) {}
  friend Lights operator+(const Lights& a, const Lights& b) { return {a.even + b.even, a.odd + b.odd}; }
  friend Lights operator*(const Lights& a, Numbers by) { return {a.even * by, a.odd * by}; }
  friend Lights operator*(const Lights& a, int by) {
    return a * (Numbers{} + static_cast<std::uint16_t>(by));
  }
  // For each pixel, counted from the first one on.
  Lights InOrder() const { return *this * ForEach(reinterpret_cast<Pixels>(kOrder)); }
  Spread Get() const { return {even >> 8, odd >> 8}; }

  Numbers even, odd;
};
