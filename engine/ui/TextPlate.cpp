/*
 * Takes its size from the label on the parent object, and is empty where there is no label or no
 * text.
 */
#include "engine/ui/TextPlate.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"

FIELDS_OF(TextPlate).Base<Widget>();

Vec2 TextPlate::GetNaturalSize() const {
  auto label = Owner()->Parent() ? Owner()->Parent()->Get<Label>() : nullptr;
  return label && !label->GetText().IsEmpty() ? label->GetPrintedSize() : Vec2();
}

void TextPlate::Draw(DrawList& list, Color color) const {
  constexpr float rim = 8;
  Rect area = GetLocalRect();
  // Asked before the rim is added, which would else leave a plate 16 wide.
  if (area.width <= 0) return;
  area = {area.x - rim, area.y, area.width + 2 * rim, area.height};
  list.Add(Theme::Find("plate", {area.width, area.height}), area, {.color = color});
}
