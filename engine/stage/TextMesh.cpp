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
  TextLayout layout(text, {.size = fontSize, .bold = true, .align = TextAlign::Center});
  auto sign = New<DrawList>();
  if (!plate.IsEmpty()) {
    Vec2 room = layout.GetSize() + Vec2{0.8f, 0.2f} * static_cast<float>(fontSize);
    sign->Add(Theme::Find(plate, room), {-room.x / 2, -room.y / 2, room.x, room.y});
  }
  sign->Add(layout, {-layout.GetSize().x / 2, layout.GetSize().y / 2},
            {.color = Paint(color), .outline = {0, 0, 0, 0.8f}});
  picture.Add(sign, Owner()->Position(), size * Owner()->WorldScale().y / fontSize);
}
