/*
 * Paints landscapes as layers from the sky to the nearest ridge, and a single hill in the same
 * colours. A name picks a row of colours and features, and its hash shifts the ridges sideways, so
 * the same name gives the same view. Each ridge is a list of heights, one for each unit of width,
 * which walls and trees alter before it is filled. All chance comes from a fixed mixing of
 * numbers, with no state behind it.
 */
#include "engine/draw/Landscape.h"

#include <algorithm>

using namespace Shapes;

namespace {

// One bit each, so that a place can combine them with |.
enum : unsigned {
  Pines = 1,
  Walls = 2,
  Banners = 4,
  Water = 8,
  Fire = 16,
  Snow = 32,
  Stars = 64,
  Open = 128,  // no near bank hides the water
};

// The ridges between far and near get blends of these two colours.
struct Place {
  const char* word;  // of the name; a chapter has its number
  int above, below;  // the sky
  int far, near;     // the ridges
  int sun;
  Vec2 sunAt;  // parts of the width and height; above 1 it isn't seen
  unsigned things;
};
// Tried in this order before any chapter number is looked at.
constexpr Place kPlaces[] = {
    {"camp", 0x6a5a78, 0xf0a868, 0xb08a88, 0x3a2c34, 0xffe0a0, {0.72f, 0.69f}, Pines},
    {"hall", 0x4a6a72, 0xd8d8b0, 0x9ab0a4, 0x24403c, 0xfff4d0, {0.3f, 0.7f}, Pines},
    {"mist", 0x184c70, 0x9cd0dc, 0x4094b4, 0x003450, 0xfff4d0, {0.3f, 2}, Pines},
    {"feast", 0x1c2048, 0xb0607c, 0x6a4a78, 0x1c1830, 0xfff0c8, {0.76f, 0.78f}, Stars | Walls},
    {"night", 0x0c1434, 0x3c5a88, 0x3a5078, 0x0c1628, 0xf0f4ff, {0.74f, 0.76f}, Stars | Pines},
    {"river", 0x5c7484, 0xe4dcc4, 0xb4bcb8, 0x5c747c, 0xfff4d8, {0.1f, 0.66f}, Water | Pines | Open},
};
// Serves also as the first chapter, for the number 0.
constexpr Place kElsewhere = {"", 0x46688a, 0xf2cf9a, 0x9fa8a8, 0x2a3f42, 0xfff0cc, {0.7f, 0.66f}, 0};
// Their suns stand where no stage hides them.
constexpr Place kChapters[] = {
    kElsewhere,
    {"", 0x8a7a5c, 0xf4d488, 0xc8a468, 0x4a3c20, 0xfff0b8, {0.7f, 0.66f}, Pines},
    {"", 0x5c6878, 0xe8c0a0, 0xa88c80, 0x382c2c, 0xffe8c8, {0.555f, 0.8f}, Walls},
    {"", 0x4c2c48, 0xf08850, 0xa05848, 0x30181c, 0xffd890, {0.66f, 0.8f}, Walls | Banners},
    {"", 0x5c88a8, 0xe8e0b0, 0x98b088, 0x3c5030, 0xfff8d8, {0.4f, 0.7f}, Water},
    {"", 0x4c8498, 0xf0dca0, 0xa0b070, 0x40481c, 0xfffad0, {0.555f, 0.8f}, Pines | Banners},
    {"", 0x0c1434, 0x50508c, 0x3c4878, 0x0c1424, 0xf4f0d8, {0.7f, 0.78f}, Stars | Walls | Fire},
    {"", 0x4c6478, 0xb8c8c8, 0x8098a0, 0x28404c, 0xf0f4e8, {0.42f, 0.72f}, Water | Walls},
    {"", 0x3c88a0, 0xf8d8a0, 0x88b8a0, 0x1c4848, 0xfff4c8, {0.555f, 0.66f}, Water | Pines},
    {"", 0x7c6450, 0xf0c070, 0xb89058, 0x40281c, 0xffe8a8, {0.4f, 0.64f}, Walls | Banners},
    {"", 0x3c2434, 0xf07830, 0x904838, 0x281418, 0xffc878, {0.42f, 0.6f}, Pines | Fire},
    {"", 0x647888, 0xd0d0c0, 0xa0a8a0, 0x40504c, 0xf8f4e0, {0.6f, 0.72f}, Banners},
    {"", 0x180c24, 0xe05c28, 0x7c2c28, 0x180c14, 0xffc070, {0.4f, 0.62f}, Stars | Water | Fire},
    {"", 0x44809c, 0xe8e8c0, 0x90b890, 0x284c3c, 0xfffce0, {0.42f, 0.7f}, Water | Walls},
    {"", 0x806850, 0xe8b880, 0xb08c68, 0x3c2818, 0xffe4b0, {0.555f, 0.64f}, Walls},
    {"", 0x5078a0, 0xf0c8a8, 0x9898b0, 0x2c3450, 0xfff0d0, {0.7f, 0.64f}, Water | Banners},
    {"", 0x3c2030, 0xe88040, 0x8c5038, 0x2c1c14, 0xffd080, {0.42f, 0.6f}, Pines | Fire | Banners},
    {"", 0x7c98b4, 0xf0f4f8, 0xc8d8e4, 0x6c84a0, 0xffffff, {0.555f, 0.66f}, Snow | Pines},
    {"", 0x3c7c70, 0xe0e890, 0x88b468, 0x123c2c, 0xfff8c0, {0.4f, 0.68f}, Water | Pines},
    {"", 0x080c28, 0x384c7c, 0x2c3c60, 0x080c1c, 0xe8f0ff, {0.5f, 0.84f}, Stars | Banners},
};

const Place& PlaceOf(const LookName& name) {
  for (const Place& place : kPlaces) {
    if (name.Has(place.word)) return place;
  }
  // The remainder keeps the index inside the table: with its 20 rows, chapter 21 looks like
  // chapter 1.
  return kChapters[static_cast<std::size_t>(name.Number(0)) % std::size(kChapters)];
}

// From 0 to 1, always the same for a number.
float Chance(int number) {
  // Unsigned, because the products are meant to wrap around. The last shift leaves 24 bits, which
  // a float holds exactly, so the result stays below 1 and a part of a range never reaches its
  // end.
  unsigned mixed = static_cast<unsigned>(number) * 2654435761u;
  return static_cast<float>((mixed ^ mixed >> 15) * 2246822519u >> 8) / (1 << 24);
}

// Keeps references to canvas and place, so it must not outlive them.
class Landscape {
 public:
  Landscape(Canvas& canvas, const Place& place, float start)
      : m_canvas(canvas), m_size(canvas.GetSize()), m_place(place), m_start(start) {}

  void Paint() {
    PaintSky();
    // From the farthest ridge, 0, to the nearest, 4, each hiding the foot of the one before. Fire
    // glows behind ridge 2, and the water lies behind ridge 3. An open place stops after the water
    // and has neither the last two ridges nor banners.
    for (int ridge = 0; ridge < kRidges; ++ridge) {
      if (ridge == 2 && Has(Fire))
        m_canvas.Shade(Ellipse({m_size.x / 2, m_size.y * 0.36f}, {m_size.x * 0.6f, 8}), Rgb(0xff9038, 0.8f),
                       120);
      if (ridge == 3 && Has(Water)) PaintWater();
      if (ridge == 3 && Has(Open)) break;
      std::vector<float> tops = TopsOf(ridge);
      // Ridge 0 has the far colour, ridge 2 half of each, ridge 4 the near one.
      Color own = Lerp(Rgb(m_place.far), Rgb(m_place.near), ridge / (kRidges - 1.f));
      // The ridge is filled white at its full height, then lowered by 20 to 46 units and filled
      // again in its own colour. What stays white is the snow.
      if (ridge < 2 && Has(Snow)) {
        Fill(tops, Rgb(0xffffff), Rgb(0xffffff));
        for (std::size_t x = 0; x < tops.size(); ++x)
          tops[x] -= 20 + std::abs(std::sin(x * 0.05f + ridge)) * 16 + std::abs(std::sin(x * 0.13f)) * 10;
      }
      Fill(tops, own, Lerp(Lighter(own, 0.3f), Rgb(m_place.below), 0.2f));
      if (ridge == kRidges - 1 && Has(Banners)) PaintBanners(tops);
    }
  }

 private:
  static constexpr int kRidges = 5;

  bool Has(unsigned thing) const { return m_place.things & thing; }

  void PaintSky() {
    Color above = Rgb(m_place.above), below = Rgb(m_place.below), sun = Rgb(m_place.sun);
    m_canvas.Fill(Box(m_canvas.GetArea(-9)), below);
    m_canvas.Fill(Box({-9, m_size.y * 0.45f, m_size.x + 18, m_size.y}), above, below);
    if (Has(Stars)) {
      // One in each square, most of them too small to see.
      constexpr float square = 48;
      m_canvas.Fill(
          [](Vec2 p) {
            // Any positive distance lies outside the shape, so this draws nothing.
            if (p.y < 300) return 99.f;  // hidden by the mountains
            // The factor 97 gives each square its own number as long as a row has no more than 97
            // squares, or 4656 units.
            int x = static_cast<int>(p.x / square), y = static_cast<int>(p.y / square), cell = y * 97 + x;
            // A star keeps 0.2 * 48 = 9.6 units from the border of its square, more than its
            // largest radius of 2.2. That matters because a point looks only at the star of its
            // own square: one that crossed a border would be cut off.
            Vec2 star = {(x + 0.2f + Chance(cell) * 0.6f) * square,
                         (y + 0.2f + Chance(cell + 5000) * 0.6f) * square};
            return (p - star).Length() - Chance(cell + 9000) * 2.2f;
          },
          Rgb(0xffffff, 0.9f), Rgb(0xffffff, 0.1f));
    }
    // Painted before the ridges, so that they can hide a low sun.
    Vec2 at = {m_size.x * m_place.sunAt.x, m_size.y * m_place.sunAt.y};
    m_canvas.Shade(Circle(at, 66), {sun.r, sun.g, sun.b, 0.35f}, 70);
    m_canvas.Fill(Circle(at, 54), Lighter(sun, 0.3f), sun);
  }

  // For each unit from left to right.
  std::vector<float> TopsOf(int ridge) const {
    // Nearer ridges lie lower and are smoother: from half the height and full peaks for ridge 0 to
    // 0.06 of the height and 0.32 of the peaks for ridge 4.
    float low = m_size.y * (0.5f - ridge * 0.11f), rough = 1 - ridge * 0.17f;
    std::vector<float> tops;
    for (int at = 0; at <= m_size.x; ++at) {
      // The 37 moves each ridge to another stretch of the waves, so that they don't repeat one
      // another.
      float x = at / 90.f + m_start + ridge * 37;
      float peaks =
          std::sin(x * 0.6f) * 40 + std::abs(std::sin(x * 0.9f + ridge)) * 58 + std::sin(x * 3.1f) * 7;
      tops.push_back(low + peaks * rough);
    }
    // Walls replace the heights and trees add to them, so the walls have to come first.
    if (ridge == 2 && Has(Walls)) Fortify(tops);
    if (ridge >= 2 && Has(Pines)) Plant(tops, ridge);
    return tops;
  }

  // A level wall with merlons, and towers in it.
  void Fortify(std::vector<float>& tops) const {
    float level = m_size.y * 0.36f;
    for (std::size_t x = 0; x < tops.size(); ++x) {
      // Towers take 112 of every 420 units, merlons 16 of every 28. As 420 and 112 are multiples
      // of 28, each tower starts with a merlon and carries four.
      std::size_t along = x + static_cast<std::size_t>(m_start);
      bool isTower = along % 420 < 112;
      tops[x] = level + (isTower ? 44 : 0) + (along % 28 < 16 ? 11 : 0);
    }
  }

  void Plant(std::vector<float>& tops, int ridge) const {
    // Gives each ridge its own run of chance numbers.
    int number = ridge * 1000;
    for (int left = 0; left < m_size.x; ++number) {
      // From 16 to 35 units wide, so the loop always moves on.
      int width = 16 + static_cast<int>(Chance(number) * 20), right = left + width;
      // They stand in groups.
      bool grows = std::sin(left / 130.f + ridge * 2 + m_start) + Chance(number + 300) > 0.35f;
      // Where nothing grows the loop is skipped, but the width still counts, which leaves a
      // clearing. The last tree is cut at the end of the list.
      for (int x = left; grows && x < std::min<int>(right, static_cast<int>(tops.size())); ++x) {
        // aside is 0 at the trunk and 1 at the edge, and branches is a saw with three teeth on
        // each side. On ridge 2 a tree 20 wide is 20 * 1.9 = 38 high in the middle, and halfway
        // out 38 * (1 - 0.5 - 0.09), about 15.6.
        float aside = std::abs(2.f * (x - left) / width - 1), branches = std::fmod(aside * 3, 1.f) * 0.18f;
        tops[x] += width * (1.5f + ridge * 0.2f) * std::max(1 - aside - branches, 0.f);
      }
      left = right;
    }
  }

  void Fill(const std::vector<float>& tops, Color top, Color bottom) {
    // Needs at least one height. Points beyond either side take the height at that end, by the
    // Clamp below.
    int last = static_cast<int>(tops.size()) - 1;
    // Whatever lies deeper is hidden by the next ridge.
    float floor = *std::min_element(tops.begin(), tops.end()) - m_size.y * 0.24f;
    // Negative between the floor and the ridge's height at this x, which is the inside of the
    // shape.
    m_canvas.Fill(
        [&](Vec2 p) { return std::max(p.y - tops[Clamp(static_cast<int>(p.x), 0, last)], floor - p.y); }, top,
        bottom);
  }

  void PaintWater() {
    Rect lake = {-9, -9, m_size.x + 18, m_size.y * 0.3f + 9};
    // The sky's colours upside down, the lower one at the far shore, both mixed with that of the
    // far ridge.
    m_canvas.Fill(Box(lake), Lerp(Rgb(m_place.below), Rgb(m_place.far), 0.3f),
                  Lerp(Rgb(m_place.above), Rgb(m_place.far), 0.4f));
    float x = m_size.x * m_place.sunAt.x;
    for (int i = 0; i < 6; ++i) {
      // Glints lie below the sun and get narrower towards the viewer: 100 to 150 wide for the
      // first, 30 to 80 for the last.
      float wide = 150 - i * 14 - Chance(i) * 50, y = lake.Top() - 9 - i * 9;
      Shape glint = Box({x - wide / 2 + (Chance(i + 9) - 0.5f) * 90, y, wide, 2}, 1);
      m_canvas.Fill(glint, {1, 1, 1, 0.4f});
    }
  }

  // They stand on the nearest ridge, and so low that nothing on a chapter's map hides them.
  void PaintBanners(const std::vector<float>& tops) {
    for (int i = 0; i < 9; ++i) {
      // One banner in each ninth of the width, at 0.2 to 0.8 of it, so x stays inside tops.
      int x = static_cast<int>((i + 0.2f + Chance(i + 40) * 0.6f) * m_size.x / 9);
      // The foot is sunk 8 units into the ridge, so that no gap shows where the ground slopes.
      float top = m_size.y * 0.22f - Chance(i + 70) * 14, foot = tops[x] - 8;
      m_canvas.Fill(Box({x - 2.f, foot, 4, top - foot}), Toned(Rgb(m_place.near), 0.8f));
      m_canvas.Fill(Box({x + 2.f, top - 44, 28, 42}), Rgb(0xb03428), Rgb(0x8a241c));
    }
  }

  Canvas& m_canvas;
  Vec2 m_size;
  const Place& m_place;
  float m_start;
};

}  // namespace

void PaintLandscape(Canvas& canvas, const LookName& name) {
  // The start is a whole number from 0 to 999.
  Landscape(canvas, PlaceOf(name), static_cast<float>(name.hash % 1000)).Paint();
}

void PaintHill(Canvas& canvas, const LookName& name) {
  const Place& place = PlaceOf(name);
  Vec2 size = canvas.GetSize();
  Color own = Lerp(Rgb(place.far), Rgb(place.near), 0.7f);
  // It reaches beyond the picture; its top is all that one sees of its roundness.
  Shape hill = Ellipse({size.x / 2, -size.y}, {size.x * 1.6f, size.y * 2 - 2});
  // The hill peaks two units below the upper edge: for a height of 100 at -100 + 198 = 98, falling
  // to about 88 at the sides. The blend is the same as for the ridges in Paint, so the two should
  // change together.
  canvas.Fill(hill, own, Lerp(Lighter(own, 0.3f), Rgb(place.below), 0.2f));
}
