// A picture on a net: rows of cells whose corners lie wherever one says, so that it bends.
#pragma once

#include "engine/draw/DrawList.h"

// "hasCell" tells where there is anything of it.
template <class CornerAt, class HasCell>
void AddNet(DrawList& list, int columns, int rows, const Ref<Picture>& picture, const CornerAt& cornerAt,
            const HasCell& hasCell) {
  Body body;
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      std::uint16_t last = body.Add(cornerAt(column, row));
      if (!row || !column || !hasCell(column - 1, row - 1)) continue;
      auto before = [last](int count) { return static_cast<std::uint16_t>(last - count); };
      body.faces.push_back({before(columns + 2), before(columns + 1), last, before(1)});
    }
  }
  list.Add(body, picture);
}
template <class CornerAt>
void AddNet(DrawList& list, int columns, int rows, const Ref<Picture>& picture, const CornerAt& cornerAt) {
  AddNet(list, columns, rows, picture, cornerAt, [](int, int) { return true; });
}
