// Sprite: a picture out of an atlas, by name. An unknown name and "" are no error; setting the name never
// changes the atlas.
#pragma once

#include "engine/draw/FillKind.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/Widget.h"

class Sprite : public Widget {
 public:
  Text GetSpriteName() const { return m_spriteName; }
  void SetSpriteName(const Text& name);
  Ref<Atlas> GetAtlas() const { return m_atlas; }
  void SetAtlas(Ref<Atlas> atlas);

  // The shown part, 0 to 1: from the left, from the bottom, or clockwise from the top.
  float GetFill() const { return m_fill; }
  void SetFill(float fill);
  void SetFillKind(FillKind kind);

  // A tree's sprite that names no picture shows the look of its object's name.
  void OnFieldsSet() override;

 protected:
  Vec2 GetNaturalSize() const override;
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(Sprite);

  const Image& Find(Vec2 size) const;

  Text m_spriteName;
  Ref<Atlas> m_atlas;
  float m_fill = 1;
  FillKind m_fillKind = FillKind::Horizontal;
  bool m_flipped = false;  // left and right exchanged
  bool m_tiled = false;    // repeated instead of stretched

  // What it found last.
  mutable Image m_image;
  mutable Vec2 m_imageSize;
  mutable float m_imageSharpness = 0;  // 0: to be found anew
};
