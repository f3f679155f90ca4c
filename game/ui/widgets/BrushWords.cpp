#include "game/ui/widgets/BrushWords.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "engine/draw/Canvas.h"
#include "engine/draw/Font.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenScale.h"
#include "game/ui/pubmethod/Prompts.h"

FIELDS_OF(BrushWords).Field("size", &BrushWords::m_size).Field("upright", &BrushWords::m_isUpright);

namespace {

// In letters: from one to the next, from line to line, and how far one of them is moved in; what a picture of
// one takes with all that is round it.
constexpr float apart = 0.9f, lineHeight = 0.96f, movedIn = 0.55f, sheet = 1.35f;

// Where a phrase ends: kana close it, and the next word begins with a sign of its own.
bool EndsPhrase(char32_t letter, char32_t next) {
  auto isKana = [](char32_t code) { return code >= 0x3040 && code < 0x3100; };
  return isKana(letter) && !isKana(next);
}

struct Line {
  std::u32string letters;
  float begins = 0;

  float GetEnd() const { return begins + static_cast<float>(letters.size()) * apart; }
};

// Where a long text goes on in its next line: after a phrase, as near to its middle as there is one.
std::size_t BreakOf(const std::u32string& words) {
  float middle = static_cast<float>(words.size()) / 2, nearest = middle;
  std::size_t best = words.size() / 2;
  for (std::size_t i = 1; i < words.size(); ++i) {
    float away = std::abs(static_cast<float>(i) - middle);
    if (away < nearest && EndsPhrase(words[i - 1], words[i])) best = i, nearest = away;
  }
  return best;
}

// Of two lines the shorter one is moved in.
std::vector<Line> LinesOf(const std::u32string& words) {
  constexpr std::size_t most = 4;
  std::size_t written = words.find(U'\n');
  bool isWritten = written != words.npos;
  if (!isWritten && words.size() <= most) return {{words}};
  std::size_t end = isWritten ? written : BreakOf(words);
  std::u32string first = words.substr(0, end), second = words.substr(end + isWritten);
  bool isLonger = second.size() > first.size();
  return {{first, isLonger ? movedIn : 0}, {second, isLonger ? 0 : movedIn}};
}

// As a picture of its own: large letters aren't kept among the small ones that are needed all the time.
Ref<Picture> PaintLetter(char32_t letter, Font::Pen pen, float size, Color behind) {
  constexpr Color paper = {1, 0.99f, 0.94f, 1}, worn = {1, 0.93f, 0.76f, 1}, ink = {0.06f, 0.04f, 0.09f, 1};
  float side = size * sheet, pixels = size * Sheet::sharpness;
  Canvas canvas({side, side}, Sheet::sharpness);
  auto lay = [&](float fatter, Vec2 aside, Color top, Color bottom) {  // in letters
    auto shape = Font::Paint(letter, static_cast<int>(pixels), static_cast<int>(fatter * pixels), pen);
    canvas.Lay(*shape, Vec2{side / 2, side / 2} + aside * size, top, bottom);
  };
  lay(0.075f, {0.022f, -0.032f}, behind, behind);
  lay(0.06f, {}, ink, ink);
  lay(0.02f, {}, paper, worn);
  return canvas.GetPicture();
}

}  // namespace

Vec2 BrushWords::Measure(const Text& words) const {
  auto lines = LinesOf(Font::CodesOf(words.View()));
  float longest = 0;
  for (const Line& line : lines) longest = std::max(longest, line.GetEnd());
  return Vec2{longest, static_cast<float>(lines.size()) * lineHeight} * m_size;
}

void BrushWords::Strike(const Text& words, Color behind) {
  constexpr float dance[] = {0, -0.05f, 0.04f, -0.02f};
  constexpr double all = 0.24, mostApart = 0.08, falls = 0.05;  // seconds
  OnEnabled();
  Font::Pen pen = Font::PenFor(words.View(), Font::Pen::Brush);
  auto letters = Font::CodesOf(words.View());
  double pause = std::min(mostApart, all / static_cast<double>(letters.size()));
  int index = 0;
  float y = Measure(words).y / m_size - lineHeight / 2;
  for (const Line& line : LinesOf(letters)) {
    float x = line.begins + apart / 2;
    for (char32_t letter : line.letters) {
      if (index >= Owner()->ChildCount()) return;
      bool isLast = index + 1 == static_cast<int>(letters.size());
      float aside = dance[static_cast<std::size_t>(index) % std::size(dance)];
      Vec3 place = m_isUpright ? Vec3{aside, -lineHeight * (static_cast<float>(index) + 0.5f), 0}
                               : Vec3{x, y + aside, 0};
      Owner()->Child(index)->SetLocalPosition(place * m_size);
      After(pause * index, {this, [=, this] { StrikeLetter(index, letter, pen, behind); }});
      After(pause * index + falls, {this, [=, this] { Hit(index, isLast); }});
      x += apart, ++index;
    }
    y -= lineHeight;
  }
}

void BrushWords::StrikeBelow(const Ref<GameObject>& caption, const Text& words, Color behind) {
  constexpr float room = 24;
  if (!m_isUpright) caption->SetLocalPosition(Owner()->LocalPosition() + Vec3{room, Measure(words).y + room, 0});
  caption->SetActive(true);
  Strike(words, behind);
}

float BrushWords::StandUpright(Vec2 top, float high) {
  constexpr float seconds = 0.13f, largest = 0.62f;
  int count = 0;
  for (auto letter : Owner()->Children()) count += letter->IsActive();
  float size = std::min(m_size * largest, high / (static_cast<float>(count) * lineHeight));
  Vec3 place = Vec3{top.x, top.y - size * lineHeight / 2, 0} - Owner()->LocalPosition();
  for (int i = 0; i < count; ++i, place.y -= size * lineHeight) {
    TweenPosition::Begin(Owner()->Child(i), seconds, place);
    TweenScale::Begin(Owner()->Child(i), seconds, Vec3{1, 1, 1} * (size / m_size));
  }
  return size * lineHeight * static_cast<float>(count);
}

void BrushWords::StrikeLetter(int index, char32_t letter, Font::Pen pen, Color behind) {
  auto shown = Owner()->Child(index)->First<TextureWidget>();
  shown->SetMainTexture(PaintLetter(letter, pen, m_size, behind));
  shown->SetSize(static_cast<int>(m_size * sheet), static_cast<int>(m_size * sheet));
  Owner()->Child(index)->SetActive(true);
}

// What is heard of one fades while the next is struck.
void BrushWords::Hit(int index, bool isLast) {
  PubMethod::PlaySound(isLast ? Text("Sound_Skill_Name") : Str("Sound_Skill_Letter", index % 3));
  strikes();
}

void BrushWords::OnEnabled() {
  CancelCalls();
  for (auto letter : Owner()->Children()) {
    letter->SetActive(false);
    letter->SetLocalScale({1, 1, 1});
  }
}
