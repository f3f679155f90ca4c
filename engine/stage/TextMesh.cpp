#include "engine/stage/TextMesh.h"

#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(TextMesh)
    .Base<Renderer>()
    .Field("text", &TextMesh::text)
    .Field("size", &TextMesh::size)
    .Field("color", &TextMesh::color)
    .Field("plate", &TextMesh::plate);

void TextMesh::Draw(ScenePicture& picture) const {
  int fontSize = size > 1 ? 128 : 32;  // large signs are written finer
  Sign sign = {text, plate, fontSize, Paint(color), Sheet::sharpness};
  if (!m_drawn || !(sign == m_sign)) {
    TextLayout layout(text, {.size = fontSize, .bold = true, .align = TextAlign::Center});
    m_drawn = New<DrawList>();
    if (!plate.IsEmpty()) {
      Vec2 room = layout.GetSize() + Vec2{0.8f, 0.2f} * static_cast<float>(fontSize);
      m_drawn->Add(Theme::Find(plate, room), {-room.x / 2, -room.y / 2, room.x, room.y});
    }
    m_drawn->Add(layout, {-layout.GetSize().x / 2, layout.GetSize().y / 2},
                 {.color = sign.color, .outline = {0, 0, 0, 0.8f}});
    m_sign = sign;
  }
  picture.Add(m_drawn, Owner()->Position(), size * Owner()->WorldScale().y / fontSize);
}
