// TextPlate: the dark plate below the letters of the label around it, for words that stand over a scene or a
// picture. It takes no more room than they do, though it is drawn a little wider, and is gone without any.
#pragma once

#include "engine/ui/Widget.h"

class TextPlate : public Widget {
 protected:
  Vec2 GetNaturalSize() const override;
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(TextPlate);
};
