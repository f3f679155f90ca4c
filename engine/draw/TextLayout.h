// TextLayout: a text whose letters have found their places. Its size is known at once, and drawing it again
// costs next to nothing.
//
//   TextLayout text("[ff3030]Red Hare[-] runs", {.size = 22, .width = 200});
//   list.Add(text, {x, y}, {.color = ink});
//
// Markup: [rrggbb] begins a colour and [-] ends it, nested as one likes; [url=X]text[/url] is a link; other
// brackets are shown as they are. Chinese and Japanese wrap anywhere, best where a sentence ends, else a
// clause or a phrase, other words between blanks, and no syllable is left alone on the last line.
#pragma once

#include <vector>

#include "engine/draw/Font.h"

enum class TextAlign { Left, Center, Right };

struct TextStyle {
  int size = 22;
  Font::Pen pen = Font::Pen::Thin;
  float width = 0;       // wraps here; 0: only at line breaks
  float height = 0;      // what doesn't fit isn't shown, or shrinks; 0: no limit
  int maxLines = 0;      // 0: no limit
  bool shrinks = false;  // the letters get smaller until all of them fit
  bool markup = true;
  TextAlign align = TextAlign::Left;  // within the width, or else the longest line
};

// The colours it is drawn in; they change without a new layout.
struct TextInk {
  Color color = {};             // where the markup sets none; its alpha holds for all
  Color top = {}, bottom = {};  // multiplied, from the top to the bottom of each line
  Color outline = {0, 0, 0, 0};
  Color shadow = {0, 0, 0, 0};
};

class TextLayout {
 public:
  TextLayout() = default;
  TextLayout(const Text& text, const TextStyle& style) { Set(text, style); }
  void Set(const Text& text, const TextStyle& style);

  Vec2 GetSize() const { return m_size; }  // of the letters that are shown
  int GetLineCount() const { return m_lineCount; }
  int GetFontSize() const { return m_fontSize; }  // smaller than asked for when it shrank
  // The address of the link there, or none. From the upper left corner of the layout; y goes up.
  Text GetLinkAt(Vec2 point) const;

  // The text with its markup made harmless, so that it shows as it is; and what is left without the markup.
  static Text Literal(const Text& text);
  static Text Plain(const Text& text);

  struct Place {
    const Font::Letter* letter;
    Vec2 at;  // the letter's upper left corner, from that of the layout
    Pixel color;
    bool hasColor;  // from the markup
  };
  // For all letters in their order.
  template <class Visit>
  void VisitPlaces(const Visit& visit) const {
    const Place* places = m_places.data();
    const char* word = m_word.empty() ? nullptr : m_word.data();
    Place place = {};
    // One loop for both, so that the visit becomes part of it.
    for (std::size_t i = 0, count = m_word.size() + m_places.size(); i < count; ++i) {
      if (word) {
        place.letter = &(*m_letters)[word[i]];
      } else {
        place = places[i];
      }
      visit(place);
      place.at.x += place.letter->GetAdvance();
    }
  }
  std::vector<Place> GetPlaces() const;

 private:
  struct Item;
  struct Line;
  struct Link {
    Rect area;  // one for each line that it runs over
    Text address;
  };

  static void WriteCrosses(std::vector<Item>& items);
  bool SetWord(const Text& text, const TextStyle& style, int size);
  bool Arrange(std::vector<Item>& items, const TextStyle& style, int size);
  void PlaceLine(const Item* items, int count, Vec2 at);
  static int LineEnd(const std::vector<Item>& items, int first, float limit);
  static int FlawsFrom(const std::vector<Item>& items, int first, float limit);
  static int PausedEnd(const std::vector<Item>& items, int first, int end, float limit);
  static int AddLines(const std::vector<Item>& items, int first, float limit, std::vector<Line>& lines);

  std::string m_word;  // all of it, when it is one line in one colour
  Font::Page* m_letters = nullptr;
  std::vector<Place> m_places;  // of any other text
  std::vector<Link> m_links;
  Vec2 m_size;
  int m_lineCount = 0, m_fontSize = 0;
};
