// Label: a text. Its size is right directly after a write, wrapped or not, without a frame passing.
//
// Markup: [rrggbb] begins a colour and [-] ends it, nested as one likes; [url=X]text[/url] is a link; other
// brackets are shown as they are. Player text goes through Label::Literal, which shows its markup.
#pragma once

#include "engine/ui/Widget.h"

// What gives way when the text needs more room than the widget has.
ENUM(LabelOverflow, std::int32_t, Shrink = 0,  // the letters get smaller
     Cut = 1,                                  // what doesn't fit isn't shown
     Grow = 2,                                 // the widget is as large as its text, which wraps nowhere
     GrowHeight = 3)                           // the text wraps at the width, the height follows

class Label : public Widget {
 public:
  Text GetText() const { return m_text; }  // as it was set, markup included
  void SetText(const Text& text);
  // The text with its markup made harmless.
  static Text Literal(const Text& text);

  int GetFontSize() const { return m_fontSize; }
  void SetFontSize(int size);
  LabelOverflow GetOverflow() const { return m_overflow; }
  void SetOverflow(LabelOverflow overflow);
  int GetMaxLines() const { return m_maxLines; }
  void SetMaxLines(int lines);  // 0: no limit

  // Of the drawn text, without the room left in the widget.
  Vec2 GetPrintedSize() const;
  Callback<> sizeChanges;

  // The address of the link at the point, or none.
  Text GetLinkAt(Vec3 worldPoint) const;

  // From top to bottom over each line, multiplied with the colour.
  bool HasGradient() const { return m_hasGradient; }
  void SetHasGradient(bool gradient);
  Color GetGradientTop() const { return m_gradientTop; }
  void SetGradientTop(Color color);
  Color GetGradientBottom() const { return m_gradientBottom; }
  void SetGradientBottom(Color color);
  Color GetOutlineColor() const { return m_outlineColor; }  // transparent: no outline
  void SetOutlineColor(Color color);

 protected:
  Vec2 GetExactSize() const override;
  void DropReferences() override;

 private:
  Text m_text;
  int m_fontSize = 22;
  LabelOverflow m_overflow = LabelOverflow::Grow;
  int m_maxLines = 0;
  bool m_hasGradient = false;
  Color m_gradientTop, m_gradientBottom, m_outlineColor = {0, 0, 0, 0};
};
