#include "engine/ui/TextureWidget.h"

#include "engine/draw/DrawList.h"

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

Ref<Picture> TextureWidget::Shown() const {
  return m_mainTexture || !m_material ? m_mainTexture : m_material->GetMainTexture();
}

Vec2 TextureWidget::GetNaturalSize() const {
  Ref<Picture> shown = Shown();
  return shown ? Image(shown).GetSize() : Widget::GetNaturalSize();
}

void TextureWidget::Draw(DrawList& list, Color color) const {
  if (Ref<Picture> shown = Shown()) list.Add(Image(shown), GetLocalRect(), {.color = color});
}
