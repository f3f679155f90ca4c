// Grid: puts the active children into cells of one size; their positions are the cells' middles.
#pragma once

#include "engine/ui/Layout.h"

ENUM(GridArrangement, std::int32_t, Horizontal = 0, Vertical = 1)  // lines run to the right, or down

class Grid : public Layout {
 public:
  float GetCellWidth() const { return m_cellWidth; }
  void SetCellWidth(float width) { m_cellWidth = width; }
  float GetCellHeight() const { return m_cellHeight; }
  void SetCellHeight(float height) { m_cellHeight = height; }
  GridArrangement GetArrangement() const { return m_arrangement; }
  void SetArrangement(GridArrangement arrangement) { m_arrangement = arrangement; }
  void SetMaxPerLine(int count) { m_maxPerLine = count; }  // 0: all in one line
  void SetFromEdge(bool fromEdge) { m_fromEdge = fromEdge; }

 protected:
  void Place(const List<Ref<GameObject>>& children) override;

 private:
  FIELDS(Grid);

  void SetCell(Vec2 cell) {
    m_cellWidth = cell.x;
    m_cellHeight = cell.y;
  }

  float m_cellWidth = 200;
  float m_cellHeight = 200;
  GridArrangement m_arrangement = GridArrangement::Horizontal;
  int m_maxPerLine = 0;
  bool m_fromEdge = false;  // a line that isn't full begins where a full one would; else it lies by the pivot
};
