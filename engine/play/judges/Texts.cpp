// Texts that are cut off, too small, too faint, over each other or unfinished.
#include <algorithm>
#include <cmath>

#include "engine/draw/TextLayout.h"
#include "engine/play/Judge.h"
#include "engine/stage/Stage.h"
#include "engine/ui/PrintedArea.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UIRoot.h"

namespace {

constexpr float smallest = 12, bearable = 4;  // pixels, at 1280 x 720
constexpr float readable = 4.4f;              // 4.5 : 1, as it is measured

struct Line {
  std::size_t place;  // in what is drawn
  const Label* label;
  Text text;   // as it is read
  Rect whole;  // of its letters, on the screen
  Rect area;   // of those that can be seen
};

TextLayout LaidOut(const Label& label, bool whole) {
  TextStyle style = {.size = label.GetFontSize(), .pen = label.GetPen(), .markup = label.HasMarkup()};
  if (label.GetOverflow() != LabelOverflow::Grow) style.width = static_cast<float>(label.GetWidth());
  if (!whole) {
    style.height = static_cast<float>(label.GetHeight());
    style.maxLines = label.GetMaxLines();
    style.shrinks = true;
  }
  return {label.GetText(), style};
}

float LetterSize(const Line& line, const Placement& placement) {
  bool shrinks = line.label->GetOverflow() == LabelOverflow::Shrink;
  int size = shrinks ? LaidOut(*line.label, false).GetFontSize() : line.label->GetFontSize();
  return static_cast<float>(size) * placement.y.Length();
}

// One that grows up to so many lines is meant to end with dots.
bool LacksLines(const Label& label) {
  bool mayCut = label.GetOverflow() == LabelOverflow::Cut ||
                (label.GetMaxLines() > 0 && label.GetOverflow() == LabelOverflow::Grow);
  return mayCut && LaidOut(label, true).GetSize().y > label.GetPrintedSize().y + 1;
}

// A list cuts off what is still to be scrolled to, but only along its way.
bool IsCutOff(const Line& line) {
  if (LacksLines(*line.label)) return true;
  Rect screen = {-UIRoot::Width / 2, -UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
  Rect left = line.area.Common(screen);
  if (left.width < bearable || left.height < bearable) return false;  // put away whole
  Ref<ScrollView> list = line.label->Owner()->InParents<ScrollView>();
  bool isAcross = list && list->GetMovement() != ScrollMovement::Vertical;
  bool isAlong = list && list->GetMovement() != ScrollMovement::Horizontal;
  return (!isAcross && left.width < line.whole.width - bearable) ||
         (!isAlong && left.height < line.whole.height - bearable);
}

// What comes of reckoning with nothing, but not a part of a name.
bool IsNoNumber(std::string_view text) {
  constexpr std::string_view none = "nan";
  auto isLetter = [&](std::size_t at) {
    return at < text.size() && std::isalpha(static_cast<unsigned char>(text[at]));
  };
  for (std::size_t at = text.find(none); at != text.npos; at = text.find(none, at + 1)) {
    if (!isLetter(at - 1) && !isLetter(at + none.size())) return true;
  }
  return false;
}

// Left over from a pattern, or the name of a text in place of the text.
bool IsUnfinished(std::string_view text) {
  for (std::size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
    std::size_t end = text.find_first_not_of("0123456789", at + 1);
    if (end != text.npos && end > at + 1 && text[end] == '}') return true;
  }
  for (const char* sign : {"text not find", "????", "(Clone)", "\\n", "[url", "[-]"}) {
    if (text.find(sign) != text.npos) return true;
  }
  bool isKey = text.find('_') != text.npos && std::all_of(text.begin(), text.end(), [](char letter) {
                 return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
               });
  return isKey || IsNoNumber(text);
}

// Whether a picture covers the point, of those that are drawn between two others.
bool IsCovered(const Drawn& drawn, std::size_t below, std::size_t above, Vec2 point) {
  for (std::size_t i = below + 1; i < above; ++i) {
    auto* sprite = dynamic_cast<const Sprite*>(drawn[i].widget);
    bool covers =
        (sprite && !sprite->GetSpriteName().IsEmpty()) || dynamic_cast<const TextureWidget*>(drawn[i].widget);
    if (covers && drawn[i].color.a > 0.4f && drawn[i].area.Contains(point)) return true;
  }
  return false;
}

bool LieOver(const Drawn& drawn, const Line& below, const Line& above) {
  Rect both = below.area.Common(above.area);
  float less = std::min(below.area.height, above.area.height);
  return both.width > 8 && both.height > 0.4f * less && below.text != above.text &&
         !IsCovered(drawn, below.place, above.place, both.Centre());
}

// Large letters and outlined ones are bold, and read wherever they are. A list fades towards its ends.
bool CanBeFaint(const Drawn& drawn, const Line& line) {
  constexpr float fades = 30;
  const Rect &area = line.area, &clip = drawn[line.place].clip;
  return !line.label->IsBold() && area.y > clip.y + fades && area.Top() < clip.Top() - fades &&
         !IsCovered(drawn, line.place, drawn.size(), area.Centre());
}

// How much lighter or darker its letters are than their ground, which most of their place shows.
float ContrastOf(const Line& line, Picture& screen) {
  float scale = screen.GetWidth() / UIRoot::Width;
  Vec2 middle = {screen.GetWidth() / 2.f, screen.GetHeight() / 2.f};
  Rect whole = {0, 0, screen.GetWidth() - 1.f, screen.GetHeight() - 1.f};
  Vec2 corner = Vec2{line.area.x, line.area.y} * scale + middle;
  Rect area = whole.Common({corner.x, corner.y, line.area.width * scale, line.area.height * scale});
  auto linear = [](int part) { return std::pow(part / 255.f, 2.2f); };
  std::vector<float> lights;
  for (int y = static_cast<int>(area.y); y < area.Top(); ++y) {
    for (int x = static_cast<int>(area.x); x < area.Right(); ++x) {
      Pixel pixel = screen.GetPixel(x, y);
      lights.push_back(0.05f + 0.21f * linear(pixel.r) + 0.72f * linear(pixel.g) + 0.07f * linear(pixel.b));
    }
  }
  if (lights.empty()) return readable;  // beyond the edge
  std::ranges::sort(lights);
  auto at = [&](float part) { return lights[static_cast<std::size_t>(part * (lights.size() - 1))]; };
  return std::max(at(0.985f) / at(0.5f), at(0.5f) / at(0.015f));
}

class Texts : public Judge {
  void After(const Moment& moment) override {
    if (!moment.isNew) return;
    std::vector<Line> lines;
    Ref<Picture> screen;
    for (std::size_t i = 0; i < moment.drawn.size(); ++i) {
      const PanelPicture::Drawn& seen = moment.drawn[i];
      auto* label = dynamic_cast<const Label*>(seen.widget);
      if (!label || seen.color.a < 0.4f || moment.moving.contains(label)) continue;
      Text text = label->HasMarkup() ? TextLayout::Plain(label->GetText()) : label->GetText();
      if (text.Trim().IsEmpty()) continue;
      Rect whole = seen.placement.BoxOf(PrintedArea(*label));
      Line line = {i, label, text, whole, whole.Common(seen.clip)};
      JudgeAlone(line, seen);
      if (CanBeFaint(moment.drawn, line)) {
        if (!screen) screen = Stage::Paint();
        if (float contrast = ContrastOf(line, *screen); contrast < readable)
          Tell(label->Owner(),
               Str("faint letters, ", std::lround(contrast * 10) / 10.0, " : 1: \"", text, "\""));
      }
      for (const Line& below : lines) {
        if (below.area.Overlaps(line.area) && LieOver(moment.drawn, below, line)) {
          Tell(label->Owner(), Str("a text over another: \"", text, "\" over \"", below.text, "\""));
        }
      }
      lines.push_back(line);
    }
  }

  void JudgeAlone(const Line& line, const PanelPicture::Drawn& seen) {
    auto tell = [&](const Text& what) { Tell(line.label->Owner(), Str(what, ": \"", line.text, "\"")); };
    if (IsUnfinished(line.text)) tell("an unfinished text");
    float size = LetterSize(line, seen.placement);
    if (size >= 1 && size < smallest) tell(Str("letters of ", std::lround(size), " pixels"));
    if (IsCutOff(line)) tell("a text that is cut off");
  }
};
const JudgeOf<Texts> texts;

}  // namespace
