// TextMesh: a text that stands in the scene and faces whoever looks.
#pragma once

#include "engine/stage/Renderer.h"

class DrawList;
struct View;

class TextMesh : public Renderer {
 public:
  Text text, caption = "";  // and what stands below it in smaller letters
  float size = 0.5f;        // the height of a line, in world units
  float highest = 1;        // and how much of the picture's height it takes at most, however near it is
  Color color;
  Color outline = {0, 0, 0, 0.8f};  // so that one can read it before anything; ink on paper has none
  Text plate = "";                  // the look that it is written on, as "Row"
  bool brush = false;               // written with a brush, for few large letters
  float behind = 0;  // drawn as if it were so much farther away: below 0 it lies on what is near it

  void Draw(ScenePicture& picture) const override;
  Vec2 GetSize(const View& view) const;  // with its plate, in world units

 private:
  void Prepare() const;
  float GetScale(const View& view) const;  // world units for each of the sign as it is drawn

  // The sign as it was last drawn, and of what.
  struct Sign {
    Text text, caption, plate;
    bool brush;
    int fontSize;
    Color color, outline;
    float sharpness;
    friend bool operator==(const Sign&, const Sign&) = default;
  };
  mutable Sign m_sign = {};
  mutable Ref<DrawList> m_drawn;
  mutable Vec2 m_room;  // that it takes
};
