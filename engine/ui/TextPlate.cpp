#include "engine/ui/TextPlate.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"

FIELDS_OF(TextPlate).Base<Widget>().Field("rim", &TextPlate::m_rim);

Vec2 TextPlate::GetNaturalSize() const {
  auto label = Owner()->Parent() ? Owner()->Parent()->Get<Label>() : nullptr;
  return label && !label->GetText().IsEmpty() ? label->GetPrintedSize() + m_rim * 2 : Vec2();
}

void TextPlate::Draw(DrawList& list, Color color) const {
  Rect area = GetLocalRect();
  if (area.width > 0) list.Add(Theme::Find("plate", {area.width, area.height}), area, {.color = color});
}
