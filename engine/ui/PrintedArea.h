// PrintedArea: where the letters of a label lie, in its object's own space; in a widget larger than they are, as
// its pivot says.
#pragma once

#include "engine/ui/Label.h"

inline Rect PrintedArea(const Label& label) {
  Rect room = label.GetLocalRect();
  Vec2 size = label.GetPrintedSize(), side = PivotOffset(label.GetPivot());
  return {room.x + (room.width - size.x) * side.x, room.y + (room.height - size.y) * side.y, size.x, size.y};
}
