// Texts that are cut off, too small, over each other or unfinished.
#include <algorithm>

#include "engine/draw/TextLayout.h"
#include "engine/play/Judge.h"
#include "engine/ui/PrintedArea.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UIRoot.h"

namespace {

constexpr float smallest = 12, bearable = 4;  // pixels, at 1280 x 720

struct Line {
  std::size_t place;  // in what is drawn
  const Label* label;
  Text text;   // as it is read
  Rect whole;  // of its letters, on the screen
  Rect area;   // of those that can be seen
};

TextLayout LaidOut(const Label& label, bool whole) {
  TextStyle style = {.size = label.GetFontSize(), .bold = label.IsBold(), .markup = label.HasMarkup()};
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

// A picture that lies between the two keeps them apart.
bool AreApart(const Drawn& drawn, const Line& below, const Line& above, const Rect& both) {
  for (std::size_t i = below.place + 1; i < above.place; ++i) {
    auto* sprite = dynamic_cast<const Sprite*>(drawn[i].widget);
    bool covers =
        (sprite && !sprite->GetSpriteName().IsEmpty()) || dynamic_cast<const TextureWidget*>(drawn[i].widget);
    if (covers && drawn[i].color.a > 0.4f && drawn[i].area.Contains(both.Centre())) return true;
  }
  return false;
}

bool LieOver(const Drawn& drawn, const Line& below, const Line& above) {
  Rect both = below.area.Common(above.area);
  float less = std::min(below.area.height, above.area.height);
  return both.width > 8 && both.height > 0.4f * less && below.text != above.text &&
         !AreApart(drawn, below, above, both);
}

class Texts : public Judge {
  void After(const Moment& moment) override {
    if (!moment.isNew) return;
    std::vector<Line> lines;
    for (std::size_t i = 0; i < moment.drawn.size(); ++i) {
      const PanelPicture::Drawn& seen = moment.drawn[i];
      auto* label = dynamic_cast<const Label*>(seen.widget);
      if (!label || seen.color.a < 0.4f || moment.moving.contains(label)) continue;
      Text text = label->HasMarkup() ? TextLayout::Plain(label->GetText()) : label->GetText();
      if (text.Trim().IsEmpty()) continue;
      Rect whole = seen.placement.BoxOf(PrintedArea(*label));
      Line line = {i, label, text, whole, whole.Common(seen.clip)};
      JudgeAlone(line, seen);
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
