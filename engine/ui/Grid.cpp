/*
 * Lays children out line by line, then shifts them all so that the pivot's point of the whole lies
 * on the object's position.
 */
#include "engine/ui/Grid.h"

FIELDS_OF(Grid)
    .Base<Layout>()
    .Field("cell", &Grid::SetCell)
    .Field("cellWidth", &Grid::m_cellWidth)
    .Field("cellHeight", &Grid::m_cellHeight)
    .Field("arrangement", &Grid::m_arrangement)
    .Field("maxPerLine", &Grid::m_maxPerLine)
    .Field("fromEdge", &Grid::m_fromEdge);

void Grid::Place(const List<Ref<GameObject>>& children) {
  int count = children.Count();
  // At least 1, since the number of lines is found by dividing by it, also without children.
  int perLine = m_maxPerLine > 0 ? m_maxPerLine : std::max(count, 1);
  bool across = m_arrangement == GridArrangement::Horizontal;
  // Rounds up: 7 children with 3 per line make (7 + 2) / 3 = 3 lines.
  int lines = (count + perLine - 1) / perLine, longest = m_fromEdge ? perLine : std::min(count, perLine);
  // From the first cell's middle to the last one's.
  Vec2 whole = {((across ? longest : lines) - 1) * m_cellWidth,
                ((across ? lines : longest) - 1) * m_cellHeight};
  Vec2 pivot = PivotOffset(m_pivot);
  for (int i = 0; i < count; ++i) {
    int along = i % perLine, line = i / perLine;
    Vec2 cell = {(across ? along : line) * m_cellWidth, -(across ? line : along) * m_cellHeight};
    Ref<GameObject> child = children[i];
    // Three cells of 200 in a row span 400 between middles; a centre pivot puts them at -200, 0
    // and 200. The child keeps its z.
    child->SetLocalPosition(
        {cell.x - whole.x * pivot.x, cell.y + whole.y * (1 - pivot.y), child->LocalPosition().z});
  }
}
