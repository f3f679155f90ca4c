#include "engine/draw/TextLayout.h"

TextLayout::TextLayout(const Text& text, const TextStyle& style)
    : m_size(Font::Measure(text, style.size)), m_lineCount(1), m_fontSize(style.size) {}

Text TextLayout::GetLinkAt(Vec2 point) const {
  for (const Link& link : m_links) {
    if (link.area.Contains(point)) return link.address;
  }
  return nullptr;
}
