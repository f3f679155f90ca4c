// BrushWords: a few words across the screen, as large as nothing else there, written with a brush and struck
// onto the screen letter by letter. Long ones stand in two lines.
#pragma once

#include "engine/draw/Font.h"
#include "engine/scene/Component.h"

class BrushWords : public Component {
 public:
  void SetLetterSize(float size) { m_size = size; }
  Vec2 Measure(const Text& words) const;
  // Its object is at their lower left corner, or with upright="true" above the middle of their column. What lies
  // behind the letters has that colour.
  void Strike(const Text& words, Color behind);
  void StrikeBelow(const Ref<GameObject>& caption, const Text& words, Color behind);  // which is shown then
  // The letters fly into a column below that place, smaller, which is no higher than that; how high it is.
  float StandUpright(Vec2 top, float high);

  Listeners<> strikes;  // each letter, when it hits

  void OnEnabled() override;  // nothing is written there

 protected:
  void DropReferences() override { strikes.Clear(); }

 private:
  FIELDS(BrushWords);

  void StrikeLetter(int index, char32_t letter, Font::Pen pen, Color behind);
  void Hit(int index, bool isLast);

  float m_size = 168;  // of a letter
  bool m_isUpright = false;
};
