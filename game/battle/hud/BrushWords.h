// BrushWords: a few words across the battle, as large as nothing else there, written with a brush and struck
// onto the screen letter by letter. Long ones stand in two lines.
#pragma once

#include "engine/draw/Font.h"
#include "engine/scene/Component.h"

class BrushWords : public Component {
 public:
  Vec2 Measure(const Text& words) const;
  // Its object is at their lower left corner. What lies behind the letters has that colour.
  void Strike(const Text& words, Color behind);

  void OnDisabled() override;

 private:
  FIELDS(BrushWords);

  void StrikeLetter(int index, char32_t letter, Font::Pen pen, Color behind);

  float m_size = 168;  // of a letter
};
