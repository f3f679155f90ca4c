/*
 * Draws a text from a layout that is made only when someone asks for it. Setters that can alter
 * the layout go through Change, which drops the old one; the next call of Layout builds the new
 * one together with m_corner, the offset between the layout's space and the object's. Sizes,
 * links, caret stops and drawing all read from these two, so Layout has to run before m_corner is
 * used.
 */
#include "engine/ui/Label.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/TextStops.h"

FIELDS_OF(Label)
    .Base<Widget>()
    .Field("text", &Label::m_text)
    .Field("markup", &Label::m_markup)
    .Field("fontSize", &Label::m_fontSize)
    .Field("overflow", &Label::m_overflow)
    .Field("maxLines", &Label::m_maxLines)
    .Field("gradient", &Label::m_gradient)
    .Field("gradientTop", &Label::m_gradientTop)
    .Field("gradientBottom", &Label::m_gradientBottom)
    .Field("outline", &Label::m_outline)
    .Field("brush", &Label::m_brush)
    .Field("struck", &Label::m_struck);

// Of the text, or of what its layout depends on.
void Label::Change(const std::function<void()>& change) {
  // Measuring can cost a whole layout, so it is done only when someone listens.
  Vec2 before = sizeChanges ? GetSize() : Vec2();
  change();
  // Has to come before the second GetSize, which would otherwise measure the old layout.
  m_isLaidOut = false;
  MarkChanged();
  if (sizeChanges && GetSize() != before) Guard("sizeChanges", sizeChanges);
}

void Label::Resize(float width, float height) {
  Change([&] { Widget::Resize(width, height); });
}

void Label::SetText(const Text& text) {
  if (m_text != text) Change([&] { m_text = text; });
}

void Label::SetMarkup(bool markup) {
  if (m_markup != markup) Change([&] { m_markup = markup; });
}

void Label::SetFontSize(int size) {
  Change([&] { m_fontSize = size; });
}

void Label::SetOverflow(LabelOverflow overflow) {
  Change([&] { m_overflow = overflow; });
}

void Label::SetMaxLines(int lines) {
  Change([&] { m_maxLines = lines; });
}

void Label::SetGradientTop(Color color) {
  m_gradientTop = color;
  MarkChanged();
}

void Label::SetGradientBottom(Color color) {
  m_gradientBottom = color;
  MarkChanged();
}

void Label::SetOutlineColor(Color color) {
  // Unlike the gradient, an outline can alter the layout: IsBold looks at its alpha, and the pen
  // follows from that.
  Change([&] { m_outline = color; });
}

void Label::SetCaret(int position) {
  // The caret takes no part in the layout, so the layout is kept.
  if (std::exchange(m_caret, position) != position) MarkChanged();
}

Font::Pen Label::GetPen() const {
  if (m_brush) return Font::PenFor(m_markup ? TextLayout::Plain(m_text) : m_text, Font::Pen::Brush);
  return IsBold() ? Font::Pen::Bold : Font::Pen::Thin;
}

const TextLayout& Label::Layout() const {
  if (m_isLaidOut) return m_layout;
  TextStyle style = {.size = m_fontSize, .pen = GetPen(), .maxLines = m_maxLines, .markup = m_markup};
  // Without a width the text wraps nowhere, which is what Grow asks for.
  if (m_overflow != LabelOverflow::Grow) style.width = std::max(m_width, 0.f);
  // Relies on the order of the enum: Shrink and Cut, the last two, are bound by the height as
  // well.
  if (m_overflow >= LabelOverflow::Shrink) style.height = std::max(m_height, 0.f);
  style.shrinks = m_overflow == LabelOverflow::Shrink;
  float side = PivotOffset(GetPivot()).x;
  style.align = side == 0 ? TextAlign::Left : side == 1 ? TextAlign::Right : TextAlign::Center;
  m_layout.Set(m_text, style);
  // Must be set before UpperLeft, which asks for the printed size and so calls Layout again;
  // otherwise the calls would never end.
  m_isLaidOut = true;
  m_corner = UpperLeft();
  return m_layout;
}

Vec2 Label::GetPrintedSize() const {
  return Layout().GetSize();
}

Vec2 Label::GetNaturalSize() const {
  return GetPrintedSize();  // letters and lines take whole units
}

Vec2 Label::GetSize() const {
  if (m_overflow == LabelOverflow::Grow) return GetNaturalSize();
  // A width below 0 is not taken as a wrapping width here; the widget's own size is used then.
  if (m_overflow == LabelOverflow::GrowHeight && m_width >= 0) return {m_width, GetNaturalSize().y};
  return Widget::GetSize();
}

Vec2 Label::UpperLeft() const {
  Vec2 size = GetSize(), printed = GetPrintedSize(), pivot = PivotOffset(GetPivot());
  Vec2 room = size - printed;
  // Within a width, the layout has put each line in its place already.
  if (m_overflow != LabelOverflow::Grow && m_width > 0) room.x = 0;
  // With a middle pivot, a height of 40 and a printed height of 20, y is -20 + 40 - 20 * 0.5 = 10,
  // so the text reaches from 10 to -10.
  return {-size.x * pivot.x + room.x * pivot.x, -size.y * pivot.y + size.y - room.y * (1 - pivot.y)};
}

Text Label::GetLinkAt(Vec3 worldPoint) const {
  const TextLayout& layout = Layout();
  // Takes the corner off to get from the object's space into the layout's.
  return layout.GetLinkAt(Owner()->ToLocal(worldPoint).XY() - m_corner);
}

std::vector<TextStop> Label::GetStops() const {
  std::vector<TextStop> stops = StopsOf(m_text, Layout());
  for (TextStop& stop : stops) stop.area.x += m_corner.x, stop.area.y += m_corner.y;
  return stops;
}

void Label::Strike(DrawList& list, Color color) const {
  // Starts with the edges the wrong way round: if no letter is visited, right stays at or below
  // left and no line is drawn.
  float left = GetPrintedSize().x, right = 0;
  Layout().VisitPlaces([&](const TextLayout::Place& place) {
    left = std::min(left, place.at.x);
    right = std::max(right, place.at.x + place.letter->GetAdvance());
  });
  const float rim = 3, thickness = 2;
  float middle = m_corner.y - GetPrintedSize().y / 2;
  if (right > left)
    list.Add(Rect{m_corner.x + left - rim, middle - thickness / 2, right - left + 2 * rim, thickness}, color);
}

void Label::Draw(DrawList& list, Color color) const {
  TextInk ink = {.color = color, .outline = m_outline};
  // At an alpha of 0.5 a full outline is drawn with only 0.25.
  ink.outline.a *= color.a * color.a;  // it lies below the letters as well, and a fading text isn't to darken
  if (m_gradient) {
    ink.top = m_gradientTop;
    ink.bottom = m_gradientBottom;
  }
  list.Add(Layout(), m_corner, ink);
  if (m_struck) Strike(list, color);
  if (m_caret < 0) return;
  const std::vector<TextStop> stops = GetStops();
  // Needs the stops in ascending byte order. A caret between two stops goes to the later one: with
  // stops at 0, 1 and 3, byte 2 is shown at 3. Past the last stop none is drawn.
  auto stop = std::ranges::lower_bound(stops, m_caret, {}, &TextStop::byte);
  if (stop == stops.end()) return;
  const Rect& next = stop->area;
  // For an empty text, a top pivot lifts the caret by nothing, a middle one by half its height.
  float lift = m_text.IsEmpty() ? next.height * (1 - PivotOffset(GetPivot()).y) : 0;  // as a line has it
  list.Add(Rect{next.x, next.y + lift, 2, next.height}, color);
}
