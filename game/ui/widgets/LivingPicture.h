// LivingPicture: a painting that lives. Its edges stay where they are, so that a frame cuts nothing, while
// what is in its middle leans, breathes and comes nearer. Now and then light runs over it.
#pragma once

#include "game/ui/widgets/MovingPicture.h"

class LivingPicture : public MovingPicture {
 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(LivingPicture);

  Vec2 Move(Vec2 part) const;  // a point of it, from its lower left corner, 0 to 1 on both axes
  void DrawSheen(DrawList& list, float alpha) const;
};
