// LitPicture: a picture in the dark, of which only that is seen on which a light beside it falls.
#pragma once

#include "engine/ui/TextureWidget.h"

class LitPicture : public TextureWidget {
 public:
  // What is so near to there stays in the dark, whatever falls on it. From its middle.
  void Hide(Vec2 middle, float radius) { m_hidden = middle, m_radius = radius; }
  void OnFrame() override { MarkChanged(); }

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(LitPicture);

  Ref<Widget> m_light;  // moves over it, with the same parent
  float m_reach = 200;  // so far to both sides of it
  Vec2 m_hidden;
  float m_radius = 0;
};
