#include "engine/draw/TextStops.h"

std::vector<TextStop> StopsOf(const Text& text, const TextLayout& layout) {
  std::vector<TextStop> stops;
  const std::vector<TextLayout::Place> places = layout.GetPlaces();
  float height = Font::LineHeight(layout.GetFontSize());
  Rect next = {0, -height, 0, height};
  if (!places.empty()) next.x = places[0].at.x, next.y += places[0].at.y;
  std::size_t shown = 0;
  int byte = 0, size = static_cast<int>(text.Size());
  for (char32_t code : Font::CodesOf(text)) {
    // Not all have a place: a blank at the end of a line has none, and what was cut off neither.
    bool hasPlace = shown < places.size() && places[shown].letter->GetCode() == (code == '\t' ? ' ' : code);
    if (hasPlace) {
      const TextLayout::Place& place = places[shown++];
      next = {place.at.x, place.at.y - height, place.letter->GetAdvance(), height};
    }
    stops.push_back({byte, next});
    next.x += std::exchange(next.width, 0);
    if (code == '\n') next = {0, next.y - height, 0, height};
    do ++byte;
    while (byte < size && (text.View()[byte] & 0xC0) == 0x80);
  }
  stops.push_back({size, next});
  return stops;
}
