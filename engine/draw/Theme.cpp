#include "engine/draw/Theme.h"

#include <algorithm>
#include <cctype>
#include <unordered_map>

#include "engine/draw/Canvas.h"
#include "engine/draw/Portrait.h"
#include "engine/draw/Sheet.h"

namespace {

using namespace Shapes;
using Theme::gold;
using Theme::ink;
using Theme::jade;
using Theme::parchment;
using Theme::vermilion;

Color Rgb(int rgb, float alpha = 1) {
  Color color = Color::FromBytes(rgb >> 16, rgb >> 8 & 255, rgb & 255);
  color.a = alpha;
  return color;
}

Color Dark(Color color, float by = 0.6f) {
  return {color.r * by, color.g * by, color.b * by, color.a};
}

Color Light(Color color, float by = 0.35f) {
  return Lerp(color, {1, 1, 1, color.a}, by);
}

// What a name says: "Btn_CloseBg2" begins the words btn, close and bg, and has the number 2.
struct Name {
  explicit Name(const Text& text);
  bool Has(std::string_view words) const;
  int Number(std::size_t index) const { return index < numbers.size() ? numbers[index] : 0; }

  Text text;
  std::string letters;              // small ones only
  std::vector<std::size_t> begins;  // where words begin there
  std::vector<int> numbers;
  unsigned hash = 2166136261;
};

Name::Name(const Text& text) : text(text) {
  unsigned char before = 0;
  for (unsigned char c : text.View()) {
    hash = (hash ^ c) * 16777619;
    if (std::isalpha(c)) {
      if (!std::isalpha(before) || (std::isupper(c) && std::islower(before)))
        begins.push_back(letters.size());
      letters += static_cast<char>(std::tolower(c));
    } else if (std::isdigit(c)) {
      if (!std::isdigit(before)) numbers.push_back(0);
      numbers.back() = numbers.back() % 10000000 * 10 + (c - '0');
    }
    before = c;
  }
  begins.push_back(letters.size());
}

// Any of the words, parted by blanks. Those of five letters and more may go on: "button" is in "buttonadd".
bool Name::Has(std::string_view words) const {
  while (!words.empty()) {
    std::string_view word = words.substr(0, words.find(' '));
    for (std::size_t begin : begins) {
      bool goesOn = word.size() > 4 || std::count(begins.begin(), begins.end(), begin + word.size());
      if (goesOn && letters.compare(begin, word.size(), word) == 0) return true;
    }
    words.remove_prefix(std::min(word.size() + 1, words.size()));
  }
  return false;
}

Rect Inset(Vec2 size, float by) {
  return {by, by, size.x - 2 * by, size.y - 2 * by};
}

void PaintWindow(Canvas& canvas, const Name&) {
  Vec2 size = canvas.GetSize();
  Shape plate = Box(Inset(size, 5), 7);
  canvas.Shade(Box(Inset(size, 4), 8), {0, 0, 0, 0.5f}, 8);
  canvas.Fill(plate, Rgb(0x573a2e), Rgb(0x35241d));
  canvas.Fill(Edge(Grown(plate, -1), 3), gold, Dark(gold));
  // The thin line steps back at the corners, as on old furniture.
  Shape line = Box(Inset(size, 12));
  for (float x : {12.f, size.x - 12}) {
    for (float y : {12.f, size.y - 12}) line = Without(line, Box({x - 6, y - 6, 12, 12}));
  }
  canvas.Fill(Edge(line, 1.2f), Rgb(0xe6b85c, 0.55f));
  for (float x : {12.f, size.x - 12}) {
    for (float y : {12.f, size.y - 12}) canvas.Fill(Box({x - 2, y - 2, 4, 4}), gold);
  }
}

void PaintPlate(Canvas& canvas, const Name&) {
  Shape plate = Box(Inset(canvas.GetSize(), 1), 6);
  canvas.Fill(plate, Rgb(0x160e0a, 0.6f), Rgb(0x241812, 0.6f));
  canvas.Fill(Edge(Grown(plate, -0.5f), 1), Rgb(0xb98c50, 0.55f));
}

void PaintPaper(Canvas& canvas, const Name&) {
  Shape plate = Box(Inset(canvas.GetSize(), 2), 4);
  canvas.Fill(plate, parchment, Rgb(0xe6d0a0));
  canvas.Fill(Edge(Grown(plate, -0.5f), 1.5f), Rgb(0x9a7440));
}

void PaintShade(Canvas& canvas, const Name&) {
  canvas.Fill(Box(Inset(canvas.GetSize(), -1)), {0, 0, 0, 1});
}

void PaintTitle(Canvas& canvas, const Name&) {
  Vec2 size = canvas.GetSize();
  Shape ribbon = Polygon({{2, size.y / 2},
                          {14, size.y - 4},
                          {size.x - 14, size.y - 4},
                          {size.x - 2, size.y / 2},
                          {size.x - 14, 4},
                          {14, 4}});
  canvas.Fill(ribbon, vermilion, Dark(vermilion));
  canvas.Fill(Edge(Grown(ribbon, -1), 2), gold, Dark(gold, 0.75f));
}

void PaintButton(Canvas& canvas, const Name& name) {
  Color color = vermilion;
  if (name.Number(0) == 2 || name.Has("buy get confirm upgrade")) color = jade;
  if (name.Number(0) == 3 || name.Has("cancel return back exit")) color = Rgb(0x4f6f94);
  if (name.Number(1) == 1) color = Light(color, 0.25f);  // "button1_1" is switched on
  bool off = name.Has("disable gray grey");
  if (off) color = Rgb(0x7d756c);
  if (name.Has("hover over")) color = Light(color, 0.2f);
  if (name.Has("press pressed down")) color = Dark(color, 0.8f);
  Vec2 size = canvas.GetSize();
  Shape plate = Box({3, 4, size.x - 6, size.y - 7}, 9);
  canvas.Shade(Box({3, 2, size.x - 6, size.y - 7}, 9), {0, 0, 0, 0.45f}, 4);
  canvas.Fill(plate, Light(color, 0.15f), Dark(color, 0.72f));
  canvas.Fill(Both(Grown(plate, -3), Box({0, size.y * 0.52f, size.x, size.y})), {1, 1, 1, 0.16f},
              {1, 1, 1, 0.04f});
  canvas.Fill(Edge(Grown(plate, -1), 2), off ? Rgb(0xb5ada2) : Light(gold),
              off ? Rgb(0x8b8378) : Dark(gold, 0.8f));
}

void PaintTab(Canvas& canvas, const Name& name) {
  // tab1_1 is the chosen one, tab1_2 another.
  bool chosen = name.Number(1) == 1 || name.Has("selected");
  Vec2 size = canvas.GetSize();
  Shape plate = Box(Inset(size, 2), 7);
  canvas.Fill(plate, chosen ? Light(vermilion, 0.1f) : Rgb(0x4a352b),
              chosen ? Dark(vermilion) : Rgb(0x33241d));
  canvas.Fill(Edge(Grown(plate, -1), 2), chosen ? gold : Rgb(0x8a6a42),
              chosen ? Dark(gold, 0.8f) : Rgb(0x6a5034));
}

void PaintBar(Canvas& canvas, const Name& name) {
  Shape bar = Box(Inset(canvas.GetSize(), 1), canvas.GetSize().y / 2 - 1);
  if (name.Has("bg background back bottom")) {
    canvas.Fill(bar, Rgb(0x120b08, 0.9f), Rgb(0x2a1d16, 0.9f));
    canvas.Fill(Edge(Grown(bar, -0.5f), 1.5f), Rgb(0x8a6a42));
    return;
  }
  Color color = name.Has("hp blood health red")       ? Rgb(0xd8483a)
                : name.Has("mp blue soul anger")      ? Rgb(0x4a90d8)
                : name.Has("exp loyalty gold yellow") ? Rgb(0xe8b040)
                                                      : Rgb(0x62b46c);
  bar = Grown(bar, -2);
  canvas.Fill(bar, Light(color), Dark(color, 0.75f));
  canvas.Fill(Both(bar, Box({0, canvas.GetSize().y * 0.55f, canvas.GetSize().x, canvas.GetSize().y})),
              {1, 1, 1, 0.3f});
}

// Round buttons that carry a sign.
void PaintSign(Canvas& canvas, Color color, const Shape& sign) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape disc = Circle(centre, centre.x - 4);
  canvas.Shade(Circle(centre + Vec2{0, -1.5f}, centre.x - 4), {0, 0, 0, 0.5f}, 4);
  canvas.Fill(disc, Light(color, 0.15f), Dark(color, 0.7f));
  canvas.Fill(Edge(Grown(disc, -1), 2.5f), Light(gold), Dark(gold, 0.8f));
  canvas.Fill(Grown(sign, 1), Dark(color, 0.5f));
  canvas.Fill(sign, parchment);
}

void PaintClose(Canvas& canvas, const Name&) {
  PaintSign(canvas, vermilion, Either(Stroke({{17, 17}, {31, 31}}, 5), Stroke({{17, 31}, {31, 17}}, 5)));
}

void PaintPlus(Canvas& canvas, const Name&) {
  PaintSign(canvas, jade, Either(Stroke({{15, 24}, {33, 24}}, 5), Stroke({{24, 15}, {24, 33}}, 5)));
}

void PaintMinus(Canvas& canvas, const Name&) {
  PaintSign(canvas, Rgb(0x4f6f94), Stroke({{15, 24}, {33, 24}}, 5));
}

void PaintQuestion(Canvas& canvas, const Name&) {
  PaintSign(canvas, Rgb(0x9a7440), Circle({24, 14}, 0.5f));
  canvas.Write('?', {24, 25}, 28, parchment, parchment, 0.6f);
}

void PaintArrow(Canvas& canvas, const Name& name) {
  Vec2 way = name.Has("left back return prev pre last") ? Vec2{-1, 0}
             : name.Has("up rising top")                ? Vec2{0, 1}
             : name.Has("down falling bottom")          ? Vec2{0, -1}
                                                        : Vec2{1, 0};
  Vec2 side = {-way.y, way.x}, centre = {24, 24};
  Vec2 tip = centre + way * 9, end = centre - way * 6;
  Shape arrow = Stroke({end + side * 14, tip, end - side * 14}, 8);
  canvas.Shade(Grown(arrow, 2), Rgb(0x2a1a12, 0.9f), 3);
  canvas.Fill(arrow, Light(gold), Dark(gold, 0.85f));
}

void PaintCheck(Canvas& canvas, const Name&) {
  Shape check = Stroke({{11, 25}, {20, 15}, {37, 35}}, 7);
  canvas.Shade(Grown(check, 2), Rgb(0x14301c, 0.9f), 3);
  canvas.Fill(check, Rgb(0x9cf0a0), Rgb(0x3fae58));
}

void PaintDot(Canvas& canvas, const Name&) {
  canvas.Shade(Circle({12, 11}, 9), {0, 0, 0, 0.5f}, 4);
  canvas.Fill(Circle({12, 12}, 9), Rgb(0xff6a50), Rgb(0xd02818));
  canvas.Fill(Edge(Circle({12, 12}, 9), 1.5f), {1, 0.95f, 0.85f, 1});
}

// From white to red, and beyond.
Color QualityColor(int level) {
  const int colors[] = {0xc4d4dc, 0xc4d4dc, 0x58c872, 0x3aa0e0, 0xb868e8, 0xf2c23e, 0xee4c50, 0xff8a3c};
  return Rgb(colors[Clamp(level, 0, 7)]);
}

void PaintFrame(Canvas& canvas, const Name& name) {
  // Frames of heroes count their steps within a colour too.
  const int colors[] = {0, 1, 2, 2, 3, 3, 3, 4, 4, 4, 4, 4, 5, 5, 5, 5, 5, 6, 6, 6, 6, 6, 6};
  int level = name.Number(0);
  Color color = QualityColor(name.Has("settingprofession") ? colors[Clamp(level, 0, 22)]
                             : level > 0                   ? level
                                                           : 5);
  Vec2 size = canvas.GetSize();
  Shape frame = Box(Inset(size, 4), 7);
  canvas.Shade(Edge(frame, 5), {0, 0, 0, 0.6f}, 6);
  canvas.Fill(Edge(frame, 5), Light(color, 0.45f), Dark(color, 0.7f));
  canvas.Fill(Edge(frame, 1), Light(color, 0.7f), color);
  for (float x : {7.f, size.x - 7}) {
    for (float y : {7.f, size.y - 7}) {
      canvas.Fill(Circle({x, y}, 4), Light(color, 0.6f), Dark(color, 0.7f));
    }
  }
}

void PaintCell(Canvas& canvas, const Name&) {
  Shape cell = Box(Inset(canvas.GetSize(), 2), 7);
  canvas.Fill(cell, Rgb(0x6b4e3c), Rgb(0x2e1f18));
  canvas.Fill(Edge(Grown(cell, -1), 1.5f), Rgb(0x9a7440));
}

void PaintGlow(Canvas& canvas, const Name&) {
  Shape frame = Box(Inset(canvas.GetSize(), 8), 8);
  canvas.Shade(Edge(frame, 4), Rgb(0xffd860, 0.8f), 10);
  canvas.Fill(Edge(frame, 2.5f), Rgb(0xfff2b0));
}

void PaintLine(Canvas& canvas, const Name&) {
  Vec2 size = canvas.GetSize();
  canvas.Fill(Box({0, size.y / 2 - 0.5f, size.x, 1}), Rgb(0xe6b85c, 0.7f));
}

void PaintStar(Canvas& canvas, const Name& name) {
  const int tiers[] = {0xf8c838, 0xb070f0, 0xf05040, 0x50a8f0, 0xff9030};
  bool off = name.Has("gray grey empty");
  Color color = off ? Rgb(0x6a5f58) : Rgb(tiers[name.Number(1) % 5]);
  Shape star = Star({16, 15}, 14);
  canvas.Shade(Grown(star, 1), Rgb(0x2a1408, 0.9f), 2.5f);
  canvas.Fill(star, Light(color, 0.5f), Dark(color, 0.85f));
}

// A letter on a disc: the kingdoms, and how heroes fight.
void PaintEmblem(Canvas& canvas, const Name& name) {
  const char32_t* letters = name.Has("country") ? U"無魏蜀呉漢群無" : U"無術攻守無無無";
  const int colors[] = {0x807468, 0x3c6cb8, 0x3c9058, 0xc04030, 0xc89030, 0x8850a8, 0x807468};
  int which = Clamp(name.Number(0), 0, 6);
  Vec2 centre = canvas.GetSize() * 0.5f;
  Shape disc = Circle(centre, centre.x - 3);
  canvas.Fill(disc, Light(Rgb(colors[which]), 0.1f), Dark(Rgb(colors[which])));
  canvas.Fill(Edge(Grown(disc, -1), 2.5f), Light(gold), Dark(gold, 0.8f));
  canvas.Write(letters[which], centre, 24, parchment, parchment, 0.6f);
}

struct Sign {
  const char* words;
  char32_t letter;
};
char32_t Find(const Sign* signs, const Name& name) {
  while (signs->words && !name.Has(signs->words)) ++signs;
  return signs->letter;
}

constexpr Sign kSeals[] = {
    {"notcomplete weidacheng nothave", U'未'},
    {"complete finish yilingqu received applied", U'済'},
    {"win victory success succeed congratulations", U'勝'},
    {"lose fail failed defeat", U'敗'},
    {"new biaoqiannew", U'新'},
    {"hot", U'熱'},
    {"full max", U'満'},
    {},
};

// A red seal, as on a finished scroll.
void PaintSeal(Canvas& canvas, const Name& name) {
  Shape seal = Box(Inset(canvas.GetSize(), 4), 6);
  Color red = Rgb(0xd83c28);
  canvas.Fill(seal, Rgb(0x2a0c08, 0.55f));
  canvas.Fill(Edge(Grown(seal, -2), 3), red);
  canvas.Write(Find(kSeals, name), canvas.GetSize() * 0.5f, 36, red, red, 1);
}

// Numbers of fights and counters: one sign, as most are shown, or several.
std::string DigitsOf(const Name& name) {
  std::string_view text = name.text;
  bool counts = name.Has("fight baoji shuzi num number digit sequence vip x");
  if (counts && name.Has("add")) return "+";
  std::size_t from = text.find_last_not_of("0123456789+-") + 1;
  return std::string(counts || text.size() == 1 ? text.substr(from) : "");
}

void PaintDigits(Canvas& canvas, const Name& name) {
  Vec2 at = {15, canvas.GetSize().y / 2};
  for (char digit : DigitsOf(name)) {
    canvas.Write(digit, at, 34, Rgb(0x3a1408), Rgb(0x3a1408), 3);
    canvas.Write(digit, at, 34, Rgb(0xfff6c8), Rgb(0xf0a028), 1);
    at.x += 20;
  }
}

// Mountains in the mist, for what fills the screen.
void PaintLandscape(Canvas& canvas, const Name& name) {
  Vec2 size = canvas.GetSize();
  Shape all = Box(Inset(size, -9));
  canvas.Fill(all, Rgb(0x41607c), Rgb(0xf2cf9a));
  canvas.Shade(Circle({size.x * 0.7f, size.y * 0.62f}, 62), {1, 0.94f, 0.8f, 0.9f}, 14);
  const int ridges[] = {0x9fa8a8, 0x6d8488, 0x47616a, 0x2a3f42};
  for (int i = 0; i < 4; ++i) {
    float start = static_cast<float>(name.hash % 1000) + i * 37, high = size.y * (0.52f - i * 0.13f);
    Shape ridge = [=](Vec2 p) {
      float x = p.x / 90 + start;
      float peaks = std::sin(x * 0.6f) * 46 + std::abs(std::sin(x * 0.9f + i)) * 58 + std::sin(x * 3.1f) * 9;
      return p.y - high - peaks * (1 - i * 0.16f);
    };
    canvas.Fill(ridge, Rgb(ridges[i]), Light(Rgb(ridges[i]), 0.45f));
  }
}

constexpr Sign kIcons[] = {
    {"coin money gold copper silver", U'🪙'},
    {"diamond gem jewel yuanbao", U'💎'},
    {"bun food", U'🥟'},
    {"vit power energy stamina", U'⚡'},
    {"exp experience", U'📖'},
    {"fashionable ticket lottery", U'🎫'},
    {"lock", U'🔒'},
    {"unlock", U'🔓'},
    {"chest treasure", U'🧰'},
    {"gift reward present box bag", U'🎁'},
    {"fire", U'🔥'},
    {"wind", U'🍃'},
    {"water", U'💧'},
    {"magic", U'✨'},
    {"sword weapon fight battle attack atk pve", U'⚔'},
    {"knife blade", U'🗡'},
    {"shield armor defend defence defense def tank", U'🛡'},
    {"bow arrow", U'🏹'},
    {"horse mount ride", U'🐎'},
    {"dragon", U'🐉'},
    {"tiger", U'🐯'},
    {"lantern", U'🏮'},
    {"fish", U'🐟'},
    {"crown king rank vip", U'👑'},
    {"scroll task quest book notice", U'📜'},
    {"castle city family guild", U'🏯'},
    {"tower", U'🗼'},
    {"mail email letter", U'✉'},
    {"chat talk speak say", U'💬'},
    {"friend member team", U'👥'},
    {"setting option config", U'⚙'},
    {"shop store mall", U'🛒'},
    {"search find look", U'🔍'},
    {"map world adventure", U'🗺'},
    {"mine dig", U'⛏'},
    {"farm seed plant", U'🌱'},
    {"pet animal", U'🐾'},
    {"egg", U'🥚'},
    {"hp heart love", U'❤'},
    {"dead death skull kill", U'💀'},
    {"time clock timer speed", U'⏳'},
    {"flag camp", U'🚩'},
    {"trophy pvp arena champion", U'🏆'},
    {"hammer forge strengthen intensify", U'⚒'},
    {"key", U'🔑'},
    {"wing feather", U'🪶'},
    {"fashion clothes suit dress", U'👘'},
    {"shoe boot", U'👢'},
    {"hat helmet", U'🪖'},
    {"ring", U'💍'},
    {"necklace", U'📿'},
    {"rune soul spirit", U'🔮'},
    {"skill", U'💥'},
    {"voice speaker horn", U'📢'},
    {"music sound", U'🎵'},
    {"calendar sign day", U'📅'},
    {"wine drink", U'🍶'},
    {"tea", U'🍵'},
    {"drum", U'🥁'},
    {"fan", U'🪭'},
    {"bell", U'🔔'},
    {"red packet hongbao", U'🧧'},
    {"house home lobby", U'🏠'},
    {"tree wish", U'🎋'},
    {"dice", U'🎲'},
    {"medal honor honour badge", U'🏅'},
    {},
};

void PaintIcon(Canvas& canvas, const Name& name) {
  canvas.Write(Find(kIcons, name), canvas.GetSize() * 0.5f, 60);
}

// For names that say nothing.
constexpr char32_t kOthers[] =
    U"⚔🗡🛡🏹🐎🐉🐅🏮🐟💎👑📜🏯🍶🍵🥟🍑🍚🔔🪭🎋🎐🧧🪔🔮📿💍🪶🦅🦉🐢🦊🐺🦌🐘🐒🐼🐍🐓🪓🔨🧪⚗🗝🧭⛩🌸🍀🌾🍄🌳"
    U"🔥"
    U"💧⚡🌙⭐🎭🎲🥁🎏🪁👘🪖👢🏆🪷🧨🔱🪨🌱";

// For what has a name that says nothing: hardly two of them look alike.
void PaintOther(Canvas& canvas, const Name& name) {
  const int tiles[] = {0xa8503c, 0xb8823c, 0x7c8c44, 0x4a8a68, 0x3f7f92,
                       0x4f68a8, 0x7c5aa4, 0xa4527c, 0x7a6a5c};
  Color color = Rgb(tiles[name.hash / 1024 % std::size(tiles)]);
  Shape tile = Box(Inset(canvas.GetSize(), 2), 8);
  canvas.Fill(tile, Light(color, 0.3f), Dark(color, 0.75f));
  canvas.Write(kOthers[name.hash % (std::size(kOthers) - 1)], canvas.GetSize() * 0.5f, 48);
}

void PaintHero(Canvas& canvas, const Name& name) {
  PaintPortrait(
      canvas, name.hash,
      name.hash % 4 == 0 || name.Has("nv woman girl lady queen diaochan sunshangxiang daqiao xiaoqiao"));
}

struct Look {
  const char* words;
  Vec2 size, border;
  void (*paint)(Canvas&, const Name&);
};

constexpr Vec2 kSign = {48, 48}, kIcon = {64, 64};
constexpr Look kWindow = {"", {96, 96}, {30, 30}, PaintWindow}, kPlate = {"", {32, 32}, {10, 10}, PaintPlate},
               kButton = {"", {150, 50}, {16, 20}, PaintButton};

// These stretch to any size; the first that fits counts.
constexpr Look kSurfaces[] = {
    {"black mask shade", {8, 8}, {}, PaintShade},
    {"bar slider progress", {160, 20}, {10, 9}, PaintBar},
    {"tab", {120, 44}, {14, 16}, PaintTab},
    {"title banner", {240, 44}, {20, 0}, PaintTitle},
    {"paper letter bubble say", {48, 48}, {10, 10}, PaintPaper},
    {"line", {160, 4}, {}, PaintLine},
    {"select light", {64, 64}, {20, 20}, PaintGlow},
    {"settinggoods settingfragment settingprofession quality frame headbox levelbox vipbox protagonist",
     {80, 80},
     {18, 18},
     PaintFrame},
};

// These keep their shape.
constexpr Look kSigns[] = {
    {"redtip redpoint reddot", {24, 24}, {}, PaintDot},
    {"close", kSign, {}, PaintClose},
    {"add plus jia", kSign, {}, PaintPlus},
    {"reduce minus jian", kSign, {}, PaintMinus},
    {"question help rule", kSign, {}, PaintQuestion},
    {"left right up down next prev back return arrow rising falling", kSign, {}, PaintArrow},
    {"check gou", kSign, {}, PaintCheck},
    {"star", {32, 32}, {}, PaintStar},
    {"country career", kSign, {}, PaintEmblem},
};

const Look* Find(const Look* looks, std::size_t count, const Name& name) {
  const Look* found =
      std::find_if(looks, looks + count, [&](const Look& look) { return name.Has(look.words); });
  return found == looks + count ? nullptr : found;
}

Look LookOf(const Name& name, Vec2 size) {
  bool isWide = size.x > 1.8f * size.y, isLarge = size.x >= 240 && size.y >= 140;
  if (const Look* surface = Find(kSurfaces, std::size(kSurfaces), name)) return *surface;
  if (size.x >= 900 && name.Has("background scene loading")) return {"", {1280, 720}, {}, PaintLandscape};
  if (std::size_t digits = DigitsOf(name).size()) return {"", {10 + 20.f * digits, 40}, {}, PaintDigits};
  if (const Look* sign = isWide ? nullptr : Find(kSigns, std::size(kSigns), name)) return *sign;
  if (name.Has("btn button")) return kButton;
  if (isLarge || name.Has("panel window winbg dialog board")) return kWindow;
  if (isWide || name.Has("bg background back bottom")) return kPlate;
  if (name.Has("hero head role player general lord npc nan nv face card")) return {"", kIcon, {}, PaintHero};
  // A long number tells one of many apart; the words say only what they all are.
  bool isOneOfMany = !name.numbers.empty() && name.numbers.back() >= 100;
  if (!isOneOfMany && Find(kSeals, name)) return {"", kIcon, {}, PaintSeal};
  if (!isOneOfMany && Find(kIcons, name)) return {"", kIcon, {}, PaintIcon};
  return {"", kIcon, {}, PaintOther};
}

Image Draw(const Text& text, const Look& look, float sharpness) {
  auto draw = [=] {
    Canvas canvas(look.size, sharpness);
    look.paint(canvas, Name(text));
    return canvas.GetPicture();
  };
  Image image =
      Sheet::Add(static_cast<int>(look.size.x * sharpness), static_cast<int>(look.size.y * sharpness), draw);
  image.border = look.border;
  image.sharpness = sharpness;
  return image;
}

}  // namespace

Image Theme::Find(const Text& text, Vec2 size) {
  struct Known {
    Look look;
    Image image;
  };
  static std::unordered_map<Text, std::vector<Known>> known;
  Look look = LookOf(Name(text), size);
  // A landscape is mist anyway; what is shown large is drawn finer.
  float sharpness = Sheet::GetSharpness() * (look.size.x > 640                                   ? 0.25f
                                             : size.x > 1.5f * look.size.x && look.border.x == 0 ? 2
                                                                                                 : 1);
  for (const Known& one : known[text]) {
    if (one.look.paint == look.paint && one.image.sharpness == sharpness) return one.image;
  }
  return known[text].emplace_back(Known{look, Draw(text, look, sharpness)}).image;
}
