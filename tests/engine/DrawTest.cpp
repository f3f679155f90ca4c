// What lies between a list of what to draw and its pixels: texts, lists, pictures and the theme.
#include <gtest/gtest.h>

#include <ctime>
#include <random>
#include <set>

#include "engine/device/Files.h"
#include "engine/draw/Card.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Repainter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sheet.h"
#include "engine/draw/Smaller.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"

namespace {

constexpr int kSize = 20;  // a full-width letter is as wide as this

Body TriangleOf(const Vertex& a, const Vertex& b, const Vertex& c) {
  Body triangle;
  triangle.Add(a, b, c);
  return triangle;
}

// The letters as they are shown: lines parted by "/", a colour by its hex digits in front of its letters.
std::string Shown(const TextLayout& layout) {
  // A slash is put wherever the height changes from one letter to the next. Lines without letters
  // leave no trace: "a\r\nb\n\nc" has an empty third line, but is shown as "a/b/c".
  std::string shown;
  std::string color;
  float line = 0;
  for (const TextLayout::Place& place : layout.GetPlaces()) {
    if (place.at.y != line) shown += '/';
    line = place.at.y;
    // Letters without a colour of their own count as "", so going back to the plain colour is
    // shown as "<>".
    std::string now = place.hasColor ? Color(place.color).Hex().String() : "";
    if (now != color) shown += "<" + now + ">";
    color = now;
    char32_t code = place.letter->GetCode();
    shown += code < 128 ? Str(static_cast<char>(code)).String() : FromUtf16(std::u16string(1, code)).String();
  }
  return shown;
}

// Colours form a stack: in "[ff8000]a[00FF00]b[-]c[-]d" the first [-] brings back ff8000 for the
// c, the second the plain colour for the d. A [-] with nothing to take back is dropped without a
// trace, and brackets that hold no known mark stay letters.
TEST(Layouts, MarkupSetsColoursAndLeavesOtherBracketsAlone) {
  const std::pair<const char*, const char*> cases[] = {
      {"[ff8000]red[-] plain", "<ff8000>red<> plain"},
      {"[ff8000]a[00FF00]b[-]c[-]d", "<ff8000>a<00ff00>b<ff8000>c<>d"},
      {"[-][-]a[0000ff]b", "a<0000ff>b"},
      {"attack_[1] [] [12345] [gg0000] [", "attack_[1] [] [12345] [gg0000] ["},
      {"[[ff8000]a]", "[<ff8000>a]"},
      {"[url=http://x/?a=1]here[/url] there[/url]", "here there"},
      {"a\r\nb\n\nc", "a/b/c"},
      {"鉄*5 x5 X 5 Max 4x4", "鉄×5 ×5 × 5 Max 4x4"},
  };
  for (auto [text, shown] : cases) EXPECT_EQ(Shown(TextLayout(text, {.size = kSize})), shown) << text;
  Text player = "[ff8000]me[-]";
  // Literal has to keep a player's name from being read as markup. What it puts in takes places of
  // its own: the 13 letters of this name make 15 places. Plain takes it out again, so that the
  // name comes back unchanged.
  EXPECT_EQ(TextLayout(TextLayout::Literal(player), {}).GetPlaces().size(), player.Size() + 2);
  for (Text name : {player, Text("X68000"), Text("x 5 *5")}) {
    EXPECT_EQ(TextLayout::Plain(TextLayout::Literal(name)), name);
    // The same must hold for what is shown, where an x or * beside a number would otherwise have
    // become a multiplication sign.
    EXPECT_EQ(TextLayout::Plain(Shown(TextLayout(TextLayout::Literal(name), {.size = kSize}))), name);
  }
  EXPECT_EQ(TextLayout::Plain("[ff8000]a[-] [url=x]b[/url] [1]"), "a b [1]");
}

TEST(Layouts, WrapsBetweenWordsAndInChineseAndJapaneseWherePhrasesEnd) {
  struct Case {
    const char* text;
    int letters;  // the width, in full-width letters
    const char* shown;
  };
  // A line takes as many full-width letters as the number says. 桃園の三兄弟 has six: filled to four,
  // the first line would end within 三兄弟, so it ends after の instead. Where rules contradict each
  // other, the cases tell which one wins, so a change to one rule has to be tried against all of
  // them.
  const Case cases[] = {
      {"桃園の三兄弟", 4, "桃園の/三兄弟"},
      {"五虎の名将勢ぞろいだ", 6, "五虎の名将勢/ぞろいだ"},  // the phrase would leave its line half empty
      {"趙雲のかけら", 5, "趙雲の/かけら"},
      {"周泰がそろうと、兵力+3%", 9, "周泰がそろうと、/兵力+3%"},  // short, but a clause of its own
      {"張飛が酒を持って来た", 6, "張飛が酒を/持って来た"},
      {"出会えば「義兄弟」だ", 7, "出会えば/「義兄弟」だ"},
      {"衣を贈りましたが、まだ動きません", 12, "衣を贈りましたが、/まだ動きません"},
      {"三兄弟の誓い。はい", 6, "三兄弟の/誓い。はい"},  // no line begins with a full stop
      {"彼は「王」だ", 3, "彼は/「王」/だ"},
      {"three kingdoms", 6, "three/kingdoms"},
      {"wwwwwwwwwwwwww", 4, "wwwww/wwwww/wwww"},  // no place to break: it breaks anywhere
      {"関羽 張飛", 2, "関羽/張飛"},
      {" wwwwwwwww", 6, "/wwwwww/www"},  // nothing but a blank before a long word
      {"酒楼へは「登用」から入れます。", 13, "酒楼へは「登用」から/入れます。"},  // no syllable is left alone
      {"張飛がそろうと、強い", 5, "張飛が/そろうと、/強い"},                      // と stays with its verb
      {"武将のかけらが手に入る", 8, "武将のかけらが/手に入る"},  // no short last line for that
      // A sentence begins on the next line if it fits there whole, and so does what follows a comma.
      {"宝玉で名将を招きます。10回のうちに必ず来ます。", 17,
       "宝玉で名将を招きます。/10回のうちに必ず来ます。"},
      {"敵に触れると、選んだ技で攻撃します。", 16, "敵に触れると、/選んだ技で攻撃します。"},
      {"受け取ると、早めのチャージの報酬は消えてしまいます。受け取りますか？", 15,
       "受け取ると、早めのチャージの/報酬は消えてしまいます。/受け取りますか？"},  // unless more is torn then
      {"この装備は君主レベル23から鍛えられます", 12, "この装備は君主レベル/23から鍛えられます"},
      {"よくいらっしゃいました。温かいお茶をどうぞ", 9, "よくいらっしゃい/ました。/温かいお茶をどうぞ"},
      {"", 4, ""},
  };
  for (const Case& one : cases) {
    TextLayout layout(one.text, {.size = kSize, .width = one.letters * kSize * 1.f});
    EXPECT_EQ(Shown(layout), one.shown);
    // No line may stick out, whichever rule has moved the break. A full stop that can't begin a
    // line has to take letters down with it.
    EXPECT_LE(layout.GetSize().x, one.letters * kSize);
    EXPECT_EQ(layout.GetSize().y, layout.GetLineCount() * Font::LineHeight(kSize));
  }
}

// What doesn't fit is either cut or shrunk. At 40 wide a line holds two letters, and on the last
// line allowed the dots need the place of one: of eight letters three are left. A height of two
// lines has the same effect as a limit of two lines.
TEST(Layouts, KeepsToItsRoom) {
  Text text = "一二三四五六七八";
  TextLayout two(text, {.size = kSize, .width = 40, .maxLines = 2});
  EXPECT_EQ(Shown(two), "一二/三…");
  TextLayout cut(text, {.size = kSize, .width = 40, .height = 2 * Font::LineHeight(kSize)});
  EXPECT_EQ(Shown(cut), "一二/三…");
  TextLayout small(text, {.size = kSize, .width = 80, .maxLines = 1, .shrinks = true});
  EXPECT_EQ(Shown(small), text.String());
  // Eight letters in one line of 80 leave 10 for each, half the size asked for.
  EXPECT_EQ(small.GetFontSize(), 10);
  // One letter in a box no higher than the font size has to keep its size.
  EXPECT_EQ(TextLayout("一", {.size = kSize, .width = 80, .height = 20, .shrinks = true}).GetFontSize(),
            kSize);

  TextLayout right("一\n一二三", {.size = kSize, .align = TextAlign::Right});
  // The second line is 60 wide, so the single letter of 20 above it begins at 40.
  EXPECT_EQ(right.GetPlaces()[0].at, (Vec2{40, 0}));
  // Measuring without a layout has to give the same size, also for a text that mixes narrow,
  // full-width and picture letters.
  EXPECT_EQ(TextLayout("Lv 7 趙雲🐉", {.size = kSize}).GetSize(), Font::Measure("Lv 7 趙雲🐉", kSize));
}

// Guards against wrapping that looks at the whole rest of the text for each line. At three bytes a
// letter, this one has some 33,000 letters and, at up to 17 in a line, close to 2000 lines.
TEST(Layouts, WrapLongTextsInNoTime) {
  std::string text;
  while (text.size() < 100000) text += "敵に触れると、選んだ技で攻撃します。宝玉で名将を招きます";
  // Processor time, so that other programs running meanwhile count for little.
  std::clock_t begin = std::clock();
  TextLayout layout(text, {.size = kSize, .width = 17.f * kSize});
  EXPECT_LT(std::clock() - begin, CLOCKS_PER_SEC / 2);
  EXPECT_GT(layout.GetLineCount(), 1000);
}

// The room given is a limit and not a size: with 900 to spare, the text is still as wide as its
// letters, and they stand at the same places as without a limit. The letters are compared by
// identity, so both layouts must share them.
TEST(Layouts, PutAWordWhereItStandsInAWiderText) {
  const TextLayout word("Lv. 68/70", {.size = 18}), wide("Lv. 68/70", {.size = 18, .width = 900});
  EXPECT_EQ(word.GetSize(), wide.GetSize());
  EXPECT_EQ(word.GetLineCount(), 1);
  ASSERT_EQ(word.GetPlaces().size(), wide.GetPlaces().size());
  for (std::size_t i = 0; i < word.GetPlaces().size(); ++i) {
    EXPECT_EQ(word.GetPlaces()[i].letter, wide.GetPlaces()[i].letter);
    EXPECT_EQ(word.GetPlaces()[i].at, wide.GetPlaces()[i].at);
  }
}

// Where the brush lacks a letter, all of them are bold.
TEST(Layouts, WriteLargeWordsWithABrush) {
  auto penOf = [](const char* text) { return Font::PenFor(text, Font::Pen::Brush); };
  EXPECT_EQ(penOf("無双乱舞"), Font::Pen::Brush);
  EXPECT_EQ(penOf("無双🐉舞"), Font::Pen::Bold);
  const TextLayout brushed("勝利", {.size = 60, .pen = Font::Pen::Brush}),
      bold("勝利", {.size = 60, .pen = Font::Pen::Bold});
  // Both pens take the same room, so a text can change its pen without being laid out anew.
  EXPECT_EQ(brushed.GetSize(), bold.GetSize());
  EXPECT_NE(brushed.GetPlaces()[0].letter, bold.GetPlaces()[0].letter);
}

TEST(Layouts, FindsLinksOnEachLineTheyRunOver) {
  TextLayout layout("一[url=a]二三[/url][url=b]四[/url]", {.size = kSize, .width = 40});
  // Places are counted from the upper left corner with y going up, so the text lies below 0. This
  // is 5 into the second line. Two letters fit in a line, which parts link a: 二 ends the first
  // line and 三 begins the second, before 四 with link b.
  float below = -Font::LineHeight(kSize) - 5;
  EXPECT_EQ(layout.GetLinkAt({5, -5}), nullptr);
  EXPECT_EQ(layout.GetLinkAt({25, -5}), "a");
  EXPECT_EQ(layout.GetLinkAt({5, below}), "a");
  EXPECT_EQ(layout.GetLinkAt({25, below}), "b");
  EXPECT_EQ(layout.GetLinkAt({25, 5}), nullptr);
}

const Color kRed = {1, 0, 0, 1}, kBlue = {0, 0, 1, 1};
const Pixel kClear, kRedPixel = kRed, kBluePixel = kBlue;

// Gives each test a list and looks at single pixels of it. The list is painted at the first look
// and the picture is kept, so a test fills its list first and looks afterwards. After a later
// change it has to call Again, or it sees the old pixels.
class Drawn : public testing::Test {
 protected:
  // The pixel at that place of the list, which has its origin in the centre.
  Pixel At(int x, int y) {
    if (!m_picture) {
      m_picture = New<Picture>(100, 100);
      Painter::Paint(*list, *m_picture);
    }
    return m_picture->GetPixel(x + 50, y + 50);
  }
  void Again() { m_picture = nullptr; }

  Ref<DrawList> list = New<DrawList>();

 private:
  Ref<Picture> m_picture;
};

// Clip rectangles are placed like anything else and cut each other. The first spans 0 to 20 and
// the second 10 to 60 in both directions, which leaves 10 to 20. The placement moves that by 10 to
// the right: x from 20 to 30, y from 10 to 20. The blue rectangle comes after one PopClip, so it
// is cut by the first clip alone.
TEST_F(Drawn, ClipsNestAndMoveWithTheirPlacement) {
  list->SetPlacement(Placement::At({10, 0}));
  list->PushClip({0, 0, 20, 20});
  list->PushClip({10, 10, 50, 50});
  list->Add(Rect{-50, -50, 100, 100}, kRed);
  list->PopClip();
  list->Add(Rect{0, 0, 5, 5}, kBlue);
  list->PopClip();
  // Both are closed by now; one PopClip too many is an error.
  EXPECT_THROW(list->PopClip(), Error);
  EXPECT_EQ(At(20, 10), kRedPixel);
  EXPECT_EQ(At(29, 19), kRedPixel);
  EXPECT_EQ(At(30, 19), kClear);
  EXPECT_EQ(At(19, 15), kClear);
  EXPECT_EQ(At(10, 0), kBluePixel);
}

// A list within a list is kept, not copied, and its contents are read when it is painted. A
// placement, in contrast, holds for what is added after it: moving part to -20 later leaves inner
// at 10.
TEST_F(Drawn, KeptListsAreDrawnWhereTheyArePutAndAsTheyAreByThen) {
  auto inner = New<DrawList>(), part = New<DrawList>();
  inner->Add(Rect{0, 0, 10, 10}, kRed);
  part->SetPlacement(Placement::At({10, 0}));
  part->PushClip({0, 0, 5, 10});
  part->Add(inner);
  list->Add(part);
  // Added a second time, part is doubled and lowered by 20. Its strip from 10 to 15 becomes 20 to
  // 30, and its height from 0 to 10 becomes -20 to 0, at half the alpha.
  list->SetPlacement(Placement::At({0, -20}, 0, {2, 2}));
  list->SetAlpha(0.5f);
  list->Add(part);
  part->SetPlacement(Placement::At({-20, 0}));
  part->Add(Rect{0, 0, 2, 2}, kBlue);  // still inside the open clip rectangle, which stays where it is
  // A list within itself would never end.
  EXPECT_THROW(part->Add(part), Error);

  EXPECT_EQ(At(10, 0), kRedPixel);
  EXPECT_EQ(At(14, 9), kRedPixel);
  EXPECT_EQ(At(15, 9), kClear);
  EXPECT_EQ(At(-20, 0), kClear);
  EXPECT_EQ(At(20, -20).a, 127);
  EXPECT_EQ(At(29, -1).a, 127);
  EXPECT_EQ(At(30, -1), kClear);

  // Changed two levels down, after everything has been added: the outer list shows it without
  // being touched.
  inner->Clear();
  inner->Add(Rect{0, 0, 10, 10}, kBlue);
  Again();
  EXPECT_EQ(At(10, 0), kBluePixel);
}

TEST_F(Drawn, ImagesFillFlipStretchAndTile) {
  auto picture = New<Picture>(4, 4);  // red, with a blue lower left corner
  for (int i = 0; i < 16; ++i) picture->SetPixel(i % 4, i / 4, kRed);
  picture->SetPixel(0, 0, kBlue);
  Image image = picture;

  list->Add(image, {-50, 0, 4, 4});
  list->Add(image, {-40, 0, 4, 4}, {.flipped = true});
  // 8 x 6 holds two tiles side by side, but only one and a half above each other. The half is cut
  // at the bottom, so the blue corners of the upper tiles lie at y 2.
  list->Add(image, {-30, 0, 8, 6}, {.tiled = true});
  image.border = {1, 1};
  list->Add(image, {0, 0, 20, 20});
  list->Add(image, {0, 30, 20, 20}, {.fill = 0.5f, .fillKind = FillKind::Vertical});
  // A quarter of the circle begins at the top and goes clockwise: it fills the upper right and
  // leaves the upper left and the lower right clear.
  list->Add(image, {30, 30, 20, 20}, {.fill = 0.25f, .fillKind = FillKind::Radial});
  // No width and a fill of NAN both have to draw nothing. The second would otherwise cover the
  // place that is looked at last.
  list->Add(image, {30, 0, 0, 20});
  list->Add(image, {30, 0, 20, 20}, {.fill = NAN});

  EXPECT_EQ(At(-50, 0), kBluePixel);
  EXPECT_EQ(At(-47, 0), kRedPixel);
  EXPECT_EQ(At(-37, 0), kBluePixel);
  EXPECT_EQ(At(-26, 2), kBluePixel);  // tiles begin at the upper left
  EXPECT_EQ(At(-30, 2), kBluePixel);
  EXPECT_EQ(At(0, 0), kBluePixel);
  EXPECT_EQ(At(1, 0), kRedPixel);  // the corner has kept its size
  EXPECT_EQ(At(19, 19), kRedPixel);
  EXPECT_EQ(At(10, 39), kRedPixel);
  EXPECT_EQ(At(10, 40), kClear);
  EXPECT_EQ(At(45, 45), kRedPixel);
  EXPECT_EQ(At(35, 45), kClear);
  EXPECT_EQ(At(45, 35), kClear);
  EXPECT_EQ(At(40, 10), kClear);
}

// The middle of 3 x 2 has its thread one pixel from the left. Laid side by side from the lower
// left, it would show at x 2, 5 and 8 in rows 1, 3 and 5. Instead every second tile is plain, in
// turn from row to row, which gives 2 and 8, then 5. In row 5 half of the tile is missing, and no
// thread is shown.
TEST_F(Drawn, WovenImagesStrewTheirMiddleOverPlainCloth) {
  auto picture = New<Picture>(5, 4);  // red, with a blue thread in the middle of 3 x 2
  for (int i = 0; i < 20; ++i) picture->SetPixel(i % 5, i / 5, i == 7 ? kBlue : kRed);
  Image image = picture;
  image.border = {1, 1};
  image.isWoven = true;
  list->Add(image, {0, 0, 12, 7});
  for (int i = 0; i < 84; ++i) {
    int x = i % 12, y = i / 12;
    bool isThread = (y == 1 && (x == 2 || x == 8)) || (y == 3 && x == 5);
    EXPECT_EQ(At(x, y), isThread ? kBluePixel : kRedPixel) << x << ' ' << y;
  }
}

// Each pixel shown stands for two columns. The right one mixes a red and a blue column to 128
// each; taking just one of the two could lose the blue altogether.
TEST_F(Drawn, ShrunkenImagesKeepTheirLastColumn) {
  auto picture = New<Picture>(4, 4);  // red, with a blue column at the right
  for (int i = 0; i < 16; ++i) picture->SetPixel(i % 4, i / 4, i % 4 == 3 ? kBlue : kRed);
  list->Add(Image(picture), {0, 0, 2, 2});
  EXPECT_EQ(At(0, 0), kRedPixel);
  EXPECT_NEAR(At(1, 0).b, 128, 2);
  EXPECT_NEAR(At(1, 0).r, 128, 2);
}

// At half alpha a fault in covering can be seen: a pixel painted twice would have about 191 and a
// missed one 0. The 30 x 30 pixels looked at lie around the centre, across both diagonals of the
// square.
TEST_F(Drawn, TurnedOnesCoverEachPixelOnce) {
  list->SetPlacement(Placement::At({}, 30));
  list->SetAlpha(0.5f);
  list->Add(Rect{-20, -20, 40, 40}, kRed);
  for (int i = 0; i < 900; ++i) EXPECT_EQ(At(i % 30 - 15, i / 30 - 15).a, 128);
  EXPECT_EQ(At(-25, -25), kClear);
}

// The halves meet at y 0.5, exactly in the middle of pixel row 0. A strict comparison on both
// sides would leave that row to neither of them.
TEST_F(Drawn, BodiesHaveNoGapsWhereAnEdgeRunsThroughTheMiddlesOfPixels) {
  Vertex top = {{0, 20.5f}, {}, kRed}, low = {{0, -20.5f}, {}, kRed}, left = {{-20, 0.5f}, {}, kRed},
         right = {{20, 0.5f}, {}, kRed};
  Body halves;
  halves.Add(top, left, right);
  halves.Add(low, left, right);
  list->Add(halves);
  for (int y = -10; y < 10; ++y) EXPECT_EQ(At(3, y), kRedPixel) << y;
}

// Such numbers can come from a division by zero or a runaway movement, and turning them into whole
// numbers is undefined in C++. They are tried as corners, as places in the picture, as placements
// and as scales, with and without a turn.
TEST_F(Drawn, EndlessAndMissingPlacesDoNoHarm) {
  auto picture = New<Picture>(4, 4);
  for (float odd : {NAN, INFINITY, -INFINITY, 1e30f, -1e30f}) {
    Vertex a = {{odd, 0}, {odd, odd}, kRed}, b = {{10, odd}, {0, 9}, kBlue}, c = {{10, -10}, {9, -9}, kRed};
    list->Add(TriangleOf(a, b, c), picture);
    list->Add(TriangleOf(b, c, a));
    for (float degrees : {0.f, 30.f}) {
      list->SetPlacement(Placement::At({odd, 5}, degrees));
      list->Add(Image(picture), {0, 0, 20, 20});
      list->SetPlacement(Placement::At({}, degrees, {odd, 1}));
      list->Add(Image(picture), {-10, -10, 20, 20});
      list->Add(Rect{-10, -10, 20, 20}, kRed);
    }
    list->SetPlacement({});
  }
  // Comes last, with the placement reset, to show that the list still draws after all that.
  list->Add(Rect{40, 40, 5, 5}, kBlue);
  EXPECT_EQ(At(42, 42), kBluePixel);
}

// Buttons, outlined text and coins take turns, which is the worst order for joining them. Thirty
// additions still have to make one batch, so letters and looks must lie on the same picture.
TEST_F(Drawn, WhatIsAlikeGoesTogether) {
  TextLayout text("Lv 12 趙雲", {});
  for (int i = 0; i < 10; ++i) {
    list->Add(Theme::Find("button1"), {0, 0, 100, 40});
    list->Add(text, {0, 0}, {.outline = kRed});
    list->Add(Theme::Find("Sprite_Coin"), {0, 0, 40, 40});
  }
  EXPECT_EQ(list->GetBatches().size(), 1u);
}

TEST(Pictures, CountRowsFromTheBottomAndRefuseWhatIsOutside) {
  auto picture = New<Picture>(3, 2);
  picture->SetPixel(2, 0, kRed);
  EXPECT_EQ(picture->GetPixel(2, 0), kRedPixel);
  EXPECT_EQ(picture->GetPixel(2, 1), kClear);
  EXPECT_THROW(picture->GetPixel(3, 0), Error);
  EXPECT_THROW(picture->SetPixel(0, -1, kRed), Error);
  EXPECT_THROW(New<Picture>(0, 5), Error);
  EXPECT_THROW(Picture::FromFile("no such file.png"), Error);
  EXPECT_THROW(Picture::FromBytes("not a picture"), Error);

  auto large = New<Picture>(4, 4);
  // The lower row lands on row 3, the last one, and moves right by 1: the red pixel at 2, 0 comes
  // to 3, 3. The second Paste misses the picture altogether, which is no error.
  large->Paste(*picture, 1, 3);  // its upper row doesn't fit
  large->Paste(*picture, -9, 0);
  EXPECT_EQ(large->GetPixel(3, 3), kRedPixel);
  EXPECT_EQ(picture->Grey()->GetPixel(2, 0).r, picture->Grey()->GetPixel(2, 0).b);

  std::string path = testing::TempDir() + "picture.png";
  picture->Save(path);
  EXPECT_EQ(Picture::FromFile(path)->GetPixel(2, 0), kRedPixel);
  Text file = Files::Read(path);
  EXPECT_EQ(Picture::FromBytes(file)->GetPixel(2, 0), kRedPixel);
  // A PNG has 8 bytes of signature and 25 of header, so the first 40 still tell the size. The
  // pixels are missing and stay clear, instead of the whole picture being refused.
  auto damaged = Picture::FromBytes(file.Sub(0, 40));
  EXPECT_EQ(damaged->GetWidth(), 3);
  EXPECT_EQ(damaged->GetPixel(2, 0), kClear);
}

TEST(Pictures, ThatNobodyLooksAtMakeRoomForOthersUntilTheyAreReadAgain) {
  int reads = 0;
  auto readable = [&reads](Pixel pixel) {
    // A picture made with a function gets its pixels from it at the first look, and can ask again
    // after they have been dropped. The count tells when that happens.
    return New<Picture>(1024, 1024, [=, &reads] {
      ++reads;
      return std::vector<Pixel>(1024 * 1024, pixel);
    });
  };
  auto first = readable(kRedPixel), changed = readable(kRedPixel);
  std::uint64_t state = first->GetState();
  // A change needs the pixels, so this reads them as well. From now on the function could no
  // longer give the same picture.
  changed->SetPixel(1, 1, kBlue);
  EXPECT_EQ(first->GetPixel(0, 0), kRedPixel);
  EXPECT_EQ(reads, 2);
  // Lets the two grow old, so that they are the first to make room for the 36 that follow.
  for (int i = 0; i < 100; ++i) Picture::BeginFrame();
  std::vector<Ref<Picture>> others;
  for (int i = 0; i < 36; ++i) others.push_back(readable(kBluePixel));
  for (auto& other : others) EXPECT_EQ(other->GetPixel(0, 0), kBluePixel);
  EXPECT_EQ(reads, 38);
  EXPECT_EQ(others[0]->GetPixel(1, 0), kBluePixel);  // all in one frame: they are needed
  EXPECT_EQ(reads, 38);
  // This one was dropped and is read for the 39th time. Its state is still the same, so nothing
  // that depends on it takes it for changed.
  EXPECT_EQ(first->GetPixel(0, 0), kRedPixel);
  EXPECT_EQ(first->GetState(), state);
  // A changed picture must not be dropped, as reading it again would lose the change. The count
  // stays at 39.
  EXPECT_EQ(changed->GetPixel(1, 1), kBluePixel);
  EXPECT_EQ(reads, 39);
}

// Show ties a picture to a list instead of painting it there and then. The source gets its colour
// after Show, and the target still has it when it is looked at.
TEST(Pictures, ShowTheirLatestPixels) {
  auto source = New<Picture>(1, 1), target = New<Picture>(1, 1);
  auto list = New<DrawList>();
  list->Add(source, {-0.5f, -0.5f, 1, 1});
  for (Color color : {kRed, kBlue}) {
    Painter::Show(list, target);
    source->SetPixel(0, 0, color);
    EXPECT_EQ(target->GetPixel(0, 0), Pixel(color));
  }
  // A picture that shows a list is itself shown elsewhere, and may still be painted on.
  auto outer = New<DrawList>();
  outer->Add(target, {-0.5f, -0.5f, 1, 1});
  auto last = New<Picture>(1, 1);
  Painter::Show(list, target);
  Painter::Paint(*outer, *last);
  EXPECT_EQ(last->GetPixel(0, 0), kBluePixel);
  // Painted on by hand after Show: the list must not be painted over it again as long as nothing
  // in the list has changed.
  target->SetPixel(0, 0, kRed);
  Painter::Paint(*outer, *last);
  EXPECT_EQ(last->GetPixel(0, 0), kRedPixel);
}

// Thin lines, as in a drawing or between slabs that lead into the distance.
Ref<Picture> MakeLines(int size) {
  // One pixel in four is blue. With a size of 64 these make upright lines; with 90, which leaves 2
  // when divided by 4, they move by two from row to row.
  auto lines = New<Picture>(size, size);
  for (int i = 0; i < size * size; ++i) lines->SetPixel(i % size, i / size, i % 4 ? kRed : kBlue);
  return lines;
}

TEST_F(Drawn, SmallerPicturesShowTheMeanOfTheirPixels) {
  auto lines = MakeLines(64);
  auto draw = [&] {
    Again();
    list->Clear();
    // Both ways of drawing shrink 64 pixels to 16. Each pixel shown stands for four across, three
    // red and one blue: 191 and 64. Taking single pixels would give pure red or pure blue.
    list->Add(lines, {-20, 0, 16, 16});
    Pixel white(255, 255, 255);
    Body body = TriangleOf({{0, 0}, {0, 64}, white}, {{16, 0}, {64, 64}, white}, {{0, 16}, {}, white});
    list->Add(body, lines);
  };
  draw();
  for (int i = 1; i < 7; ++i) {
    for (Pixel pixel : {At(i - 20, 2 * i), At(i, i)}) {
      EXPECT_NEAR(pixel.r, 191, 3) << i;
      EXPECT_NEAR(pixel.b, 64, 3) << i;
    }
  }
  // The smaller copies were made from the old lines. They have to be made anew after Change,
  // although the picture is still the same object.
  std::ranges::fill(lines->Change(), kBluePixel);
  draw();
  EXPECT_EQ(At(-15, 5), kBluePixel);
  EXPECT_EQ(At(5, 5), kBluePixel);
}

// Whatever colour the clear pixels beside them have.
TEST(Pictures, KeepTheColourOfTheirEdgesWhenTheyAreSmaller) {
  Picture half(8, 8);
  for (int i = 0; i < 64; ++i)
    half.SetPixel(i % 8, i / 8, i % 8 < 3 ? Pixel(200, 100, 0) : Pixel(0, 0, 0, 0));
  // Halved once across and twice down: 8 x 8 becomes 4 x 2. The second pixel stands for columns 2
  // and 3, one coloured and one clear. So its alpha is halved, but its colour is that of the
  // coloured column alone; a plain mean would darken it to 100, 50, 0.
  Picture& smaller = Smaller::Find(half, 1, 2);
  ASSERT_EQ(smaller.Rows().size(), 8u);
  EXPECT_EQ(smaller.GetPixel(1, 0), Pixel(200, 100, 0, 128));
}

// Whatever moves, turns, fades, is cut or is painted on: what is left as it was, is what it has to be. What
// comes later moves more often, so that much is kept below it.
TEST(Repainting, GivesTheSamePixels) {
  // A fixed seed gives the same numbers in each run, so a frame that fails can be found again.
  std::mt19937 random(7);
  auto number = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
  auto source = New<Picture>(20, 30), opaque = New<Picture>(20, 30), whole = New<Picture>(300, 200),
       again = New<Picture>(300, 200);
  for (int i = 0; i < 600; ++i) {
    source->SetPixel(i % 20, i / 20, {number(0, 255), i % 256, 90, number(0, 3) * 85});
    opaque->SetPixel(i % 20, i / 20, {number(0, 255), i % 256, 90});
  }
  auto lines = MakeLines(90), ground = New<Picture>(90, 80);
  for (int i = 0; i < 90 * 80; ++i) {
    // The columns within 31 of the middle are always opaque and the outermost ones clear, with a
    // ragged border between them. A sheet painted with this hides what is below it in its middle,
    // but not at its sides.
    bool isEdge = std::abs(i % 90 - 45) + number(0, 9) > 40;
    ground->SetPixel(i % 90, i / 90, {i % 256, 90, number(0, 255), isEdge ? 0 : 255});
  }
  std::vector<Ref<DrawList>> parts(40);
  // Puts a new list in the place of an old one, instead of changing it. It may be turned, faint or
  // cut, and shows an image or a plain rectangle and a triangle, with or without a picture. One in
  // six also gets a large opaque sheet.
  auto change = [&](Ref<DrawList>& part) {
    part = New<DrawList>();
    part->SetPlacement(
        Placement::At({number(-150, 150) + 0.3f, number(-100, 100) * 1.f}, number(0, 2) * 23.f));
    part->SetAlpha(number(1, 4) / 4.f);
    if (number(0, 1)) part->PushClip({-9, -9, number(5, 40) * 1.f, 25});
    Rect at = {-10, -10, number(3, 90) * 1.f, number(3, 60) + 0.5f};
    number(0, 2)
        ? part->Add(std::array{source, opaque, lines}[number(0, 2)], at, {.flipped = number(0, 1) == 1})
        : part->Add(at, kRed);
    Body body = TriangleOf({{0, 0}, {1, 1}, kRed}, {{30, 5}, {19, 3}, kBlue}, {{9, 40}, {4, 28}, kRed});
    part->Add(body, std::array{source, lines, Ref<Picture>()}[number(0, 2)]);
    if (number(0, 5)) return;
    // What it hides isn't painted.
    Vec2 corner = {number(-200, 50) * 1.f, number(0, 130) * 1.f}, right = {150, number(-40, 40) * 1.f},
         down = {number(-40, 40) * 1.f, -120};
    Body sheet;
    sheet.Add({corner, {0, 0}, Pixel(255, 255, 255)}, {corner + right, {90, 0}, Pixel(255, 255, 255)},
              {corner + right + down, {90, 80}, Pixel(255, 255, 255)},
              {corner + down, {0, 80}, Pixel(255, 255, 255)});
    // The extent is measured from the corners and faces, so it comes after Add. The four corners
    // of the sheet are named in their order around it.
    sheet.extent = Body::ExtentOf(sheet.corners, sheet.faces);
    sheet.extent->sheet = {corner, corner + right, corner + right + down, corner + down};
    // Neither turned nor faint, as a faint sheet would hide nothing. A clip opened above still
    // cuts it.
    part->SetPlacement({});
    part->SetAlpha(1);
    part->Add(sheet, ground);
  };
  for (auto& part : parts) change(part);
  Repainter repainter;
  for (int frame = 0; frame < 300; ++frame) {
    auto list = New<DrawList>();
    for (auto& part : parts) list->Add(part);
    // One picture is painted from nothing, the other by the repainter, which builds on the frame
    // before. Any difference is something it wrongly left as it was.
    Painter::Paint(*list, *whole);
    repainter.Paint(*list, *again);
    ASSERT_EQ(whole->Rows(), again->Rows()) << frame;
    // The same list once more: nothing has changed, so nothing may be painted.
    EXPECT_TRUE(repainter.Paint(*list, *again).empty());
    // The largest of three numbers: seven times in eight it is one of the upper twenty parts.
    change(parts[std::max({number(0, 39), number(0, 39), number(0, 39)})]);
    // Two changes that no list tells of: one in a picture that several parts may show, and one in
    // the repainter's own target, where it has to put the spot right.
    if (frame % 50 == 0) source->SetPixel(number(0, 19), number(0, 29), kBlue);
    if (frame % 20 == 0) again->SetPixel(5, 5, kRed);
  }
}

TEST(Repainting, PaintsOnlyWhatIsNewOnASheet) {
  auto draw = [] { return New<Picture>(8, 8); };
  auto list = New<DrawList>();
  auto picture = New<Picture>(300, 200);
  list->Add(Sheet::Add(8, 8, draw), {-140, -90, 8, 8});
  Repainter repainter;
  repainter.Paint(*list, *picture);
  // The second picture may be put on the same sheet as the first and so change it. The first, at
  // the lower left, must still not be painted again. The second lies 140 right of the middle of
  // 300, near x 290, so the one rectangle painted begins beyond 200.
  list->Add(Sheet::Add(8, 8, draw), {140, 90, 8, 8});
  const std::vector<Rect>& painted = repainter.Paint(*list, *picture);
  ASSERT_EQ(painted.size(), 1u);
  EXPECT_GT(painted[0].x, 200);
}

// With a renderer that needs no card, and takes the same calls.
// The last frame stands until a screen's pictures are ready, but not one frame for each.
TEST(Sheets, PrepareManyLargePicturesAtOnce) {
  auto picture = New<Picture>(400, 300);
  std::vector<Image> images;
  // The function hands out one finished picture, so drawing costs nothing here. A single call of
  // Prepare then has to finish all twenty.
  for (int i = 0; i < 20; ++i) images.push_back(Sheet::Add(400, 300, [=] { return picture; }));
  EXPECT_TRUE(Sheet::Prepare(10));
}

TEST(Cards, DrawAsThePainterDoes) {
  auto source = New<Picture>(20, 30);
  for (int i = 0; i < 600; ++i)
    source->SetPixel(i % 20, i / 20, {i % 20 * 12, i / 20 * 8, 90, i % 7 ? 255 : 85});
  auto list = New<DrawList>(), part = New<DrawList>();
  // Opaque black over the whole area gives both of them the same ground.
  list->Add({-100, -60, 200, 120}, {0, 0, 0, 1});
  list->Add(source, {-90, -50, 20, 30});
  list->Add(source, {-60, -50, 20, 30}, {.flipped = true});
  part->PushClip({-8, -8, 12, 30});
  part->Add(source, {-10, -15, 20, 30});
  part->PopClip();
  Body body = TriangleOf({{20, 0}, {}, kRed}, {{60, 5}, {}, kBlue}, {{30, 40}, {}, kRed});
  part->Add(body);
  list->SetPlacement(Placement::At({10, 5}));
  list->SetAlpha(0.5f);
  list->Add(part);
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 200, 120, 32, SDL_PIXELFORMAT_RGBA32);
  Picture painted(200, 120);
  {
    // The renderer draws into the surface's memory, so the card ends with this block, before the
    // surface is freed.
    Card card(SDL_CreateSoftwareRenderer(surface));
    for (int change = 0; change < 2; ++change) {
      EXPECT_TRUE(card.Take(*list, 200, 120));
      // Take tells whether there is something new to show. The same list again is not; in the
      // second round the changed pixel of the source is, although the list itself is the same.
      EXPECT_FALSE(card.Take(*list, 200, 120));
      card.Show();
      Painter::Paint(*list, painted);
      Picture drawn(200, 120, surface->pixels, surface->pitch);
      int others = 0;
      for (int i = 0; i < 200 * 120; ++i) {
        Pixel a = painted.Rows()[i], b = drawn.Rows()[i];
        // Edges are rounded differently by the two, so single pixels may differ by more than 25,
        // but fewer than 60 of the 24,000.
        others += std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) > 25;
      }
      EXPECT_LT(others, 60);  // along the triangle's edges
      source->SetPixel(3, 3, kBlue);
    }
  }
  SDL_FreeSurface(surface);
}

TEST(Painting, LettersAreAsSharpInEnlargedParts) {
  auto paint = [](int size, float scale) {
    auto list = New<DrawList>();
    list->SetPlacement(Placement::At({-20, 20}, 0, {scale, scale}));
    list->Add(TextLayout("劉", {.size = size}), {}, {.outline = {0, 0, 0, 1}});
    auto picture = New<Picture>(60, 60);
    Painter::Paint(*list, *picture);
    return picture->Rows();
  };
  // 20 enlarged by 1.4 is 28. To be equal in every pixel, letters and outline must be drawn at
  // their final size and not enlarged as pictures.
  EXPECT_EQ(paint(20, 1.4f), paint(28, 1));
  EXPECT_EQ(paint(30, 0.8f), paint(24, 1));
  // Two empty pictures would be equal as well; this shows that the size does make a difference.
  EXPECT_NE(paint(20, 1), paint(30, 1));
}

// Whatever their shape is, and whether three of its corners tell the light and the pixel of the fourth or
// not.
TEST(Painting, FacesOfFourCornersAreTheirHalves) {
  std::mt19937 random(3);
  auto number = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
  auto source = New<Picture>(60, 60);
  for (int i = 0; i < 3600; ++i) source->SetPixel(i % 60, i / 60, {i % 60 * 4, i / 60 * 4, 90});
  for (int i = 0; i < 400; ++i) {
    // In an even face the place in the picture and the colours follow from where a corner lies, so
    // three corners tell the fourth. In an uneven one each corner has numbers of its own.
    bool isEven = number(0, 1), hasPicture = number(0, 1);
    auto corner = [&](int x, int y) {
      // Corners that are 30 apart move by up to 25 each way, so a face may be dented or cross
      // itself.
      Vec2 at = {x + number(-25, 25) + 0.3f, y + number(-25, 25) * 1.f};
      int own = isEven ? 0 : number(0, 9);
      int green = 100 + static_cast<int>(at.x);
      return Vertex{at, {at.x + 30 + own, 30 - at.y}, {200 + own, green, isEven ? 60 : number(0, 255)}};
    };
    Vertex a = corner(-15, 15), b = corner(15, 15), c = corner(15, -15), d = corner(-15, -15);
    Body whole, halves;
    whole.Add(a, b, c, d);
    // Parted from a to c. Parted from b to d, an uneven face would look different inside, and a
    // dented one could even cover other pixels.
    halves.Add(a, b, c);
    halves.Add(a, c, d);
    Picture one(100, 100), other(100, 100);
    auto paint = [&](const Body& body, Picture& into) {
      DrawList list;
      list.Add(body, hasPicture ? source : nullptr);
      Painter::Paint(list, into);
    };
    paint(whole, one);
    paint(halves, other);
    for (int at = 0; at < 10000; ++at) {
      Pixel x = one.Rows()[at], y = other.Rows()[at];
      // The ground is clear, so equal alpha means that the same pixels are covered. Colours may
      // differ a little by rounding.
      ASSERT_EQ(x.a, y.a) << i;
      ASSERT_LE(std::max({std::abs(x.r - y.r), std::abs(x.g - y.g), std::abs(x.b - y.b)}), 10) << i;
    }
  }
}

// A star whose edge fades over one pixel, painted at once or face by face.
TEST(Painting, FillsAShapeWithinItsRim) {
  Body star;
  constexpr int points = 14;
  auto corner = [](int i, float farther) {
    // The corners lie 34 and 28 from the centre in turn. Their number has to be even for that to
    // work out where the last one meets the first, which the remainder closes.
    float turn = static_cast<float>(i % points) * 6.2831853f / points, away = (i % 2 ? 28.f : 34.f) + farther;
    return Vec2{std::sin(turn), std::cos(turn)} * away;
  };
  auto ink = [](int alpha) { return Pixel(40, 90, 200, alpha); };
  // First the star itself, fanned out from its centre, then a strip one pixel wide around it that
  // fades from opaque to clear.
  for (int i = 0; i < points; ++i)
    star.Add({{}, {}, ink(255)}, {corner(i, 0), {}, ink(255)}, {corner(i + 1, 0), {}, ink(255)});
  for (int i = 0; i < points; ++i) {
    star.Add({corner(i, 0), {}, ink(255)}, {corner(i + 1, 0), {}, ink(255)}, {corner(i + 1, 1), {}, ink(0)},
             {corner(i, 1), {}, ink(0)});
  }
  auto paint = [&](Picture& into) {
    DrawList list;
    // On white the red of a pixel tells how much ink covers it: 255 for none, 40 for full.
    list.Add({-50, -50, 100, 100}, {1, 1, 1, 1});
    list.Add(star);
    Painter::Paint(list, into);
  };
  Picture faces(100, 90), whole(100, 90);
  paint(faces);
  // The same faces, but now known to be a shape with 14 corners around it, which may be filled at
  // once. The fading edge may come out slightly different; a gap or a missing fade would differ by
  // far more than 40.
  star.rim = points;
  paint(whole);
  for (int i = 0; i < 100 * 90; ++i) ASSERT_NEAR(faces.Rows()[i].r, whole.Rows()[i].r, 40) << i;
}

// The triangle reaches far beyond the picture on all sides, so each row is cut at both ends. With
// a width of 1 a row begins and ends at the same pixel, which must still be painted.
TEST(Painting, KeepsToTheSmallestPicture) {
  Body body = TriangleOf({{-9, -9}, {}, kRed}, {{9, -9}, {}, kBlue}, {{0, 9}, {}, kRed});
  DrawList list;
  list.Add(body);
  for (int width = 1; width < 6; ++width) {
    auto whole = New<Picture>(width, 3);
    Painter::Paint(list, *whole);
    for (Pixel pixel : whole->Rows()) EXPECT_EQ(pixel.a, 255) << width;
  }
}

// Pixels lie between those of the picture, of which there are none beyond a single line.
TEST(Painting, ShowsPicturesOfASingleLineOnBodies) {
  for (auto [width, height] : {std::pair{1, 1}, {1, 40}, {40, 1}, {3, 200}}) {
    auto line = New<Picture>(width, height);
    std::ranges::fill(line->Change(), kRedPixel);
    // Places in a picture are given in its pixels, so the corners reach its full width and height.
    // At 1 x 1 there is no neighbour to mix with; a mix with anything from outside would not be
    // pure red.
    float right = width, low = height;
    constexpr Color white = {1, 1, 1, 1};
    Body body = TriangleOf({{-9, -9}, {0, low}, white}, {{9, -9}, {right, low}, white},
                           {{0, 9}, {right / 2, 0}, white});
    DrawList list;
    list.Add(body, line);
    auto whole = New<Picture>(20, 20);
    Painter::Paint(list, *whole);
    EXPECT_EQ(whole->GetPixel(10, 8), kRedPixel) << width << " x " << height;
  }
}

// Colour and alpha are kept apart. Mixed with the clear black below it, an alpha of 100 would turn
// the red of 255 into 100; on clear ground the colour has to stay whole and only the alpha tells
// how faint it is.
TEST(Painting, KeepsClearColoursOnClearGround) {
  Pixel clear = {255, 200, 0, 100};
  for (int end : {100, 0}) {  // all alike, and fading away
    Body body = TriangleOf({{-9, -9}, {}, clear}, {{40, -9}, {}, {255, 200, 0, end}}, {{-9, 40}, {}, clear});
    DrawList list;
    list.Add(body);
    Picture whole(11, 3);
    Painter::Paint(list, whole);
    for (Pixel pixel : whole.Rows()) {
      EXPECT_GT(pixel.a, 0);
      EXPECT_NEAR(pixel.r, 255, 1);
      EXPECT_NEAR(pixel.g, 200, 1);
    }
  }
}

TEST(Screens, KeepTheirShapeBetweenBars) {
  Ref<Screen> screen = Screen::Headless(200, 200);
  // The picture is 16 to 9: 200 wide makes it 112.5 high, and the rest is shared by two bars of
  // 43.75.
  EXPECT_EQ(screen->GetArea(), (Rect{0, 43.75f, 200, 112.5f}));
  auto list = New<DrawList>();
  // Larger than the screen in all directions, so the bars stay black only if the screen itself
  // keeps the list out of them.
  list->Add(Rect{-2000, -2000, 4000, 4000}, kRed);
  screen->Show(list);
  std::string path = testing::TempDir() + "screen.png";
  screen->Paint()->Save(path);
  Ref<Picture> saved = Picture::FromFile(path);
  EXPECT_EQ(saved->GetPixel(100, 42), Pixel(0, 0, 0));
  EXPECT_EQ(saved->GetPixel(100, 45), kRedPixel);
  EXPECT_EQ(saved->GetPixel(199, 155), kRedPixel);
  EXPECT_EQ(saved->GetPixel(100, 157), Pixel(0, 0, 0));
}

// At 1080 high the picture is 1920 wide, which leaves a bar of 320 on each side. The picture takes
// the pixels from 320 to 2239, and these two are tried as the first and the last.
TEST(Screens, TakeNoPressBesideThePicture) {
  // Without it SDL has no queue to push the events to.
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  Ref<Screen> screen = Screen::Headless(2560, 1080);
  auto taken = [&](Uint32 type, int x) {
    SDL_Event event = {};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = 500;
    SDL_PushEvent(&event);
    return screen->TakeInput().size();
  };
  for (int x : {0, 310, 2250, 2559}) EXPECT_EQ(taken(SDL_MOUSEBUTTONDOWN, x), 0u) << x;
  for (int x : {320, 2239}) EXPECT_EQ(taken(SDL_MOUSEBUTTONDOWN, x), 1u) << x;
  // Comes after the presses, as the one at 2239 is still held. Without its end a button would stay
  // pressed.
  EXPECT_EQ(taken(SDL_MOUSEBUTTONUP, 2559), 1u);  // whoever began inside lets go anywhere
}

// The pixels of a look, to tell them apart.
std::string PixelsOf(const Image& image) {
  std::string pixels;
  // A look may be part of a larger picture, so the pixels are read from its area on. Alpha is left
  // out: looks that differ in nothing else count as alike.
  for (int i = 0; i < image.area.width * image.area.height; ++i) {
    int width = static_cast<int>(image.area.width);
    Pixel pixel = image.picture->GetPixel(static_cast<int>(image.area.x) + i % width,
                                          static_cast<int>(image.area.y) + i / width);
    pixels.append({static_cast<char>(pixel.r), static_cast<char>(pixel.g), static_cast<char>(pixel.b)});
  }
  return pixels;
}

// A page of looks with their names, worth a look after every change: theme.png beside other temporary files.
TEST(Themes, PaintEveryLook) {
  const char* names[] = {
      "Window",        "Panel",         "Paper",         "titleBg",       "button1",       "button1_1",
      "button2",       "Btn_Cancel",    "Btn_Disable",   "Btn_Press",     "tab1_1",        "tab1_2",
      "Bar_Bg",        "HpBar",         "ExpBar",        "Bar",           "Line",          "Selected",
      "Btn_Close",     "Btn_Add",       "Btn_Reduce",    "Btn_Help",      "Btn_Left",      "Btn_Right",
      "Arrow_Up",      "Checkmark",     "RedTip",        "star3_0",       "star3_1",       "star_gray",
      "country1",      "country3",      "career1",       "settinggoods",  "settinggoods1", "settinggoods2",
      "settinggoods3", "settinggoods4", "settinggoods5", "settinggoods6", "settinggoods7", "Complete",
      "Victory",       "New",           "fight_7",       "fight_add",     "vip_12",        "coin",
      "diamond",       "bun",           "vit",           "exp",           "lock",          "Icon_Fire",
      "Btn_Friend",    "icon_30013",    "icon_30014",    "32313",         "hero_zhaoyun",  "hero_diaochan",
  };
  auto list = New<DrawList>();
  list->Add(Rect{-640, -360, 1280, 720}, Theme::ink);
  // Twelve in a row, with the origin in the middle of the screen. Rows are 144 apart and cells 110
  // high, which leaves 34 below each cell for the name.
  auto cell = [](int index) { return Rect{index % 12 * 106 - 634.f, 244 - index / 12 * 144.f, 100, 110}; };
  for (int i = 0; i < static_cast<int>(std::size(names)); ++i) {
    Image image = Theme::Find(names[i]);
    // Wide looks are shrunk to 96, narrow ones keep their size.
    Vec2 size = image.GetSize() * std::min(1.f, 96 / image.GetSize().x), centre = cell(i).Centre();
    list->Add(image, {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y});
    TextLayout text(names[i], {.size = 14, .width = 104, .align = TextAlign::Center});
    list->Add(text, {cell(i).x - 2, cell(i).y}, {.color = Theme::parchment});
  }
  Ref<Screen> screen = Screen::Headless();
  screen->Show(list);
  std::string path = testing::TempDir() + "theme.png";
  screen->Paint()->Save(path);

  Ref<Picture> page = Picture::FromFile(path);
  for (int i = 0; i < static_cast<int>(std::size(names)); ++i) {
    int painted = 0;
    for (int at = 0; at < 100 * 110; ++at) {
      // From the middle of the screen to the lower left corner, where a picture begins to count.
      Vec2 corner = Vec2{cell(i).x + 640, cell(i).y + 360};
      int x = static_cast<int>(corner.x) + at % 100, y = static_cast<int>(corner.y) + at / 100;
      // The name hangs below the cell and isn't counted, so a look that is missing can't pass by
      // its label.
      painted += page->GetPixel(x, y) != Pixel(Theme::ink);
    }
    EXPECT_GT(painted, 80) << names[i];
  }
}

TEST(Themes, HaveGreyAndTornVariants) {
  Image star = Theme::Find("star3_0"), grey = star.Grey(), torn = star.Clipped();
  auto middle = [](const Image& image, float x, float y) {
    return image.picture->GetPixel(static_cast<int>(image.area.x + image.area.width * x),
                                   static_cast<int>(image.area.y + image.area.height * y));
  };
  Pixel pixel = middle(grey, 0.5f, 0.5f);
  EXPECT_TRUE(pixel.a == 255 && pixel.r == pixel.b) << Color(pixel).Hex().View();
  // A place near the right point of the star: there in the whole one, torn off in the other. The
  // middle must stay untouched.
  EXPECT_NE(middle(star, 0.9f, 0.62f), kClear);
  EXPECT_EQ(middle(torn, 0.9f, 0.62f), kClear);
  EXPECT_EQ(middle(torn, 0.5f, 0.5f), middle(star, 0.5f, 0.5f));
  // Asked for again, the grey one lies at the same place, so it isn't added a second time.
  EXPECT_EQ(star.Grey().area, grey.area);
  // Of no image there is no grey one, and asking is no error.
  EXPECT_FALSE(Image().Grey());
}

// Names come from outside the theme, so one it doesn't know, even an empty one, gets a look with a
// size. It has to be the same look each time, or a picture would change while it is shown.
TEST(Themes, HaveALookForEveryName) {
  for (const char* name :
       {"", "Btn_Close", "30013", "icon_30013", "趙雲", "settinggoods4", "-", "x2", "Bg", "vip_12"}) {
    Vec2 size = Theme::Find(name).GetSize();
    EXPECT_GT(size.x, 0) << name;
    EXPECT_GT(size.y, 0) << name;
    EXPECT_EQ(PixelsOf(Theme::Find(name)), PixelsOf(Theme::Find(name)));
  }
  std::set<std::string> items;
  for (int id = 30001; id <= 30020; ++id) items.insert(PixelsOf(Theme::Find(Str("icon_", id))));
  // The looks of items are made from their numbers; two of the twenty may happen to be alike, but
  // no more.
  EXPECT_GE(items.size(), 19u);
  EXPECT_NE(PixelsOf(Theme::Find("button1")), PixelsOf(Theme::Find("button1_disabled")));
  // The size asked for counts: a large background isn't a small one stretched.
  EXPECT_GT(Theme::Find("Sprite_Bg", {900, 500}).GetSize().x, Theme::Find("Sprite_Bg", {60, 20}).GetSize().x);
}

}  // namespace
