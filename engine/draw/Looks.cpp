#include "engine/draw/Looks.h"

#include <algorithm>

#include "engine/draw/Ink.h"
#include "engine/draw/Theme.h"

using namespace Shapes;
using Theme::gold;
using Theme::parchment;

namespace {

// A box whose corners are cut inwards, as on old furniture.
Shape Board(const Rect& rect, float cut) {
  return [=, centre = rect.Centre()](Vec2 p) {
    Vec2 way = {std::abs(p.x - centre.x) - rect.width / 2, std::abs(p.y - centre.y) - rect.height / 2};
    return std::max({way.x, way.y, cut - way.Length()});
  };
}

constexpr int kSilk = 0x1f2740;

// Woven into silk, so faintly that one reads over it. It curls round the eye; with a negative height upwards.
void PaintWind(Canvas& canvas, Vec2 eye, Vec2 size) {
  auto at = [=](float x, float y) { return eye + Vec2{x * size.x, y * size.y}; };
  std::vector<Vec2> wind = {at(-4, -0.5f), at(-2.6f, -0.95f), at(-1.2f, -1.1f)};
  for (float turn = 0; turn < 8; turn += 0.5f)
    wind.push_back(at(std::sin(turn) * (1 - turn / 11), -std::cos(turn) * (1 - turn / 11)));
  canvas.Fill(Stroke(wind, 1.3f), Rgb(0x262f4a));
}

// What a sign or a letter stands on.
void PaintMedallion(Canvas& canvas, int color) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  Hemmed(canvas, Circle(centre, centre.x - 2), Rgb(color), Toned(Rgb(color), 0.8f), gold, 2);
}

void PaintSign(Canvas& canvas, int color, const Shape& sign) {
  PaintMedallion(canvas, color);
  canvas.Fill(Grown(sign, 1), Rgb(kInk));
  canvas.Fill(sign, parchment);
}

// From white to red, and beyond. Blue is light and purple dark, green is light and red dark, for those who
// can't tell them apart by their hue.
Color QualityColor(int level) {
  const int colors[] = {0xb4c4ce, 0xb4c4ce, 0x7ce492, 0x58bcf8, 0xa048e0, 0xf2c23e, 0xd43038, 0xff8a3c};
  return Rgb(colors[Clamp(level, 0, 7)]);
}

}  // namespace

void PaintWindow(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  Shape plate = Box(canvas.GetArea(3.5f));
  canvas.Shade(Edge(plate, 2), {0, 0, 0, 0.5f}, 7);
  canvas.Fill(Edge(Grown(plate, -2.5f), 5), Rgb(kInk));
  canvas.Fill(Edge(Grown(plate, -2.5f), 2), Rgb(0xf0cc78));
  // What lies within the border has clear ground, since it is laid on plain silk again and again.
  canvas.Fill(Without(Grown(plate, -5), Box(canvas.GetArea(28))), Rgb(kSilk));
  PaintWind(canvas, {90, 62}, {8, 8});
  PaintWind(canvas, {78, 42}, {5, -5});
  PaintWind(canvas, {126, 46}, {6, 6});
  canvas.Fill(Edge(Grown(plate, -8.5f), 1), Rgb(0xe6b85c, 0.25f));
  // A cloud of brass holds each corner.
  for (Vec2 way : {Vec2{1, 1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{-1, -1}}) {
    Vec2 corner = size * 0.5f - Vec2{way.x * (size.x / 2 - 8), way.y * (size.y / 2 - 8)};
    Shape cloud = Either(Circle(corner, 5), Either(Circle(corner + Vec2{way.x * 7, -way.y}, 3),
                                                   Circle(corner + Vec2{-way.x, way.y * 7}, 3)));
    Solid(canvas, cloud, 0xd0a048, 1.5f);
    canvas.Fill(Circle(corner, 1.8f), Rgb(kInk));
  }
}

// The bar along a screen's upper edge, which throws a shadow on what lies below.
void PaintTopbar(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  Shape bar = Box({-9, 8, size.x + 18, size.y});
  canvas.Shade(Edge(bar, 4), {0, 0, 0, 0.6f}, 10);
  canvas.Fill(bar, Rgb(kSilk));
  canvas.Fill(Box({-9, 6.5f, size.x + 18, 5}), Rgb(kInk));
  canvas.Fill(Box({-9, 8, size.x + 18, 2}), Rgb(0xf0cc78));
}

namespace {

struct Cloth {
  int top, bottom, hem;
};

// The states of what can be touched. Names of all qualities are read on each.
void PaintCloth(Canvas& canvas, const LookName& name, const Shape& shape, Cloth plain, Cloth off) {
  Cloth cloth = name.Has("off")      ? off
                : name.Has("own")    ? Cloth{0x0e403c, 0x0c3432, 0xe8ecd8}
                : name.Has("chosen") ? Cloth{0x642322, 0x521c1c, 0xf4d080}
                : name.Has("gold")   ? Cloth{0x4b340f, 0x3c2a0c, 0xf6e0a0}
                                     : plain;
  Hemmed(canvas, shape, Rgb(cloth.top), Rgb(cloth.bottom), Rgb(cloth.hem));
}

}  // namespace

// Cards and rows, which can be touched, stand out from what they lie on.
void PaintRaised(Canvas& canvas, const LookName& name) {
  PaintCloth(canvas, name, Board(canvas.GetArea(3), 5), {0x2c3658, 0x262f4b, 0xa88450},
             {0x262c42, 0x20263a, 0x4a5064});
}

void PaintRow(Canvas& canvas, const LookName& name) {
  PaintCloth(canvas, name, Board(canvas.GetArea(0), 4), {0x2a3453, 0x262f4b, 0x46527a},
             {0x20263a, 0x1c2234, 0x343b54});
}

void PaintPlate(Canvas& canvas, const LookName&) {
  Shape plate = Board(canvas.GetArea(1), 4);
  canvas.Fill(plate, Rgb(0x0c0f1e, 0.78f), Rgb(0x141a30, 0.78f));
  canvas.Fill(Edge(Grown(plate, -0.5f), 1), Rgb(0xb98c50, 0.45f));
}

void PaintPaper(Canvas& canvas, const LookName&) {
  Shape paper = Board(canvas.GetArea(1), 4);
  Hemmed(canvas, paper, parchment, Rgb(0xe6d0a0), Rgb(0xc8a468));
}

// Below a paper on which somebody speaks; it opens the paper's edge.
void PaintSpeechTip(Canvas& canvas, const LookName&) {
  canvas.Fill(Polygon({{1, 14}, {23, 14}, {12, 0}}), Rgb(kInk));
  canvas.Fill(Polygon({{3, 16}, {21, 16}, {12, 3}}), Rgb(0xe6d0a0));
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
  constexpr float shadow = 7;
  Shape pill = Box(canvas.GetArea(shadow), canvas.GetSize().y / 2 - shadow);
  canvas.Shade(pill, {0, 0, 0, 0.6f}, shadow);
  Hemmed(canvas, pill, Rgb(0x28314e), Rgb(kSilk));
}

void PaintWhite(Canvas& canvas, const LookName&) {
  canvas.Fill(Box(canvas.GetArea(-1)), {1, 1, 1, 1});
}

void PaintTitle(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  float middle = size.y / 2, right = size.x - 14, top = size.y - 3;
  Hemmed(canvas, Polygon({{1, middle}, {14, top}, {right, top}, {size.x - 1, middle}, {right, 3}, {14, 3}}),
         Rgb(0xb43624), Rgb(0x962a1c));
}

namespace {

// What a press does, wherever the button is. Others are red: the step that matters.
constexpr int kRedMain = 0xc43e2a, kGreen = 0x2f7a58, kBlue = 0x3a6cae, kAmber = 0xb0600e, kGilded = 0x9c6a10,
              kPlank = 0x704630, kGrey = 0x2c2e3a;
constexpr struct {
  const char* words;
  int color;
} kButtons[] = {
    {"disable disabled gray grey", kGrey},   {"quiet min max", kPlank},
    {"cancel return back exit blue", kBlue}, {"buy", kAmber},
    {"get receive collect", kGreen},
};

// "button4" costs something, "button4_0" would if it could be pressed.
int ColorOf(const LookName& name) {
  constexpr int numbered[] = {kRedMain, kRedMain, kGreen,   kGreen,   kAmber,
                              kRedMain, kRedMain, kRedMain, kRedMain, kGilded};
  if (name.Has("switch")) return name.Number(1) ? kAmber : kPlank;
  if (name.letters == "button" && name.numbers.size() == 2) return kGrey;
  for (auto& [words, color] : kButtons) {
    if (name.Has(words)) return color;
  }
  return name.letters == "button" ? numbered[Clamp(name.Number(0), 0, 9)] : kRedMain;
}

}  // namespace

bool IsOff(const LookName& button) {
  return ColorOf(button) == kGrey;
}

void PaintButton(Canvas& canvas, const LookName& name) {
  int known = ColorOf(name);
  Color color = Rgb(known);
  if (name.Has("hover over")) color = Lighter(color, 0.15f);
  if (name.Has("press pressed down")) color = Toned(color, 0.8f);
  Vec2 size = canvas.GetSize();
  Shape plate = Board({2, 4, size.x - 4, size.y - 6}, 5);
  // As thick as a board.
  Hemmed(canvas, Board({2, 1, size.x - 4, size.y - 5}, 5), Toned(color, 0.5f), Toned(color, 0.5f),
         Toned(color, 0.4f));
  // The one great step of a mode lies in a frame of pure gold.
  bool isGilded = known == kGilded;
  Hemmed(canvas, plate, color, Toned(color, 0.85f),
         known == kGrey ? Rgb(0x70727c)
         : isGilded     ? Rgb(0xffc83c)
                        : gold,
         isGilded ? 4.5f : 1.5f);
  if (known != kPlank) return;
  for (float y : {12.f, 19.f, 27.f, 33.f, 39.f})
    canvas.Fill(Both(Grown(plate, -4), Stroke({{0, y}, {size.x * 0.4f, y + 2}, {size.x, y - 1}}, 1)),
                Rgb(0x4c2c1c, 0.6f));
}

void PaintTab(Canvas& canvas, const LookName& name) {
  // tab1_1 is the chosen one, tab1_2 another.
  bool chosen = name.Number(1) == 1 || name.Has("selected");
  Hemmed(canvas, Board(canvas.GetArea(1), 5), Rgb(chosen ? 0xc23c2a : 0x2a3352),
         Rgb(chosen ? 0xa23020 : 0x232b46), chosen ? gold : Rgb(0x5a6488));
}

void PaintBar(Canvas& canvas, const LookName& name) {
  Shape bar = Box(canvas.GetArea(1), canvas.GetSize().y / 2 - 1);
  if (name.Has("bg background back bottom"))
    return Hemmed(canvas, bar, Rgb(0x0c0f1e), Rgb(0x1a2038), Rgb(0x8a7450), 1);
  // Bars that lie one on the other: "progress3_1" and so on.
  constexpr int layers[] = {0x8c8a8c, 0xb45e10, 0x9454d0, 0x3a7cc8, 0x2f8444, 0xd04030};
  bool isLayer = name.Has("progress") && name.numbers.size() == 2 && name.numbers[1] < 6;
  Color color = Rgb(layers[isLayer                               ? name.numbers[1]
                           : name.Has("hp blood health red")     ? 5
                           : name.Has("mp blue soul anger")      ? 3
                           : name.Has("exp loyalty gold yellow") ? 1
                                                                 : 4]);
  bar = Grown(bar, -2.5f);
  canvas.Fill(bar, Lighter(color, 0.3f));
  canvas.Fill(Both(bar, Box({0, 0, canvas.GetSize().x, canvas.GetSize().y - 4.5f})), color,
              Toned(color, 0.85f));
}

void PaintClose(Canvas& canvas, const LookName&) {
  PaintSign(canvas, 0xc43e2a, Either(Stroke({{17, 17}, {31, 31}}, 5), Stroke({{17, 31}, {31, 17}}, 5)));
}

void PaintPlus(Canvas& canvas, const LookName&) {
  PaintSign(canvas, kGreen, Either(Stroke({{15, 24}, {33, 24}}, 5), Stroke({{24, 15}, {24, 33}}, 5)));
}

void PaintMinus(Canvas& canvas, const LookName&) {
  PaintSign(canvas, kBlue, Stroke({{15, 24}, {33, 24}}, 5));
}

void PaintQuestion(Canvas& canvas, const LookName&) {
  PaintMedallion(canvas, kPlank);
  canvas.Write('?', {24, 24}, 30, parchment, parchment, 0.6f);
}

void PaintArrow(Canvas& canvas, const LookName& name) {
  Vec2 way = name.Has("left back return prev pre last")   ? Vec2{-1, 0}
             : name.Has("up rising top strength")         ? Vec2{0, 1}
             : name.Has("down falling bottom weak y g r") ? Vec2{0, -1}
                                                          : Vec2{1, 0};
  Vec2 side = {-way.y, way.x}, centre = {24, 24};
  Vec2 tip = centre + way * 9, end = centre - way * 6;
  bool isOverSomebody = name.Has("y g r");  // whatever lies behind it
  Shape arrow = Stroke({end + side * 14, tip, end - side * 14}, isOverSomebody ? 16.f : 8.f);
  int colour = name.Has("strength r") ? 0xff5030
               : name.Has("g")        ? 0x58d060
               : name.Has("weak")     ? 0x70a0d8
                                      : 0xe6b85c;
  if (isOverSomebody) {
    Hemmed(canvas, arrow, Rgb(colour), Rgb(colour), Rgb(0xfff8e8), 2);
  } else {
    Solid(canvas, arrow, colour);
  }
}

void PaintCheck(Canvas& canvas, const LookName&) {
  Solid(canvas, Stroke({{11, 25}, {20, 15}, {37, 35}}, 7), 0x60d070);
}

// Red calls: something is there to be taken. A calm one tells what could be done.
void PaintDot(Canvas& canvas, const LookName& name) {
  bool isCalm = name.Has("calmtip");
  canvas.Fill(Circle({12, 12}, 11), Rgb(kInk));
  canvas.Fill(Circle({12, 12}, 9.5f), isCalm ? Rgb(0x5a3010) : Color{1, 0.95f, 0.85f, 1});
  canvas.Fill(Circle({12, 12}, 8), Rgb(isCalm ? 0xffe08c : 0xff5a40), Rgb(isCalm ? 0xe0a030 : 0xd02818));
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
  Shape frame = Box(canvas.GetArea(4), 6);
  // Those of things lie below them; those of people lie on their heads.
  if (name.Has("settinggoods settingfragment"))
    canvas.Fill(frame, Lerp(Rgb(kInk), color, 0.2f), Lerp(Rgb(kInk), color, 0.55f));
  canvas.Fill(Edge(frame, 8), Rgb(kInk));
  // Its outer half catches the light.
  canvas.Fill(Edge(frame, 5), Toned(color, 0.85f), Toned(color, 0.7f));
  canvas.Fill(Edge(Grown(frame, 1.25f), 2.5f), Lighter(color, 0.3f), color);
}

// An empty place for a thing, sunk into its ground.
void PaintCell(Canvas& canvas, const LookName&) {
  Hemmed(canvas, Box(canvas.GetArea(1), 6), Rgb(0x10142a), Rgb(0x232b46), Rgb(0x6a7290), 2);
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
  bool hasTier = name.numbers.size() > 1 && name.Number(0) == 3;
  // One that wasn't won has a pale rim, or it would fade into what is dark or bright behind it.
  if (name.Has("gray grey empty"))
    Hemmed(canvas, Star({16, 15}, 15), Rgb(0x2a3350), Rgb(0x1f2740), Rgb(0xb4bcd0));
  else
    Solid(canvas, Star({16, 15}, 13), hasTier ? tiers[name.Number(1) % 5] : gold);
}

// What an icon lies on where the scene shows behind it. Those of buttons tell what these are for.
void PaintDisc(Canvas& canvas, const LookName& name) {
  constexpr std::pair<const char*, int> groups[] = {{"fight", 0x84302a},  {"growth", 0x2c6650},
                                                    {"people", 0x34548c}, {"shop", 0x8a6020},
                                                    {"events", 0x6c3c74}, {"disc", kPlank}};
  PaintMedallion(canvas,
                 std::ranges::find_if(groups, [&](auto& one) { return name.Has(one.first); })->second);
}

// A ring of light, through which one sees.
void PaintHalo(Canvas& canvas, const LookName&) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape ring = Edge(Circle(centre, centre.x - 8), 6);
  canvas.Shade(Grown(ring, 1), Rgb(kInk, 0.7f), 4);
  canvas.Fill(ring, Rgb(0xfff4c0), Rgb(0xf8c850));
}

// A letter on a disc: the kingdoms, and how heroes fight.
void PaintEmblem(Canvas& canvas, const LookName& name) {
  const char32_t* letters = name.Has("country") ? U"無魏蜀呉漢群無" : U"無計攻守無無無";
  const int colors[] = {0x6a645c, 0x3464ac, 0x2f7548, 0xb43a2c, 0x8a601a, 0x7c48a0, 0x6a645c};
  int which = Clamp(name.Number(0), 0, 6);
  PaintMedallion(canvas, colors[which]);
  canvas.Write(letters[which], canvas.GetSize() * 0.5f, 24, parchment, parchment, 0.6f);
}

// Hangs from the corner of a card.
void PaintPennant(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize();
  float right = size.x - 1, top = size.y - 1;
  Hemmed(canvas, Polygon({{1, top}, {right, top}, {right, 1}, {size.x / 2, 8}, {1, 1}}), Rgb(0xd04430),
         Rgb(0xac2c1e));
}

// A strip of silk with forked ends.
void PaintRibbon(Canvas& canvas, const LookName& name) {
  int silk = name.Has("blue") ? 0x2474a4 : name.Has("violet") ? 0x62459a : 0xa23c58;
  Vec2 size = canvas.GetSize();
  float middle = size.y / 2, right = size.x - 1, top = size.y - 2;
  Hemmed(canvas, Polygon({{1, 2}, {12, middle}, {1, top}, {right, top}, {size.x - 12, middle}, {right, 2}}),
         Rgb(silk), Toned(Rgb(silk), 0.75f));
}

// Of the first three.
void PaintMedal(Canvas& canvas, const LookName& name) {
  constexpr int metals[] = {0xe8bc50, 0xb4bec8, 0xc48058};
  int rank = Clamp(name.Number(0), 1, 3) - 1;
  for (float side : {-1.f, 1.f}) {
    float x = 24 + side;
    Solid(canvas,
          Polygon({{x, 16}, {x + side * 12, 16}, {x + side * 15, 3}, {x + side * 8, 6}, {x + side * 2, 2}}),
          kRed, 1.5f);
  }
  Solid(canvas, Circle({24, 27}, 17), metals[rank]);
  canvas.Fill(Edge(Circle({24, 27}, 14), 1.5f), Lighter(Rgb(metals[rank]), 0.75f));
  canvas.Write(
      U"一二三" [rank], { 24, 27 }, 20, Rgb(kInk), Rgb(kInk), 0.8f);
}

// What a figure stands on, which brings its own shadow.
void PaintCarpet(Canvas& canvas, const LookName&) {
  Vec2 size = canvas.GetSize(), centre = size * 0.5f, radii = {size.x * 0.475f, size.y * 0.43f};
  auto round = [&](float part) { return Ellipse(centre, radii * part); };
  canvas.Shade(Ellipse(centre + Vec2{0, -2}, radii), {0, 0, 0, 0.5f}, 5);
  canvas.Fill(round(1.01f), Rgb(kInk));
  canvas.Fill(round(0.99f), gold, Toned(gold, 0.65f));
  canvas.Fill(round(0.95f), Rgb(0x98302a), Rgb(0xb83a28));
  canvas.Fill(round(0.88f), gold);
  canvas.Fill(round(0.87f), Rgb(0xa43426), Rgb(0xc84430));
}
