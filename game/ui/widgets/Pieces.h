// Pieces: a picture of which one has only some pieces so far, as many as it is filled, from its focus
// outwards. What is missing is faint.
//
//   <Pieces name="Painting" size="368 460" focus="0.5 0.7"/>
#pragma once

#include <vector>

#include "engine/ui/TextureWidget.h"

class Pieces : public TextureWidget {
 public:
  void SetFill(float fill);
  void SetFocus(Vec2 part);  // from the lower left corner, 0 to 1 on both axes

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Pieces);

  Vec2 m_focus = {0.5f, 0.7f};
  float m_fill = 1;
};
