// Drift: what falls between a picture and who looks at it, such as snow or leaves. Some of it is near and
// large, so that one sees how far away the rest is.
//
//   <Drift name="Near" size="700 760" picture="Props/Leaf" amount="14"/>
#pragma once

#include "engine/ui/Widget.h"

class Picture;

class Drift : public Widget {
 public:
  void SetPicture(Ref<Picture> picture) { m_picture = picture; }
  void OnFrame() override;

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Drift);

  Ref<Picture> m_picture;
  int m_amount = 14;
  float m_size = 40;   // of those in the middle
  float m_passed = 0;  // seconds
};
