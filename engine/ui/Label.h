// Label: a text. Its size is right directly after a write, wrapped or not, without a frame passing.
//
// Markup: [rrggbb] begins a colour and [-] ends it, nested as one likes; [url=X]text[/url] is a link; other
// brackets are shown as they are. A label for what players wrote has its markup switched off.
//
// The pivot also decides where the text lies in a larger widget: at the left, in the middle, at the top.
#pragma once

#include "engine/draw/TextLayout.h"
#include "engine/ui/Widget.h"

struct TextStop;

// What gives way when the text needs another room than the widget has.
ENUM(LabelOverflow, std::int32_t, Grow = 0,  // the widget is as large as its text, which wraps nowhere
     GrowHeight = 1,                         // the text wraps at the width, the height follows
     Shrink = 2,                             // the letters get smaller
     Cut = 3)                                // what doesn't fit isn't shown

class Label : public Widget {
 public:
  Text GetText() const { return m_text; }  // as it was set, markup included
  void SetText(const Text& text);
  bool HasMarkup() const { return m_markup; }
  void SetMarkup(bool markup);

  int GetFontSize() const { return m_fontSize; }
  void SetFontSize(int size);
  // Large letters and those with an outline are: titles, buttons, names and numbers.
  bool IsBold() const { return m_fontSize >= 22 || m_outline.a > 0; }
  Font::Pen GetPen() const;
  LabelOverflow GetOverflow() const { return m_overflow; }
  void SetOverflow(LabelOverflow overflow);
  int GetMaxLines() const { return m_maxLines; }
  void SetMaxLines(int lines);  // 0: no limit

  // Of the drawn text alone, without the room left in the widget.
  Vec2 GetPrintedSize() const;
  // After each change of the widget's size.
  Listeners<> sizeChanges;

  // The address of the link at the point, or none.
  Text GetLinkAt(Vec3 worldPoint) const;

  // Where a caret can stand in a text without markup, in the object's own space.
  std::vector<TextStop> GetStops() const;

  // Over each line, from top to bottom, multiplied with the colour.
  void SetGradientTop(Color color);
  void SetGradientBottom(Color color);
  void SetOutlineColor(Color color);  // transparent: no outline

  // The place of the typing, in bytes of the text; below 0: none.
  void SetCaret(int position);

 protected:
  void Resize(float width, float height) override;
  Vec2 GetSize() const override;
  Vec2 GetNaturalSize() const override;
  void Draw(DrawList& list, Color color) const override;
  void DropReferences() override { sizeChanges.Clear(); }

 private:
  FIELDS(Label);

  void Change(const std::function<void()>& change);
  const TextLayout& Layout() const;
  Vec2 UpperLeft() const;
  void Strike(DrawList& list, Color color) const;

  Text m_text;
  mutable bool m_isLaidOut = false;
  bool m_markup = true;
  bool m_brush = false;   // written with a brush, for large words that nobody has to read quickly
  bool m_struck = false;  // a line through a text of one line, for an old price
  int m_fontSize = 22;
  LabelOverflow m_overflow = LabelOverflow::Grow;
  int m_maxLines = 0;
  bool m_gradient = false;
  Color m_gradientTop, m_gradientBottom, m_outline = {0, 0, 0, 0};
  mutable TextLayout m_layout;
  mutable Vec2 m_corner;  // the layout's upper left one, in the object's own space
  int m_caret = -1;
};
