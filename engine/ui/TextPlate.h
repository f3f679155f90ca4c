// TextPlate: the dark plate below the letters of the label around it, for words that stand over a scene or a
// picture. It is as large as they are, and gone without any.
#pragma once

#include "engine/ui/Widget.h"

class TextPlate : public Widget {
 protected:
  Vec2 GetNaturalSize() const override;
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(TextPlate);

  Vec2 m_rim = {10, 1};
};
