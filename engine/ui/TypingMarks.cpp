/*
 * Draws the selection and the line under composed text over the stops that the label reports, and
 * finds the stop nearest to a point.
 */
#include "engine/ui/TypingMarks.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/TextStops.h"

COMPONENT(TypingMarks);

void TypingMarks::Show(Range selected, Range composed) {
  if (selected == m_selected && composed == m_composed) return;
  m_selected = selected;
  m_composed = composed;
  MarkChanged();
}

int TypingMarks::ByteAt(const Label& label, Vec3 worldPoint) {
  Vec2 point = label.Owner()->ToLocal(worldPoint).XY();
  std::vector<TextStop> stops = label.GetStops();
  // Lines are compared first, but whatever lies within half a line counts as equally near, so that
  // there only the distance along x decides.
  auto far = [&](const TextStop& stop) {
    float lines = std::abs(stop.area.Centre().y - point.y) / stop.area.height;
    return std::pair(std::max(lines, 0.5f), std::abs(stop.area.x - point.x));
  };
  return std::ranges::min_element(stops, {}, far)->byte;
}

void TypingMarks::Draw(DrawList& list, Color color) const {
  const Color chosen = Color::FromBytes(120, 170, 230, 110);
  // The end is left out, so an empty range marks nothing.
  auto isIn = [](const TextStop& stop, Range range) {
    return stop.byte >= range.begin && stop.byte < range.end;
  };
  for (const TextStop& stop : Owner()->Get<Label>()->GetStops()) {
    const Rect& area = stop.area;
    if (isIn(stop, m_selected)) list.Add(area, chosen);
    if (isIn(stop, m_composed)) list.Add(Rect{area.x, area.y, area.width, 2}, color);
  }
}
