/*
 * Lays out a text and its caption once, as a list of drawings in font units, and scales that list
 * to the world for each view. Draw and GetSize both go through Prepare, which rebuilds the list
 * only when something in the sign has changed, and then through GetScale.
 */
#include "engine/stage/TextMesh.h"

#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(TextMesh)
    .Base<Renderer>()
    .Field("text", &TextMesh::text)
    .Field("caption", &TextMesh::caption)
    .Field("size", &TextMesh::size)
    .Field("highest", &TextMesh::highest)
    .Field("color", &TextMesh::color)
    .Field("outline", &TextMesh::outline)
    .Field("plate", &TextMesh::plate)
    .Field("brush", &TextMesh::brush)
    .Field("behind", &TextMesh::behind);

void TextMesh::Prepare() const {
  int fontSize = size > 1 || brush ? 128 : 32;  // large signs are written finer
  Sign sign = {text, caption, plate, brush, fontSize, Paint(color), outline, Sheet::sharpness};
  // Size is compared only by the font size that follows from it, so growing from 0.5 to 0.9 scales
  // the old drawing.
  if (m_drawn && sign == m_sign) return;
  auto pen = brush ? Font::Pen::Brush : Font::Pen::Bold;
  TextLayout layout(text, {.size = fontSize, .pen = pen, .align = TextAlign::Center});
  TextLayout below(caption, {.size = fontSize * 3 / 4, .pen = Font::Pen::Bold, .align = TextAlign::Center});
  m_drawn = New<DrawList>();
  float height = layout.GetSize().y + below.GetSize().y;
  Vec2 room = {std::max(layout.GetSize().x, below.GetSize().x), height};
  if (!plate.IsEmpty()) {
    // At font size 32 the plate is 25.6 wider and 6.4 higher than the text.
    room = room + Vec2{0.8f, 0.2f} * static_cast<float>(fontSize);
    m_drawn->Add(Theme::Find(plate, room), {-room.x / 2, -room.y / 2, room.x, room.y},
                 {.color = {1, 1, 1, sign.color.a}});
  }
  m_room = room;
  TextInk ink = {.color = sign.color, .outline = outline};
  ink.outline.a *= sign.color.a;
  // Both blocks are centred together: with heights 40 and 30 the text starts at 35 and the caption
  // at -5.
  m_drawn->Add(layout, {-layout.GetSize().x / 2, height / 2}, ink);
  m_drawn->Add(below, {-below.GetSize().x / 2, height / 2 - layout.GetSize().y}, ink);
  m_sign = sign;
}

void TextMesh::Draw(ScenePicture& picture) const {
  Prepare();
  picture.Add(m_drawn, Owner()->Position(), GetScale(picture.GetView()), behind);
}

Vec2 TextMesh::GetSize(const View& view) const {
  Prepare();
  return m_room * GetScale(view);
}

// Needs Prepare first, since the font size it divides by is 0 until then.
float TextMesh::GetScale(const View& view) const {
  float pixels = view.ScaleAt(view.ToCamera(Owner()->Position()).z);
  // The picture's height in world units at that depth, times the share allowed: with 100 pixels a
  // unit, a half height of 360 and highest at 0.5, that is 3.6 units.
  float most = highest * 2 * view.halfSize.y / pixels;
  return std::min(size * Owner()->WorldScale().y, most) / m_sign.fontSize;
}
