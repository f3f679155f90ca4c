// How pixels are mixed and laid over others, several at once, with the same result on every machine.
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

// The four channels, each with room for a product, so that one operation does for all of them.
using Channels = std::uint64_t;
constexpr Channels kBytes = 0x00ff00ff00ff00ff, kHalf = 0x0080008000800080;

inline Channels Spread(Word word) {
  Channels channels = word;
  channels = (channels | channels << 16) & 0x0000ffff0000ffff;
  return (channels | channels << 8) & kBytes;
}

inline Word Packed(Channels channels) {
  channels = (channels | channels >> 8) & 0x0000ffff0000ffff;
  return static_cast<std::uint32_t>(channels | channels >> 16);
}

// The part of b: 0 to 256.
inline Channels Between(Channels a, Channels b, unsigned part) {
  return (a * (256 - part) + b * part + kHalf) >> 8 & kBytes;
}

// The same of two pixels side by side.
using TwoPixels = Channels __attribute__((vector_size(16)));
using FourPixels = std::uint32_t __attribute__((vector_size(16), aligned(4), may_alias));
using FourNumbers = std::int32_t __attribute__((vector_size(16)));

// As numbers of their own, which are multiplied each by each.
using Pair = std::uint16_t __attribute__((vector_size(16), aligned(4), may_alias));
using Bytes = std::uint8_t __attribute__((vector_size(16), aligned(4), may_alias));
struct FourSpread {
  Pair first, second;
};

inline FourSpread SpreadFour(Bytes all) {
  Bytes none = {};
  auto pair = [](Bytes bytes) { return reinterpret_cast<Pair>(bytes); };
  return {pair(__builtin_shuffle(all, none, Bytes{0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23})),
          pair(__builtin_shuffle(all, none,
                                 Bytes{8, 16, 9, 17, 10, 18, 11, 19, 12, 20, 13, 21, 14, 22, 15, 23}))};
}

inline FourSpread SpreadFour(const Word* pixels) {
  return SpreadFour(*reinterpret_cast<const Bytes*>(pixels));
}

inline Pair Between(Pair a, Pair b, Pair part) {
  return (a * (256 - part) + b * part + 128) >> 8;
}

inline FourSpread Times(const FourSpread& pixels, Pair color) {
  return {(pixels.first * color + 255) >> 8, (pixels.second * color + 255) >> 8};
}

// As Lay, for four pixels at once.
inline void LayFour(const FourSpread& over, Word* to) {
  auto packed = [](Pair a, Pair b) {
    return __builtin_shuffle(reinterpret_cast<Bytes>(a), reinterpret_cast<Bytes>(b),
                             Bytes{0, 2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30});
  };
  Bytes pixels = packed(over.first, over.second), &under = *reinterpret_cast<Bytes*>(to);
  auto halves = reinterpret_cast<TwoPixels>(pixels);
  constexpr Channels alphas = 0xff000000ff000000;
  if (((halves[0] | halves[1]) & alphas) == 0) return;
  if ((halves[0] & halves[1] & alphas) != alphas) {
    FourSpread below = SpreadFour(to);
    auto lay = [](Pair over, Pair under) {
      Pair alpha = __builtin_shuffle(over, Pair{3, 3, 3, 3, 7, 7, 7, 7});
      return Between(under, over | Pair{0, 0, 0, 255, 0, 0, 0, 255}, alpha + (alpha >> 7));
    };
    auto plain = reinterpret_cast<FourPixels>(pixels);
    auto stays = reinterpret_cast<FourPixels>((reinterpret_cast<FourPixels>(under) == FourPixels{}) &
                                              (plain >> 24 != FourPixels{}));
    auto laid =
        reinterpret_cast<FourPixels>(packed(lay(over.first, below.first), lay(over.second, below.second)));
    pixels = reinterpret_cast<Bytes>((plain & stays) | (laid & ~stays));
  }
  under = pixels;
}

// In 256ths, for both pixels.
inline TwoPixels In256ths(Light light) {
  auto spread = reinterpret_cast<TwoPixels>(__builtin_convertvector(light * 256, FourNumbers));
  auto halves = reinterpret_cast<FourNumbers>(spread | spread >> 16);
  return reinterpret_cast<TwoPixels>(__builtin_shuffle(halves, FourNumbers{0, 2, 0, 2}));
}

// The same for steps, which may be below 0, since nothing is lost between the channels.
inline Channels StepIn256ths(Light light) {
  auto channel = [&](int i) {
    return static_cast<Channels>(static_cast<std::int64_t>(light[i] * 256)) << 16 * i;
  };
  return channel(0) + channel(1) + channel(2) + channel(3);
}

inline Word Times(Word a, Word b) {
  auto channel = [&](int at) { return ((a >> at & 255) * (b >> at & 255) + 255) >> 8 << at; };
  return channel(0) | channel(8) | channel(16) | channel(24);
}

// What is laid over nothing stays as it is, or clear things would be darker in a picture with a clear ground.
inline void Lay(Word over, Word& under) {
  unsigned alpha = over >> 24;
  if (alpha == 255 || (!under && alpha)) {
    under = over;
  } else if (alpha > 0) {
    under = Packed(Between(Spread(under), Spread(over | 0xff000000), alpha + (alpha >> 7)));
  }
}

// One colour, ready to be laid over many pixels.
struct Ink {
  // Each number holds two channels.
  using Block = std::uint16_t __attribute__((vector_size(16), aligned(4), may_alias));

  explicit Ink(Word color) : color(color), cover((color >> 24) + (color >> 31)), keep(256 - cover) {
    over = reinterpret_cast<Block>(FourPixels{} + (color | 0xff000000));
    low = (over & 255) * cover + 128, high = (over >> 8) * cover + 128;
  }
  void LayFour(Word* to) const {
    Block& under = *reinterpret_cast<Block*>(to);
    if (cover == 256) return void(under = over);
    auto isEmpty = reinterpret_cast<FourPixels>(reinterpret_cast<FourPixels>(under) == FourPixels{});
    auto mixed = reinterpret_cast<FourPixels>(((under & 255) * keep + low) >> 8 |
                                              (((under >> 8) * keep + high) & 0xff00));
    under = reinterpret_cast<Block>((isEmpty & color) | (~isEmpty & mixed));
  }

  Word color;
  std::uint16_t cover, keep;  // in 256ths
  Block over, low, high;
};

// One opaque colour on so many pixels. Up to four behind them are touched, but stay as they are.
inline void LayEven(Word* to, int count, FourPixels over) {
  do {
    auto isInside = reinterpret_cast<FourPixels>(FourNumbers{0, 1, 2, 3} < FourNumbers{} + count);
    FourPixels& under = *reinterpret_cast<FourPixels*>(to);
    under = (over & isInside) | (under & ~isInside);
    to += 4;
    count -= 4;
  } while (count > 0);
}

// Opaque pixels, of which the first two are given in 256ths. Up to four behind them are touched, but stay as
// they are.
inline void LayOpaque(Word* to, int count, TwoPixels here, TwoPixels step) {
  // Without a question for each pixel or each empty row: guessing wrong costs more than the work.
  do {
    TwoPixels next = here + step;
    auto over = reinterpret_cast<FourPixels>(
        __builtin_shuffle(reinterpret_cast<Bytes>(here), reinterpret_cast<Bytes>(next),
                          Bytes{1, 3, 5, 7, 9, 11, 13, 15, 17, 19, 21, 23, 25, 27, 29, 31}));
    auto isInside = reinterpret_cast<FourPixels>(FourNumbers{0, 1, 2, 3} < FourNumbers{} + count);
    FourPixels& under = *reinterpret_cast<FourPixels*>(to);
    under = (over & isInside) | (under & ~isInside);
    here = next + step;
    to += 4;
    count -= 4;
  } while (count > 0);
}

// So many of them, at most four. Those behind are touched, but stay as they are.
inline void LaySome(const FourSpread& over, Word* to, int count) {
  auto isInside = reinterpret_cast<FourPixels>(FourNumbers{0, 1, 2, 3} < FourNumbers{} + count);
  FourPixels &under = *reinterpret_cast<FourPixels*>(to), before = under;
  LayFour(over, to);
  under = (under & isInside) | (before & ~isInside);
}

// The same for clear ones, each laid over what is there.
inline void LayClear(Word* to, int count, TwoPixels here, TwoPixels step) {
  auto pair = [](TwoPixels pixels) { return reinterpret_cast<Pair>(pixels) >> 8; };
  for (; count > 0; count -= 4, to += 4, here += step * 2)
    LaySome({pair(here), pair(here + step)}, to, count);
}
