#include "engine/stage/TextMesh.h"

#include "engine/draw/TextLayout.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(TextMesh)
    .Base<Renderer>()
    .Field("text", &TextMesh::text)
    .Field("size", &TextMesh::size)
    .Field("color", &TextMesh::color);

void TextMesh::Draw(ScenePicture& picture) const {
  int fontSize = size > 1 ? 128 : 32;  // large signs are written finer
  TextLayout layout(text, {.size = fontSize, .align = TextAlign::Center});
  auto sign = New<DrawList>();
  sign->Add(layout, {-layout.GetSize().x / 2, layout.GetSize().y / 2},
            {.color = Paint(color), .outline = {0, 0, 0, 0.8f}});
  picture.Add(sign, Owner()->Position(), size * Owner()->WorldScale().y / fontSize);
}
