/*
 * Draws a named picture and remembers the one found last. Find searches again only when the wanted
 * size or Sheet::sharpness differs from last time; whatever changes the name or the atlas must
 * therefore set m_imageSharpness to 0, or the old picture stays.
 */
#include "engine/ui/Sprite.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/Sheet.h"

FIELDS_OF(Sprite)
    .Base<Widget>()
    .Field("atlas", &Sprite::m_atlas)
    .Field("sprite", &Sprite::m_spriteName)
    .Field("fill", &Sprite::m_fill)
    .Field("fillKind", &Sprite::m_fillKind)
    .Field("flipped", &Sprite::m_flipped)
    .Field("tiled", &Sprite::m_tiled);

// The fields are written without the setters, so the remembered picture is dropped here. Only a
// name that is none is replaced; "" stays as it is.
void Sprite::OnFieldsSet() {
  m_imageSharpness = 0;
  if (m_spriteName.IsNone() && Owner()->IsTemplate()) m_spriteName = Owner()->Name();
}

void Sprite::SetSpriteName(const Text& name) {
  if (m_spriteName == name) return;
  m_spriteName = name;
  m_imageSharpness = 0;
  MarkChanged();
}

void Sprite::SetAtlas(Ref<Atlas> atlas) {
  if (m_atlas == atlas) return;
  m_atlas = atlas;
  m_imageSharpness = 0;
  MarkChanged();
}

void Sprite::SetFill(float fill) {
  fill = Clamp01(fill);
  if (m_fill == fill) return;
  m_fill = fill;
  MarkChanged();
}

void Sprite::SetFillKind(FillKind kind) {
  m_fillKind = kind;
  MarkChanged();
}

const Image& Sprite::Find(Vec2 size) const {
  if (m_imageSharpness != Sheet::sharpness || !(m_imageSize == size)) {
    m_image = (m_atlas ? *m_atlas : Atlas::Open()).Find(m_spriteName, size);
    m_imageSharpness = Sheet::sharpness;
    m_imageSize = size;
  }
  // This refers to m_image, which the next search, for another size say, overwrites.
  return m_image;
}

Vec2 Sprite::GetNaturalSize() const {
  Image image = Find({std::max(m_width, 0.f), std::max(m_height, 0.f)});
  return image ? image.GetSize() : Widget::GetNaturalSize();
}

void Sprite::Draw(DrawList& list, Color color) const {
  Rect rect = GetLocalRect();
  const Image& image = Find({rect.width, rect.height});
  bool isBright = std::max({color.r, color.g, color.b}) > 1;  // no colour makes a picture brighter
  list.Add(isBright ? image.Bright() : image, rect, {color, m_fill, m_fillKind, m_flipped, m_tiled});
}
