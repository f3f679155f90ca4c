/*
 * Lays the children out in two passes: the first measures their boxes in the table's space and
 * finds the width of each column and the height of each row, the second moves them, to the right
 * and then down, with y pointing up.
 */
#include "engine/ui/Table.h"

FIELDS_OF(Table).Base<Layout>().Field("columns", &Table::m_columns).Field("padding", &Table::m_padding);

void Table::Place(const List<Ref<GameObject>>& children) {
  int count = children.Count(), columns = m_columns > 0 ? m_columns : std::max(count, 1);
  std::vector<Bounds> boxes;
  // The number of rows is rounded up: 7 children in 3 columns need 3.
  std::vector<float> widths(columns), heights((count + columns - 1) / columns);
  for (int i = 0; i < count; ++i) {
    Bounds box = Widget::BoundsOf(children[i], Owner());
    boxes.push_back(box);
    widths[i % columns] = std::max(widths[i % columns], box.Size().x + m_padding.x * 2);
    heights[i / columns] = std::max(heights[i / columns], box.Size().y + m_padding.y * 2);
  }
  m_contentSize = {};
  for (float width : widths) m_contentSize.x += width;
  for (float height : heights) m_contentSize.y += height;

  Vec2 pivot = PivotOffset(m_pivot);
  // With a pivot of {0.5, 0.5} and a content of 100 by 40 this is {-50, 20}.
  Vec2 corner = {-m_contentSize.x * pivot.x, m_contentSize.y * (1 - pivot.y)};
  for (int i = 0; i < count; ++i) {
    if (i > 0 && i % columns == 0) corner = {-m_contentSize.x * pivot.x, corner.y - heights[i / columns - 1]};
    // The child moves by what its box lacks.
    Vec3 way = {corner.x + m_padding.x - boxes[i].min.x, corner.y - m_padding.y - boxes[i].max.y, 0};
    children[i]->SetLocalPosition(children[i]->LocalPosition() + way);
    corner.x += widths[i % columns];
  }
}
