/*
 * GetImage chooses one image for measuring and drawing alike: the widget's own texture, then the
 * material's, then the theme's look for the material's name. Without a texture and a material
 * there is none, and nothing is drawn.
 */
#include "engine/ui/TextureWidget.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/Theme.h"

FIELDS_OF(TextureWidget)
    .Base<Widget>()
    .Field("texture", &TextureWidget::m_mainTexture)
    .Field("material", &TextureWidget::m_material);

void TextureWidget::SetMainTexture(Ref<Picture> texture) {
  m_mainTexture = texture;
  MarkChanged();
}

void TextureWidget::SetMaterial(Ref<Material> material) {
  m_material = material;
  MarkChanged();
}

Image TextureWidget::GetImage() const {
  if (m_mainTexture || !m_material) return m_mainTexture;
  // The name alone tells what it shows; the size only how finely, as a large one would make a window of it.
  constexpr float largestSign = 200;
  Vec2 size = {std::max(m_width, 0.f), std::max(m_height, 0.f)};
  // 800 by 400 becomes 200 by 100; smaller sizes stay, and the 1 keeps an empty size from dividing
  // by zero.
  size = size * std::min(1.f, largestSign / std::max({size.x, size.y, 1.f}));
  Ref<Picture> picture = m_material->GetMainTexture();
  Image image = picture ? Image(picture) : Theme::Find(m_material->GetName(), size);
  return m_material->GetShader().Contains("Gray") ? image.Grey() : image;
}

Vec2 TextureWidget::GetNaturalSize() const {
  Image image = GetImage();
  return image ? image.GetSize() : Widget::GetNaturalSize();
}

void TextureWidget::Draw(DrawList& list, Color color) const {
  Image image = GetImage();
  if (!image) return;
  Rect at = GetLocalRect();
  // A picture of 200 by 300 in a place 100 wide and 50 high is drawn 150 high; y stays, so it
  // grows upwards.
  if (m_mainTexture) at.height = std::max(at.height, at.width * image.area.height / image.area.width);
  list.Add(image, at, {.color = color});
}
