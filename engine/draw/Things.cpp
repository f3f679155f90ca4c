/*
 * Draws game things such as coins, chests, tickets and badges from plain shapes in a square of 64
 * by 64 units, with y growing upwards. Painters lay their parts from back to front, so a later
 * part hides the seams and loose ends of an earlier one, and the order of the calls is part of the
 * picture. Where a painter reads the name, its words or its number choose colours, a letter or a
 * whole variant, and the first word that fits wins. PaintThing gives a painter a square of its own
 * and lays the result on another canvas at a chosen place and height, which also lets one thing be
 * built out of others, as the pouch with gems is.
 */
#include "engine/draw/Things.h"

#include "engine/draw/Ink.h"

using namespace Shapes;

namespace {

// What tells things of one kind apart; the last stands for all others.
struct Sign {
  // Handed to LookName::Has as it stands. An entry with empty words ends the search in SignFor.
  const char* words;
  int color;
  char32_t letter;
};
// Takes the table by reference and returns a reference into it, so the result may not outlive the
// table. Callers keep both within one function.
template <std::size_t N>
const Sign& SignFor(const LookName& name, const Sign (&signs)[N]) {
  // Nothing here checks against N. The walk stops at the first entry that fits or at one with
  // empty words, so a table without such a last entry would be read past its end.
  const Sign* sign = signs;
  while (*sign->words && !name.Has(sign->words)) ++sign;
  return *sign;
}

}  // namespace

// What buys treasures is of jade.
void PaintCoin(Canvas& canvas, const LookName& name) {
  // The first two are the two colours of the face, line is for the two raised rims, and letters
  // for both signs.
  struct Make {
    int top, bottom, line, letters;
    char32_t above, below;
  };
  constexpr Make bronze = {0xf6d47c, 0xc08e34, 0xb07c28, 0x9a6a20, U'五', U'銖'},
                 jade = {0xb4f0d4, 0x3c9c84, 0x2c7c68, 0x14584a, U'秘', U'宝'},
                 silver = {0xf4f6fa, 0xa4b0c4, 0x8894a8, 0x4c586c, U'祈', U'福'};
  // Treasure is asked before pray, so a name with both gets jade; a name with neither gets bronze.
  const Make& make = name.Has("treasure") ? jade : name.Has("pray") ? silver : bronze;
  // The hole runs from 25 to 39 both ways, which centres it on the disc at 32.
  Shape hole = Box({25, 25, 14, 14}), coin = Without(Circle({32, 32}, 27), hole);
  // Ink goes down first and 2 units wider on both sides: radius 29 under a coin of 27, and a hole
  // of 10 under one of 14. What the coin leaves uncovered is its outline, outside and round the
  // hole.
  canvas.Fill(Without(Circle({32, 32}, 29), Grown(hole, -2)), Rgb(kInk));
  canvas.Fill(coin, Rgb(make.top), Rgb(make.bottom));
  canvas.Fill(Either(Edge(Circle({32, 32}, 24), 1.5f), Edge(Grown(hole, 2), 2.5f)), Rgb(make.line));
  for (auto [letter, y] : {std::pair{make.above, 48.f}, std::pair{make.below, 16.f}})
    canvas.Write(letter, {32, y}, 13, Rgb(make.letters), Rgb(make.letters));
}

// What it is made of tells one chest from another.
void PaintChest(Canvas& canvas, const LookName& name) {
  // A sign of 0 means that the chest has no letter and gets a lock instead.
  struct Make {
    const char* words;
    int body, bands;
    char32_t sign;
  };
  // The order decides between words: a name with both gold and select gets the gold chest, without
  // a letter. The last entry must keep its empty words, for the walk below ends there.
  constexpr Make makes[] = {{"iron", 0x6c7884, 0xc8d0d8, U'鉄'},
                            {"silver", 0x7c8ca4, 0xe8eef4, 0},
                            {"gold", 0xc08a28, 0xfce898, 0},
                            {"choice select", 0xa83a50, 0xf4d88c, U'選'},
                            {"start", 0x4c8a64, 0xf0d890, U'旅'},
                            {"soul", 0x5a4a90, 0xc8b8f0, U'魂'},
                            {"", kWood, 0xe8b85c, 0}};
  const Make* make = makes;
  while (*make->words && !name.Has(make->words)) ++make;
  Color bands = Rgb(make->bands);
  // The lid is the upper half of an ellipse, cut at y 34, and the trunk reaches up to 35, so the
  // two overlap by 1 and no gap shows between them.
  Shape lid = Both(Ellipse({32, 34}, {28, 20}), Box({0, 34, 64, 30})), trunk = Box({4, 8, 56, 27}, 3);
  // Asked before the closed chest is drawn, and left by a return: an empty chest keeps its colours
  // but has neither letter nor lock.
  if (name.Has("empty")) {  // the lid stands open, and one looks inside
    constexpr int inside = 0x2a1810;
    Shape open = Both(Ellipse({32, 40}, {28, 20}), Box({0, 40, 64, 24}));
    Solid(canvas, open, make->body);
    canvas.Fill(Grown(open, -4), Rgb(inside));
    // Fills the space between the trunk, which ends at 30, and the raised lid, which begins at 40.
    // Without it the background would show through the chest.
    canvas.Fill(Box({6, 30, 52, 13}), Rgb(inside));
    Solid(canvas, Box({4, 6, 56, 24}, 3), make->body);
    for (float x : {12.f, 44.f}) canvas.Fill(Box({x, 7, 8, 22}), bands, Toned(bands, 0.72f));
    return;
  }
  Solid(canvas, lid, make->body);
  Solid(canvas, trunk, make->body);
  // The bars reach up to y 73, far above the chest; cutting them with lid and trunk together makes
  // their ends follow the curve of the lid.
  for (float x : {12.f, 44.f})
    canvas.Fill(Both(Either(lid, trunk), Box({x, 9, 8, 64})), bands, Toned(bands, 0.72f));
  canvas.Fill(Box({4, 32, 56, 4}), bands, Toned(bands, 0.78f));
  // The letter sits on a disc in the colour of the bands, in the place of the lock, so the return
  // must come before the lock is drawn.
  if (make->sign) {
    Solid(canvas, Circle({32, 30}, 11), make->bands);
    return canvas.Write(make->sign, {32, 30}, 15, Rgb(kInk), Rgb(kInk), 0.5f);
  }
  Solid(canvas, Box({25, 23, 14, 17}, 2), kBrass);
  canvas.Fill(Circle({32, 32}, 3), Rgb(kInk));
}

// The larger, the dearer; beasts get theirs in a bowl of wood.
void PaintPills(Canvas& canvas, const LookName& name) {
  constexpr int pills[] = {0xb85c3c, 0x4c9c5c, 0x3c84c8, 0x9a54c0, 0xe0a030};
  // Words go before the number. Without them the number is held between 0 and 4, so 7 gives the
  // last colour and a negative one the first.
  int color = name.Has("vit power stamina") ? 0xe8c040
              : name.Has("revive")          ? 0xe86890
                                            : pills[Clamp(name.Number(0), 0, 4)];
  // Two pills lie side by side and the third rests above them. They come before the bowl, whose
  // front then hides whatever is below y 28.
  for (Vec2 at : {Vec2{20, 32}, Vec2{44, 32}, Vec2{32, 43}}) {
    Solid(canvas, Circle(at, 13), color);
    canvas.Shade(Circle(at + Vec2{-4, 5}, 1.5f), {1, 0.95f, 0.85f, 0.8f}, 4);
  }
  bool isForBeasts = name.Has("pet petpill");
  // The lower half of an ellipse, cut at y 28; the rim drawn next, from 26 to 30, covers the
  // straight cut.
  Solid(canvas, Both(Ellipse({32, 28}, {28, 20}), Box({0, 0, 64, 28})), isForBeasts ? 0xa8704c : 0x9cc8b8);
  canvas.Fill(Box({4, 26, 56, 4}, 2), isForBeasts ? Rgb(0xe0b080) : Rgb(0xf4f0e0));
}

// The gathered cloth at the top and the bag overlap between y 42 and 44, and the brass tie from 40
// to 45 covers that joint, so it has to follow both.
void PaintPouch(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{18, 58}, {32, 52}, {46, 58}, {40, 42}, {24, 42}}), 0xb87848);
  Solid(canvas, Either(Ellipse({32, 22}, {24, 18}), Polygon({{22, 44}, {42, 44}, {52, 26}, {12, 26}})),
        0xa8663c);
  Solid(canvas, Box({20, 40, 24, 5}, 2), kBrass);
  canvas.Write(U'寶', {32, 22}, 20, Rgb(0xf6d890), Rgb(0xe0b860));
}

// With as many gems before it as its number says: only one lies before a small pouch.
void PaintGemPouch(Canvas& canvas, const LookName& name) {
  int gems = name.Number(0);
  // With two gems or more the pouch is 58 high and sits 3 units higher; with one or none it is 46
  // high and in the middle. The same name goes on to the painters of pouch and gems.
  PaintThing(canvas, PaintPouch, {32, gems > 1 ? 35.f : 32.f}, gems > 1 ? 58 : 46, name);
  // Centres the row on x 32 with 17 between neighbours: three gems stand at 15, 32 and 49, two at
  // 23.5 and 40.5. The division must be in floats, or two gems would land at 32 and 49. A number
  // of 0 or less draws none.
  for (int i = 0; i < gems; ++i)
    PaintThing(canvas, PaintGem, {32 + (i - (gems - 1) / 2.f) * 17, 8.5f}, 18, name);
}

// A board that hangs from a beam and says what there is.
static void PaintBoard(Canvas& canvas, int color, char32_t letter) {
  // The cords span y 44 to 56 and come first, so the beam from 54 and the board up to 46 cover
  // their ends.
  for (float x : {20.f, 44.f}) canvas.Fill(Box({x - 1, 44, 2, 12}), Rgb(kInk));
  Solid(canvas, Box({6, 54, 52, 6}, 2), 0x9c6848);
  Solid(canvas, Box({12, 4, 40, 42}, 4), color);
  canvas.Fill(Edge(Box({15, 7, 34, 36}, 2), 1.5f), Rgb(0xf4dc9c));
  canvas.Write(letter, {32, 25}, 26, Rgb(0xfff0c8), Rgb(0xf4dc9c), 0.6f);
}
void PaintShop(Canvas& canvas, const LookName&) {
  PaintBoard(canvas, kRed, U'商');
}
void PaintCalendar(Canvas& canvas, const LookName&) {
  PaintBoard(canvas, 0x4a6c8c, U'日');
}

// Tries the cut stones first and returns from within the loop on a match. A name that fits none of
// them gets the raw rock below, dark with stars for sky and grey otherwise.
void PaintRock(Canvas& canvas, const LookName& name) {
  // Cut ones carry the sign of what they are for.
  constexpr Sign stones[] = {{"breaksoul", 0xc84838, U'破'}, {"breakrise", 0x38a098, U'破'},
                             {"refine", 0x5a9cc0, U'精'},    {"awake", 0xe88c34, U'醒'},
                             {"soulsteel", 0x8c98a4, U'鋼'}, {"soul", 0x7088a8, U'魂'},
                             {"rise", 0x5868c8, U'星'},      {"wake", 0xa05cc8, U'覚'}};
  // The order matters: soulsteel and breaksoul stand before soul, breakrise before rise, and awake
  // before wake, so the longer word is asked before the shorter one inside it. This table has no
  // closing entry with empty words, so it must not be given to SignFor.
  for (const Sign& stone : stones) {
    if (!name.Has(stone.words)) continue;
    Solid(canvas, Polygon({{32, 3}, {55, 17}, {58, 40}, {44, 58}, {20, 58}, {6, 40}, {9, 17}}), stone.color);
    // The facets are see-through white and black over the base, so they suit whatever colour the
    // table gives. Light comes from above on the left: the top is brightest, and the lower right
    // is darkened.
    canvas.Fill(Polygon({{20, 58}, {44, 58}, {39, 46}, {25, 46}}), {1, 1, 1, 0.45f});
    canvas.Fill(Polygon({{20, 58}, {25, 46}, {16, 35}, {6, 40}}), {1, 1, 1, 0.25f});
    canvas.Fill(Polygon({{32, 3}, {55, 17}, {46, 23}, {32, 14}}), {0, 0, 0, 0.25f});
    // The same letter twice at one spot: the dark one, with 2 against 0.4 as its last value, goes
    // below and remains as a rim round the light one.
    canvas.Write(stone.letter, {32, 30}, 25, Rgb(0x2a1410, 0.8f), Rgb(0x2a1410, 0.8f), 2);
    return canvas.Write(stone.letter, {32, 30}, 25, Rgb(0xfffbe8), Rgb(0xffeab0), 0.4f);
  }
  bool isSky = name.Has("sky");
  int color = isSky ? 0x4c5674 : 0x8c8c90;
  Solid(canvas, Polygon({{6, 12}, {14, 36}, {28, 54}, {44, 50}, {58, 26}, {54, 9}, {24, 6}}), color);
  // The two facets share the edge from 36, 36 to 44, 50, so a corner moved in one has to move in
  // the other as well.
  canvas.Fill(Polygon({{14, 36}, {28, 54}, {44, 50}, {36, 36}}), Lighter(Rgb(color), 0.55f),
              Lighter(Rgb(color), 0.35f));
  canvas.Fill(Polygon({{36, 36}, {44, 50}, {58, 26}, {46, 18}}), Rgb(color), Toned(Rgb(color), 0.8f));
  if (!isSky) return;
  for (auto [x, y, size] :
       {std::tuple{25.f, 43.f, 7.f}, std::tuple{44.f, 33.f, 5.f}, std::tuple{24.f, 20.f, 5.f}})
    canvas.Fill(Star({x, y}, size, 4), Rgb(0xfff4b0));
}

// It fell from the sky: dark, with pits that the fire left, and a star's gleam on it.
void PaintStarIron(Canvas& canvas, const LookName&) {
  constexpr int iron = 0x4a4658;
  Solid(canvas,
        Polygon({{5, 20}, {9, 35}, {20, 47}, {36, 51}, {51, 43}, {60, 27}, {56, 13}, {40, 6}, {18, 7}}),
        iron);
  // The three facets meet along the corners 17, 32 and 30, 38 and 46, 30. They must be moved
  // together, or the base colour shows in the cracks.
  canvas.Fill(Polygon({{9, 35}, {20, 47}, {36, 51}, {30, 38}, {17, 32}}), Rgb(0xa8a4c0), Rgb(0x78748c));
  canvas.Fill(Polygon({{30, 38}, {36, 51}, {51, 43}, {46, 30}}), Rgb(0x7c7890), Rgb(0x5c586c));
  canvas.Fill(Polygon({{17, 32}, {30, 38}, {46, 30}, {40, 6}, {18, 7}}), {0.05f, 0.04f, 0.1f, 0.25f});
  for (auto [x, y, size] : {std::tuple{15.f, 19.f, 3.5f}, std::tuple{27.f, 25.f, 4.5f},
                            std::tuple{34.f, 13.f, 3.5f}, std::tuple{50.f, 20.f, 3.f}}) {
    // A pit is a dark ellipse with a paler one low inside it, as if light from above caught its
    // lower wall. For the pit of size 4.5 at y 25 the pale one lies at 23.65 and is 1.8 in half
    // height.
    canvas.Fill(Ellipse({x, y}, {size, size * 0.75f}), Rgb(0x24202c));
    canvas.Fill(Ellipse({x, y - size * 0.3f}, {size * 0.8f, size * 0.4f}), Rgb(0x8c88a4));
  }
  // The glow comes first, and two thin rhombs crossing at its centre, 44, 45, make the four points
  // of the star.
  canvas.Shade(Circle({44, 45}, 5), Rgb(0xa8d8ff, 0.8f), 14);
  canvas.Fill(Either(Polygon({{44, 63}, {47, 45}, {44, 27}, {41, 45}}),
                     Polygon({{26, 45}, {44, 48}, {62, 45}, {44, 42}})),
              Rgb(0xffffff), Rgb(0xd8f0ff));
}

// Silver and gold are cast as boats.
void PaintIngot(Canvas& canvas, const LookName& name) {
  int metal = name.Has("silver") ? 0xb8c4d0 : 0xe8b030;
  Solid(canvas, Polygon({{3, 43}, {17, 34}, {47, 34}, {61, 43}, {52, 14}, {45, 9}, {19, 9}, {12, 14}}),
        metal);
  // The mound rises from the hull to y 48 and is drawn after it, so that it covers the hull's
  // straight upper edge between x 17 and 47.
  Solid(canvas, Ellipse({32, 37}, {18, 11}), metal);
  canvas.Shade(Ellipse({26, 41}, {5, 2}), {1, 1, 1, 0.9f}, 6);
}

// A flat box of lacquer in the colour of the runes in it.
void PaintRuneBox(Canvas& canvas, const LookName& name) {
  constexpr int colors[] = {0xd8d4cc, 0x4ca868, 0x3c88c8, 0x9458c0};
  // Numbers count from 1 here: 3 takes the third colour, 0 is treated as 1, and 9 as 4, so the
  // index stays within the four.
  int color = colors[Clamp(name.Number(0), 1, 4) - 1];
  // The band below is the two front walls, and the rhomb after it is the lid seen from above.
  Solid(canvas, Polygon({{6, 22}, {32, 8}, {58, 22}, {58, 32}, {32, 18}, {6, 32}}), color);
  Solid(canvas, Polygon({{6, 34}, {32, 20}, {58, 34}, {32, 56}}), color);
  canvas.Fill(Edge(Polygon({{13, 35}, {32, 25}, {51, 35}, {32, 51}}), 1.6f), Rgb(0xf6dc94));
  canvas.Write(U'符', {32, 37}, 18, Rgb(0x2a1410), Rgb(0x2a1410), 1.4f);
  canvas.Write(U'符', {32, 37}, 18, Rgb(0xfff6d0), Rgb(0xffe69c));
}

// What is left of a beast: a flame with eyes.
void PaintSoul(Canvas& canvas, const LookName& name) {
  int color = name.Has("pet beast") ? 0x4cb8d0 : 0x9870d8;
  // The glow reaches out from behind the flame, so it has to be laid before the body.
  canvas.Shade(Circle({32, 26}, 12), Lighter(Rgb(color, 0.6f)), 30);
  Solid(canvas,
        Either(Circle({32, 23}, 18),
               Polygon({{14, 25}, {16, 44}, {23, 38}, {30, 61}, {39, 42}, {46, 50}, {50, 25}})),
        color);
  canvas.Fill(Either(Circle({32, 19}, 11), Polygon({{21, 20}, {31, 44}, {43, 20}})),
              Lighter(Rgb(color), 0.7f));
  for (float x : {26.f, 38.f}) canvas.Fill(Ellipse({x, 22}, {3, 4}), Rgb(kInk));
}

// The table gives colour and letter, but a shop ticket with a number takes its letter from a
// second list, one for each shop.
void PaintTicket(Canvas& canvas, const LookName& name) {
  constexpr Sign signs[] = {
      {"sweep", 0xecd8a4, U'掃'},      {"rename", 0xd8e4c0, U'名'},  {"shop", 0xf0c8a0, U'商'},
      {"vip", 0xf4d060, U'貴'},        {"gold", 0xf4d060, U'金'},    {"crystal", 0xa8dcf0, U'晶'},
      {"expedition", 0xc8d4e4, U'再'}, {"tickets", 0xe8c4dc, U'十'}, {"", 0xecd8a4, U'券'}};
  constexpr char32_t shops[] = U"雑謎旅闘関宝軍";
  // A copy, unlike in the other painters, because the letter may be replaced on the next line and
  // the table is constant.
  Sign sign = SignFor(name, signs);
  // Holds the number between 0 and 6, the places of the seven letters, so 9 gives the last one.
  // Whoever adds a letter must raise the 6 too. Without a number the letter from the table stays.
  if (name.Has("shop") && !name.numbers.empty()) sign.letter = shops[Clamp(name.Number(0), 0, 6)];
  Shape slip = Polygon({{10, 10}, {46, 4}, {54, 54}, {18, 60}});
  Solid(canvas, slip, sign.color);
  // Shrinking the slip itself, rather than drawing a second polygon, keeps the inner frame
  // parallel to the slanting edges.
  canvas.Fill(Edge(Grown(slip, -4), 1.2f), Rgb(0xb08848));
  canvas.Write(sign.letter, {33, 38}, 24, Rgb(0x4a2410), Rgb(0x4a2410), 0.6f);
  canvas.Fill(Box({24, 11, 14, 13}, 2), Rgb(kRed));
}

// The pages come first and stick out to the right of the cover, which is laid over them. The
// letter is centred on the pale label, at 32, 37.
void PaintBook(Canvas& canvas, const LookName& name) {
  constexpr Sign signs[] = {{"page", 0x8c8468, U'兵'},   {"diary", 0x4a7a5c, U'記'},
                            {"skill", 0x8c3a30, U'奥'},  {"reign", 0x6a4a90, U'君'},
                            {"talent", 0x3c6c98, U'天'}, {"", 0x3f6470, U'書'}};
  const Sign& sign = SignFor(name, signs);
  Solid(canvas, Polygon({{14, 4}, {54, 8}, {54, 56}, {14, 52}}), 0xf2e8cc);
  Solid(canvas, Polygon({{9, 7}, {48, 7}, {48, 59}, {9, 59}}), sign.color);
  for (float y : {13.f, 25.f, 41.f, 53.f}) canvas.Fill(Box({9, y, 7, 1.8f}), Rgb(0xf4e4b4));
  canvas.Fill(Box({15.5f, 7, 1.5f, 52}), Rgb(0xf4e4b4));
  canvas.Fill(Box({22, 20, 20, 34}, 2), Rgb(0xf4e8c8));
  canvas.Write(sign.letter, {32, 37}, 19, Rgb(0x3a1a10), Rgb(0x3a1a10), 0.5f);
}

// --- Signs of what one can do.

void PaintPeople(Canvas& canvas, const LookName&) {
  // The one behind comes first, 5 units higher and further right, so the red one in front overlaps
  // it. All parts are placed from x and y, and a figure can be moved by those two alone.
  for (auto [x, y, robe] : {std::tuple{45.f, 5.f, 0x3f6e8c}, std::tuple{22.f, 0.f, kRed}}) {
    Solid(canvas, Both(Ellipse({x, y + 2}, {16, 19}), Box({x - 16, y + 2, 32, 20})), robe);
    Solid(canvas, Circle({x, y + 30}, 11), 0xf0c8a0, 1.6f);
    // The hair is a circle slightly wider than the head, 11.5 against 11, of which only what lies
    // above y + 33 is kept. So it caps the head and leaves the face free, with its eyes at y + 28.
    Solid(canvas, Both(Circle({x, y + 31}, 11.5f), Box({x - 12, y + 33, 24, 12})), 0x3a2a26, 0.6f);
    Solid(canvas, Circle({x, y + 45}, 4.6f), 0x3a2a26, 1.4f);
    canvas.Fill(Box({x - 4, y + 40, 8, 2.6f}, 1), Rgb(0xf0c040));
    for (float eye : {-4.f, 4.f}) canvas.Fill(Circle({x + eye, y + 28}, 1.7f), Rgb(kInk));
    canvas.Fill(Stroke({{x - 5, y + 18}, {x, y + 12}, {x + 5, y + 18}}, 2.4f), Rgb(0xf6ead0));
  }
}

// The sheet is folded at x 23 and 41, where its edges turn. The darker middle part uses the same
// corners, so the folds have to be changed in both polygons.
void PaintMap(Canvas& canvas, const LookName&) {
  Solid(canvas, Polygon({{5, 12}, {23, 6}, {41, 12}, {59, 6}, {59, 50}, {41, 57}, {23, 50}, {5, 57}}),
        0xecd8a4);
  canvas.Fill(Polygon({{23, 6}, {41, 12}, {41, 57}, {23, 50}}), {0.35f, 0.2f, 0.05f, 0.16f});
  canvas.Fill(Stroke({{10, 20}, {18, 30}, {27, 24}, {34, 34}}, 2.4f), Rgb(0x7a9a58));
  for (float x : {13.f, 21.f}) canvas.Fill(Polygon({{x - 5, 40}, {x, 49}, {x + 5, 40}}), Rgb(0x8a6a48));
  canvas.Fill(Either(Stroke({{42, 30}, {53, 43}}, 4.6f), Stroke({{42, 43}, {53, 30}}, 4.6f)), Rgb(0xd8402c),
              Rgb(0xa82818));
}

// Of something whole: a broken disc of jade.
void PaintShard(Canvas& canvas, const LookName& name) {
  // Rare is asked first, so a rare shard of a pet is purple and not amber.
  int color = name.Has("rare") ? 0xa868d8 : name.Has("pet") ? 0xe0a048 : 0x58b088;
  Shape piece =
      Polygon({{9, 16}, {30, 5}, {34, 17}, {46, 20}, {56, 38}, {44, 58}, {28, 46}, {20, 49}, {14, 34}});
  Solid(canvas, piece, color);
  canvas.Fill(Polygon({{14, 34}, {28, 46}, {32, 30}, {20, 22}}), {1, 1, 1, 0.35f});
  canvas.Fill(Polygon({{32, 30}, {46, 20}, {56, 38}}), {0, 0.1f, 0.1f, 0.22f});
}

// The tower over a gate.
void PaintTower(Canvas& canvas, const LookName&) {
  // Built from the ground up, each storey covering the upper edge of the one before: wall to 27,
  // battlements 25 to 30, hall 29 to 42, roof 39 to 53, and the ridge from 52.
  Solid(canvas, Box({9, 5, 46, 22}), 0x9a8a78);
  for (float x : {9.f, 20.f, 31.f, 42.f}) Solid(canvas, Box({x, 25, 7, 5}), 0x9a8a78, 1);
  Solid(canvas, Both(Either(Circle({32, 14}, 7), Box({25, 4, 14, 10})), Box({20, 4, 24, 30})), 0x5a2a1c, 1);
  Solid(canvas, Box({18, 29, 28, 13}), kRed);
  for (float x : {24.f, 32.f, 40.f}) canvas.Fill(Box({x - 2, 31, 4, 8}), Rgb(0xf8dc90));
  Solid(canvas, Polygon({{8, 39}, {13, 44}, {24, 53}, {40, 53}, {51, 44}, {56, 39}}), 0x3f6470);
  Solid(canvas, Box({23, 52, 18, 4}, 2), kBrass, 1.4f);
}

// Disc and teeth are joined into one shape before anything is drawn, so that the outline runs
// round the whole gear and not across the roots of the teeth.
void PaintGear(Canvas& canvas, const LookName&) {
  Shape gear = Circle({32, 32}, 20);
  for (int tooth = 0; tooth < 8; ++tooth) {
    // 0.7854 is about an eighth of a full turn, in radians, which spreads the eight teeth evenly.
    float turn = tooth * 0.7854f;
    Vec2 way = {std::cos(turn), std::sin(turn)};
    // A tooth begins 14 from the centre, well inside the disc of 20, so it grows out of it without
    // a gap.
    gear = Either(gear, Stroke({Vec2{32, 32} + way * 14, Vec2{32, 32} + way * 23}, 10));
  }
  Shape hole = Circle({32, 32}, 8.5f);
  // The ink is 2 wider outside and its hole 2 narrower, which leaves an outline on both edges, as
  // with the coin.
  canvas.Fill(Without(Grown(gear, 2), Grown(hole, -2)), Rgb(kInk));
  canvas.Fill(Without(gear, hole), Rgb(0xf0cc74), Rgb(0xa87828));
  canvas.Fill(Edge(Circle({32, 32}, 15), 1.5f), Rgb(0x8a6020));
}

void PaintKey(Canvas& canvas, const LookName& name) {
  // The shaft begins about 12.7 from the centre of the bow, within the ring between 6 and 14, and
  // so joins it without poking into the hole. The teeth start on the middle line of the shaft.
  Shape bow = Without(Circle({20, 44}, 14), Circle({20, 44}, 6)), shaft = Stroke({{29, 35}, {54, 10}}, 7);
  Shape teeth = Either(Stroke({{44, 20}, {52, 28}}, 6), Stroke({{51, 13}, {58, 20}}, 6));
  auto [metal, shine] = name.Has("iron")     ? std::pair{0x6c7884, 0xa8b4c0}
                        : name.Has("silver") ? std::pair{0xb8c4d0, 0xf4f8fc}
                                             : std::pair{kBrass, 0xfff0b8};
  // One shape for all parts, so that they are painted as a single piece of metal.
  Solid(canvas, Either(bow, Either(shaft, teeth)), metal);
  canvas.Fill(Edge(Circle({20, 44}, 10), 1.5f), Rgb(shine));
}

void PaintLetter(Canvas& canvas, const LookName&) {
  Solid(canvas, Box({5, 12, 54, 40}, 3), 0xf2e4c0);
  // The two folds run up to y 33, and the flap laid over them hides their upper ends; the seal
  // then covers the tip of the flap.
  canvas.Fill(Stroke({{7, 14}, {26, 33}}, 1.6f), Rgb(0xb08c58));
  canvas.Fill(Stroke({{57, 14}, {38, 33}}, 1.6f), Rgb(0xb08c58));
  Solid(canvas, Polygon({{5, 51}, {32, 25}, {59, 51}}), 0xe4cc98, 1.4f);
  Solid(canvas, Circle({32, 29}, 8), kRed, 1.4f);
  canvas.Write(U'信', {32, 29}, 11, Rgb(0xffe0b0), Rgb(0xffe0b0));
}

// A bronze vessel on three feet is what one wins.
void PaintTrophy(Canvas& canvas, const LookName&) {
  // Feet and handles come before the bowl and its rim, which cover the ends where they are joined
  // on.
  for (float x : {18.f, 32.f, 46.f}) Solid(canvas, Box({x - 3, 4, 6, 18}, 2), 0xb8862c);
  for (float x : {17.f, 47.f}) Solid(canvas, Edge(Box({x - 6, 44, 12, 14}, 4), 4), kBrass, 1.4f);
  Solid(canvas, Both(Ellipse({32, 38}, {25, 23}), Box({4, 8, 56, 36})), kBrass);
  Solid(canvas, Box({5, 41, 54, 7}, 3), 0xf0cc74);
  canvas.Fill(Box({11, 33, 42, 2}), Rgb(0x8a6020));
  canvas.Write(U'勝', {32, 25}, 15, Rgb(0x7a3410), Rgb(0x7a3410), 0.5f);
}

// The ribbons cross behind the medal, whose disc reaches up to y 41 and hides their lower ends.
void PaintBadge(Canvas& canvas, const LookName& name) {
  constexpr Sign signs[] = {{"conquer", 0xb8c8dc, U'覇'},
                            {"war", 0xd08850, U'戦'},
                            {"credit", 0xe8a858, U'闘'},
                            {"dungeon", 0x9cc08c, U'討'},
                            {"", kBrass, U'功'}};
  const Sign& sign = SignFor(name, signs);
  Solid(canvas, Polygon({{16, 62}, {28, 62}, {36, 38}, {26, 36}}), kRed);
  Solid(canvas, Polygon({{48, 62}, {36, 62}, {28, 38}, {38, 36}}), 0x3f6e8c);
  Solid(canvas, Circle({32, 23}, 18), sign.color);
  canvas.Fill(Edge(Circle({32, 23}, 14), 1.6f), Rgb(0xfff0b8));
  canvas.Write(sign.letter, {32, 23}, 18, Rgb(0x7a3410), Rgb(0x7a3410), 0.6f);
}

void PaintSpeech(Canvas& canvas, const LookName&) {
  // Bubble and tail are united first, so no line parts them.
  Solid(canvas, Either(Box({5, 20, 54, 36}, 12), Polygon({{15, 24}, {32, 24}, {13, 7}})), 0xf6ead0);
  for (float x : {20.f, 32.f, 44.f}) canvas.Fill(Circle({x, 38}, 3.6f), Rgb(0x7a3a22));
}

void PaintLens(Canvas& canvas, const LookName&) {
  // The handle starts about 18 from the centre of the lens, under the brass disc of 20 that is
  // drawn next.
  Solid(canvas, Stroke({{38, 26}, {55, 9}}, 9), kWood);
  Solid(canvas, Circle({25, 39}, 20), kBrass);
  canvas.Fill(Circle({25, 39}, 14.5f), Rgb(0xdcf0f0), Rgb(0x88b8c4));
  canvas.Shade(Circle({20, 45}, 2), {1, 1, 1, 0.9f}, 6);
}

void PaintGift(Canvas& canvas, const LookName&) {
  Solid(canvas, Box({9, 6, 46, 32}, 2), kRed);
  Solid(canvas, Box({5, 34, 54, 12}, 2), 0xd04c34);
  canvas.Fill(Box({27, 6, 10, 40}), Rgb(0xf8dc90), Rgb(0xc89838));
  // Draws the left and the right loop of the bow from one set of corners; the knot comes after
  // them and covers where they meet.
  for (float side : {-1.f, 1.f})
    Solid(canvas, Polygon({{32, 46}, {32 + side * 8, 60}, {32 + side * 20, 58}, {32 + side * 17, 47}}),
          kBrass, 1.6f);
  Solid(canvas, Circle({32, 48}, 4.5f), 0xf0cc74, 1.4f);
}

void PaintPaw(Canvas& canvas, const LookName&) {
  Solid(canvas, Either(Ellipse({32, 22}, {17, 14}), Either(Circle({22, 16}, 9), Circle({42, 16}, 9))),
        0xa8704c);
  for (auto [x, y] :
       {std::pair{11.f, 37.f}, std::pair{25.f, 49.f}, std::pair{39.f, 49.f}, std::pair{53.f, 37.f}})
    Solid(canvas, Ellipse({x, y}, {6.5f, 8.5f}), 0xa8704c);
  canvas.Fill(Ellipse({32, 20}, {9, 7}), Rgb(0xf0b8a0), Rgb(0xd89880));
}

void PaintSpears(Canvas& canvas, const LookName&) {
  for (float side : {-1.f, 1.f}) {
    // Mirrors a point about x 32. The shaft runs from 9, 6 to 49, 46 for side 1 and from 55, 6 to
    // 15, 46 for side -1, so the two cross, with the first one lying behind.
    auto at = [&](float x, float y) { return Vec2{32 + side * x, y}; };
    Solid(canvas, Stroke({at(-23, 6), at(17, 46)}, 4.5f), kWood, 1.6f);
    Solid(canvas, Circle(at(15, 44), 5), kRed, 1.6f);
    Solid(canvas, Polygon({at(15, 50), at(27, 61), at(21, 44)}), 0xd8e0e8, 1.6f);
  }
}

// It calls together who should hear the news.
void PaintGong(Canvas& canvas, const LookName&) {
  for (float x : {8.f, 51.f}) Solid(canvas, Box({x, 3, 5, 54}, 2), kRed);
  Solid(canvas, Box({3, 53, 58, 6}, 2), kRed);
  for (float x : {22.f, 40.f}) canvas.Fill(Box({x, 44, 2, 10}), Rgb(0xf0e0c0));
  // The disc reaches up to y 46 and covers the lower ends of the cords, which hang down to 44.
  Solid(canvas, Circle({32, 28}, 18), 0xd89c38);
  canvas.Fill(Edge(Circle({32, 28}, 12), 1.6f), Rgb(0x8a5a18));
  canvas.Fill(Circle({32, 28}, 6), Rgb(0xfce8a0), Rgb(0xe0b050));
}

void PaintHall(Canvas& canvas, const LookName&) {
  Solid(canvas, Box({3, 3, 58, 6}, 1), 0xa89c8c);
  Solid(canvas, Box({11, 9, 42, 22}), 0xf0e4cc);
  Solid(canvas, Box({26, 9, 12, 17}), 0x7c3020, 1.2f);
  for (float x : {11.f, 48.f}) Solid(canvas, Box({x, 9, 5, 22}), kRed, 1.2f);
  // The roof begins at y 30 and is drawn after walls and pillars, which end at 31, so it rests on
  // them without a gap.
  Solid(canvas, Polygon({{1, 30}, {8, 34}, {19, 52}, {45, 52}, {56, 34}, {63, 30}}), 0x3f6470);
  Solid(canvas, Box({16, 50, 32, 5}, 2), kBrass, 1.4f);
}

// It beckons luck with its paw, and holds a coin.
void PaintLuckyCat(Canvas& canvas, const LookName&) {
  constexpr int fur = 0xfaf2e4;
  Solid(canvas, Stroke({{50, 20}, {56, 40}}, 9), fur);
  Solid(canvas, Ellipse({32, 18}, {20, 15.5f}), fur);
  for (float side : {-1.f, 1.f}) {
    float x = 30 + side * 12;
    // For side 1 the ear stands at x 42 and its tip leans out to 47; for side -1 it is 18 and 13.
    // The head comes afterwards and covers the base of both.
    Solid(canvas, Polygon({{x - 7, 46}, {x + side * 5, 62}, {x + 7, 46}}), fur);
    canvas.Fill(Polygon({{x - 3, 48}, {x + side * 3, 57}, {x + 3, 48}}), Rgb(0xf0a0a0));
  }
  Solid(canvas, Ellipse({30, 40}, {20, 15}), fur);
  for (float x : {22.f, 38.f})
    canvas.Fill(Both(Edge(Circle({x, 40}, 4), 2), Box({x - 6, 40, 12, 8})), Rgb(kInk));
  canvas.Fill(Ellipse({30, 36}, {2.4f, 1.8f}), Rgb(0xe06868));
  Solid(canvas, Box({16, 24, 29, 5}, 2), kRed, 1.2f);
  Solid(canvas, Ellipse({30, 13.5f}, {10, 11}), 0xe8b040, 1.6f);
  canvas.Write(U'福', {30, 13.5f}, 12, Rgb(0x7a3410), Rgb(0x7a3410), 0.4f);
}

void PaintCrown(Canvas& canvas, const LookName&) {
  for (float side : {-1.f, 1.f})
    Solid(canvas,
          Polygon({{32, 22},
                   {32 + side * 9, 48},
                   {32 + side * 18, 40},
                   {32 + side * 27, 56},
                   {32 + side * 25, 20}}),
          0xe8b848);
  // The middle peak hides the seam at x 32 where the two mirrored halves meet, and the band after
  // it covers the lower edges of all three.
  Solid(canvas, Polygon({{20, 20}, {25, 46}, {32, 61}, {39, 46}, {44, 20}}), 0xf4cc60);
  Solid(canvas, Box({6, 8, 52, 13}, 4), 0xe0a838);
  for (float x : {15.f, 49.f}) canvas.Fill(Circle({x, 14.5f}, 3), Rgb(0x58b088));
  Solid(canvas, Circle({32, 34}, 5), 0xd84030, 1.2f);
  Solid(canvas, Circle({32, 14.5f}, 3.6f), 0xd84030, 1);
}

// The eight signs round what is dark and light.
void PaintCompass(Canvas& canvas, const LookName&) {
  std::vector<Vec2> corners;
  // The corners are turned by 0.393, half a step of 0.785, so the flat sides and not the corners
  // face the eight directions in which the signs are laid.
  for (int i = 0; i < 8; ++i)
    corners.push_back(Vec2{32, 32} + Vec2{std::cos(i * 0.785f + 0.393f), std::sin(i * 0.785f + 0.393f)} * 30);
  Solid(canvas, Polygon(corners), 0xd8a848);
  for (int i = 0; i < 8; ++i) {
    // The first points outwards and the second along the rim, at a right angle to it. For i = 0
    // the two strokes stand at x 50.5 and 54.5, from y 27 to 37.
    Vec2 way = {std::cos(i * 0.785f), std::sin(i * 0.785f)}, side = {-way.y, way.x};
    for (float out : {18.5f, 22.5f}) {
      Vec2 at = Vec2{32, 32} + way * out;
      canvas.Fill(Stroke({at - side * 5, at + side * 5}, 2.2f), Rgb(kInk));
    }
  }
  Shape whole = Circle({32, 32}, 14);
  canvas.Fill(Grown(whole, 1.5f), Rgb(kInk));
  canvas.Fill(whole, Rgb(0xfaf4e4));
  // The right half of the disc, with the lower small circle added and the upper one taken away.
  // Both have half the radius of the whole, 7 of 14, so they touch at its centre and its rim. The
  // upper circle must be taken away last, or the right half would fill it again.
  Shape dark = Without(Either(Both(whole, Box({32, 0, 32, 64})), Circle({32, 25}, 7)), Circle({32, 39}, 7));
  canvas.Fill(dark, Rgb(0x2c2430));
  canvas.Fill(Circle({32, 39}, 2.2f), Rgb(0x2c2430));
  canvas.Fill(Circle({32, 25}, 2.2f), Rgb(0xfaf4e4));
}

// A junk under sails of mats.
void PaintJunk(Canvas& canvas, const LookName&) {
  // The masts come first: the sails hang before them, and the hull, up to about y 22, hides their
  // feet.
  for (float x : {19.f, 42.f}) canvas.Fill(Box({x - 1.5f, 14, 3, 46}), Rgb(kInk));
  Solid(canvas, Polygon({{5, 24}, {9, 52}, {28, 56}, {30, 24}}), 0xe0a850);
  Solid(canvas, Polygon({{34, 24}, {36, 58}, {56, 50}, {59, 24}}), 0xd87840);
  for (float y : {31.f, 38.f, 45.f})
    canvas.Fill(Either(Box({6, y, 24, 1.8f}), Box({35, y, 23, 1.8f})), Rgb(0x7a3c20));
  Solid(canvas, Polygon({{2, 20}, {62, 22}, {52, 5}, {13, 5}}), kWood);
  canvas.Fill(Box({10, 12, 44, 2.4f}), Rgb(kBrass));
}

void PaintDrum(Canvas& canvas, const LookName&) {
  for (float side : {-1.f, 1.f})
    Solid(canvas, Stroke({{32 + side * 8, 50}, {32 + side * 25, 60}}, 4), kWood, 1.4f);
  Solid(canvas, Either(Box({8, 14, 48, 26}, 8), Ellipse({32, 14}, {22, 9})), kRed);
  Solid(canvas, Ellipse({32, 40}, {26, 11}), 0xf4e8cc);
  for (float x : {12.f, 22.f, 32.f, 42.f, 52.f}) {
    // The studs follow the lower arc of a flattened circle, as the curve of the skin does: y is
    // 21.8 in the middle and about 23.7 at x 12. The max keeps the root from a negative value if a
    // stud were set more than 26 from the middle.
    float y = 27 - std::sqrt(std::max(0.f, 26 * 26 - (x - 32) * (x - 32))) * 0.2f;
    canvas.Fill(Circle({x, y}, 2), Rgb(0xf4cc60));
  }
  canvas.Fill(Edge(Circle({32, 15}, 4), 2), Rgb(0xf4cc60));
}

// Lets a painter keep its fixed 64 units at any size. Centre and height are in units of the target
// canvas, and the name reaches the painter unchanged.
void PaintThing(Canvas& canvas, PaintedThing* paint, Vec2 centre, float height, const LookName& name) {
  // Scales the sharpness instead of the coordinates: on a canvas of sharpness 2, a height of 32
  // gives the square a sharpness of 1. Lay is told no size, so the height takes effect here alone.
  Canvas own({64, 64}, canvas.GetSharpness() * height / 64);
  paint(own, name);
  canvas.Lay(*own.GetPicture(), centre);
}
