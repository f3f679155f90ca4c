#include "engine/draw/Looks.h"

#include <algorithm>

#include "engine/draw/Theme.h"

using namespace Shapes;
using Theme::gold;
using Theme::jade;
using Theme::parchment;
using Theme::vermilion;

namespace {

// Round buttons that carry a sign.
void PaintSign(Canvas& canvas, Color color, const Shape& sign) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape disc = Circle(centre, centre.x - 4);
  canvas.Shade(Circle(centre + Vec2{0, -1.5f}, centre.x - 4), {0, 0, 0, 0.5f}, 4);
  canvas.Fill(disc, Lighter(color, 0.15f), Toned(color, 0.7f));
  canvas.Fill(Edge(Grown(disc, -1), 2.5f), Lighter(gold), Toned(gold, 0.8f));
  canvas.Fill(Grown(sign, 1), Toned(color, 0.5f));
  canvas.Fill(sign, parchment);
}

// From white to red, and beyond. Blue is light and purple dark, green is light and red dark, for those who
// can't tell them apart by their hue.
Color QualityColor(int level) {
  const int colors[] = {0xc4d4dc, 0xc4d4dc, 0x7ce492, 0x58bcf8, 0xa048e0, 0xf2c23e, 0xd43038, 0xff8a3c};
  return Rgb(colors[Clamp(level, 0, 7)]);
}

}  // namespace

void PaintWindow(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  Shape plate = Box(canvas.GetArea(5), 7);
  canvas.Shade(Box(canvas.GetArea(4), 8), {0, 0, 0, 0.5f}, 8);
  canvas.Fill(plate, Rgb(0x4a2b26), Rgb(0x2b1917));
  canvas.Fill(Edge(Grown(plate, -1), 3), gold, Toned(gold));
  // The thin line steps back at the corners, as on old furniture.
  Shape line = Box(canvas.GetArea(12));
  for (float x : {12.f, size.x - 12}) {
    for (float y : {12.f, size.y - 12}) line = Without(line, Box({x - 6, y - 6, 12, 12}));
  }
  canvas.Fill(Edge(line, 1.2f), Rgb(0xe6b85c, 0.55f));
  for (float x : {12.f, size.x - 12}) {
    for (float y : {12.f, size.y - 12}) canvas.Fill(Box({x - 2, y - 2, 4, 4}), gold);
  }
}

// The bar along a screen's upper edge, which throws a shadow on what lies below.
void PaintTopbar(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  Rect bar = {-9, 8, size.x + 18, size.y};
  canvas.Shade(Box(bar), {0, 0, 0, 0.6f}, 14);
  canvas.Fill(Box(bar), Rgb(0x4a2b26), Rgb(0x2b1917));
  canvas.Fill(Box({-9, 12, size.x + 18, 1}), Rgb(0x8a6a3a));
  canvas.Fill(Box({-9, 7, size.x + 18, 2}), gold);
}

namespace {

struct Lacquer {
  const char* state;
  int top, bottom, edge;
};
constexpr Lacquer kRaised[] = {
    {"off", 0x432e29, 0x33231f, 0x644c3e},    {"own", 0x2e684f, 0x204938, 0xf0cc78},
    {"chosen", 0x8f4c38, 0x622f24, 0xf0cc78}, {"gold", 0x94702c, 0x6c4e1c, 0xf6e0a0},
    {"", 0x724738, 0x503128, 0xb4864c},
};
constexpr Lacquer kRow[] = {
    {"off", 0x30221d, 0x251a16, 0x50392a},
    {"own", 0x2e684f, 0x204938, 0xf0cc78},
    {"chosen", 0x8f4c38, 0x622f24, 0xf0cc78},
    {"", 0x5a382f, 0x422820, 0x835e36},
};

const Lacquer& StateOf(const LookName& name, const Lacquer* lacquer) {
  while (*lacquer->state && !name.Has(lacquer->state)) ++lacquer;
  return *lacquer;
}

}  // namespace

// Cards and rows, which can be touched, stand out from what they lie on.
void PaintRaised(Canvas& canvas, const LookName& name) {
  auto [state, top, bottom, edge] = StateOf(name, kRaised);
  Shape card = Box(canvas.GetArea(4), 7);
  canvas.Shade(Grown(card, 1), {0, 0, 0, 0.45f}, 5);
  canvas.Fill(card, Rgb(top), Rgb(bottom));
  canvas.Fill(Edge(Grown(card, -1), 2), Rgb(edge), Toned(Rgb(edge), 0.8f));
}

void PaintRow(Canvas& canvas, const LookName& name) {
  auto [state, top, bottom, edge] = StateOf(name, kRow);
  Shape row = Box(canvas.GetArea(1), 6);
  canvas.Fill(row, Rgb(top), Rgb(bottom));
  canvas.Fill(Edge(Grown(row, -0.5f), edge == 0xf0cc78 ? 2 : 1), Rgb(edge));
}

void PaintPlate(Canvas& canvas, const LookName&) {
  Shape plate = Box(canvas.GetArea(1), 6);
  canvas.Fill(plate, Rgb(0x160e0a, 0.72f), Rgb(0x241812, 0.72f));
  canvas.Fill(Edge(Grown(plate, -0.5f), 1), Rgb(0xb98c50, 0.55f));
}

void PaintPaper(Canvas& canvas, const LookName&) {
  Shape plate = Box(canvas.GetArea(2), 4);
  canvas.Fill(plate, parchment, Rgb(0xe6d0a0));
  canvas.Fill(Edge(Grown(plate, -0.5f), 1.5f), Rgb(0x9a7440));
}

// Below a paper on which somebody speaks; it opens the paper's edge.
void PaintSpeechTip(Canvas& canvas, const LookName&) {
  Color paper = Rgb(0xe6d0a0), edge = Rgb(0x9a7440);
  canvas.Fill(Polygon({{1, 14}, {23, 14}, {12, 0}}), edge);
  canvas.Fill(Polygon({{3, 16}, {21, 16}, {12, 3}}), paper);
}

void PaintShade(Canvas& canvas, const LookName&) {
  canvas.Fill(Box(canvas.GetArea(-1)), {0, 0, 0, 1});
}
// Over a thing that can't be used now; it has the round corners of its tile.
void PaintCellShade(Canvas& canvas, const LookName&) {
  canvas.Fill(Box(canvas.GetArea(2), 7), {0, 0, 0, 1});
}
// For a moment it floats above whatever is there.
void PaintToast(Canvas& canvas, const LookName&) {
  constexpr float shadow = 8;
  Shape pill = Box(canvas.GetArea(shadow), canvas.GetSize().y / 2 - shadow);
  canvas.Shade(Grown(pill, 1), {0, 0, 0, 0.6f}, shadow - 1);
  canvas.Fill(pill, Rgb(0x3e2820), Rgb(0x241612));
  canvas.Fill(Edge(Grown(pill, -1), 1.5f), Rgb(0xd8a850));
}

void PaintWhite(Canvas& canvas, const LookName&) {
  canvas.Fill(Box(canvas.GetArea(-1)), {1, 1, 1, 1});
}

void PaintTitle(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  Shape ribbon = Polygon({{2, size.y / 2},
                          {14, size.y - 4},
                          {size.x - 14, size.y - 4},
                          {size.x - 2, size.y / 2},
                          {size.x - 14, 4},
                          {14, 4}});
  canvas.Fill(ribbon, vermilion, Toned(vermilion));
  canvas.Fill(Edge(Grown(ribbon, -1), 2), gold, Toned(gold, 0.75f));
}

namespace {

// What a press does, wherever the button is. Others are red: the step that matters.
// The grey is dark, since some screens write on it in a pale grey.
constexpr int kJade = 0x4c9670, kSlate = 0x4f6f94, kAmber = 0xc27d23, kGilded = 0xdcae3c, kQuiet = 0x5e4036,
              kGrey = 0x3a3735, kLit = 0xd88a2c;
constexpr struct {
  const char* words;
  int color;
} kButtons[] = {
    {"disable disabled gray grey", kGrey},    {"quiet min max", kQuiet},
    {"cancel return back exit blue", kSlate}, {"buy", kAmber},
    {"get receive collect", kJade},
};

// "button4" costs something, "button4_0" would if it could be pressed.
int ColorOf(const LookName& name) {
  constexpr int numbered[] = {0, 0, kJade, kSlate, kAmber, 0, 0, 0, 0, kGilded};
  if (name.Has("switch")) return name.Number(1) ? kLit : kQuiet;
  if (name.letters == "button" && name.numbers.size() == 2) return kGrey;
  for (auto& [words, color] : kButtons) {
    if (name.Has(words)) return color;
  }
  return name.letters == "button" ? numbered[Clamp(name.Number(0), 0, 9)] : 0;
}

}  // namespace

bool IsOff(const LookName& button) {
  return ColorOf(button) == kGrey;
}

void PaintButton(Canvas& canvas, const LookName& name) {
  int known = ColorOf(name);
  bool off = IsOff(name);
  Color color = known ? Rgb(known) : vermilion;
  if (name.Has("hover over")) color = Lighter(color, 0.2f);
  if (name.Has("press pressed down")) color = Toned(color, 0.8f);
  Vec2 size = canvas.GetSize();
  Shape plate = Box({3, 4, size.x - 6, size.y - 7}, 9);
  canvas.Shade(Box({3, 2, size.x - 6, size.y - 7}, 9), {0, 0, 0, 0.45f}, 4);
  canvas.Fill(plate, Lighter(color, 0.15f), Toned(color, 0.72f));
  canvas.Fill(Both(Grown(plate, -3), Box({0, size.y * 0.52f, size.x, size.y})), {1, 1, 1, 0.16f},
              {1, 1, 1, 0.04f});
  canvas.Fill(Edge(Grown(plate, -1), 2), off ? Rgb(0x98928a) : Lighter(gold),
              off ? Rgb(0x706a63) : Toned(gold, 0.8f));
}

void PaintTab(Canvas& canvas, const LookName& name) {
  // tab1_1 is the chosen one, tab1_2 another.
  bool chosen = name.Number(1) == 1 || name.Has("selected");
  Shape plate = Box(canvas.GetArea(2), 7);
  canvas.Fill(plate, chosen ? Lighter(vermilion, 0.1f) : Rgb(0x4a352b),
              chosen ? Toned(vermilion) : Rgb(0x33241d));
  canvas.Fill(Edge(Grown(plate, -1), 2), chosen ? gold : Rgb(0x8a6a42),
              chosen ? Toned(gold, 0.8f) : Rgb(0x6a5034));
}

void PaintBar(Canvas& canvas, const LookName& name) {
  Shape bar = Box(canvas.GetArea(1), canvas.GetSize().y / 2 - 1);
  if (name.Has("bg background back bottom")) {
    canvas.Fill(bar, Rgb(0x120b08, 0.9f), Rgb(0x2a1d16, 0.9f));
    canvas.Fill(Edge(Grown(bar, -0.5f), 1.5f), Rgb(0x8a6a42));
    return;
  }
  // Bars that lie one on the other: "progress3_1" and so on.
  constexpr int layers[] = {0xa8a49c, 0xf08a28, 0xa668e0, 0x4a90d8, 0x62b46c, 0xd8483a};
  bool isLayer = name.Has("progress") && name.numbers.size() == 2 && name.numbers[1] < 6;
  Color color = isLayer                               ? Rgb(layers[name.numbers[1]])
                : name.Has("hp blood health red")     ? Rgb(0xd8483a)
                : name.Has("mp blue soul anger")      ? Rgb(0x4a90d8)
                : name.Has("exp loyalty gold yellow") ? Rgb(0xe8b040)
                                                      : Rgb(0x62b46c);
  bar = Grown(bar, -2);
  canvas.Fill(bar, Lighter(color), Toned(color, 0.75f));
  canvas.Fill(Both(bar, Box({0, canvas.GetSize().y * 0.55f, canvas.GetSize().x, canvas.GetSize().y})),
              {1, 1, 1, 0.3f});
}

void PaintClose(Canvas& canvas, const LookName&) {
  PaintSign(canvas, vermilion, Either(Stroke({{17, 17}, {31, 31}}, 5), Stroke({{17, 31}, {31, 17}}, 5)));
}

void PaintPlus(Canvas& canvas, const LookName&) {
  PaintSign(canvas, jade, Either(Stroke({{15, 24}, {33, 24}}, 5), Stroke({{24, 15}, {24, 33}}, 5)));
}

void PaintMinus(Canvas& canvas, const LookName&) {
  PaintSign(canvas, Rgb(0x4f6f94), Stroke({{15, 24}, {33, 24}}, 5));
}

void PaintQuestion(Canvas& canvas, const LookName&) {
  PaintSign(canvas, Rgb(0x9a7440), Circle({24, 14}, 0.5f));
  canvas.Write('?', {24, 25}, 28, parchment, parchment, 0.6f);
}

void PaintArrow(Canvas& canvas, const LookName& name) {
  Vec2 way = name.Has("left back return prev pre last")   ? Vec2{-1, 0}
             : name.Has("up rising top strength")         ? Vec2{0, 1}
             : name.Has("down falling bottom weak y g r") ? Vec2{0, -1}
                                                          : Vec2{1, 0};
  Vec2 side = {-way.y, way.x}, centre = {24, 24};
  Vec2 tip = centre + way * 9, end = centre - way * 6;
  Shape arrow = Stroke({end + side * 14, tip, end - side * 14}, 8);
  canvas.Shade(Grown(arrow, 2), Rgb(0x2a1a12, 0.9f), 3);
  Color color = name.Has("strength r") ? Rgb(0xff5030)
                : name.Has("g")        ? Rgb(0x58d060)
                : name.Has("weak")     ? Rgb(0x70a0d8)
                                       : gold;
  canvas.Fill(arrow, Lighter(color), Toned(color, 0.85f));
}

void PaintCheck(Canvas& canvas, const LookName&) {
  Shape check = Stroke({{11, 25}, {20, 15}, {37, 35}}, 7);
  canvas.Shade(Grown(check, 2), Rgb(0x14301c, 0.9f), 3);
  canvas.Fill(check, Rgb(0x9cf0a0), Rgb(0x3fae58));
}

// Red calls: something is there to be taken. A calm one tells what could be done.
void PaintDot(Canvas& canvas, const LookName& name) {
  bool isCalm = name.Has("calmtip");
  canvas.Shade(Circle({12, 11}, 9), {0, 0, 0, 0.5f}, 4);
  canvas.Fill(Circle({12, 12}, 9), Rgb(isCalm ? 0xfff0b0 : 0xff6a50), Rgb(isCalm ? 0xe0a030 : 0xd02818));
  canvas.Fill(Edge(Circle({12, 12}, 9), 1.5f), isCalm ? Rgb(0x5a3010) : Color{1, 0.95f, 0.85f, 1});
}

void PaintFrame(Canvas& canvas, const LookName& name) {
  // Frames of heroes count their steps within a colour too.
  const int colors[] = {0, 1, 2, 2, 3, 3, 3, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5, 6, 6, 6, 6, 6, 6};
  int level = name.Number(0);
  Color color = QualityColor(name.Has("settingprofession") ? colors[Clamp(level, 0, 22)]
                             : name.Has("landui")          ? 3  // blue: friends
                             : name.Has("hongdui")         ? 6  // red: foes
                             : level > 0                   ? level
                                                           : 5);
  if (name.Has("headbox portrait") && level == 8) color = Rgb(0x38c8b8);  // one that is no quality's
  if (name.Has("gray grey")) color = Rgb(0x8f8a84);                       // of an empty place
  Vec2 size = canvas.GetSize();
  Shape frame = Box(canvas.GetArea(4), 7);
  // Those of things lie below them; those of people lie on their heads.
  if (name.Has("settinggoods settingfragment"))
    canvas.Fill(frame, Lerp(Rgb(0x3d2420), color, 0.06f), Lerp(Rgb(0x3d2420), color, 0.45f));
  canvas.Shade(Edge(frame, 5), {0, 0, 0, 0.6f}, 6);
  canvas.Fill(Edge(frame, 5), Lighter(color, 0.45f), Toned(color, 0.7f));
  canvas.Fill(Edge(frame, 1), Lighter(color, 0.7f), color);
  for (float x : {7.f, size.x - 7}) {
    for (float y : {7.f, size.y - 7}) {
      canvas.Fill(Circle({x, y}, 4), Lighter(color, 0.6f), Toned(color, 0.7f));
    }
  }
}

// An empty place for a thing, sunk into its ground.
void PaintCell(Canvas& canvas, const LookName&) {
  Shape cell = Box(canvas.GetArea(2), 7);
  canvas.Fill(cell, Rgb(0x24160f), Rgb(0x4a3428));
  canvas.Fill(Edge(Grown(cell, -1), 2.5f), Rgb(0xb8a890), Rgb(0x7c6c58));
}

void PaintGlow(Canvas& canvas, const LookName&) {
  Shape frame = Box(canvas.GetArea(8), 8);
  canvas.Shade(Edge(frame, 4), Rgb(0xffd860, 0.8f), 10);
  canvas.Fill(Edge(frame, 2.5f), Rgb(0xfff2b0));
}

void PaintLine(Canvas& canvas, const LookName& name) {
  Vec2 size = canvas.GetSize();
  canvas.Fill(Box({0, size.y / 2 - 0.5f, size.x, 1}), Rgb(name.Has("gray") ? 0xc8c4bc : 0xe6b85c, 0.7f));
}

// "star3_2" belongs to the third tier; tiers have the colours of qualities.
void PaintStar(Canvas& canvas, const LookName& name) {
  constexpr int gold = 0xf8c838, tiers[] = {0x60d058, 0x68bcff, 0xa050e8, gold, 0xd83c30};
  bool off = name.Has("gray grey empty"), hasTier = name.numbers.size() > 1 && name.Number(0) == 3;
  Color color = Rgb(off ? 0x6a5f58 : hasTier ? tiers[name.Number(1) % 5] : gold);
  Shape star = Star({16, 15}, 14);
  canvas.Shade(Grown(star, 1), Rgb(0x2a1408, 0.9f), 2.5f);
  canvas.Fill(star, Lighter(color, 0.5f), Toned(color, 0.85f));
}

// What an icon lies on where the scene shows behind it. Those of buttons tell what these are for.
void PaintDisc(Canvas& canvas, const LookName& name) {
  struct Group {
    const char* word;
    int top, bottom;
  };
  constexpr Group groups[] = {{"fight", 0x74322a, 0x280e0a},  {"growth", 0x3f6a54, 0x14281e},
                              {"people", 0x44587e, 0x161e32}, {"shop", 0x8a6a34, 0x342410},
                              {"events", 0x74466a, 0x2a1428}, {"disc", 0x6b4636, 0x2a1a14}};
  const Group& group = *std::ranges::find_if(groups, [&](const Group& one) { return name.Has(one.word); });
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape disc = Circle(centre, centre.x - 4);
  canvas.Shade(Circle(centre + Vec2{0, -2}, centre.x - 4), {0, 0, 0, 0.5f}, 4);
  canvas.Fill(disc, Rgb(group.top, 0.92f), Rgb(group.bottom, 0.92f));
  canvas.Fill(Edge(Grown(disc, -1), 2), Lighter(gold), Toned(gold, 0.75f));
}

// A ring of light, through which one sees.
void PaintHalo(Canvas& canvas, const LookName&) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape ring = Edge(Circle(centre, centre.x - 8), 6);
  canvas.Shade(Grown(ring, 1), Rgb(0x5a2c10, 0.7f), 4);
  canvas.Fill(ring, Rgb(0xfff4c0), Rgb(0xf8c850));
}

// A letter on a disc: the kingdoms, and how heroes fight.
void PaintEmblem(Canvas& canvas, const LookName& name) {
  const char32_t* letters = name.Has("country") ? U"無魏蜀呉漢群無" : U"無計攻守無無無";
  const int colors[] = {0x807468, 0x3c6cb8, 0x3c9058, 0xc04030, 0xc89030, 0x8850a8, 0x807468};
  int which = Clamp(name.Number(0), 0, 6);
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape disc = Circle(centre, centre.x - 3);
  canvas.Fill(disc, Lighter(Rgb(colors[which]), 0.1f), Toned(Rgb(colors[which])));
  canvas.Fill(Edge(Grown(disc, -1), 2.5f), Lighter(gold), Toned(gold, 0.8f));
  canvas.Write(letters[which], centre, 24, parchment, parchment, 0.6f);
}

// Hangs from the corner of a card.
void PaintPennant(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  Shape cloth =
      Polygon({{2, size.y - 2}, {size.x - 2, size.y - 2}, {size.x - 2, 2}, {size.x / 2, 9}, {2, 2}});
  canvas.Fill(cloth, Rgb(0xe04c38), Rgb(0xb02c1e));
  canvas.Fill(Edge(Grown(cloth, -0.5f), 1.5f), Rgb(0xffd890));
}

// A strip of silk with forked ends.
void PaintRibbon(Canvas& canvas, const LookName& name) {
  int silk = name.Has("blue") ? 0x2484b4 : name.Has("violet") ? 0x62459a : 0xa23c58;
  Vec2 size = canvas.GetSize();
  Shape strip = Polygon({{2, 3},
                         {12, size.y / 2},
                         {2, size.y - 3},
                         {size.x - 2, size.y - 3},
                         {size.x - 12, size.y / 2},
                         {size.x - 2, 3}});
  canvas.Fill(strip, Rgb(silk), Toned(Rgb(silk), 0.7f));
  canvas.Fill(Edge(Grown(strip, -0.5f), 1.5f), gold, Toned(gold, 0.75f));
}

// Of the first three.
void PaintMedal(Canvas& canvas, const LookName& name) {
  constexpr int metals[] = {0xe8bc50, 0xb4bec8, 0xc48058};
  int rank = Clamp(name.Number(0), 1, 3) - 1;
  Color metal = Rgb(metals[rank]);
  for (float side : {-1.f, 1.f}) {
    float x = 24 + side;
    canvas.Fill(
        Polygon({{x, 16}, {x + side * 12, 16}, {x + side * 15, 2}, {x + side * 8, 6}, {x + side * 2, 1}}),
        Rgb(0xb03a2a), Rgb(0x8a2a1e));
  }
  canvas.Shade(Circle({24, 26}, 17), {0, 0, 0, 0.5f}, 4);
  canvas.Fill(Circle({24, 27}, 17), Lighter(metal, 0.3f), Toned(metal, 0.82f));
  canvas.Fill(Edge(Circle({24, 27}, 14), 1.5f), Lighter(metal, 0.75f));
  canvas.Write(
      U"一二三" [rank], { 24, 27 }, 20, Rgb(0x4a2010), Rgb(0x4a2010), 0.8f);
}

// What a figure stands on, which brings its own shadow.
void PaintCarpet(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize(), centre = size * 0.5f, radii = {size.x * 0.475f, size.y * 0.43f};
  auto round = [&](float part) { return Ellipse(centre, radii * part); };
  canvas.Shade(Ellipse(centre + Vec2{0, -2}, radii), {0, 0, 0, 0.5f}, 5);
  canvas.Fill(round(1), gold, Toned(gold, 0.65f));
  canvas.Fill(round(0.96f), Rgb(0x98302a), Rgb(0xb83a28));
  canvas.Fill(round(0.88f), gold);
  canvas.Fill(round(0.87f), Rgb(0xa43426), Rgb(0xc84430));
}

// A board of twelve fields, the first at the top.
void PaintWheel(Canvas& canvas, const LookName&) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  float radius = centre.x - 6;
  canvas.Shade(Circle(centre + Vec2{0, -2}, radius), {0, 0, 0, 0.5f}, 6);
  canvas.Fill(Circle(centre, radius), Lighter(gold), Toned(gold, 0.7f));
  canvas.Fill(Circle(centre, radius - 5), Rgb(0x5a2c22), Rgb(0x381c18));
  for (int field = 0; field < 12; ++field) {
    auto way = [&](float turns) {
      float angle = turns / 12 * 2 * 3.14159265f;
      return Vec2{std::sin(angle), std::cos(angle)} * (radius * 1.2f);
    };
    Shape slice = Polygon({centre, centre + way(field - 0.5f), centre + way(field + 0.5f)});
    if (field % 2) canvas.Fill(Both(slice, Circle(centre, radius - 6)), Rgb(0x9a4030), Rgb(0x7a2e22));
    canvas.Fill(Both(Stroke({centre, centre + way(field + 0.5f)}, 1), Circle(centre, radius - 5)),
                Toned(gold, 0.8f));
  }
  canvas.Fill(Circle(centre, radius * 0.42f), Lighter(gold), Toned(gold, 0.7f));
  canvas.Fill(Circle(centre, radius * 0.4f), Rgb(0x4a2b26), Rgb(0x2b1917));
}
