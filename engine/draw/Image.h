// Image: what is drawn as one: a whole picture, or the part of it where a sprite lies.
#pragma once

#include "engine/draw/Picture.h"

struct Image {
  Ref<Picture> picture;  // none draws nothing
  Rect area;             // in the picture's pixels, from its lower left corner
  // Left and right, above and below: so much of its edges keeps its size when the image is stretched.
  Vec2 border;
  float sharpness = 1;   // pixels for each unit
  bool isWoven = false;  // what lies between the borders repeats instead of being stretched

  Image() = default;
  Image(Ref<Picture> whole) : picture(std::move(whole)) {
    if (picture) area = {0, 0, picture->GetWidth() * 1.f, picture->GetHeight() * 1.f};
  }
  Image(Ref<Picture> picture, const Rect& area, Vec2 border = {}, float sharpness = 1)
      : picture(std::move(picture)), area(area), border(border), sharpness(sharpness) {}

  explicit operator bool() const { return static_cast<bool>(picture); }
  // The same without its colours, a little brighter, and a torn-off piece of it, for fragments of cards. Made
  // once and kept.
  Image Grey() const;
  Image Bright() const;
  Image Clipped() const;
  // As large as it was drawn, in UI units.
  Vec2 GetSize() const { return {area.width / sharpness, area.height / sharpness}; }
  // The area, but counted from the picture's upper left corner.
  Rect GetPixels() const { return {area.x, picture->GetHeight() - area.Top(), area.width, area.height}; }
};
