#include "engine/ui/TypingMarks.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/TextStops.h"

COMPONENT(TypingMarks);

namespace {

// As the label has them, in its object's own space.
std::vector<TextStop> StopsIn(const Label& label) {
  Rect rect = label.GetLocalRect();
  Vec2 pivot = PivotOffset(label.GetPivot());
  bool grows = label.GetOverflow() == LabelOverflow::Grow,
       shrinks = label.GetOverflow() == LabelOverflow::Shrink;
  TextStyle style = {
      .size = label.GetFontSize(), .maxLines = label.GetMaxLines(), .shrinks = shrinks, .markup = false};
  if (!grows) style.width = rect.width;
  if (label.GetOverflow() >= LabelOverflow::Shrink) style.height = rect.height;
  style.align = pivot.x == 0 ? TextAlign::Left : pivot.x == 1 ? TextAlign::Right : TextAlign::Center;
  TextLayout layout(label.GetText(), style);
  Vec2 corner = {rect.x, rect.Top() - (rect.height - layout.GetSize().y) * (1 - pivot.y)};
  std::vector<TextStop> stops = StopsOf(label.GetText(), layout);
  for (TextStop& stop : stops) {
    stop.area.x += corner.x;
    stop.area.y += corner.y;
  }
  return stops;
}

}  // namespace

void TypingMarks::Show(Range selected, Range composed) {
  if (selected == m_selected && composed == m_composed) return;
  m_selected = selected;
  m_composed = composed;
  MarkChanged();
}

int TypingMarks::ByteAt(const Label& label, Vec3 worldPoint) {
  Vec2 point = label.Owner()->ToLocal(worldPoint).XY();
  std::vector<TextStop> stops = StopsIn(label);
  auto far = [&](const TextStop& stop) {
    float lines = std::abs(stop.area.Centre().y - point.y) / stop.area.height;
    return std::pair(std::max(lines, 0.5f), std::abs(stop.area.x - point.x));
  };
  return std::ranges::min_element(stops, {}, far)->byte;
}

void TypingMarks::Draw(DrawList& list, Color color) const {
  const Color chosen = Color::FromBytes(120, 170, 230, 110);
  auto isIn = [](const TextStop& stop, Range range) {
    return stop.byte >= range.begin && stop.byte < range.end;
  };
  for (const TextStop& stop : StopsIn(*Owner()->Get<Label>())) {
    const Rect& area = stop.area;
    if (isIn(stop, m_selected)) list.Add(area, chosen);
    if (isIn(stop, m_composed)) list.Add(Rect{area.x, area.y, area.width, 2}, color);
  }
}
